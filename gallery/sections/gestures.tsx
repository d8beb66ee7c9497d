/*
 * Renders a swipeable week strip and a pull-to-refresh list. The selected date is the single
 * source for the strip: the previous, current and next weeks are all derived from it, and picking
 * a day or changing week just sets a new date. The refresh sample counts finished refreshes.
 */
import { useMemo, useState } from 'react'
import { addDays, addWeeks, getWeekStart, isSameDay } from '@/core/dates/days'
import { formatPersianDate, formatPersianDateWithWeekday, getPersianWeekday } from '@/core/dates/display'
import { PERSIAN_WEEKDAYS_SHORT, toGregorian } from '@/core/dates/jalali'
import { formatJalaliDate, parseJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { WeekStrip, type WeekStripDay } from '@/kit/dates/week-strip'
import { PullToRefreshWrapper } from '@/kit/feedback/pull-to-refresh-wrapper'
import { Sample } from '../sample'

const TODAY = toGregorian(1404, 9, 23)
/**
 * Looked up by position in the week, Saturday first, so all three weeks show the same marks.
 */
const MARKS = ['booked', 'booked', 'none', 'attention', 'booked', 'attention', 'none'] as const
const CUSTOMERS = ['نگار احمدی', 'مهسا رضایی', 'الهام صادقی', 'شیما کریمی', 'رویا نوری', 'آیدا شریفی']

const describeDay = (date: Date) => toPersianDigits(formatPersianDateWithWeekday(date))

/**
 * Builds the seven days of the week that lies weeksAway from the selected one. With 25 Azar
 * selected, 0 starts at Saturday 22 Azar and 1 at 29 Azar. The key is a Jalali date string, the
 * form to which onSelect adds a time before parsing it back.
 */
function weekAround(selected: Date, weeksAway: number) {
  const saturday = addWeeks(getWeekStart(selected), weeksAway)
  return PERSIAN_WEEKDAYS_SHORT.map((weekday, position): WeekStripDay => {
    const date = addDays(saturday, position)
    return {
      key: formatJalaliDate(date),
      label: describeDay(date),
      weekday,
      weekdayLong: getPersianWeekday(date),
      dayNumber: toPersianDigits(formatPersianDate(date, 'd')),
      selected: isSameDay(date, selected),
      today: isSameDay(date, TODAY),
      off: position === 6,
      mark: MARKS[position] ?? 'none',
    }
  })
}

export default function GestureSamples() {
  // Starts two days after TODAY, so that the today and selected looks fall on different days.
  const [selected, setSelected] = useState(() => addDays(TODAY, 2))
  const [refreshes, setRefreshes] = useState(0)
  // Rebuilt when the selection changes, but not when the refresh count does.
  const weeks = useMemo(
    () => ({
      previousDays: weekAround(selected, -1),
      days: weekAround(selected, 0),
      nextDays: weekAround(selected, 1),
    }),
    [selected],
  )

  async function refresh() {
    await new Promise((resolve) => setTimeout(resolve, 1500))
    // The updater form adds to the latest count, as the one captured before the 1.5 second wait
    // may be out of date.
    setRefreshes((count) => count + 1)
  }

  return (
    <>
      <Sample title="نوار هفته" className="block">
        <WeekStrip
          {...weeks}
          onSelect={(day) => setSelected(parseJalaliDateTime(`${day}T12:00`))}
          onPreviousWeek={() => setSelected(addWeeks(getWeekStart(selected), -1))}
          onNextWeek={() => setSelected(addWeeks(getWeekStart(selected), 1))}
        />
        <output className="text-body-sm text-ink-2">{describeDay(selected)}</output>
      </Sample>

      <Sample title="کشیدن برای تازه کردن" className="block">
        <PullToRefreshWrapper onRefresh={refresh}>
          <ul className="mb-14 divide-y rounded-card bg-surface px-5 shadow-card">
            {CUSTOMERS.map((name) => (
              <li key={name} className="py-3">
                {name}
              </li>
            ))}
          </ul>
          <p className="fixed inset-x-0 bottom-0 border-t bg-surface p-3 text-center text-body-sm text-ink-2">
            {toPersianDigits(refreshes)} بار تازه شد
          </p>
        </PullToRefreshWrapper>
      </Sample>
    </>
  )
}
