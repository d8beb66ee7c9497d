/*
 * Shows how long a sent code stays valid, then swaps the timer for an expiry message with a resend
 * button. Nothing is counted or stored: each render works out the time passed from the moment of
 * sending, and the one-second clock only causes the renders. A smaller resend link can appear
 * before expiry.
 */
import { toPersianDigits } from '@/core/digits'
import { secondsSince } from '@/core/seconds-since'
import { useNow } from '@/core/use-now'
import { Button } from '@/kit/actions/button'
import type { SentCode } from './sent-code'
import { SIGN_IN_COPY } from './sign-in-copy'

/**
 * While the code is incomplete, the early resend link waits this long; a doubtful code brings it
 * at once.
 */
const NO_CODE_HINT_SECONDS = 45

/**
 * 125 seconds become 02:05, in Persian digits. Expects a count above zero, which the expiry branch
 * guarantees.
 */
const minutesAndSeconds = (seconds: number) =>
  toPersianDigits([Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':'))

interface CodeCountdownProps {
  sent: SentCode
  /** The code has not been typed whole. */
  stillWaiting: boolean
  /** The code may be used up, though nobody has said so. */
  isDoubtful: boolean
  busy: boolean
  onResend: () => void
}

/** Reads the clock instead of counting ticks: a phone stops the page's timers while its owner looks at the SMS. */
export function CodeCountdown({ sent, stillWaiting, isDoubtful, busy, onResend }: CodeCountdownProps) {
  // With no elapsed time to be had, the code counts as just sent and shows its full validity.
  const passed = secondsSince(sent.sentAt, useNow(1000)) ?? 0
  const remaining = sent.validSeconds - passed

  // Not a test for exactly zero: after a pause the clock can jump, for instance from 20 seconds
  // left to -10.
  if (remaining <= 0) {
    return (
      <div className="flex flex-col gap-2 text-center">
        <p role="status" className="text-body-sm text-danger">
          {SIGN_IN_COPY.expired}
        </p>
        <Button type="button" variant="neutral" disabled={busy} onClick={onResend}>
          {SIGN_IN_COPY.resendExpired}
        </Button>
      </div>
    )
  }

  return (
    <div className="text-center text-body-sm text-ink-2">
      <p>
        {SIGN_IN_COPY.timeLeft}
        <span role="timer" className="nums-tabular font-semibold text-ink">
          {minutesAndSeconds(remaining)}
        </span>
      </p>
      {(isDoubtful || (stillWaiting && passed >= NO_CODE_HINT_SECONDS)) && (
        <p className="flex animate-fade-in items-center justify-center ps-3">
          {SIGN_IN_COPY.noCode}
          <Button
            type="button"
            variant="text"
            className="px-3 text-identity-ink text-sm"
            disabled={busy}
            onClick={onResend}
          >
            {SIGN_IN_COPY.resend}
          </Button>
        </p>
      )}
    </div>
  )
}
