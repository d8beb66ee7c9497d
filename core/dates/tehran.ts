import { IRAN_STANDARD_TIME } from './iran-day'
import {
  clockToDate,
  clockToUtc,
  clockToWire,
  clockToWireDay,
  FIRST_GREGORIAN_YEAR,
  utcToClock,
  type WallClock,
  wireToClock,
} from './wall-clock'

export const TEHRAN = 'Asia/Tehran'

const ISO_TEXT = /^(\d{4})-\d{2}-\d{2}(?:[T ]\d{2}:\d{2}(?::\d{2}(?:\.\d+)?)?(Z|[+-]\d{2}:?\d{2})?)?$/

const END_OF_SUMMER_TIME = Date.UTC(2022, 8, 21, 19, 30)

const offsetFormats = new Map<string, Intl.DateTimeFormat>()

// Only days from before are asked of the platform: whatever uses Intl first costs a phone about 100 ms.
function offsetAt(instant: number, timeZone: string) {
  if (timeZone === TEHRAN && instant >= END_OF_SUMMER_TIME) return IRAN_STANDARD_TIME
  const format =
    offsetFormats.get(timeZone) ?? new Intl.DateTimeFormat('en-US', { timeZone, timeZoneName: 'longOffset' })
  offsetFormats.set(timeZone, format)
  const [, sign, hours = 0, minutes = 0] = /GMT([+-])(\d+):(\d+)/.exec(format.format(instant)) ?? []
  return (sign === '-' ? -1 : 1) * (Number(hours) * 60 + Number(minutes)) * 60_000
}

function clockAt(instant: number, timeZone = TEHRAN) {
  return utcToClock(instant + offsetAt(instant, timeZone))
}

function instantOf(clock: WallClock) {
  const asUtc = clockToUtc(clock)
  return asUtc - offsetAt(asUtc - offsetAt(asUtc, TEHRAN), TEHRAN)
}

/** A text with a zone is an instant; one without, in either calendar, is a wall clock. */
function readText(text: string): WallClock | number | null {
  const [, year, zone] = ISO_TEXT.exec(text) ?? []
  if (!year) return null
  if (Number(year) < FIRST_GREGORIAN_YEAR) return wireToClock(text)
  const instant = Date.parse(zone || text.length === 10 ? text : `${text}Z`)
  if (Number.isNaN(instant)) return null
  return zone ? instant : utcToClock(instant)
}

/** An instant (`Date`, epoch milliseconds, ISO text) or a wall-clock text, as records carry them. */
export type Moment = Date | number | string

function readMoment(value: Moment | null | undefined) {
  if (typeof value === 'string') return readText(value.trim())
  const instant = value == null ? Number.NaN : new Date(value).getTime()
  return Number.isNaN(instant) ? null : instant
}

/** What the business's clock shows for the value: an instant in Tehran time, a wall-clock text with its own hours. */
export function readClock(value: Moment | null | undefined, timeZone = TEHRAN): WallClock | null {
  const moment = readMoment(value)
  return typeof moment === 'number' ? clockAt(moment, timeZone) : moment
}

/** Epoch milliseconds of an ISO text or of a wire text on Tehran's clock: the value to compare with `Date.now()`. */
export function readInstant(value: Moment | null | undefined): number | null {
  const moment = readMoment(value)
  return moment === null || typeof moment === 'number' ? moment : instantOf(moment)
}

/** "1404-02-10T14:30:00" */
export function instantToWire(instant: Date | number): string {
  return clockToWire(clockAt(Number(instant)))
}

/** "1404-02-10" */
export function instantToWireDay(instant: Date | number): string {
  return clockToWireDay(clockAt(Number(instant)))
}

/** Epoch milliseconds of a Jalali wire text (a day alone: its midnight); null for any other text. */
export function wireToInstant(text: string | null | undefined): number | null {
  const clock = wireToClock(text)
  return clock && instantOf(clock)
}

export const tehranNowWire = () => instantToWire(Date.now())

export const tehranToday = () => instantToWireDay(Date.now())

/** Now, or the given instant, as a wall-clock `Date`: the one to compare with parsed wire texts and picked days. */
export function tehranNow(instant: Date | number = Date.now()): Date {
  return clockToDate(clockAt(Number(instant)))
}
