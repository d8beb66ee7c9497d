import { type MouseEvent, type PointerEvent, useEffect, useRef, useState } from 'react'

const DIRECTION_AFTER_PX = 8
const COMMIT_WIDTH_SHARE = 0.22
const COMMIT_PX_PER_MS = 0.45
const DEAD_END_SHARE = 0.25
const SLIDE_MS = 260

interface Drag {
  pointerId: number
  startX: number
  startY: number
  startedAt: number
  isHorizontal: boolean
  /** Kept from the last move: a cancelled pointer reports no position. */
  distance: number
}

interface WeekSwipeOptions {
  /** A new list ends a swipe: the strip shows its middle page again and takes gestures. */
  days: readonly unknown[]
  onPreviousWeek?: () => void
  onNextWeek?: () => void
}

const AT_REST = { offset: 0, isAnimated: false, isLocked: false }

export function useWeekSwipe({ days, onPreviousWeek, onNextWeek }: WeekSwipeOptions) {
  const stripRef = useRef<HTMLDivElement>(null)
  const drag = useRef<Drag | null>(null)
  const swallowsClick = useRef(false)
  const [track, setTrack] = useState(AT_REST)
  const [drawnDays, setDrawnDays] = useState(days)
  if (days !== drawnDays) {
    setDrawnDays(days)
    setTrack(AT_REST)
  }

  // Left to Chrome, a quick swipe starts an unseen fling that eats the next tap. Nor may it pull the page around it.
  useEffect(() => {
    const strip = stripRef.current
    const claimTouch = (event: TouchEvent) => {
      if (!drag.current?.isHorizontal) return
      if (event.cancelable) event.preventDefault()
      event.stopPropagation()
    }
    strip?.addEventListener('touchmove', claimTouch, { passive: false })
    return () => strip?.removeEventListener('touchmove', claimTouch)
  }, [])

  // The next week lies to the left, so a drag to the right pulls it in.
  const weekChangeFor = (distance: number) => (distance > 0 ? onNextWeek : onPreviousWeek)

  function slide(offset: number, onArrival: () => void) {
    const isAnimated = !window.matchMedia('(prefers-reduced-motion: reduce)').matches
    setTrack({ offset, isAnimated, isLocked: true })
    if (isAnimated) setTimeout(onArrival, SLIDE_MS)
    else onArrival()
  }

  function onPointerDown({ pointerId, button, clientX, clientY }: PointerEvent) {
    if (track.isLocked || button !== 0 || drag.current?.isHorizontal) return
    swallowsClick.current = false
    drag.current = {
      pointerId,
      startX: clientX,
      startY: clientY,
      startedAt: performance.now(),
      isHorizontal: false,
      distance: 0,
    }
  }

  function onPointerMove(event: PointerEvent) {
    const current = drag.current
    if (current?.pointerId !== event.pointerId) return
    const distance = event.clientX - current.startX
    if (!current.isHorizontal) {
      const vertical = Math.abs(event.clientY - current.startY)
      if (Math.max(Math.abs(distance), vertical) < DIRECTION_AFTER_PX) return
      const wasReleasedOutside = event.pointerType === 'mouse' && event.buttons === 0
      if (Math.abs(distance) <= vertical || wasReleasedOutside) {
        drag.current = null
        return
      }
      current.isHorizontal = true
      swallowsClick.current = true
      event.currentTarget.setPointerCapture(event.pointerId)
    }
    current.distance = distance
    setTrack({ ...AT_REST, offset: weekChangeFor(distance) ? distance : distance * DEAD_END_SHARE })
  }

  function endDrag(event: PointerEvent) {
    if (drag.current?.pointerId !== event.pointerId) return
    const { isHorizontal, distance, startedAt } = drag.current
    drag.current = null
    if (!isHorizontal) return
    const { width } = event.currentTarget.getBoundingClientRect()
    const speed = Math.abs(distance) / Math.max(performance.now() - startedAt, 1)
    const commits = Math.abs(distance) > width * COMMIT_WIDTH_SHARE || speed > COMMIT_PX_PER_MS
    const changeWeek = weekChangeFor(distance)
    if (commits && changeWeek) slide(Math.sign(distance) * width, changeWeek)
    else slide(0, () => setTrack(AT_REST))
  }

  function onClickCapture(event: MouseEvent) {
    // No click follows a finger's swipe, so a later one from the keyboard (detail 0) must not pay for it.
    if (swallowsClick.current && event.detail > 0) {
      event.preventDefault()
      event.stopPropagation()
    }
    swallowsClick.current = false
  }

  return {
    stripRef,
    offset: track.offset,
    isAnimated: track.isAnimated,
    swipeHandlers: { onPointerDown, onPointerMove, onPointerUp: endDrag, onPointerCancel: endDrag, onClickCapture },
  }
}
