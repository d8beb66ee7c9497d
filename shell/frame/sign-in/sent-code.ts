import type { OtpSendResult } from '@/core/session/auth-api'

const USUAL_VALIDITY_SECONDS = 300

export interface SentCode {
  /** Epoch milliseconds. */
  sentAt: number
  validSeconds: number
  /** No new code went out: the earlier one is still valid. */
  reused: boolean
}

export function sentCodeOf(answer: OtpSendResult | undefined): SentCode {
  return {
    sentAt: Date.now(),
    validSeconds: answer?.remainingTime || USUAL_VALIDITY_SECONDS,
    reused: answer?.reused === true,
  }
}
