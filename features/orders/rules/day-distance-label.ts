import { daysBetween } from '@/core/dates/days'
import { tehranNow } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'

const FARTHEST_DAYS = 30

const DISTANCE_COPY = {
  today: 'امروز',
  tomorrow: 'فردا',
  yesterday: 'دیروز',
  ahead: (days: number) => `${toPersianDigits(days)} روز دیگر`,
  ago: (days: number) => `${toPersianDigits(days)} روز پیش`,
}

/** Of two wall-clock `Date`s. Null for a day so far away that its date says more. */
export function getDayDistanceLabel(date: Date, reference = tehranNow()): string | null {
  const days = daysBetween(reference, date)
  if (Number.isNaN(days) || Math.abs(days) > FARTHEST_DAYS) return null
  if (days === 0) return DISTANCE_COPY.today
  if (days > 0) return days === 1 ? DISTANCE_COPY.tomorrow : DISTANCE_COPY.ahead(days)
  return days === -1 ? DISTANCE_COPY.yesterday : DISTANCE_COPY.ago(-days)
}
