import { useEffect, useEffectEvent, useState } from 'react'
import { tabStore } from '@/core/local-store'
import { useQuery, useRouter } from '@/core/router'
import { safePanelPath } from '@/core/safe-panel-path'
import { useRead } from '@/core/use-read'
import { refreshGlobalData } from '@/core/workspace/session-loading'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import type { WorkspacePayment } from '@/features/payments/workspace-payment'
import { toast } from '@/kit/feedback/toast'
import { useFormExit } from '@/shell/base/use-form-exit'
import { useSave } from '@/shell/base/use-save'
import { BILLING_COPY } from '../billing-copy'
import { platformInvoicePath } from '../billing-paths'
import { forgetPurchaseKey, forgetUnpaidInvoice } from '../checkout/purchase-memory'
import { mayHaveChanged, usePlatformInvoiceCheckout } from '../gateway/use-platform-invoice-checkout'
import { clearPendingPayment, WALLET_PENDING_INVOICE_KEY } from '../pending-payment'
import { getPlatformInvoiceCheckoutFlow, isPlatformInvoicePaid, type PlatformInvoice } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { useSubscriptionStore } from '../subscription-store'
import { noteTopUp } from '../wallet-keys'
import { awaitPaymentResult, type PaymentResult } from './await-payment-result'
import { INVOICE_COPY } from './invoices-copy'

const NO_PAYMENTS: WorkspacePayment[] = []

const RESULT_TOASTS = {
  // In the phone app two ways back may bring the same news.
  paid: () => toast.success(INVOICE_COPY.paid, { id: 'invoice-paid' }),
  failed: () => toast.error(INVOICE_COPY.notPaid),
  open: () => toast(BILLING_COPY.resultUnknown),
  unread: () => toast.error(INVOICE_COPY.resultUnread),
} satisfies Record<PaymentResult['kind'], unknown>

/** Whoever asks while a read is under way gets its answer. */
function sharedInvoiceRead(workspaceId: string, invoiceId: string) {
  let running: ReturnType<typeof platformInvoicesApi.getInvoice> | null = null
  return () => {
    running ??= platformInvoicesApi.getInvoice(workspaceId, invoiceId).finally(() => {
      running = null
    })
    return running
  }
}

/** Lets the panel know what a paid invoice has bought. */
async function takeDelivery(workspaceId: string, invoice: PlatformInvoice) {
  if (getPlatformInvoiceCheckoutFlow(invoice) === 'wallet') {
    tabStore.set(WALLET_PENDING_INVOICE_KEY, null)
    return noteTopUp()
  }
  forgetUnpaidInvoice()
  forgetPurchaseKey()
  if (selectedWorkspaceId() !== workspaceId) return
  // The refresh never says that it failed. Only its success makes the record fresh again.
  useSubscriptionStore.getState().markStale()
  await refreshGlobalData(workspaceId)
}

/** One invoice of one workspace: its screen takes both as its key. The payment in the address is waited for. */
export function usePlatformInvoice(workspaceId: string, invoiceId: string) {
  const router = useRouter()
  const query = useQuery()
  const [readInvoice] = useState(() => sharedInvoiceRead(workspaceId, invoiceId))
  const read = useRead(readInvoice)
  const invoice = read.data?.invoice
  const checkout = usePlatformInvoiceCheckout({
    flow: invoice ? getPlatformInvoiceCheckoutFlow(invoice) : 'subscription',
    invoiceId: invoice && isPlatformInvoicePayable(invoice.status) ? invoiceId : null,
    workspaceId,
    existingPayments: read.data?.payments ?? NO_PAYMENTS,
  })

  // In the phone app the way back from the bank is a link, which finds this very page open.
  const paymentId = query.get('paymentId')
  const isReportedFailed = query.get('status') === 'failed'

  const announce = useFormExit((kind: PaymentResult['kind']) => {
    const next = kind === 'paid' && safePanelPath(query.get('next'))
    router.replace(next || `${platformInvoicePath(invoiceId)}/`)
    if (!next) RESULT_TOASTS[kind]()
  })

  async function finish(result: PaymentResult) {
    if (result.kind !== 'unread') clearPendingPayment()
    if (result.kind === 'paid') await takeDelivery(workspaceId, result.invoice)
    if (result.kind === 'failed') await read.refresh()
    announce(result.kind)
  }

  const verify = useEffectEvent(async (signal: AbortSignal) => {
    if (!paymentId) return
    const ask = async () => {
      const [payment, answer] = await Promise.all([
        platformInvoicesApi.getPayment(workspaceId, invoiceId, paymentId),
        readInvoice(),
      ])
      read.setData(answer)
      return { payment, invoice: answer.invoice }
    }
    const result = await awaitPaymentResult({ ask, isReportedFailed, signal })
    if (result) await finish(result)
  })

  useEffect(() => {
    const visit = new AbortController()
    // In development React runs an effect, undoes it and runs it again: the first run ends before it has asked.
    queueMicrotask(() => verify(visit.signal))
    return () => visit.abort()
    // The bank may send a second word on the same payment.
  }, [query])

  const {
    busy: isPaying,
    failure: payError,
    setFailure: setPayError,
    save,
  } = useSave({
    failureText: () => BILLING_COPY.startFailed,
    onFailure: (error) => mayHaveChanged(error) && void read.refresh(),
  })

  async function pay() {
    if (!checkout.selectedMethodId) return setPayError(BILLING_COPY.chooseMethod)
    await save(async () => {
      const result = await checkout.startCheckout()
      if (!result) return void read.refresh()
      read.setData(result)
      if (isPlatformInvoicePaid(result.invoice)) await finish({ kind: 'paid', invoice: result.invoice })
      else RESULT_TOASTS.open()
    })
  }

  const verifyingText = paymentId ? INVOICE_COPY[isReportedFailed ? 'verifyingFailure' : 'verifying'] : null
  return { read, verifyingText, checkout, pay, isPaying, payError }
}
