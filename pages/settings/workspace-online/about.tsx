/*
 * Default-exports the about page, one of the public page's details.
 */
import { WorkspaceOnlineAboutPage } from '@/features/public-page/details/about-page'

export default WorkspaceOnlineAboutPage
