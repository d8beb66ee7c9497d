// What the router and the build both need to know about a prepared page.

export type LayoutName = 'none' | 'dashboard' | 'flow' | 'order-completion' | 'display'

const LAYOUT_EXCEPTIONS: Record<string, LayoutName> = {
  '/': 'none',
  '/login': 'none',
  '/support-login': 'none',
  '/payment/return': 'none',
  '/payment_receipt/success': 'none',
  '/payment_receipt/failed': 'none',
  '/appointments/item': 'flow',
  '/appointments/new': 'flow',
  '/appointments/reschedule': 'flow',
  '/appointments/placeholder/edit': 'flow',
  '/customers/credit/new': 'flow',
  '/working-hours/blocks/new': 'flow',
  '/working-hours/blocks/placeholder/edit': 'flow',
  '/orders/_/complete': 'order-completion',
  '/display': 'display',
}

export const layoutOf = (page: string): LayoutName => LAYOUT_EXCEPTIONS[page] ?? 'dashboard'

/** A new chat gets its id while the answer streams in, so both addresses draw one page that stays mounted. */
export const ONE_PAGE_ENTRIES: Record<string, string> = { '/assistant': '/assistant', '/assistant/_': '/assistant' }

/** "customers/_.tsx" under pages/ is the page "/customers/_"; "index.tsx" is "/". */
export const pageOfFile = (file: string) => `/${file.replace(/\.tsx$/, '').replace(/^index$/, '')}`
