// A report read can scan several pages, so it is given up once its customer is no longer shown. Kept outside the
// hook, because the profile and the edit page hand one running read to each other.

let current: { scope: string; controller: AbortController } | null = null
let pendingAbort: { scope: string; timer: ReturnType<typeof setTimeout> } | null = null

export function beginReportRequest(scope: string): AbortSignal {
  if (current?.scope !== scope) current?.controller.abort()
  current = { scope, controller: new AbortController() }
  return current.controller.signal
}

/** For an effect. Its clean-up aborts one tick later, unless the same customer is shown again by then. */
export function keepReportRequest(scope: string) {
  if (pendingAbort?.scope === scope) clearTimeout(pendingAbort.timer)

  return () => {
    const request = current
    if (request?.scope !== scope) return
    const timer = setTimeout(() => {
      if (current !== request) return
      request.controller.abort()
      current = null
    })
    pendingAbort = { scope, timer }
  }
}
