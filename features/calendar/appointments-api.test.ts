/*
 * Runs appointmentsApi against a fake server, from the page arithmetic of a full read to the
 * mapping of a raw answer. Where the requests matter as much as the result, `sent()` shows what
 * went out and in which order. The paging test holds its requests open, so that it decides itself
 * which page answers first.
 */
import { expect, test, vi } from 'vitest'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { type ApiAppointment, type AppointmentCreateBody, mapApiAppointmentToStore } from './appointment'
import { appointmentsApi, type PagingOptions } from './appointments-api'
import { useAppointmentsStore } from './appointments-store'

/**
 * Each page holds one record named after it, so the ids tell which pages were read and how they
 * were joined.
 */
const pageOf = (page: number | string, pagination?: object) => ({ data: [{ id: `a${page}` }], pagination })

// The limits are 20 pages by default, 40 at most and 1 at least. 2.7 is cut to 2, while the text
// '2' is no number and falls back to 20, enough for all five pages. Without a total from the
// server, the records read are counted instead.
test.each([
  [{ totalPages: 25, total: 1230 }, {}, { pages: 20, total: 1230, truncated: true }],
  [{ pages: 3 }, {}, { pages: 3, total: 3, truncated: false }],
  [{}, {}, { pages: 1, total: 1, truncated: false }],
  [{ totalPages: 50 }, { maxPages: 99 }, { pages: 40, total: 40, truncated: true }],
  [{ totalPages: 5 }, { maxPages: 2.7 }, { pages: 2, total: 2, truncated: true }],
  [{ totalPages: 5 }, { maxPages: 0 }, { pages: 1, total: 1, truncated: true }],
  [{ totalPages: 5 }, { maxPages: '2' }, { pages: 5, total: 5, truncated: false }],
])('a full read of %j with %j gives %j', async (pagination, paging, expected) => {
  fakeServer().answer('GET /appointments', ({ query }) => pageOf(query.page ?? '', pagination))
  const { appointments, total, truncated } = await appointmentsApi.getAppointmentsWithTotal(
    'w1',
    '',
    '1405-08-18',
    undefined,
    paging as PagingOptions,
  )
  expect({ pages: appointments.length, total, truncated }).toEqual(expected)
  // Page 1 is the first request because it goes out alone. The status left out of the call is
  // missing from the query as well.
  expect(fakeServer().sent()[0]?.query).toEqual({ workspaceId: 'w1', endDate: '1405-08-18', page: '1', limit: '50' })
})

test('three pages are read at a time, and join in page order whichever answers first', async () => {
  const answer = holdRequests('GET /appointments')
  const read = appointmentsApi.getAppointments('w1')
  answer({ page: 1 }, pageOf(1, { totalPages: 5 }))
  // Four is page 1 plus the three workers, which hold pages 2, 3 and 4.
  await vi.waitFor(() => expect(fakeServer().sent()).toHaveLength(4))

  // Page 5 has not been requested yet; the answer to page 4 frees the worker that asks for it.
  answer({ page: 5 }, pageOf(5))
  answer({ page: 4 }, pageOf(4))
  await vi.waitFor(() => expect(fakeServer().sent()).toHaveLength(5))
  // An answer without data counts as an empty page, not as a failure. The others keep their order
  // because each is stored under its own page number.
  answer({ page: 3 }, {})
  answer({ page: 2 }, pageOf(2))
  expect((await read).map(({ id }) => id)).toEqual(['a1', 'a2', 'a4', 'a5'])
})

test('one failed page fails the whole read: a calendar with holes would look free', async () => {
  // Page 3 succeeds, yet the rejection of page 2 ends the shared wait and reaches the caller.
  fakeServer().answer('GET /appointments', ({ query }) =>
    query.page === '2' ? refusal(503, 'DOWN') : pageOf(query.page ?? '', { totalPages: 3 }),
  )
  await expect(appointmentsApi.getAppointments('w1')).rejects.toMatchObject({ statusCode: 503 })
})

test("a booking carries the caller's key, and neither a refusal nor an empty answer toasts or counts", async () => {
  const toasts = watchErrorToasts()
  const book = () => appointmentsApi.createAppointment('w1', {} as AppointmentCreateBody, { idempotencyKey: 'k1' })
  fakeServer().refuse('POST /appointments', 409, 'APPOINTMENT_TIME_CONFLICT')
  await expect(book()).rejects.toMatchObject({ code: 'APPOINTMENT_TIME_CONFLICT', silent: true })
  // The request itself succeeds here; `required` turns the missing record into the error with the
  // text for a failed booking.
  fakeServer().answer('POST /appointments', null)
  await expect(book()).rejects.toThrow('نوبت ثبت نشد.')

  expect(
    fakeServer()
      .sent()
      .map(({ headers }) => headers.get('Idempotency-Key')),
  ).toEqual(['k1', 'k1'])
  expect(await toasts()).toEqual([])
})

test('an open calendar shows an answered request as answered before it has read the day again', async () => {
  const request = { id: 'a1', status: 'pending', startTime: '1405-08-19T17:00:00' } as ApiAppointment
  useAppointmentsStore.getState().setAppointments([mapApiAppointmentToStore(request)])
  // The answer repeats the start time on purpose: without one, `written` leaves the store alone
  // and the request would stay pending there.
  fakeServer().answer('PATCH /appointments/a1/status', { ...request, status: 'booked' })
  await appointmentsApi.updateAppointmentStatus('w1', 'a1', 'booked')
  expect(useAppointmentsStore.getState().appointments).toMatchObject([{ id: 'a1', status: 'booked' }])
})

test('the record is flattened from the nested order and deposit', () => {
  const map = (answer: object) => mapApiAppointmentToStore(answer as ApiAppointment)
  // A blank full name gives way to the first and last name, and the null leaves no trace in the
  // text. A null price parses to NaN and not to 0, so it cannot pass for a free service.
  const items = [
    { unitPrice: '250000.00', staff: { fullName: ' ', firstName: 'مینا', lastName: null } },
    { unitPrice: null, staff: {} },
  ]
  expect(map({ order: { items } }).services).toMatchObject([
    { price: 250_000, staffName: 'مینا' },
    { price: Number.NaN, staffName: undefined },
  ])
  // The status decides whether there is a deposit: without an id it still counts, without a status
  // it becomes null.
  expect(map({ deposit: { status: 'paid' } }).deposit).toEqual({ id: '', status: 'paid', amount: 0, dueAt: null })
  expect(map({ deposit: { id: 'd1' } }).deposit).toBeNull()
  expect(map({})).not.toHaveProperty('deposit')
})
