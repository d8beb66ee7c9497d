import { isValidDate } from './days'
import { epochDayToJalali, getJalaliMonthDays, jalaliToEpochDay, toJalali } from './jalali'
import { tehranNow } from './tehran'
import { clockToDate, clockToWire, clockToWireDay, dateToClock, wireToClock } from './wall-clock'

type WireText = string | null | undefined

/** The strict reader: a wire date-time, or a wire day at its midnight, as a wall-clock `Date`; otherwise null. */
export function readJalaliDateTime(text: WireText): Date | null {
  const clock = wireToClock(text)
  return clock && clockToDate(clock)
}

/** Falls back to now, which suits a form's first value. To show or decide something, use `readJalaliDateTime`. */
export function parseJalaliDateTime(text: WireText): Date {
  if (!text) return tehranNow()
  const date = text.includes('T') ? readJalaliDateTime(text) : null
  // The local server runs this module without Vite, and so without `env`.
  if (!date && import.meta.env?.DEV) console.warn('Could not parse Jalali date string:', text)
  return date ?? tehranNow()
}

export function parseJalaliDateTimeToParts(text: WireText): { date: Date; time: string } {
  return { date: parseJalaliDateTime(text), time: /T(\d{2}:\d{2})/.exec(text ?? '')?.[1] ?? '' }
}

export function formatJalaliDate(date: Date | null | undefined): string {
  return isValidDate(date) ? clockToWireDay(toJalali(date)) : ''
}

export function formatJalaliDateTime(date: Date | null | undefined, time?: string): string {
  if (!isValidDate(date)) return ''
  return time ? `${formatJalaliDate(date)}T${time}` : clockToWire(dateToClock(date))
}

const isTooShort = (day: WireText) => !day || day.length < 10
const dayOrToday = (day: string) => toJalali(parseJalaliDateTime(`${day}T00:00:00`))

export function getFirstDayOfMonth(day: string): string {
  if (isTooShort(day)) return day
  const [year, month] = day.split('-')
  return `${year}-${month}-01`
}

export function getLastDayOfMonth(day: string): string {
  if (isTooShort(day)) return day
  const { year, month } = dayOrToday(day)
  return clockToWireDay({ year, month, day: getJalaliMonthDays(year, month) })
}

export function addDaysToJalaliString(day: string, days: number): string {
  if (isTooShort(day)) return day
  return clockToWireDay(epochDayToJalali(jalaliToEpochDay(dayOrToday(day)) + days))
}
