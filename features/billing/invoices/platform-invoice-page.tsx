/*
 * Shows one platform invoice and, while its status is payable, lets it be paid. The outer
 * component makes sure that there is a workspace and an invoice id, then mounts the screen, which
 * takes its data, checkout and pay action from usePlatformInvoice. Waiting is shown ahead of
 * failure, and failure ahead of the invoice itself. The way to pay, the error of the last attempt
 * and the pay button appear and go together.
 */
import { useRouteParams } from '@/core/router'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { Button } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { Spinner } from '@/kit/feedback/spinner'
import { Amount } from '@/kit/format/amount'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import { usePageHeader } from '@/shell/base/page-header-store'
import { BILLING_COPY } from '../billing-copy'
import { getPlatformInvoiceDisplayNumber, getPlatformInvoiceItemTypeLabel } from '../platform-invoice'
import { InvoiceStatusDot } from './invoice-marks'
import { InvoiceMethod } from './invoice-method'
import { InvoiceAmounts, InvoiceDetails, InvoiceItems, InvoicePayments } from './invoice-sections'
import { INVOICE_COPY } from './invoices-copy'
import { usePlatformInvoice } from './use-platform-invoice'

/**
 * The spinner is hidden from screen readers because the text in the status element already says
 * what is awaited.
 */
function Waiting({ text }: { text: string }) {
  return (
    <div role="status" className="flex flex-col items-center gap-3 py-24 text-body text-ink-2">
      <Spinner size="xl" aria-hidden />
      {text}
    </div>
  )
}

function InvoiceScreen({ workspaceId, invoiceId }: { workspaceId: string; invoiceId: string }) {
  const { read, verifyingText, checkout, pay, isPaying, payError } = usePlatformInvoice(workspaceId, invoiceId)
  const shown = read.data?.invoice
  // Stands above the early returns because hooks must run in the same order on each render. The
  // title is undefined until the invoice is there, then its number, or what it is for when it has
  // no number.
  usePageHeader({ title: shown && (getPlatformInvoiceDisplayNumber(shown) || getPlatformInvoiceItemTypeLabel(shown)) })

  // The check on a returning payment comes first, even when the invoice is already loaded. Showing
  // the invoice at that point could offer the pay button while the result of the last payment is
  // still unknown.
  if (verifyingText || read.status === 'loading') {
    return <Waiting text={verifyingText ?? INVOICE_COPY.loading} />
  }
  // Testing data as well as the status lets the lines below use it without a null check.
  if (read.status === 'failed' || !read.data) {
    return <ErrorState title={INVOICE_COPY.loadFailedTitle} body={INVOICE_COPY.loadFailed} onRetry={read.reload} />
  }

  const { invoice, payments } = read.data
  // The pay block hangs on the status in the latest data, so it goes as soon as a read or a
  // checkout brings a status that is no longer payable. The button stays disabled until a method
  // is selected, and pay tests for the method again.
  return (
    <div className="flex flex-col gap-6">
      <div className="flex flex-col items-center gap-1 pt-2">
        <p className="text-body-sm text-ink-2">{getPlatformInvoiceItemTypeLabel(invoice)}</p>
        <Amount size="hero" value={invoice.totalAmount ?? 0} />
        <InvoiceStatusDot status={invoice.status} />
      </div>
      <InvoiceDetails invoice={invoice} />
      <InvoiceAmounts invoice={invoice} />
      <InvoiceItems invoice={invoice} />
      <InvoicePayments payments={payments} />
      {isPlatformInvoicePayable(invoice.status) && (
        <>
          <InvoiceMethod checkout={checkout} />
          {payError && (
            // On a phone the button is in view wherever the page is scrolled to; why it failed is not.
            <Alert ref={bringIntoView} variant="destructive">
              {payError}
            </Alert>
          )}
          <StickyFooterSpacer className="h-16" />
          <StickyFooter>
            <Button size="lg" className="w-full" busy={isPaying} disabled={!checkout.selectedMethodId} onClick={pay}>
              {isPaying ? INVOICE_COPY.paying : INVOICE_COPY.pay}
            </Button>
          </StickyFooter>
        </>
      )}
    </div>
  )
}

export function PlatformInvoicePage() {
  const workspaceId = useWorkspaceId()
  const { invoiceId } = useRouteParams<{ invoiceId: string }>()
  // Tested out here so that the screen's hooks can count on both ids. No invoice read exists yet
  // to repeat, so the retry reloads the workspace data instead.
  if (!workspaceId || !invoiceId) {
    return (
      <ErrorState
        title={INVOICE_COPY.loadFailedTitle}
        body={BILLING_COPY.noWorkspace}
        onRetry={() => refreshGlobalData()}
      />
    )
  }
  // A change of either id must mount a new screen. The hook builds its invoice reader once, from
  // the ids of the first render, and without the key it would go on reading the old invoice.
  return <InvoiceScreen key={`${workspaceId}:${invoiceId}`} workspaceId={workspaceId} invoiceId={invoiceId} />
}
