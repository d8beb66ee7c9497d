import type { Review } from '@/features/surveys/model/review'
import type { SurveySettings } from '@/features/surveys/model/survey'
import type { SurveyAnswers } from '@/features/surveys/model/survey-answers'
import { DAY } from '../platform/clock'
import { defineKind, type Stored } from '../platform/store'
import type { SurveyedVisit, SurveyVersion } from './surveys'

type Handling = Pick<Review, 'publicConsent' | 'publishState' | 'hideReason' | 'followupState' | 'internalNote'>

/** A customer's finished answer to a survey, and what the business has done with it. */
export interface StoredReview extends SurveyedVisit, SurveyVersion, Handling {
  /** Counts a business's reviews as they arrive. Pages are cut by it, so a new review shifts none. */
  serial: number
  answers: SurveyAnswers
  /** Out of 5. */
  headline: number | null
  replies: Partial<Record<keyof Review['replies'], { text: string; at: number }>>
}

export const reviews = defineKind<StoredReview>('review', { missing: ['REVIEW_NOT_FOUND', 'نظر پیدا نشد.'] })

const HIGH_FROM = 4
const LOW_UP_TO = 3

/** The whole score under which a review is counted and filtered. */
export const starsOf = ({ headline }: StoredReview) => (headline === null ? null : Math.round(headline))

export const isLow = ({ headline }: StoredReview) => headline !== null && headline <= LOW_UP_TO

export const needsReply = ({ replies }: StoredReview) => !replies.public && !replies.private

/** When a review goes on the page unasked, or null. Never stored: a change of the rule holds for those that wait. */
export function autoPublishAt(review: Stored<StoredReview>, { publishMode, autoPublishAfterDays }: SurveySettings) {
  const isAutomatic = publishMode === 'auto_all' || (publishMode === 'auto_high' && (review.headline ?? 0) >= HIGH_FROM)
  return review.publishState === 'pending' && isAutomatic ? review.createdAt + (autoPublishAfterDays ?? 0) * DAY : null
}

export function averageOf(numbers: number[]) {
  if (numbers.length === 0) return null
  return Math.round((100 * numbers.reduce((sum, number) => sum + number, 0)) / numbers.length) / 100
}

export const averageHeadlineOf = (all: StoredReview[]) => averageOf(all.flatMap(({ headline }) => headline ?? []))
