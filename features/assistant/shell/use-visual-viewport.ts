/*
 * Measures the part of the page that is really visible and how much of its bottom is covered, and
 * measures again when the viewport, the window or the focus changes.
 */
import { useEffect, useState } from 'react'

interface VisibleArea {
  height: number
  /** What the on-screen keyboard covers, in the browsers where it does not shrink the page. */
  bottomInset: number
}

function measure(): VisibleArea {
  const { height, offsetTop } = window.visualViewport ?? { height: window.innerHeight, offsetTop: 0 }
  // With a window of 800 px and a visible height of 500 px the inset is 300; once the visible area
  // has moved down by 40 px it is 260. It does not go below 0.
  return { height: Math.round(height), bottomInset: Math.max(0, Math.round(window.innerHeight - height - offsetTop)) }
}

export function useVisualViewport(enabled: boolean): VisibleArea | null {
  const [area, setArea] = useState<VisibleArea | null>(null)

  useEffect(() => {
    if (!enabled) return
    const listening = new AbortController()
    let frame = 0

    function measureNextFrame() {
      // Several events before the next frame end in one measurement.
      cancelAnimationFrame(frame)
      frame = requestAnimationFrame(() => {
        const now = measure()
        // Returning the old object lets React skip the render when neither number has changed.
        setArea((before) => (before?.height === now.height && before.bottomInset === now.bottomInset ? before : now))
      })
    }

    measureNextFrame()
    for (const type of ['resize', 'scroll']) window.visualViewport?.addEventListener(type, measureNextFrame, listening)
    for (const type of ['resize', 'orientationchange', 'focusout'])
      window.addEventListener(type, measureNextFrame, listening)
    return () => {
      listening.abort()
      cancelAnimationFrame(frame)
    }
  }, [enabled])

  // The last measurement stays in state while disabled, so it is held back here.
  return enabled ? area : null
}
