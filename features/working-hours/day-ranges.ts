import { minutesToTime } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'
import type { DayRange, StaffDay } from './working-hours'

export const DAY_MINUTES = 1440
export const MAX_DAY_RANGES = 4

export const DAY_RANGES_ERRORS = {
  empty: 'دست‌کم یک بازهٔ ساعت بگذارید، یا «مثل مجموعه» را انتخاب کنید.',
  order: 'ساعت پایان هر بازه باید بعد از ساعت شروعش باشد.',
  overlap: 'بازه‌ها روی هم افتاده‌اند. ساعت‌ها را جدا کنید.',
  too_many: 'هر روز حداکثر ۴ بازه دارد.',
}

export type DayRangesError = keyof typeof DAY_RANGES_ERRORS

const DAY_RANGES_COPY = {
  range: (start: string, end: string) => `${start} تا ${end}`,
  separator: '، ',
  salonClosed: 'مجموعه تعطیل است',
  off: 'تعطیل',
  likeSalon: (ranges: string) => `مثل ساعت مجموعه (${ranges})`,
}

/** Minutes since midnight. Nobody can enter 24:00, so as an end 23:59 stands for the end of the day. */
export function rangeMinutes(time: string, asEnd = false): number {
  const [hour = 0, minute = 0] = time.slice(0, 5).split(':').map(Number)
  const minutes = hour * 60 + minute
  return asEnd && minutes >= DAY_MINUTES - 1 ? DAY_MINUTES : minutes
}

const startOf = (range: DayRange) => rangeMinutes(range.startTime)
const endOf = (range: DayRange) => rangeMinutes(range.endTime, true)

/** Also false for a range of no length. */
export const isInOrder = (range: DayRange) => startOf(range) < endOf(range)

/** Ranges that touch do not. */
export const overlap = (one: DayRange, other: DayRange) => startOf(one) < endOf(other) && startOf(other) < endOf(one)

/** Answers may add seconds. */
export const hasTimesOf = (one: DayRange) => (other: DayRange) =>
  one.startTime.slice(0, 5) === other.startTime.slice(0, 5) && one.endTime.slice(0, 5) === other.endTime.slice(0, 5)

export function sortRanges<Range extends DayRange>(ranges: readonly Range[]): Range[] {
  return [...ranges].sort((a, b) => startOf(a) - startOf(b))
}

export function formatRange(range: DayRange): string {
  return toPersianDigits(DAY_RANGES_COPY.range(minutesToTime(startOf(range)), minutesToTime(endOf(range))))
}

export function formatRanges(ranges: readonly DayRange[]): string {
  return sortRanges(ranges).map(formatRange).join(DAY_RANGES_COPY.separator)
}

export interface DayDescription {
  kind: 'salon-closed' | 'off' | 'custom' | 'salon'
  text: string
}

const hasOwnRanges = (day: StaffDay) => day.mode === 'custom' && day.ranges.length > 0

export function describeStaffDay(day: StaffDay, salonRanges: readonly DayRange[]): DayDescription {
  if (salonRanges.length === 0) return { kind: 'salon-closed', text: DAY_RANGES_COPY.salonClosed }
  if (day.mode === 'off') return { kind: 'off', text: DAY_RANGES_COPY.off }
  if (hasOwnRanges(day)) return { kind: 'custom', text: formatRanges(day.ranges) }
  return { kind: 'salon', text: DAY_RANGES_COPY.likeSalon(formatRanges(salonRanges)) }
}

/** Null when the ranges are valid. They may touch. */
export function validateDayRanges(ranges: readonly DayRange[]): DayRangesError | null {
  if (ranges.length === 0) return 'empty'
  if (ranges.length > MAX_DAY_RANGES) return 'too_many'
  if (!ranges.every(isInOrder)) return 'order'
  return ranges.some((range, index) => ranges.slice(index + 1).some((other) => overlap(range, other)))
    ? 'overlap'
    : null
}

/** True when the member would work at a time the workspace is closed. Touching opening ranges count as one. */
export function reachesOutsideSalon(memberRanges: readonly DayRange[], salonRanges: readonly DayRange[]): boolean {
  const openings = sortRanges(salonRanges)
  return memberRanges.some((range) => {
    let coveredUntil = startOf(range)
    for (const opening of openings) {
      if (startOf(opening) <= coveredUntil) coveredUntil = Math.max(coveredUntil, endOf(opening))
    }
    return coveredUntil < endOf(range)
  })
}

/** What the editor of a member's day starts with: copies, free to be changed. */
export function startingRanges(day: StaffDay, salonRanges: readonly DayRange[]): DayRange[] {
  const ranges = hasOwnRanges(day) ? day.ranges : salonRanges
  if (ranges.length === 0) return [{ startTime: '10:00', endTime: '20:00' }]
  return sortRanges(ranges).map(({ startTime, endTime }) => ({ startTime, endTime }))
}

/** The range to propose next: one hour, an hour after the last one ends, from 22:00 at the latest. */
export function nextRange(ranges: readonly DayRange[]): DayRange {
  const last = sortRanges(ranges).at(-1)
  const start = last ? Math.min(endOf(last) + 60, 22 * 60) : 10 * 60
  return { startTime: minutesToTime(start), endTime: minutesToTime(start + 60) }
}

/** Seven days, Saturday first. */
export function normalizeWeek<Day extends { dayOfWeek: number }>(
  days: readonly Day[],
  makeDefault: (dayOfWeek: number) => Day,
): Day[] {
  return Array.from(
    { length: 7 },
    (_, dayOfWeek) => days.find((day) => day.dayOfWeek === dayOfWeek) ?? makeDefault(dayOfWeek),
  )
}
