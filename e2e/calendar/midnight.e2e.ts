import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, PINNED_TODAY, SERVICES } from '@/server/seed/sample'
import { choose } from '../booking/controls'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'
import { shiftedDate } from '../support/profile'

const panel = setUpPanel()

const DAY_MS = 86_400_000
const NEXT_DAYS = ['1405-08-19', '1405-08-20']

const shownDay = (page: Page) => page.locator('.paper-day').first().getAttribute('data-day')
const todayInStrip = (page: Page) => page.locator('[aria-current=date]').first().innerText()
/** Nobody touches the screen meanwhile, and nothing brings it back into view. */
const letADayPass = (page: Page) => page.evaluate(shiftedDate(DAY_MS))
/** As on a device that was put to sleep in the evening. */
async function sleep(page: Page, days: number) {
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

    await letADayPass(page)
    await expect.poll(() => shownDay(page), { timeout: 30_000 }).toBe(NEXT_DAYS[0])
    await page.locator('.paper-now').waitFor()
    expect(await todayInStrip(page)).not.toBe(before)
    expect(await button(page, 'امروز').count()).toBe(0)

    await page.locator('[data-slot=calendar-header]').getByText('۲۱', { exact: true }).first().click()
    await expect.poll(() => shownDay(page)).toBe('1405-08-21')
    await letADayPass(page)
    await expect.poll(() => todayInStrip(page), { timeout: 30_000 }).toContain('۲۰')
    expect(await shownDay(page)).toBe('1405-08-21')
  },
)

test('an empty booking form goes on with the new day, and one that is being filled in keeps its own', async () => {
  const [empty, begun] = await Promise.all([PHONE, PHONE].map((device) => panel.open('/appointments/new', device)))
  const today = (form: Page) => button(form, /\(امروز\)/)
  await Promise.all([today(empty!).waitFor(), today(begun!).waitFor()])
  await choose(begun!, 'خدمت', SERVICES.haircut.name)

  await Promise.all([sleep(empty!, 1), sleep(begun!, 1)])
  await today(begun!).waitFor({ state: 'detached' })
  await button(begun!, /۱۸ آبان/).waitFor()
  await button(empty!, /۱۹ آبان \(امروز\)/).waitFor()
})

test.each([
  ['/settle', /^(امروز|دیروز) · /],
  [`/customers/${CUSTOMERS.regular.id}`, /^امروز/],
  ['/reports/weekly', /^۱۶ آبان تا ۲۲ آبان$/],
  ['/reports/weekly?month=1405-08', /^این ماه$/],
])('two weeks later %s, left open, no longer speaks of the day on which it was opened', async (address, near) => {
  const page = await panel.open(address, PHONE)
  const spoken = page.getByRole('main').getByText(near)
  await spoken.first().waitFor()
  await panel.control.advance(14 * DAY_MS)
  await sleep(page, 14)
  await expect.poll(() => spoken.count()).toBe(0)
})
