/*
 * Lets pages live through midnight, or through two weeks, and checks that they take up the new day
 * without losing what the user was doing. `sleep` moves the page's clock and then reports a change
 * of visibility, which is when the app is expected to look at the date again. The tests first wait
 * for the old day to be on show, since a later change would prove nothing otherwise.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, PINNED_TODAY, SERVICES } from '@/server/seed/sample'
import { choose, goBack } from '../booking/controls'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel, toastsOf } from '../support/panel'
import { shiftedDate } from '../support/profile'

const panel = setUpPanel()

const DAY_MS = 86_400_000
const NEXT_DAYS = ['1405-08-19', '1405-08-20']

const shownDay = (page: Page) => page.locator('.paper-day').first().getAttribute('data-day')
const todayInStrip = (page: Page) => page.locator('[aria-current=date]').first().innerText()
/** As on a device that was put to sleep in the evening. */
async function sleep(page: Page, days = 1) {
  // Shifts add up: two calls of one day each take the page from the 18th to the 19th and then to
  // the 20th.
  await page.evaluate(shiftedDate(days * DAY_MS))
  await page.evaluate("document.dispatchEvent(new Event('visibilitychange'))")
}

test.each([PHONE, DESKTOP])(
  'at $width px a calendar left open on today follows midnight, and stays on any other day',
  async (device) => {
    const page = await panel.open('/calendar', device)
    await page.locator('.paper-now').waitFor()
    expect(await shownDay(page)).toBe(PINNED_TODAY)
    const before = await todayInStrip(page)

    await sleep(page)
    await expect.poll(() => shownDay(page)).toBe(NEXT_DAYS[0])
    await page.locator('.paper-now').waitFor()
    expect(await todayInStrip(page)).not.toBe(before)
    // The calendar has moved along with today, so there must be no button that leads back to it.
    expect(await button(page, 'امروز').count()).toBe(0)

    // The 21st is not today before the next sleep nor after it, when today is the 20th, so the
    // calendar has to stay there.
    await page.locator('[data-slot=calendar-header]').getByText('۲۱', { exact: true }).first().click()
    await expect.poll(() => shownDay(page)).toBe('1405-08-21')
    await sleep(page)
    await expect.poll(() => todayInStrip(page)).toContain('۲۰')
    expect(await shownDay(page)).toBe('1405-08-21')
  },
)

test('a booking left on its first step goes on with the new day, and past it with the day that was seen there', async () => {
  const [left, begun] = await Promise.all([PHONE, PHONE].map((device) => panel.open('/appointments/new', device)))
  for (const form of [left!, begun!]) {
    await button(form, /۱۸ آبان \(امروز\)/).waitFor()
    await choose(form, 'خدمت', SERVICES.haircut.name)
    await choose(form, 'ساعت شروع', '۱۹:۰۰')
  }
  // Only this form goes past the first step, where a day counts as chosen; the other stays behind
  // and should move on to the 19th.
  await button(begun!, 'ادامه').click()
  await begun!.getByLabel('نام یا شمارهٔ موبایل').waitFor()

  await Promise.all([sleep(left!), sleep(begun!)])
  await button(left!, /۱۹ آبان \(امروز\)/).waitFor()
  await goBack(begun!)
  await button(begun!, /۱۸ آبان$/).waitFor()
})

test('midnight takes no form away, not even during its save', async () => {
  const page = await panel.open(`/settings/services/edit?id=${SERVICES.haircut.id}`, PHONE)
  const name = page.getByLabel('نام خدمت')
  await name.fill('کوتاهی و براشینگ')
  const held = await panel.control.fault({ method: 'PUT', path: '/workspace/:id/services/:id', do: 'hold' })
  await button(page, 'ذخیرهٔ تغییرات').click()
  // The save must have reached the server before the day changes, or midnight would not fall in
  // the middle of it.
  await expect.poll(() => panel.control.requests('PUT /workspace/:id/services/:id')).toHaveLength(1)

  // With the log emptied, the request awaited below shows that the page has noticed the new day.
  // Only then does an unchanged name mean that the form survived.
  await panel.control.clearRequests()
  await sleep(page)
  await expect.poll(() => panel.control.requests('GET /workspace/:id/agent/chips')).not.toEqual([])
  expect(await name.inputValue()).toBe('کوتاهی و براشینگ')
  await held.clear()
  await expect.poll(() => toastsOf(page)).not.toEqual([])
})

test.each([
  ['/settle', /^(امروز|دیروز) · /],
  [`/customers/${CUSTOMERS.regular.id}`, /^امروز/],
  ['/reports/weekly', /^۱۶ آبان تا ۲۲ آبان$/],
  ['/reports/weekly?month=1405-08', /^این ماه$/],
])('two weeks later %s, left open, no longer speaks of the day on which it was opened', async (address, near) => {
  const page = await panel.open(address, PHONE)
  const spoken = page.getByRole('main').getByText(near)
  // The old wording has to appear first; a count of zero at the end would otherwise also pass on a
  // page that never showed it.
  await spoken.first().waitFor()
  // Moves the panel's clock by the same 14 days that `sleep` gives the page, so that both agree on
  // the date.
  await panel.control.advance(14 * DAY_MS)
  await sleep(page, 14)
  await expect.poll(() => spoken.count()).toBe(0)
})
