import { isPlatformInvoicePayable } from '@/features/payments/invoice'
import { isOnlineGatewayPaymentMethod } from '@/features/payments/payment-method'
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import type { GatewaySession } from '../records/gateway-sessions'
import type { Payment } from '../records/payments'
import {
  amountDueOf,
  type PlatformInvoice,
  platformInvoices,
  platformMethods,
  platformPayments,
} from '../records/platform-invoices'
import type { Act } from './act'
import { openGatewaySession, type TakeVerdict } from './gateway'
import { isLatestAttempt, newPayment, PAYMENTS_COPY, withAttempt, withReference } from './payments'
import { isAwaitedTransfer, receivePlatformPayment, withdrawOpenPayments } from './platform-invoices'

const PLATFORM_PAYMENTS_COPY = {
  payee: 'ورلا',
  notConfigured: 'درگاه پرداخت آماده نیست. با پشتیبانی تماس بگیرید.',
  notVerified: 'نتیجهٔ پرداخت از درگاه دریافت نشد.',
  transferMissing: 'واریزی به حساب نرسید.',
}

const METHOD_FAULTS = {
  off: { code: 'PAYMENT_METHOD_FORBIDDEN', message: PAYMENTS_COPY.forbiddenMethod },
  unconfigured: { code: 'PLATFORM_GATEWAY_NOT_CONFIGURED', message: PLATFORM_PAYMENTS_COPY.notConfigured },
  unreachable: { code: 'GATEWAY_INITIATE_FAILED', message: PAYMENTS_COPY.noGateway },
}

function requireMethod(store: Store, id: string) {
  const method = store.get(platformMethods, id)
  if (!method || method.state === 'off') refuse(422, METHOD_FAULTS.off.code, METHOD_FAULTS.off.message)
  return method
}

function requireDue(invoice: PlatformInvoice, amount: number) {
  if (!isPlatformInvoicePayable(invoice.status)) refuse(409, 'INVOICE_NOT_PAYABLE', PAYMENTS_COPY.notPayable)
  if (amount > amountDueOf(invoice)) refuse(422, 'INVALID_PAYMENT_AMOUNT', PAYMENTS_COPY.badAmount)
}

const fail = (store: Store, payment: Stored<Payment>, failedReason: string) =>
  store.put(platformPayments, { ...payment, status: 'FAILED', failedReason })

/** For all that is due. It has no effect until it is started. */
export function createPlatformPayment(act: Act, invoice: Stored<PlatformInvoice>, methodId: string) {
  const amount = amountDueOf(invoice)
  requireDue(invoice, amount)
  return act.store.put(platformPayments, newPayment(act, invoice, requireMethod(act.store, methodId).id, amount))
}

interface Start {
  payment: Stored<Payment>
  session?: Stored<GatewaySession>
  /** Why its method did not take it. */
  fault?: { code: string; message: string }
}

/** A gateway's payment gets a session; a transfer waits for the platform's staff. A paid one stays as it is. */
export function startPlatformPayment(act: Act, payment: Stored<Payment>, returnUrl: string): Start {
  const { store } = act
  if (payment.status === 'SUCCESS') return { payment }
  const invoice = store.linked(platformInvoices, payment.invoiceId)
  requireDue(invoice, payment.amount)
  // Its money may be on the way: only the platform's staff end it.
  if (isAwaitedTransfer(store, payment)) return { payment }
  const method = store.linked(platformMethods, payment.paymentMethodId)
  // Left open, it would be taken up again in place of a method that works.
  if (method.state !== 'on') {
    const fault = METHOD_FAULTS[method.state]
    return { payment: fail(store, payment, fault.message), fault }
  }

  withdrawOpenPayments(store, invoice.id, (other) => other.id === payment.id || isAwaitedTransfer(store, other))
  if (!isOnlineGatewayPaymentMethod(method))
    return { payment: store.put(platformPayments, { ...payment, status: 'PROCESSING', failedReason: null }) }

  const session = openGatewaySession(act, {
    workspaceId: payment.workspaceId,
    purpose: 'platformInvoice',
    paymentId: payment.id,
    payee: PLATFORM_PAYMENTS_COPY.payee,
    description: invoice.title,
    amount: payment.amount,
    returnUrl,
  })
  return { payment: store.put(platformPayments, withAttempt(payment, session)), session }
}

/** What became of a payment that is at the bank, only its gateway can say. */
export function requireVerifiable(store: Store, { status, paymentMethodId }: Payment) {
  if (status === 'PROCESSING' && store.linked(platformMethods, paymentMethodId).state === 'unreachable')
    refuse(422, 'GATEWAY_VERIFY_FAILED', PLATFORM_PAYMENTS_COPY.notVerified)
}

// An invoice that is paid or cancelled has no open payment left, so an attempt that still counts is still due.
export const takePlatformVerdict: TakeVerdict = (act, session) => {
  const payment = act.store.linked(platformPayments, session.paymentId)
  if (!isLatestAttempt(payment, session)) return false
  if (session.status === 'paid') receivePlatformPayment(act, withReference(payment, session))
  else fail(act.store, payment, PAYMENTS_COPY.refusedByBank)
  return session.status === 'paid'
}

/** The platform's staff say how much of a transfer arrived; nothing fails it. */
export function settleTransfer(act: Act, payment: Stored<Payment>, amount = payment.amount) {
  if (amount === 0) return fail(act.store, payment, PLATFORM_PAYMENTS_COPY.transferMissing)
  requireDue(act.store.linked(platformInvoices, payment.invoiceId), amount)
  return receivePlatformPayment(act, { ...payment, amount })
}
