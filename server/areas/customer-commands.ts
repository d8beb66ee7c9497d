// What a customer does on the public page, for tests and for trying the panel by hand.

import { z } from 'zod'
import { instantToWireDay } from '@/core/dates/tehran'
import { changeStatus } from '../books/appointments'
import { freeSlots } from '../books/availability'
import { submitProof } from '../books/deposits'
import { bookOnline, customerAct, earliestOnlineStart, onlineMemberFor } from '../books/online-booking'
import { openRequestsOf, payRequest } from '../books/payments'
import { receiptPictureOf } from '../outside/receipt-picture'
import { refuse } from '../platform/answers'
import { DAY } from '../platform/clock'
import { dateTimeField, mobileField } from '../platform/input'
import { type CommandContext, command } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import { type Customer, customers, NEW_CUSTOMER } from '../records/customers'
import { depositOf, deposits } from '../records/deposits'
import { orders } from '../records/orders'
import { type Service, services } from '../records/services'

const COMMANDS_COPY = {
  nothingToBook: 'این مجموعه خدمت یا وقت خالی ندارد.',
  noDepositWaits: 'بیعانه‌ای منتظر واریز نیست.',
  noRequestWaits: 'درخواست پرداختی در انتظار مشتری نیست.',
}

/** Books with a business that has no customer yet. */
const STRANGER = { firstName: 'هستی', lastName: 'نیک‌نام', phone: '09121119999' }

/**
 * The search begins tomorrow, so with 30 the last day tried is the thirtieth after today. It also
 * bounds the work when a service has no free time.
 */
const DAYS_SEARCHED = 30

/**
 * Passes a present value through and refuses only null or undefined. Callers go on with the result
 * as if it were there, which holds because refuse does not return.
 */
const orNothingToBook = <T>(value: T | undefined) =>
  value ?? refuse(409, 'NOTHING_TO_BOOK', COMMANDS_COPY.nothingToBook)

/**
 * Tries one day after another and stops at the first slot that fits, so the result is the earliest
 * one as long as freeSlots lists a day in order of time. It gives undefined when no day has a
 * slot, and the booking command turns that into a 409.
 */
function firstFreeStart(store: Store, customer: Stored<Customer>, service: Stored<Service>, now: number) {
  const earliest = earliestOnlineStart(store, service, now)
  for (let ahead = 1; ahead <= DAYS_SEARCHED; ahead++) {
    const slots = freeSlots(store, service, instantToWireDay(now + ahead * DAY), now)
    // A free slot is not enough: it must also start no sooner than online booking allows, and
    // onlineMemberFor must find someone for this customer at that time.
    const slot = slots.find((one) => one.startTime >= earliest && onlineMemberFor(store, customer, service, one))
    if (slot) return slot.startTime
  }
}

/**
 * Each field may be left out, and whoBooks and the command fill the gaps. A first name, if sent,
 * needs at least one character after trimming, while a last name may be empty.
 */
const wishFields = z
  .object({
    customerId: z.string(),
    phone: mobileField.describe('A number that the business does not know becomes a new customer.'),
    firstName: z.string().trim().min(1).max(50),
    lastName: z.string().trim().max(50),
    serviceId: z.string(),
    startTime: dateTimeField,
    notes: z.string(),
  })
  .partial()

/**
 * Settles the customer in a fixed order: a given id, then the newest customer if no phone was
 * sent, then the phone. Names count only when the phone is unknown. With a newest customer at hand
 * and only a firstName sent, the newest one books and the name is ignored.
 */
function whoBooks({ store, workspace, find, input }: CommandContext<z.output<typeof wishFields>>) {
  const workspaceId = workspace.id
  if (input.customerId) return find(customers, input.customerId)
  // The store lists oldest first, so the last entry is the newest. Inactive and blocked customers
  // are passed over here.
  const newest = store.list(customers, { workspaceId, isActive: true, onlineBookingBlocked: false }).at(-1)
  if (newest && !input.phone) return newest

  const { phone = STRANGER.phone, firstName = STRANGER.firstName } = input
  const { lastName = input.firstName ? '' : STRANGER.lastName } = input
  // This lookup finds deleted customers too, hence the check of deletedAt on the next line.
  const known = store.findUnique(customers, phone, workspaceId)
  if (known?.deletedAt === null) return known
  // Her number stays taken, so a deleted customer who comes again is the same one.
  const customer = known ?? { ...NEW_CUSTOMER, workspaceId, phone, firstName, lastName }
  // A deleted customer keeps her id and her stored names here, and only deletedAt is cleared. An
  // unknown phone makes a new record.
  return store.put(customers, { ...customer, deletedAt: null })
}

