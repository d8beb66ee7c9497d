/*
 * Answers the HTTP routes for a workspace's orders and their lines. The route options state the
 * role, the record to load and the shape of the input; the handlers then resolve ids through
 * `find`, pass `actOf(context)` to the functions of the books, which make the change, and turn the
 * result into an answer. Reading routes go to the store directly. Fixed paths such as
 * `/orders/unclosed` stand ahead of `GET /orders/:id`, whose pattern would fit them as well.
 */
import { z } from 'zod'
import type { OrderSummary } from '@/features/orders/order'
import { actOf } from '../books/act'
import { addItem, changeItem, removeItem } from '../books/order-items'
import { changeOrderNotes, closeOrder, deleteOrder, openSale, quickComplete } from '../books/orders'
import { ok, paginate } from '../platform/answers'
import { pageFields } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { customers } from '../records/customers'
import { type Order, orders, totalsOf } from '../records/orders'
import { actionRequiredOf } from './action-required'
import { findOrders, orderListQuery, unclosedOrders } from './order-list'
import { itemAnswer, orderAnswer, orderDetails } from './visit-answers'
import { itemFields, lineFields, lineOf, linesField, notesField, staffIdOf } from './visit-input'
import { stampsBetweenDays } from './wire-times'

/**
 * A sale may have no customer, sent either as null or not at all, but it needs its `items`.
 */
const saleBody = z.object({ customerId: z.string().nullish(), items: linesField, notes: notesField.optional() })

/**
 * Shared by the full list and the unclosed one, which differ only in how `all` is chosen.
 * `include` is taken out of the query, so that the paging gets just the rest.
 */
function pageAnswer(
  store: Store,
  all: Stored<Order>[],
  { include = '', ...query }: { page: number; limit: number; include?: string },
) {
  // Cut to the page first, so that answers and details are built for the orders shown and not for
  // the whole list.
  const { items, pagination } = paginate(all, query)
  // Names are split at commas and not trimmed: 'a,b' gives 'a' and 'b', while 'a, b' leaves a
  // space before the second.
  const details = include.split(',')
  return ok(
    items.map((order) => ({ ...orderAnswer(store, order), ...orderDetails(store, order, details) })),
    pagination,
  )
}

export const ordersArea: Area = {
  routes: [
    route('GET /orders', { need: 'member', query: orderListQuery }, ({ store, now, workspace, query }) =>
      pageAnswer(store, findOrders(store, workspace.id, query, now), query),
    ),

    route(
      'GET /orders/unclosed',
      { need: 'member', query: z.object(pageFields(20)) },
      ({ store, now, workspace, query }) => pageAnswer(store, unclosedOrders(store, workspace.id, now), query),
    ),

    route('GET /orders/action-required', { need: 'member' }, ({ store, now, workspace }) =>
      ok(actionRequiredOf(store, workspace.id, now)),
    ),

    route(
      'GET /orders/summary',
      { need: 'member', query: orderListQuery.pick({ startDate: true, endDate: true }) },
      ({ store, workspace, query }) => {
        // The range goes by the day an order was created, not by the day of its visit.
        const isInRange = stampsBetweenDays(query.startDate, query.endDate)
        const kept = store
          .list(orders, { workspaceId: workspace.id })
          .filter(({ createdAt, orderStatus }) => isInRange(createdAt) && orderStatus !== 'cancelled')
        // Adds up the orders' own totals, whatever has been paid on them; with no order in the
        // range the sum is 0.
        const totalAmount = kept.reduce((sum, order) => sum + totalsOf(order).totalAmount, 0)
        return ok({ data: { totalOrders: kept.length, totalAmount } satisfies OrderSummary })
      },
    ),

    route(
      'GET /orders/:id',
      { need: 'member', record: orders, query: z.object({ include: z.string().default('') }) },
      ({ store, workspace, record, query }) =>
        ok({
          ...orderAnswer(store, record),
          ...orderDetails(store, record, query.include.split(',')),
          workspace: { name: workspace.name },
        }),
    ),

    route('POST /orders', { need: 'member', keyed: true, body: saleBody }, (context) => {
      const { store, workspace, body, find } = context
      // The customer and the lines are looked up while the arguments are built, before `openSale`
      // runs, so a lookup that throws leaves no half-made sale. Without a customer id the sale is
      // stored with null.
      const order = openSale(actOf(context), {
        workspaceId: workspace.id,
        customerId: body.customerId ? find(customers, body.customerId).id : null,
        lines: body.items.map((line) => lineOf(find, line)),
        notes: body.notes,
      })
      return ok({ data: orderAnswer(store, order) })
    }),

    route('PUT /orders/:id', { need: 'member', record: orders, body: z.object({ notes: notesField }) }, (context) =>
      ok(orderAnswer(context.store, changeOrderNotes(actOf(context), context.record, context.body.notes))),
    ),

    route('DELETE /orders/:id', { need: 'admin', record: orders }, (context) => {
      // Deleting asks for an admin, while the other routes here are open to every member.
      deleteOrder(actOf(context), context.record)
      return ok()
    }),

    route('PATCH /orders/:id/close', { need: 'member', record: orders }, (context) =>
      ok(orderAnswer(context.store, closeOrder(actOf(context), context.record))),
    ),

    route('POST /orders/:id/quick-complete', { need: 'member', record: orders }, (context) =>
      ok(orderAnswer(context.store, quickComplete(actOf(context), context.record))),
    ),

    route('POST /orders/:id/items', { need: 'member', keyed: true, record: orders, body: lineFields }, (context) => {
      const { store, record, body, find } = context
      // `lineOf` resolves the ids in the body first, the same way as for the lines of a new sale.
      return ok(itemAnswer(store, addItem(actOf(context), record, lineOf(find, body))))
    }),

    route('PUT /orders/:id/items/:itemId', { need: 'member', record: orders, body: itemFields }, (context) => {
      const { store, record, params, body, find } = context
      // The resolved staff id has to come after the spread, or the raw one from the body would
      // win.
      const fields = { ...body, staffId: staffIdOf(find, body.staffId) }
      return ok(itemAnswer(store, changeItem(actOf(context), record, params.itemId, fields)))
    }),

    route('DELETE /orders/:id/items/:itemId', { need: 'member', record: orders }, (context) => {
      // Only the order was loaded by the route. The item id goes on as it stood in the path, and
      // finding its line is left to `removeItem`.
      removeItem(actOf(context), context.record, context.params.itemId)
      return ok()
    }),
  ],
}
