/*
 * Drives the appointment routes and the online booking command against a seeded test platform and
 * checks the answers, the orders behind them and the texts that customers get. Requests of the
 * workspace go through the books client or a signed-in caller, online bookings through the
 * control's run, and rows are put straight into the store where a case needs other rules. Within a
 * test the calls build on each other: an earlier booking takes the hour, the colleague or the
 * quota that a later one is judged by. Time moves just where a test advances it.
 */
import { expect, test } from 'vitest'
import type { ApiAppointment } from '@/features/calendar/appointment'
import { booksClient, workspaceId } from '../books/testing'
import { HOUR } from '../platform/clock'
import { changeBookingRules } from '../records/booking-rules'
import { customers } from '../records/customers'
import { members } from '../records/members'
import { sentNotifications } from '../records/notifications'
import { onlinePageOf, onlinePages } from '../records/online-pages'
import { services } from '../records/services'
import { workingHours } from '../records/working-hours'
import { CUSTOMERS, PINNED_TODAY, SAMPLE, SERVICES, TEAM, VISITS } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'
import { bookOnlineCommand } from './customer-commands'
import { setSmsWallet } from './sms-wallet'

/**
 * The expectations count from the seeded state. The request visit, for example, is moved in two
 * rows of one table below and has to be pending at the start of both.
 */
const platform = testPlatform()
const { owner, book, setStatus, order } = booksClient(platform)

/**
 * Keeps the order of the order's items, so a visit of several services can be compared turn by
 * turn. A visit without an order gives undefined.
 */
const staffOf = (appointment: ApiAppointment) => appointment.order?.items?.map(({ staffId }) => staffId)
/**
 * Reads the notifications kept for the customer that a plain book() is made for, so the length
 * tells how many bookings, moves and cancellations were texted.
 */
const textsToNewcomer = () =>
  platform.store.list(sentNotifications, { customerId: CUSTOMERS.withoutVisits.id }).map(({ title }) => title)

test('a booking makes its order, goes to the first free member and is made once for its key', async () => {
  // Both calls carry this key, so the second has to answer with the first appointment. The single
  // text counted below shows that the booking's side effects ran once too.
  const key = { 'Idempotency-Key': 'one-intent' }
  const { data: first } = await book({ id: 'temporary' }, key)
  expect((await book({ id: 'temporary' }, key)).data).toEqual(first)
  // The item's unit price is a string in the appointment's answer, while the order gives its total
  // as a number.
  expect(first).toMatchObject({ status: 'booked', deposit: null, order: { items: [{ unitPrice: '600000' }] } })
  expect(await order(first)).toMatchObject({ appointmentId: first.id, totalAmount: 600_000, invoice: null })
  expect(textsToNewcomer()).toHaveLength(1)

  // Asks for the same default time again. Maryam is taken by the first visit, so the choice falls
  // to Sara, and sendNotif keeps the text count at one.
  const { data: second } = await book({ sendNotif: false })
  expect([staffOf(first), staffOf(second)]).toEqual([[TEAM.maryam.memberId], [TEAM.sara.memberId]])
  // A visit may be entered after it took place. Its sendNotif is left out, yet the count stays at
  // one, so a past booking sends no text.
  const yesterday = await book({ startTime: '1405-08-17T10:15', endTime: '1405-08-17T11:00' })
  expect(yesterday.data.status).toBe('booked')
  expect(textsToNewcomer()).toHaveLength(1)
})

test('each service of a visit goes to who is free when its turn comes', async () => {
  const haircut = { serviceId: SERVICES.haircut.id, duration: 45 }
  // Built without a staffId, a line leaves the choice of colleague to the booking.
  const at = (from: string, to: string, ...staffIds: string[]) =>
    book({
      startTime: `1405-08-19T${from}`,
      endTime: `1405-08-19T${to}`,
      services: staffIds.map((staffId) => ({ ...haircut, ...(staffId && { staffId }) })),
    })
  // Sara is busy from 18:15 to 19:00 and Maryam from 19:00 to 19:45. Neither is free for the whole
  // 90 minutes, so the last booking succeeds as expected only if each 45-minute service is judged
  // by its own span: Maryam first, then Sara at 19:00.
  await at('18:15', '19:00', TEAM.sara.memberId)
  await at('19:00', '19:45', TEAM.maryam.memberId)
  expect(staffOf((await at('18:15', '19:45', '', '')).data)).toEqual([TEAM.maryam.memberId, TEAM.sara.memberId])
})

