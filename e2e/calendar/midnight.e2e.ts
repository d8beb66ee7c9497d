import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PINNED_TODAY } from '@/server/seed/sample'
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
const letADayPass = (page: Page, days = 1) => page.evaluate(shiftedDate(days * DAY_MS))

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

test('a booking form left open does not call yesterday today, and a report moves on to the new week', async () => {
  const form = await panel.open('/appointments/new', PHONE)
  const day = button(form, /۱۸ آبان/)
  await expect.poll(() => day.innerText()).toContain('امروز')
  const report = await panel.open('/reports/weekly', PHONE)
  const week = report.getByRole('main').getByText('۱۶ آبان تا ۲۲ آبان')
  await week.waitFor()

  await Promise.all([letADayPass(form), letADayPass(report, 5)])
  await expect.poll(() => day.innerText(), { timeout: 30_000 }).not.toContain('امروز')
  await week.waitFor({ state: 'detached' })
})
