/*
 * Default-exports the edit page for a payment method, without props.
 */
import { EditPaymentMethodPage } from '@/features/payments/methods/edit-payment-method-page'

export default EditPaymentMethodPage
