// Shared with the build, the hosts and the service worker, so this module imports nothing.

export interface DynamicRouteRule {
  template: string
  target: string
}

export type RouteParams = Record<string, string | string[]>

/** Published as "/dynamic-routes.json". The first rule that fits wins. */
export const DYNAMIC_ROUTES: { placeholder: string; routes: DynamicRouteRule[] } = {
  placeholder: '_',
  routes: [
    { template: '/orders/deposit', target: '/orders/deposit' },
    { template: '/orders/[orderId]/complete', target: '/orders/_/complete' },
    { template: '/orders/[orderId]', target: '/orders/_' },
    { template: '/customers/[id]', target: '/customers/_' },
    { template: '/support/[ticketId]', target: '/support/_' },
    { template: '/assistant/[sessionId]', target: '/assistant/_' },
    { template: '/payments/invoices/[invoiceId]', target: '/payments/invoices/_' },
    { template: '/settings/payments/[invoiceId]', target: '/settings/payments/_' },
    { template: '/settings/automations/[automationId]/runs', target: '/settings/automations/_/runs' },
    { template: '/appointments/[...slug]', target: '/appointments/placeholder/edit' },
    { template: '/working-hours/blocks/[...slug]', target: '/working-hours/blocks/placeholder/edit' },
  ],
}

export const segmentsOf = (address: string) => (address.split(/[?#]/, 1)[0] ?? '').split('/').filter(Boolean)

/** The path of an address without query, fragment and spare slashes: "/x/" and "/x" are one page. */
export const pathOf = (address: string) => `/${segmentsOf(address).join('/')}`

/** Whether a path is `base` or a page below it: "/settingsx" is not under "/settings". */
export const liesUnder = (path: string, base: string) => path === base || path.startsWith(`${base}/`)

function decode(segment: string) {
  try {
    return decodeURIComponent(segment)
  } catch {
    return segment
  }
}

function bind(template: string, segments: string[]): RouteParams | null {
  const params: RouteParams = {}
  const wanted = segmentsOf(template)
  for (const [index, piece] of wanted.entries()) {
    const segment = segments[index]
    if (segment === undefined) return null
    const [, rest, name] = /^\[(\.\.\.)?(.+)\]$/.exec(piece) ?? []
    if (name && rest) return { ...params, [name]: segments.slice(index).map(decode) }
    if (name) params[name] = decode(segment)
    else if (piece !== segment) return null
  }
  return wanted.length === segments.length ? params : null
}

/** Decides which prepared page serves an address. A page of its own wins over every rule. */
export function resolvePage(
  address: string,
  isPage: (path: string) => boolean,
): { page: string; params: RouteParams } | null {
  const path = pathOf(address)
  const ownPage = isPage(path)
  for (const { template, target } of DYNAMIC_ROUTES.routes) {
    // A placeholder page opened under its own path still binds its parameters.
    const params = (ownPage ? target === path : isPage(target)) && bind(template, segmentsOf(path))
    if (params) return { page: target, params }
  }
  return ownPage ? { page: path, params: {} } : null
}
