/*
 * Follows a phone whose owner has two businesses, first through work done without a network and
 * then through notices that belong to the business not on screen. The phone starts in business A,
 * and a notice names its own business in the `business` parameter of the link. Timing is steered
 * from the panel: faults hold the read of business B or cut off answers, so that a second event
 * can fall into the gap. Results are read from the page, and for the offline day from the server's
 * records too.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { appointments } from '@/server/records/appointments'
import { customers } from '@/server/records/customers'
import { CUSTOMERS, SAMPLE, SERVICES, VISITS } from '@/server/seed/sample'
import { button, signIn } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { openOnPhone } from '../support/shells'
import { book, switchTo, typeNewcomer } from './offline-steps'

const panel = setUpPanel({ signInCode: SAMPLE.signInCode })

const NIKA = { phone: '09125550000', firstName: 'نیکا', lastName: 'رستمی' }
const YALDA = { phone: '09125550001', firstName: 'یلدا', lastName: 'کاظمی' }
const { businessA, businessB } = SAMPLE

/** The two have been opened with a network, so the phone knows both. */
async function phoneOfBothBusinesses() {
  const phone = await openOnPhone(panel, '/tools')
  // While the query fails it counts as null, which has no length, so the poll tries again instead
  // of ending the test.
  const synced = () => phone.shell.sql("SELECT value FROM kv WHERE key LIKE '%lastSyncAt'").catch(() => null)
  // Each opened business leaves one row of its own: one after A, two after B. Going offline
  // earlier would leave the phone without the data of B.
  await expect.poll(synced).toHaveLength(1)
  await switchTo(phone.page, businessB)
  await expect.poll(synced).toHaveLength(2)
  await switchTo(phone.page, businessA)
  return phone
}

/**
 * Goes from the phone number to the customer records in either business and on to their
 * appointments. There is one entry for each appointment, so a visit that was sent twice shows up
 * twice.
 */
const visitsOf = (phone: string) =>
  panel.store
    .list(customers, { phone })
    .flatMap(({ id }) => panel.store.list(appointments, { customerId: id }).map(({ workspaceId }) => workspaceId))

test('a day without a network in two businesses survives a dead session and a restart, and arrives once', async () => {
  const { page, shell } = await phoneOfBothBusinesses()
  const { appointmentId, orderId } = VISITS.request
  const requester = panel.store.get(customers, panel.store.get(appointments, appointmentId)?.customerId)
  await page.goto(`/orders/${orderId}/`)
  const confirm = button(page.locator('[data-slot=detail-footer]'), /^تأیید/)
  // The order has to be on screen before the network goes, since the next step confirms it
  // offline.
  await confirm.waitFor()

  await shell.setFlightMode(true)
  await confirm.click()
  await expect.poll(() => toastsOf(page)).toEqual(['نوبت تأیید شد'])
  await book(page, () => typeNewcomer(page, NIKA))
  await page.goto('/tools')
  await switchTo(page, businessB)
  await book(page, () => typeNewcomer(page, YALDA), SERVICES.lashLift)
  // The label counts 5 waiting items. The same text is expected after the reload below, which
  // shows that the queue outlived it.
  await button(page, 'آفلاین · ۵').waitFor()

  // Meanwhile the request is cancelled and the token runs out. The network comes back shortly, and loses the answers to renewals.
  const api = await panel.api()
  // The server now says cancelled while the phone still holds a confirmation of the same visit.
  // This is the one conflict that the end of the test looks for.
  await api(`PATCH /appointments/${appointmentId}/status`, { workspaceId: businessA.id, status: 'cancelled' })
  await panel.control.expireAccessTokens()
  await panel.control.fault({ method: 'POST', path: '/v2/auth/token/refresh', do: 'cut-after', times: 'always' })
  // Emptied so that the count below holds only renewals sent after the network is back.
  await panel.control.clearRequests()
  await shell.setFlightMode(false)
  const renewals = () => panel.control.requests('POST /v2/auth/token/refresh')
  // At least one renewal has to reach the server before the network goes again, or no answer would
  // have been lost.
  await expect.poll(async () => (await renewals()).length).toBeGreaterThan(0)
  await shell.setFlightMode(true)
  // The fault is set for all times, so without this the later renewals would lose their answers as
  // well.
  await panel.control.clearFaults()

  await panel.control.advance(3_600_000)
  await page.reload()
  await button(page, 'آفلاین · ۵').waitFor()
  await shell.setFlightMode(false)

  await button(page, '۱ مورد نیاز به بررسی').click()
  const row = page.getByRole('dialog').getByRole('listitem')
  await row.getByText(requester?.lastName ?? '').waitFor()
  await row.getByText('وضعیت این نوبت عوض شده است').waitFor()
  // Only the confirmation needs a decision. The bookings of the two newcomers went through without
  // one.
  expect(await row.count()).toBe(1)
  // Each newcomer has one visit, in the business where it was booked. A booking sent again after
  // the lost session would give [A, A] in place of [A].
  expect([visitsOf(NIKA.phone), visitsOf(YALDA.phone)]).toEqual([[businessA.id], [businessB.id]])
})

