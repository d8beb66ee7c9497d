import { useEffect, useState } from 'react'
import { noteChange } from '@/core/api/changes'
import { latest } from '@/core/latest'
import { onReturn } from '@/core/on-return'
import { usePlace } from '@/core/router/route-context'
import { useLiveRead } from '@/core/use-changes'
import type { Review, ReviewCounts, ReviewPage, ReviewQuery } from '../../model/review'
import { surveysApi } from '../../surveys-api'
import type { ReviewFilter } from './use-review-filter'

const REVIEWS = ['reviews']

/** How many further pages the owner asked for last, and of which list. Without them she would lose her place in it. */
let unfolded = { list: '', pages: 0 }
const furtherPagesOf = (list: string) => (unfolded.list === list ? unfolded.pages : 0)

function withMore(shown: ReviewPage, { items, nextCursor }: ReviewPage): ReviewPage {
  const fresh = items.filter((item) => !shown.items.some(({ id }) => id === item.id))
  return { ...shown, items: [...shown.items, ...fresh], nextCursor }
}

async function readReviews(workspaceId: string, query: ReviewQuery, list: string) {
  let page = await surveysApi.reviews(workspaceId, query)
  for (let left = furtherPagesOf(list); left > 0 && page.nextCursor; left--) {
    page = withMore(page, await surveysApi.reviews(workspaceId, { ...query, cursor: page.nextCursor }))
  }
  return page
}

/** Each filter has a read of its own, so what arrives late for an earlier one changes nothing on screen. */
export function useReviewList(workspaceId: string, { state, stars }: ReviewFilter) {
  const query = { state, stars: stars || null }
  // By its place in the history, so that a new visit of the inbox starts with a short list.
  const list = JSON.stringify([usePlace().key, workspaceId, query])
  const { status, data: page, reload, setData } = useLiveRead(REVIEWS, readReviews, workspaceId, query, list)
  // Customers write while nobody looks. The figures above the list follow the same change.
  useEffect(() => onReturn(() => noteChange(REVIEWS)), [])

  // The list whose next page is on its way: another one's button is free.
  const [extended, setExtended] = useState<string | null>(null)
  const [recounts] = useState(latest)

  // The chips keep their numbers while the next filter loads.
  const [counts, setCounts] = useState<ReviewCounts>()
  if (page && page.counts !== counts) setCounts(page.counts)

  async function loadMore() {
    if (!page?.nextCursor) return
    setExtended(list)
    try {
      const more = await surveysApi.reviews(workspaceId, { ...query, cursor: page.nextCursor })
      unfolded = { list, pages: furtherPagesOf(list) + 1 }
      // Read again meanwhile, the list may end elsewhere.
      setData((shown) => (shown.nextCursor === page.nextCursor ? withMore(shown, more) : shown))
    } catch {
      // The button stays for another try.
    }
    setExtended((present) => (present === list ? null : present))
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

  return { status, page, counts, isLoadingMore: extended === list, reload, loadMore, replace }
}
