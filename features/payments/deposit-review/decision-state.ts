import type { DepositVerifyBody, OwnerRejectReason, ProofRejectBody } from '../deposit'
import { DEPOSIT_NOTE_MAX } from '../deposit-settings'
import { REJECT_COPY } from './review-copy'

export interface DecisionFacts {
  proofId: string
  /** The receipt still waits for a decision. */
  reviewable: boolean
  /** The deposit that was asked for. */
  required: number
  /** Of the order's invoice; null without one. */
  remaining: number | null
}

export type DecisionInput =
  | { mode: 'review'; seen: boolean }
  | { mode: 'reject'; reason: OwnerRejectReason | null; received: string; note: string }

/** What the owner's input allows. `verify` and `reject` are the bodies to send, and null while they may not be. */
export function decisionState({ proofId, reviewable, required, remaining }: DecisionFacts, input: DecisionInput) {
  const { reason = null, received = '', note = '' } = input.mode === 'reject' ? input : {}
  const amount = input.mode === 'review' ? required : Number(received)
  const isValid = Number.isSafeInteger(amount) && amount > 0
  const over = remaining !== null && remaining >= 0 && amount > remaining

  const isWrongAmount = reason === 'wrong_amount'
  const same = isWrongAmount && isValid && amount === required
  const isOtherAmount = isWrongAmount && isValid && !same
  const canVerify = reviewable && !over && (input.mode === 'review' ? input.seen && required > 0 : isOtherAmount)

  // The amount that came goes to the customer as the note's first line, and takes its room.
  const amountLine = isWrongAmount && isValid ? REJECT_COPY.amountLine(amount) : ''
  const noteLimit = DEPOSIT_NOTE_MAX - (amountLine ? amountLine.length + 1 : 0)
  const ownNote = note.trim()
  const isExplained = isWrongAmount ? isOtherAmount : reason !== 'other' || ownNote !== ''
  const canReject = reviewable && reason !== null && isExplained && ownNote.length <= noteLimit
  const sentNote = [amountLine, ownNote].filter(Boolean).join('\n')

  const verify: DepositVerifyBody | null = canVerify
    ? { proofId, amount, ...(amount < required && { acceptShortfall: true }) }
    : null
  const reject: ProofRejectBody | null = canReject ? { proofId, reason, ...(sentNote && { note: sentNote }) } : null
  return { over, same, lacksAmount: isWrongAmount && !isValid, noteLimit, verify, reject }
}