const noticeOfB = `/customers/${CUSTOMERS.ofBusinessB.id}`
const openNoticeOfB = ({ shell }: Awaited<ReturnType<typeof openOnPhone>>) =>
  shell.openLink(`${panel.origin}${noticeOfB}?business=${businessB.id}`)
const showsNoticeOfB = async (page: Page) => {
  await page.getByRole('heading', { name: CUSTOMERS.ofBusinessB.fullName }).first().waitFor()
  expect(addressOf(page)).toBe(noticeOfB)
}

// `as` decides both who is signed in and which button shows that the page is ready: the account
// button in a session, the button that asks for a code without one.
test.each([
  ['at the sign-in page', null],
  ['in a session that has ended unnoticed', SAMPLE.owner],
])('a notice of the other business that is tapped %s opens there after it', async (_, as) => {
  const phone = await openOnPhone(panel, '/tools', { as })
  const { page } = phone
  await button(page, as ? 'حساب من' : 'دریافت کد').waitFor()
  await panel.control.endSessions(SAMPLE.owner.phone)
  await openNoticeOfB(phone)
  // The target waits in the session storage while she signs in. Signing in before it is there
  // could lead elsewhere.
  await expect.poll(() => page.evaluate(() => sessionStorage.redirect_url)).toBe(noticeOfB)
  // Only the phone that still believed in its session is told that it ended. At the sign-in page
  // there is nothing to tell.
  expect(await toastsOf(page)).toEqual(as ? [ERROR_COPY.signedOut] : [])
  await signIn(page, SAMPLE.owner)
  await showsNoticeOfB(page)
})

test('back from a notice of the other business leads to no form about a visit that it does not have', async () => {
  const phone = await openOnPhone(panel, '/tools')
  const { page } = phone
  // A click inside the app puts the calendar beneath the form in the history. This is the entry
  // that the back press has to reach.
  await page.locator('nav a[href="/calendar"]:visible').click()
  await page.goto(`/appointments/item?order=${VISITS.laterToday.orderId}`)
  await page.getByRole('main').getByText(SERVICES.haircut.name).waitFor()
  await openNoticeOfB(phone)
  await showsNoticeOfB(page)
  // The entry straight beneath the notice is the form for a visit of business A. With B open it
  // has to be passed over, so one press ends at the calendar.
  await page.goBack()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
})

test('while a notice opens its business nothing can be typed that would be lost, and a later notice takes its place', async () => {
  const phone = await openOnPhone(panel, '/customers/new')
  const { page, shell } = phone
  const firstName = page.getByLabel('نام', { exact: true })
  await firstName.waitFor()
  const slow = await panel.control.fault({ path: `/workspace/workspaces/${businessB.id}`, do: 'hold' })
  await openNoticeOfB(phone)
  // The field goes while the read of B is still held, so there is no moment in which typed text
  // could be dropped by the change.
  await firstName.waitFor({ state: 'detached' })
  await shell.openLink(`${panel.origin}/customers/${CUSTOMERS.regular.id}?business=${businessA.id}`)
  const heading = page.getByRole('heading', { name: CUSTOMERS.regular.fullName }).first()
  await heading.waitFor()
  // The wait for the response starts before the hold is lifted, so the late answer for B cannot
  // slip by unnoticed. The idle network then gives the page time to react wrongly, if it would.
  await Promise.all([page.waitForResponse((response) => response.url().endsWith(businessB.id)), slow.clear()])
  await page.waitForLoadState('networkidle')
  expect([await heading.isVisible(), addressOf(page)]).toEqual([true, `/customers/${CUSTOMERS.regular.id}`])
})

test('of two notices of the other business the later one opens, also onto the page that is on screen', async () => {
  const phone = await openOnPhone(panel, '/customers')
  const { page, shell } = phone
  await button(page, 'حساب من').waitFor()
  const slow = await panel.control.fault({ path: `/workspace/workspaces/${businessB.id}`, do: 'hold' })
  await openNoticeOfB(phone)
  // This link points to the address already on screen, so the address alone proves nothing. The
  // customer of B in the list shows that the business did change.
  await shell.openLink(`${panel.origin}/customers?business=${businessB.id}`)
  await slow.clear()
  await page.getByRole('main').getByText(CUSTOMERS.ofBusinessB.fullName).first().waitFor()
  expect(addressOf(page)).toBe('/customers')
})
