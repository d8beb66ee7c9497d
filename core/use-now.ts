import { useEffect, useState } from 'react'
import { tehranToday } from './dates/tehran'

/** The time in epoch milliseconds, renewed at each interval. Without an interval it stands at its last reading. */
export function useNow(intervalMs: number | null = null): number {
  const [now, setNow] = useState(() => Date.now())

  useEffect(() => {
    if (intervalMs === null) return
    const tick = () => setNow(Date.now())
    // The clock may have stood for long before it was given an interval.
    tick()
    const timer = setInterval(tick, intervalMs)
    return () => clearInterval(timer)
  }, [intervalMs])

  return now
}

const MIDNIGHT_CHECK_MS = 15_000

/** The business's Jalali day, for a screen that stays open over midnight: it is drawn again only when the day changes. */
export function useToday(): string {
  const [today, setToday] = useState(tehranToday)

  useEffect(() => {
    const check = () => setToday(tehranToday())
    check()
    const timer = setInterval(check, MIDNIGHT_CHECK_MS)
    return () => clearInterval(timer)
  }, [])

  return today
}
