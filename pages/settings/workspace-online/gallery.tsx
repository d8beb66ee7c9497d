/*
 * Default-exports the gallery page, which has its own public page folder.
 */
import { WorkspaceOnlineGalleryPage } from '@/features/public-page/gallery/gallery-page'

export default WorkspaceOnlineGalleryPage
