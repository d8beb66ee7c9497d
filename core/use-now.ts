import { useEffect, useEffectEvent, useRef, useState, useSyncExternalStore } from 'react'
import { iranDayCount } from './dates/iran-day'

/** Calls back at each interval, and when the page is seen again: while a device sleeps, no interval passes. */
function watchClock(look: () => void, intervalMs: number) {
  const timer = setInterval(look, intervalMs)
  document.addEventListener('visibilitychange', look)
  return () => {
    clearInterval(timer)
    document.removeEventListener('visibilitychange', look)
  }
}

/** The time in epoch milliseconds, renewed at each interval. Without an interval it stands at its last reading. */
export function useNow(intervalMs: number | null = null): number {
  const [now, setNow] = useState(() => Date.now())
  useEffect(() => {
    if (intervalMs === null) return
    const tick = () => setNow(Date.now())
    // The clock may have stood for long before it was given an interval.
    tick()
    return watchClock(tick, intervalMs)
  }, [intervalMs])
  return now
}

/** Panels were opened at any second, so their reads of the new day reach the server spread over a minute. */
const MIDNIGHT_CHECK_MS = 60_000
export const watchMidnight = (look: () => void) => watchClock(look, MIDNIGHT_CHECK_MS)

/** Calls back whenever a new day has begun. */
export function useNewDay(begin: () => void) {
  const today = useSyncExternalStore(watchMidnight, iranDayCount)
  const lastDay = useRef(today)
  const latest = useEffectEvent(begin)
  useEffect(() => {
    if (today !== lastDay.current) latest()
    lastDay.current = today
  }, [today])
}
