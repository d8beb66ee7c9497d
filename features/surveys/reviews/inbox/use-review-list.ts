import { useState } from 'react'
import { latest } from '@/core/latest'
import { useRead } from '@/core/use-read'
import type { Review, ReviewCounts } from '../../model/review'
import { surveysApi } from '../../surveys-api'
import type { ReviewFilter } from './use-review-filter'

/** Each filter has a read of its own, so what arrives late for an earlier one changes nothing on screen. */
export function useReviewList(workspaceId: string, { state, stars }: ReviewFilter) {
  const query = { state, stars: stars || null }
  const { status, data: page, reload, setData } = useRead(surveysApi.reviews, workspaceId, query)
  // The filter whose next page is on its way: another one's button is free.
  const filter = JSON.stringify(query)
  const [extended, setExtended] = useState<string | null>(null)
  const [recounts] = useState(latest)

  // The chips keep their numbers while the next filter loads.
  const [counts, setCounts] = useState<ReviewCounts>()
  if (page && page.counts !== counts) setCounts(page.counts)

  async function loadMore() {
    if (!page?.nextCursor) return
    setExtended(filter)
    try {
      const { items, nextCursor } = await surveysApi.reviews(workspaceId, { ...query, cursor: page.nextCursor })
      setData((shown) => {
        const fresh = items.filter((item) => !shown.items.some(({ id }) => id === item.id))
        return { ...shown, items: [...shown.items, ...fresh], nextCursor }
      })
    } catch {
      // The button stays for another try.
    }
    setExtended((present) => (present === filter ? null : present))
  }

  /** The review keeps its place even when it no longer fits the filter: the owner sees what she has done. */
  function replace(review: Review) {
    setData((shown) => ({ ...shown, items: shown.items.map((item) => (item.id === review.id ? review : item)) }))
    const isLatest = recounts.begin()
    surveysApi.reviews(workspaceId, { ...query, limit: 1 }).then(
      (fresh) => isLatest() && setData((shown) => ({ ...shown, counts: fresh.counts })),
      () => {},
    )
  }

  return { status, page, counts, isLoadingMore: extended === filter, reload, loadMore, replace }
}
