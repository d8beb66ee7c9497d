/*
 * Lets a workspace see, cancel and pay the invoices that the platform issues to it, and gives two
 * commands that play the platform's side. A payment is created on an invoice, started to get a
 * checkout address, and then read back by id; a bank transfer is instead settled by a command. The
 * handlers turn stored records into wire answers, with instants as text, and hand state changes on
 * invoices and payments to the books functions. Payments here live in their own `platformPayments`
 * and `platformMethods` collections but share the `Payment` type and `paymentFields` with the
 * workspace's own.
 */
import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import type { PlatformInvoice as InvoiceAnswer } from '@/features/billing/platform-invoice'
import type { PaymentMethod } from '@/features/payments/payment-method'
import type { PaymentStart, WorkspacePayment } from '@/features/payments/workspace-payment'
import { actOf, systemAct } from '../books/act'
import { checkoutUrlOf } from '../books/gateway'
import { cancelPlatformInvoice, isAwaitedTransfer } from '../books/platform-invoices'
import {
  createPlatformPayment,
  requireVerifiable,
  settleTransfer,
  startPlatformPayment,
} from '../books/platform-payments'
import { failure, ok, PLATFORM_COPY, paginate, refuse } from '../platform/answers'
import { moneyField, pageFields } from '../platform/input'
import { type Area, command, route, type WorkspaceContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import type { Payment } from '../records/payments'
import {
  amountDueOf,
  PLATFORM_METHOD_STATES,
  type PlatformInvoice,
  platformInvoices,
  platformMethods,
  platformPayments,
} from '../records/platform-invoices'
import { paymentFields } from './money-answers'
import { wireOrNull } from './wire-times'

const INVOICES = '/workspace/:workspaceId/platform-invoices'

const PLATFORM_INVOICES_COPY = { noTransfer: 'واریزی در انتظار بررسی نیست.' }

/**
 * `buys` and `updatedAt` are taken out so that the spread cannot leak them into the answer. What
 * was bought is told as a list with a single item, which borrows the invoice's id and shows the
 * subtotal, not the amount due.
 */
function invoiceAnswer(invoice: Stored<PlatformInvoice>): InvoiceAnswer {
  const { buys, title, description, createdAt, updatedAt: _, ...fields } = invoice
  const { itemType } = buys
  // The spread comes first because `paidAt` and `settledAt` are in it as stored and must be
  // overridden by their wire form. A cancelled invoice owes nothing, whatever `amountDueOf` would
  // work out from its sums.
  return {
    ...fields,
    itemType,
    items: [{ id: invoice.id, itemType, title, description, totalAmount: invoice.subtotalAmount }],
    remainingAmount: invoice.status === 'CANCELLED' ? 0 : amountDueOf(invoice),
    issuedAt: instantToWire(createdAt),
    createdAt: instantToWire(createdAt),
    paidAt: wireOrNull(invoice.paidAt),
    settledAt: wireOrNull(invoice.settledAt),
  }
}

/**
 * The method is read from the store for each answer, so a change to it shows on older payments as
 * well.
 */
const paymentAnswer = (store: Store, payment: Stored<Payment>): WorkspacePayment => ({
  ...paymentFields(payment, store.linked(platformMethods, payment.paymentMethodId)),
  invoicePlatformId: payment.invoiceId,
})

const onePayment = (store: Store, payment: Stored<Payment>) =>
  ok({ payment: paymentAnswer(store, payment), transactions: payment.transactions })

/**
 * The route checks only the invoice in the path, so the payment must be matched to it here. A
 * payment of invoice A asked for under invoice B gets the same 404 text as one that is not there.
 * Use this rather than a bare `find` in any route with a `paymentId`.
 */
function paymentOf({ find, params }: WorkspaceContext & { params: { id: string; paymentId: string } }) {
  const payment = find(platformPayments, params.paymentId)
  return payment.invoiceId === params.id ? payment : refuse(404, 'PAYMENT_NOT_FOUND', PLATFORM_COPY.notFound)
}

/**
 * Both filters are optional and combine: a status and an item type together must both fit.
 */
const listQuery = z.object({
  ...pageFields(20),
  status: z.enum(['ISSUED', 'PARTIAL_PAID', 'PAID', 'SETTLED', 'CANCELLED']).optional(),
  itemType: z.enum(['SUBSCRIPTION', 'WALLET_TOP_UP']).optional(),
})

/** Who asks for the paid invoices means the settled ones too. */
const fits = (invoice: PlatformInvoice, { status, itemType }: z.output<typeof listQuery>) =>
  (!itemType || invoice.buys.itemType === itemType) &&
  (!status || invoice.status === status || (status === 'PAID' && invoice.status === 'SETTLED'))

export const settleTransferCommand = command(
  'settle-transfer',
  {
    about: "The platform's staff check the newest transfer for one of its invoices.",
    input: z.object({ amount: moneyField.optional().describe('Toman that arrived: all by default, 0 for none.') }),
  },
  ({ store, now, workspace, input }) => {
    // `findLast` picks the newest of the awaited transfers; older ones stay as they are, and
    // running the command again takes the next if it is still awaited.
    const awaited = store
      .list(platformPayments, { workspaceId: workspace.id })
      .findLast((one) => isAwaitedTransfer(store, one))
    // `refuse` does not return, which is why `awaited` is known to be there below.
    if (!awaited) refuse(409, 'PAYMENT_NOT_FOUND', PLATFORM_INVOICES_COPY.noTransfer)
    // The amount is passed on untouched, because leaving it out and giving 0 mean opposite things.
    // A fallback such as `||` would turn "none arrived" into "all arrived". The act is the
    // system's, as no member stands behind a command.
    return paymentAnswer(store, settleTransfer(systemAct(store, now), awaited, input.amount))
  },
)

/**
 * With no input it switches zarinpal on. A transfer has no provider, so it is found by null, and
 * every stored method that matches is changed. The checkout list reports any state but `off` as
 * active, so a method with a broken gateway can still be picked.
 */
export const setPlatformMethodCommand = command(
  'set-platform-method',
  {
    about: 'A way to pay the platform is switched on or off, or its gateway breaks. It holds for every business.',
    input: z.object({
      method: z.enum(['zarinpal', 'digipay', 'transfer']).default('zarinpal'),
      state: z.enum(PLATFORM_METHOD_STATES).default('on'),
    }),
  },
  ({ store, input: { method, state } }) =>
    store
      .list(platformMethods, { provider: method === 'transfer' ? null : method })
      .map((stored) => store.put(platformMethods, { ...stored, state })),
)

/**
 * `as const` keeps 'member' a literal type, so the object still fits the route options when it is
 * spread with a body.
 */
const OF_INVOICE = { need: 'member', record: platformInvoices } as const

export const platformInvoicesArea: Area = {
  routes: [
    route(`GET ${INVOICES}`, { need: 'member', query: listQuery }, ({ store, workspace, query }) => {
      // Filtered before paging, so the pages and their totals cover only the invoices that fit.
      // The list is turned round first to put the latest on page one.
      const found = store.list(platformInvoices, { workspaceId: workspace.id }).filter((one) => fits(one, query))
      const { items, pagination } = paginate(found.toReversed(), query)
      return ok({ invoices: items.map(invoiceAnswer), pagination })
    }),

    route(`GET ${INVOICES}/:id`, OF_INVOICE, ({ store, record }) => {
      const payments = store.list(platformPayments, { invoiceId: record.id }).toReversed()
      return ok({ invoice: invoiceAnswer(record), payments: payments.map((one) => paymentAnswer(store, one)) })
    }),

    route(`POST ${INVOICES}/:id/cancel`, OF_INVOICE, (context) =>
      ok({ invoice: invoiceAnswer(cancelPlatformInvoice(actOf(context), context.record)) }),
    ),

    route(`GET ${INVOICES}/:id/checkout/payment-methods`, OF_INVOICE, ({ store }) =>
      ok({
        paymentMethods: store.list(platformMethods).map(
          ({ id, name, type, provider, state }, sortOrder): PaymentMethod => ({
            id,
            name,
            type,
            provider,
            sortOrder,
            checkoutVisibility: 'PUBLIC',
            isActive: state !== 'off',
          }),
        ),
      }),
    ),

    route(
      `POST ${INVOICES}/:id/payments`,
      { ...OF_INVOICE, body: z.object({ paymentMethodId: z.string() }) },
      (context) =>
        onePayment(context.store, createPlatformPayment(actOf(context), context.record, context.body.paymentMethodId)),
    ),

    route(`GET ${INVOICES}/:id/payments/:paymentId`, OF_INVOICE, (context) => {
      // The payment is tied to its invoice before anything else, and `requireVerifiable` runs
      // ahead of the answer because its result is not used: it can only stop the request.
      const payment = paymentOf(context)
      requireVerifiable(context.store, payment)
      return onePayment(context.store, payment)
    }),

    route(
      `POST ${INVOICES}/:id/payments/:paymentId/start`,
      { ...OF_INVOICE, body: z.object({ returnUrl: z.string().max(2000) }) },
      (context) => {
        const { store, settings, body } = context
        // `paymentOf` is evaluated before the start, so a payment of another invoice is refused
        // without being started.
        const { payment, session, fault } = startPlatformPayment(actOf(context), paymentOf(context), body.returnUrl)
        // A fault comes back as a value, not as an exception, so it has to be checked before the
        // session is used. Its code and message go to the client as they are.
        if (fault) return failure(422, fault.code, fault.message)
        const checkoutUrl = session && checkoutUrlOf(settings, session)
        return ok({ payment: paymentAnswer(store, payment), checkoutUrl } satisfies PaymentStart)
      },
    ),
  ],
  commands: [settleTransferCommand, setPlatformMethodCommand],
}
