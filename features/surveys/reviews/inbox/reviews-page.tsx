/*
 * Draws the inbox of reviews for one workspace: a summary, the filter controls and the list
 * itself. The filter lives in one hook and is the input of the list hook, so a chip or the dialog
 * changes the list only by changing the filter. The chips and the dialog show the same filter
 * object, and the button between them names whatever part of it the chips cannot show. The list's
 * own result then decides between an error, a skeleton, a text for no match and the cards.
 */
import { MessageSquareText } from 'lucide-react'
import { useState } from 'react'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { FEEDBACK_COPY } from '@/kit/feedback/feedback-copy'
import { Skeleton } from '@/kit/feedback/skeleton'
import { FilterChips } from '@/kit/stats/filter-chips'
import { filterChipLabel, REVIEW_FILTERS } from '../../model/survey-vocabulary'
import { SurveysLoadError } from '../../parts/surveys-load-error'
import { SURVEY_PAGE_TITLES } from '../../survey-paths'
import { useReviewSummary } from '../../use-survey-reads'
import { useSurveyViewer } from '../../use-survey-viewer'
import { ReviewSummaryStrip } from '../review-summary-strip'
import { FILTER_COPY, INBOX_COPY } from './inbox-copy'
import { ReviewCard } from './review-card'
import { ReviewFilterDialog } from './review-filter-dialog'
import { CHIP_FILTER_STATES, type ReviewFilter, useReviewFilter } from './use-review-filter'
import { useReviewList } from './use-review-list'

/**
 * Filtered out of REVIEW_FILTERS rather than listed anew, so the chips take their labels and their
 * order from there.
 */
const CHIPS = REVIEW_FILTERS.filter(({ value }) => CHIP_FILTER_STATES.includes(value))

interface Viewer {
  workspaceId: string
  isOwner: boolean
}

/**
 * The key remounts the inbox when the workspace changes, so an open dialog and the counts of the
 * former workspace do not carry over. Until a workspace id is known, the skeleton stands in.
 */
export function ReviewsPage() {
  const { workspaceId, isOwner } = useSurveyViewer()
  return workspaceId ? <Inbox key={workspaceId} workspaceId={workspaceId} isOwner={isOwner} /> : <ReviewsSkeleton />
}

/** The part of the filter that no chip shows. */
function dialogChoiceOf({ state, stars }: ReviewFilter) {
  // Stars go first: with stars at 4 and a state that only the dialog offers, the button names the
  // 4 stars and not the state.
  if (stars > 0) return FILTER_COPY.stars(stars)
  // For a state that has a chip this is undefined, and the button falls back to its plain label
  // and outline look.
  return CHIP_FILTER_STATES.includes(state) ? undefined : REVIEW_FILTERS.find(({ value }) => value === state)?.label
}

function Inbox({ workspaceId, isOwner }: Viewer) {
  const [filter, changeFilter] = useReviewFilter(isOwner)
  const list = useReviewList(workspaceId, filter)
  const { data: summary } = useReviewSummary(workspaceId, isOwner)
  const [isDialogOpen, setDialogOpen] = useState(false)
  const dialogChoice = dialogChoiceOf(filter)

  // The whole page gives way to the empty state only when nothing narrows the list. While the page
  // is still loading, the length is undefined and not 0, so this is skipped. With a filter set,
  // the controls must stay, or there would be no way here to loosen it.
  if (list.page?.items.length === 0 && filter.state === 'all' && filter.stars === 0) {
    return (
      <AppEmptyState icon={MessageSquareText} title={INBOX_COPY.emptyTitle} description={INBOX_COPY.emptyDescription} />
    )
  }

  return (
    <div className="flex flex-col gap-4">
      {summary && summary.count > 0 && <ReviewSummaryStrip summary={summary} />}
      <div className="flex flex-wrap gap-1.5 sm:gap-2">
        {isOwner && (
          <FilterChips
            // Tighter on a phone, so that the button still fits beside them.
            className="max-sm:gap-1.5 max-sm:*:px-2.5"
            label={FILTER_COPY.stateOfReview}
            options={CHIPS.map((chip) => ({ ...chip, label: filterChipLabel(chip, list.counts) }))}
            value={filter.state}
            onChange={(state) => changeFilter({ state })}
          />
        )}
        <Button
          type="button"
          variant={dialogChoice ? 'default' : 'outline'}
          aria-haspopup="dialog"
          className="px-3 font-medium text-body-sm sm:px-3.5"
          onClick={() => setDialogOpen(true)}
        >
          {dialogChoice ? FILTER_COPY.filterBy(dialogChoice) : FILTER_COPY.filter}
        </Button>
      </div>
      <ReviewList workspaceId={workspaceId} isOwner={isOwner} list={list} />
      <ReviewFilterDialog
        {...filter}
        open={isDialogOpen}
        isOwner={isOwner}
        onOpenChange={setDialogOpen}
        onStars={(stars) => changeFilter({ stars })}
        onState={(state) => changeFilter({ state })}
      />
    </div>
  )
}

/**
 * The order of the checks matters: a failure is told before a missing page, which would otherwise
 * show as loading. An empty page that gets this far has a filter set, as the inbox has already
 * dealt with the unfiltered case, hence the text about no match.
 */
function ReviewList({ workspaceId, isOwner, list }: Viewer & { list: ReturnType<typeof useReviewList> }) {
  const { status, page } = list
  if (status === 'failed') return <SurveysLoadError what={INBOX_COPY.reviews} onRetry={list.reload} />
  if (!page) return <ReviewsSkeleton />
  if (page.items.length === 0) return <p className="py-10 text-center text-body-sm text-ink-2">{INBOX_COPY.noMatch}</p>

  return (
    <>
      <ul aria-label={SURVEY_PAGE_TITLES.reviews} className="flex flex-col gap-3">
        {page.items.map((review) => (
          <ReviewCard
            key={review.id}
            review={review}
            workspaceId={workspaceId}
            canManage={isOwner}
            onChange={list.replace}
          />
        ))}
      </ul>
      {page.nextCursor && (
        <Button
          type="button"
          variant="neutral"
          className="self-center"
          busy={list.isLoadingMore}
          onClick={list.loadMore}
        >
          {INBOX_COPY.more}
        </Button>
      )}
    </>
  )
}

/**
 * Three placeholder cards, announced as one loading status. They serve both the wait for the
 * workspace and the wait for the first page.
 */
function ReviewsSkeleton() {
  return (
    <div role="status" aria-label={FEEDBACK_COPY.loading} className="flex flex-col gap-3">
      {[1, 2, 3].map((card) => (
        <div key={card} className="flex flex-col gap-4 rounded-card bg-surface p-5 shadow-card">
          <Skeleton className="h-5 w-32" />
          <Skeleton className="h-4 w-44" />
          <Skeleton className="h-4 w-full" />
          <Skeleton className="h-4 w-2/3" />
        </div>
      ))}
    </div>
  )
}
