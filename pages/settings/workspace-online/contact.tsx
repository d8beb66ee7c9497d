/*
 * Default-exports the contact page, one of the public page's details.
 */
import { WorkspaceOnlineContactPage } from '@/features/public-page/details/contact-page'

export default WorkspaceOnlineContactPage
