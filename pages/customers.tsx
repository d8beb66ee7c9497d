/*
 * Exports the customers list with its layout, and calls readFirstPageAhead as the module loads,
 * before the screen renders.
 */
import { CustomersListScreen } from '@/features/customers/list/customers-list-page'
import { readFirstPageAhead } from '@/features/customers/list/use-customer-list'

export default CustomersListScreen
export { CustomersLayout as Section } from '@/features/customers/list/customers-layout'

readFirstPageAhead()
