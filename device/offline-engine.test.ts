/*
 * Runs the offline layer through the feature APIs, against an in-memory SQL database and a fake
 * server that are both set up anew for each test. A typical test cuts the network, makes writes
 * that land in the outbox, reconnects, and then checks the outbox, the requests that reached the
 * server, or what a read shows while the network is cut again. The switches phone and isCut are
 * looked at on each call, so a test can flip them halfway. Answers given inside a test take
 * precedence over those of the setup. The clock is moved by hand, because snapshots, kept answers
 * and retries depend on elapsed time.
 */
import initSqlJs from 'sql.js'
import { afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { apiClient } from '@/core/api/api-client'
import { onChange } from '@/core/api/changes'
import { useAuthStore } from '@/core/session/auth-store'
import { customerCreditsApi } from '@/features/automations/customer-credits-api'
import type { AppointmentCreateBody } from '@/features/calendar/appointment'
import { appointmentsApi } from '@/features/calendar/appointments-api'
import type { CustomerCreateBody } from '@/features/customers/customer'
import { customersApi } from '@/features/customers/customers-api'
import { ordersApi } from '@/features/orders/orders-api'
import { sqlitePlugin } from '@/simulators/phone/sqlite-plugin'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { discardOutboxItem } from './offline/outbox'
import { mendingOf } from './offline/outbox-facts'
import { retryOutboxItem, settleRedone, syncNow } from './offline/sync'
import { startOffline, stopOffline, wipeOfflineData } from './offline-engine'
import { type OutboxItem, useOfflineStore } from './offline-store'
import { personOf } from './redo'
import { questionBeforeSignOut, unaskedSignOut } from './unsent-work'

/**
 * Has to be made with vi.hoisted: vi.mock is moved above the imports, and its factory could not
 * reach an ordinary constant of this module.
 */
const phone = vi.hoisted(() => ({
  sqlite: {} as Record<string, (options: unknown) => unknown>,
  /** The plugin's next call of this name fails, as if the app were closed just then. */
  failing: '',
  /** All calls of this name go unanswered. */
  silent: '',
}))

vi.mock('./native-plugins', () => ({
  VorlaAuth: {
    getTokens: async () => ({}),
    setTokens: async () => {},
    clearTokens: async () => {},
    // Renewing a token is refused, so a request that the server answers with 401 finds no new
    // token to go on with, and the session ends.
    refresh: () => Promise.reject({ data: { status: 401 } }),
  },
  CapacitorSQLite: new Proxy(
    {},
    {
      // The method is looked up when it is called, not when the mock is built, because beforeEach
      // puts a new plugin into phone.sqlite for each test.
      get: (_, name: string) => async (options: unknown) => {
        if (phone.silent === name) return new Promise(() => {})
        if (phone.failing !== name) return phone.sqlite[name]?.(options)
        // Cleared before the throw, so that just one call fails and the next one of the same name
        // works again. The silent switch, by contrast, holds until a test resets it.
        phone.failing = ''
        throw new Error('The disk failed')
      },
    },
  ),
}))

const DAY = '1403-01-01'
const HOUR = 3_600_000
const NIKA = { firstName: 'نیکا', lastName: 'رستمی', phone: '09125550000' } as CustomerCreateBody
/**
 * Stored in UTC, while the API gives local time in the Persian calendar: 08:30Z on 2024-03-20
 * comes back as 12:00 on 1403-01-01, which is DAY. In the same way updatedAt comes back as
 * 1402-12-11T11:30:00.
 */
const SYNCED = { id: 'v1', startTime: '2024-03-20T08:30:00Z', status: 'booked', updatedAt: '2024-03-01T08:00:00Z' }
const ROUTES = {
  customer: 'POST /customers/workspaces/w1',
  booking: 'POST /appointments',
  status: 'PATCH /appointments/:id/status',
  snapshot: 'GET /app/sync/snapshot',
  changes: 'GET /app/sync/changes',
}

let isCut = false
let server: ReturnType<typeof fakeServer>
/** Also those that the network lost. */
let sentKeys: (string | null)[]

const outbox = () => useOfflineStore.getState().items
/**
 * Gives one string per item in queue order, such as "pending 1" for an item that waits after one
 * counted try.
 */
const states = () => outbox().map(({ status, attempts }) => `${status} ${attempts}`)
const day = async () => (await appointmentsApi.getAppointments('w1', DAY, DAY)).map(({ id, status }) => [id, status])
/**
 * Moves the date only. Real timers do not fire through this, so a test that needs them to fire
 * uses fake timers and advances those.
 */
const passes = (ms: number) => vi.setSystemTime(Date.now() + ms)

/**
 * Each call makes a new key unless one is passed; passing the same key twice stands for the same
 * booking tried again. The visit is at 15:00, after the synced one at 12:00, which fixes the order
 * in which day() lists them.
 */
function book(customerId: string, idempotencyKey: string = crypto.randomUUID(), isCorrected = false) {
  const services = [{ serviceId: 's1', price: 500, duration: 30 }]
  const body = { customerId, startTime: `${DAY}T15:00:00`, endTime: `${DAY}T15:30:00`, services }
  return appointmentsApi.createAppointment('w1', body as AppointmentCreateBody, { idempotencyKey, isCorrected })
}

async function start() {
  await startOffline('w1')
  await syncNow()
}

async function reconnect() {
  // The cut has to end before the sync starts, or the sync would fail like the ones before it.
  isCut = false
  await syncNow()
}

/** A new customer, her booking and its cancellation. */
async function workOffline() {
  isCut = true
  const customer = await customersApi.createCustomer('w1', NIKA)
  // The booking refers to the customer by her temporary id, and the status change below refers to
  // the booking by its own. A replay therefore has to put in the server's ids step by step.
  const visit = await book(customer.id)
  isCut = true
  await appointmentsApi.updateAppointmentStatus('w1', visit.id, 'cancelled', { sendNotif: false })
  // Queueing behind a waiting write starts a sync, which fails.
  await vi.waitFor(() => expect(useOfflineStore.getState().syncing).toBe(false), { interval: 1 })
  await syncNow()
  return { customer, visit }
}

beforeEach(async () => {
  vi.setSystemTime(SYNCED.startTime)
  // Serves as the disk. It lives as long as the test, so what was written before stopOffline is
  // there for the next start, while the next test begins with an empty one.
  const files = new Map<string, unknown>()
  const disk = {
    read: async <Value>(name: string) => files.get(name) as Value,
    write: async (name: string, value: unknown) => files.set(name, value),
  }
  const state = { secret: null, connections: [] }
  phone.sqlite = sqlitePlugin(initSqlJs, disk, () => state) as unknown as typeof phone.sqlite
  phone.silent = ''
  isCut = false
  sentKeys = []
  server = fakeServer()
  // Taken after the fake server is set up and before the stub below replaces the global; looked up
  // later, fetch would be the stub, and it would call itself.
  const reach = fetch
  vi.stubGlobal('fetch', (address: string, init: RequestInit) => {
    sentKeys.push(new Headers(init.headers).get('Idempotency-Key'))
    // A TypeError is what fetch rejects with when there is no connection, as opposed to an answer
    // with an error status.
    return isCut ? Promise.reject(new TypeError('Failed to fetch')) : reach(address, init)
  })
  // The service's name is here because a booking made without a network takes its serviceName from
  // the synced services.
  server.answer(ROUTES.snapshot, { cursor: 7, appointments: [SYNCED], services: [{ id: 's1', name: 'کوتاهی' }] })
  server.answer(ROUTES.changes, { cursor: 7, changes: [], hasMore: false })
  server.answer(ROUTES.customer, { customer: { ...NIKA, id: 'c9', workspaceId: 'w1' } })
  // Echoes the booking, so its customerId and times return as they were sent. The time of change
  // comes from the mocked clock and thus moves along with passes().
  server.answer(ROUTES.booking, ({ body }) => ({
    ...(body as object),
    id: 'v9',
    status: 'booked',
    updatedAt: new Date().toISOString(),
  }))
  server.answer(ROUTES.status, ({ body }) => ({ id: 'v9', startTime: `${DAY}T15:00:00`, ...(body as object) }))
  signInAs()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  // Comes last, since it syncs at once and needs the routes, the session and the native platform
  // in place.
  await start()
})

afterEach(async () => {
  // The wipe and the sync after it run while fetch and Capacitor are still stubbed; with the
  // globals restored first, they would reach for the real ones.
  await wipeOfflineData()
  await syncNow()
  vi.unstubAllGlobals()
  vi.useRealTimers()
})

test('writes outlive a restart, and replay in order under the server’s ids and their first keys', async () => {
  const { customer, visit } = await workOffline()
  expect(visit).toMatchObject({ customer: { phone: NIKA.phone }, services: [{ serviceName: 'کوتاهی', price: 500 }] })
  // The first request with a key is the customer's create that the network lost. The server must
  // later see this very key, and see it once.
  const firstKey = sentKeys.find(Boolean)

  stopOffline()
  const starting = start()
  // The day is read while the start is still running, so the read has to bring in the stored
  // outbox rather than show the synced visit alone.
  expect(await day()).toEqual([
    ['v1', 'booked'],
    [visit.id, 'cancelled'],
  ])
  await starting
  // The digits 555 are part of 09125550000: a customer who exists on the phone alone is found by
  // her number.
  expect(await customersApi.searchCustomers('w1', '555', 'phone')).toMatchObject([{ id: customer.id }])

  await reconnect()
  expect(outbox()).toEqual([])
  expect(server.sent(ROUTES.customer).map(({ headers }) => headers.get('Idempotency-Key'))).toEqual([firstKey])
  expect(server.sent(ROUTES.booking)).toMatchObject([{ body: { customerId: 'c9' } }])
  expect(server.sent(ROUTES.status)).toMatchObject([{ path: '/appointments/v9/status', body: { sendNotif: false } }])

  // A form that was open meanwhile still holds the temporary id.
  await book(customer.id)
  // The outbox is empty by now, so the link from the temporary id to c9 has to outlive the item
  // that created it.
  expect(server.sent(ROUTES.booking).at(-1)).toMatchObject({ body: { customerId: 'c9' } })
})

test.each([
  ['a broken server', refusal(503, 'DOWN'), 'pending'],
  ['too many requests', refusal(429, 'RATE_LIMITED'), 'pending'],
  ['the first request still running', refusal(409, 'IDEMPOTENCY_IN_PROGRESS'), 'pending'],
  ['a Wi-Fi’s sign-in page', new Response('<html>'), 'pending'],
  ['a taken time', refusal(409, 'APPOINTMENT_TIME_CONFLICT'), 'conflict'],
  ['another refusal', refusal(409, 'APPOINTMENT_LOCKED'), 'failed'],
])('after %s the booking is kept, and only a refusal lets the next one pass', async (_, answer, status) => {
  // Two bookings wait, and the first is answered badly once. If the answer says nothing about the
  // booking itself, the drain stops there: "pending 1", "pending 0". If it is a refusal, the first
  // is set aside and the second goes out, which leaves one state. The sign-in page is a response
  // with status 200, and still must not count as success.
  isCut = true
  await book('c1', 'first-key')
  await book('c2')
  server.answer(ROUTES.booking, answer, { times: 1 })
  await reconnect()
  expect(states()).toEqual(status === 'pending' ? ['pending 1', 'pending 0'] : [`${status} 1`])

  await retryOutboxItem('first-key')
  await expect.poll(outbox).toEqual([])
  const keys = server.sent(ROUTES.booking).map(({ headers }) => headers.get('Idempotency-Key'))
  // Once for the bad answer and once for the retry. The key stays the same, so that a server which
  // had stored the first request could recognise the second.
  expect(keys.filter((key) => key === 'first-key')).toHaveLength(2)
})

test('refused items get the server’s id when their create succeeds at last', async () => {
  await workOffline()
  server.answer(ROUTES.customer, refusal(403, 'FORBIDDEN'), { times: 1 })
  server.answer(ROUTES.booking, refusal(404, 'CUSTOMER_NOT_FOUND'), { times: 1 })
  server.answer(ROUTES.status, refusal(404, 'APPOINTMENT_NOT_FOUND'), { times: 1 })
  await reconnect()
  // The loop runs over the list as it was at the start, oldest first, so the customer's create
  // succeeds before the booking that needs its id, and the booking before its status change. The
  // poll waits for each item to go, as the next one depends on its result.
  for (const { id } of outbox()) {
    await retryOutboxItem(id)
    await expect.poll(() => outbox().map((item) => item.id)).not.toContain(id)
  }
  expect(server.sent(ROUTES.booking).at(-1)).toMatchObject({ body: { customerId: 'c9' } })
  expect(server.sent(ROUTES.status).at(-1)?.path).toBe('/appointments/v9/status')
})

test('a booking goes to the customer who has the phone already, and a status that holds already is done', async () => {
  await workOffline()
  // The refusal names the customer who owns the number, and the booking is sent for c5. The create
  // itself stays as failed, because the new customer's data was not stored.
  server.refuse(ROUTES.customer, 409, 'CUSTOMER_PHONE_EXISTS', { details: { customerId: 'c5' } })
  // The phone asks for cancelled and the server says the visit is at cancelled already, so the
  // wanted state holds and the item leaves the outbox despite the 409.
  server.refuse(ROUTES.status, 409, 'APPOINTMENT_STATUS_TRANSITION_INVALID', { details: { from: 'cancelled' } })
  await reconnect()
  expect(server.sent(ROUTES.booking)).toMatchObject([{ body: { customerId: 'c5' } }])
  expect(outbox()).toMatchObject([{ op: 'customer.create', status: 'failed' }])
})

test('a correction that was stored is no alarm, though the server trims a name and does not tell all', async () => {
  isCut = true
  // The server will answer with the name without its trailing space and with no email field at
  // all. Neither difference may be taken as a sign that the correction was lost.
  const typed = { ...NIKA, firstName: `${NIKA.firstName} `, email: '' }
  await customersApi.createCustomer('w1', typed, { isCorrected: true })
  await book('c1', undefined, true)
  await reconnect()
  expect(outbox()).toEqual([])
})

test('a failing disk neither reports a booking as made nor loses one that was sent', async () => {
  isCut = true
  // The first failure hits the storing of the queued booking. The caller must get the error, and
  // the day must show the synced visit alone.
  phone.failing = 'executeSet'
  await expect(book('c1', 'one-key')).rejects.toThrow('The disk failed')
  expect(await day()).toHaveLength(1)

  await book('c1', 'one-key')
  // The second failure comes after the server has taken the booking, so the phone cannot record
  // the success. The item stays without a counted try and is sent again under the same key, which
  // is why the server sees one-key twice while the day shows v9 once.
  phone.failing = 'executeSet'
  await reconnect()
  expect(states()).toEqual(['pending 0'])
  await syncNow()
  expect(server.sent(ROUTES.booking).map(({ headers }) => headers.get('Idempotency-Key'))).toEqual([
    'one-key',
    'one-key',
  ])
  isCut = true
  expect((await day()).flat()).toEqual(['v1', 'booked', 'v9', 'booked'])
})

test('a discarded booking takes its own changes along, and leaves its customer', async () => {
  await workOffline()
  // Index 1 is the booking, between the customer's create and the cancellation. The cancellation
  // goes with it, since it would have no visit to apply to.
  await discardOutboxItem(outbox()[1]?.id ?? '')
  expect(outbox()).toMatchObject([{ op: 'customer.create' }])
})

test('a request that was decided without a network no longer waits for the owner', async () => {
  // The total is 2 though one item is listed. Deciding v1 must lower the total by one, to 1;
  // counting the remaining items would give 0.
  const summary = { pending: { total: 2, items: [{ id: 'v1', status: 'pending' }] }, unclosed: { total: 0, items: [] } }
  server.answer('GET /orders/action-required', summary)
  await ordersApi.getActionRequired('w1')
  isCut = true
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'booked')
  expect(await ordersApi.getActionRequired('w1')).toMatchObject({ pending: { total: 1, items: [] } })
})

