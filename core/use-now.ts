import { useEffect, useState } from 'react'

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
