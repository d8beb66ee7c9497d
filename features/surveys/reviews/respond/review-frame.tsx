/*
 * Stands between the address and a form about one review. It takes the id from the query, reads
 * the review for an owner, and passes it to whichever form component it was given. The cases are
 * checked in order: no id, a failed read, a review that was not found, one still loading, and last
 * the form.
 */
import type { ComponentType } from 'react'
import { Redirect, useQuery, useRouter } from '@/core/router'
import type { Review } from '../../model/review'
import { OwnerOnly } from '../../parts/owner-only'
import { SurveysLoadError } from '../../parts/surveys-load-error'
import { SurveysSkeleton } from '../../parts/surveys-skeleton'
import { SURVEYS_PATH, SURVEYS_REVIEWS_PATH } from '../../survey-paths'
import { useSurveyViewer } from '../../use-survey-viewer'
import { RESPOND_COPY } from './respond-copy'
import { useReview } from './use-review'

export interface ReviewFormProps {
  workspaceId: string
  review: Review
}

/** Draws the form for the owner, once the review of the address is there. */
export function ReviewFrame({ form: Form }: { form: ComponentType<ReviewFormProps> }) {
  const router = useRouter()
  // An empty id in the address counts as none.
  const reviewId = useQuery().get('id') || null
  const viewer = useSurveyViewer()
  // For anyone but the owner the hook gets null in place of a workspace. It is still called, as
  // hooks must run on each render.
  const { data: review, status, reload } = useReview(viewer.isOwner ? viewer.workspaceId : null, reviewId)
  const skeleton = <SurveysSkeleton blocks={2} />

  return (
    <OwnerOnly skeleton={skeleton}>
      {(workspaceId) => {
        // Reading again cannot supply an id, so the retry leads to the surveys page instead.
        if (!reviewId) return <SurveysLoadError what={RESPOND_COPY.review} onRetry={() => router.push(SURVEYS_PATH)} />
        if (status === 'failed') return <SurveysLoadError what={RESPOND_COPY.review} onRetry={reload} />
        // As after a change of the business.
        if (review === null) return <Redirect to={SURVEYS_REVIEWS_PATH} />
        // Here undefined means not yet read, while null above means not found. The key gives
        // another review a fresh form, since the forms copy their starting values into state just
        // once.
        return review ? <Form key={review.id} workspaceId={workspaceId} review={review} /> : skeleton
      }}
    </OwnerOnly>
  )
}
