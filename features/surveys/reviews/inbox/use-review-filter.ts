import { useState } from 'react'
import { readFields } from '@/core/api/read-answer'
import { parseJson, tabStore } from '@/core/local-store'
import type { ReviewFilterValue } from '../../model/review'
import { REVIEW_FILTERS } from '../../model/survey-vocabulary'
import { FILTER_COPY } from './inbox-copy'

const STORAGE_KEY = 'survey-reviews-filter'

/** The other states are chosen in the dialog. */
export const CHIP_FILTER_STATES: ReviewFilterValue[] = ['all', 'needs_reply', 'pending']

export const STAR_FILTERS = [0, 5, 4, 3, 2, 1].map((stars) => ({
  value: String(stars),
  label: stars === 0 ? FILTER_COPY.allScores : FILTER_COPY.stars(stars),
}))

export interface ReviewFilter {
  state: ReviewFilterValue
  /** 0 for every score. */
  stars: number
}

function readStoredFilter(): ReviewFilter {
  const { state, stars } = readFields(parseJson(tabStore.get(STORAGE_KEY)))
  return {
    state: REVIEW_FILTERS.find(({ value }) => value === state)?.value ?? 'all',
    stars: STAR_FILTERS.some(({ value }) => value === String(stars)) ? Number(stars) : 0,
  }
}

/** The filter of the browser tab, for all businesses. Only an owner can reset its state, so it binds nobody else. */
export function useReviewFilter(isOwner: boolean) {
  const [stored, setStored] = useState(readStoredFilter)

  function change(part: Partial<ReviewFilter>) {
    const next = { ...stored, ...part }
    setStored(next)
    tabStore.set(STORAGE_KEY, JSON.stringify(next))
  }

  const filter: ReviewFilter = isOwner ? stored : { ...stored, state: 'all' }
  return [filter, change] as const
}
