import { useLayoutEffect, useRef, useState } from 'react'
import { sameJson } from '@/core/same-json'
import { DAY_MINUTES } from '@/features/working-hours/day-ranges'

/** Stays free at each column's end, so that a full hour can still be tapped. The stylesheet has the same figure. */
const FREE_STRIP_REM = 0.5

export interface ColumnSize {
  /** The room for visits. */
  widthPx: number
  remPerMinute: number
}

/**
 * A day starts from the last measure, so that its visits are laid out with the paper and not in a second pass. A week
 * does not: its 500 visits cost more inside the router's sliced drawing than the second pass does.
 */
let lastArea: { width: number; height: number; rem: number } | null = null

/** Measures all columns together, so a change between day and week needs no second drawing. Null until measured. */
export function useColumnSize(columns: number) {
  const columnsRef = useRef<HTMLDivElement>(null)
  const [area, setArea] = useState(columns === 1 ? lastArea : null)

  useLayoutEffect(() => {
    const element = columnsRef.current
    if (!element) return
    const measure = () => {
      const rem = Number.parseFloat(getComputedStyle(document.documentElement).fontSize)
      const next = { width: element.clientWidth, height: element.clientHeight, rem }
      if (!sameJson(lastArea, next)) lastArea = next
      setArea(lastArea)
    }
    measure()
    const observer = new ResizeObserver(measure)
    observer.observe(element)
    return () => observer.disconnect()
  }, [])

  const size: ColumnSize | null = area && {
    widthPx: area.width / columns - FREE_STRIP_REM * area.rem,
    remPerMinute: area.height / area.rem / DAY_MINUTES,
  }
  return { columnsRef, size }
}
