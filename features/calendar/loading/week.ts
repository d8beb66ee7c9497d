import { addDaysToJalaliString, parseJalaliDateTime } from '@/core/dates/wire'
import { getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { WEEKDAYS } from '@/features/working-hours/working-hours'

/** A Jalali day as a wall-clock `Date` at 00:00. */
export const dateOfDay = (day: string) => parseJalaliDateTime(`${day}T00:00:00`)

/** The Saturday of the day's week, or of a week that many weeks later. */
export const weekStartOf = (day: string, weeksAhead = 0) =>
  addDaysToJalaliString(day, weeksAhead * WEEKDAYS.length - getWeekDayFromJalaliDate(day))

export const weekFrom = (weekStart: string) => WEEKDAYS.map((weekday) => addDaysToJalaliString(weekStart, weekday))
