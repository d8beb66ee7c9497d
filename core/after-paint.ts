/** So long at most: a page that is left meanwhile is not painted any more. */
const LONGEST_WAIT_MS = 100

/** Resolves once what has just changed is on screen, for work that would hold it back. */
export const afterPaint = () =>
  new Promise<void>((resolve) => {
    setTimeout(resolve, LONGEST_WAIT_MS)
    requestAnimationFrame(() => setTimeout(resolve))
  })
