/** Runs in the page: how far what was drawn has moved since the document was opened, as the browser scores it. */
export const LAYOUT_SHIFT = `(() => {
  const observer = new PerformanceObserver(() => {})
  observer.observe({ type: 'layout-shift', buffered: true })
  return observer.takeRecords().reduce((sum, { value }) => sum + value, 0)
})()`
