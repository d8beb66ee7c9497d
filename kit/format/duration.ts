/*
 * Writes a number of minutes as Persian text, in a long and a compact form that differ only when
 * both hours and minutes are present.
 */
import { twoDigits } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'
import { type AmountValue, readAmount } from './numbers'

const DURATION_COPY = {
  minutes: (minutes: number) => `${minutes} دقیقه`,
  hours: (hours: number) => `${hours} ساعت`,
  both: (hours: number, minutes: number) => `${hours} ساعت و ${minutes} دقیقه`,
  // Padded, so that 125 minutes read ۲:۰۵ and not ۲:۵.
  bothCompact: (hours: number, minutes: number) => `${hours}:${twoDigits(minutes)} ساعت`,
}

function writeDuration(value: AmountValue, writeBoth: typeof DURATION_COPY.both) {
  // Rounded before the split: 59.5 becomes 60 and so one hour, not 60 minutes. Negative values and
  // unreadable ones end as 0.
  const total = Math.max(0, Math.round(readAmount(value)))
  const hours = Math.floor(total / 60)
  const minutes = total % 60
  if (hours === 0) return toPersianDigits(DURATION_COPY.minutes(minutes))
  return toPersianDigits(minutes === 0 ? DURATION_COPY.hours(hours) : writeBoth(hours, minutes))
}

export const formatDuration = (minutes: AmountValue) => writeDuration(minutes, DURATION_COPY.both)

export const formatDurationCompact = (minutes: AmountValue) => writeDuration(minutes, DURATION_COPY.bothCompact)
