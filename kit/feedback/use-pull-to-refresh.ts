import { useEffect, useEffectEvent, useRef, useState } from 'react'

const MIN_REFRESH_GAP_MS = 2000
const HOLD_PAGE_AFTER_PX = 10

export interface PullOptions {
  onRefresh: () => unknown
  disabled: boolean
  pullThreshold: number
  resistance: number
}

/** Also inside a column that scrolls by itself, as lists do beside a record on a wide tablet. */
function isScrolledAt(target: EventTarget | null) {
  for (let area = target as Element | null; area; area = area.parentElement) if (area.scrollTop > 0) return true
  return window.scrollY > 0
}

export function usePullToRefresh({ onRefresh, disabled, pullThreshold, resistance }: PullOptions) {
  const areaRef = useRef<HTMLDivElement>(null)
  // Touch moves outrun drawing, so the release reads the distance from here and not from the state.
  const pull = useRef<{ startY: number; distance: number } | null>(null)
  const lastRefreshAt = useRef(0)
  const [distance, setDistance] = useState(0)
  const [isTouching, setIsTouching] = useState(false)
  const [isRefreshing, setIsRefreshing] = useState(false)

  const start = useEffectEvent(({ target, touches: [touch] }: TouchEvent) => {
    if (disabled || isRefreshing || !touch || isScrolledAt(target)) return
    pull.current = { startY: touch.clientY, distance: 0 }
    setIsTouching(true)
  })

  const move = useEffectEvent((event: TouchEvent) => {
    const touch = event.touches[0]
    if (!pull.current || disabled || !touch) return
    const travel = touch.clientY - pull.current.startY
    if (travel <= 0) return
    if (travel > HOLD_PAGE_AFTER_PX && event.cancelable) event.preventDefault()
    pull.current.distance = travel * (1 - resistance)
    setDistance(pull.current.distance)
  })

  const release = useEffectEvent(async () => {
    if (!pull.current) return
    const reached = pull.current.distance >= pullThreshold
    pull.current = null
    setIsTouching(false)
    if (reached && Date.now() - lastRefreshAt.current >= MIN_REFRESH_GAP_MS) {
      lastRefreshAt.current = Date.now()
      setIsRefreshing(true)
      try {
        await onRefresh()
      } catch {
        // The screen that reloads explains its own failure.
      }
      setIsRefreshing(false)
    }
    // Only now: the room that the pull opened is where the refresh is shown.
    setDistance(0)
  })

  // Added by hand: React's touch listeners are passive and cannot keep the page from scrolling.
  useEffect(() => {
    const area = areaRef.current
    if (!area) return
    area.addEventListener('touchstart', start, { passive: false })
    area.addEventListener('touchmove', move, { passive: false })
    area.addEventListener('touchend', release, { passive: true })
    area.addEventListener('touchcancel', release, { passive: true })
    return () => {
      area.removeEventListener('touchstart', start)
      area.removeEventListener('touchmove', move)
      area.removeEventListener('touchend', release)
      area.removeEventListener('touchcancel', release)
    }
  }, [])

  return { areaRef, distance, isTouching, isRefreshing }
}
