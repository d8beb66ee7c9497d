/*
 * Takes an invoice id from the address, reads that invoice together with the payment methods on
 * offer, and decides whether a payment can be recorded. The checks run in a fixed order: missing
 * id, missing workspace or failed read, loading, invoice not payable, no usable method, and last
 * the form. The viewer's role is settled during the read, so the form receives only methods that
 * this person may use.
 */
import { Banknote } from 'lucide-react'
import { Link, useQuery, useRouter } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useRead } from '@/core/use-read'
import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormExit } from '@/shell/base/use-form-exit'
import { isInvoicePayable } from '../invoice'
import { InvoiceStatusBadge } from '../invoice-badges'
import { INVOICES_PATH, invoicePath } from '../invoice-paths'
import { invoicesApi } from '../invoices-api'
import { INVOICES_COPY } from '../invoices-copy'
import { isOfflineSettlementPaymentMethod } from '../payment-method'
import { PAYMENT_METHODS_PATH } from '../payment-settings-paths'
import { workspacePaymentsApi } from '../workspace-payments-api'
import { PaymentForm } from './payment-form'
import { RECORD_PAYMENT_COPY as COPY } from './record-payment-copy'

/**
 * Both requests start together, and if one fails the whole read fails, so the page doesn't get an
 * invoice without its methods.
 */
async function readCheckout(workspaceId: string, invoiceId: string, isOwner: boolean) {
  const [invoice, offered] = await Promise.all([
    invoicesApi.getInvoice(workspaceId, invoiceId),
    workspacePaymentsApi.getCheckoutPaymentMethods(workspaceId, invoiceId),
  ])
  // Only an explicit false removes a method; one that comes without the flag stays on offer.
  const active = offered.filter(({ isActive }) => isActive !== false)
  const methods = active.filter((method) => isOwner || !isOfflineSettlementPaymentMethod(method))
  // Compared with the active methods, so switched-off ones don't count as hidden. With three
  // active methods, two of them offline, a non-owner gets one, and 1 < 3 gives true.
  return { invoice, methods, hasHiddenMethods: methods.length < active.length }
}

export function RecordPaymentPage() {
  const router = useRouter()
  // An empty id in the address is treated like a missing one.
  const invoiceId = useQuery().get('id') || null
  const workspaceId = useWorkspaceId()
  const { isOwner } = useWorkspacePermissions()
  const { status, data: checkout, reload, refresh } = useRead(readCheckout, workspaceId, invoiceId, isOwner)
  const exit = useFormExit(invoiceId ? invoicePath(invoiceId) : INVOICES_PATH)
  const leave = () => exit()
  usePageHeader({ title: INVOICES_COPY.recordPayment })

  if (!invoiceId) {
    // There is nothing to read again without an id, so the retry button goes to the invoice list
    // instead, replacing this address in the history.
    return <ErrorState title={COPY.noInvoice} body={COPY.noInvoiceHint} onRetry={() => router.replace(INVOICES_PATH)} />
  }
  // Must stand before the skeleton, or a failed read without data would look like endless loading.
  if (!workspaceId || status === 'failed') {
    return <ErrorState title={COPY.failed} body={INVOICES_COPY.failedHint} onRetry={reload} />
  }
  if (!checkout) return <FormSkeleton label={COPY.loading} />
  if (!isInvoicePayable(checkout.invoice.status)) {
    return (
      <div className="flex flex-col items-center gap-4 py-10 text-center">
        {/* Who comes back to a payment whose answer was lost sees that it has arrived. */}
        <InvoiceStatusBadge status={checkout.invoice.status} />
        <p className="text-body text-ink-2">{COPY.notPayable}</p>
        <Button variant="neutral" onClick={leave}>
          {COPY.back}
        </Button>
      </div>
    )
  }
  // An empty list with hidden methods means that only the owner can record this payment; otherwise
  // the workspace has no active method at all.
  if (checkout.methods.length === 0) return <NoMethods areOwners={checkout.hasHiddenMethods} />
  // The key remounts the form when the invoice changes, so nothing typed for one invoice carries
  // over to another.
  return <PaymentForm key={checkout.invoice.id} workspaceId={workspaceId} {...checkout} refresh={refresh} />
}

function NoMethods({ areOwners }: { areOwners: boolean }) {
  const notice = areOwners
    ? { title: COPY.ownerOnly, description: PERMISSION_COPY.manualPaymentsByOwner }
    : {
        title: COPY.noMethods,
        description: COPY.noMethodsHint,
        action: (
          <Button asChild>
            <Link href={PAYMENT_METHODS_PATH}>{COPY.addMethod}</Link>
          </Button>
        ),
      }
  return <AppEmptyState size="compact" icon={Banknote} {...notice} />
}
