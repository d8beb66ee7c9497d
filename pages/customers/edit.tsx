import { EditCustomerScreen } from '@/features/customers/form/edit-customer-screen'

export default EditCustomerScreen
