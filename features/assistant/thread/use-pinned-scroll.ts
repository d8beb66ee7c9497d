import { type ComponentProps, useLayoutEffect, useRef, useState } from 'react'
import { SCROLL_UP_KEYS } from './scroller/scroll-keys'

/** An upward scroll this soon after an input is the user's own, not the browser's answer to shrinking content. */
const INPUT_ECHO_MS = 300
const NEAR_BOTTOM_PX = 48

function createPinning() {
  let isPinned = true
  let isHeld = false
  let lastScrollTop = 0
  let lastBottom = 0
  let lastInputAt = Number.NEGATIVE_INFINITY

  function noteInput() {
    lastInputAt = performance.now()
  }

  function holdUntil(target: EventTarget, endings: string[]) {
    function letGo() {
      isHeld = false
      noteInput()
      for (const ending of endings) target.removeEventListener(ending, letGo)
    }
    isHeld = true
    noteInput()
    for (const ending of endings) target.addEventListener(ending, letGo)
  }

  const handlers = {
    onScroll({ currentTarget: { scrollTop, scrollHeight, clientHeight } }) {
      const isUsersOwn = isHeld || performance.now() - lastInputAt <= INPUT_ECHO_MS
      if (scrollTop < lastScrollTop - 1 && isUsersOwn) isPinned = false
      else if (scrollHeight - clientHeight - scrollTop <= NEAR_BOTTOM_PX) isPinned = true
      lastScrollTop = scrollTop
    },
    onWheel({ deltaY, currentTarget }) {
      noteInput()
      // A view that cannot move up gets no scroll event that could pin it again.
      if (deltaY < 0 && currentTarget.scrollTop > 0) isPinned = false
    },
    onKeyDown({ key, currentTarget }) {
      if (!SCROLL_UP_KEYS.has(key)) return
      noteInput()
      if (currentTarget.scrollTop > 0) isPinned = false
    },
    // Heard on the touched element: a growing answer may replace it, and then its events no longer bubble.
    onTouchStart: ({ target }) => holdUntil(target, ['touchend', 'touchcancel']),
    onTouchMove: noteInput,
    onMouseDown({ target, currentTarget }) {
      const isOnScrollbar = target === currentTarget
      if (isOnScrollbar) holdUntil(window, ['mouseup'])
    },
  } satisfies ComponentProps<'section'>

  function follow(viewport: HTMLElement | null) {
    if (!viewport) return
    lastBottom = viewport.scrollHeight - viewport.clientHeight
    if (!isPinned) return
    if (Math.abs(viewport.scrollTop - lastBottom) > 1) viewport.scrollTop = lastBottom
    lastScrollTop = viewport.scrollTop
  }

  return {
    handlers,
    follow,
    /** What was scrolled before no longer counts, nor does its echo. */
    pin() {
      isPinned = true
      lastInputAt = Number.NEGATIVE_INFINITY
    },
    /** Within a frame, scroll events and frame callbacks come before the observer hears of a new line. */
    catchUp(viewport: HTMLElement | null) {
      if (viewport && viewport.scrollHeight - viewport.clientHeight !== lastBottom) follow(viewport)
    },
  }
}

/** Keeps the newest message in view until the owner scrolls up, and again once they come back or send a message. */
export function usePinnedScroll(userTurns: number) {
  const viewportRef = useRef<HTMLElement>(null)
  const contentRef = useRef<HTMLDivElement>(null)
  const [pinning] = useState(createPinning)
  const lastUserTurns = useRef(userTurns)

  useLayoutEffect(() => {
    const follow = () => pinning.follow(viewportRef.current)
    follow()
    // Not put off to the next frame: the observer runs before the paint, so a new line never shows below the edge.
    const observer = new ResizeObserver(follow)
    for (const element of [viewportRef.current, contentRef.current]) if (element) observer.observe(element)
    return () => observer.disconnect()
  }, [pinning])

  useLayoutEffect(() => {
    // The observer follows in the coming frame; measuring here would add a layout to the task of the send.
    if (userTurns > lastUserTurns.current) pinning.pin()
    lastUserTurns.current = userTurns
  }, [pinning, userTurns])

  return {
    viewportProps: { ref: viewportRef, ...pinning.handlers },
    contentRef,
    pin: pinning.pin,
    catchUp: () => pinning.catchUp(viewportRef.current),
  }
}
