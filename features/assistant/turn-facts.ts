// What the server says beside an answer: a notice, what the turn cost, and whether plans are switched on.
import { readCount, readFields } from '@/core/api/read-answer'
import { isRecord } from '@/core/is-record'
import { oneOf, trimmedText, withoutAbsent } from './read-values'

/**
 * One list serves twice: the type of `reason` is taken from it, and the parser checks the server's
 * value against it.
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

export interface AgentCapabilities {
  actionsEnabled: boolean
}

/**
 * A notice without text is no notice. Any level other than 'warning' is shown as 'info', so a
 * level added by the server later still gets through.
 */
export function parseNoticeEventData(value: unknown): AgentNotice | null {
  const sent = readFields(value)
  const textFa = trimmedText(sent.textFa)
  return textFa ? { level: sent.level === 'warning' ? 'warning' : 'info', textFa } : null
}

/**
 * Without a boolean `charged` the whole record is dropped. An unreadable `creditsLeft` is left out
 * instead of becoming 0, which would read as an empty balance; a count of 2.7 becomes 2.
 */
export function parseTurnBilling(value: unknown): TurnBilling | null {
  const sent = readFields(value)
  if (typeof sent.charged !== 'boolean') return null
  const left = readCount(sent.creditsLeft)
  return withoutAbsent({
    charged: sent.charged,
    reason: oneOf(BILLING_REASONS, sent.reason),
    creditsLeft: left === undefined ? undefined : Math.max(0, Math.floor(left)),
  })
}

/**
 * The flag may come inside `capabilities` or bare. Only a literal true switches actions on: the
 * text 'true' or a missing field leaves them off.
 */
export function parseCapabilities(body: unknown): AgentCapabilities {
  const sent = readFields(body)
  return { actionsEnabled: (isRecord(sent.capabilities) ? sent.capabilities : sent).actionsEnabled === true }
}

/** `override` keeps the assistant to answering, whatever the server allows. */
export const resolveActionsEnabled = (capabilities: AgentCapabilities | null | undefined, override?: unknown) =>
  !override && capabilities?.actionsEnabled === true
