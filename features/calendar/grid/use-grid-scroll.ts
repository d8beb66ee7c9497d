import { useLayoutEffect, useRef } from 'react'
import { currentPlace, type Place } from '@/core/router/history'
import { usePlace } from '@/core/router/route-context'
import { MORNING_MINUTE } from './day-layout'

let lastPlace: Place | undefined

/** True once after a step back, when the router has put the page where the user left it. */
function wasScrolledBack() {
  const place = currentPlace()
  const isNew = place !== lastPlace
  lastPlace = place
  return isNew && place.arrival === 'pop' && window.scrollY > 0
}

/** After the router has scrolled a new page, which it does after its children's effects, and before the paint. */
function beforePaint(work: () => void) {
  const frame = requestAnimationFrame(work)
  return () => cancelAnimationFrame(frame)
}

/** Opens every new set of days at the morning, and brings a highlighted visit into view once it is drawn. */
export function useGridScroll(days: string[], highlightedId: string | undefined) {
  const gridRef = useRef<HTMLDivElement>(null)
  const arrival = usePlace().key

  useLayoutEffect(
    () =>
      beforePaint(() => {
        const grid = gridRef.current
        // Whoever walks from day to day with the arrow keys stays at that hour.
        if (wasScrolledBack() || grid?.querySelector('.paper-slot:focus-visible')) return
        grid?.querySelector(`[data-minute="${MORNING_MINUTE}"]`)?.scrollIntoView({ behavior: 'instant' })
      }),
    [days, arrival],
  )

  useLayoutEffect(() => {
    if (!highlightedId) return
    return beforePaint(() =>
      gridRef.current
        ?.querySelector('.fc-event-highlighted')
        ?.scrollIntoView({ block: 'nearest', behavior: 'instant' }),
    )
  }, [highlightedId])

  return gridRef
}
