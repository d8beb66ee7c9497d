import { instantToWire, wireToInstant } from '@/core/dates/tehran'
import { DAY } from '../platform/clock'

export const wireOrNull = (instant: number | null | undefined) => (instant ? instantToWire(instant) : null)

/** Both Jalali days are included; one that is absent bounds nothing. */
export function isBetweenDays(wireTime: string, from?: string, to?: string) {
  return (!from || wireTime >= from) && (!to || wireTime.slice(0, 10) <= to)
}

/** The same for stored stamps, which are too many to write out one by one. */
export function stampsBetweenDays(from?: string, to?: string) {
  const [first, after] = [wireToInstant(from) ?? -Infinity, (wireToInstant(to) ?? Infinity) + DAY]
  return (instant: number) => instant >= first && instant < after
}
