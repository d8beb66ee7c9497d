/*
 * Default-exports the customer edit page, kept beside the new customer page.
 */
import { EditCustomerPage } from '@/features/customers/form/edit-customer-page'

export default EditCustomerPage
