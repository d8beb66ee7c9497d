/*
 * Configures the shared Calendar as a single-date picker drawn on the Jalali grid. Optional bounds
 * and matchers pass through pickableDays, which turns them into the span of the month and year
 * dropdowns plus the disabled days. The selection is controlled by the owner: a press goes out
 * through onSelect and shows once it comes back as selected.
 */
import { faIR, DayPicker as JalaliGrid } from '@daypicker/persian'
import type { Matcher } from '@daypicker/react'
import { useMemo } from 'react'
import { startOfDay } from '@/core/dates/days'
import { getPersianMonth } from '@/core/dates/display'
import { addJalaliYears, toGregorian, toJalali } from '@/core/dates/jalali'
import { tehranNow } from '@/core/dates/tehran'
import { cn } from '@/kit/foundation/cn'
import { Calendar } from './calendar'

/** The library names a day «۱۸-ام آبان», which a screen reader reads out as a dash and two letters. */
const SPOKEN = { ...faIR, formatLong: { ...faIR.formatLong, date: () => 'EEEE d MMMM y' } }

const YEARS_BACK = 100
const YEARS_AHEAD = 5

export interface PersianCalendarProps {
  selected?: Date
  /**
   * Unless clearable is set, pressing the selected day again reports that same day, not undefined.
   */
  onSelect?: (date: Date | undefined) => void
  /** Whether picking the selected day again clears it. */
  clearable?: boolean
  disabled?: Matcher | Matcher[]
  /** The first and the last day that can be picked, as whole days. */
  minDate?: Date
  maxDate?: Date
  autoFocus?: boolean
  className?: string
}

/**
 * Without minDate the range opens on the first day of the Jalali year 100 years back: in 1404,
 * that is 1304/1/1. If minDate falls after maxDate, startMonth takes the earlier of the two so the
 * range cannot run backwards, and every day ends up disabled.
 */
function pickableDays(minDate?: Date, maxDate?: Date, disabled: Matcher | Matcher[] = []) {
  const today = tehranNow()
  const first = startOfDay(minDate ?? toGregorian(toJalali(today).year - YEARS_BACK, 1, 1))
  const last = startOfDay(maxDate ?? addJalaliYears(today, YEARS_AHEAD))
  return {
    startMonth: new Date(Math.min(first.getTime(), last.getTime())),
    endMonth: last,
    disabled: [{ before: first }, { after: last }, ...[disabled].flat()],
  }
}

export function PersianCalendar({
  selected,
  onSelect,
  clearable = false,
  disabled,
  minDate,
  maxDate,
  autoFocus,
  className,
}: PersianCalendarProps) {
  // Dates and matcher arrays are compared by identity, so new ones on each render recompute this.
  const pickable = useMemo(() => pickableDays(minDate, maxDate, disabled), [minDate, maxDate, disabled])
  return (
    <Calendar
      grid={JalaliGrid}
      mode="single"
      locale={SPOKEN}
      dir="rtl"
      captionLayout="dropdown"
      hideNavigation
      today={tehranNow()}
      autoFocus={autoFocus}
      selected={selected}
      defaultMonth={selected}
      onSelect={(date, pressedDay) => onSelect?.(clearable ? date : pressedDay)}
      formatters={{ formatMonthDropdown: (month) => getPersianMonth(month) }}
      className={cn('w-full', className)}
      classNames={{ month_caption: 'flex', dropdowns: 'relative grid w-full grid-cols-2 gap-2 large-text:grid-cols-1' }}
      {...pickable}
    />
  )
}
