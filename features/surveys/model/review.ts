import { readFields } from '@/core/api/read-answer'
import { isFiniteNumber } from './survey-answers'

export type PublishState = 'not_public' | 'pending' | 'published' | 'hidden'
export type ReviewFilterValue = 'all' | 'needs_reply' | PublishState
export type HideReason = 'abuse' | 'personal_data' | 'not_customer' | 'unrelated' | 'duplicate' | 'other'
export type FollowupState = 'none' | 'open' | 'contacted' | 'resolved'
export type ReplyVisibility = 'public' | 'private'

/** Its times are ISO instants. */
export interface Review {
  id: string
  /** When present, its name is shown in place of `displayName`. */
  customer?: { name: string }
  displayName: string
  at: string
  /** Out of 5, not always whole. */
  headline: number | null
  comment: string | null
  services: string[]
  /** It comes from a real visit. */
  verified: boolean
  publishState: PublishState
  pendingUntil: string | null
  hideReason: HideReason | null
  followupState: FollowupState
  internalNote: string | null
  staff: { name: string }[]
  answers: { questionId: string; title: string; display: string }[]
  replies: { public?: { text: string; at: string }; private?: { text: string } }
  /** The customer lets it stand on the public page. */
  publicConsent: boolean
}

export type ReviewCounts = Partial<Record<ReviewFilterValue, number>>

export interface ReviewPage {
  items: Review[]
  nextCursor: string | null
  counts: ReviewCounts
}

export interface ReviewQuery {
  state?: ReviewFilterValue
  stars?: number | null
  cursor?: string | null
  limit?: number
}

export interface ReviewSummary {
  count: number
  avg: number | null
  /** From 0 to 1. */
  replyRate: number | null
  needsReplyCount: number
}

export interface ModerationRequest {
  action: 'publish' | 'hide' | 'unhide'
  /** Only with "hide". */
  reason?: HideReason
  /** Only once the owner has seen the warning. */
  acknowledgedWarning?: true
}

/** The code of the refusal with which the server asks the owner to think again before she hides a poor review. */
export const SURVEY_HIDE_WARNING = 'SURVEY_HIDE_WARNING'

export interface HideWarning {
  /** The share of all reviews that is on the page. */
  transparency: number | null
  lowCount: number
  shownLowCount: number
}

export function readHideWarning(code: string | undefined, details: unknown): HideWarning | null {
  if (code !== SURVEY_HIDE_WARNING) return null
  const { transparency, lowCount, shownLowCount } = readFields(details)
  return {
    transparency: isFiniteNumber(transparency) ? transparency : null,
    lowCount: isFiniteNumber(lowCount) ? lowCount : 0,
    shownLowCount: isFiniteNumber(shownLowCount) ? shownLowCount : 0,
  }
}
