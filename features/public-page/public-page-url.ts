import { SITE_ORIGIN } from '@/core/build-flags'
import type { WorkspaceOnline } from './workspace-online'

/** Where customers find the page; one without a slug has no link. */
export function publicPageUrl(page?: Pick<WorkspaceOnline, 'slug'> | null): string | null {
  const slug = page?.slug?.trim()
  return slug ? `${SITE_ORIGIN}/w/${encodeURIComponent(slug)}` : null
}

/** How a link is shown: without its scheme. */
export const displayLink = (url: string) => url.replace(/^[a-z]+:\/\//, '')

/** The shown link up to the slug. */
export const PAGE_LINK_PREFIX = displayLink(`${SITE_ORIGIN}/w/`)
