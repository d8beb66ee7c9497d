/*
 * Shows the week of the selected day with the weeks before and after it, ready for a swipe.
 * Choosing a day or moving by a week goes directly to the shared day navigation, so the parent
 * passes no callbacks.
 */
import { memo } from 'react'
import { WeekStrip } from '@/kit/dates/week-strip'
import type { Appointment } from '../appointment'
import { goToNextWeek, goToPreviousWeek, setSelectedDate } from '../loading/day-navigation'
import type { CalendarWeekDay } from '../loading/use-calendar-week-data'
import { weekStartOf } from '../loading/week'
import { stripDaysOf } from './strip-days'
import './pending-marks.css'

interface CalendarWeekStripProps {
  selectedDate: string
  today: string
  /** Those of the week that the filters let through. */
  appointments: Appointment[]
  /**
   * Compared by identity, like the other lists here: an equal but newly made array draws the strip
   * again.
   */
  weekDays: CalendarWeekDay[]
  unknownDays?: string[]
}

/** Drawn anew only when its inputs change: a new list of days would put a running swipe back. */
export const CalendarWeekStrip = memo(function CalendarWeekStrip({ appointments, ...context }: CalendarWeekStripProps) {
  const { selectedDate } = context
  const days = stripDaysOf(weekStartOf(selectedDate), context, appointments)
  // Each day with requests gets a custom property numbered by its position, so the third day sets
  // `--pending-2`. The inner quotes make the value a CSS string.
  const counts = days.flatMap(({ pending }, position) => (pending ? [[`--pending-${position}`, `"${pending}"`]] : []))

  return (
    <div className="pending-marks" style={Object.fromEntries(counts)}>
      <WeekStrip
        days={days}
        previousDays={stripDaysOf(weekStartOf(selectedDate, -1), context)}
        nextDays={stripDaysOf(weekStartOf(selectedDate, 1), context)}
        onSelect={setSelectedDate}
        onPreviousWeek={goToPreviousWeek}
        onNextWeek={goToNextWeek}
        className="pb-1.5"
      />
    </div>
  )
})
