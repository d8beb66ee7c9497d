/*
 * Checks the owner's home screen through the API: the weekly and monthly reports, the chart, the
 * advice and the news. The tests mostly change the store through the books functions or the
 * control, then read the answer as the owner. Business A and business B are often compared, to
 * show that what happens in one does not leak into the other.
 */
import { expect, test } from 'vitest'
import { systemAct } from '../books/act'
import { book, changeStatus } from '../books/appointments'
import { customerAct } from '../books/online-booking'
import { quickComplete } from '../books/orders'
import { DAY } from '../platform/clock'
import { credits } from '../records/credits'
import { customers } from '../records/customers'
import { orders } from '../records/orders'
import { payments } from '../records/payments'
import { services } from '../records/services'
import { CUSTOMERS, PINNED_NOW, SAMPLE, SERVICES } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { publishNewsCommand } from './news'

const platform = testPlatform()
const [A, B] = [SAMPLE.businessA.id, SAMPLE.businessB.id]
/**
 * Gives back only the data of the answer, so a test that cares about the status has to use
 * outcomeOf instead.
 */
const read = async (path: string) => (await platform.as(SAMPLE.owner).get(path)).data
const kindsFor = async (workspaceId: string) =>
  (await read(`/workspace/${workspaceId}/recommendations`)).items.map(({ kind }: { kind: string }) => kind)

// The visits sit on both edges of the week from 7 to 13 Farvardin. The 6th falls in the week
// before, the 7th and the 13th inside, and the 14th after it. All start at 23:00, so the one on
// the 13th also proves that Friday counts until late in the evening.
test('a week is counted from its Saturday to its Friday night, beside the week before', async () => {
  const { store } = platform
  const now = Date.parse(PINNED_NOW)
  function visit(who: { id: string }, day: string, isOnline = false) {
    const customer = store.linked(customers, who.id)
    // The same service twice in one visit. Two visits in the week hold four such lines, yet
    // topServices expects 2: it counts visits, not lines.
    const lines = [SERVICES.haircut, SERVICES.haircut].map(({ id }) => ({ service: store.linked(services, id) }))
    const span = { startTime: `${day}T23:00:00`, endTime: `${day}T23:30:00` }
    return book(isOnline ? customerAct(store, now, customer) : systemAct(store, now), { customer, lines, ...span })
  }
  // 2027-03-27 is Saturday, 7 Farvardin 1406.
  changeStatus(systemAct(store, now), visit(CUSTOMERS.withoutVisits, '1406-01-05'), { status: 'cancelled' })
  visit(CUSTOMERS.regular, '1406-01-06')
  visit(CUSTOMERS.regular, '1406-01-07')
  visit(CUSTOMERS.withoutVisits, '1406-01-13', true)
  visit(CUSTOMERS.withoutVisits, '1406-01-14')

  // The cancelled visit of the 5th counts under cancellations but not under bookings, which leaves
  // 1 booking in the week before. It does not make its customer a known one either, so her online
  // visit on the 13th still counts as that of a new customer.
  expect(await read(`/workspace/${A}/reports/weekly?week=2027-03-27`)).toMatchObject({
    range: { start: '1406-01-07', end: '1406-01-13' },
    current: { bookings: 2, onlineBookings: 1, onlineShare: 0.5, newCustomers: 1, cancellations: 0 },
    previous: { bookings: 1, onlineBookings: 0, newCustomers: 0, cancellations: 1 },
    topServices: [{ name: SERVICES.haircut.name, bookings: 2 }],
  })
  // The month holds the visits of the 6th, 7th, 13th and 14th; the cancelled one is left out.
  expect((await read(`/workspace/${A}/reports/monthly?month=1406-01`)).current.bookings).toBe(4)
  expect((await read(`/workspace/${B}/reports/monthly?month=1406-01`)).current.bookings).toBe(0)
  // 30 February does not exist, so the date is refused, not moved on into March.
  expect(outcomeOf(await platform.as(SAMPLE.owner).get(`/workspace/${A}/reports/weekly?week=2027-02-30`))).toMatch(
    /^400/,
  )
})

