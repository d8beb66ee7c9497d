/*
 * Offers the routes to list, issue, void, choose and remove customer credits, and the periodic
 * settling of those that fall due. Handlers check the body, gather records and leave the actual
 * money moves to the books functions, then shape the result with the answer builders. Members may
 * look at credits and choose them for an order, while issuing, voiding and removing need the
 * owner. The options route prices either an existing order or a booking that is still being made.
 */
import { z } from 'zod'
import { wireToInstant } from '@/core/dates/tehran'
import type { CreditOptions, CustomerCredit } from '@/features/automations/customer-credit'
import { actOf, systemAct } from '../books/act'
import type { Basket } from '../books/credit-evaluation'
import { announceCredit } from '../books/credit-rules'
import { expireCredits, issueCredit, type NewCredit, voidCredit } from '../books/credits'
import { attachCredit, basketOf, detachCredit, spendDueCredits } from '../books/order-credit'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { dateTimeField, moneyField } from '../platform/input'
import { findRecord } from '../platform/roles'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import { orders } from '../records/orders'
import { megaCategories, services } from '../records/services'
import { creditAnswer, creditChoicesAnswer, customerCreditsAnswer } from './credit-answers'
import { creditApplicationOf } from './visit-answers'
import { creditChoiceOf, creditFields } from './visit-input'

const CREDITS_COPY = {
  valueMissing: 'مبلغ یا درصد اعتبار را بنویسید.',
  targetMissing: 'خدمت یا دسته‌ای را که تخفیف روی آن اعمال می‌شود انتخاب کنید.',
}

/**
 * A field left out and one sent as null both arrive as null, so later code has a single empty
 * value to test.
 */
const orNull = <Field extends z.ZodType>(field: Field) => field.nullable().default(null)

/**
 * Fields are checked one at a time here. Whether they fit together, such as a percentage voucher
 * having a percentage, is decided in newCreditOf.
 */
const issueBody = z.object({
  kind: z.enum(['voucher', 'wallet']),
  title: z.string().trim().max(300).optional(),
  description: orNull(z.string().trim().max(1000)),
  expiresAt: orNull(dateTimeField),
  valueType: z.enum(['fixed', 'percentage']).default('fixed'),
  amount: orNull(moneyField.min(1)),
  percentage: orNull(z.int().min(1).max(100)),
  maxDiscount: orNull(moneyField.min(1)),
  minOrderAmount: orNull(moneyField.min(1)),
  requiredServiceId: orNull(z.string()),
  requiredCategoryId: orNull(z.string()),
  allowedWeekdays: orNull(z.array(z.int().min(0).max(6)).max(7)),
  applyTarget: z.enum(['order', 'service', 'category']).default('order'),
  applyServiceId: orNull(z.string()),
  applyCategoryId: orNull(z.string()),
})

const optionsBody = z.object({
  customerId: z.string(),
  orderId: z.string().optional(),
  startTime: dateTimeField.nullish(),
  // A price is asked about while it is still being typed.
  services: z
    .array(z.object({ serviceId: z.string(), price: z.number().min(0) }))
    .max(10)
    .default([]),
})

/** Keeps of the body what its kind, value type and target use. */
function newCreditOf({ store, find }: WorkspaceContext, body: z.output<typeof issueBody>): NewCredit {
  const { kind, title, description, valueType, amount, percentage, maxDiscount, applyTarget } = body
  const common = { kind, title, description, expiresAt: wireToInstant(body.expiresAt) }
  // A wallet is a plain amount even if the body says percentage, so the value type matters only
  // for vouchers.
  const isPercentage = kind === 'voucher' && valueType === 'percentage'
  // The check looks at the value that will be used: a percentage voucher sent with only an amount
  // is refused.
  if ((isPercentage ? percentage : amount) === null) refuse(400, 'VALIDATION_ERROR', CREDITS_COPY.valueMissing)
  // Returning here drops any conditions and targets sent for a wallet, and their ids are not even
  // looked up.
  if (kind === 'wallet') return { ...common, amount }

  // An empty id counts as none; any other must lead to a record, and the id kept is that record's
  // own.
  const serviceId = (id: string | null) => (id ? find(services, id).id : null)
  const categoryId = (id: string | null) => (id ? findRecord(store, megaCategories, id).id : null)
  // Only the id that matches the target survives. With the target set to service, a category sent
  // along is ignored and cannot stand in for a missing service.
  const applyServiceId = applyTarget === 'service' ? serviceId(body.applyServiceId) : null
  const applyCategoryId = applyTarget === 'category' ? categoryId(body.applyCategoryId) : null
  if (applyTarget !== 'order' && !applyServiceId && !applyCategoryId)
    refuse(400, 'VALIDATION_ERROR', CREDITS_COPY.targetMissing)
  // A cap is kept only beside a percentage. An empty weekday list becomes null, so it means no
  // restriction and not a voucher that fits no day.
  return {
    ...common,
    ...(isPercentage ? { valueType, percentage, maxDiscount } : { amount }),
    applyTarget,
    applyServiceId,
    applyCategoryId,
    minOrderAmount: body.minOrderAmount,
    requiredServiceId: serviceId(body.requiredServiceId),
    requiredCategoryId: categoryId(body.requiredCategoryId),
    allowedWeekdays: body.allowedWeekdays?.length ? body.allowedWeekdays : null,
  }
}

