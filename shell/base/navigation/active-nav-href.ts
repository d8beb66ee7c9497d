/*
 * Chooses which menu item's href to mark for a path. A preferred href that one of the items has
 * wins, then the first item the path lies under, then the first with a matching prefix; without a
 * path or a match the result is null.
 */
import { liesUnder } from '@/core/router/resolve-page'
import { buildBreadcrumb } from './breadcrumb'
import { type NavItem, navigationItems } from './navigation-items'

type NavTargets = readonly Pick<NavItem, 'href' | 'activePrefixes'>[]

export function getActiveNavHref(path: string | null, items: NavTargets, preferredHref?: string): string | null {
  if (!path) return null
  const active =
    items.find(({ href }) => href === preferredHref) ??
    items.find(({ href }) => liesUnder(path, href)) ??
    items.find(({ activePrefixes }) => activePrefixes?.some((prefix) => liesUnder(path, prefix)))
  return active?.href ?? null
}

/** The item to highlight: the one the breadcrumb starts with, so that the two never disagree. */
export function getHighlightedNavHref(path: string | null, items: NavTargets): string | null {
  if (!path) return null
  // '/settings/vorli' lies under the tools item's '/settings' prefix, but its breadcrumb starts at
  // '/assistant', so that item wins.
  return getActiveNavHref(path, items, buildBreadcrumb(path, navigationItems)[0]?.href)
}
