/*
 * Gathers the technical details that accompany a new request. Route, event id, user agent, version
 * and log are put together when the context is asked for, and what is missing or empty becomes
 * undefined. The crash log is read only if the query asks for the log.
 */
import { desktopInfo } from '@/core/app-info'
import { addressBeneath } from '@/core/router/history'
import { recentClientErrors } from '@/core/telemetry/client-errors'
import { appVersionLine } from '@/device/app-version-line'
import { readCrashLog } from '@/device/crash-log'
import { SUPPORT_APP_LOG_MAX, SUPPORT_USER_AGENT_MAX } from '../support-limits'
import { type NewTicketQuery, safePanelPath } from '../support-paths'
import type { NewTicketContext } from '../support-tickets-api'

/** Null when nothing has gone wrong. A long log loses its beginning: the newest lines matter most. */
async function collectAppLog(): Promise<string | null> {
  const crash = await readCrashLog()
  const errors = recentClientErrors()
  // Web errors come last, so a cut at the front takes the native crash first.
  const sections = [crash && `native crash:\n${crash}`, errors.length > 0 && ['web errors:', ...errors].join('\n')]
  return sections.filter(Boolean).join('\n\n').slice(-SUPPORT_APP_LOG_MAX) || null
}

function appVersion() {
  const desktop = desktopInfo()
  return appVersionLine() ?? (desktop ? `${desktop.os} ${desktop.versionName}` : undefined)
}

export async function newTicketContext(query: NewTicketQuery, prefillRoute: string | null): Promise<NewTicketContext> {
  // The first route that is not null wins: the query's, then the prefill's, then the address
  // beneath.
  return {
    route: query.route ?? prefillRoute ?? safePanelPath(addressBeneath()) ?? undefined,
    sentryEventId: query.sentryEventId ?? undefined,
    userAgent: navigator.userAgent.slice(0, SUPPORT_USER_AGENT_MAX) || undefined,
    appVersion: appVersion(),
    appLog: (query.appLog && (await collectAppLog())) || undefined,
  }
}
