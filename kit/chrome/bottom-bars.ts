import { create } from 'zustand'

/** How much of the screen's bottom edge the bars on it take, in pixels. Toasts stay above that. */
export const useBottomBarHeight = create(() => 0)

const heights = new Map<HTMLElement, number>()

const publish = () => useBottomBarHeight.setState(Math.max(0, ...heights.values()))

/** The ref of a bar that floats at the bottom. At widths where it lies in the flow of the page it counts for nothing. */
export function measureBottomBar(bar: HTMLElement | null) {
  if (!bar || typeof ResizeObserver === 'undefined') return
  const { style } = document.documentElement
  const observer = new ResizeObserver(() => {
    const { position } = getComputedStyle(bar)
    heights.set(bar, position === 'static' ? 0 : bar.offsetHeight)
    publish()
    // What takes the focus is scrolled clear of the bar. Not of one that sticks, as on wide screens: there the page would
    // also scroll for each letter typed into the assistant's panel beside it.
    style.scrollPaddingBottom = position === 'fixed' ? `${bar.offsetHeight}px` : ''
  })
  observer.observe(bar)
  return () => {
    observer.disconnect()
    heights.delete(bar)
    publish()
    style.scrollPaddingBottom = ''
  }
}
