/*
 * Walks a visit through the steps that invoice it, take its payment and close it, and checks that
 * going back, pressing twice or meeting a failed request never issues a second invoice unasked.
 * The tests move with `goThrough`, which ties each press of "next" to the step heading it must
 * bring up, and count the recorded requests with `countOf`. Where the first load itself must meet
 * a fault, the tab is opened empty, the fault is set, and only then is the address visited.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { completeOrderPath, orderPath } from '@/features/orders/order-paths'
import { VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const INVOICES = '/workspace/:id/invoices'

/**
 * Step titles are level 2 headings; the level 1 heading carries the customer's name. `first()` is
 * needed because Playwright refuses to wait on a locator that matches several elements.
 */
const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true, level: 2 }).first()
const countOf = async (request: `${string} /${string}`) => (await panel.control.requests(request)).length

/** Presses "next" once for each of the steps that it must lead to. */
async function goThrough(page: Page, ...steps: string[]) {
  // Strictly one after another: without the wait, a second press could land on the step that is
  // just being left.
  for (const step of steps) {
    await button(page, 'بعدی').click()
    await heading(page, step).waitFor()
  }
}

test.each([PHONE, DESKTOP])('at $width px a running visit is invoiced once, paid and closed', async (device) => {
  const { orderId } = VISITS.running
  const page = await panel.open(orderPath(orderId), device)
  await page.getByRole('link', { name: 'ثبت پرداخت' }).first().click()
  await page.getByText('قدم ۱ از ۴').waitFor()
  // A lone blank is no name, so "next" stays disabled. The padded name that follows must come out
  // trimmed, as the level 1 heading is matched from its very first letter.
  await page.getByLabel('نام', { exact: true }).fill(' ')
  await expect.poll(() => button(page, 'بعدی').isDisabled()).toBe(true)
  await page.getByLabel('نام', { exact: true }).fill(' مینا ')
  expect(await seriousFindings(page)).toEqual([])

  await goThrough(page, 'خدمات و قیمت')
  await page.getByRole('heading', { level: 1, name: /^مینا / }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await goThrough(page, 'پرداخت')
  const record = page.getByRole('link', { name: 'ثبت پرداخت' })
  await record.waitFor()
  await expect.poll(() => button(page, 'بعدی').isDisabled()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])

  await record.click()
  await button(page, 'ثبت پرداخت').click()
  // Recording the payment comes back at the first step, so the steps are walked a second time,
  // over an invoice that already exists.
  await heading(page, 'مشتری').waitFor()
  await goThrough(page, 'خدمات و قیمت', 'پرداخت')
  // On a phone the close button comes to lie under the second tap.
  await button(page, 'بعدی').dblclick({ delay: 60 })
  await page.getByLabel('یادداشت نوبت (اختیاری)').fill('پوست حساس')
  expect(await seriousFindings(page)).toEqual([])

  // Fails one close. The button must stay usable, since the same press is repeated below and has
  // to succeed.
  await panel.control.fault({ method: 'PATCH', path: '/orders/:id/close', do: 'status', status: 500 })
  await button(page, 'بستن نوبت').click()
  await page.getByText('نوبت بسته نشد. دوباره امتحان کنید.').waitFor()
  // Other toasts may still be on show, so only those that ask to try again are counted.
  expect((await toastsOf(page)).filter((text) => text.includes('دوباره'))).toHaveLength(1)
  await button(page, 'بستن نوبت').click()
  await page.getByText('ثبت نوبت دوباره').first().waitFor()
  await page.getByText('بسته شد', { exact: true }).first().waitFor()
  expect(addressOf(page)).toBe(orderPath(orderId))

  // The steps were walked twice, yet each of these writes may be sent once. The close is left out
  // because it is sent twice on purpose.
  const writes = [`POST ${INVOICES}`, 'PUT /orders/:id', 'PATCH /appointments/:id/status'] as const
  expect(await Promise.all(writes.map(countOf))).toEqual([1, 1, 1])
})

