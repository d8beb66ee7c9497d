// Sums that were worked out by hand, after things went otherwise than planned.
import { expect, test } from 'vitest'
import type { Order } from '@/features/orders/order'
import { orderItemPath, orderPath } from '@/features/orders/order-paths'
import { formatTomanShort } from '@/kit/format/numbers'
import { CUSTOMERS, PAYMENT_METHODS, SAMPLE, VISITS } from '@/server/seed/sample'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'

const panel = setUpPanel()
const workspaceId = SAMPLE.businessA.id

test('of a deposit of 420,000 that was accepted at 100,000, every screen says 100,000', async () => {
  const { orderId } = VISITS.depositToReview
  const page = await panel.open(`/orders/deposit/reject?id=${orderId}`, PHONE)
  const main = page.getByRole('main')
  // "Another amount arrived" opens the field for the sum that came, and accepting with that sum
  // makes 100,000 the deposit from here on.
  await page.getByRole('radio', { name: 'مبلغ دیگری رسید' }).click()
  await page.getByLabel('چه مبلغی رسید؟').fill('100000')
  await button(page, 'با همین مبلغ قبول می‌کنم').click()
  await main.getByText('دریافت شد', { exact: true }).waitFor()
  await main.getByText('۱۰۰٬۰۰۰').first().waitFor()
  // count() does not wait, so it is read after the new sum has appeared; before that, a zero could
  // just mean that the page was still empty.
  expect(await main.getByText('۴۲۰٬۰۰۰').count()).toBe(0)

  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'لغو نوبت' }).click()
  const sheet = page.getByRole('dialog')
  await sheet.getByText('بیعانهٔ ۱۰۰٬۰۰۰ تومان باید به مشتری برگردد').waitFor()
  await button(sheet, 'لغو نوبت').click()
  await sheet.waitFor({ state: 'detached' })

  // Cancelling leaves the money still to be returned, so the return is recorded as a step of its
  // own. The sheet locator is evaluated afresh and now finds this second dialog, whose button has
  // the same name as the one on the page.
  await button(page, 'ثبت برگرداندن').click()
  await sheet.getByText('اول ۱۰۰٬۰۰۰ تومان را به کارت مشتری واریز کنید').waitFor()
  await button(sheet, 'ثبت برگرداندن').click()
  await main.getByText('برگردانده شد', { exact: true }).first().waitFor()
  expect(await page.getByText('۴۲۰٬۰۰۰').count()).toBe(0)
})

test('a visit with credit, a part payment and a lowered price is cancelled: wallet, invoice and reports agree', async () => {
  const { orderId } = VISITS.running
  const api = await panel.api()
  const read = () => api<Order>(`GET /orders/${orderId}?include=invoice`)
  const { customerId, items } = await read()
  // The order of these calls matters: the wallet needs its 500,000 before the order can use it,
  // and the credit is applied before the invoice is issued, which then asks for 750,000.
  await api(`POST /workspace/${workspaceId}/customers/${customerId}/credits`, { kind: 'wallet', amount: 500_000 })
  await api(`PUT /workspace/${workspaceId}/orders/${orderId}/credit`, { useWallet: true })
  await api(`POST /workspace/${workspaceId}/invoices`, { orderId })

  const page = await panel.open('/home', PHONE)
  const main = page.getByRole('main')
  const figures = page.locator('[data-slot=today-figures]')
  // The figure before the cancellation. At the end it must be 15,700,000, which is lower by
  // exactly the visit's first price of 1,250,000.
  await figures.getByText(formatTomanShort(16_950_000)).waitFor()

  // 1,250,000 less the credit of 500,000; 200,000 of it comes in cash.
  await page.goto(`/payments/invoices/pay/?id=${(await read()).invoice?.id}`)
  await page.getByText('۷۵۰٬۰۰۰').first().waitFor()
  await page.getByRole('radio', { name: PAYMENT_METHODS.cash.name }).click()
  await page.getByLabel('مبلغ', { exact: true }).fill('200000')
  await button(page, 'ثبت پرداخت').click()
  await page.getByText('پرداخت جزئی').waitFor()

  // The credit now covers what the payment leaves of 400,000, and no more.
  await page.goto(orderItemPath(orderId, items[0]?.id))
  // Lowers the price below what cash and credit covered together: 400,000 less the 200,000 in cash
  // leaves 200,000 for the credit, where it had been 500,000. The invoice total is the price less
  // the credit, again 200,000, and the cash has paid it in full.
  await page.getByLabel('قیمت واحد').fill('400000')
  await button(page, 'ذخیره').click()
  await expect.poll(() => addressOf(page)).toBe(orderPath(orderId))
  expect(await read()).toMatchObject({
    discountAmount: 200_000,
    totalAmount: 200_000,
    creditApplication: { status: 'used', discountAmount: 200_000 },
    invoice: { status: 'PAID', totalAmount: 200_000, remainingAmount: 0 },
  })

  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'لغو نوبت' }).click()
  await button(page.getByRole('dialog'), 'لغو نوبت').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await main.getByText('باقی‌مانده').count()).toBe(0)
  await page.getByRole('link', { name: 'مشاهدهٔ فاکتور' }).click()
  await page.getByText('۲۰۰٬۰۰۰').first().waitFor()
  expect(await page.getByRole('link', { name: 'ثبت پرداخت' }).count()).toBe(0)

  await page.goto(`/customers/${customerId}/`)
  // The cancellation gives back the credit that was still in use, so the wallet is whole again:
  // 500,000, as before the visit.
  await main.getByText('کیف ۵۰۰,۰۰۰ تومان').waitFor()
  await page.goto('/home')
  await figures.getByText(formatTomanShort(15_700_000)).waitFor()
  await page.getByRole('link', { name: 'گزارش', exact: true }).click()
  // '> span' takes the tile's direct children, and nth(1) is the second of them, which holds the
  // number. Polling lets the report finish loading.
  const cancelled = page.locator('[data-slot=stat-tile]', { hasText: 'لغوشده' }).locator('> span').nth(1)
  await expect.poll(() => cancelled.innerText()).toBe('۳')
})

test('the visit of a customer who was deleted meanwhile is closed all the same', async () => {
  const { orderId } = VISITS.running
  const api = await panel.api()
  const { customerId } = await api<Order>(`GET /orders/${orderId}`)
  // Guards the choice of sample data: the customer deleted next must not be the regular one.
  expect(customerId).not.toBe(CUSTOMERS.regular.id)
  await api(`DELETE /customers/workspaces/${workspaceId}/${customerId}`)
  const page = await panel.open(`/orders/${orderId}/complete`, PHONE)
  await page.getByText('این مشتری حذف شده است').waitFor()
  // Both steps have a button of the same name. The payment link that follows shows that the visit
  // got through to its end without a customer.
  await button(page, 'بعدی').click()
  await button(page, 'بعدی').click()
  await page.getByRole('link', { name: 'ثبت پرداخت' }).waitFor()
})
