import { useEffect, useRef } from 'react'

const SIDEWAYS_RATIO = 1.5
const TURN_AFTER_PX = 50

interface SwipeOptions {
  enabled: boolean
  onPrevious: () => void
  onNext: () => void
}

/** The next day lies to the left, so a swipe to the right pulls it in. Returns the ref of the area. */
export function useSwipeNavigation({ enabled, onPrevious, onNext }: SwipeOptions) {
  const areaRef = useRef<HTMLDivElement>(null)

  useEffect(() => {
    const area = areaRef.current
    if (!area || !enabled) return
    let from: Touch | undefined
    let isSwipe = false

    function start({ touches }: TouchEvent) {
      // Two fingers are zooming.
      from = touches.length === 1 ? touches[0] : undefined
      isSwipe = false
    }

    function move(event: TouchEvent) {
      const touch = event.touches[0]
      // A move that cannot be cancelled belongs to a scroll under way.
      if (!from || !touch || !event.cancelable) return
      if (Math.abs(touch.clientX - from.clientX) <= SIDEWAYS_RATIO * Math.abs(touch.clientY - from.clientY)) return
      isSwipe = true
      event.preventDefault()
    }

    function end({ changedTouches: [touch] }: TouchEvent) {
      const distance = isSwipe && from && touch ? touch.clientX - from.clientX : 0
      isSwipe = false
      if (distance > TURN_AFTER_PX) onNext()
      if (distance < -TURN_AFTER_PX) onPrevious()
    }

    // Added by hand: React's touch listeners are passive and cannot keep the page from scrolling.
    const listening = new AbortController()
    const { signal } = listening
    area.addEventListener('touchstart', start, { signal, passive: true })
    area.addEventListener('touchmove', move, { signal, passive: false })
    area.addEventListener('touchend', end, { signal, passive: true })
    return () => listening.abort()
  }, [enabled, onPrevious, onNext])

  return areaRef
}
