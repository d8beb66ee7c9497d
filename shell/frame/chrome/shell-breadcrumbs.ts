import { useMemo } from 'react'
import { usePath } from '@/core/router'
import { resolvePage, segmentsOf } from '@/core/router/resolve-page'
import { isPage } from '@/core/router/route-context'
import { buildBreadcrumb, type Crumb } from '@/shell/base/navigation/breadcrumb'
import { getTool } from '@/shell/base/navigation/catalog'
import { HOME_ITEM, navigationItems } from '@/shell/base/navigation/navigation-items'

const CRUMB_LABELS: Record<string, string> = { setup: 'راه‌اندازی', 'business-type': 'راه‌اندازی' }

/** The trail of a path without Latin titles. A crumb that no label names stays in it with an empty title. */
export function shellBreadcrumbs(path: string): Crumb[] {
  const crumbs: Crumb[] = []
  for (const { title: given, href } of buildBreadcrumb(path, navigationItems)) {
    const title = /[a-z]/i.test(given) ? (CRUMB_LABELS[segmentsOf(href).at(-1) ?? ''] ?? '') : given
    if (title && title === crumbs.at(-1)?.title) crumbs.pop()
    crumbs.push({ title, href })
  }
  return crumbs
}

export function useShellBreadcrumbs() {
  const path = usePath()
  return useMemo(() => shellBreadcrumbs(path), [path])
}

/** These send everybody but the owner down to a page below them. */
const OWNERS_PAGES = [getTool('surveys').href]

/** Some crumbs only name a level: "/appointments" is no page, and others are none for this viewer. */
export const leadsToPage = (href: string, isOwner: boolean) =>
  resolvePage(href, isPage) !== null && (isOwner || !OWNERS_PAGES.includes(href))

/** Pages whose record stands in the query, as it does for the pages below them. */
const PAGES_BY_QUERY = ['/orders/deposit']

/** The address of a page above the present one, which without its record would be a dead end. */
export function addressAbove(href: string, query: Pick<URLSearchParams, 'get'>): string {
  const id = PAGES_BY_QUERY.includes(href) && query.get('id')
  return id ? `${href}?id=${encodeURIComponent(id)}` : href
}

/** The nearest page above a path that the viewer may open. */
export function parentOf(path: string, isOwner: boolean): string {
  const crumbsAbove = shellBreadcrumbs(path).slice(0, -1)
  const above = crumbsAbove.length > 0 ? crumbsAbove.map(({ href }) => href) : [path.slice(0, path.lastIndexOf('/'))]
  return above.findLast((href) => href && leadsToPage(href, isOwner)) ?? HOME_ITEM.href
}
