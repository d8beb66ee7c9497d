import { ChevronDown, ChevronLeft, ChevronRight } from 'lucide-react'
import { type ReactNode, useInsertionEffect, useLayoutEffect, useRef } from 'react'
import { formatPersianDate, getPersianMonth } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { Button } from '@/kit/actions/button'
import { DatePicker } from '@/kit/dates/date-picker'
import type { CalendarSpan } from '../loading/view-preferences'
import { CalendarToolbar, type CalendarToolbarProps } from './calendar-toolbar'
import { CALENDAR_HEADER_COPY as COPY } from './header-copy'

const HEIGHT_VARIABLE = '--calendar-mobile-header-height'

let lastHeight = '0px'

/** The grid scrolls to, and sticks under, the header's lower edge. */
function usePublishedHeight(span: CalendarSpan | undefined) {
  const headerRef = useRef<HTMLDivElement>(null)
  // A change on the root restyles the whole page. With the last height in place before anything measures itself, a
  // return does that once, not twice.
  useInsertionEffect(() => {
    const { style } = document.documentElement
    style.setProperty(HEIGHT_VARIABLE, lastHeight)
    return () => void style.removeProperty(HEIGHT_VARIABLE)
  }, [])
  useLayoutEffect(() => {
    const header = headerRef.current
    if (!header) return
    const { style } = document.documentElement
    const publish = () => {
      lastHeight = `${header.offsetHeight}px`
      style.setProperty(HEIGHT_VARIABLE, lastHeight)
    }
    // At once, also when the span takes the strip away: the observer reports only after the grid has scrolled.
    publish()
    const observer = new ResizeObserver(publish)
    observer.observe(header)
    return () => observer.disconnect()
  }, [span])
  return headerRef
}

interface CalendarHeaderProps extends Omit<CalendarToolbarProps, 'leading'> {
  selectedDate: Date
  onDateChange: (date: Date) => void
  /** The arrows of the week span. */
  onPreviousDay: () => void
  onNextDay: () => void
  weekStrip?: ReactNode
  /** What must stay in view however far the day is scrolled. */
  children?: ReactNode
}

export function CalendarHeader({
  selectedDate,
  onDateChange,
  onPreviousDay,
  onNextDay,
  weekStrip,
  children,
  ...toolbar
}: CalendarHeaderProps) {
  const headerRef = usePublishedHeight(toolbar.span)
  const month = getPersianMonth(selectedDate)
  const year = toPersianDigits(formatPersianDate(selectedDate, 'yyyy'))

  const leading = (
    <>
      <DatePicker
        value={selectedDate}
        onChange={(date) => date && onDateChange(date)}
        trigger={
          <Button
            variant="text"
            size="sm"
            aria-label={COPY.pickDate(`${month} ${year}`)}
            className="gap-1 px-2 font-extrabold text-headline"
          >
            {month} <span className="font-medium text-ink-2">{year}</span>
            <ChevronDown />
          </Button>
        }
      />
      {toolbar.span === 'week' && (
        <>
          <Button
            {...PRESSED_IN_A_ROW}
            variant="outline"
            size="icon-sm"
            aria-label={COPY.previousWeek}
            onClick={onPreviousDay}
          >
            <ChevronRight />
          </Button>
          <Button {...PRESSED_IN_A_ROW} variant="outline" size="icon-sm" aria-label={COPY.nextWeek} onClick={onNextDay}>
            <ChevronLeft />
          </Button>
        </>
      )}
    </>
  )

  return (
    <div
      ref={headerRef}
      data-slot="calendar-header"
      className="sticky top-(--calendar-top) z-30 border-b bg-canvas max-lg:shadow-[0_2px_8px_rgb(0_0_0/.06)]"
    >
      <h1 className="sr-only">{COPY.title}</h1>
      <CalendarToolbar leading={leading} {...toolbar} />
      {weekStrip}
      {children}
    </div>
  )
}
