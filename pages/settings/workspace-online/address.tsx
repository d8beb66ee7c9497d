/*
 * Default-exports the address page, one of the public page's details.
 */
import { WorkspaceOnlineAddressPage } from '@/features/public-page/details/address-page'

export default WorkspaceOnlineAddressPage
