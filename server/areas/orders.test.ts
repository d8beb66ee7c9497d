/*
 * Drives the order routes over the test platform with the seeded visits and checks what the books
 * say afterwards. Two clients share that platform: `ask` and `list` read as staff, while `books`
 * and the owner make most of the changes. Expected lists are worked out from the unfiltered list
 * instead of being written down, so the seed can grow without breaking them. Times, totals and
 * counts are literal and do depend on the seed.
 */
import { expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import type { Order } from '@/features/orders/order'
import { booksClient, IN_A, workspaceId } from '../books/testing'
import { CUSTOMERS, PINNED_TODAY, SAMPLE, SERVICES, VISITS } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { cancelOnlineCommand } from './customer-commands'

const platform = testPlatform()
const books = booksClient(platform)
/**
 * Has the same shape as the times in the answers, so comparing the two as plain text also compares
 * them in time.
 */
const NOW = `${PINNED_TODAY}T11:20:00`

/**
 * The caller's query is spread last and so wins over the defaults: one test narrows `limit` to 10,
 * another asks for a different workspace.
 */
const ask = (query: Record<string, string | number | boolean>) =>
  platform.as(SAMPLE.staff).get('/orders', { workspaceId, limit: 200, ...query })
/**
 * Joins two pages of 200, so it holds the complete list only up to 400 orders; past that the
 * expected results below would be cut short.
 */
const list = async (query = {}): Promise<Order[]> =>
  (await Promise.all([1, 2].map((page) => ask({ ...query, page })))).flatMap(({ data }) => data)
/**
 * A sale without an appointment takes its place in the list by the moment it was created.
 */
const startOf = ({ appointment, createdAt = '' }: Order) => appointment?.startTime ?? createdAt
const isRegulars = ({ customerId }: Order) => customerId === CUSTOMERS.regular.id

// Each row pairs a query with the rule its results must obey. The 1017 row joins number and phone
// with a space, so that no match can run from the end of one into the start of the other.
test.each<[object, (order: Order) => unknown]>([
  [{ customerId: CUSTOMERS.regular.id }, isRegulars],
  [{ q: CUSTOMERS.regular.fullName }, isRegulars],
  [{ search: '+98 912 111 0001' }, isRegulars],
  [{ q: toPersianDigits(1017) }, ({ orderNumber, customer }) => `${orderNumber} ${customer?.phone}`.includes('1017')],
  [{ orderNumber: '1017' }, ({ orderNumber }) => orderNumber === '1017'],
  [{ status: 'pending' }, ({ appointment }) => appointment?.status === 'pending'],
  [{ isOpen: false, stage: 'completed' }, ({ isOpen, orderStatus }) => !isOpen && orderStatus === 'completed'],
  [{ stage: 'no_show' }, ({ appointment }) => appointment?.cancelReason === 'no_show'],
  [{ stage: 'cancelled' }, ({ appointment }) => appointment?.cancelReason && appointment.cancelReason !== 'no_show'],
  [{ isOpen: true, excludeUnclosed: true }, ({ isOpen, appointment }) => isOpen && (appointment?.endTime ?? '') > NOW],
  [{ appointmentFrom: PINNED_TODAY, appointmentTo: PINNED_TODAY }, (order) => startOf(order).startsWith(PINNED_TODAY)],
  [{ startDate: PINNED_TODAY, endDate: PINNED_TODAY }, ({ createdAt }) => createdAt?.startsWith(PINNED_TODAY)],
])('the list filters by %j', async (query, fits) => {
  const expected = (await list()).filter(fits)
  // Without this, a filter that fits nothing in the seed would pass by comparing two empty lists.
  expect(expected).not.toEqual([])
  // `filter` keeps the order, so the equality also proves that a filtered list is sorted like the
  // full one.
  expect(await list(query)).toEqual(expected)
})

test('the latest visit comes first unless asked otherwise, and the pages stand beside the list', async () => {
  const all = await list()
  expect(all.map(startOf)).toEqual(all.map(startOf).sort().reverse())
  // The exact mirror image is expected, so orders that start at the same time must swap places
  // too.
  expect(await list({ sortOrder: 'asc' })).toEqual(all.toReversed())
  expect(await ask({ page: 2, limit: 10 })).toMatchObject({
    data: all.slice(10, 20),
    pagination: { total: all.length },
  })
})

test('an order outlives its customer, and stays inside its business', async () => {
  const owner = platform.as(SAMPLE.owner)
  const [order] = await list({ customerId: CUSTOMERS.regular.id })
  await owner.delete(`/customers/workspaces/${workspaceId}/${CUSTOMERS.regular.id}`)
  // `order` was read before the customer was deleted. The single answer must still equal that list
  // entry, with only the workspace name added.
  expect((await owner.get(`/orders/${order?.id}`)).data).toEqual({
    ...order,
    workspace: { name: SAMPLE.businessA.name },
  })

  // The order comes from business B. Its customer finds nothing in the default workspace, staff
  // may not list B, and naming their own workspace does not open B's order to them.
  const [ofB] = (await owner.get('/orders', { workspaceId: SAMPLE.businessB.id })).data
  expect(await list({ customerId: ofB.customerId })).toEqual([])
  expect(outcomeOf(await ask({ workspaceId: SAMPLE.businessB.id }))).toMatch(/^403/)
  expect(outcomeOf(await platform.as(SAMPLE.staff).get(`/orders/${ofB.id}`, { workspaceId }))).toMatch(/^40[34]/)
})

test('the invoice follows the lines, which never fall below what is paid', async () => {
  const { leftPaid } = VISITS
  const items = `/orders/${leftPaid.orderId}/items`
  const paidLine = `${items}/${(await books.order(leftPaid)).items[0]?.id}`
  const owner = books.owner()
  // Lowering the price and removing the line are refused alike, since both would bring the total
  // under the money already received.
  expect(outcomeOf(await owner.put(paidLine, { price: 600_000 }))).toBe('409 ORDER_TOTAL_BELOW_PAID')
  expect(outcomeOf(await owner.delete(paidLine))).toBe('409 ORDER_TOTAL_BELOW_PAID')

  const { data: added } = await owner.post(items, { serviceId: SERVICES.blowDry.id, quantity: 2, notes: 'صاف' })
  // The invoice was not touched directly: adding two units to the order is what reopened it, with
  // 800,000 left to pay.
  expect((await books.order(leftPaid)).invoice).toMatchObject({ status: 'PARTIAL_PAID', remainingAmount: 800_000 })
  expect((await owner.put(`${items}/${added.id}`, { quantity: 1 })).data.notes).toBe('صاف')
  // Notes that are not sent stay as they were, as the quantity change showed; notes sent empty are
  // cleared to null.
  expect((await owner.put(`${items}/${added.id}`, { notes: '' })).data.notes).toBeNull()

  // Taking the added line off again leaves nothing unpaid, which closing asks for. The refusal at
  // the end proves that the close went through.
  await owner.delete(`${items}/${added.id}`)
  await owner.patch(`/orders/${leftPaid.orderId}/close`)
  expect(outcomeOf(await owner.put(paidLine, { price: 900_000 }))).toBe('409 ORDER_CLOSED')
})

test('a visit to come lasts as long as its services, and one that has begun keeps its end', async () => {
  // Cuts the hour and minute out of the timestamp: '1405-08-19T15:45:00' gives '15:45'.
  const endOf = async (visit: { orderId: string }) => (await books.order(visit)).appointment?.endTime.slice(11, 16)
  const add = async ({ orderId }: { orderId: string }) =>
    (await books.owner().post(`/orders/${orderId}/items`, { serviceId: SERVICES.rootColour.id })).data
  const added = await add(VISITS.tomorrow)
  await add(VISITS.running)
  // The added service takes 90 minutes, so tomorrow's visit ends at 17:15 instead of 15:45. The
  // running one got the same service and still ends at 12:15.
  expect([await endOf(VISITS.tomorrow), await endOf(VISITS.running)]).toEqual(['17:15', '12:15'])
  await books.owner().delete(`/orders/${VISITS.tomorrow.orderId}/items/${added.id}`)
  expect(await endOf(VISITS.tomorrow)).toBe('15:45')
})

test('a service that is replaced, or that whoever moves the visit has not heard of, takes no more and no less than its own time', async () => {
  const { appointmentId, orderId } = VISITS.tomorrow
  const items = `/orders/${orderId}/items`
  const visit = async () => (await books.order(VISITS.tomorrow)).appointment
  // Read before anything changes, so that it is the original line that gets deleted and the
  // blow-dry that stays.
  const [cut] = (await books.order(VISITS.tomorrow)).items
  await books.owner().delete(`${items}/${cut?.id}`)
  await books.owner().post(items, { serviceId: SERVICES.blowDry.id })
  expect((await visit())?.endTime).toBe('1405-08-19T15:30:00')

  const { data: added } = await books.owner().post(items, { serviceId: SERVICES.rootColour.id })
  // The 30 minutes of somebody who knows of the blow-dry only. The server adds the 90 minutes of
  // the other service, so the visit ends at 18:00 and not at 16:30.
  const knownSpan = { startTime: '1405-08-19T16:00:00', endTime: '1405-08-19T16:30:00' }
  const move = async () => (await books.owner().put(`/appointments/${appointmentId}`, knownSpan)).data
  expect(await move()).toMatchObject({ endTime: '1405-08-19T18:00:00', customerTexted: true })
  // Sent again after a lost answer, it is no second move.
  expect(await move()).not.toHaveProperty('customerTexted')
  await books.owner().delete(`${items}/${added.id}`)
  expect((await visit())?.endTime).toBe('1405-08-19T16:30:00')

  // An end set by hand, half an hour later than the services need. The price change that follows
  // must not work the end out anew.
  await books.owner().put(`/appointments/${appointmentId}`, { endTime: '1405-08-19T17:00:00' })
  await books.owner().put(`${items}/${(await books.order(VISITS.tomorrow)).items[0]?.id}`, { price: 400_000 })
  expect((await visit())?.endTime).toBe('1405-08-19T17:00:00')
})

test.each([
  ['leftPaid', '200', '200'],
  ['leftPartlyPaid', '409 ORDER_NOT_PAID', '200'],
  ['leftBooked', '409 ORDER_NOT_PAID', '200'],
  ['running', '409 ORDER_NOT_PAID', '409 APPOINTMENT_NOT_ENDED'],
  ['walkIn', '200', '409 ORDER_WITHOUT_APPOINTMENT'],
  ['depositForfeited', '409 APPOINTMENT_STATUS_TRANSITION_INVALID', '409 APPOINTMENT_STATUS_TRANSITION_INVALID'],
] as const)('%s: closing is %s, completing quickly %s, and neither touches the invoice', async (name, close, quick) => {
  const path = `/orders/${VISITS[name].orderId}`
  const before = await books.order(VISITS[name])
  // The array is filled in order, so quick completion meets an order that the close may already
  // have closed, as with `leftPaid`, and must still answer 200.
  const answers = [await books.owner().patch(`${path}/close`), await books.owner().post(`${path}/quick-complete`)]
  expect(answers.map(outcomeOf)).toEqual([close, quick])
  // Where quick completion is refused, `isOpen` has to be what it was. For `walkIn` that holds
  // although its close answers 200, so that sale was closed to begin with.
  expect(await books.order(VISITS[name])).toMatchObject({
    invoice: before.invoice,
    ...(quick === '200' ? { isOpen: false, appointment: { status: 'completed' } } : { isOpen: before.isOpen }),
  })
})

test('a running visit that is paid can be completed before its time is over', async () => {
  const { invoice } = (await books.invoice(VISITS.running)).data
  // Payment makes the difference here: unpaid, the same visit is refused with
  // APPOINTMENT_NOT_ENDED in the table above.
  await books.pay(invoice.id, 1_250_000)
  await books.owner().post(`/orders/${VISITS.running.orderId}/quick-complete`)
  expect(await books.order(VISITS.running)).toMatchObject({ isOpen: false, appointment: { status: 'completed' } })
})

test('what waits for the business is counted, and a visit leaves the unclosed ones when it is closed', async () => {
  // Done before the counting, so the five unclosed visits no longer include this one. Completing
  // it also applies its deposit.
  await books.owner().post(`/orders/${VISITS.leftWithDeposit.orderId}/quick-complete`)
  expect((await books.order(VISITS.leftWithDeposit)).deposit?.status).toBe('applied')
  const { data: waiting } = await books.owner().get('/orders/action-required', { workspaceId })
  // Nested arrays must match in length and order, so exactly these two deposits wait for review.
  // The unclosed items must equal what their own route lists.
  expect(waiting).toMatchObject({
    pending: { total: 3 },
    unclosed: { total: 5, items: (await books.owner().get('/orders/unclosed', { workspaceId })).data },
    awaitingDeposit: { total: 1 },
    depositReview: {
      items: [
        { orderId: VISITS.depositSentTwice.orderId, latestProof: { flags: { duplicateFile: { sameWorkspace: 1 } } } },
        { orderId: VISITS.depositToReview.orderId, latestProof: { flags: { duplicateFile: { sameWorkspace: 0 } } } },
      ],
    },
  })
})

test('a visit that its customer calls off waits until somebody has the time, and her deposit until it is back', async () => {
  const { depositPaid, depositToRefund } = VISITS
  // Gives two lists of order ids, first the refunds that are due, then the visits called off, so
  // that a single comparison covers both.
  async function waiting() {
    const { depositRefund, calledOff } = (await books.owner().get('/orders/action-required', { workspaceId })).data
    return [depositRefund, calledOff].map(({ items }) => items.map(({ orderId }: { orderId: string }) => orderId))
  }
  const before = await waiting()
  expect(before[0]).toEqual([depositToRefund.orderId])
  await platform.control.run(cancelOnlineCommand, depositPaid)
  // The cancelled visit must join both lists; where in them it stands is left open.
  expect(await waiting()).toEqual(before.map((orderIds) => expect.arrayContaining([...orderIds, depositPaid.orderId])))

  const { deposit, appointment, items } = await books.order(depositPaid)
  await books.owner().post(`${IN_A}/deposits/${deposit?.id}/refund`)
  const { startTime, endTime } = appointment!
  const [line] = items
  // The same time with the same staff member is booked again, which takes the visit off the
  // called-off list. The refund just before clears the other list.
  await books.book({ startTime, endTime, services: [{ serviceId: line?.serviceId, staffId: line?.staffId, price: 1 }] })
  expect(await waiting()).toEqual(before)
})

test('only a visit without money can be deleted', async () => {
  const remove = async ({ appointmentId }: typeof VISITS.tomorrow) =>
    outcomeOf(await books.owner().delete(`/appointments/${appointmentId}`))
  // An invoice or a deposit that is still unpaid already counts as money; tomorrow's visit has
  // neither and goes.
  expect([
    await remove(VISITS.leftUnpaid),
    await remove(VISITS.awaitingDeposit),
    await remove(VISITS.tomorrow),
  ]).toEqual(['409 ORDER_HAS_MONEY', '409 ORDER_HAS_MONEY', '200'])
})
