/*
 * Drives the customer routes through a test platform filled with sample data, signed in mostly as
 * a staff member, and checks answers and error codes. The tests count on starting from the
 * untouched sample: the same newcomer is created in one test and counts as new again in the import
 * test. The report test also writes visits straight into the store, because it needs exact times
 * and statuses.
 */
import { expect, test } from 'vitest'
import { type Appointment, appointments } from '../records/appointments'
import { CUSTOMERS, SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { regular, blocked, deleted, withoutVisits, ofBusinessB } = CUSTOMERS
const workspaceId = SAMPLE.businessA.id
const path = `/customers/workspaces/${workspaceId}`
const staff = () => platform.as(SAMPLE.staff)
const newcomer = { firstName: 'نیکا', lastName: 'سپهری', phone: '09351234567' }
const namesOf = (found: { fullName: string }[]) => found.map(({ fullName }) => fullName)

// The first rows must all find the same customer: words in either order, Arabic letter forms,
// Persian digits, spaces and dashes, the prefixes +98, 98 and 0098, or just the end of the number.
// The rows with an empty list show that a deleted customer and one of another business stay
// hidden, and that a percent sign is plain text, not a wildcard.
test.each([
  ['لیلا محمدی', [regular.fullName]],
  [' محمدي  ليلا ', [regular.fullName]],
  ['LEILA.mo', [regular.fullName]],
  ['۰۹۱۲ ۱۱۱ ۰۰۰۱', [regular.fullName]],
  ['+98 912-111-0001', [regular.fullName]],
  ['989121110001', [regular.fullName]],
  ['00989121110001', [regular.fullName]],
  ['1110001', [regular.fullName]],
  ['فاطمه زهرا', ['فاطمه\u200cزهرا میرحسینی اصفهانی']],
  ['ارزو', ['آرزو حیدری']],
  ['رؤیـا', [blocked.fullName]],
  [deleted.phone, []],
  [ofBusinessB.phone, []],
  ['%', []],
])('the list searched for "%s"', async (search, names) => {
  expect(namesOf((await staff().get(path, { search })).data.customers)).toEqual(names)
})

test('a search by field looks at that field alone', async () => {
  const search = async (query: Record<string, string>) =>
    namesOf((await staff().get(`${path}/search`, query)).data.customers)
  expect(await search({ phone: '+989121110001' })).toEqual([regular.fullName])
  expect(await search({ lastName: regular.lastName })).toEqual([regular.fullName])
  // Her last name sought as a first name finds nobody, although the general search would find her
  // by it.
  expect(await search({ firstName: regular.lastName })).toEqual([])
  expect(await search({ phone: '0912', limit: '2' })).toHaveLength(2)
})

test('a new customer heads the list, and a repeated key makes no second one', async () => {
  const create = () => staff().post(path, newcomer, { 'Idempotency-Key': '5b1c1f0e-8a57-4d0b-9f6e-0c1d2e3f4a5b' })
  // The second request is sent only after the first has been answered. Without the key it would be
  // refused, since the phone is taken by then.
  const [first, again] = [await create(), await create()]
  const { customers, pagination } = (await staff().get(path)).data
  expect(again.data).toEqual(first.data)
  expect(customers[0]).toMatchObject({ fullName: 'نیکا سپهری', email: '', isActive: true })
  // The sample has 30 customers, and one more makes 31. At ten to a page that is four pages, the
  // last with a single customer.
  expect(pagination).toEqual({ page: 1, limit: 10, total: 31, pages: 4, totalPages: 4 })
})

test('a phone belongs to one customer of a business, also after she is deleted', async () => {
  const create = (phone: string) => staff().post(path, { ...newcomer, phone })
  const move = (phone: string) => staff().put(`${path}/${withoutVisits.id}`, { phone })
  expect((await create(regular.phone)).error).toMatchObject({
    code: 'CUSTOMER_PHONE_EXISTS',
    details: { customerId: regular.id, fullName: regular.fullName },
  })
  expect(outcomeOf(await move(regular.phone))).toBe('409 CUSTOMER_PHONE_EXISTS')
  // Sending a customer her own number again is no conflict, because the route checks a phone only
  // when it changes.
  expect(outcomeOf(await move(withoutVisits.phone))).toBe('200')
  // Numbers are unique within one business, so a phone known to business B is free in A.
  expect(outcomeOf(await create(ofBusinessB.phone))).toBe('200')

  // After deletion the record can no longer be read, but it still holds the number. The code then
  // differs from that for an active holder.
  await staff().delete(`${path}/${regular.id}`)
  expect(outcomeOf(await staff().get(`${path}/${regular.id}`))).toBe('404 CUSTOMER_NOT_FOUND')
  expect(outcomeOf(await create(regular.phone))).toBe('409 CUSTOMER_DELETED')
})

test('an update changes only what it names, and only with sound values', async () => {
  const update = (body: object, id = regular.id) => staff().put(`${path}/${id}`, body)
  // The block is not part of the update body, so the field is dropped without an error and stays
  // false. The birth date was not sent and keeps its value.
  expect((await update({ firstName: 'لیلی', onlineBookingBlocked: true })).data.customer).toMatchObject({
    fullName: 'لیلی محمدی',
    birthDate: '1370-05-14',
    onlineBookingBlocked: false,
  })
  // The blank name is empty once trimmed. The last date fails because the seventh month of the
  // Jalali calendar has 30 days.
  for (const body of [{ firstName: '  ' }, { phone: '0912' }, { email: 'leila' }, { birthDate: '1370-07-31' }]) {
    expect(outcomeOf(await update(body))).toBe('400 VALIDATION_ERROR')
  }
  // The booking form has no rules of its own for a new customer's names, and shows this text.
  expect((await update({ lastName: 'ی'.repeat(51) })).error?.message).toContain('حداکثر ۵۰ حرف')
  expect((await update({ notes: '' }, ofBusinessB.id)).status).toBe(404)
})

test('online booking is blocked by the owner or an admin', async () => {
  const blockPath = `/workspace/${workspaceId}/customers/${regular.id}/online-booking-block`
  expect((await staff().put(blockPath, { blocked: true })).status).toBe(403)
  await platform.as(SAMPLE.admin).put(blockPath, { blocked: true })
  expect((await staff().get(`${path}/${regular.id}`)).data.customer.onlineBookingBlocked).toBe(true)
})

test('an import counts each contact once, and the check names the taken phones', async () => {
  const customers = [{ ...newcomer, lastName: '' }, newcomer, regular, deleted, { ...newcomer, phone: '021' }, null]
  // Of the six entries the first is created. The second has the same phone and so already exists,
  // as does the regular customer. One is deleted, and the short phone and the null are invalid: 1
  // + 2 + 1 + 2 = 6.
  const counts = await staff().post(`${path}/import`, { customers })
  expect(counts.data).toEqual({ created: 1, existing: 2, deleted: 1, invalid: 2 })
  const taken = await staff().post(`${path}/import/check`, {
    phones: [newcomer.phone, deleted.phone, ofBusinessB.phone],
  })
  expect(taken.data).toEqual({ existing: [newcomer.phone], deleted: [deleted.phone] })
})

test('the report names the next visit, else the last, and never a cancelled one', async () => {
  const customerId = withoutVisits.id
  const rows = async () =>
    (await staff().get(`/workspace/${workspaceId}/reports/customers`, { customerId })).data.customers
  const book = (startTime: string, status: Appointment['status']) => {
    // The report reads only the start, so the end can be the same time.
    const times = { startTime, endTime: startTime }
    platform.store.put(appointments, {
      workspaceId,
      customerId,
      orderId: '',
      ...times,
      status,
      cancelReason: null,
      notes: '',
    })
  }
  expect(await rows()).toEqual([])

  book('1405-08-19T10:00:00', 'cancelled')
  // A cancelled visit is counted, but leaves the report without a visit to name.
  expect(await rows()).toMatchObject([{ cancelledAppointmentCount: 1, daysSinceLastAppointment: null }])
  book('1405-08-17T23:00:00', 'completed')
  expect(await rows()).toMatchObject([{ appointmentCount: 2, daysSinceLastAppointment: 1 }])
  book('1405-09-01T10:00:00', 'booked')
  book('1405-08-21T09:00:00', 'booked')
  // The test clock stands on 1405-08-18, so the visit on the 21st gives -3. It wins over the one
  // in the ninth month, though that was stored first.
  expect(await rows()).toMatchObject([{ daysSinceLastAppointment: -3, lastAppointmentAt: '1405-08-21T09:00:00' }])
  book('1405-08-18T09:00:00', 'completed')
  // A visit of today comes before later ones, even when it is already completed.
  expect(await rows()).toMatchObject([{ daysSinceLastAppointment: 0 }])
})
