import { addDays, addWeeks, getWeekdayIndex, getWeekStart } from '@/core/dates/days'
import { addJalaliMonths, toGregorian } from '@/core/dates/jalali'
import { gregorianDayKey } from '@/core/dates/server-dates'
import { tehranNow } from '@/core/dates/tehran'
import { formatJalaliDate } from '@/core/dates/wire'

export type PeriodKind = 'week' | 'month'

/** A week's key is its Saturday as a Gregorian day, a month's is Jalali "1405-08". Keys of one kind sort as texts. */
export interface Period {
  kind: PeriodKind
  key: string
}

/** Local noon of a real Gregorian day, or null. */
export function readGregorianDay(text: string | null): Date | null {
  const [year = 0, month = 0, day = 0] =
    /^(\d{4})-(\d{2})-(\d{2})$/
      .exec(text ?? '')
      ?.slice(1)
      .map(Number) ?? []
  const date = new Date(year, month - 1, day, 12)
  return year >= 1900 && year <= 2200 && gregorianDayKey(date) === text ? date : null
}

export const isMonthKey = (text: string | null): text is string => /^1[345]\d\d-(0[1-9]|1[0-2])$/.test(text ?? '')

export const periodOfDay = (kind: PeriodKind, day: Date): Period => ({
  kind,
  key: kind === 'week' ? gregorianDayKey(getWeekStart(day)) : formatJalaliDate(day).slice(0, 7),
})

export const currentPeriod = (kind: PeriodKind, now = Date.now()) => periodOfDay(kind, tehranNow(now))

/** Noon of its first day. */
export function periodStart({ kind, key }: Period): Date {
  if (kind === 'month') return toGregorian(Number(key.slice(0, 4)), Number(key.slice(5)), 1)
  const day = readGregorianDay(key) ?? tehranNow()
  return addDays(day, -getWeekdayIndex(day))
}

export function shiftPeriod(period: Period, by: number): Period {
  const shift = period.kind === 'week' ? addWeeks : addJalaliMonths
  return periodOfDay(period.kind, shift(periodStart(period), by))
}

/** A month wins over a week, and any day names its week. What is malformed or still to come gives the current one. */
export function periodOfQuery(query: URLSearchParams, now = Date.now()): Period {
  const [month, day] = [query.get('month'), readGregorianDay(query.get('week'))]
  const asked = isMonthKey(month) ? ({ kind: 'month', key: month } as const) : day && periodOfDay('week', day)
  const current = currentPeriod(asked?.kind ?? 'week', now)
  return asked && asked.key <= current.key ? asked : current
}
