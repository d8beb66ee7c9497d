import { useMemo, useState } from 'react'
import { errorCodeOf, isNetworkError } from '@/core/errors/app-error'
import { useRead } from '@/core/use-read'
import { isOpenWorkspacePayment, type WorkspacePayment } from '@/features/payments/workspace-payment'
import { watchPayer } from '../gateway-trip'
import { isPlatformInvoicePaid } from '../platform-invoice'
import { platformInvoicesApi } from '../platform-invoices-api'
import { type CheckoutFlow, getActivePaymentMethods, startInvoicePayment } from './start-invoice-payment'

const METHODS_COPY = {
  none: 'هیچ روش پرداخت فعالی برای این صورتحساب وجود ندارد',
  failed: 'دریافت روش‌های پرداخت ناموفق بود',
}

interface CheckoutOptions {
  flow: CheckoutFlow
  invoiceId: string | null
  workspaceId: string | null
  /** Without them the hook reads the invoice itself. */
  existingPayments?: WorkspacePayment[]
}

/** An open payment keeps its own method, whatever was chosen: a second one beside it could be paid as well. */
function openPaymentAmong(payments: WorkspacePayment[], methodId?: string) {
  const open = payments.filter(({ status }) => isOpenWorkspacePayment(status))
  return open.find(({ paymentMethodId }) => paymentMethodId === methodId) ?? open[0] ?? null
}

const CHANGED_CODES = [
  'INVOICE_NOT_PAYABLE',
  'INVALID_PAYMENT_AMOUNT',
  // These end the payment. Still taken for open, it would be started in place of whatever method is chosen next.
  'PAYMENT_METHOD_FORBIDDEN',
  'GATEWAY_INITIATE_FAILED',
  'PLATFORM_GATEWAY_NOT_CONFIGURED',
]

/** After such a failure the invoice on screen, or its payments, may no longer be the server's. */
export const mayHaveChanged = (error: unknown) =>
  isNetworkError(error) || CHANGED_CODES.includes(errorCodeOf(error) ?? '')

/** Pays one platform invoice. A null id switches it off. */
export function usePlatformInvoiceCheckout({ flow, invoiceId, workspaceId, existingPayments }: CheckoutOptions) {
  const pair = `${workspaceId ?? ''}:${invoiceId ?? ''}`
  const isEnabled = Boolean(workspaceId && invoiceId)
  const ownRead = useRead(platformInvoicesApi.getInvoice, workspaceId, existingPayments ? null : invoiceId)
  const offered = useRead(getActivePaymentMethods, workspaceId, invoiceId)
  const knownPayments = existingPayments ?? ownRead.data?.payments
  const methods = offered.status === 'loaded' ? (offered.data ?? []) : []

  const remembered = useMemo(() => ({ payment: null as WorkspacePayment | null }), [pair, existingPayments])
  const [isStartingPayment, setStartingPayment] = useState(false)

  // The user's pick holds until another payment turns out to be open.
  const firstOpen = openPaymentAmong(knownPayments ?? [])
  const [pick, setPick] = useState<{ pair: string; methodId: string; despite?: string }>()
  const listed = (id?: string) => methods.find((method) => method.id === id)
  const picked = pick?.pair === pair ? listed(pick.methodId) : undefined
  const selectedMethod =
    (pick?.despite === firstOpen?.id ? picked : undefined) ??
    listed(firstOpen?.paymentMethodId) ??
    picked ??
    (methods.length === 1 ? methods[0] : undefined) ??
    null
  const selectedMethodId = selectedMethod?.id ?? ''

  async function paymentFor(ids: [workspaceId: string, invoiceId: string], paymentMethodId: string) {
    // Payments that could not be read may hold an open one.
    const payments = knownPayments ?? (await platformInvoicesApi.getInvoice(...ids)).payments
    const last = remembered.payment?.paymentMethodId === paymentMethodId ? remembered.payment : null
    return (
      openPaymentAmong(payments, paymentMethodId) ??
      last ??
      (await platformInvoicesApi.createPayment(...ids, { paymentMethodId }))
    )
  }

  /** Null when the payer is back from the gateway or nothing was started; else the invoice, paid or not. */
  async function startCheckout(methodId = selectedMethodId) {
    if (!workspaceId || !invoiceId || !methodId) return null
    const isPayerThere = watchPayer(workspaceId)
    setStartingPayment(true)
    try {
      remembered.payment = await paymentFor([workspaceId, invoiceId], methodId)
      const paymentId = remembered.payment.id
      const result = await startInvoicePayment({ flow, workspaceId, invoiceId, paymentId }, isPayerThere)
      if (typeof result === 'string') return null
      if (isPlatformInvoicePaid(result.invoice)) remembered.payment = null
      if (!existingPayments) ownRead.setData(result)
      return result
    } finally {
      setStartingPayment(false)
    }
  }

  const emptyText = offered.status === 'loaded' && methods.length === 0 ? METHODS_COPY.none : null
  return {
    methods,
    selectedMethod,
    selectedMethodId,
    setSelectedMethodId: (methodId: string) => setPick({ pair, methodId, despite: firstOpen?.id }),
    /** Also while the invoice's payments are read: an open one decides the method. */
    isLoadingMethods: isEnabled && (offered.status === 'loading' || (!knownPayments && ownRead.status === 'loading')),
    methodsError: offered.status === 'failed' ? METHODS_COPY.failed : emptyText,
    haveMethodsFailed: offered.status === 'failed',
    refreshMethods: offered.reload,
    isStartingPayment,
    startCheckout,
    openPayment: openPaymentAmong(knownPayments ?? [], selectedMethodId || remembered.payment?.paymentMethodId),
    /** Paused when the caller brings the payments. */
    invoiceRead: ownRead,
  }
}

export type PlatformInvoiceCheckout = ReturnType<typeof usePlatformInvoiceCheckout>
