import { NewCustomerScreen } from '@/features/customers/form/new-customer-screen'

export default NewCustomerScreen