test('visits may overlap, except one that was booked offline', async () => {
  const services = [{ serviceId: SERVICES.haircut.id, staffId: TEAM.sara.memberId }]
  const at = (from: string, to: string) => ({ services, startTime: `1405-08-19T${from}`, endTime: `1405-08-19T${to}` })
  // With this header the booking route demands a free time. The same span without it is accepted
  // below.
  const replayed = { 'X-Offline-Created-At': '2026-11-09T07:00:00Z' }
  // The requests run one after another. The first span collides with something of Sara's that lies
  // before 15:45, since the second, starting then, passes. The third repeats the refused span
  // without the header and may overlap. The fourth has no length, which is refused as a bad range
  // and not as a conflict.
  const answers = [
    await book(at('15:30', '16:15'), replayed),
    await book(at('15:45', '16:30'), replayed),
    await book(at('15:30', '16:15')),
    await book(at('15:30', '15:30')),
  ]
  expect(answers.map(outcomeOf)).toEqual(['409 APPOINTMENT_TIME_CONFLICT', '200', '200', '400 INVALID_TIME_RANGE'])
})

const INVALID = '409 APPOINTMENT_STATUS_TRANSITION_INVALID'

// The statuses of a row are applied in turn to one visit, so each outcome depends on those before
// it. Row one: booking twice is refused, completing twice is not, and a completed visit can't be
// cancelled. Row two: a request can neither start nor complete, and once cancelled it can't be
// booked. Row three: a booked visit can't go back to pending but may complete without having been
// in progress.
test.each([
  [
    'request',
    ['booked', 'booked', 'in_progress', 'completed', 'completed', 'cancelled'],
    [200, INVALID, 200, 200, 200, INVALID],
  ],
  ['request', ['in_progress', 'completed', 'cancelled', 'booked'], [INVALID, INVALID, 200, INVALID]],
  ['leftBooked', ['pending', 'completed'], [INVALID, 200]],
] as const)('%s is moved to %j', async (name, statuses, outcomes) => {
  const seen = []
  // Awaited one by one, because sending them together would lose the order that the outcomes rest
  // on.
  for (const status of statuses) seen.push(outcomeOf(await setStatus(VISITS[name].appointmentId, status)))
  // The table writes success as the number 200, while outcomeOf gives strings.
  expect(seen).toEqual(outcomes.map(String))
})

test.each([
  ['depositPaid', 'rejected'],
  ['leftRunning', 'no_show'],
  ['tomorrow', 'no_show'],
] as const)('who has not heard yet what a colleague did with %s cannot cancel it as %s', async (name, cancelReason) => {
  // A cancel reason that doesn't fit the visit gets the same refusal as an impossible status. The
  // next test shows the reason 'rejected' being accepted where it does fit.
  expect(outcomeOf(await setStatus(VISITS[name].appointmentId, 'cancelled', { cancelReason }))).toBe(INVALID)
})

test('what was booked on a phone without a network, and rejected there, is cancelled', async () => {
  // The header also makes the booking demand a free time, so the default hour has to be open here.
  const { data: visit } = await book({}, { 'X-Offline-Created-At': '2026-11-09T07:00:00Z' })
  expect(outcomeOf(await setStatus(visit.id, 'cancelled', { cancelReason: 'rejected' }))).toBe('200')
})