test('credit that is heard of late moves nobody off their step, and lowers the invoice', async () => {
  const page = await panel.newTab(PHONE)
  // Keeps the answer about credit back until `clear`, so the steps are first laid out without it.
  const late = await panel.control.fault({ path: '/workspace/:id/customer-credits/options', do: 'hold' })
  await page.goto(completeOrderPath(VISITS.runningOfRegular.orderId))
  await goThrough(page, 'خدمات و قیمت', 'پرداخت')
  await page.getByText('قدم ۳ از ۴').waitFor()
  await late.clear()
  // Credit adds a step before payment: step 3 of 4 becomes step 4 of 5, while the heading stays
  // the same.
  await page.getByText('قدم ۴ از ۵').waitFor()
  await heading(page, 'پرداخت').waitFor()

  await button(page, 'قدم قبل').click()
  await button(page, 'پرداخت از کیف اعتبار').click()
  await button(page, 'جدا کردن اعتبار').waitFor()
  await goThrough(page, 'پرداخت')
  await page.getByText('۱٬۷۵۰٬۰۰۰').first().waitFor()
  // The payment step was reached twice, before and after the credit was applied, and still one
  // invoice was sent for.
  expect(await countOf(`POST ${INVOICES}`)).toBe(1)
})

test('an invoice that exists but cannot be found is not issued round and round', async () => {
  const page = await panel.newTab(PHONE)
  // Fails the reading of invoices but not the issuing, which uses the same path with POST. The
  // page is told that an invoice exists and cannot look it up.
  const blind = await panel.control.fault({ method: 'GET', path: INVOICES, do: 'status', status: 500, times: 'always' })
  await page.goto(completeOrderPath(VISITS.leftUnpaid.orderId))
  await goThrough(page, 'خدمات و قیمت')
  // Pressed directly, not through `goThrough`, because no new step heading is to appear.
  await button(page, 'بعدی').click()
  await page.getByText('برای این نوبت قبلاً فاکتور صادر شده است.').waitFor()
  await button(page, 'صدور دوباره').waitFor()
  expect(await countOf(`POST ${INVOICES}`)).toBe(1)

  // With reading restored, the same button finds the old invoice and offers to void it; a new one
  // is issued only after that.
  await blind.clear()
  await button(page, 'صدور دوباره').click()
  await button(page, 'ابطال فاکتور').click()
  await page.getByRole('dialog').getByRole('button', { name: 'ابطال فاکتور' }).click()
  await button(page, 'صدور فاکتور جدید').click()
  await page.getByText('صادر شده', { exact: true }).waitFor()
})

test('lines are changed without a question, the last one is needed, and only leaving asks', async () => {
  const { orderId } = VISITS.running
  const page = await panel.open(orderPath(orderId), PHONE)
  await page.getByRole('link', { name: 'ثبت پرداخت' }).first().click()
  await goThrough(page, 'خدمات و قیمت')
  await page.getByRole('link', { name: /پاکسازی پوست/ }).click()
  await page.getByLabel('قیمت واحد').fill('900000')
  await button(page, 'ذخیره').click()
  // Saving a line comes back to the step before the services, hence one more "next".
  await goThrough(page, 'خدمات و قیمت')
  await page.getByText('۹۰۰٬۰۰۰').first().waitFor()

  await button(page, 'حذف خدمت پاکسازی پوست').click()
  await page.getByRole('dialog').getByRole('button', { name: 'حذف خدمت' }).click()
  await page.getByText('خدمت حذف شد').waitFor()
  await page.getByRole('link', { name: 'افزودن خدمت' }).waitFor()
  // The visit has no line left, so there is nothing to go on with until one is added.
  await expect.poll(() => button(page, 'بعدی').isDisabled()).toBe(true)

  await page.locator('header').getByRole('button', { name: 'بستن' }).click()
  await button(page, 'خروج بدون ذخیره').click()
  await expect.poll(() => addressOf(page)).toBe(orderPath(orderId))
})

// `as const` keeps the two keys as literal types, so that `VISITS[key]` type-checks.
test.each(['longHistory', 'depositToRefund'] as const)('the finished visit %s opens its order instead', async (key) => {
  const page = await panel.open(completeOrderPath(VISITS[key].orderId))
  await expect.poll(() => addressOf(page)).toBe(orderPath(VISITS[key].orderId))
})
