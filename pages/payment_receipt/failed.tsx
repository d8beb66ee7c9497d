/*
 * Draws the payment receipt with its status preset to failed, inside a titled section.
 */
import { PaymentReceipt } from '@/features/payments/receipt/payment-receipt'
import { ReceiptGuard } from '@/shell/frame/guard/receipt-guard'

export default function FailedReceiptPage() {
  // The guard is passed in as a component, not as an element.
  return <PaymentReceipt presetStatus="failed" Guard={ReceiptGuard} />
}

export { TitledSection as Section } from '@/shell/frame/routes/titled-section'
