/*
 * Default-exports the page for recording a payment, from the payments feature.
 */
import { RecordPaymentPage } from '@/features/payments/record-payment/record-payment-page'

export default RecordPaymentPage
