/*
 * Default-exports the new customer page from the customers feature's form folder.
 */
import { NewCustomerPage } from '@/features/customers/form/new-customer-page'

export default NewCustomerPage
