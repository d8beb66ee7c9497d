import { createIntent } from '@/core/api/intent'
import { toEnglishDigits } from '@/core/digits'
import type { AmountValue } from '@/kit/format/numbers'
import { isOfflineSettlementPaymentMethod, isOnlineGatewayPaymentMethod, type PaymentMethod } from '../payment-method'
import { workspacePaymentsApi } from '../workspace-payments-api'

export interface PaymentEntry {
  method: Pick<PaymentMethod, 'id' | 'type'>
  amount: number
  referenceNumber: string
  note: string
}

export type RecordOutcome =
  | { kind: 'recorded' | 'requested' | 'needs-checkout' }
  /** An attempt that seemed to fail had arrived after all; the changed entry was not sent. */
  | { kind: 'earlier-recorded'; amount: AmountValue }

/** The two fields are shown for payments in person only, but keep their text when the method changes. */
const detailsOf = ({ method, referenceNumber, note }: PaymentEntry) =>
  isOfflineSettlementPaymentMethod(method)
    ? { referenceNumber: toEnglishDigits(referenceNumber.trim()) || undefined, note: note.trim() || undefined }
    : {}

/**
 * Records one payment on an invoice, however many attempts that takes. A payment is created and then started, and
 * the answer to either may be lost: the create repeats its key, and the created payment is remembered for the start.
 */
export function createPaymentRecorder(workspaceId: string, invoiceId: string) {
  const intent = createIntent({ ofMany: true })
  let remembered: { id: string; signature: string } | null = null

  async function attempt(entry: PaymentEntry): Promise<RecordOutcome> {
    const { method, amount } = entry
    const signature = `${method.id}:${amount}`

    if (remembered && remembered.signature !== signature) {
      const earlier = await workspacePaymentsApi.getPayment(workspaceId, remembered.id)
      if (earlier.status === 'SUCCESS') return { kind: 'earlier-recorded', amount: earlier.amount }
    }
    if (remembered?.signature !== signature) {
      const body = { invoiceWorkspaceId: invoiceId, paymentMethodId: method.id, amount }
      const { id } = await intent.send(body, (idempotencyKey) =>
        workspacePaymentsApi.createPayment(workspaceId, body, { idempotencyKey }),
      )
      remembered = { id, signature }
    }
    if (isOnlineGatewayPaymentMethod(method)) return { kind: 'requested' }

    const { checkoutUrl } = await workspacePaymentsApi.startPayment(workspaceId, remembered.id, detailsOf(entry))
    return { kind: checkoutUrl ? 'needs-checkout' : 'recorded' }
  }

  return async function record(entry: PaymentEntry) {
    const outcome = await attempt(entry)
    if (outcome.kind !== 'needs-checkout') remembered = null
    return outcome
  }
}
