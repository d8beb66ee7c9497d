/*
 * Shows the owner her surveys, with a strip of review figures and links to the reviews and the
 * settings. The page splits into a body, which reads the list and the summary and chooses between
 * skeleton, error, introduction and list, and the create dialog beside it. The two share one open
 * flag, held by their parent: the body's buttons set it, the dialog clears it. A created survey
 * leads on to its builder page once the sheet has closed.
 */
import { MessageSquareQuote, Plus, Settings } from 'lucide-react'
import { useEffect, useState } from 'react'
import { Link, useRouter } from '@/core/router'
import { useLitPress } from '@/core/use-lit-press'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { CountBadge } from '@/kit/format/count-badge'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { Badge } from '@/kit/marks/badge'
import { StatusDot } from '@/kit/marks/status-dot'
import { afterSheetClosed } from '@/kit/overlays/overlay-history'
import { PageHeader } from '@/shell/base/page-header'
import { useFormExit } from '@/shell/base/use-form-exit'
import type { ReviewSummary } from '../model/review'
import { type SurveyRecord, surveyNameOf } from '../model/survey'
import { SURVEY_STATUS_LABELS } from '../model/survey-vocabulary'
import { OwnerOnly } from '../parts/owner-only'
import { SurveysLoadError } from '../parts/surveys-load-error'
import { SurveysSkeleton } from '../parts/surveys-skeleton'
import { ReviewSummaryStrip } from '../reviews/review-summary-strip'
import { SURVEY_PAGE_TITLES, SURVEYS_REVIEWS_PATH, SURVEYS_SETTINGS_PATH, surveyBuilderPath } from '../survey-paths'
import { useReviewSummary, useSurveysList } from '../use-survey-reads'
import { CreateSurveyDialog } from './create-survey-dialog'
import { SURVEYS_LIST_COPY as COPY, CREATE_SURVEY_COPY, SURVEY_INTRO_COPY } from './list-copy'
import { SurveyIntro } from './survey-intro'

/**
 * The workspace id comes from `OwnerOnly` as a plain string, so nothing below has to deal with a
 * missing one.
 */
export function SurveysPage() {
  return <OwnerOnly>{(workspaceId) => <Surveys workspaceId={workspaceId} />}</OwnerOnly>
}

/**
 * The dialog is a sibling of the body, not a part of it. The body may swap the introduction for
 * the list when the first survey arrives, and the dialog stays mounted through that.
 */
function Surveys({ workspaceId }: { workspaceId: string }) {
  const router = useRouter()
  const [isCreating, setCreating] = useState(false)
  // Called only through `afterSheetClosed`, because the dialog reports the new survey right after
  // it asks to be closed; the route change has to wait for the sheet.
  const openBuilder = useFormExit((surveyId: string) => router.push(surveyBuilderPath(surveyId)))

  return (
    <>
      <SurveysBody workspaceId={workspaceId} onCreate={() => setCreating(true)} />
      <CreateSurveyDialog
        open={isCreating}
        workspaceId={workspaceId}
        onOpenChange={setCreating}
        onCreated={({ id }) => afterSheetClosed(() => openBuilder(id))}
      />
    </>
  )
}

/**
 * The order of the returns matters: loading first, then a list that could not be read, then the
 * first visit, and only then the full page. Each later case relies on the earlier ones having been
 * ruled out.
 */
