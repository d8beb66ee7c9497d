/*
 * Answers the requests around paying a workspace's invoices: which methods a member may pick,
 * creating a payment, starting it, reading it back and summing up the list. Creating and starting
 * are separate requests, so a client posts the payment first and then starts it by id. Both the
 * start route and the retry route go through `start`, which turns a gateway session into the
 * address to send the payer to. The handlers look up, check and shape, and leave the bookkeeping
 * to `createPayment` and `startPayment`. Answers come in two shapes, and the older one is mapped
 * from the newer.
 */
import { z } from 'zod'
import { mapWorkspacePaymentToLegacy } from '@/features/billing/legacy-payment'
import { isOfflineSettlementPaymentMethod } from '@/features/payments/payment-method'
import {
  PAYMENT_NOTE_MAX,
  PAYMENT_REFERENCE_MAX,
  type PaymentStart,
  type PaymentStartBody,
} from '@/features/payments/workspace-payment'
import { actOf } from '../books/act'
import { checkoutUrlOf } from '../books/gateway'
import { createPayment, startPayment } from '../books/payments'
import { ok, paginate, refuse } from '../platform/answers'
import { pageFields } from '../platform/input'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { invoices } from '../records/invoices'
import { type PaymentMethod, paymentMethodAnswer, paymentMethods, paymentMethodsOf } from '../records/payment-methods'
import { type Payment, payments } from '../records/payments'
import { payRequestCommand } from './customer-commands'
import { paymentAnswer } from './money-answers'

const PAYMENTS_COPY = { notFailed: 'فقط پرداختی که انجام نشده دوباره پرداخت می‌شود.' }

/**
 * `z.number()` does not coerce, so the amount must arrive as a JSON number; "5000" in quotes is
 * refused.
 */
const createBody = z.object({ invoiceWorkspaceId: z.string(), paymentMethodId: z.string(), amount: z.number() })

/**
 * Trimming comes before the length check, so spaces at the ends do not count towards the limits.
 * `partial` makes each field optional, and `{}` is a valid body.
 */
const startBody = z
  .object({
    referenceNumber: z.string().trim().max(PAYMENT_REFERENCE_MAX),
    note: z.string().trim().max(PAYMENT_NOTE_MAX),
    returnUrl: z.string().max(2000),
  })
  .partial()

/**
 * Built on the current answer, not on the record, so a change in `paymentAnswer` reaches the older
 * shape too.
 */
const legacyAnswer = (store: Store, payment: Stored<Payment>) =>
  mapWorkspacePaymentToLegacy(paymentAnswer(store, payment))

/** Methods in person are listed for everybody: the screen needs them to say that they are the owner's. */
const isOfferedTo = ({ member }: WorkspaceContext, method: PaymentMethod) =>
  method.isActive &&
  (member.role === 'owner' ||
    method.checkoutVisibility !== 'WORKSPACE_OWNER' ||
    isOfflineSettlementPaymentMethod(method))

/**
 * The answer uses the payment that `startPayment` hands back, not `due`. Without a session there
 * is no checkout address, so callers must cope with an empty `checkoutUrl`.
 */
function start(context: WorkspaceContext, due: Stored<Payment>, details: PaymentStartBody): PaymentStart {
  const { payment, session } = startPayment(actOf(context), due, details)
  return {
    payment: paymentAnswer(context.store, payment),
    checkoutUrl: session && checkoutUrlOf(context.settings, session),
  }
}

export const paymentsArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/checkout/payment-methods', { need: 'member' }, (context) => {
      // An active method marked WORKSPACE_OWNER is dropped for other members unless it is settled
      // offline; an inactive one is dropped for the owner as well.
      const offered = paymentMethodsOf(context.store, context.workspace.id).filter((method) =>
        isOfferedTo(context, method),
      )
      // `configuration` has to follow the spread to override it. JSON leaves out undefined keys,
      // so the gateway settings never reach the client.
      return ok({
        paymentMethods: offered.map((method) => ({ ...paymentMethodAnswer(method), configuration: undefined })),
      })
    }),

    route('POST /workspace/:workspaceId/payments', { need: 'member', keyed: true, body: createBody }, (context) => {
      const { store, body, find } = context
      // Both ids come from the body, so they are looked up by hand here; routes with a `record`
      // option get theirs from the path.
      const [invoice, method] = [find(invoices, body.invoiceWorkspaceId), find(paymentMethods, body.paymentMethodId)]
      return ok({ payment: paymentAnswer(store, createPayment(actOf(context), invoice, method, body.amount)) })
    }),

    route('GET /workspace/:workspaceId/payments/:id', { need: 'member', record: payments }, ({ store, record }) =>
      ok({ payment: paymentAnswer(store, record), transactions: record.transactions }),
    ),

    route(
      'POST /workspace/:workspaceId/payments/:id/start',
      { need: 'member', record: payments, body: startBody },
      (context) => ok(start(context, context.record, context.body)),
    ),

    // The same records in the older shape, which the receipt falls back to.
    route('GET /payments/:id', { need: 'member', record: payments }, ({ store, record }) =>
      ok({ payment: legacyAnswer(store, record) }),
    ),

    route('POST /payments/retry/:id', { need: 'member', keyed: true, record: payments }, (context) => {
      const { record, settings } = context
      // Any status but FAILED ends here, before `start` can touch the payment.
      if (record.status !== 'FAILED') refuse(409, 'PAYMENT_NOT_FAILED', PAYMENTS_COPY.notFailed)
      // This route takes no body, so the return address is built from the server's own origin.
      const { checkoutUrl } = start(context, record, { returnUrl: `${settings.origin}/payment/return` })
      return ok({ redirectUrl: checkoutUrl, paymentId: record.id })
    }),

    route(
      'GET /payments/workspace/:workspaceId',
      { need: 'member', query: z.object(pageFields(20)) },
      ({ store, workspace, query }) => {
        // Reversed before the pages are cut: with 45 records and 20 to a page, the first page
        // holds the 45th down to the 26th. Reversing afterwards would only flip each page.
        const { items, pagination } = paginate(store.list(payments, { workspaceId: workspace.id }).reverse(), query)
        return ok({ payments: items.map((payment) => legacyAnswer(store, payment)), ...pagination })
      },
    ),

    route('GET /payments/workspace/:workspaceId/stats', { need: 'member' }, ({ store, workspace }) => {
      // `total` counts every status, the other two figures only SUCCESS. Payments of 100 paid, 200
      // failed and 300 paid give 3, 2 and 400.
      const all = store.list(payments, { workspaceId: workspace.id })
      const paid = all.filter(({ status }) => status === 'SUCCESS')
      const successfulAmount = paid.reduce((sum, { amount }) => sum + amount, 0)
      return ok({ total: all.length, successful: paid.length, successfulAmount })
    }),
  ],
  commands: [payRequestCommand],
}
