/*
 * Issues the platform's own invoices to workspaces, receives money on them and hands over what was
 * bought. Receipt adds the payment to the invoice and withdraws what is still open; once the total
 * is reached, a subscription term is granted or the SMS wallet is topped up. The invoice then
 * becomes SETTLED, or PAID while its term has to wait.
 */
import { isOnlineGatewayPaymentMethod } from '@/features/payments/payment-method'
import { isOpenWorkspacePayment } from '@/features/payments/workspace-payment'
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import type { Payment } from '../records/payments'
import {
  type PlatformInvoice,
  type Price,
  platformInvoices,
  platformMethods,
  platformPayments,
} from '../records/platform-invoices'
import { topUpSmsWallet } from '../records/sms-wallets'
import type { Act } from './act'
import { grantTerm } from './subscription-terms'

const FIRST_NUMBER = 100_000

const INVOICES_COPY = { hasMoney: 'برای این فاکتور پولی واریز شده است و لغو نمی‌شود.' }

export const untaxed = (amount: number): Price => ({
  subtotalAmount: amount,
  discountAmount: 0,
  taxAmount: 0,
  totalAmount: amount,
})

export function issuePlatformInvoice(
  { store, now }: Act,
  fields: Price & Pick<PlatformInvoice, 'workspaceId' | 'buys' | 'title' | 'description'> & { id?: string },
) {
  // The number is a string built from a running counter: a counter value of 7 gives "100007".
  return store.put(platformInvoices, {
    ...fields,
    invoiceNumber: String(FIRST_NUMBER + store.next('platform-invoices')),
    status: 'ISSUED',
    paidAmount: 0,
    paidAt: null,
    settledAt: null,
    createdAt: now,
  })
}

/** The business says it has sent the money, and the platform's staff have not looked yet. */
export const isAwaitedTransfer = (store: Store, { status, paymentMethodId }: Payment) =>
  status === 'PROCESSING' && !isOnlineGatewayPaymentMethod(store.linked(platformMethods, paymentMethodId))

/**
 * Counts money received and money that may be on its way. A gateway payment in progress does not
 * count.
 */
export const holdsMoney = (store: Store, { id, paidAmount }: Stored<PlatformInvoice>) =>
  paidAmount > 0 || store.list(platformPayments, { invoiceId: id }).some((one) => isAwaitedTransfer(store, one))

/**
 * Without `keep`, every open payment of the invoice is cancelled, awaited transfers included.
 * Starting a payment passes a `keep` that spares itself and those transfers.
 */
export function withdrawOpenPayments(store: Store, invoiceId: string, keep = (_: Stored<Payment>) => false) {
  for (const payment of store.list(platformPayments, { invoiceId })) {
    if (isOpenWorkspacePayment(payment.status) && !keep(payment))
      store.put(platformPayments, { ...payment, status: 'CANCELLED' })
  }
}

export function cancelPlatformInvoice({ store }: Act, invoice: Stored<PlatformInvoice>) {
  // Must come before the withdrawal, which could cancel the very transfers this looks for.
  if (holdsMoney(store, invoice)) refuse(409, 'INVOICE_NOT_CANCELLABLE', INVOICES_COPY.hasMoney)
  withdrawOpenPayments(store, invoice.id)
  return store.put(platformInvoices, { ...invoice, status: 'CANCELLED' })
}

/** False when what was bought has to wait for its turn. */
function deliver(act: Act, invoice: Stored<PlatformInvoice>) {
  const { id, workspaceId, buys } = invoice
  if (buys.itemType === 'SUBSCRIPTION') return grantTerm(act, workspaceId, buys, invoice, id).status === 'active'
  // Adds the subtotal, not the total: with 500,000 plus 50,000 tax the wallet gains 500,000.
  topUpSmsWallet(act.store, workspaceId, invoice.subtotalAmount)
  return true
}

/** The money has arrived. Every way of paying the platform ends here. */
export function receivePlatformPayment(act: Act, due: Stored<Payment>) {
  const { store, now } = act
  // Stored as SUCCESS first, so it is no longer open when the others are withdrawn.
  const payment = store.put(platformPayments, { ...due, status: 'SUCCESS', failedReason: null, paidAt: now })
  const before = store.linked(platformInvoices, payment.invoiceId)
  const invoice = { ...before, paidAmount: before.paidAmount + payment.amount }
  // They were made for an amount that is no longer due.
  withdrawOpenPayments(store, invoice.id)
  // Nothing is delivered on part payment. For a total of 900,000, a first 600,000 gives
  // PARTIAL_PAID, and a further 300,000 reaches the total and calls `deliver`.
  if (invoice.paidAmount < invoice.totalAmount) store.put(platformInvoices, { ...invoice, status: 'PARTIAL_PAID' })
  else if (deliver(act, invoice))
    store.put(platformInvoices, { ...invoice, status: 'SETTLED', paidAt: now, settledAt: now })
  else store.put(platformInvoices, { ...invoice, status: 'PAID', paidAt: now })
  return payment
}
