import { addDays, daysBetween, isValidDate, startOfDay } from '@/core/dates/days'
import { tehranNow } from '@/core/dates/tehran'

/** A wall-clock `Date`, as every date in this module. */
type MaybeDate = Date | null | undefined

export const hasAppointmentEnded = (end: MaybeDate, now = tehranNow()) => isValidDate(end) && end < now

export const isReversedDayRange = (from: MaybeDate, to: MaybeDate) =>
  isValidDate(from) && isValidDate(to) && daysBetween(from, to) < 0

export const SETTLE_GROUP_LABELS = { recent: 'امروز و دیروز', older: 'قدیمی‌تر' }

export type SettleGroup = keyof typeof SETTLE_GROUP_LABELS

/** Recent rows, since yesterday's midnight, come first; a group without rows is left out. */
export function groupSettleRows<Row>(rows: readonly Row[], dateOf: (row: Row) => MaybeDate, now = tehranNow()) {
  const yesterday = startOfDay(addDays(now, -1))
  const isRecent = (row: Row) => {
    const date = dateOf(row)
    return isValidDate(date) && date >= yesterday
  }
  const groups: { group: SettleGroup; rows: Row[] }[] = [
    { group: 'recent', rows: rows.filter(isRecent) },
    { group: 'older', rows: rows.filter((row) => !isRecent(row)) },
  ]
  return groups.filter((group) => group.rows.length > 0)
}
