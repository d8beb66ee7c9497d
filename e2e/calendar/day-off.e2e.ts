/*
 * Checks that a day on which the whole business is closed turns grey on the calendar and brings a
 * warning when somebody books on it. `closeTomorrow` records the day off through the API and not
 * on the screen, so a test can do it before a page reads the hours or behind the back of pages
 * already open.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const TOMORROW = '1405-08-19'
const { id } = SAMPLE.businessA
const HOLIDAY = 'مجموعه در این زمان تعطیل است.'

/**
 * Returns the inline height of each grey part. An ordinary day has two parts, as the second test
 * expects, while a day off has a single one of `100%`.
 */
const greyOn = (page: Page) =>
  page.locator('.fc-event-unavailable').evaluateAll((parts) => parts.map((part) => part.style.height))

async function closeTomorrow() {
  const dayOff = { entityType: 'workspace', entityId: id, workspaceId: id, format: 'block', period: 'once' }
  const whole = { date: TOMORROW, startTime: '00:00', endTime: '23:59' }
  await (await panel.api())('POST /working-hours', { ...dayOff, ...whole })
}

test.each([PHONE, DESKTOP])('at $width px a day off is grey, and whoever books on it is warned', async (device) => {
  const page = await panel.open('/tools', device)
  await closeTomorrow()
  await page.goto(`/calendar?date=${TOMORROW}`)
  await expect.poll(() => greyOn(page)).toEqual(['100%'])

  await page.getByRole('button', { name: 'ثبت نوبت' }).last().click()
  // Without a time in the address the form itself states the holiday; a tap on the 19:00 slot
  // below gives a toast instead.
  await expect.poll(() => addressOf(page)).toBe(`/appointments/new?date=${TOMORROW}`)
  await page.getByText(HOLIDAY).waitFor()

  await page.goBack()
  await page.locator(`[data-day="${TOMORROW}"] .paper-slot[value="19:00"]`).click()
  await expect.poll(() => toastsOf(page)).toEqual(['این زمان خارج از ساعات کاری مجموعه است'])
  await button(page, 'بازگشت').first().waitFor()
})

test('a day off recorded elsewhere shows on a calendar and a booking that were left open', async () => {
  const calendar = await panel.open(`/calendar?date=${TOMORROW}`, PHONE)
  const booking = await panel.open(`/appointments/new?date=${TOMORROW}`, PHONE)
  await expect.poll(() => greyOn(calendar)).toHaveLength(2)
  // The hours must have been asked for before the day off is recorded. Otherwise a first read
  // could already contain it, and nothing would show that open pages catch up.
  await expect.poll(() => panel.control.requests('GET /working-hours/team')).not.toEqual([])
  await button(booking, 'ادامه').waitFor()

  await closeTomorrow()
  // Nobody comes back within ten seconds, so what was read in these is not read again.
  const seen = async () => {
    await Promise.all([comeBack(calendar), comeBack(booking)])
    return [await greyOn(calendar), await booking.getByText(HOLIDAY).count()]
  }
  // Every attempt comes back to both pages anew, about once a second, and thirty seconds leave
  // ample room for the ten in which nothing is read again.
  await expect.poll(seen, { interval: 1000, timeout: 30_000 }).toEqual([['100%'], 1])
})
