/*
 * Lists, shows, issues and voids the invoices of a workspace. Both lists end in pageAnswer, which
 * cuts out one page and shapes its invoices. A new invoice takes one of two ways in create: from
 * an order, where the books need nothing but the order, or on its own for a customer, where the
 * amounts of the request are completed and checked here first.
 */
import { z } from 'zod'
import { INVOICE_STATUSES, type InvoicePage } from '@/features/payments/invoice'
import { actOf } from '../books/act'
import { invoiceOrder, issueInvoice, voidInvoice } from '../books/invoices'
import { ok, paginate, refuse } from '../platform/answers'
import { dayField, moneyField, pageFields } from '../platform/input'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { customers } from '../records/customers'
import { type Invoice, invoices } from '../records/invoices'
import { orders } from '../records/orders'
import { numberOrCustomerMatcher } from './customer-search'
import { invoiceAnswer } from './money-answers'
import { stampsBetweenDays } from './wire-times'

const REFUSALS = {
  CUSTOMER_ID_NOT_ALLOWED: 'فاکتور سفارش، مشتری خودش را دارد.',
  CUSTOMER_ID_REQUIRED: 'برای فاکتور جدا، مشتری را انتخاب کنید.',
  TOTAL_AMOUNT_REQUIRED: 'مبلغ کل فاکتور را بنویسید.',
  INVALID_TOTAL_AMOUNT: 'مبلغ کل فاکتور درست نیست.',
  INVALID_DATE_RANGE: 'بازهٔ تاریخ درست نیست.',
}

/**
 * The never type tells the compiler that nothing runs after a refusal, so create can use
 * customerId and totalAmount as present after its checks.
 */
function refuseWith(code: keyof typeof REFUSALS): never {
  refuse(400, code, REFUSALS[code])
}

const listQuery = z.object({
  orderId: z.string().optional(),
  status: z.enum(INVOICE_STATUSES).optional(),
  issuedFor: z.enum(['sale', 'deposit']).optional(),
  kind: z.enum(['sale', 'cancellation_fee']).optional(),
  startDate: dayField.optional(),
  endDate: dayField.optional(),
  search: z.string().trim().default(''),
  sortOrder: z.enum(['ASC', 'DESC']).default('DESC'),
  ...pageFields(20),
})

/**
 * All fields are optional here, so that create can answer a missing one with its own code. The
 * total is a plain number for the same reason: a negative one gets as far as INVALID_TOTAL_AMOUNT.
 */
const createBody = z
  .object({
    orderId: z.string(),
    customerId: z.string(),
    totalAmount: z.number(),
    subtotalAmount: moneyField,
    discountAmount: moneyField,
    taxAmount: moneyField,
  })
  .partial()

function findInvoices(store: Store, workspaceId: string, query: z.output<typeof listQuery>) {
  const { orderId, status, issuedFor, kind, startDate, endDate, search } = query
  // Equal days pass and mean a range of one day. With only one of the two given there is nothing
  // to compare.
  if (startDate && endDate && endDate < startDate) refuseWith('INVALID_DATE_RANGE')
  const isInRange = stampsBetweenDays(startDate, endDate)
  const isSearched = numberOrCustomerMatcher(store, workspaceId, search)
  const found = store
    .list(invoices, { orderId, status, issuedFor, kind, workspaceId })
    .filter((invoice) => isInRange(invoice.createdAt) && isSearched(invoice.invoiceNumber, invoice.customerId))
  // reverse changes the array in place, which is harmless because filter has just made a new one.
  return query.sortOrder === 'ASC' ? found : found.reverse()
}

function pageAnswer(store: Store, all: Stored<Invoice>[], query: { page: number; limit: number }) {
  // On page 3 of 3 hasPrev is true and hasNext false. An empty result on page 1 has neither.
  const { items, pagination } = paginate(all, query)
  return ok({
    invoices: items.map((invoice) => invoiceAnswer(store, invoice)),
    pagination: { ...pagination, hasPrev: pagination.page > 1, hasNext: pagination.page < pagination.pages },
  } satisfies InvoicePage)
}

/**
 * The order of the checks decides which code the caller gets: first the clash of order and
 * customer, then a missing customer, then a missing total, then a wrong one.
 */
function create(
  context: WorkspaceContext,
  { orderId, customerId, totalAmount, ...parts }: z.output<typeof createBody>,
) {
  const { workspace, find } = context
  if (orderId && customerId) refuseWith('CUSTOMER_ID_NOT_ALLOWED')
  // Amounts sent along with an order are not used.
  if (orderId) return invoiceOrder(actOf(context), find(orders, orderId))

  if (!customerId) refuseWith('CUSTOMER_ID_REQUIRED')
  if (totalAmount === undefined) refuseWith('TOTAL_AMOUNT_REQUIRED')
  // The shared money rule with a minimum of 1, so a total of zero is refused too.
  if (!moneyField.min(1).safeParse(totalAmount).success) refuseWith('INVALID_TOTAL_AMOUNT')
  // A missing subtotal is worked out backwards: total 90, discount 20 and tax 10 give 100, since
  // 100 - 20 + 10 = 90. It never drops below 0, even when the tax is larger than total and
  // discount together. If the caller sends the subtotal, the check below bites: 100 with a
  // discount of 20 and no tax allows a total of 80 at most.
  const {
    discountAmount = 0,
    taxAmount = 0,
    subtotalAmount = Math.max(0, totalAmount + discountAmount - taxAmount),
  } = parts
  // A total may be rounded, but not leave out the discount.
  if (discountAmount > 0 && totalAmount > subtotalAmount - discountAmount + taxAmount)
    refuseWith('INVALID_TOTAL_AMOUNT')
  const amounts = { subtotalAmount, discountAmount, taxAmount, totalAmount }
  return issueInvoice(actOf(context), {
    workspaceId: workspace.id,
    customerId: find(customers, customerId).id,
    ...amounts,
  })
}

/**
 * A customer's own list takes paging but no filters, and comes in reversed store order like the
 * default of the main list. Voiding needs a reason of 1 to 300 characters after trimming, so
 * blanks alone are refused.
 */
export const invoicesArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/invoices', { need: 'member', query: listQuery }, ({ store, workspace, query }) =>
      pageAnswer(store, findInvoices(store, workspace.id, query), query),
    ),

    route(
      'GET /workspace/:workspaceId/customers/:id/invoices',
      { need: 'member', record: customers, query: z.object(pageFields(20)) },
      ({ store, record, query }) => pageAnswer(store, store.list(invoices, { customerId: record.id }).reverse(), query),
    ),

    route('GET /workspace/:workspaceId/invoices/:id', { need: 'member', record: invoices }, ({ store, record }) =>
      ok({ invoice: invoiceAnswer(store, record) }),
    ),

    route('POST /workspace/:workspaceId/invoices', { need: 'member', keyed: true, body: createBody }, (context) =>
      ok({ invoice: invoiceAnswer(context.store, create(context, context.body)) }),
    ),

    route(
      'POST /workspace/:workspaceId/invoices/:id/void',
      { need: 'member', record: invoices, body: z.object({ reason: z.string().trim().min(1).max(300) }) },
      (context) =>
        ok({ invoice: invoiceAnswer(context.store, voidInvoice(actOf(context), context.record, context.body.reason)) }),
    ),
  ],
}
