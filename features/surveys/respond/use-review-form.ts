import { toast } from '@/kit/feedback/toast'
import type { Review } from '../review'
import { stashReview } from '../review-stash'
import { SURVEYS_REVIEWS_PATH } from '../survey-paths'
import { useClosingForm } from '../use-closing-form'

/** A form about one review, which returns to the inbox after a write. */
export function useReviewForm(workspaceId: string, isChanged: boolean) {
  const { save, ...form } = useClosingForm(isChanged, SURVEYS_REVIEWS_PATH)

  const write = (request: () => Promise<Review>, doneText: string) =>
    save(async () => {
      stashReview(await request(), workspaceId)
      toast.success(doneText)
    })
  return { ...form, write }
}
