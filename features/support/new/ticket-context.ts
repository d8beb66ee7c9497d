import { desktopInfo } from '@/core/app-info'
import { recentClientErrors } from '@/core/telemetry/client-errors'
import { appVersionLine } from '@/device/app-version-line'
import { SUPPORT_APP_LOG_MAX, SUPPORT_USER_AGENT_MAX } from '../support-limits'
import { type NewTicketQuery, safePanelPath } from '../support-paths'
import type { NewTicketContext } from '../support-tickets-api'

/** Null when nothing has gone wrong. A long log loses its beginning: the newest lines matter most. */
function collectAppLog(): string | null {
  const errors = recentClientErrors()
  return errors.length > 0 ? ['web errors:', ...errors].join('\n').slice(-SUPPORT_APP_LOG_MAX) : null
}

function referrerRoute() {
  try {
    const { origin, pathname, search } = new URL(document.referrer)
    return origin === location.origin ? safePanelPath(pathname + search) : null
  } catch {
    return null
  }
}

function appVersion() {
  const desktop = desktopInfo()
  return appVersionLine() ?? (desktop ? `${desktop.os} ${desktop.versionName}` : undefined)
}

export function newTicketContext(query: NewTicketQuery, prefillRoute: string | null): NewTicketContext {
  return {
    route: query.route ?? prefillRoute ?? referrerRoute() ?? undefined,
    sentryEventId: query.sentryEventId ?? undefined,
    userAgent: navigator.userAgent.slice(0, SUPPORT_USER_AGENT_MAX) || undefined,
    appVersion: appVersion(),
    appLog: (query.appLog && collectAppLog()) || undefined,
  }
}
