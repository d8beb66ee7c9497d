/**
 * Converts times of day between text and minutes since midnight; the pattern takes 0:00 to 23:59,
 * with a one-digit hour allowed.
 */
export const TIME_OF_DAY = /^([01]?\d|2[0-3]):[0-5]\d$/

export const twoDigits = (value: number) => String(value).padStart(2, '0')

export function timeToMinutes(time: string): number {
  const [hours, minutes] = time.split(':')
  return minutes === undefined ? 0 : Number(hours) * 60 + Number(minutes)
}

/** Does not wrap: 1440 is "24:00", the end of a day. */
export function minutesToTime(minutes: number): string {
  return `${twoDigits(Math.trunc(minutes / 60))}:${twoDigits(minutes % 60)}`
}

export function isValidTimeRange(start: string, end: string): boolean {
  // Compared as minutes, because as text "9:05" would sort after "10:00".
  return TIME_OF_DAY.test(start) && TIME_OF_DAY.test(end) && timeToMinutes(end) > timeToMinutes(start)
}