function SurveysBody({ workspaceId, onCreate }: { workspaceId: string; onCreate: () => void }) {
  const list = useSurveysList(workspaceId)
  const { data: summary, isLoading: isSummaryLoading } = useReviewSummary(workspaceId)
  const surveys = list.data?.items
  // A summary that is still loading or has failed counts as no reviews. With an empty list and 3
  // reviews this is true, so the owner gets the full page and can still reach her reviews.
  const hasReviews = summary !== undefined && summary.count > 0

  // Without surveys, only the summary can tell whether this is the first visit.
  if (list.isLoading || (surveys?.length === 0 && isSummaryLoading)) return <SurveysSkeleton />
  // Decided by the missing data, not by an error, so a list that is already held stays on the page
  // when a later read fails.
  if (!surveys) return <SurveysLoadError what={COPY.surveys} onRetry={() => list.mutate()} />
  if (surveys.length === 0 && !hasReviews) {
    return (
      <SurveyIntro
        action={
          <CreateButton size="lg" onCreate={onCreate}>
            {SURVEY_INTRO_COPY.start}
          </CreateButton>
        }
      />
    )
  }

  // The two filters are exact opposites, so each survey stands in one group only, whatever its
  // status.
  return (
    <div className="flex flex-col gap-6">
      <div className="flex flex-col gap-3">
        <PageHeader
          title={COPY.title}
          actions={
            <CreateButton onCreate={onCreate}>
              <Plus data-icon="inline-start" />
              {CREATE_SURVEY_COPY.create}
            </CreateButton>
          }
        />
        <p className="flex items-center gap-2 text-caption text-ink-2">
          <Badge variant="neutral">{COPY.trial}</Badge>
          {COPY.trialNote}
        </p>
        {hasReviews && <ReviewSummaryStrip summary={summary} />}
      </div>
      <ManagementGroup summary={summary} />
      <SurveyGroup title={COPY.surveys} surveys={surveys.filter(({ status }) => status !== 'archived')} />
      <SurveyGroup title={COPY.archive} surveys={surveys.filter(({ status }) => status === 'archived')} />
    </div>
  )
}

/** Apart, so that the list is not drawn again to light it. */
function CreateButton({ onCreate, ...props }: ButtonProps & { onCreate: () => void }) {
  const [litId, press] = useLitPress()
  return (
    <Button type="button" onClick={() => press('create', onCreate)} className={litId && 'bg-action-press'} {...props} />
  )
}

function ManagementGroup({ summary }: { summary?: ReviewSummary }) {
  const { prefetch } = useRouter()
  // Most visits go on to the inbox. A finger gives no warning, as a pointer does.
  useEffect(() => prefetch(SURVEYS_REVIEWS_PATH), [prefetch])
  // A summary that has not arrived counts as 0, which makes `badge` false, and the row is drawn
  // without a count.
  const waiting = summary?.needsReplyCount ?? 0
  const badge = waiting > 0 && (
    <>
      <CountBadge count={waiting} />
      <span className="sr-only"> {COPY.unanswered}</span>
    </>
  )
  return (
    <ListGroup title={COPY.management}>
      <ListRow asChild leading={<MessageSquareQuote />} title={SURVEY_PAGE_TITLES.reviews} trailing={badge}>
        <Link href={SURVEYS_REVIEWS_PATH} />
      </ListRow>
      <ListRow asChild leading={<Settings />} title={SURVEY_PAGE_TITLES.settings}>
        <Link href={SURVEYS_SETTINGS_PATH} />
      </ListRow>
    </ListGroup>
  )
}

/**
 * Leaves out a figure that says nothing: no answers gives `false`, as does a null average, and
 * both are filtered away. 12 answers with a null average give only the answer count, without a
 * separator; neither gives an empty string. The average is compared with null so that a 0 would
 * still be shown.
 */
function figuresOf({ answered, headlineAvg }: SurveyRecord['stats']) {
  const figures = [answered > 0 && COPY.answered(answered), headlineAvg !== null && COPY.average(headlineAvg)]
  return figures.filter(Boolean).join(' · ')
}

/**
 * A status without a label of its own falls back to the draft label, so the spread always has
 * something to work on.
 */
function SurveyGroup({ title, surveys }: { title: string; surveys: SurveyRecord[] }) {
  return (
    <ListGroup title={title}>
      {surveys.map((survey) => (
        <ListRow
          key={survey.id}
          asChild
          title={<bdi>{surveyNameOf(survey)}</bdi>}
          description={figuresOf(survey.stats)}
          trailing={<StatusDot {...(SURVEY_STATUS_LABELS[survey.status] ?? SURVEY_STATUS_LABELS.draft)} />}
        >
          <Link href={surveyBuilderPath(survey.id)} />
        </ListRow>
      ))}
    </ListGroup>
  )
}
