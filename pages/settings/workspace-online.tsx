/*
 * Default-exports the online workspace overview from the public page feature.
 */
import { WorkspaceOnlinePage } from '@/features/public-page/overview/workspace-online-page'

export default WorkspaceOnlinePage
