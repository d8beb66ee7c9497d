/*
 * Follows online payments from the return address to their receipt: one still in process, one
 * refused and paid again, one found through session storage, and one opened while signed out. The
 * tests start from seeded bills and check both the text on screen and the address the browser ends
 * on. Where loading itself should fail or needs prepared storage, that is arranged before the
 * receipt is opened.
 */
import { expect, test } from 'vitest'
import { settleGatewayCommand } from '@/server/areas/gateway'
import { BILLS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { addressOf, setUpPanel } from '../support/panel'

/**
 * The last test types this same code at the sign-in.
 */
const panel = setUpPanel({ signInCode: SAMPLE.signInCode })
const CAPTION = 'این صفحه هر ۵ ثانیه به‌روزرسانی می‌شود.'

test('the receipt of a payment in process follows the bank by itself', async () => {
  const { paymentId } = BILLS.processingOnline
  const page = await panel.open(`/payment/return?paymentId=${paymentId}`, PHONE)
  await page.getByText(CAPTION).waitFor()
  expect(await page.title()).toMatch(/^رسید پرداخت موفق/)
  expect(await seriousFindings(page)).toEqual([])

  // The payment is settled on the server while the page is left alone, so the new state can come
  // only from the page's own repeated reading. At one reading every 5 seconds, the 30 seconds
  // below leave room for several.
  await panel.control.run(settleGatewayCommand, { paymentId })
  await page.getByText('پرداخت موفق', { exact: true }).waitFor({ timeout: 30_000 })
  const receipt = await page.locator('main').innerText()
  expect(receipt).toMatch(/تاریخ ثبت پرداخت\s+۱۴۰۵\/۰۸\/۱۸ - ۱۱:/)
  // Once the payment is final the caption must go, as there is nothing more to wait for.
  expect(receipt).not.toContain(CAPTION)

  await page.locator('main').getByRole('button', { name: 'بازگشت به خانه' }).click()
  await expect.poll(() => addressOf(page)).toBe('/home')
})

test('a refused payment goes through the gateway again', async () => {
  const { paymentId } = BILLS.refusedOnline
  // An empty tab comes first, so that both faults are in place before the receipt makes its first
  // request. They are not cleared later: the retry counts on them being used up.
  const page = await panel.newTab(DESKTOP)
  await panel.control.fault({ path: '/workspace/:id/payments/:paymentId', do: 'status', status: 500 })
  await panel.control.fault({ path: '/payments/:id', do: 'status', status: 500 })
  await page.goto(`/payment/return?paymentId=${paymentId}&status=failed`)
  await page.getByText('رسید نمایش داده نشد').waitFor()
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await page.getByText('چرا پرداخت انجام نشد').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await page.getByRole('button', { name: 'پرداخت دوباره' }).click()
  // This button is on the gateway's page and is found by the address it submits to, which decides
  // the outcome.
  await page.locator('button[formaction$="/paid"]').click()
  await page.getByText('پرداخت موفق', { exact: true }).waitFor()
  // The payment keeps its id through the second attempt, and the `status=failed` of the first
  // address is gone.
  expect(addressOf(page)).toBe(`/payment_receipt/success?paymentId=${paymentId}`)
})

test("the pending record leads to the invoice's receipt, which is the customer's to pay again", async () => {
  const record = { flow: 'workspaceInvoice', workspaceId: SAMPLE.businessA.id, ...BILLS.refusedOnline }
  // Session storage belongs to a tab and an origin, so a page of the panel must be loaded before
  // the record can be written.
  const page = await panel.open('/tools', PHONE)
  await page.evaluate((record) => {
    sessionStorage.setItem('vorla-pending-payment', JSON.stringify({ ...record, startedAt: Date.now() }))
  }, record)
  // Whatever the address claims, the server's status is shown.
  await page.goto('/payment/return')
  await page.getByText('پرداخت ناموفق', { exact: true }).waitFor()
  // The record's fields all move into the address, while `startedAt`, added only inside the page,
  // must not appear there.
  expect(Object.fromEntries(new URL(page.url()).searchParams)).toEqual({ ...record, source: 'workspaceInvoice' })
  expect(await page.locator('main').getByRole('button').allInnerTexts()).toEqual(['بازگشت به خانه'])
  // The record is used once; left behind, it would lead a later visit to this old payment.
  expect(await page.evaluate(() => sessionStorage.getItem('vorla-pending-payment'))).toBeNull()
})

test('signed out, a receipt is kept for after the sign-in', async () => {
  const page = await panel.open('/payment_receipt/success', { ...PHONE, as: null })
  await page.getByText('شناسهٔ پرداخت پیدا نشد').waitFor()

  const receipt = `/payment_receipt/success?paymentId=${BILLS.paidOnline.paymentId}`
  await page.goto(receipt)
  // Encoding keeps the receipt's own `?` and `=` inside the one `redirect` parameter.
  await expect.poll(() => addressOf(page)).toBe(`/login?redirect=${encodeURIComponent(receipt)}`)
  await page.getByLabel('شمارهٔ موبایل').fill(SAMPLE.owner.phone)
  await page.keyboard.press('Enter')
  // No button is pressed after this: the complete code has to submit itself.
  await page.getByLabel('کد ۶ رقمی').fill(SAMPLE.signInCode)
  await page.getByText('پرداخت موفق', { exact: true }).waitFor()
  expect(addressOf(page)).toBe(receipt)
})
