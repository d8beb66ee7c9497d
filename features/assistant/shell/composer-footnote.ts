/*
 * Chooses the line under the composer from the billing of the last turn and the current credits.
 * composerFootnoteKind decides on a kind and composerFootnote words it; setup_free and disclaimer
 * have no text here and come out as undefined.
 */
import { type AgentCredits, creditsExhaustedLabel, setupFreeTurnsLeft } from '../model/credits'
import type { TurnBilling } from '../model/turn-facts'
import { SHELL_COPY } from './shell-copy'

/**
 * Inclusive: 2 left is announced, 3 is not.
 */
const LOW_BALANCE = 2

interface Allowance {
  /** Of the last turn. */
  billing: TurnBilling | null
  credits: AgentCredits | null
}

type FootnoteKind = { kind: 'setup_free' | 'not_charged' | 'exhausted' | 'disclaimer' } | { kind: 'low'; left: number }

/** A workspace without any allowance is not told that it has used it up. */
const totalOf = (credits: AgentCredits | null) =>
  credits && (credits.entitlement > 0 || credits.purchasedBalance > 0 || credits.total > 0) ? credits.total : undefined

export function composerFootnoteKind({ billing, credits }: Allowance): FootnoteKind {
  const freeReason = billing?.charged === false ? billing.reason : undefined
  // Free setup turns count only until a turn has been billed.
  if (freeReason === 'setup' || (!billing && setupFreeTurnsLeft(credits) > 0)) return { kind: 'setup_free' }
  if (freeReason === 'off_topic') return { kind: 'not_charged' }
  // The credits win over the last billing: creditsLeft 0 with a total of 30 gives 30. A total of 0
  // still stands, as ?? skips only null and undefined.
  const left = totalOf(credits) ?? billing?.creditsLeft
  if (left === undefined || left > LOW_BALANCE) return { kind: 'disclaimer' }
  return left > 0 ? { kind: 'low', left } : { kind: 'exhausted' }
}

export function composerFootnote(allowance: Allowance): string | undefined {
  const footnote = composerFootnoteKind(allowance)
  if (footnote.kind === 'low') return SHELL_COPY.requestsLeft(footnote.left)
  if (footnote.kind === 'exhausted') return creditsExhaustedLabel(allowance.credits)
  if (footnote.kind === 'not_charged') return SHELL_COPY.notCharged
}
