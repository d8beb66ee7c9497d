import { CustomersListScreen } from '@/features/customers/list/customers-list-page'

export default CustomersListScreen
export { CustomersLayout as Section } from '@/features/customers/list/customers-layout'
