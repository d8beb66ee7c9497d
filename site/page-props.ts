import type { ResolvedPageTheme } from '@/features/page-look/resolve-page-theme'
import type { PublicPageContent } from '@/server/areas/public-page-content'

/** What every part of the page is drawn from. */
export interface PageProps {
  content: PublicPageContent
  look: ResolvedPageTheme
}
