/*
 * Shows two month grids side by side, a single-day picker and a range picker on a Jalali grid,
 * each controlled by its own state. Dates are written as Jalali year, month and day and pass
 * through `toGregorian`, because both pickers hold plain `Date` values.
 */
import { faIR, DayPicker as JalaliGrid } from '@daypicker/persian'
import type { DateRange } from '@daypicker/react'
import { useState } from 'react'
import { toGregorian } from '@/core/dates/jalali'
import { Calendar } from '@/kit/dates/calendar'
import { PersianCalendar } from '@/kit/dates/persian-calendar'
import { Sample } from '../sample'

/**
 * Serves as the first grid's initial selection and as the second grid's opening month and "today",
 * which keeps that grid from moving with the clock.
 */
const VISIT_DAY = toGregorian(1404, 9, 25)

export default function MonthGridSamples() {
  const [day, setDay] = useState<Date | undefined>(VISIT_DAY)
  // Starts as days 11 to 17 of month 9, the same month as `VISIT_DAY`, so the range is in view
  // when the grid opens.
  const [leave, setLeave] = useState<DateRange | undefined>({
    from: toGregorian(1404, 9, 11),
    to: toGregorian(1404, 9, 17),
  })
  return (
    <Sample title="تقویم ماه" className="items-start gap-8">
      <PersianCalendar
        selected={day}
        onSelect={setDay}
        minDate={toGregorian(1404, 9, 5)}
        disabled={{ dayOfWeek: [5] }}
        className="md:w-fit"
      />
      <Calendar
        grid={JalaliGrid}
        locale={faIR}
        mode="range"
        selected={leave}
        onSelect={setLeave}
        defaultMonth={VISIT_DAY}
        today={VISIT_DAY}
      />
    </Sample>
  )
}
