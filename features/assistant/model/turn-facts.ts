// What the server says beside an answer: a notice, and what the turn cost.
import { readCount, readFields } from '@/core/api/read-answer'
import { oneOf, trimmedText, withoutAbsent } from './read-values'

/**
 * One list serves both the runtime check and the type of reason, so a new reason is added only
 * here.
 */
const BILLING_REASONS = ['setup', 'answer', 'continue', 'diagnose_error', 'off_topic', 'support'] as const

export interface AgentNotice {
  level: 'info' | 'warning'
  textFa: string
}

export interface TurnBilling {
  charged: boolean
  reason?: (typeof BILLING_REASONS)[number]
  creditsLeft?: number
}

/**
 * A notice without text is dropped. Any level other than "warning" becomes "info".
 */
export function parseNoticeEventData(value: unknown): AgentNotice | null {
  const sent = readFields(value)
  const textFa = trimmedText(sent.textFa)
  return textFa ? { level: sent.level === 'warning' ? 'warning' : 'info', textFa } : null
}

/**
 * Without a real boolean in charged the whole record is null, since the other fields only add to
 * it.
 */
export function parseTurnBilling(value: unknown): TurnBilling | null {
  const sent = readFields(value)
  if (typeof sent.charged !== 'boolean') return null
  const left = readCount(sent.creditsLeft)
  // Credits are rounded down and kept from going below zero: 2.7 becomes 2. An absent count stays
  // undefined, apart from a true 0.
  return withoutAbsent({
    charged: sent.charged,
    reason: oneOf(BILLING_REASONS, sent.reason),
    creditsLeft: left === undefined ? undefined : Math.max(0, Math.floor(left)),
  })
}
