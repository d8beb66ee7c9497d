/*
 * Checks that forms recognise their own record after a failed first try was corrected and sent
 * again. Each case builds the values a form would keep and the body it posts, then hands both to
 * one helper, which loses the first send and lets the second reach the test platform. The server's
 * answer is turned back into form values, and these must agree with the corrected ones. A mismatch
 * between what a form sends and what it reads back therefore fails the case.
 */
import { expect, test } from 'vitest'
import { createIntent } from '@/core/api/intent'
import { getHeldChoice, NO_CREDIT, WALLET_CREDIT } from '@/features/automations/credit-choice'
import {
  ISSUE_CREDIT_DEFAULTS,
  type IssueCreditValues,
  termsOf,
  toIssueBody,
} from '@/features/automations/issue-credit/issue-credit-values'
import { mapApiAppointmentToStore } from '@/features/calendar/appointment'
import { toCreateBody } from '@/features/calendar/booking/booking-draft'
import { visitOf } from '@/features/calendar/visit-of'
import { draftOf, lineOf } from '@/features/orders/items/item-draft'
import {
  draftOfInvoice,
  type InvoiceDraft,
  invoiceBodyOf,
  invoiceTermsOf,
} from '@/features/payments/new-invoice/invoice-draft'
import { booksClient, IN_A, workspaceId } from '../books/testing'
import { CATEGORIES, CUSTOMERS, SERVICES, TEAM, VISITS } from '../seed/sample'
import { type TestAnswer, testPlatform } from '../testing'

const platform = testPlatform()
const { owner } = booksClient(platform)
const { haircut, manicure } = SERVICES
const customerId = CUSTOMERS.withoutVisits.id
const CREDITS = `${IN_A}/customers/${customerId}/credits`

/**
 * Turns the data of a server answer back into the values the form compares; it may be async
 * because a booking needs a second request.
 */
type ValuesOf = (data: TestAnswer['data']) => object | Promise<object>

/** The first try never arrives, so that the record holds what was corrected. Rejects unless the form finds it there. */
async function correct(before: object, after: object, valuesOf: ValuesOf, path: string, body = after) {
  const intent = createIntent()
  // The write rejects before any request is made, so the intent has seen the old values while the
  // server has stored nothing.
  await expect(intent.send(before, () => Promise.reject(new Error('Lost')))).rejects.toThrow('Lost')
  // An error answer fails here, at its cause, instead of surfacing later as values that do not
  // match.
  const write = async () => {
    const { error, data } = await owner().post(path, { workspaceId, ...body })
    expect(error).toBeUndefined()
    return data
  }
  await intent.send(after, write, { valuesOf })
}

/**
 * An empty staffId stands for whoever is free. The notes end in a space on purpose: the form's
 * values and the stored ones have to agree in spite of such padding.
 */
async function correctBooking(staffId: string, credit = NO_CREDIT) {
  const body = toCreateBody({
    customerId,
    startTime: '1405-08-20T19:00:00',
    endTime: '1405-08-20T20:30:00',
    notes: 'دیر می‌رسد ',
    services: [{ serviceId: haircut.id, staffId, price: 650_500, duration: 90, notes: 'رنگ تیره ' }],
    sendNotif: false,
    credit,
  })
  // The held choice is looked up in the customer's credits by the new order's id, hence the extra
  // request after the booking is made.
  const valuesOf: ValuesOf = async (data) => {
    const view = (await owner().get(CREDITS)).data
    return { ...visitOf(mapApiAppointmentToStore(data), body), credit: getHeldChoice(view, data.orderId) }
  }
  return correct({}, { ...visitOf(body, body), credit }, valuesOf, '/appointments', body)
}

/**
 * The credit has to exist before it can be chosen. A voucher is chosen by its own id, while the
 * wallet passes a fixed choice that replaces the id.
 */
async function correctBookingWith(credit: object, choice?: string) {
  const { data } = await owner().post(CREDITS, { title: 'هدیه', amount: 50_000, ...credit })
  return correctBooking('', choice ?? data.credit.id)
}

/**
 * Empties the conditions that correctCredit fills in by default, which works because the caller's
 * values are spread last.
 */
const NO_CONDITIONS = {
  allowedWeekdays: [],
  requiredServiceId: '',
  requiredCategoryId: '',
  minOrderAmount: 0,
  expiresAt: null,
  description: '',
}

function correctCredit(values: Partial<IssueCreditValues>) {
  const conditions = {
    allowedWeekdays: ['4', '0'],
    requiredServiceId: haircut.id,
    requiredCategoryId: CATEGORIES.hair.id,
    minOrderAmount: 500_000,
    expiresAt: new Date(2027, 0, 15),
    description: ' هدیه ',
  }
  const names = { serviceName: () => null, categoryName: () => null }
  const body = toIssueBody({ ...ISSUE_CREDIT_DEFAULTS, ...conditions, ...values }, names)
  // The compared values carry a null title, while the posted body keeps the title that toIssueBody
  // gave it.
  const untitled = { ...body, title: null }
  const before = { title: null, internalNote: null }
  return correct(before, untitled, ({ credit }) => termsOf(credit), CREDITS, body)
}

function correctLine() {
  // One object serves as compared values and as body, since correct posts its second argument when
  // no body is given.
  const line = lineOf({ serviceId: manicure.id, staffId: '', quantity: 2, price: 70_500, notes: ' دو بار ' })
  return correct({}, line, draftOf, `/orders/${VISITS.running.orderId}/items`)
}

/**
 * The customer is fetched first because an invoice is turned back into a draft together with its
 * customer. In the full case the amounts add up: 100,000 less 20,000 plus 10,000 tax is 90,000.
 */
async function correctInvoice(amounts: Omit<InvoiceDraft, 'customerId'>) {
  const { customer } = (await owner().get(`/customers/workspaces/${workspaceId}/${customerId}`)).data
  const valuesOf: ValuesOf = ({ invoice }) => invoiceTermsOf(draftOfInvoice(invoice, customer))
  const draft = { customerId, ...amounts }
  return correct({}, invoiceTermsOf(draft), valuesOf, `${IN_A}/invoices`, invoiceBodyOf(draft))
}

// Each row holds a function, so its requests start only when its own test runs.
test.each([
  ['a booking with whoever is free', () => correctBooking('')],
  ['a booking with one member', () => correctBooking(TEAM.shirin.memberId)],
  ['a booking with a voucher', () => correctBookingWith({ kind: 'voucher' })],
  ['a booking paid from the wallet', () => correctBookingWith({ kind: 'wallet' }, WALLET_CREDIT)],
  ['a percentage', () => correctCredit({ valueType: 'percentage', percentage: 20, hasCap: true, maxDiscount: 90_000 })],
  ['a credit without any condition', () => correctCredit({ ...NO_CONDITIONS, amount: 5000 })],
  [
    'an amount off a service',
    () => correctCredit({ amount: 5000, applyTarget: 'service', applyServiceId: manicure.id }),
  ],
  ['an amount in the wallet', () => correctCredit({ kind: 'wallet', amount: 5000 })],
  ['a line of an order', correctLine],
  [
    'an invoice',
    () => correctInvoice({ totalAmount: 90_000, subtotalAmount: 100_000, discountAmount: 20_000, taxAmount: 10_000 }),
  ],
  ['an invoice without its subtotal', () => correctInvoice({ totalAmount: 90_000, discountAmount: 20_000 })],
])('%s that was corrected after a lost try is not taken for an earlier one', (_, send) => send())
