import { buildBreadcrumb } from '@/shell/base/navigation/breadcrumb'
import { primaryNavItems } from '@/shell/base/navigation/navigation-items'
import { chipsPath } from './model/chips'

/** Where in the panel the user is while she asks. */
export interface PageContext {
  path: string
  titleFa?: string
}

const MAX_PATH_LENGTH = 200
const MAX_TITLE_LENGTH = 60

/** The context within the server's limits; null when its path is not one of the panel. */
export function sendablePage(page: PageContext): PageContext | null {
  const path = page.path.replace(/[?#].*/s, '').trim()
  if (!path.startsWith('/') || path.startsWith('//')) return null
  const titleFa = page.titleFa?.trim().slice(0, MAX_TITLE_LENGTH)
  return { path: path.slice(0, MAX_PATH_LENGTH), ...(titleFa && { titleFa }) }
}

export function vorliPageOf(route: string | null | undefined): PageContext | null {
  if (!route) return null
  const path = chipsPath(route)
  return sendablePage({ path, titleFa: buildBreadcrumb(path, primaryNavItems).at(-1)?.title })
}