export const bookOnlineCommand = command(
  'book-online',
  {
    about: 'A customer books online: by default the newest one, the first service, its first free time from tomorrow.',
    input: wishFields,
  },
  (context) => {
    const { store, now, workspace, find, input } = context
    // The customer has to be settled before the time, because which slots fit depends on who
    // books.
    const customer = whoBooks(context)
    const service = input.serviceId
      ? find(services, input.serviceId)
      : orNothingToBook(store.list(services, { workspaceId: workspace.id, isActive: true, onlineBookable: true })[0])
    // A time that was sent goes to bookOnline as it is. The search runs only without one.
    const startTime = input.startTime ?? orNothingToBook(firstFreeStart(store, customer, service, now))

    const wish = { customer, startTime, lines: [{ service }], notes: input.notes }
    const { id: appointmentId, orderId, status } = bookOnline(customerAct(store, now, customer), wish)
    // An order may have no deposit, and the answer then carries null for it.
    const deposit = depositOf(store, store.linked(orders, orderId))
    return { appointmentId, orderId, startTime, status, depositId: deposit?.id ?? null }
  },
)

/**
 * Goes from the order to its customer, so that cancelling and sending a receipt run as the person
 * the order belongs to and not as a member of the team.
 */
function actOfOrder({ store, now }: CommandContext<unknown>, orderId: string) {
  return customerAct(store, now, store.linked(customers, store.linked(orders, orderId).customerId ?? ''))
}

export const cancelOnlineCommand = command(
  'cancel-online',
  { about: 'A customer cancels her own visit.', input: z.object({ appointmentId: z.string() }) },
  (context) => {
    const appointment = context.find(appointments, context.input.appointmentId)
    changeStatus(actOfOrder(context, appointment.orderId), appointment, {
      status: 'cancelled',
      cancelReason: 'by_customer',
    })
  },
)

export const sendReceiptCommand = command(
  'send-receipt',
  {
    about: 'A customer sends the receipt of a deposit, by default the newest that waits.',
    input: z.object({ orderId: z.string().optional() }),
  },
  (context) => {
    const { store, now, workspace, input } = context
    // Without an orderId the list covers the whole business, and the last entry is the newest. A
    // deposit in another status is not found, even when its order is named.
    const waiting = store.list(deposits, {
      workspaceId: workspace.id,
      orderId: input.orderId,
      status: 'awaiting_payment',
    })
    const deposit = waiting.at(-1) ?? refuse(409, 'DEPOSIT_NOT_FOUND', COMMANDS_COPY.noDepositWaits)
    const picture = receiptPictureOf(store, deposit, now)
    const { id: depositId, orderId, proofs } = submitProof(actOfOrder(context, deposit.orderId), deposit, picture)
    // A new proof goes to the end of the list, after earlier rejected ones, so the last is the one
    // just sent.
    return { depositId, orderId, proofId: proofs.at(-1)?.id }
  },
)

export const payRequestCommand = command(
  'pay-request',
  {
    about: 'A customer pays online what a member has asked of her, by default the newest request.',
    input: z.object({ invoiceId: z.string().optional() }),
  },
  ({ store, now, workspace, input }) => {
    const open = openRequestsOf(store, { workspaceId: workspace.id, invoiceId: input.invoiceId })
    const request = open.at(-1) ?? refuse(409, 'PAYMENT_NOT_FOUND', COMMANDS_COPY.noRequestWaits)
    // The actor is given by kind alone, so this command needs no customer record, unlike the
    // others.
    const { id: paymentId, amount } = payRequest({ store, now, actor: { kind: 'customer' } }, request)
    return { paymentId, amount }
  },
)
