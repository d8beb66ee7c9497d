import { sleep } from '@/core/sleep'
import type { WorkspacePayment } from '@/features/payments/workspace-payment'
import { isPlatformInvoicePaid, type PlatformInvoice } from '../platform-invoice'

const MAX_ATTEMPTS = 24
const AFTER_FAILURE_MS = 3000

/** "open": the bank has not answered. "unread": the last attempt did not reach the server. */
export type PaymentResult = { kind: 'paid'; invoice: PlatformInvoice } | { kind: 'failed' | 'open' | 'unread' }

interface Poll {
  ask(): Promise<{ payment: WorkspacePayment; invoice: PlatformInvoice }>
  /** The gateway's word in the address. It loses against a paid invoice. */
  isReportedFailed: boolean
  signal: AbortSignal
}

/** Asks until a payment that came back from the gateway has a result. Null once the signal has stopped it. */
export async function awaitPaymentResult({ ask, isReportedFailed, signal }: Poll): Promise<PaymentResult | null> {
  for (let attempts = 1; !signal.aborted; attempts++) {
    const answer = await ask().catch(() => null)
    if (signal.aborted) break
    if (answer) {
      const { payment, invoice } = answer
      if (isPlatformInvoicePaid(invoice)) return { kind: 'paid', invoice }
      if (isReportedFailed || payment.status === 'FAILED' || payment.status === 'CANCELLED') return { kind: 'failed' }
    }
    if (attempts === MAX_ATTEMPTS) return { kind: answer ? 'open' : 'unread' }
    await sleep(answer ? Math.min(2000 + 500 * attempts, 5000) : AFTER_FAILURE_MS, signal)
  }
  return null
}
