import { create } from 'zustand'

/** How much of the screen's bottom edge the bars on it take, in pixels. Toasts stay above that. */
export const useBottomBarHeight = create(() => 0)

const heights = new Map<HTMLElement, number>()

function publish() {
  const height = Math.max(0, ...heights.values())
  useBottomBarHeight.setState(height)
  // What takes the focus is scrolled clear of them.
  document.documentElement.style.scrollPaddingBottom = `${height}px`
}

/** The ref of a bar that floats at the bottom. At widths where it lies in the flow of the page it counts for nothing. */
export function measureBottomBar(bar: HTMLElement | null) {
  if (!bar || typeof ResizeObserver === 'undefined') return
  const observer = new ResizeObserver(() => {
    heights.set(bar, getComputedStyle(bar).position === 'static' ? 0 : bar.offsetHeight)
    publish()
  })
  observer.observe(bar)
  return () => {
    observer.disconnect()
    heights.delete(bar)
    publish()
  }
}
