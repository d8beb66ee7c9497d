/*
 * Draws the column of slot labels for a day, and two marks of the present time, a line and a pill.
 * Both marks take the time from one hook and turn it into minutes for their position. They call
 * that hook themselves, so a new time redraws the marks and leaves the memoised labels alone.
 */
import { memo } from 'react'
import { instantToWire } from '@/core/dates/tehran'
import { timeToMinutes, twoDigits } from '@/core/dates/time-of-day'
import { toPersianDigits } from '@/core/digits'
import { useNow } from '@/core/use-now'
import { clockOf, SLOT_STARTS, topStyle } from './day-layout'
import { GRID_COPY } from './grid-copy'

const CLOCK_TICK_MS = 15_000

/** The business's time, like the visits beside it, wherever the device thinks it is. */
const useClock = () => clockOf(instantToWire(useNow(CLOCK_TICK_MS)))

export function NowLine() {
  return <div className="paper-now" style={topStyle(timeToMinutes(useClock()))} />
}

function NowPill() {
  const time = useClock()
  return (
    <span className="fc-now-pill" style={topStyle(timeToMinutes(time))}>
      <span className="sr-only">{GRID_COPY.now}</span>
      {toPersianDigits(time)}
    </span>
  )
}

export const TimeAxis = memo(function TimeAxis({ showsNow }: { showsNow: boolean }) {
  // A full hour shows its hour, any other slot its minutes: 90 gives 30, while 120 leaves 0 and
  // falls through to 120 / 60 = 2.
  return (
    <div className="paper-axis">
      <div aria-hidden>
        {SLOT_STARTS.map((minute) => (
          <div key={minute} className={minute % 60 ? 'paper-label' : 'paper-label fc-paper-hour'} data-minute={minute}>
            {toPersianDigits(twoDigits(minute % 60 || minute / 60))}
          </div>
        ))}
      </div>
      {showsNow && <NowPill />}
    </div>
  )
})
