// What stands on the public page: by the business's rule, and by the owner's hand.

import {
  type HideReason,
  type HideWarning,
  type ReplyVisibility,
  SURVEY_HIDE_WARNING,
} from '@/features/surveys/model/review'
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import { autoPublishAt, isLow, reviews, type StoredReview } from '../records/reviews'
import { surveySettingsOf } from '../records/surveys'
import type { Act } from './act'

const REVIEWS_COPY = {
  noConsent: 'مشتری اجازهٔ نمایش روی صفحه را نداده است.',
  hideWarning: 'پنهان کردن نظر کم، اعتماد مشتری‌ها به صفحه را کم می‌کند.',
}

type Review = Stored<StoredReview>

function requireConsent({ publicConsent }: Review) {
  if (!publicConsent) refuse(409, 'REVIEW_NO_CONSENT', REVIEWS_COPY.noConsent)
}

export function publishReview(store: Store, review: Review) {
  requireConsent(review)
  // Clears the reason left from an earlier hiding.
  return store.put(reviews, { ...review, publishState: 'published', hideReason: null })
}

export function publishIfDue(store: Store, review: Review, now: number) {
  const at = autoPublishAt(review, surveySettingsOf(store, review.workspaceId))
  // A null time means no automatic publishing; a time equal to now is already due.
  return at !== null && at <= now ? publishReview(store, review) : review
}

/**
 * Takes pending reviews alone, so hidden ones are not brought back.
 */
export function publishDueReviews(store: Store, workspaceId: string, now: number) {
  for (const review of store.list(reviews, { workspaceId, publishState: 'pending' })) publishIfDue(store, review, now)
}

function hideWarningOf(store: Store, workspaceId: string): HideWarning {
  // Called before the hiding is stored, so the review in question is still counted. With 8 of 10
  // published, `transparency` is 0.8.
  const all = store.list(reviews, { workspaceId })
  const shown = all.filter(({ publishState }) => publishState === 'published')
  return {
    transparency: shown.length / all.length,
    lowCount: all.filter(isLow).length,
    shownLowCount: shown.filter(isLow).length,
  }
}

export function hideReview(store: Store, review: Review, hideReason: HideReason, wasWarned: boolean) {
  // The first try at hiding a low review is refused with the figures; repeating it with
  // `wasWarned` goes through. One already hidden skips the warning, so its reason can be changed.
  if (isLow(review) && !wasWarned && review.publishState !== 'hidden')
    refuse(409, SURVEY_HIDE_WARNING, REVIEWS_COPY.hideWarning, hideWarningOf(store, review.workspaceId))
  return store.put(reviews, { ...review, publishState: 'hidden', hideReason })
}

/** A review that is not hidden stays as it is, so a repeated request does no harm. */
export function unhideReview({ store, now }: Act, review: Review) {
  if (review.publishState !== 'hidden') return review
  // With consent it goes back to pending and is published in the same call if its time has passed.
  const publishState = review.publicConsent ? 'pending' : 'not_public'
  return publishIfDue(store, store.put(reviews, { ...review, publishState, hideReason: null }), now)
}

export function replyToReview({ store, now }: Act, review: Review, visibility: ReplyVisibility, text: string) {
  if (visibility === 'public') requireConsent(review)
  // One reply is kept for each visibility: a new public reply replaces the old public one and
  // leaves the other in place.
  return store.put(reviews, { ...review, replies: { ...review.replies, [visibility]: { text, at: now } } })
}