test('a move and a cancellation are told to the customer unless that is switched off, and the history has both', async () => {
  // Of the three steps just the move leaves sendNotif out, so the one text counted below is the
  // move's.
  const { data: visit } = await book({ sendNotif: false })
  const span = { startTime: '1405-08-20T19:00', endTime: '1405-08-20T19:45' }
  await owner().put(`/appointments/${visit.id}`, span)
  await setStatus(visit.id, 'cancelled', { sendNotif: false })
  expect(textsToNewcomer()).toHaveLength(1)

  const { isOpen, appointment, activity } = await order(visit)
  expect([isOpen, appointment?.startTime]).toEqual([false, '1405-08-20T19:00:00'])
  // The history runs from newest to oldest. 'sent' stands right after the move in time, and the
  // silent booking and cancellation have no such entry.
  expect(activity.map(({ action }) => action)).toEqual(['cancelled', 'sent', 'rescheduled', 'created'])
  // A cancelled visit can't be moved any more, even when the request names only a new end.
  expect(outcomeOf(await owner().put(`/appointments/${visit.id}`, { endTime: '1405-08-20T20:00' }))).toBe(
    '409 APPOINTMENT_LOCKED',
  )
})

test('the answer to a change of status or time says whether the customer was sent an SMS', async () => {
  // The booking made here sends its own text, yet the second cancellation answers false:
  // customerTexted speaks of the request at hand and not of earlier texts about the visit.
  const cancelNew = async (sendNotif: boolean) =>
    (await setStatus((await book()).data.id, 'cancelled', { sendNotif })).data.customerTexted
  expect([await cancelNew(true), await cancelNew(false)]).toEqual([true, false])
  const { data: visit } = await book()
  const move = async (startTime: string) =>
    (await owner().put(`/appointments/${visit.id}`, { startTime, endTime: '1405-08-20T21:00' })).data.customerTexted
  // Asked for once more, a move sends nothing, and says nothing of the SMS that has gone.
  expect([await move('1405-08-20T19:00:00'), await move('1405-08-20T19:00:00')]).toEqual([true, undefined])
  // With an empty wallet a text that was asked for can't go out. The answer is then false, unlike
  // the undefined of a repeated move, because the visit did move to 20:00.
  await platform.control.run(setSmsWallet, { balance: 0 })
  expect([await cancelNew(true), await move('1405-08-20T20:00:00')]).toEqual([false, false])
})

test('staff see everybody’s visits, since they book for colleagues', async () => {
  // The limit is far above the default page of 20, so that both callers' answers can be compared
  // as whole weeks.
  const week = { workspaceId, startDate: PINNED_TODAY, endDate: '1405-08-24', limit: 200 }
  const all: ApiAppointment[] = (await owner().get('/appointments', week)).data.data
  // Without at least one visit that the staff member has no part in, the equality below would
  // prove nothing.
  expect(all.some((one) => !staffOf(one)?.includes(SAMPLE.staff.memberId))).toBe(true)
  expect((await platform.as(SAMPLE.staff).get('/appointments', week)).data.data).toEqual(all)
})

test('free slots lie ahead, inside the hours and outside the visits of who gives the service', async () => {
  const query = { workspaceId, date: PINNED_TODAY, serviceId: SERVICES.facial.id }
  const { slots } = (await owner().get('/appointments/available-slots', query)).data
  // The times have a fixed width, so comparing them as text compares them as times.
  expect(slots[0].startTime >= `${PINNED_TODAY}T12:15:00`).toBe(true)
  expect(slots.at(-1).endTime).toBe(`${PINNED_TODAY}T20:00:00`)
})

test('online, a returning customer is booked at once and a new one waits for her deposit', async () => {
  // Only the customer is named, so the command's own defaults choose the service and the time.
  const online = (customer: { id: string }) => platform.control.run(bookOnlineCommand, { customerId: customer.id })
  expect(await online(CUSTOMERS.regular)).toMatchObject({ status: 'booked', depositId: null })
  expect(await online(CUSTOMERS.withoutVisits)).toMatchObject({ status: 'pending', depositId: expect.any(String) })
  await expect(online(CUSTOMERS.blocked)).rejects.toThrow('ONLINE_BOOKING_BLOCKED')
})

/** The status of the booked facial, or the refusal. */
const bookFacial = ({ phone }: { phone: string }, startTime: string) =>
  platform.control
    .run(bookOnlineCommand, { phone, serviceId: SERVICES.facial.id, startTime })
    .then(({ status }) => status, String)
