import { CustomersListScreen } from '@/features/customers/list/customers-list-screen'

export default CustomersListScreen
