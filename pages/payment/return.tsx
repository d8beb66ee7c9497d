/*
 * Default-exports the payment return page, with TitledSection as its Section.
 */
import { PaymentReturnPage } from '@/features/billing/gateway-return/payment-return-page'

export default PaymentReturnPage
export { TitledSection as Section } from '@/shell/frame/routes/titled-section'
