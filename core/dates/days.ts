import { DAY_MS } from './jalali'

export function isValidDate(date: unknown): date is Date {
  return date instanceof Date && !Number.isNaN(date.getTime())
}

export function startOfDay(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate())
}

export function endOfDay(date: Date): Date {
  return new Date(date.getFullYear(), date.getMonth(), date.getDate(), 23, 59, 59, 999)
}

export function addDays(date: Date, days: number): Date {
  const moved = new Date(date)
  moved.setDate(moved.getDate() + days)
  return moved
}

export function addWeeks(date: Date, weeks: number): Date {
  return addDays(date, weeks * 7)
}

/** Calendar days from one date to the other, negative when the second is earlier. */
export function daysBetween(from: Date, to: Date): number {
  // Rounded, because the day on which the clocks change is not 24 hours long.
  return Math.round((startOfDay(to).getTime() - startOfDay(from).getTime()) / DAY_MS)
}

export function isSameDay(a: Date, b: Date): boolean {
  return a.getFullYear() === b.getFullYear() && a.getMonth() === b.getMonth() && a.getDate() === b.getDate()
}

/** 0 is Saturday, 6 is Friday: the `dayOfWeek` of the API. */
export function getWeekdayIndex(date: Date): number {
  return (date.getDay() + 1) % 7
}

export function getWeekStart(date: Date): Date {
  return startOfDay(addDays(date, -getWeekdayIndex(date)))
}

export function getWeekEnd(date: Date): Date {
  return endOfDay(addDays(getWeekStart(date), 6))
}

/** The length of the Gregorian month; for Jalali months see `getJalaliMonthDays`. */
export function getDaysInMonth(date: Date): number {
  return new Date(date.getFullYear(), date.getMonth() + 1, 0).getDate()
}