/**
 * Nothing has been paid on a booking that does not exist yet, so unpaid equals the total: lines of
 * 650,500 and 400,000 give 1,050,500 for both. The day is the first ten characters of the start
 * time, or null while no time is chosen.
 */
function bookingBasketOf({ find }: WorkspaceContext, body: z.output<typeof optionsBody>): Basket {
  const lines = body.services.map(({ serviceId, price }) => ({
    serviceId: find(services, serviceId).id,
    unitPrice: price,
  }))
  const total = lines.reduce((sum, { unitPrice }) => sum + unitPrice, 0)
  return { lines, total, unpaid: total, day: body.startTime?.slice(0, 10) ?? null }
}

export const creditsArea: Area = {
  routes: [
    route(
      'GET /workspace/:workspaceId/customers/:id/credits',
      { need: 'member', record: customers },
      ({ store, now, record }) => ok(customerCreditsAnswer(store, record.id, now)),
    ),

    route(
      'POST /workspace/:workspaceId/customers/:id/credits',
      { need: 'owner', keyed: true, record: customers, body: issueBody },
      (context) => {
        const { store, now, record, body } = context
        // The body is checked and its ids resolved before the credit is issued, so a refusal
        // leaves nothing behind. The announcement needs the issued credit and follows it.
        const credit = issueCredit(actOf(context), record, newCreditOf(context, body))
        const customerTexted = announceCredit(actOf(context), credit)
        return ok({ credit: { ...creditAnswer(store, credit, now), customerTexted } satisfies CustomerCredit })
      },
    ),

    route(
      'POST /workspace/:workspaceId/customer-credits/:id/void',
      { need: 'owner', record: credits, body: z.object({ reason: z.string().trim().max(300).optional() }) },
      (context) => {
        const { store, now, record, body } = context
        // The answer is built from the credit that voidCredit returns, not from the record loaded
        // before the change.
        return ok({ credit: creditAnswer(store, voidCredit(actOf(context), record, body.reason), now) })
      },
    ),

    route('POST /workspace/:workspaceId/customer-credits/options', { need: 'member', body: optionsBody }, (context) => {
      const { store, now, body, find } = context
      const order = body.orderId ? find(orders, body.orderId) : undefined
      // An order outlives its customer, and must still be closed.
      const customerId = order?.customerId === body.customerId ? body.customerId : find(customers, body.customerId).id
      // With an order the basket comes from its stored state, and the services and start time in
      // the body are ignored.
      const basket = order ? basketOf(store, order) : bookingBasketOf(context, body)
      const currentApplication = order ? creditApplicationOf(order) : null
      return ok({ ...creditChoicesAnswer(store, customerId, basket, now), currentApplication } satisfies CreditOptions)
    }),

    route(
      'PUT /workspace/:workspaceId/orders/:id/credit',
      { need: 'member', record: orders, body: creditFields },
      (context) => {
        // A body that names no credit is refused here and does not clear the current one; removal
        // has its own route below, with a stricter role.
        const choice =
          creditChoiceOf(context.find, context.body) ?? refuse(400, 'VALIDATION_ERROR', PLATFORM_COPY.invalid)
        return ok({ creditApplication: creditApplicationOf(attachCredit(actOf(context), context.record, choice)) })
      },
    ),

    route('DELETE /workspace/:workspaceId/orders/:id/credit', { need: 'owner', record: orders }, (context) => {
      detachCredit(actOf(context), context.record)
      return ok()
    }),
  ],
  // Runs for one workspace as the system, with no user behind it. Due holds are spent before
  // expiry is applied, which matches ledgers where a use comes ahead of the expiry of what was
  // left.
  settleDue(store, workspaceId, now) {
    spendDueCredits(systemAct(store, now), workspaceId)
    expireCredits(systemAct(store, now), workspaceId)
  },
}
