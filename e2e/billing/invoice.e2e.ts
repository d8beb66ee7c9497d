/*
 * Pays a seeded unpaid invoice in every way the tests stage: refused, pending, left open,
 * interrupted, or finished in another tab. `payBy` chooses the method and leaves for the gateway,
 * `atGateway` answers there, and the toast and address after the return are the verdict. The
 * request log shows how many payments were created and how many were started, which the page
 * itself does not tell.
 */
import { expect, test } from 'vitest'
import { setPlatformMethodCommand } from '@/server/areas/platform-invoices'
import { PLATFORM_BILLS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { atGateway, payBy, switchTo } from './locators'

const panel = setUpPanel()
const UNPAID = `/settings/payments/${PLATFORM_BILLS.unpaidTopUp.invoiceId}/`
const PAYMENTS = '/workspace/:id/platform-invoices/:id/payments'
const UNKNOWN = 'نتیجهٔ پرداخت هنوز معلوم نیست. چند دقیقهٔ بعد وضعیت فاکتور را ببینید.'

test('a refused payment leaves the invoice open, and paying again works', async () => {
  const page = await panel.open(UNPAID, PHONE)
  await payBy(page, /زرین‌پال/)
  await atGateway(page, 'refuse')
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت انجام نشد'])
  expect(addressOf(page)).toBe(UNPAID)
  await page.getByText('منتظر پرداخت').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  // The same invoice is tried again with another method, so the refusal must not have closed it or
  // bound it to the first one.
  await payBy(page, /دیجی‌پی/)
  await atGateway(page, 'pay')
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])
  expect(await button(page, 'پرداخت فاکتور').count()).toBe(0)
})

test('a transfer is not called paid, leads nowhere, and is not made twice', async () => {
  // The address asks to go on to the wallet afterwards. While the result is unknown the page must
  // not follow it, so the address is compared whole at the end.
  const address = `${UNPAID}?next=%2Fsettings%2Fwallet`
  const page = await panel.open(address)
  await payBy(page, /واریز/)
  await expect.poll(() => toastsOf(page)).toEqual([UNKNOWN])
  await page.getByText('در حال پردازش').waitFor()
  await button(page, 'پرداخت فاکتور').press('Enter')
  // Pressing again starts the existing payment a second time: two starts, but one payment created.
  await expect.poll(() => panel.control.requests(`POST ${PAYMENTS}/:id/start`)).toHaveLength(2)
  expect(await panel.control.requests(`POST ${PAYMENTS}`)).toHaveLength(1)
  expect([addressOf(page), await page.getByText('پرداخت شد').count()]).toEqual([address, 0])
})

test('a payment that stays open is asked about 24 times', async () => {
  const page = await panel.newTab(PHONE)
  // Only the poll waits between 2.5 and 5 seconds while the page verifies.
  await page.addInitScript(() => {
    const wait = window.setTimeout
    // With a query in the address a delay of 3000 becomes 0, while 2000 stays as it is. Calling
    // the saved `wait` keeps the replacement from calling itself.
    const hurried = (work: () => void, ms = 0) => wait(work, location.search && ms >= 2500 && ms <= 5000 ? 0 : ms)
    Object.assign(window, { setTimeout: hurried })
  })
  await page.goto(UNPAID)
  await payBy(page, /زرین‌پال/)
  await atGateway(page, 'leaveOpen')
  await expect.poll(() => toastsOf(page), { timeout: 20_000 }).toEqual([UNKNOWN])
  // After the 24th question without a result the page gives up and says that the outcome is
  // unknown.
  expect(await panel.control.requests(`GET ${PAYMENTS}/:id`)).toHaveLength(24)
  expect(addressOf(page)).toBe(UNPAID)
})

test('a paid invoice wins over "failed" in the address, and `next` cannot lead to another host', async () => {
  const { invoiceId, paymentId } = PLATFORM_BILLS.paidTopUp
  const paid = `/settings/payments/${invoiceId}/`
  const page = await panel.open(
    `${paid}?${new URLSearchParams({ paymentId, status: 'failed', next: '/\\example.com' })}`,
  )
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])
  expect(page.url()).toBe(panel.origin + paid)
})

test.each(['unreachable', 'off'] as const)(
  'an open payment whose gateway is now %s gives way to another method',
  async (state) => {
    const page = await panel.open(UNPAID)
    await payBy(page, /زرین‌پال/)
    await page.waitForURL(/\/gateway\//)
    // Leaving the gateway unanswered keeps the payment open, and the invoice still names its
    // method.
    await page.goto(UNPAID)
    await page.getByRole('button', { name: /^روش پرداخت.*زرین‌پال/ }).waitFor()
    // Changed only now, because the payment had to be opened while the gateway still worked.
    await panel.control.run(setPlatformMethodCommand, { state })
    await button(page, 'پرداخت فاکتور').click()
    await page.getByText('در حال پردازش').waitFor({ state: 'hidden' })

    await payBy(page, /دیجی‌پی/)
    await atGateway(page, 'pay')
    await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])
  },
)

test.each(['its own tab', 'a new tab'])(
  'the payer comes back from the bank in %s to the business that paid, although another tab has switched meanwhile',
  async (tab) => {
    const page = await panel.open(UNPAID)
    await payBy(page, /زرین‌پال/)
    await page.waitForURL(/\/gateway\//)
    const otherTab = await page.context().newPage()
    await otherTab.goto('/settings/wallet')
    await switchTo(otherTab, SAMPLE.businessB)
    // Waits for the other business's balance, so that the switch is complete before the payer
    // returns.
    await otherTab.getByText('۶٬۰۰۰').waitFor()

    // The new tab takes up the gateway's address from the first one and knows nothing of the page
    // that led there.
    const payer = tab === 'a new tab' ? await page.context().newPage() : page
    await payer.goto(page.url())
    await atGateway(payer, 'pay')
    await expect.poll(() => toastsOf(payer)).toEqual(['پرداخت شد'])
    await payer.getByText(SAMPLE.businessA.name).first().waitFor()
    expect(addressOf(payer)).toBe(UNPAID)
  },
)

test('whoever stops the way to the bank can go on', async () => {
  const page = await panel.open(UNPAID)
  const browser = await page.context().newCDPSession(page)
  // Works like the browser's stop button, on the first request to the gateway alone; `times: 1`
  // lets the second attempt through.
  await page.route('**/gateway/**', () => browser.send('Page.stopLoading'), { times: 1 })
  await payBy(page, /زرین‌پال/)
  await expect.poll(() => panel.control.requests(`POST ${PAYMENTS}/:id/start`)).toHaveLength(1)
  await button(page, 'پرداخت فاکتور').click()
  await atGateway(page, 'pay')
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])
})

test('whoever goes elsewhere on a slow way to the bank is left there', async () => {
  const page = await panel.open(UNPAID)
  // Measured beforehand, because the click below goes to bare coordinates.
  const link = await page.getByRole('link', { name: 'مشتری‌ها' }).boundingBox()
  // A handler that neither answers nor continues leaves the request hanging, like a very slow
  // bank.
  await page.route('**/gateway/**', () => {})
  const [leaving] = await Promise.all([page.waitForRequest('**/gateway/**'), payBy(page, /زرین‌پال/)])
  // Playwright's own click would wait for the bank's page.
  await Promise.all([
    page.waitForEvent('requestfailed', (request) => request === leaving),
    page.mouse.click(link!.x + 20, link!.y + 20),
  ])
  await expect.poll(() => addressOf(page)).toBe('/customers')
})
