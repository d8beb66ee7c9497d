/*
 * Turns the screen's state into what is drawn below the calendar's header: a list for the list
 * view, otherwise the grid for a day or a week. A failed week draws nothing. The grid's props are
 * first gathered for the current span, and loading then decides what of them is shown. Clicks on
 * visits go to `links`, while paging and empty slots go to the navigation functions, whose effect
 * comes back through a new `screen`.
 */
import { memo, useCallback, useLayoutEffect, useMemo } from 'react'
import { pendingEntityIds, useOfflineStore } from '@/device/offline-store'
import { cn } from '@/kit/foundation/cn'
import { CalendarGrid, type CalendarGridProps } from '../grid/calendar-grid'
import {
  goToNextDay,
  goToNextWeek,
  goToPreviousDay,
  goToPreviousWeek,
  handleDateChange,
  openNewAppointmentPage,
  openNewAppointmentPageAt,
} from '../loading/day-navigation'
import { dateOfDay } from '../loading/week'
import { CalendarAppointmentList } from './calendar-appointment-list'
import { CalendarSkeleton } from './calendar-skeleton'
import type { CalendarScreen } from './use-calendar-screen'

/**
 * One shared array, since a new `[]` at each render would look like changed data to the grid.
 */
const NOTHING: never[] = []

/**
 * Defined outside the components so that its identity stays the same and the memoized list can
 * skip renders.
 */
const bookOnDay = () => openNewAppointmentPage('day')

/** Drawn anew only for another `screen`, which the page may hold back. */
export const CalendarMain = memo(function CalendarMain({ screen }: { screen: CalendarScreen }) {
  // An empty week would read as a free one. The alert above says what happened.
  if (screen.hasWeekFailed) return null
  return screen.day.viewMode === 'listDay' ? <DayList screen={screen} /> : <TimeGrid screen={screen} />
})

function DayList({ screen }: { screen: CalendarScreen }) {
  const { day, links, dayAppointments } = screen
  const { selectedDate } = day

  // After a step back the router scrolls later than this, and wins.
  useLayoutEffect(() => void window.scrollTo({ top: 0, behavior: 'instant' }), [selectedDate])

  // Asked before the list is drawn, as a day still loading could otherwise appear as an empty one.
  if (day.isCalendarLoading) return <CalendarSkeleton />
  // A day that could not be read is not an empty day.
  if (day.error && dayAppointments.length === 0) return null
  return (
    <CalendarAppointmentList
      appointments={dayAppointments}
      onAppointmentClick={links.openDetailsDrawer}
      onAdd={bookOnDay}
    />
  )
}

function TimeGrid({ screen }: { screen: CalendarScreen }) {
  const { span, today, day, week, staff, links, lastSeenDay, setDesktopSpan } = screen
  // Keeps the same `Date` object while the week stays the same, also when only the outbox causes a
  // render.
  const weekStart = useMemo(() => dateOfDay(week.weekStart), [week.weekStart])
  const outbox = useOfflineStore((state) => state.items)
  // Derived outside the selector. A selector that built a new collection at each call would look
  // like a change each time.
  const pendingSyncIds = useMemo(() => pendingEntityIds(outbox), [outbox])
  const showDay = useCallback(
    (date: Date) => {
      // The tapped date becomes the selected one along with the switch of span, so the day view
      // opens on that day.
      handleDateChange(date)
      setDesktopSpan('day')
    },
    [setDesktopSpan],
  )

  // Each span waits only for its own read: a day still loading does not dim the week.
  const isLoading = span === 'week' ? week.isLoading : day.isCalendarLoading
  // For a day, `lastSeenDay` comes before the day's own visits, so while it is set the grid keeps
  // showing it. The shaded ranges prefer the member's off ranges, then those last seen, then the
  // day's own. `dayOnGrid` serves only when there is no last seen day.
  const shown: CalendarGridProps =
    span === 'week'
      ? {
          selectedDate: weekStart,
          isSelectedToday: week.dates.includes(today),
          appointments: screen.weekAppointments,
          blockEvents: week.blockEvents,
          weekClosedRanges: week.days,
          unknownDays: week.unknownDays,
          onEmptySlotClick: openNewAppointmentPageAt,
          today,
          onDayHeaderClick: showDay,
          onPreviousPage: goToPreviousWeek,
          onNextPage: goToNextWeek,
        }
      : {
          selectedDate: day.selectedDateObj,
          isSelectedToday: day.isToday,
          today,
          appointments: lastSeenDay?.appointments ?? screen.dayOnGrid,
          isUnknown: day.isUnknown,
          blockEvents: day.blockEvents,
          backgroundRanges: staff.memberOffRanges ?? lastSeenDay?.backgroundRanges ?? day.backgroundRanges,
          onEmptySlotClick: day.openNewAppointmentPageWithDateTime,
          onPreviousPage: goToPreviousDay,
          onNextPage: goToNextDay,
        }
  // With a last seen day the grid stays visible while loading, pulsing and deaf to clicks. Without
  // one it turns transparent under the skeleton and gets empty lists, so that no visit of another
  // day remains in it.
  const showsSkeleton = isLoading && !lastSeenDay

  // The skeleton lies over the grid instead of taking its place, so that the scroll position and the focus stay.
  return (
    <div aria-busy={isLoading}>
      {showsSkeleton && (
        <div className="sticky top-(--calendar-header-end) z-10 h-0">
          <CalendarSkeleton />
        </div>
      )}
      <div
        className={cn(isLoading && 'pointer-events-none', showsSkeleton ? 'opacity-0' : isLoading && 'animate-pulse')}
      >
        <CalendarGrid
          {...shown}
          span={span}
          appointments={showsSkeleton ? NOTHING : shown.appointments}
          blockEvents={showsSkeleton || !staff.showsViewerBlocks ? NOTHING : shown.blockEvents}
          colorSlotOf={staff.colorSlotOf}
          showStaff={staff.enabled && staff.memberId === null}
          highlightedAppointmentId={links.highlightedAppointmentId}
          pendingSyncIds={pendingSyncIds}
          onEventClick={links.openDetailsDrawer}
          onBlockClick={links.openBlockDrawer}
        />
      </div>
    </div>
  )
}