test('a change of a visit beyond the synced days names its customer', async () => {
  // Visit v7 is not in the snapshot, so the order read just before the cut is where the customer's
  // name can come from. The queued item takes it along in its record.
  const order = { id: 'o7', customer: NIKA, appointment: { id: 'v7', status: 'pending' } }
  server.answer('GET /orders/o7', order)
  await apiClient.get('/orders/o7')
  isCut = true
  await appointmentsApi.updateAppointmentStatus('w1', 'v7', 'booked')
  expect(outbox()).toMatchObject([{ payload: { record: { orderId: 'o7', order: { customer: NIKA } } } }])
})

test('a session that ends by itself leaves the booking to the same person’s next sign-in', async () => {
  isCut = true
  await book('c1')
  server.refuse(ROUTES.booking, 401, 'TOKEN_EXPIRED')
  await reconnect()
  expect(useAuthStore.getState().isAuthenticated).toBe(false)
  // The outbox in memory is empty once the session has ended, but the booking is still stored and
  // goes out after the same person signs in and starts again.
  expect(outbox()).toEqual([])

  signInAs()
  server.answer(ROUTES.booking, { id: 'v9' })
  await start()
  expect(server.sent(ROUTES.booking).at(-1)).toMatchObject({ body: { customerId: 'c1' } })
})

