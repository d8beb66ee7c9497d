/*
 * Default-exports the brand page from the public page feature.
 */
import { WorkspaceOnlineBrandPage } from '@/features/public-page/brand/brand-page'

export default WorkspaceOnlineBrandPage