/**
 * bookFacial turns a refusal into its text, which holds more than the code, hence a match on a
 * part of it.
 */
const notFree = expect.stringContaining('TIME_NOT_FREE')

test('online, an hour is given once, and only with a colleague who takes the customer', async () => {
  const { store } = platform
  const { regular, withoutVisits, deleted } = CUSTOMERS
  const online = (customer: { phone: string }, time: string) => bookFacial(customer, `1405-08-20T${time}`)
  // Shirin's member row is needed because the audience is narrowed for her alone further down.
  const [facialist] = store.list(members, { accountId: TEAM.shirin.accountId })
  // A deleted customer who books by phone is treated as new and waits as pending. Her pending
  // visit already holds 09:00, so the regular customer is turned away.
  expect([await online(deleted, '09:00'), await online(regular, '09:00')]).toEqual(['pending', notFree])
  // The phone still has a single customer record with its old id, so the booking made no second
  // one.
  expect(store.list(customers, { phone: deleted.phone })).toMatchObject([{ id: deleted.id }])

  store.put(members, { ...facialist!, onlineAudience: 'returning' })
  // The same hour is refused to the newcomer and then given to the returning customer, so the
  // audience was the obstacle and not the hour. The refusal reads as a time that isn't free.
  expect([await online(withoutVisits, '18:30'), await online(regular, '18:30')]).toEqual([notFree, 'booked'])
  // Both times lie outside the working hours. Once the allowed hours reach 23:59, 22:45 is
  // accepted, which shows that the hours had refused it.
  expect([await online(regular, '03:00'), await online(regular, '22:45')]).toEqual([notFree, notFree])
  for (const row of store.list(workingHours, { entityId: workspaceId, format: 'allow' }))
    store.put(workingHours, { ...row, endTime: '23:59' })
  expect(await online(regular, '22:45')).toBe('booked')
})

test.each([
  ['ONLINE_PAGE_INACTIVE', { page: { status: 'inactive' } }],
  ['ONLINE_BOOKING_CLOSED', { rules: { onlineAudience: 'returning' } }],
  ['SERVICE_NOT_ONLINE', { wish: { serviceId: SERVICES.updo.id } }],
  ['BOOKING_TOO_SOON', { wish: { startTime: `${PINNED_TODAY}T13:00:00` } }],
  ['BOOKING_TOO_FAR', { wish: { startTime: '1405-09-19T10:00:00' } }],
  ['DAILY_CAP_REACHED', { rules: { dailyOnlineCap: 1 } }],
  ['TOO_MANY_OPEN', { rules: { maxOpenPerCustomer: 1 } }],
] as const)('a second online booking is refused with %s', async (code, change) => {
  const { store, control } = platform
  const workspaceId = SAMPLE.businessA.id
  // This day is still within reach: the first booking on it succeeds, while the row for
  // BOOKING_TOO_FAR asks for one day later.
  const first = { customerId: CUSTOMERS.withoutVisits.id, startTime: '1405-09-18T10:00:00' }
  await control.run(bookOnlineCommand, first)
  // Changes come after the first booking, which would otherwise be refused itself.
  if ('page' in change) store.put(onlinePages, { ...onlinePageOf(store, workspaceId)!, ...change.page })
  if ('rules' in change) changeBookingRules(store, workspaceId, change.rules)
  // By default the second booking is on the same day at 16:00, so a cap of one per day or one open
  // visit is already used up. A wish is spread last and replaces the time or adds a service.
  const second = { ...first, startTime: '1405-09-18T16:00:00', ...('wish' in change && change.wish) }
  await expect(control.run(bookOnlineCommand, second)).rejects.toThrow(code)
})