test('a sign-out asks about what waits also while no business is open, or while the file cannot be read', async () => {
  isCut = true
  await book('c1')
  useAuthStore.getState().logout()
  signInAs()
  // One failed open makes the first question say that the number is unknown. The second question
  // reads the file and counts 1 change.
  phone.failing = 'open'
  expect(await questionBeforeSignOut()).toMatchObject({ description: expect.stringMatching(/^معلوم نشد/) })
  expect(await questionBeforeSignOut()).toMatchObject({ description: expect.stringMatching(/^۱ تغییر/) })
  // Notes of two accounts are stored, but one of them counts for the person signed in: 1 booking
  // and 1 note make 2.
  localStorage.setItem('unsaved-order-notes', JSON.stringify({ state: { 'a1/o1': {}, 'a2/o1': {} } }))
  expect(await questionBeforeSignOut()).toMatchObject({ description: expect.stringMatching(/^۲ تغییر/) })
})

test('a phone that never answers keeps nobody signed in, and loses nothing unasked', async () => {
  isCut = true
  await book('c1')
  useAuthStore.getState().logout()
  signInAs()
  phone.silent = 'open'
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  // The promise is kept and awaited only after the timers have moved. Awaited at once, it would
  // hang, because its time limit runs on the fake setTimeout.
  const reason = unaskedSignOut()
  await vi.advanceTimersByTimeAsync(5000)
  expect(await reason).toBe('ended')

  useAuthStore.getState().logout()
  signInAs()
  // This helps later calls only; those made while the phone was silent stay unanswered. The
  // question below must still find the 1 waiting booking, so the forced sign-out has deleted
  // nothing.
  phone.silent = ''
  await vi.advanceTimersByTimeAsync(30_000)
  expect(await questionBeforeSignOut()).toMatchObject({ description: expect.stringMatching(/^۱ تغییر/) })
})

