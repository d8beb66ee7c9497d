import { toast } from '@/kit/feedback/toast'
import { useFormPage } from '@/shell/base/use-form-page'
import type { Review } from '../../model/review'
import { SURVEYS_REVIEWS_PATH } from '../../survey-paths'
import { stashReview } from '../review-stash'

/** A form about one review, which returns to the inbox after a write. */
export function useReviewForm(workspaceId: string, isChanged: boolean) {
  const { save, ...form } = useFormPage({ isDirty: isChanged, exit: SURVEYS_REVIEWS_PATH })

  const write = (request: () => Promise<Review>, doneText: string) =>
    save(async () => {
      stashReview(await request(), workspaceId)
      toast.success(doneText)
    })
  return { ...form, write }
}
