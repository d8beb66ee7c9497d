// The month's allowance of requests to the assistant, in sentences.
import { readCount, readFields } from '@/core/api/read-answer'
import { PERSIAN_MONTHS } from '@/core/dates/jalali'
import { VORLI_STATUS_COPY } from '../vorli-copy'
import { faCount } from './fa-count'
import { anyText, withoutAbsent } from './read-values'

export interface AgentCredits {
  total: number
  /** Left of this month's allowance. */
  grantBalance: number
  purchasedBalance: number
  /** This month's allowance. */
  entitlement: number
  resetsAtFa?: string
  /** The current month: "1405-10". */
  jalaliPeriod?: string
  setupFreeTurnsLeft?: number
}

/**
 * A balance that cannot be read counts as 0, while the three optional fields get no default and
 * stay absent.
 */
export function toAgentCredits(answer: unknown): AgentCredits {
  const sent = readFields(answer)
  const count = (value: unknown) => readCount(value) ?? 0
  return withoutAbsent({
    total: count(sent.total),
    grantBalance: count(sent.grantBalance),
    purchasedBalance: count(sent.purchasedBalance),
    entitlement: count(sent.entitlement),
    resetsAtFa: anyText(sent.resetsAtFa),
    jalaliPeriod: anyText(sent.jalaliPeriod),
    setupFreeTurnsLeft: readCount(sent.setupFreeTurnsLeft),
  })
}

type MaybeCredits = AgentCredits | null | undefined

const REFILLS = 'دوباره پر می‌شود'
const SETUP_IS_FREE = 'سؤال‌های راه‌اندازی رایگان است و از درخواست‌ها کم نمی‌شود.'
/**
 * Compared with the start of a reply. The first must stay the beginning of what
 * creditsExhaustedLabel returns, or that label is no longer recognised.
 */
const EXHAUSTED_REPLIES = [
  'درخواست‌های این ماه تمام شد',
  'درخواست‌های راهنما تمام شده است',
  'درخواست‌های ورلی تمام شده است',
]

/**
 * Rounded down, so a value such as 0.5 counts as no free turn and gives no note. Missing and
 * negative values end as 0 too.
 */
export const setupFreeTurnsLeft = (credits: MaybeCredits) =>
  Math.max(0, Math.floor(readCount(credits?.setupFreeTurnsLeft) ?? 0))

export const setupFreeTurnsNote = (credits: MaybeCredits) => (setupFreeTurnsLeft(credits) > 0 ? SETUP_IS_FREE : null)

/** The day of the refill: the server's words, else the first of the next month. */
export function creditsResetLabel(credits: MaybeCredits): string | null {
  const named = credits?.resetsAtFa?.trim()
  if (named) return named
  const month = Number(credits?.jalaliPeriod?.split('-')[1])
  // Months count from 1 but the list from 0, so the month's own number already points at the next
  // one: 7 gives the eighth month, and 12 wraps to index 0, the first. Without a period the month
  // is NaN and fails the check.
  return Number.isInteger(month) && month >= 1 && month <= 12 ? `۱ ${PERSIAN_MONTHS[month % 12]}` : null
}

/** Null when the reply says it already, or the day is unknown. */
export function creditsRefillNote(credits: MaybeCredits, replyText = ''): string | null {
  // The reply is searched for the shared phrase and not for the day, so one that names another day
  // also silences the note.
  const day = creditsResetLabel(credits)
  return day && !replyText.includes(REFILLS) ? `${day} ${REFILLS}.` : null
}

/**
 * An unknown day leaves null, which the filter removes, so the sentence ends without a trailing
 * space.
 */
export const creditsExhaustedLabel = (credits?: MaybeCredits) =>
  [VORLI_STATUS_COPY.creditsExhausted, creditsRefillNote(credits)].filter(Boolean).join(' ')

export function creditsBreakdownLabel({ total, grantBalance, purchasedBalance }: AgentCredits) {
  const left = `${faCount(total)} درخواست مانده`
  return purchasedBalance > 0
    ? `${left}: ${faCount(grantBalance)} از این ماه و ${faCount(purchasedBalance)} خریداری‌شده.`
    : `${left}.`
}

/**
 * The test of the entitlement keeps a zero from being divided by; the share is then 0.
 */
export const creditsUsedRatio = ({ entitlement, grantBalance }: AgentCredits) =>
  entitlement > 0 ? Math.min(1, Math.max(0, (entitlement - grantBalance) / entitlement)) : 0

export const isCreditsExhaustedReply = (text: string) =>
  EXHAUSTED_REPLIES.some((start) => text.trim().startsWith(start))
