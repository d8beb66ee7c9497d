/*
 * Tests the notification history against the panel's test server: filters, paging, links with a
 * query and failing loads. Filters live in the address, so the tests read and set them there as
 * well as through the dialog. Faults registered with `panel.control` hold or fail chosen requests,
 * which gives the tests control over the order of answers.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const PAGE = '/settings/notifications/history'
const LOGS = { method: 'GET', path: '/notifications/workspaces/:id/logs' }

const total = (page: Page, count: string) => page.getByText(`${count} مورد`, { exact: true }).waitFor()
const choose = (page: Page, tile: string) => page.getByRole('radio', { name: tile, exact: true }).click()

test('filters apply under the open dialog, go back to the first page and outlast a reload', async () => {
  const page = await panel.open(PAGE, PHONE)
  await button(page, 'صفحهٔ بعد').click()
  await page.getByText('صفحهٔ ۲ از ۳').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  const history = await watchHistory(page)
  await button(page, 'فیلتر').click()
  // Keeps the answer for the first filter back, so that it can arrive after the answer for the
  // second.
  const late = await panel.control.fault({ ...LOGS, query: { status: 'success' }, do: 'hold' })
  await choose(page, 'ارسال موفق')
  await expect.poll(() => addressOf(page)).toBe(`${PAGE}?page=1&status=success`)
  // The first page, the second page and the held filter make three requests. Waiting for the third
  // ensures that it is under way before the filter changes again.
  await expect.poll(async () => (await panel.control.requests(`GET /notifications/workspaces/:id/logs`)).length).toBe(3)
  await choose(page, 'ناموفق')
  await total(page, '۱')
  // The listener is set up before the held request is let go, or its end could be missed. The late
  // answer must not replace the newer result, so the total is checked again below.
  await Promise.all([
    page.waitForEvent('requestfinished', (request) => request.url().includes('=success')),
    late.clear(),
  ])
  await history.back()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await total(page, '۱')

  await button(page, 'فیلتر').click()
  await choose(page, '۷ روز اخیر')
  await button(page, 'تمام').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // The new filter joins the earlier one instead of replacing it, and the page number is 1.
  // Decoding makes the colons of the time readable whichever way they were written.
  expect(decodeURIComponent(addressOf(page))).toBe(`${PAGE}?page=1&status=failed&startDate=1405-08-11T00:00:00`)

  await page.reload()
  await button(page, 'برداشتن فیلتر ۷ روز اخیر').waitFor()
  await page.getByRole('button', { name: 'تأیید نوبت' }).click()
  await page.getByRole('dialog').getByText(SAMPLE.businessA.name).waitFor()
})

test('two filters are removed by two quick taps on the same place', async () => {
  const page = await panel.open(`${PAGE}?status=failed&channel=sms`, PHONE)
  await total(page, '۱')
  const { x, y, width, height } = (await button(page, /^برداشتن فیلتر/)
    .first()
    .boundingBox())!
  // The point is fixed, 24 px in from the right edge of the first chip. When that chip goes, the
  // next one has to be under the pointer for the second click to remove it too.
  await page.mouse.dblclick(x + width - 24, y + height / 2, { delay: 60 })
  await total(page, '۶۰')
})

test('a link names its customer, and an empty result offers the way out', async () => {
  const { id, fullName } = CUSTOMERS.withoutVisits
  const page = await panel.open(`${PAGE}?customerId=${id}&channel=sms`)
  await button(page, `برداشتن فیلتر مشتری: ${fullName}`).waitFor()
  await button(page, 'برداشتن فیلترها').click()
  await total(page, '۶۰')
})

test('a failed load can be tried again, and a failed refresh keeps the list', async () => {
  const page = await panel.newTab({ workspaceId: SAMPLE.businessB.id })
  // The fault is spent on the first load, so the retry gets through.
  await panel.control.fault({ ...LOGS, do: 'status', status: 500 })
  await page.goto(PAGE)
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('هنوز اعلانی فرستاده نشده').waitFor()

  await panel.control.fault({ ...LOGS, do: 'status', status: 500 })
  await button(page, 'به‌روزرسانی').click()
  // With a list already loaded, a failure is told in a toast and the total stays on the page.
  await expect.poll(() => toastsOf(page)).toEqual(['به‌روزرسانی نشد. دوباره امتحان کنید.'])
  await total(page, '۰')
})

test('a page past the end shows the last one', async () => {
  const page = await panel.open(`${PAGE}?page=9`)
  await page.getByText('صفحهٔ ۳ از ۳').waitFor()
  // From an address that said 9, the previous page is 2, so paging counts from the page shown and
  // not from the one asked for.
  await button(page, 'صفحهٔ قبل').click()
  await page.getByText('صفحهٔ ۲ از ۳').waitFor()
})