test('the chart ends on this month, and agrees with its report', async () => {
  const { months } = await read(`/workspace/${A}/reports/appointments-by-jalali-month`)
  const { current } = await read(`/workspace/${A}/reports/monthly`)
  // Six months that end with the eighth, the month of the pinned clock. The monthly report is read
  // without a month and has to mean that same one.
  expect(months.map(({ month }: { month: number }) => month)).toEqual([3, 4, 5, 6, 7, 8])
  expect(months.at(-1).appointmentCount).toBe(current.bookings)
})

test('advice follows the state of each business, and rests for two weeks', async () => {
  // Other advice may stand beside these two, so only their presence is checked.
  expect(await kindsFor(B)).toEqual(expect.arrayContaining(['wallet_low', 'payment_method']))
  expect(await kindsFor(A)).not.toContain('payment_method')

  // Snoozed for B alone: A must keep the same advice, and B gets it back once exactly 14 days have
  // passed.
  await platform.as(SAMPLE.owner).post(`/workspace/${B}/recommendations/install_app/state`, { action: 'snooze' })
  expect(await kindsFor(B)).not.toContain('install_app')
  expect(await kindsFor(A)).toContain('install_app')
  await platform.control.advance(14 * DAY)
  expect(await kindsFor(B)).toContain('install_app')
})

test('the first payment is asked for while the list that takes it holds a visit', async () => {
  const { store } = platform
  const act = systemAct(store, Date.parse(PINNED_NOW))
  // Without this, B would already have payments, and the advice is about the first one.
  for (const { id } of store.list(payments, { workspaceId: B })) store.remove(payments, id)
  const [customer] = store.list(customers, { workspaceId: B })
  const lines = [{ service: store.linked(services, SERVICES.lashLift.id) }]
  const span = { startTime: '1405-08-17T10:00:00', endTime: '1405-08-17T11:00:00' }
  const { orderId } = book(act, { customer: customer!, lines, ...span })
  expect(await kindsFor(B)).toContain('record_payment')
  // Completing the order takes the visit off the list, and the advice has to go with it.
  quickComplete(act, store.linked(orders, orderId))
  expect(await kindsFor(B)).not.toContain('record_payment')
})

test('the advice about a credit that ends soon leads to whose it is', async () => {
  const { store } = platform
  const [credit] = store.list(credits, { workspaceId: A, status: 'active' })
  // The spread keeps the id, so this replaces the credit with one that ends a day after the pinned
  // time.
  store.put(credits, { ...credit!, expiresAt: Date.parse(PINNED_NOW) + DAY })
  const { items } = await read(`/workspace/${A}/recommendations`)
  expect(items).toContainEqual(
    expect.objectContaining({
      kind: 'customer_credit_expiring',
      primary: expect.objectContaining({ href: `/customers/${credit!.customerId}` }),
    }),
  )
})

test('a new look is to be published only while customers see another one', async () => {
  const online = `/workspace/workspaces/${A}/online`
  const { published } = (await read(online)).workspaceOnline.theme
  for (const seasonal of [true, false]) {
    // The draft differs from the published theme in nothing but seasonal. With true there is
    // something to publish; with false the draft has to match what customers see, and the advice
    // must be gone.
    await platform.as(SAMPLE.owner).post(`${online}/theme/draft`, { config: { ...published, seasonal } })
    expect((await kindsFor(A)).includes('theme_unpublished')).toBe(seasonal)
  }
})

test('news is seen by one business at a time', async () => {
  const { id } = await platform.control.run(publishNewsCommand, {})
  await platform.as(SAMPLE.owner).post(`/workspaces/${A}/news/${id}/seen`)
  // The limit shortens only the items; total and unseenCount still cover all the news.
  expect(await read(`/workspaces/${A}/news?limit=1`)).toMatchObject({
    total: 31,
    unseenCount: 3,
    items: [{ seen: true }],
  })
  // Would be 30 if the mark set in A counted for B as well.
  expect((await read(`/workspaces/${B}/news`)).unseenCount).toBe(31)
})