test('what the server has refused is no longer drawn, and the screens are told', async () => {
  isCut = true
  await book('c1')
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'cancelled')
  expect(await day()).toHaveLength(2)
  const told = vi.fn()
  // Listening begins after both writes, so the count covers the reconnect alone: two refusals, one
  // call. onChange returns its unsubscribe function, which runs when the test ends.
  onTestFinished(onChange(['orders'], told))
  server.refuse(ROUTES.booking, 409, 'APPOINTMENT_TIME_CONFLICT')
  server.refuse(ROUTES.status, 409, 'APPOINTMENT_LOCKED')
  await reconnect()
  expect(states()).toEqual(['conflict 1', 'failed 1'])
  await vi.waitFor(() => expect(told).toHaveBeenCalledOnce())
  isCut = true
  expect(await day()).toEqual([['v1', 'booked']])
})

test('a read of several pages that never gets an answer is not begun anew for ever', async () => {
  vi.useFakeTimers({ now: Date.now() })
  server.answer('GET /v2/auth/me', {})
  server.answer('GET /appointments', { data: [SYNCED], pagination: { total: 2, totalPages: 2 } })
  await day()
  server.answer('GET /appointments', () => new Promise<never>(() => {}))
  // Each notice starts a new read, as a screen would. If an unanswered read of two pages caused a
  // notice in turn, the two would feed each other without end; the hour of fake time bounds how
  // often that may happen.
  const told = vi.fn(() => void day())
  onTestFinished(onChange(['orders'], told))
  void day()
  await vi.advanceTimersByTimeAsync(HOUR)
  expect(told.mock.calls.length).toBeLessThan(9)
})

test.each([
  ['the browser tells of', 20_000],
  ['only the requests notice', 90_000],
])('after every cut that %s, what was drawn without the server is read again', async (who, restMs) => {
  vi.useFakeTimers({ now: Date.now() })
  server.answer('GET /v2/auth/me', {})
  const told = vi.fn()
  onTestFinished(onChange(['orders'], told))
  const onLine = vi.spyOn(navigator, 'onLine', 'get')
  function setCut(next: boolean) {
    isCut = next
    // In the second case the browser reports nothing, so failed and answered requests are the only
    // sign of a cut. That takes longer to notice, hence 90 seconds instead of 20.
    if (who === 'only the requests notice') return
    // Set before the event goes out, so that a listener which reads navigator.onLine sees the new
    // state.
    onLine.mockReturnValue(!next)
    window.dispatchEvent(new Event(next ? 'offline' : 'online'))
  }
  for (let outage = 0; outage < 10; outage++) {
    setCut(true)
    await day()
    await vi.advanceTimersByTimeAsync(10_000)
    // No notice while the cut lasts, then exactly one after it: in the first round the count goes
    // from 0 to 1, in the tenth from 9 to 10. Repeating it shows that earlier cuts do not use up
    // later notices.
    expect(told).toHaveBeenCalledTimes(outage)
    setCut(false)
    await vi.advanceTimersByTimeAsync(restMs)
    expect(told).toHaveBeenCalledTimes(outage + 1)
  }
})

