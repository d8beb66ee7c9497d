/*
 * Default-exports the hero page, which is kept with the brand page.
 */
import { WorkspaceOnlineHeroPage } from '@/features/public-page/brand/hero-page'

export default WorkspaceOnlineHeroPage
