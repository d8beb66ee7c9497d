/*
 * Default-exports the slug page, one of the public page's details.
 */
import { WorkspaceOnlineSlugPage } from '@/features/public-page/details/slug-page'

export default WorkspaceOnlineSlugPage
