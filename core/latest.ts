/**
 * A sequence guard for hand-made loads: `const isLatest = loads.begin()` before the request,
 * `if (isLatest())` before its answer is used. `cancel` outdates whatever is under way.
 */
export function latest() {
  let newest = 0
  return {
    begin() {
      const load = ++newest
      return () => load === newest
    },
    cancel() {
      newest++
    },
  }
}
