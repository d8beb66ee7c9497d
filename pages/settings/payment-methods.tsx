/*
 * Default-exports the payment methods page, which the payments feature owns.
 */
import { PaymentMethodsPage } from '@/features/payments/methods/payment-methods-page'

export default PaymentMethodsPage
