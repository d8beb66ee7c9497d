import { useState } from 'react'
import { useQuery, useRouteParams } from '@/core/router'
import { useRead } from '@/core/use-read'
import { loadAndSelectWorkspace, refreshGlobalData } from '@/core/workspace/session-loading'
import { selectedWorkspaceId, useWorkspaceId } from '@/core/workspace/workspace-store'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { Button } from '@/kit/actions/button'
import { StickyFooter, StickyFooterSpacer } from '@/kit/chrome/sticky-footer'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { Spinner } from '@/kit/feedback/spinner'
import { Amount } from '@/kit/format/amount'
import { usePageHeader } from '@/shell/base/page-header-store'
import { BILLING_COPY } from '../billing-copy'
import { readPendingPayment } from '../pending-payment'
import { getPlatformInvoiceDisplayNumber, getPlatformInvoiceItemTypeLabel } from '../platform-invoice'
import { InvoiceStatusDot } from './invoice-marks'
import { InvoiceMethod } from './invoice-method'
import { InvoiceAmounts, InvoiceDetails, InvoiceItems, InvoicePayments } from './invoice-sections'
import { INVOICE_COPY } from './invoices-copy'
import { usePlatformInvoice } from './use-platform-invoice'

/** On a phone the button is in view wherever the page is scrolled to; why it failed is not. */
const bringIntoView = (alert: HTMLElement | null) => void alert?.scrollIntoView({ block: 'nearest' })

function Waiting({ text }: { text: string }) {
  return (
    <div role="status" className="flex flex-col items-center gap-3 py-24 text-body text-ink-2">
      <Spinner size="xl" aria-hidden />
      {text}
    </div>
  )
}

interface InvoiceScreenProps {
  workspaceId: string
  invoiceId: string
  returnedPaymentId: string | null
}

function InvoiceScreen({ workspaceId, invoiceId, returnedPaymentId }: InvoiceScreenProps) {
  const { read, verifyingText, checkout, pay, isPaying, payError } = usePlatformInvoice(
    workspaceId,
    invoiceId,
    returnedPaymentId,
  )
  const shown = read.data?.invoice
  usePageHeader({ title: shown && (getPlatformInvoiceDisplayNumber(shown) || getPlatformInvoiceItemTypeLabel(shown)) })

  if (verifyingText || read.status === 'loading') {
    return <Waiting text={verifyingText ?? INVOICE_COPY.loading} />
  }
  if (read.status === 'failed' || !read.data) {
    return <ErrorState title={INVOICE_COPY.loadFailedTitle} body={INVOICE_COPY.loadFailed} onRetry={read.reload} />
  }

  const { invoice, payments } = read.data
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

/** All tabs store one selected business: another tab may have changed it while this one was at the gateway. */
function payerLeftBehind(paymentId: string | null) {
  const pending = readPendingPayment()
  return pending?.paymentId === paymentId && pending.workspaceId !== selectedWorkspaceId() ? pending.workspaceId : null
}

export function PlatformInvoicePage() {
  const workspaceId = useWorkspaceId()
  const { invoiceId } = useRouteParams<{ invoiceId: string }>()
  const paymentId = useQuery().get('paymentId')
  const [payerId] = useState(() => payerLeftBehind(paymentId))
  const switchBack = useRead(loadAndSelectWorkspace, payerId)
  // The payment in the address is of one business; no other is asked about it.
  const [paidIn, setPaidIn] = useState(payerId ?? workspaceId)
  if (!paidIn && workspaceId) setPaidIn(workspaceId)

  if (payerId && switchBack.status === 'loading') return <Waiting text={INVOICE_COPY.loading} />
  if (switchBack.status === 'failed' && workspaceId !== payerId) {
    return (
      <ErrorState title={INVOICE_COPY.loadFailedTitle} body={INVOICE_COPY.loadFailed} onRetry={switchBack.reload} />
    )
  }
  if (!workspaceId || !invoiceId) {
    return (
      <ErrorState
        title={INVOICE_COPY.loadFailedTitle}
        body={BILLING_COPY.noWorkspace}
        onRetry={() => refreshGlobalData()}
      />
    )
  }
  return (
    <InvoiceScreen
      key={`${workspaceId}:${invoiceId}`}
      workspaceId={workspaceId}
      invoiceId={invoiceId}
      returnedPaymentId={paidIn === workspaceId ? paymentId : null}
    />
  )
}
