/*
 * Derives from a review the texts and choices that depend on its state: the reviewer's name, one
 * line on its standing, and the moderation actions open to it. The functions read nothing but the
 * review passed in and shared copy, so the result is right only for as long as that review object
 * is current.
 */
import { formatJalaliDay } from '@/kit/format/day-and-time'
import type { ModerationRequest, Review } from '../../model/review'
import { followupLabel, hideReasonLabel, PUBLISH_STATE_LABELS } from '../../model/survey-vocabulary'
import { RATING_COPY } from '../rating-copy'
import { CARD_COPY } from './inbox-copy'

export type ModerationAction = ModerationRequest['action']

export const reviewerOf = ({ customer, displayName }: Review) => customer?.name || displayName || RATING_COPY.anonymous

/** Where the review stands, as one line with the tone of its state. */
export function standingOf({ publishState, hideReason, pendingUntil, followupState }: Review) {
  // A state without a label of its own reads as not_public, in text and tone alike.
  const { label, tone } = PUBLISH_STATE_LABELS[publishState] ?? PUBLISH_STATE_LABELS.not_public
  const followup = followupLabel(followupState)
  const parts = [
    label,
    publishState === 'hidden' && hideReasonLabel(hideReason),
    publishState === 'pending' && pendingUntil && CARD_COPY.publishesOn(formatJalaliDay(pendingUntil)),
    followup && CARD_COPY.followupIs(followup),
  ]
  return { tone, label: parts.filter(Boolean).join(' · ') }
}

export function moderationsOf({ publishState, publicConsent }: Review): ModerationAction[] {
  if (publishState === 'hidden') return ['unhide']
  if (publishState === 'published') return ['hide']
  // Consent counts only from here on: a hidden or published review can still be switched without
  // it.
  if (!publicConsent) return []
  return publishState === 'pending' ? ['publish', 'hide'] : ['publish']
}