test('a day that the phone does not know is no free day', async () => {
  // Seven days ahead are known also on the next morning, from what was read the day before.
  passes(18 * HOUR)
  // It is now 06:00 on 1403-01-02, and the snapshot is 18 hours old, which is too recent for a new
  // one. The known days thus still come from the day before: 1402-12-29 to 1403-01-09.
  await syncNow()
  isCut = true
  const visitsOf = (from: string, to: string) => appointmentsApi.getAppointments('w1', from, to)
  expect(await visitsOf('1402-12-29', '1403-01-09')).toHaveLength(1)
  // A range that goes one day past either end is rejected as a whole. An empty list would look
  // like a day without visits.
  await expect(visitsOf('1402-12-28', DAY)).rejects.toMatchObject({ isNetworkError: true })
  await expect(visitsOf(DAY, '1403-01-10')).rejects.toMatchObject({ isNetworkError: true })

  // A week shows the days that are known all the same.
  const week = await appointmentsApi.getAppointmentsOfDays('w1', [DAY, '1403-01-09', '1403-01-10'])
  expect(week).toMatchObject({ appointments: [{ id: 'v1' }], unknownDays: ['1403-01-10'] })
})

test('what others have booked since is known after a short look at the app, before the network goes', async () => {
  const data = { ...SYNCED, id: 'v2' }
  // The change has no op and is taken as an upsert.
  server.answer(ROUTES.changes, { cursor: 8, hasMore: false, changes: [{ entity: 'appointment', id: 'v2', data }] })
  passes(HOUR)
  document.dispatchEvent(new Event('visibilitychange'))
  await vi.waitFor(() => expect(server.sent(ROUTES.changes)).not.toEqual([]))
  await syncNow()
  isCut = true
  expect(await day()).toEqual([
    ['v1', 'booked'],
    ['v2', 'booked'],
  ])
})

test('glances at the app while the server is down do not use up the tries of a booking', async () => {
  isCut = true
  await book('c1')
  isCut = false
  server.refuse(ROUTES.booking, 500, 'INTERNAL')
  const glance = async (afterMs: number) => {
    passes(afterMs)
    document.dispatchEvent(new Event('visibilitychange'))
    // Gives the sync a chance to begin; otherwise the wait below could see syncing as false before
    // anything has started.
    await new Promise((resolve) => setTimeout(resolve))
    await vi.waitFor(() => expect(useOfflineStore.getState().syncing).toBe(false), { interval: 1 })
  }
  // Six looks at 11 seconds apart add up to 66 seconds and count as one try. The look an hour
  // later counts as the second.
  for (let glances = 0; glances < 6; glances++) await glance(11_000)
  expect(states()).toEqual(['pending 1'])
  await glance(HOUR)
  expect(states()).toEqual(['pending 2'])
})

test('a booking that went out at once is known when the network goes', async () => {
  const data = { ...SYNCED, id: 'v9' }
  server.answer(ROUTES.changes, { cursor: 8, changes: [{ entity: 'appointment', id: 'v9', op: 'upsert', data }] })
  const { length } = server.sent(ROUTES.changes)
  await book('c1')
  // The booking went straight to the server, and this waits for the request for changes that
  // follows it by itself.
  await expect.poll(() => server.sent(ROUTES.changes).length).toBeGreaterThan(length)
  await syncNow()
  isCut = true
  expect((await day()).flat()).toEqual(['v1', 'booked', 'v9', 'booked'])
})

test('a booking whose answer was the last of the network is still known', async () => {
  server.answer('GET /appointments', { data: [{ ...SYNCED, startTime: `${DAY}T12:00:00` }], pagination: { total: 1 } })
  await day()
  // The setup's answer for changes is empty, so v9 can be known from the booking's own answer
  // alone.
  await book('c1')
  isCut = true
  expect((await day()).flat()).toEqual(['v1', 'booked', 'v9', 'booked'])
})

test('a visit confirmed with the last of the network is so on its order, and its cancellation claims no SMS', async () => {
  const order = () => apiClient.get('/orders/o1', { params: { workspaceId: 'w1' } })
  server.answer('GET /orders/o1', { id: 'o1', orderStatus: 'pending', appointment: { id: 'v1', status: 'pending' } })
  await order()
  await syncNow()
  passes(60_000)
  const updatedAt = new Date().toISOString()
  server.answer(ROUTES.status, { ...SYNCED, updatedAt, customerTexted: true })
  // Requests for changes are held back, so the order can turn to booked only through the answer to
  // the status change.
  holdRequests(ROUTES.changes)
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'booked')
  isCut = true
  await expect.poll(order).toMatchObject({ orderStatus: 'booked', appointment: { status: 'booked' } })

  const cancelled = await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'cancelled')
  expect(cancelled).toMatchObject({ status: 'cancelled' })
  // The earlier answer said that the customer was texted. A cancellation made without the server
  // must not carry that over, as nothing has been sent for it.
  expect(cancelled.customerTexted).toBeUndefined()
})

