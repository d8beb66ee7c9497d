import { formatPersianDate } from '@/core/dates/display'
import { PERSIAN_WEEKDAYS_LONG, PERSIAN_WEEKDAYS_SHORT } from '@/core/dates/jalali'
import { toPersianDigits } from '@/core/digits'
import type { WeekStripDay } from '@/kit/dates/week-strip'
import { type Appointment, appointmentDay } from '../appointment'
import type { CalendarWeekDay } from '../loading/use-calendar-week-data'
import { weekFrom } from '../loading/week'
import { CALENDAR_HEADER_COPY } from './header-copy'

export interface StripDay extends WeekStripDay {
  /** The number of pending requests in Persian digits; empty without any. */
  pending: string
}

interface StripContext {
  selectedDate: string
  today: string
  /** Empty while the opening hours are not known. */
  weekDays: CalendarWeekDay[]
  /** They could not be read, and only look free. */
  unknownDays?: string[]
}

export function stripDaysOf(weekStart: string, context: StripContext, appointments: Appointment[] = []): StripDay[] {
  return weekFrom(weekStart).map((key, position) => {
    const statuses = appointments.filter((visit) => appointmentDay(visit) === key).map(({ status }) => status)
    const pendingCount = statuses.filter((status) => status === 'pending').length
    const pending = pendingCount > 0 ? toPersianDigits(String(pendingCount)) : ''
    const isUnknown = statuses.length === 0 && context.unknownDays?.includes(key)
    // A day off is that day's alone. The weeks beside the shown one share only its weekdays.
    const weekDay = context.weekDays[position]
    const isOff = weekDay?.date === key ? weekDay.closed : weekDay?.closedWeekly
    const quietMark = statuses.some((status) => status !== 'cancelled') ? 'booked' : isUnknown ? 'unknown' : 'none'
    return {
      key,
      weekday: PERSIAN_WEEKDAYS_SHORT[position] ?? '',
      weekdayLong: PERSIAN_WEEKDAYS_LONG[position],
      dayNumber: toPersianDigits(formatPersianDate(key, 'd')),
      label:
        toPersianDigits(formatPersianDate(key, 'EEEE d MMMM')) +
        (pending && CALENDAR_HEADER_COPY.pendingOnDay(pending)) +
        (isUnknown ? CALENDAR_HEADER_COPY.unknownDay : ''),
      selected: key === context.selectedDate,
      today: key === context.today,
      off: isOff ?? false,
      mark: pending ? 'attention' : quietMark,
      pending,
    }
  })
}
