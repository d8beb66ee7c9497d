/*
 * Follows addresses that point into the calendar, by order number, appointment or day, and checks
 * what opens and what the address becomes. On a desktop an order number is exchanged for the
 * appointment's id and the panel opens beside the grid, while a phone goes to the order's own
 * page. `follow` changes the address inside a running page, which `page.goto` could not do without
 * losing what the calendar remembers.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { orders } from '@/server/records/orders'
import { VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'
import { orderPanel, shownDays, TOMORROW, visit, whenLoaded } from './locators'

const panel = setUpPanel()
const { tomorrow, request, laterToday } = VISITS

/**
 * A function, so that the store is read while a test runs and not while the table of `test.each`
 * is being built.
 */
const byNumber = () => `/calendar/?orderNumber=${panel.store.get(orders, tomorrow.orderId)?.orderNumber}`
const closePanel = (page: Page) => orderPanel(page).getByRole('button', { name: 'بستن', exact: true }).first().click()

/** As a link on another page would, but under the same calendar, which remembers what was closed. */
const follow = (page: Page, address: string) =>
  page.evaluate((address) => {
    // `pushState` raises no event by itself, so `popstate` is sent by hand to make the app look at
    // the new address.
    history.pushState(null, '', address)
    dispatchEvent(new PopStateEvent('popstate'))
  }, address)

test('an order number opens its visit; closed, it stays closed until the link is followed again', async () => {
  const page = await panel.open(byNumber(), DESKTOP)
  const opened = `/calendar/?appointmentId=${tomorrow.appointmentId}`
  await orderPanel(page).getByText('کوتاهی مو').first().waitFor()
  await expect.poll(() => addressOf(page)).toBe(opened)
  await expect.poll(() => visit(page, tomorrow).getAttribute('class')).toContain('fc-event-highlighted')
  // The class above says that the visit is marked; its position says that the grid has also
  // scrolled to it.
  await expect.poll(async () => (await visit(page, tomorrow).boundingBox())!.y).toBeLessThan(750)
  expect(await seriousFindings(page)).toEqual([])

  // The first round follows the order number and the second the address it was exchanged for. Both
  // have to open the same visit again after it was closed.
  for (const link of [byNumber(), opened]) {
    await closePanel(page)
    await expect.poll(() => addressOf(page)).toBe('/calendar/')
    // Leaves the day of the visit, so that TOMORROW at the end of the round can only come from
    // following the link.
    await button(page, 'امروز').click()
    await visit(page, laterToday).waitFor()
    expect(await orderPanel(page).count()).toBe(0)

    await follow(page, link)
    await orderPanel(page).waitFor()
    await expect.poll(() => addressOf(page)).toBe(opened)
    await expect.poll(() => shownDays(page)).toEqual([TOMORROW])
  }
})

test('a tap wins over a link that is still being read, and a decision in the panel reaches the grid', async () => {
  const page = await panel.newTab(DESKTOP)
  // Holds the lookup of the order number, so the tap comes while the link is unresolved. The date
  // in the address puts the other visit on the grid meanwhile.
  const slow = await panel.control.fault({ method: 'GET', path: '/orders', do: 'hold' })
  await page.goto(`${byNumber()}&date=${TOMORROW}`)
  await visit(page, request).click()
  await slow.clear()

  const pendingLink = page.getByRole('link', { name: /نوبت‌های منتظر تأیید/ })
  expect(await pendingLink.innerText()).toContain('۶')
  await orderPanel(page)
    .getByRole('button', { name: /^تأیید/ })
    .click()
  await expect.poll(() => visit(page, request).getAttribute('class')).toContain('fc-event-status-booked')
  // Approving the request takes it off the count of those waiting, from six to five, without a
  // reload.
  await expect.poll(() => pendingLink.innerText()).toContain('۵')
  // The held answer has arrived by now and must not have replaced the tapped visit with the one
  // from the link.
  expect(addressOf(page)).toBe(`/calendar/?appointmentId=${request.appointmentId}`)

  await closePanel(page)
  // Closing the panel hands the focus back to the visit that opened it, so a keyboard user goes on
  // from there.
  expect(await page.locator(':focus').getAttribute('data-visit')).toBe(request.appointmentId)
})

test.each([
  ['an order number', byNumber],
  ['the old edit address', () => `/appointments/${tomorrow.appointmentId}/edit`],
])("on a phone %s leads to the order's own page", async (_, address) => {
  const page = await panel.open(address(), PHONE)
  await expect.poll(() => addressOf(page)).toBe(`/orders/${tomorrow.orderId}/`)
})

test('a day in the address is shown and taken out; what is no day or no visit changes nothing', async () => {
  const page = await panel.open('/calendar/?date=1405-09-10', PHONE)
  await expect.poll(() => addressOf(page)).toBe('/calendar/')
  await whenLoaded(page)
  await expect.poll(() => shownDays(page)).toEqual(['1405-09-10'])

  // A day and month without their zeros, a thirteenth month and an unknown id: each leaves the
  // calendar on today, where `laterToday` is, and the address as it was.
  for (const address of ['/calendar/?date=1405-9-1', '/calendar/?date=1405-13-40', '/calendar/?appointmentId=gone']) {
    await page.goto(address)
    await visit(page, laterToday).waitFor()
    expect(addressOf(page)).toBe(address)
  }

  await page.goto('/appointments/42/view')
  await page.getByText('این صفحه پیدا نشد. نوبت را از تقویم دوباره باز کنید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
})
