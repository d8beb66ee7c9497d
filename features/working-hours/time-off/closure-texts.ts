/*
 * Words closures for the reader: the days of a group in Persian, and the reason a recording
 * failed.
 */
import { formatPersianDate } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { getErrorMessage } from '@/core/errors/error-message'
import type { ClosureGroup } from '../closures'
import { CLOSURE_COPY, HOURS_COPY } from '../working-hours-copy'
import type { Outcome } from './use-closures'

export const dayLabel = (day: Date) => toPersianDigits(formatPersianDate(day, 'EEEE d MMMM'))

/**
 * A group of one day gets a single date; a longer one is written as a span from its first to its
 * last day.
 */
export const groupLabel = ({ from, to, days }: ClosureGroup) =>
  days === 1 ? dayLabel(from) : HOURS_COPY.span(dayLabel(from), dayLabel(to))

const failureReason = (failure: unknown) => getErrorMessage(failure, CLOSURE_COPY.checkConnection)

/** Throws the failure of a recording, worded with what went through before it. */
export function assertRecorded({ done, failure }: Outcome, notRecorded: (reason: string) => string) {
  if (!failure) return
  const reason = failureReason(failure)
  // With two entries done before the failure the message tells of both; with none it is the
  // caller's own wording. The original error stays reachable as `cause`.
  throw new Error(done > 0 ? CLOSURE_COPY.partlyRecorded(done, reason) : notRecorded(reason), { cause: failure })
}
