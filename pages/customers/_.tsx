/*
 * Pairs the customer profile with the same Section layout as the list.
 */
import { CustomerProfileScreen } from '@/features/customers/profile/customer-profile-page'

export default CustomerProfileScreen
export { CustomersLayout as Section } from '@/features/customers/list/customers-layout'
