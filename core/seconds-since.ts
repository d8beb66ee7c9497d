/** The nearest whole seconds from `start` to `now`, both in epoch milliseconds. Never negative; null without a start. */
export function secondsSince(start: number | null, now = Date.now()): number | null {
  return start === null || !Number.isFinite(start) ? null : Math.max(0, Math.round((now - start) / 1000))
}
