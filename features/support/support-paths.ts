import { safePanelPath as pathInsidePanel } from '@/core/safe-panel-path'
import { ERROR_EVENT_ID, SUPPORT_ROUTE_MAX } from './support-limits'

export const SUPPORT_HREF = '/support'
export const SUPPORT_NEW_HREF = '/support/new'

export const supportTicketHref = (ticketId: string) => `${SUPPORT_HREF}/${encodeURIComponent(ticketId)}`

export type TicketSource = 'form' | 'error_page'

/** What the address of the new-request page says about the request. */
export interface NewTicketQuery {
  source: TicketSource
  sentryEventId: string | null
  route: string | null
  /** The recent errors of the app go along. */
  appLog: boolean
}

/** A path inside the panel in the form that a request keeps: without blanks, and cut short. */
export function safePanelPath(address: string | null | undefined): string | null {
  const path = address?.trim() ?? ''
  return /\s/.test(path) ? null : (pathInsidePanel(path)?.slice(0, SUPPORT_ROUTE_MAX) ?? null)
}

function readEventId(text: string | null | undefined) {
  const id = text?.trim() ?? ''
  return ERROR_EVENT_ID.test(id) ? id : null
}

export function errorReportHref(eventId?: string | null, route?: string | null): string {
  const query = new URLSearchParams({ source: 'error_page' })
  const ref = readEventId(eventId)
  const path = safePanelPath(route)
  if (ref) query.set('ref', ref)
  if (path && !path.startsWith(SUPPORT_HREF)) query.set('route', path)
  return `${SUPPORT_NEW_HREF}?${query}`
}

export function readNewTicketQuery(query: URLSearchParams): NewTicketQuery {
  const isErrorReport = query.get('source') === 'error_page'
  return {
    source: isErrorReport ? 'error_page' : 'form',
    sentryEventId: isErrorReport ? readEventId(query.get('ref')) : null,
    route: safePanelPath(query.get('route')),
    appLog: query.get('appLog') === '1',
  }
}