test('a busy day whose second page is lost on the way is not drawn half empty', async () => {
  server.answer('GET /appointments', () => {
    // The cut begins while the first page is being answered, so the second page fails. The day is
    // then put together from v0 of that page and v1 of the snapshot.
    isCut = true
    return { data: [{ ...SYNCED, id: 'v0', startTime: `${DAY}T09:00:00` }], pagination: { total: 2, totalPages: 2 } }
  })
  const week = await appointmentsApi.getAppointmentsOfDays('w1', [DAY, '1403-01-10'])
  expect(week).toMatchObject({ appointments: [{ id: 'v0' }, { id: 'v1' }], unknownDays: ['1403-01-10'] })
})

test('a refused customer who is typed in anew takes over her booking, and the refused one is gone', async () => {
  await workOffline()
  server.refuse(ROUTES.customer, 400, 'VALIDATION_ERROR')
  server.answer(ROUTES.booking, refusal(404, 'CUSTOMER_NOT_FOUND'), { times: 1 })
  server.answer(ROUTES.status, refusal(404, 'APPOINTMENT_NOT_FOUND'), { times: 1 })
  await reconnect()
  expect(outbox().map(({ status }) => status)).toEqual(['failed', 'failed', 'failed'])

  // Typed in without a network, she has a second temporary id first.
  isCut = true
  const anew = await customersApi.createCustomer('w1', { ...NIKA, lastName: 'رستگار' })
  // Links the refused create to the new one. Her booking then follows from the first temporary id
  // to the second, and after the sync to c9.
  await settleRedone(outbox()[0]?.id ?? '', anew.id)
  await syncNow()
  server.answer(ROUTES.customer, { customer: { ...NIKA, id: 'c9', workspaceId: 'w1' } })
  await reconnect()
  await expect.poll(outbox).toEqual([])
  expect(server.sent(ROUTES.customer).at(-1)).toMatchObject({ body: { lastName: 'رستگار' } })
  expect(server.sent(ROUTES.booking).at(-1)).toMatchObject({ body: { customerId: 'c9' } })
  expect(server.sent(ROUTES.status).at(-1)?.path).toBe('/appointments/v9/status')
})

test('a refused change that is made by hand later cannot be sent from the outbox as well', async () => {
  isCut = true
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'in_progress')
  server.answer(ROUTES.status, refusal(400, 'NOT_YET'), { times: 1 })
  await reconnect()
  expect(states()).toEqual(['failed 1'])
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'in_progress')
  expect(outbox()).toEqual([])
})

test('a refused step leaves the outbox once a later one holds', async () => {
  isCut = true
  for (const status of ['in_progress', 'cancelled'] as const) {
    await appointmentsApi.updateAppointmentStatus('w1', 'v1', status)
  }
  // Both steps get this refusal. For in_progress it is a real one; for cancelled it means that the
  // state holds, and that also settles the older step of the same visit.
  server.refuse(ROUTES.status, 409, 'APPOINTMENT_STATUS_TRANSITION_INVALID', { details: { from: 'cancelled' } })
  await syncNow()
  await reconnect()
  expect(outbox()).toEqual([])
})

test('the booking of a refused newcomer still names her once she is discarded', async () => {
  await workOffline()
  server.refuse(ROUTES.customer, 400, 'VALIDATION_ERROR')
  server.refuse(ROUTES.booking, 404, 'CUSTOMER_NOT_FOUND')
  await reconnect()
  await discardOutboxItem(outbox()[0]?.id ?? '')
  const [booking] = outbox() as [OutboxItem]
  expect(personOf(booking)).toEqual(NIKA)
  expect(mendingOf(booking, outbox()).href).not.toContain('customerId')
})

test('nobody asks the server for the credit of a customer who still waits', async () => {
  isCut = true
  const { id } = await customersApi.createCustomer('w1', NIKA)
  isCut = false
  const visit = { customerId: id, startTime: null, services: [] }
  // The server is reachable here, but it does not know the temporary id, so the answer is an empty
  // one made on the phone. The single request at the end, for c9, shows that this call sent none.
  expect(await customerCreditsApi.getOptions('w1', visit)).toMatchObject({ wallet: null, vouchers: [] })
  const options = 'POST /workspace/w1/customer-credits/options'
  server.answer(options, {})
  await reconnect()
  await customerCreditsApi.getOptions('w1', visit)
  expect(server.sent(options)).toMatchObject([{ body: { customerId: 'c9' } }])
})

test('the work of a business that is not open is sent too', async () => {
  isCut = true
  await book('c1')
  await startOffline('w2')
  expect(outbox()).toMatchObject([{ workspaceId: 'w1' }])
  await reconnect()
  expect(server.sent(ROUTES.booking)).toMatchObject([{ body: { workspaceId: 'w1' } }])
  expect(outbox()).toEqual([])
})

test.each([
  ['breaks over', refusal(500, 'INTERNAL')],
  ['goes down over', refusal(502, 'BAD_GATEWAY')],
])('a write that the server always %s lets the others pass in the end', async (_, answer) => {
  isCut = true
  await book('c1')
  await customersApi.createCustomer('w1', NIKA)
  server.answer(ROUTES.booking, answer)
  // The first four failures keep the booking at the head and the customer behind it untried. With
  // the fifth the booking is set aside as failed, and the customer goes out in the same sync.
  for (let syncs = 0; syncs < 4; syncs++) await reconnect()
  expect(states()).toEqual(['pending 4', 'pending 0'])
  await reconnect()
  expect(states()).toEqual(['failed 5'])
})

test('a server that is away for long refuses nothing', async () => {
  isCut = true
  await book('c1')
  server.answer(ROUTES.booking, refusal(503, 'DOWN'))
  // Here the requests for changes fail as well, so the trouble is not the booking's. Nine tries
  // leave it pending, where five would have failed it in the test above.
  server.answer(ROUTES.changes, refusal(503, 'DOWN'))
  for (let syncs = 0; syncs < 9; syncs++) await reconnect()
  expect(states()).toEqual(['pending 9'])
})

