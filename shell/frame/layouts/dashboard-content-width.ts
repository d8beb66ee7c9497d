/*
 * Chooses how wide a dashboard page may be from its path alone; the first matching rule wins, and
 * a path without a rule is narrow.
 */
import { liesUnder } from '@/core/router/resolve-page'
import { isAssistantPage } from '@/features/assistant/is-assistant-page'

/** "wide-on-desktop" is narrow below 1024 px. */
export type ContentWidth = 'full' | 'wide' | 'wide-on-desktop' | 'narrow'

export function dashboardContentWidth(path: string): ContentWidth {
  if (liesUnder(path, '/calendar') || isAssistantPage(path) || path === '/settings/workspace-online/theme')
    return 'full'
  // Exact matches: `/shop/checkout` passes by and ends up narrow.
  if (path === '/home' || path === '/shop') return 'wide'
  // The import page lies under `/customers` too and has to be excepted.
  if (liesUnder(path, '/customers') && !liesUnder(path, '/customers/import')) return 'wide-on-desktop'
  return 'narrow'
}
