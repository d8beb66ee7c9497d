import { ERROR_MONITOR_DSN } from '../build-flags'

export interface ErrorReport {
  tags?: Record<string, string | number | boolean | undefined>
  contexts?: Record<string, Record<string, unknown>>
  extra?: Record<string, unknown>
}

let monitor: ReturnType<typeof startMonitor> | undefined
let lastingTags: ErrorReport['tags']

async function startMonitor() {
  const { init, getClient, Scope } = await import('@sentry/browser')
  // The default integrations would add addresses, clicks and console lines, and with them customers' names and phones.
  init({ dsn: ERROR_MONITOR_DSN, defaultIntegrations: false })
  return (error: unknown, report?: ErrorReport) => {
    getClient()?.captureException(error, undefined, new Scope().update({ tags: lastingTags }).update(report))
  }
}

/** These tags go with every later report. */
export function tagErrorReports(tags: ErrorReport['tags']) {
  lastingTags = { ...lastingTags, ...tags }
}

/** Hands an error to the error monitor, whose code loads with the first report. Does nothing in a build without one. */
export function captureException(error: unknown, report?: ErrorReport) {
  if (!ERROR_MONITOR_DSN) return
  monitor ??= startMonitor()
  monitor
    .then((send) => send(error, report))
    .catch(() => {
      monitor = undefined
    })
}