test('a customer who still waits is not reported as deleted', async () => {
  isCut = true
  const { id } = await customersApi.createCustomer('w1', NIKA)
  await expect(customersApi.deleteCustomer('w1', id)).rejects.toMatchObject({ isNetworkError: true })
  isCut = false
  server.answer('DELETE /customers/workspaces/w1/:id', null)
  // No sync is started by hand, yet the delete goes out under c9: the waiting create has to be
  // answered before the delete can name its customer.
  await customersApi.deleteCustomer('w1', id)
  expect(server.sent('DELETE /customers/workspaces/w1/:id')).toMatchObject([{ path: '/customers/workspaces/w1/c9' }])
})

test('a kept day shows waiting changes and bookings sent since, but no discarded ones', async () => {
  server.answer('GET /appointments', { data: [{ ...SYNCED, startTime: `${DAY}T12:00:00` }] })
  await day()
  isCut = true
  await book('c1')
  await reconnect()

  isCut = true
  const { id } = await book('c2')
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'cancelled')
  // Three sources in one list: the kept v1 with its waiting cancellation, v9 that was sent after
  // the day was read, and the booking still in the queue, shown as pending. Discarding the queued
  // two brings v1 back to booked.
  expect((await day()).flat()).toEqual(['v1', 'cancelled', 'v9', 'booked', id, 'pending'])
  for (const item of outbox()) await discardOutboxItem(item.id)
  expect((await day()).flat()).toEqual(['v1', 'booked', 'v9', 'booked'])
})

test.each([
  ['among the synced days', DAY],
  ['beyond them', '1403-01-21'],
])('a day %s that was read earlier follows what the phone has heard since', async (_, date) => {
  const visit = (id: string, startTime = `${date}T12:00:00`, updatedAt = '1402-12-11T11:30:00') => {
    return { id, startTime, updatedAt }
  }
  const readDay = async () => {
    const { appointments, total } = await appointmentsApi.getAppointmentsWithTotal('w1', date, date)
    return [...appointments.map(({ id }) => id), total]
  }
  server.answer('GET /appointments', { data: ['v1', 'moved', 'gone'].map((id) => visit(id)), pagination: { total: 3 } })
  await readDay()
  passes(1000)
  // One visit moves to another day with a later time of change, and one is new. With the deletion
  // below, the kept total of 3 becomes 2: minus moved, minus gone, plus booked.
  const upserts = [visit('moved', '1403-01-02T12:00:00', '1402-12-11T11:31:00'), visit('booked')]
  const changes = upserts.map((data) => ({ entity: 'appointment', id: data.id, op: 'upsert', data }))
  const deletion = { entity: 'appointment', id: 'gone', op: 'delete', data: null }
  server.answer(ROUTES.changes, { cursor: 8, changes: [...changes, deletion], hasMore: false })
  await reconnect()
  isCut = true
  expect(await readDay()).toEqual(['v1', 'booked', 2])

  // Of what changes before the next snapshot it hears only for the days that the snapshot holds.
  passes(21 * HOUR)
  server.answer(ROUTES.snapshot, { cursor: 9, appointments: [visit('booked')] })
  await reconnect()
  isCut = true
  // The new snapshot covers DAY, so that day is replaced by what it holds, and v1 is gone. The far
  // day is outside it, so its kept list can no longer be relied on and the read fails.
  if (date === DAY) expect(await readDay()).toEqual(['booked', 1])
  else await expect(readDay()).rejects.toMatchObject({ isNetworkError: true })
})

test('a booking that one cut request has queued is sent as soon as the server answers anything', async () => {
  isCut = true
  await book('c1')
  isCut = false
  server.answer('GET /appointments', { data: [] })
  // Any answered request shows that the network is back. There is no call to syncNow here, so this
  // read has to set off the sending.
  await day()
  await expect.poll(outbox).toEqual([])
})

test('a change made in the middle of a drain does not overtake the older one about the same visit', async () => {
  const { visit } = await workOffline()
  const release = holdRequests(ROUTES.status)
  const syncing = reconnect()
  // Waits until the status change is on its way and unanswered. The note made now concerns the
  // same visit, so it must queue behind, and it goes out in the same drain once the answer is
  // released.
  await expect.poll(() => server.sent(ROUTES.status)).toHaveLength(1)
  server.answer('PUT /appointments/v9', { id: 'v9' })
  await appointmentsApi.updateAppointment('w1', visit.id, { notes: 'زود' })
  expect(server.sent('PUT /appointments/v9')).toEqual([])

  release({}, { id: 'v9' })
  await syncing
  expect(server.sent('PUT /appointments/v9')).toHaveLength(1)
})

test('a visit that is gone from the server leaves the phone once its refused change is discarded', async () => {
  isCut = true
  await appointmentsApi.updateAppointmentStatus('w1', 'v1', 'in_progress')
  server.refuse(ROUTES.status, 404, 'APPOINTMENT_NOT_FOUND')
  // Past 20 hours the sync takes a new snapshot, and v1 is not in it. After the refused change is
  // discarded, nothing is left that would keep the visit on the phone.
  server.answer(ROUTES.snapshot, { cursor: 8, appointments: [] })
  passes(21 * HOUR)
  await reconnect()
  for (const { id } of outbox()) await discardOutboxItem(id)
  await syncNow()
  isCut = true
  expect(await day()).toEqual([])
})

