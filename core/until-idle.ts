/** Resolves once the browser has nothing urgent to do, or after the longest wait. */
export const untilIdle = (longestWaitMs: number) =>
  new Promise<void>((resolve) => {
    // Safari has no idle callback.
    if (typeof requestIdleCallback === 'function') requestIdleCallback(() => resolve(), { timeout: longestWaitMs })
    else setTimeout(resolve, longestWaitMs)
  })
