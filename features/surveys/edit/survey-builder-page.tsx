/*
 * Lets the owner edit a survey as a whole, switch it on or off, archive it and publish it. Once
 * the survey is loaded, the editor calls `useSurveyEditing` a single time and hands the resulting
 * object to the sections below, so they share one set of edits and one running action. While
 * `editing.action` is not null, the buttons and the switch in those sections are disabled. Preview
 * and question pages work on the stored draft, which is why unsaved edits are saved before either
 * opens.
 */
import { ChartColumn, Eye, TriangleAlert } from 'lucide-react'
import { type MouseEvent, useRef, useState } from 'react'
import { Link, useQuery, useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { Alert } from '@/kit/feedback/alert'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { SwitchRow } from '@/kit/lists/switch-row'
import { ActionSheet } from '@/kit/overlays/action-sheet'
import { UNGUARDED_LINK } from '@/shell/base/leave-guards'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { IssueLines, submitShowingIssues } from '../builder/issue-lines'
import { SurveyBuilder } from '../builder/survey-builder'
import type { SurveyStatus } from '../model/survey'
import {
  SURVEY_PAGE_TITLES,
  SURVEYS_PATH,
  surveyPreviewPath,
  surveyQuestionPath,
  surveyReportPath,
} from '../survey-paths'
import { BUILDER_PAGE_COPY as COPY, SURVEY_SUBJECT } from './edit-copy'
import { type LoadedSurvey, SurveyLoader } from './survey-loader'
import { type SurveyEditing, useSurveyEditing } from './use-survey-editing'

export function SurveyBuilderPage() {
  return (
    <SurveyLoader surveyId={useQuery().get('id')} what={SURVEY_SUBJECT}>
      {(loaded) => <SurveyEditor {...loaded} />}
    </SurveyLoader>
  )
}

/**
 * Status, report and archiving appear only once a survey has been published; before that the page
 * offers the builder, the preview and the footer. `loaded` is passed on whole because the editing
 * hook also needs the workspace, the stored value and `apply`.
 */
function SurveyEditor(loaded: LoadedSurvey) {
  const { id, status } = loaded.survey
  const router = useRouter()
  const editing = useSurveyEditing(loaded)
  const { isPublished, isUnsaved } = editing
  // Leaving with unsaved edits is settled by the sheet returned here, which therefore has to stay
  // in the rendered output below.
  const leave = useUnsavedLeave(isUnsaved, () => router.push(SURVEYS_PATH))

  // With nothing unsaved the link navigates normally. Otherwise the default is stopped, as the
  // preview would open on the older draft, and `saveAndOpen` moves on after the save; if that is
  // refused, the page stays.
  function openPreview(click: MouseEvent) {
    if (!isUnsaved) return
    click.preventDefault()
    void editing.saveAndOpen(surveyPreviewPath(id))
  }

  // The preview link is exempt from the leave guard because `openPreview` already deals with
  // unsaved edits. The report link has no such handler and stays guarded.
  return (
    <div className="flex flex-col gap-6">
      {isPublished && <StatusGroup status={status} editing={editing} />}
      <SurveyBuilder
        value={editing.value}
        onChange={editing.onChange}
        audience="customer"
        showPreview={false}
        onEditQuestion={(questionId, type) => editing.saveAndOpen(surveyQuestionPath(id, questionId, type))}
      />
      <ListGroup>
        <ListRow asChild leading={<Eye />} title={SURVEY_PAGE_TITLES.preview}>
          <Link href={surveyPreviewPath(id)} onClick={openPreview} {...UNGUARDED_LINK} />
        </ListRow>
        {isPublished && (
          <ListRow asChild leading={<ChartColumn />} title={SURVEY_PAGE_TITLES.report}>
            <Link href={surveyReportPath(id)} />
          </ListRow>
        )}
      </ListGroup>
      <MoreActions isOffered={isPublished && status !== 'archived'} editing={editing} />
      <PublishBar editing={editing} />
      {leave.sheet}
    </div>
  )
}

/**
 * An archived survey gets a button instead of the switch, so it must leave the archive before
 * receiving can be changed. Otherwise the switch is on only for `active`, and its help depends on
 * `isSent`: an active survey that is not sent after visits says so rather than claiming that
 * customers get it.
 */
function StatusGroup({ status, editing }: { status: SurveyStatus; editing: SurveyEditing }) {
  const activeHelp = editing.isSent ? COPY.receivingOn : COPY.receivingUnused
  const disabled = editing.action !== null
  return (
    <ListGroup title={COPY.status}>
      {status === 'archived' ? (
        <ListRow
          title={COPY.isArchived}
          help={COPY.isArchivedHelp}
          trailing={
            <Button type="button" variant="tonal" size="sm" disabled={disabled} onClick={editing.unarchive}>
              {COPY.unarchive}
            </Button>
          }
        />
      ) : (
        <SwitchRow
          title={COPY.receiving}
          help={status === 'active' ? activeHelp : COPY.receivingOff}
          checked={status === 'active'}
          disabled={disabled}
          onCheckedChange={editing.setReceiving}
        />
      )}
    </ListGroup>
  )
}

/**
 * The sheet is rendered outside the `isOffered` check. Archiving makes that false and removes the
 * button, but the sheet stays mounted and can close in the normal way.
 */
function MoreActions({ isOffered, editing }: { isOffered: boolean; editing: SurveyEditing }) {
  const [open, setOpen] = useState(false)
  return (
    <>
      {isOffered && (
        <Button
          type="button"
          variant="text"
          className="self-start text-ink-2"
          disabled={editing.action !== null}
          onClick={() => setOpen(true)}
        >
          {COPY.more}
        </Button>
      )}
      <ActionSheet
        open={open}
        onOpenChange={setOpen}
        title={COPY.more}
        actions={[{ key: 'archive', label: COPY.archive, help: COPY.archiveHelp, onSelect: editing.archive }]}
      />
    </>
  )
}

/**
 * A refusal takes the place of the notice about unpublished changes, so the two are not shown
 * together. The buttons have separate conditions: saving needs unsaved edits, whereas publishing
 * asks `hasNothingToPublish`, so a draft that is stored but not yet published can still go out
 * while the save button is off.
 */
function PublishBar({ editing }: { editing: SurveyEditing }) {
  const { action, refusal } = editing
  // Given to `submitShowingIssues` along with the publish action, so it has to sit on an element
  // that contains the issue lines.
  const bar = useRef<HTMLDivElement>(null)
  return (
    <div ref={bar} className="flex flex-col gap-4">
      {refusal ? (
        <IssueLines messages={[refusal]} />
      ) : (
        editing.hasUnpublishedChanges && (
          <Alert variant="warning" role="status">
            <TriangleAlert aria-hidden />
            <p>{COPY.unpublished}</p>
          </Alert>
        )
      )}
      <StickyFooterSpacer className="h-32" />
      <StickyFooter className="lg:justify-end">
        <Button
          type="button"
          size="lg"
          busy={action === 'publish'}
          disabled={action !== null || editing.hasNothingToPublish}
          onClick={() => submitShowingIssues(bar.current, editing.publish)}
        >
          {editing.isPublished ? COPY.publishChanges : COPY.publish}
        </Button>
        <Button
          type="button"
          variant="text"
          size="lg"
          busy={action === 'save'}
          disabled={action !== null || !editing.isUnsaved}
          onClick={editing.saveDraft}
        >
          {COPY.saveDraft}
        </Button>
      </StickyFooter>
    </div>
  )
}
