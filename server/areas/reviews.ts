/*
 * Serves a business's reviews: members list them, while the owner alone reads the summary,
 * moderates, replies and keeps follow-up notes. Input is checked by the schemas first, then the
 * handlers either call the review functions in books or put a changed record into the store
 * themselves. Single reviews go out through reviewAnswer, which gets the context and so can answer
 * by who is asking. The area also hands over publishDueReviews as settleDue, for reviews whose
 * waiting time has passed.
 */
import { z } from 'zod'
import type { ReviewFilterValue, ReviewPage, ReviewSummary } from '@/features/surveys/model/review'
import { FOLLOWUP_STATES, HIDE_REASONS, REVIEW_FILTERS } from '@/features/surveys/model/survey-vocabulary'
import { actOf } from '../books/act'
import { hideReview, publishDueReviews, publishReview, replyToReview, unhideReview } from '../books/reviews'
import { ok, refuse } from '../platform/answers'
import { pageFields, readInput } from '../platform/input'
import { type Area, route } from '../platform/route'
import { averageHeadlineOf, needsReply, reviews, type StoredReview, starsOf } from '../records/reviews'
import { reviewAnswer } from './review-answers'
import { optionField } from './survey-input'

const REVIEWS_COPY = { noReason: 'دلیل پنهان کردن را انتخاب کنید.', replyBlank: 'متن پاسخ را بنویسید.' }

const LONGEST_TEXT = 500

/**
 * Query values arrive as text, hence the coercion of the numbers. The cursor is the serial of the
 * last review on the page before.
 */
const listQuery = z.object({
  state: optionField(REVIEW_FILTERS).default('all'),
  stars: z.coerce.number().int().min(1).max(5).optional(),
  cursor: z.coerce.number().int().optional(),
  limit: pageFields(20).limit,
})

/**
 * The reason is optional here because publish and unhide do without it; the handler demands it for
 * hide.
 */
const moderationBody = z.object({
  action: z.enum(['publish', 'hide', 'unhide']),
  reason: optionField(HIDE_REASONS).optional(),
  acknowledgedWarning: z.boolean().default(false),
})

const visibility = z.enum(['public', 'private'])
/**
 * Trimming comes before the length check, so a reply of spaces is refused as blank.
 */
const replyBody = z.object({ visibility, text: z.string().trim().min(1, REVIEWS_COPY.replyBlank).max(LONGEST_TEXT) })

/**
 * Through partial, a field that is not sent stays out of the body and the stored value survives
 * the spread, while a null note clears it.
 */
const followupBody = z
  .object({ followupState: optionField(FOLLOWUP_STATES), internalNote: z.string().max(LONGEST_TEXT).nullable() })
  .partial()

const isIn = (filter: ReviewFilterValue) => (review: StoredReview) =>
  filter === 'all' || (filter === 'needs_reply' ? needsReply(review) : review.publishState === filter)

const ONE_REVIEW = { need: 'owner', record: reviews } as const

export const reviewsArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/reviews', { need: 'member', query: listQuery }, (context) => {
      // Without a cursor, Infinity lets the first page start at the newest serial.
      const { state, stars, cursor = Infinity, limit } = context.query
      const scored = context.store
        .list(reviews, { workspaceId: context.workspace.id })
        .filter((review) => !stars || starsOf(review) === stars)
        .sort((a, b) => b.serial - a.serial)
      // The state and cursor filters work on a copy, since the counts need scored with neither
      // applied. Going by serial keeps pages steady: if a page ends at serial 42, the next begins
      // below 42, whatever has arrived on top.
      const left = scored.filter(isIn(state)).filter(({ serial }) => serial < cursor)
      const page = left.slice(0, limit)
      return ok({
        items: page.map((review) => reviewAnswer(context, review)),
        nextCursor: left.length > limit ? String(page.at(-1)?.serial) : null,
        // Each says how many its filter would list, so the score narrows them too.
        counts: Object.fromEntries(REVIEW_FILTERS.map(({ value }) => [value, scored.filter(isIn(value)).length])),
      } satisfies ReviewPage)
    }),

    route('GET /workspace/:workspaceId/reviews/summary', { need: 'owner' }, ({ store, workspace }) => {
      const all = store.list(reviews, { workspaceId: workspace.id })
      const needsReplyCount = all.filter(needsReply).length
      // Reviews that need no reply count as handled: 10 reviews with 2 in need give 0.8. With no
      // reviews the rate is null, which avoids 0 / 0.
      const replyRate = all.length > 0 ? (all.length - needsReplyCount) / all.length : null
      return ok({ count: all.length, avg: averageHeadlineOf(all), replyRate, needsReplyCount } satisfies ReviewSummary)
    }),

    route('POST /workspace/:workspaceId/reviews/:id/moderate', { ...ONE_REVIEW, body: moderationBody }, (context) => {
      const { store, record, body } = context
      if (body.action === 'publish') return ok(reviewAnswer(context, publishReview(store, record)))
      if (body.action === 'unhide') return ok(reviewAnswer(context, unhideReview(actOf(context), record)))
      const reason = body.reason ?? refuse(400, 'VALIDATION_ERROR', REVIEWS_COPY.noReason, [{ field: 'reason' }])
      return ok(reviewAnswer(context, hideReview(store, record, reason, body.acknowledgedWarning)))
    }),

    route('PUT /workspace/:workspaceId/reviews/:id/reply', { ...ONE_REVIEW, body: replyBody }, (context) => {
      const { record, body } = context
      return ok(reviewAnswer(context, replyToReview(actOf(context), record, body.visibility, body.text)))
    }),

    route('DELETE /workspace/:workspaceId/reviews/:id/reply/:visibility', ONE_REVIEW, (context) => {
      const { store, record, params } = context
      // The path parameter passes the same enum as the body. Setting its key to undefined drops
      // that text and leaves the other reply in place.
      const replies = { ...record.replies, [readInput(visibility, params.visibility)]: undefined }
      return ok(reviewAnswer(context, store.put(reviews, { ...record, replies })))
    }),

    route('PATCH /workspace/:workspaceId/reviews/:id', { ...ONE_REVIEW, body: followupBody }, (context) =>
      ok(reviewAnswer(context, context.store.put(reviews, { ...context.record, ...context.body }))),
    ),
  ],
  settleDue: publishDueReviews,
}
