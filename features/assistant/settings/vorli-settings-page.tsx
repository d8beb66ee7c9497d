/*
 * Draws the settings of the assistant for the selected workspace. The page reads the workspace id
 * and hands it to the sections that need one, while the answer length section takes its value and
 * its setters straight from the settings hook. Without a workspace id a notice stands in for the
 * whole page.
 */
import { BookOpen } from 'lucide-react'
import { Link } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { SingleChoice } from '@/kit/forms/single-choice'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SectionHeader } from '@/kit/lists/section-header'
import { PageHeader } from '@/shell/base/page-header'
import { useVorliSettings } from '../use-vorli-settings'
import { VORLI_SETTINGS_COPY } from '../vorli-copy'
import { DEFAULT_VORLI_SETTINGS } from '../vorli-settings'
import { PlanActivitySection } from './plan-activity-section'
import { RequestsSection } from './requests-section'
import { SETTINGS_PAGE_COPY } from './settings-copy'

/**
 * One entry for each value that settings.answerLength can take, as the choice control labels its
 * options from this object.
 */
const ANSWER_LENGTH_LABELS = { short: VORLI_SETTINGS_COPY.answerShort, detailed: VORLI_SETTINGS_COPY.answerDetailed }

function AnswerLengthSection() {
  const { settings, setAnswerLength, reset } = useVorliSettings()

  // The reset link is there only while the answer length differs from its default. It calls the
  // hook's own reset, which takes no value from here.
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader title={VORLI_SETTINGS_COPY.answerLength} />
      <SingleChoice
        label={VORLI_SETTINGS_COPY.answerLength}
        labels={ANSWER_LENGTH_LABELS}
        value={settings.answerLength}
        onChange={setAnswerLength}
        disabled={false}
      />
      <div className="flex flex-wrap items-center justify-between gap-x-4 gap-y-1">
        <p className="text-caption text-ink-2">{VORLI_SETTINGS_COPY.answerLengthHint}</p>
        {settings.answerLength !== DEFAULT_VORLI_SETTINGS.answerLength && (
          <Button variant="link" size="xs" onClick={reset}>
            {VORLI_SETTINGS_COPY.reset}
          </Button>
        )}
      </div>
    </section>
  )
}

export function VorliSettingsPage() {
  const workspaceId = useWorkspaceId()
  // An empty id counts as none too. The check stands after the hook call, so the order of hooks
  // stays the same with and without a workspace.
  if (!workspaceId) return <NoWorkspaceNotice />

  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={VORLI_SETTINGS_COPY.title} description={VORLI_SETTINGS_COPY.description} />
      <RequestsSection workspaceId={workspaceId} />
      <AnswerLengthSection />
      <PlanActivitySection workspaceId={workspaceId} />
      <ListGroup title={SETTINGS_PAGE_COPY.knowledge}>
        <ListRow
          asChild
          leading={<BookOpen />}
          title={SETTINGS_PAGE_COPY.knowledgeTitle}
          description={SETTINGS_PAGE_COPY.knowledgeDescription}
        >
          <Link href="/assistant/knowledge" />
        </ListRow>
      </ListGroup>
    </div>
  )
}
