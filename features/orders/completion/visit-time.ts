/*
 * Turns the start of an order's appointment into one Persian line, date first and then time.
 */
import { formatPersianDateWithWeekday, formatPersianTime } from '@/core/dates/display'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import type { Order } from '../order'

/** "دوشنبه ۱۸ آبان ۱۴۰۵ — ۱۱:۰۰"; null for a sale without an appointment. */
export function formatVisitTime(order: Order | null): string | null {
  // A missing order or appointment arrives here as undefined, and the && below hands on the empty
  // result instead of formatting it.
  const start = readJalaliDateTime(order?.appointment?.startTime)
  return start && `${toPersianDigits(formatPersianDateWithWeekday(start))} — ${formatPersianTime(start)}`
}
