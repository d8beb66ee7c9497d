/*
 * Shows one invoice with its amounts and details, and offers payment and voiding where its status
 * allows them. The page component reads the invoice live, sets the header and picks between error,
 * skeleton and view; the view holds no copy of the invoice, only whether the void dialog is open.
 * A voided invoice is handed back up into the data of the read, and the view is drawn again from
 * there.
 */
import { useState } from 'react'
import { Link, useRouteParams } from '@/core/router'
import { useLiveRead, useRefreshOnReturn } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { formatCustomerName } from '@/features/customers/customer'
import { VISITS } from '@/features/orders/visit-sources'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { Amount } from '@/kit/format/amount'
import { usePageHeader } from '@/shell/base/page-header-store'
import { type Invoice, isInvoicePayable, isInvoiceVoidable } from '../invoice'
import { InvoiceKindBadge, InvoiceStatusBadge } from '../invoice-badges'
import { recordPaymentPath } from '../invoice-paths'
import { invoicesApi } from '../invoices-api'
import { INVOICES_COPY } from '../invoices-copy'
import { VoidInvoiceDialog } from '../void-invoice-dialog'
import { DETAIL_COPY } from './detail-copy'
import { InvoiceAmounts, InvoiceDetails } from './invoice-facts'

export function InvoiceDetailPage() {
  const { invoiceId } = useRouteParams<{ invoiceId: string }>()
  const workspaceId = useWorkspaceId()
  // An empty route parameter is turned into null, and the missing id is then reported as a failure
  // below.
  const read = useLiveRead(VISITS, invoicesApi.getInvoice, workspaceId, invoiceId || null)
  const { status, data: invoice, reload, setData } = read
  useRefreshOnReturn(read)
  // The header is set before the early returns because hooks must run on every render. Until the
  // invoice has loaded, the title is made without a number.
  usePageHeader({ title: INVOICES_COPY.numbered(invoice?.invoiceNumber) })

  // A missing id counts as a failure: without an invoice to wait for, the page would otherwise
  // stay on the skeleton. A failed read also takes precedence over an invoice that is still held.
  if (!workspaceId || !invoiceId || status === 'failed') {
    return <ErrorState title={DETAIL_COPY.failed} body={INVOICES_COPY.failedHint} onRetry={reload} />
  }
  if (!invoice) return <DetailSkeleton />
  // Storing the voided invoice as the data of the read updates the badge and both actions at once,
  // without another request.
  return <InvoiceView invoice={invoice} onVoided={setData} />
}

/**
 * The blocks mirror the amount at the top and the two sections under it. They say nothing to a
 * screen reader, so the wrapper carries the loading label.
 */
function DetailSkeleton() {
  return (
    <div role="status" aria-busy aria-label={DETAIL_COPY.loading} className="flex flex-col gap-6 pt-2">
      <Skeleton className="mx-auto h-28 w-48" />
      <Skeleton className="h-36 rounded-card" />
      <Skeleton className="h-24 rounded-card" />
    </div>
  )
}

/**
 * Voiding and paying are decided separately from the status, so either action can be missing
 * without the other. The dialog is mounted outside both conditions: voiding can remove the button
 * that opened it, and the dialog must outlive that to finish and close.
 */
function InvoiceView({ invoice, onVoided }: { invoice: Invoice; onVoided: (voided: Invoice) => void }) {
  const [isVoiding, setVoiding] = useState(false)
  // An invoice may come without a customer, in which case the name line is left out.
  const { status, customer } = invoice
  return (
    <>
      <div className="flex flex-col gap-6">
        <section className="flex flex-col items-center gap-1 pt-2 text-center">
          <div className="flex gap-2 pb-1">
            <InvoiceStatusBadge status={status} />
            <InvoiceKindBadge invoice={invoice} />
          </div>
          <Amount value={invoice.totalAmount} size="hero" />
          {customer && (
            <p dir="auto" className="wrap-anywhere text-body text-ink-2">
              {formatCustomerName(customer.firstName, customer.lastName)}
            </p>
          )}
        </section>
        <InvoiceAmounts invoice={invoice} />
        <InvoiceDetails invoice={invoice} />
        {isInvoiceVoidable(status) && (
          <Button variant="text" className="self-center text-danger" onClick={() => setVoiding(true)}>
            {DETAIL_COPY.void}
          </Button>
        )}
      </div>
      {isInvoicePayable(status) && (
        <StickyFormActions>
          <Button asChild size="lg" className="max-lg:flex-1">
            <Link href={recordPaymentPath(invoice.id)}>{INVOICES_COPY.recordPayment}</Link>
          </Button>
        </StickyFormActions>
      )}
      <VoidInvoiceDialog open={isVoiding} onOpenChange={setVoiding} invoice={invoice} onSuccess={onVoided} />
    </>
  )
}
