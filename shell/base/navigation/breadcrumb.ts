/*
 * Turns a path into the titles and links that lead to it. The trail starts from the catalog entry
 * with the longest matching path, or from the first segment if no entry matches, and each segment
 * below that start adds one crumb. Most catalog trails are built once at load; the one for
 * `VORLI_SETTINGS_PAGE` is built per call, as its parent depends on the given items.
 */
import { liesUnder, pathOf, segmentsOf } from '@/core/router/resolve-page'
import { BREADCRUMB_COPY, PAGE_TITLE_LABELS, SEGMENT_LABELS } from './breadcrumb-copy'
import {
  type Destination,
  getSettingsRow,
  getTool,
  NEWS_PAGE,
  SETTINGS_INDEX,
  SETTINGS_ROWS,
  SETTINGS_SUBPAGES,
  TOOLS,
  TOOLS_HUB,
  VORLI_SETTINGS_PAGE,
} from './catalog'
import { HOME_ITEM } from './navigation-items'

export interface Crumb {
  title: string
  href: string
}

/** The way to a page of the catalog, which need not follow the page's path. */
interface CatalogTrail {
  path: string
  trail: Crumb[]
}

/**
 * Digits, 24 hex digits or a UUID, in upper or lower case. The whole segment has to match, so 25
 * hex digits with a letter among them are no id and keep their own text.
 */
const RECORD_ID = /^(\d+|[\da-f]{24}|[\da-f]{8}-[\da-f]{4}-[1-8][\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12})$/i

/** First segments without a page of their own, and the page that stands for them. */
const FIRST_SEGMENT_ALIASES: Record<string, string> = { reports: TOOLS_HUB.href }

function trailTo(page: Destination, ...parents: Destination[]): CatalogTrail {
  return { path: page.href, trail: [...parents, page].map(({ label, href }) => ({ title: label, href })) }
}

/**
 * An entry's path need not equal its last href: '/payments/invoices' ends at the '/payments'
 * crumb, so '/payments/invoices/7' gives '/tools', '/payments', '/payments/invoices/7' and no
 * crumb for the invoices segment.
 */
const CATALOG_TRAILS: CatalogTrail[] = [
  trailTo(TOOLS_HUB),
  trailTo(SETTINGS_INDEX, TOOLS_HUB),
  trailTo(NEWS_PAGE, TOOLS_HUB),
  ...TOOLS.map((tool) => trailTo(tool, TOOLS_HUB)),
  { ...trailTo(getTool('customer_payments'), TOOLS_HUB), path: '/payments/invoices' },
  ...SETTINGS_ROWS.map((row) => trailTo(row, TOOLS_HUB, SETTINGS_INDEX)),
  ...SETTINGS_SUBPAGES.map((page) => trailTo(page, TOOLS_HUB, SETTINGS_INDEX, getSettingsRow(page.parent))),
]

// Segments come from the address bar: "constructor" must not find what every object inherits.
const lookUp = (table: Record<string, string>, key: string) => (Object.hasOwn(table, key) ? table[key] : undefined)

/**
 * The longest path wins: '/settings/booking-rules/waitlist' also lies under '/settings' and
 * '/settings/booking-rules', but the waitlist tool's own entry is deeper.
 */
function deepestCatalogTrail(path: string, items: readonly Crumb[]): CatalogTrail | undefined {
  const assistant = items.find(({ href }) => href === '/assistant')
  const parents = assistant ? [{ label: assistant.title, href: assistant.href }] : []
  return [...CATALOG_TRAILS, trailTo(VORLI_SETTINGS_PAGE, ...parents)]
    .filter((entry) => liesUnder(path, entry.path))
    .sort((a, b) => b.path.length - a.path.length)[0]
}

/**
 * An alias changes the href and the title but not `path`, so '/reports' links to '/tools' and
 * still uses up one segment.
 */
function firstSegmentTrail(segment: string, items: readonly Crumb[]): CatalogTrail {
  const href = lookUp(FIRST_SEGMENT_ALIASES, segment) ?? `/${segment}`
  const title = items.find((item) => item.href === href)?.title ?? lookUp(SEGMENT_LABELS, segment) ?? segment
  return { path: `/${segment}`, trail: [{ title, href }] }
}

/**
 * The order decides: a label for the full key comes first, so 'support/new' gets its own title
 * while 'support/42' falls through to the general support one.
 */
function titleOf(key: string, area: string, segment: string): string {
  const pageTitle = lookUp(PAGE_TITLE_LABELS, key)
  if (pageTitle) return pageTitle
  if (area === 'assistant' && segment !== 'knowledge') return BREADCRUMB_COPY.conversation
  if (area === 'support') return BREADCRUMB_COPY.supportTicket
  if (RECORD_ID.test(segment)) return BREADCRUMB_COPY.record
  return lookUp(SEGMENT_LABELS, segment) ?? segment
}

/** The trail of a path. A segment that nothing names keeps its own text as its title. */
export function buildBreadcrumb(path: string, items: readonly Crumb[]): Crumb[] {
  if (['/', '/home', '/home/'].includes(path)) return [{ title: HOME_ITEM.title, href: HOME_ITEM.href }]

  const segments = segmentsOf(path)
  const [area] = segments
  if (!area) return []

  const start = deepestCatalogTrail(pathOf(path), items) ?? firstSegmentTrail(area, items)
  // Counts the segments of the matched path, not the crumbs: '/settings/booking-approval' has two
  // segments but four crumbs.
  const depth = segmentsOf(start.path).length
  const below = segments.slice(depth).map((segment, index) => {
    const key = segments.slice(0, depth + index + 1).join('/')
    return { title: titleOf(key, area, segment), href: `/${key}` }
  })
  return [...start.trail, ...below]
}
