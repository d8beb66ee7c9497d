import {
  DAY_MS,
  epochDayToJalali,
  getJalaliMonthDays,
  type JalaliDay,
  jalaliToEpochDay,
  toGregorian,
  toJalali,
} from './jalali'
import { twoDigits } from './time-of-day'

/** What a calendar and a clock on the wall show, in no time zone. */
export interface WallClock extends JalaliDay {
  hour: number
  minute: number
  second: number
}

const WIRE_TEXT = /^(\d{4})-(\d{2})-(\d{2})(?:T([01]\d|2[0-4]):([0-5]\d)(?::([0-5]\d))?)?$/

/** Both calendars arrive in the same shape; only the year tells them apart. */
export const FIRST_GREGORIAN_YEAR = 1500

/** A Jalali wire day or date-time; null for any other text and for a day that the month does not have. */
export function wireToClock(text: string | null | undefined): WallClock | null {
  const fields = WIRE_TEXT.exec(text ?? '')?.slice(1)
  if (!fields) return null
  const [year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0] = fields.map((field) => Number(field ?? 0))
  if (year < 1 || year >= FIRST_GREGORIAN_YEAR || month < 1 || month > 12) return null
  if (day < 1 || day > getJalaliMonthDays(year, month) || (hour === 24 && minute + second > 0)) return null
  return { year, month, day, hour, minute, second }
}

export function clockToWireDay({ year, month, day }: JalaliDay): string {
  return `${String(year).padStart(4, '0')}-${twoDigits(month)}-${twoDigits(day)}`
}

export function clockToWire(clock: WallClock): string {
  return `${clockToWireDay(clock)}T${[clock.hour, clock.minute, clock.second].map(twoDigits).join(':')}`
}

export function dateToClock(date: Date): WallClock {
  return { ...toJalali(date), hour: date.getHours(), minute: date.getMinutes(), second: date.getSeconds() }
}

export function clockToDate({ year, month, day, hour, minute, second }: WallClock): Date {
  const date = toGregorian(year, month, day)
  date.setHours(hour, minute, second, 0)
  return date
}

/** The instant at which a clock in UTC shows this. */
export function clockToUtc(clock: WallClock): number {
  return jalaliToEpochDay(clock) * DAY_MS + ((clock.hour * 60 + clock.minute) * 60 + clock.second) * 1000
}

export function utcToClock(instant: number): WallClock {
  const date = new Date(instant)
  const day = epochDayToJalali(Math.floor(instant / DAY_MS))
  return { ...day, hour: date.getUTCHours(), minute: date.getUTCMinutes(), second: date.getUTCSeconds() }
}
