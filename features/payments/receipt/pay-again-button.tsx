/*
 * Sends a payment again at a click and brings the receipt up to date with what came of it.
 * `useSave` runs the sending and supplies the busy state; a result that names another payment
 * opens that receipt, and other results refresh this one. Attempts, successes and failures are
 * tracked under the payment's method.
 */
import { useIntent } from '@/core/api/intent'
import { getErrorMessage } from '@/core/errors/error-message'
import { usePath, useRouter } from '@/core/router'
import { trackEvent } from '@/core/telemetry/session-recording'
import type { LegacyPayment } from '@/features/billing/legacy-payment'
import { Button } from '@/kit/actions/button'
import { toast } from '@/kit/feedback/toast'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { payAgain } from './pay-again'
import type { ReceiptAddress } from './receipt-address'
import { RECEIPT_COPY } from './receipt-copy'
import { trackedMethodOf } from './receipt-watch'

interface PayAgainButtonProps {
  address: ReceiptAddress
  payment: LegacyPayment
  onRefresh: () => Promise<void>
}

export function PayAgainButton({ address, payment, onRefresh }: PayAgainButtonProps) {
  const router = useRouter()
  const path = usePath()
  const intent = useIntent()
  const method = trackedMethodOf(payment)
  // The new query holds just the payment id, so the source and invoice of the old address are not
  // applied to another payment.
  const openReceipt = useFormExit((paymentId: string) =>
    router.replace(`${path}?${new URLSearchParams({ paymentId })}`),
  )
  const { busy, save } = useSave({
    toastText: (error) => getErrorMessage(error),
    onFailure: () => trackEvent(`payment_retry_failed_${method}`),
  })

  async function send() {
    trackEvent(`payment_retry_attempt_${method}`)
    const result = await payAgain(address, payment, intent)
    if (result.kind === 'other-payment') return openReceipt(result.paymentId)
    await onRefresh()
    // A `started` result is refreshed too, but gets no success event or toast.
    if (result.kind === 'sent-again') {
      trackEvent(`payment_retry_success_${method}`)
      toast.success(RECEIPT_COPY.sentAgain)
    }
  }

  return (
    <Button busy={busy} onClick={() => save(send)}>
      {busy ? RECEIPT_COPY.connecting : RECEIPT_COPY.payAgain}
    </Button>
  )
}
