/*
 * Default-exports the new payment method page, a neighbour of the edit page.
 */
import { NewPaymentMethodPage } from '@/features/payments/methods/new-payment-method-page'

export default NewPaymentMethodPage
