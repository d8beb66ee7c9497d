/*
 * Builds a `find` function that can be called repeatedly for one receipt and remembers, between
 * calls, a workspace in which the search failed.
 */
import { required } from '@/core/api/read-answer'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { type LegacyPayment, mapWorkspacePaymentToLegacy } from '@/features/billing/legacy-payment'
import { platformInvoicesApi } from '@/features/billing/platform-invoices-api'
import { paymentsApi } from '../payments-api'
import { PAYMENT_MISSING } from '../workspace-payment'
import { workspacePaymentsApi } from '../workspace-payments-api'
import type { ReceiptAddress } from './receipt-address'

/** Reads a receipt's payment from where its address says, else through the selected business, else by its id alone. */
export function createPaymentFinder({ paymentId, source, workspaceId, invoiceId }: ReceiptAddress) {
  let searchedInVain: string | null = null

  return async function find(): Promise<LegacyPayment> {
    // A complete address settles the source: if this read fails, the error reaches the caller and
    // no other place is tried.
    if (source === 'platform' && workspaceId && invoiceId) {
      return mapWorkspacePaymentToLegacy(await platformInvoicesApi.getPayment(workspaceId, invoiceId, paymentId))
    }
    if (source === 'workspaceInvoice' && workspaceId) {
      return mapWorkspacePaymentToLegacy(await workspacePaymentsApi.getPayment(workspaceId, paymentId))
    }
    const selectedId = selectedWorkspaceId()
    // After a failure in workspace A, later calls go straight to the read by id; once B is
    // selected, B is tried.
    if (selectedId && selectedId !== searchedInVain) {
      try {
        return mapWorkspacePaymentToLegacy(await workspacePaymentsApi.getPayment(selectedId, paymentId))
      } catch {
        // Any error counts as a search in vain, not just a missing payment, and the read by id
        // follows.
        searchedInVain = selectedId
      }
    }
    return required((await paymentsApi.getPaymentById(paymentId))?.payment, PAYMENT_MISSING)
  }
}
