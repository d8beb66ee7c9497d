import { type ComponentProps, useEffect, useRef } from 'react'
import { vibrate } from '../vibrate'

const LONG_PRESS_MS = 400
const SLACK_PX = 8

/**
 * Lifting the finger may still count as a tap, and the platform's own long press as a context menu. Both are
 * caught on the window, because by then they land on whatever the press has opened under the finger.
 */
function swallowRestOfPress() {
  const ended = new AbortController()
  const options = { capture: true, signal: ended.signal }
  const swallow = (event: Event) => {
    event.preventDefault()
    event.stopPropagation()
    if (event.type === 'click') ended.abort()
  }
  for (const type of ['mousedown', 'contextmenu', 'click']) window.addEventListener(type, swallow, options)
  for (const type of ['pointerdown', 'keydown']) window.addEventListener(type, () => ended.abort(), options)
  return () => ended.abort()
}

/** Handlers for an element that opens something on a held finger or pen, and on the context menu. */
export function useLongPress(onPress: () => void) {
  const press = useRef<{ x: number; y: number; timer: ReturnType<typeof setTimeout> }>(null)
  const stopSwallowing = useRef<() => void>(null)

  function cancel() {
    clearTimeout(press.current?.timer)
    press.current = null
  }

  useEffect(
    () => () => {
      cancel()
      stopSwallowing.current?.()
    },
    [],
  )

  function fire() {
    cancel()
    stopSwallowing.current = swallowRestOfPress()
    vibrate(10)
    onPress()
  }

  return {
    onPointerDown({ pointerType, clientX, clientY }) {
      cancel()
      if (pointerType !== 'mouse') press.current = { x: clientX, y: clientY, timer: setTimeout(fire, LONG_PRESS_MS) }
    },
    onPointerMove({ clientX, clientY }) {
      if (press.current && Math.hypot(clientX - press.current.x, clientY - press.current.y) > SLACK_PX) cancel()
    },
    onPointerUp: cancel,
    onPointerCancel: cancel,
    onPointerLeave: cancel,
    onContextMenu(event) {
      event.preventDefault()
      cancel()
      onPress()
    },
  } satisfies ComponentProps<'div'>
}
