import { memo, useMemo } from 'react'
import { formatPersianDate, getPersianWeekday } from '@/core/dates/display'
import { formatJalaliDate } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import type { ClosedRange, WorkingHoursBlockEvent } from '@/features/working-hours/availability'
import type { CalendarWeekDay } from '../loading/use-calendar-week-data'
import type { CalendarSpan } from '../loading/view-preferences'
import { dateOfDay, weekFrom } from '../loading/week'
import { type ColumnOptions, DayColumn } from './day-column'
import { moveAmongSlots, type PageTurns } from './empty-slots'
import { TimeAxis } from './time-axis'
import { useColumnSize } from './use-column-size'
import { useGridScroll } from './use-grid-scroll'
import './paper.css'

export interface CalendarGridProps extends ColumnOptions, PageTurns {
  span?: CalendarSpan
  /** The day shown; for a week, its Saturday. */
  selectedDate: Date
  today: string
  /** Today is on screen, so the now line is drawn. */
  isSelectedToday?: boolean
  blockEvents: WorkingHoursBlockEvent[]
  /** The grey stretches of a single day. */
  backgroundRanges?: ClosedRange[]
  weekClosedRanges?: CalendarWeekDay[]
  /** Nobody knows what they hold: of a single day, and of the days of a week. */
  isUnknown?: boolean
  unknownDays?: string[]
  onDayHeaderClick?: (date: Date) => void
}

/** The appointment book: one day or one week as ruled paper, a column for each day. */
export const CalendarGrid = memo(function CalendarGrid({
  span = 'day',
  selectedDate,
  today,
  isSelectedToday = false,
  blockEvents,
  backgroundRanges = [],
  weekClosedRanges,
  isUnknown = false,
  unknownDays,
  onDayHeaderClick,
  onPreviousPage,
  onNextPage,
  ...options
}: CalendarGridProps) {
  const isWeek = span === 'week'
  const firstDay = formatJalaliDate(selectedDate)
  const days = useMemo(() => (isWeek ? weekFrom(firstDay) : [firstDay]), [isWeek, firstDay])
  const { columnsRef, size } = useColumnSize(days.length)
  const gridRef = useGridScroll(
    days,
    options.appointments.find(({ id }) => id === options.highlightedAppointmentId)?.id,
  )

  return (
    <div ref={gridRef} dir="rtl" className="paper" data-span={span}>
      {isWeek && (
        <div className="paper-heads">
          {days.map((day) => (
            <button
              key={day}
              type="button"
              aria-current={day === today ? 'date' : undefined}
              onClick={() => onDayHeaderClick?.(dateOfDay(day))}
            >
              {getPersianWeekday(day)} <span>{toPersianDigits(formatPersianDate(day, 'd'))}</span>
            </button>
          ))}
        </div>
      )}
      <div className="paper-sheet">
        <TimeAxis showsNow={isSelectedToday} />
        {/* biome-ignore lint/a11y/noStaticElementInteractions: it hears the keys of the slots inside */}
        <div
          ref={columnsRef}
          className="paper-days"
          onKeyDown={(event) => moveAmongSlots(event, { onPreviousPage, onNextPage })}
        >
          {days.map((day, position) => (
            <DayColumn
              // A column and its slots stay through a change of date
              key={`${span}-${position}`}
              {...options}
              day={day}
              blocks={isWeek ? blockEvents.filter(({ date }) => (date || firstDay) === day) : blockEvents}
              closedRanges={
                isWeek ? (weekClosedRanges?.find(({ date }) => date === day)?.closedRanges ?? []) : backgroundRanges
              }
              showsNow={isSelectedToday && day === today}
              isUnknown={isWeek ? unknownDays?.includes(day) : isUnknown}
              isFirst={position === 0}
              size={size}
            />
          ))}
        </div>
      </div>
    </div>
  )
})
