/*
 * Tests the desktop summary, the notice of a first online booking and the search for a caller by
 * phone number. The tests share one platform, so what one of them writes is there for those after
 * it.
 */
import { expect, test } from 'vitest'
import type { DesktopSummary } from '@/device/app-records'
import { deliveries } from '../records/app-devices'
import { appointments } from '../records/appointments'
import { CUSTOMERS, PINNED_NOW, SAMPLE, VISITS } from '../seed/sample'
import { testPlatform } from '../testing'
import { bookOnlineCommand } from './customer-commands'

const platform = testPlatform()
const workspaceId = SAMPLE.businessA.id

test("the summary holds today's running and coming visits as instants, by first names only", async () => {
  const summary: DesktopSummary = (await platform.as(SAMPLE.staff).get('/app/desktop/summary', { workspaceId })).data
  // Without a next visit this parses '' to NaN, which is greater than nothing, so the test fails
  // as it should.
  expect(Date.parse(summary.next?.startTime ?? '')).toBeGreaterThan(Date.parse(PINNED_NOW))
  expect(summary.upcoming).toContainEqual(
    expect.objectContaining({ appointmentId: VISITS.running.appointmentId, startTime: '2026-11-09T07:30:00.000Z' }),
  )
  // Searching the whole answer as text catches a last name in whatever field it turns up.
  const text = JSON.stringify(summary)
  expect(text).toContain(CUSTOMERS.regular.firstName)
  for (const hidden of [CUSTOMERS.regular.lastName, VISITS.tomorrow.appointmentId]) expect(text).not.toContain(hidden)
})

test("the owner hears once of the page's first booking", async () => {
  const { store } = platform
  // Takes the online mark off the sample's visits, so that the booking below is the page's first.
  for (const visit of store.list(appointments, { workspaceId, isOnline: true })) {
    store.put(appointments, { ...visit, isOnline: false })
  }
  const { appointmentId } = await platform.control.run(bookOnlineCommand, {})
  await platform.control.run(bookOnlineCommand, { customerId: CUSTOMERS.regular.id })
  // `toMatchObject` also compares the length of an array, so a second notice for the second
  // booking would fail here.
  expect(store.list(deliveries, { type: 'first_online_booking' })).toMatchObject([
    { appointmentId, accountId: SAMPLE.owner.accountId },
  ])
})

// One number in different spellings: with the country code, without the leading zero, with
// punctuation, and in Persian digits.
test.each(['+98 912 111 0001', '0098-912-111-0001', '989121110001', '9121110001', '(0912) 111 0001', '۰۹۱۲۱۱۱۰۰۰۱'])(
  'a caller is found as %s',
  async (phone) => {
    const { data } = await platform.as(SAMPLE.staff).get(`/customers/workspaces/${workspaceId}/search`, { phone })
    expect(data.customers).toMatchObject([{ id: CUSTOMERS.regular.id }])
  },
)