test('a kept visit is not replaced by the sync’s poorer copy of the same change', async () => {
  const data = { ...SYNCED, updatedAt: '2024-03-01T08:00:00.400Z', status: 'cancelled', order: { isOpen: false } }
  server.answer(ROUTES.changes, { cursor: 8, changes: [{ entity: 'appointment', id: 'v1', op: 'upsert', data }] })
  // Both copies describe the same second, but the sync's carries 400 milliseconds more. That
  // fraction must not make it count as newer, because it lacks the orderStatus that the list has.
  const listed = { ...data, startTime: `${DAY}T12:00:00`, updatedAt: '1402-12-11T11:30:00' }
  server.answer('GET /appointments', { data: [{ ...listed, order: { orderStatus: 'cancelled' } }] })
  await day()
  await syncNow()
  isCut = true
  expect(await appointmentsApi.getAppointments('w1', DAY, DAY)).toMatchObject([{ orderStatus: 'cancelled' }])
})

test('of an appointment’s fields only the note waits for the network', async () => {
  isCut = true
  const move = appointmentsApi.updateAppointment('w1', 'v1', { notes: 'زود', startTime: `${DAY}T10:00:00` })
  // A new time needs the server's consent, so the whole update is rejected, note included. The
  // note alone is queued, even for a visit that the phone does not know.
  await expect(move).rejects.toMatchObject({ isNetworkError: true })
  expect(await appointmentsApi.updateAppointment('w1', 'unknown', { notes: 'زود' })).toMatchObject({ notes: 'زود' })
  expect(outbox()).toMatchObject([{ op: 'appointment.notes' }])
})

test('answers are kept by their parameters, for listed paths only, and for 14 days', async () => {
  const reads = ['/orders?page=1&a=2', '/workspace/workspaces/w1/users', '/ordersx', '/orders?_fresh=1']
  const outcomes = () => Promise.all(reads.map((path) => apiClient.get(path).catch(() => 'failed')))
  for (const path of reads) server.answer(`GET ${path.split('?')[0]}`, 'kept')
  await outcomes()
  await syncNow()

  isCut = true
  passes(14 * 24 * HOUR)
  // At exactly 14 days the first two are still given; one millisecond later they are not. The path
  // /ordersx merely begins like a listed one, and a read with _fresh is not kept.
  expect(await outcomes()).toEqual(['kept', 'kept', 'failed', 'failed'])
  // The same question as page=1&a=2: the order of parameters does not matter, and one that is null
  // is left out.
  expect(await apiClient.get('/orders', { params: { a: 2, b: null, page: 1 } })).toBe('kept')
  passes(1)
  expect(await outcomes()).not.toContain('kept')
})

test('changes follow the cursor; a reset or 20 hours bring a snapshot, which spares queued bookings', async () => {
  const added = { entity: 'appointment', id: 'v2', op: 'upsert', data: { ...SYNCED, id: undefined } }
  const removed = { entity: 'appointment', id: 'v1', op: 'delete' }
  server.answer(ROUTES.changes, { cursor: 9, changes: [removed], hasMore: false }, { times: 1 })
  // Of two limited answers the one given last is used first. So the sync gets v2 with cursor 8 and
  // hasMore, asks again from 8, and then hears that v1 is removed.
  server.answer(ROUTES.changes, { cursor: 8, changes: [added], hasMore: true }, { times: 1 })
  await syncNow()
  expect(server.sent(ROUTES.changes).at(-1)?.query.cursor).toBe('8')
  isCut = true
  expect(await appointmentsApi.getAppointments('w1', DAY)).toMatchObject([{ id: 'v2', startTime: `${DAY}T12:00:00` }])

  const { id } = await book('c1')
  server.refuse(ROUTES.booking, 503, 'DOWN')
  server.answer(ROUTES.changes, { resetRequired: true }, { times: 1 })
  await reconnect()
  passes(19 * HOUR)
  await syncNow()
  // One snapshot from the start and one from the reset. After 19 hours no third is due; 2 more
  // hours make 21 and bring it.
  expect(server.sent(ROUTES.snapshot)).toHaveLength(2)
  passes(2 * HOUR)
  await syncNow()
  expect(server.sent(ROUTES.snapshot)).toHaveLength(3)
  isCut = true
  // The snapshot brings v1 back and drops v2, which it does not hold, while the queued booking
  // stays. Both sides are sorted, as the order is of no interest here.
  expect((await day()).map(([shown]) => shown).sort()).toEqual(['v1', id].sort())
})

test.each([
  ['has worked', ''],
  ['has failed', 'deleteDatabase'],
])('the next person gets nothing, whether or not the wipe %s', async (_, failing) => {
  await workOffline()
  const release = holdRequests(ROUTES.customer)
  const syncing = reconnect()
  await expect.poll(() => server.sent(ROUTES.customer)).toHaveLength(1)

  phone.failing = failing
  stopOffline()
  // Not awaited: the next person signs in while the wipe is still under way and the first person's
  // create is unanswered.
  void wipeOfflineData()
  useAuthStore.getState().login({ id: 'a2', phone: '09120000002', roles: [] }, 'access-2', 'refresh-2')
  await startOffline('w1')
  // The answer arrives when someone else is signed in. It must neither store the customer for her
  // nor let the waiting booking go out.
  release({}, { customer: { ...NIKA, id: 'c9' } })
  await syncing
  await syncNow()

  expect(outbox()).toEqual([])
  expect(server.sent(ROUTES.booking)).toEqual([])
  isCut = true
  expect(await customersApi.searchCustomers('w1', '555', 'phone')).toEqual([])
})