test('online, the pauses between visits stay free and a gap is as short as the rules ask for', async () => {
  const { store } = platform
  const at = (time: string, day = '1405-08-25') => bookFacial(CUSTOMERS.regular, `${day}T${time}`)
  // One customer makes all the bookings here, so the limit on open visits has to be lifted.
  changeBookingRules(store, workspaceId, { bufferMinutes: 30, maxOpenPerCustomer: null })
  // With a pause of 30 minutes, 11:30 comes too close before the 13:00 visit and 14:30 too close
  // after it, so the facial lasts longer than an hour.
  expect([await at('13:00'), await at('11:30'), await at('14:30')]).toEqual(['booked', notFree, notFree])
  store.put(services, { ...store.linked(services, SERVICES.facial.id), bufferAfterMinutes: 45 })
  // A pause of 45 minutes for the service moves the next start from 14:45 to 15:00.
  expect([await at('14:45'), await at('15:00')]).toEqual([notFree, 'booked'])
  changeBookingRules(store, workspaceId, { maxGapMinutes: 15 })
  // The visit at 15:00 is followed by its 45-minute pause. At 17:30 the idle time left after that
  // exceeds 15 minutes, at 17:15 it doesn't.
  expect([await at('17:30'), await at('17:15')]).toEqual([notFree, 'booked'])

  // A day of two shifts, and a service that ends between two steps.
  changeBookingRules(store, workspaceId, { maxGapMinutes: 0, slotStepMinutes: 30 })
  store.put(services, { ...store.linked(services, SERVICES.facial.id), bufferAfterMinutes: 0 })
  const onThursday = (time: string) => at(time, '1405-08-28')
  // The 09:00 facial ends after 10:00 but before 10:30. With steps of 30 minutes, 10:30 is the
  // first start that can follow, so it counts as leaving no gap, while 11:00 skips a step. The
  // start of the second shift, 16:00, is accepted too, so the break isn't counted as a gap.
  expect([await onThursday('09:00'), await onThursday('11:00')]).toEqual(['booked', notFree])
  expect([await onThursday('10:30'), await onThursday('16:00')]).toEqual(['booked', 'booked'])
})

test('a no-show counts against online bookings for a year', async () => {
  changeBookingRules(platform.store, workspaceId, { noShowThreshold: 1, noShowAction: 'block' })
  // Books a visit on a past day, marks it as missed and then tries online for the same customer,
  // so the last line either gives the booking or throws its refusal.
  const missedOn = async (day: string) => {
    const { data } = await book({ startTime: `${day}T10:00`, endTime: `${day}T11:00` })
    await setStatus(data.id, 'cancelled', { cancelReason: 'no_show' })
    return platform.control.run(bookOnlineCommand, { customerId: CUSTOMERS.withoutVisits.id })
  }
  // The first missed day lies just over a year back and doesn't count, so the customer can still
  // book. The second lies within the year and reaches the threshold of one.
  expect(await missedOn('1404-08-17')).toMatchObject({ status: 'pending' })
  await expect(missedOn('1404-08-19')).rejects.toThrow('ONLINE_BOOKING_BLOCKED')
})

test('time ends a request and an unpaid deposit, but never a receipt that waits for the owner', async () => {
  const { request, awaitingDeposit, depositToReview } = VISITS
  const states = () =>
    Promise.all(
      [request, awaitingDeposit, depositToReview].map(async (visit) => {
        const { appointment, deposit } = await order(visit)
        // A cancel reason hides the status, so 'expired' below is a cancelled request. The trim
        // removes the blank left when a visit has no deposit.
        return `${appointment?.cancelReason ?? appointment?.status} ${deposit?.status ?? ''}`.trim()
      }),
    )
  await platform.control.advance(3 * HOUR)
  expect(await states()).toEqual(['pending', 'deposit_unpaid expired', 'pending under_review'])
  // A limit that is set while requests wait runs from then on.
  for (const approvalTimeoutMinutes of [60, 720])
    await owner().put(`/workspace/${workspaceId}/booking-rules`, { approvalTimeoutMinutes })
  // The limit of 720 minutes was set at hour 3. At hour 12 only nine hours of it have run, so the
  // request still waits; at hour 15 the twelve hours are full and it expires. Counted from when
  // the request was made, it would have ended by hour 12.
  await platform.control.advance(9 * HOUR)
  expect((await states())[0]).toBe('pending')
  await platform.control.advance(3 * HOUR)
  expect(await states()).toEqual(['expired', 'deposit_unpaid expired', 'pending under_review'])
})
