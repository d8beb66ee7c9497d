// The owner's tapback on an answer, with its reason, and how it is shown before the server has confirmed it.
import { readFields } from '@/core/api/read-answer'
import { oneOf, shortText, trimmedText } from './read-values'

export const OWNER_TAPBACK_EMOJI = ['👍', '❤️', '😂', '👎', '❓'] as const
export const FEEDBACK_NOTE_MAX = 500

const RATINGS = ['up', 'down'] as const
const REASONS = ['wrong', 'not_done', 'misunderstood', 'too_long', 'other'] as const

export type TapbackEmoji = (typeof OWNER_TAPBACK_EMOJI)[number]
export type FeedbackReason = (typeof REASONS)[number]
type Rating = (typeof RATINGS)[number]

export interface AgentFeedback {
  reaction: TapbackEmoji
  rating: Rating
  reason: FeedbackReason | null
  note: string | null
}

/**
 * The types do not demand a row for each emoji. One without a row would have an empty label and
 * count as "up", so needsReason would not ask about it.
 */
export const TAPBACKS: readonly { emoji: TapbackEmoji; labelFa: string; rating: Rating }[] = [
  { emoji: '👍', labelFa: 'پسندیدم', rating: 'up' },
  { emoji: '❤️', labelFa: 'عالی بود', rating: 'up' },
  { emoji: '😂', labelFa: 'خنده‌دار بود', rating: 'up' },
  { emoji: '👎', labelFa: 'نپسندیدم', rating: 'down' },
  { emoji: '❓', labelFa: 'منظورم را نفهمید', rating: 'down' },
]

/** "other" is read, but not offered. */
export const FEEDBACK_REASONS: readonly { value: FeedbackReason; labelFa: string }[] = [
  { value: 'wrong', labelFa: 'اشتباه بود' },
  { value: 'not_done', labelFa: 'کار را انجام نداد' },
  { value: 'misunderstood', labelFa: 'منظورم را نفهمید' },
  { value: 'too_long', labelFa: 'طولانی بود' },
]

const tapbackOf = (emoji: string) => TAPBACKS.find((tapback) => tapback.emoji === emoji)

const ratingOf = (emoji: string) => tapbackOf(emoji)?.rating ?? 'up'

export const tapbackLabel = (emoji: string) => tapbackOf(emoji)?.labelFa ?? ''

export const needsReason = (reaction: string | null) => reaction !== null && ratingOf(reaction) === 'down'

/** A second tap takes the tapback away. */
export const nextTapback = (current: TapbackEmoji | null | undefined, tapped: TapbackEmoji) =>
  current === tapped ? null : tapped

/**
 * A reason that is passed in wins. Without one, ❓ stands for "misunderstood", which carries the
 * same label in both lists.
 */
export function feedbackFor(
  reaction: TapbackEmoji | null,
  reason: FeedbackReason | null = null,
  note: string | null = null,
): AgentFeedback | null {
  if (!reaction) return null
  return {
    reaction,
    rating: ratingOf(reaction),
    reason: reason ?? (reaction === '❓' ? 'misunderstood' : null),
    note: trimmedText(note, FEEDBACK_NOTE_MAX) ?? null,
  }
}

/**
 * A null reaction is sent to take the tapback away. The rating is not sent, and an empty reason or
 * note is left out instead of going as null.
 */
export function feedbackBody(feedback: AgentFeedback | null) {
  if (!feedback) return { reaction: null }
  const { reaction, reason, note } = feedback
  return { reaction, ...(reason && { reason }), ...(note && { note }) }
}

/**
 * The rating that was sent wins over the one in the table. Unlike feedbackFor, this adds no reason
 * to a ❓ that came without one.
 */
export function parseFeedback(value: unknown): AgentFeedback | null {
  const sent = readFields(value)
  const reaction = oneOf(OWNER_TAPBACK_EMOJI, sent.reaction)
  if (!reaction) return null
  return {
    reaction,
    rating: oneOf(RATINGS, sent.rating) ?? ratingOf(reaction),
    reason: oneOf(REASONS, sent.reason) ?? null,
    note: shortText(sent.note, FEEDBACK_NOTE_MAX) ?? null,
  }
}

export interface FeedbackEntry {
  /**
   * What is shown now, confirmed or not.
   */
  value: AgentFeedback | null
  /**
   * What a failed write goes back to.
   */
  previous: AgentFeedback | null
  /**
   * Names the write that the entry waits for or was settled by. It is compared for equality, so
   * two writes of one message must not share a number.
   */
  seq: number
  pending: boolean
}

/** By message id. */
export type FeedbackMap = Record<string, FeedbackEntry>

export type FeedbackAction = { messageId: string; seq: number } & (
  | { type: 'optimistic'; value: AgentFeedback | null; previous: AgentFeedback | null }
  | { type: 'confirmed'; value: AgentFeedback | null }
  | { type: 'failed' }
)

export function feedbackOf(map: FeedbackMap, messageId: string, fallback?: AgentFeedback | null) {
  const entry = map[messageId]
  // An entry whose value is null still wins, or a tapback just taken away would reappear from the
  // fallback.
  return entry ? entry.value : (fallback ?? null)
}

/** Only the newest write of a message decides what it shows. An older one tells what to fall back on. */
export function feedbackReducer(map: FeedbackMap, action: FeedbackAction): FeedbackMap {
  const { messageId, seq } = action
  const entry = map[messageId]
  if (action.type === 'optimistic') {
    // While a write is pending, the value on screen is unconfirmed and no good to fall back on.
    // With 👍 confirmed, ❤️ sent and then 👎 sent before any reply, previous stays 👍.
    const previous = entry?.pending ? entry.previous : action.previous
    return { ...map, [messageId]: { value: action.value, previous, seq, pending: true } }
  }
  if (!entry) return map
  if (entry.seq !== seq) {
    // If ❤️ is now confirmed while 👎 is pending, ❤️ becomes what a failure of 👎 restores. The
    // older write's failure, or a reply after the newest has settled, changes nothing.
    const isKept = entry.pending && action.type === 'confirmed'
    return isKept ? { ...map, [messageId]: { ...entry, previous: action.value } } : map
  }
  // Once settled, value and previous are equal, so the next write starts from a known state.
  const value = action.type === 'confirmed' ? action.value : entry.previous
  return { ...map, [messageId]: { value, previous: value, seq, pending: false } }
}
