// Measures of a scrolling column, in CSS pixels and from the rectangles of the moment.

export type ScrollAlign = 'start' | 'center' | 'end' | 'nearest'

/** Rectangles are fractional: a smaller difference is no movement. */
export const SCROLL_TOLERANCE = 0.5

export const pixelsOf = (length: string) => Number.parseFloat(length) || 0

export const contentItems = (content: HTMLElement, spacer: HTMLElement | null) =>
  [...content.children].filter((child): child is HTMLElement => child !== spacer && child instanceof HTMLElement)

export const isScrollAnchor = (item: HTMLElement) => item.dataset.scrollAnchor === 'true'

export const viewportDistance = (element: HTMLElement, viewport: HTMLElement) =>
  element.getBoundingClientRect().top - viewport.getBoundingClientRect().top

export const scrollOffset = (element: HTMLElement, viewport: HTMLElement) =>
  viewportDistance(element, viewport) + viewport.scrollTop

function blockPaddings(element: HTMLElement) {
  const style = getComputedStyle(element)
  return {
    start: pixelsOf(style.paddingBlockStart || style.paddingTop),
    end: pixelsOf(style.paddingBlockEnd || style.paddingBottom),
  }
}

/** The height that the items need: without the spacer, and without the column's stretching to fill the viewport. */
export function scrollContentHeight(content: HTMLElement, spacer: HTMLElement | null, viewport: HTMLElement) {
  const { start, end } = blockPaddings(content)
  // Items stand in one column, so the last one reaches lowest. This runs on every scroll event.
  const last = content.lastElementChild === spacer ? spacer?.previousElementSibling : content.lastElementChild
  if (!last) return start + end
  const bottom = last.getBoundingClientRect().bottom - viewport.getBoundingClientRect().top + viewport.scrollTop
  return Math.max(start, bottom) + end
}

/** Found by halving: it is asked on every scroll event, as a rule at the end of a long conversation. */
export function firstVisibleItem(items: HTMLElement[], viewport: HTMLElement) {
  const view = viewport.getBoundingClientRect()
  let low = 0
  let high = items.length
  while (low < high) {
    const middle = Math.floor((low + high) / 2)
    if ((items[middle]?.getBoundingClientRect().bottom ?? 0) > view.top) high = middle
    else low = middle + 1
  }
  const item = items[low]
  return item && item.getBoundingClientRect().top < view.bottom ? item : undefined
}

interface Alignment {
  align: ScrollAlign
  margin: number
  content: HTMLElement
  viewport: HTMLElement
}

/** The scroll top that shows the element in the asked place. It may lie beyond what can be scrolled to. */
export function alignedScrollTop(element: HTMLElement, { align, margin, content, viewport }: Alignment) {
  const { scrollTop, clientHeight } = viewport
  const padding = blockPaddings(content)
  const offset = scrollOffset(element, viewport)
  const { height } = element.getBoundingClientRect()
  const atStart = offset - padding.start - margin
  const atEnd = offset + height - clientHeight + padding.end + margin

  switch (align) {
    case 'start':
      return atStart
    case 'end':
      return atEnd
    case 'center':
      return atStart - (Math.max(0, clientHeight - padding.start - padding.end) - height) / 2
    case 'nearest':
      if (offset < scrollTop + padding.start) return atStart
      return offset + height > scrollTop + clientHeight - padding.end ? atEnd : scrollTop
  }
}
