/*
 * Follows the news feed and the reports through paging, failures and changes. Faults without a
 * repeat setting are used up by one request, so the retry button that follows is expected to
 * succeed. The counts come from the sample data and change only through what a test itself does.
 */
import { expect, test } from 'vitest'
import { VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'

const panel = setUpPanel()
/**
 * Shared by the row on home and the heading of the article, which must carry the same title.
 */
const LONG_ITEM = /سه راه برای کم کردن غیبت مشتری/

test('the feed is read to its end, and a part that fails leaves the rest', async () => {
  const page = await panel.open('/news', PHONE)
  const rows = page.locator('main [data-slot=list-row]')
  await button(page, 'بیشتر').click()
  // The rows grow to 24, then to 30 after the failed part has been retried. With nothing left to
  // load, the button disappears.
  await expect.poll(() => rows.count()).toBe(24)
  await panel.control.fault({ path: '/workspaces/:id/news', do: 'status', status: 500 })
  await button(page, 'بیشتر').click()
  await page.getByText('ادامهٔ خبرها خوانده نشد').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await expect.poll(() => rows.count()).toBe(30)
  expect(await button(page, 'بیشتر').count()).toBe(0)
  expect(await seriousFindings(page)).toEqual([])
})

test('a short item opens in a sheet, a long one on its page, and each loses its dot', async () => {
  const page = await panel.open('/home', PHONE)
  const dots = page.getByRole('region', { name: 'تازه‌های ورلا' }).getByText('جدید', { exact: true })
  // Three items start out as new. One is opened in the sheet and one on its page, so 3 − 2 = 1 dot
  // remains.
  await expect.poll(() => dots.count()).toBe(3)
  await button(page, /گزارش هفتگی و ماهانه رسید/).click()
  await page.getByRole('dialog').getByRole('link', { name: 'بیشتر بخوانید' }).waitFor()
  await page.goBack()
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await button(page, LONG_ITEM).click()
  await page.getByRole('article').getByRole('heading', { name: LONG_ITEM }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.goBack()
  await expect.poll(() => dots.count()).toBe(1)
})

test('the report walks through periods without history, and is true after a cancellation', async () => {
  const page = await panel.open('/home')
  await page.getByRole('link', { name: 'گزارش', exact: true }).click()
  // The second direct span of the tile holds the number; the tile itself is found by its text.
  const cancelled = page.locator('[data-slot=stat-tile]', { hasText: 'لغوشده' }).locator('> span').nth(1)
  await expect.poll(() => cancelled.innerText()).toBe('۲')
  // The report opens on the current week, so there is no later one to go to.
  expect(await button(page, 'هفتهٔ بعد').isDisabled()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])

  await button(page, 'هفتهٔ قبل').click()
  // The address carries the Gregorian date of a Saturday, the day on which the Iranian week
  // begins.
  await expect.poll(() => addressOf(page)).toBe('/reports/weekly?week=2026-10-31')
  await panel.control.fault({ path: '/workspace/:id/reports/monthly', do: 'status', status: 500 })
  await page.getByRole('radio', { name: 'ماهانه' }).click()
  await page.getByText('گزارش بارگذاری نشد').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('خدمت‌های پرطرفدار').waitFor()
  // A single step back is enough to leave the report, as changing the week or the period adds no
  // entries to the history.
  await page.goBack()

  await page.locator(`main a[href*="${VISITS.request.orderId}"]`).click()
  await button(page, /^رد /).click()
  // The confirmation may have either dialog role. Looking inside it keeps the click off the button
  // of the same name on the page behind.
  await button(page.getByRole('dialog').or(page.getByRole('alertdialog')), /^رد /).click()
  // The server must have received the change before the report is opened again, or the old number
  // could still be right.
  await expect.poll(async () => (await panel.control.requests('PATCH /appointments/:id/status')).length).toBe(1)
  await page.getByRole('link', { name: 'خانه', exact: true }).click()
  await page.getByRole('link', { name: 'گزارش', exact: true }).click()
  // Two cancelled visits plus the one just rejected make three, so the report seen earlier may not
  // simply be shown again.
  await expect.poll(() => cancelled.innerText()).toBe('۳')
})
