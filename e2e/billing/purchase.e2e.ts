/*
 * Buys and renews subscriptions through the shop and the checkout, and compares the outcome with
 * the invoices and terms in the store. A purchase first makes an invoice and then a payment that
 * leads to the gateway; the tests break, repeat or resume that chain at different points and count
 * what was made. Several tests change the store or the payment methods before opening the page,
 * because the checkout depends on both. `openInvoices` is the measure for purchases made but not
 * yet paid.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setPlatformMethodCommand } from '@/server/areas/platform-invoices'
import { DAY } from '@/server/platform/clock'
import { platformInvoices } from '@/server/records/platform-invoices'
import { subscriptionTerms } from '@/server/records/subscriptions'
import { COUPONS, PLANS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { setUpPanel, toastsOf } from '../support/panel'
import { atGateway, payBy, switchTo } from './locators'

const panel = setUpPanel()
const workspaceId = SAMPLE.businessA.id
const INVOICE = '/workspace/:id/platform-invoices/:id'
const CHECKOUT = `/shop/checkout?planId=${PLANS.basic.id}&billingCycle=monthly`
/**
 * With the intent in the address the question for whom is already answered, and the pay button can
 * be pressed at once.
 */
const ALONE = `${CHECKOUT}&intent=solo`

/**
 * Needs an amount between the two words, so it finds the button at whatever price, but not the one
 * on an invoice's page.
 */
const payButton = (page: Page) => button(page, /^پرداخت .* تومان$/)
const buyFor = (page: Page, name: string) => page.getByRole('radio', { name }).click()
const methodSelect = (page: Page) => page.getByRole('combobox', { name: 'روش پرداخت' })
/**
 * Looks at subscriptions alone, so an open invoice for a wallet top-up does not disturb the count.
 */
const openInvoices = () =>
  panel.store.list(platformInvoices, { status: 'ISSUED' }).filter(({ buys }) => buys.itemType === 'SUBSCRIPTION')

/**
 * Takes away the business's terms, past and reserved ones included. Call it before the page is
 * opened, which then loads without a subscription.
 */
function dropSubscription() {
  for (const { id } of panel.store.list(subscriptionTerms, { workspaceId })) panel.store.remove(subscriptionTerms, id)
}

test('an owner without a subscription buys one with a coupon', async () => {
  dropSubscription()
  const page = await panel.open('/shop', PHONE)
  await page.getByRole('group', { name: COUPONS.bound.name }).getByRole('button', { name: 'اعمال کوپن' }).click()
  // Applying the coupon moves the shop to the six-month cycle by itself; the tab is not clicked
  // here.
  await page.getByRole('tab', { name: '۶ ماهه', selected: true }).waitFor()
  const card = page.getByRole('group', { name: PLANS.professional.name, exact: true })
  // The struck-through price is 3,569,500; 30 percent off leaves 2,498,650.
  await card.getByText('۲٬۴۹۸٬۶۵۰').waitFor()
  expect(await card.locator('s').innerText()).toContain('۳٬۵۶۹٬۵۰۰')
  expect(await seriousFindings(page)).toEqual([])

  await card.getByRole('button', { name: 'خرید اشتراک' }).click()
  await buyFor(page, 'فقط مالک مجموعه')
  await button(page, 'پرداخت ۲٬۴۹۸٬۶۵۰ تومان').click()
  await methodSelect(page).click()
  await page.getByRole('option', { name: /زرین‌پال/ }).click()
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  expect(await seriousFindings(page)).toEqual([])
  await payButton(page).click()

  // Held before the return from the gateway; otherwise the verdict could arrive before the text
  // about verifying is seen.
  const verdict = await panel.control.fault({ method: 'GET', path: `${INVOICE}/payments/:id`, do: 'hold' })
  await atGateway(page, 'pay')
  await page.getByText('در حال تأیید نتیجهٔ پرداخت…').waitFor()
  await verdict.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])
  // The traces of the purchase have to go: the query in the address and the pending entry in the
  // session, which could otherwise be taken up again after a reload.
  expect(new URL(page.url()).search).toBe('')
  expect(await page.evaluate(() => Object.keys(sessionStorage).filter((key) => key.includes('pending')))).toEqual([])
  expect(await page.evaluate(() => localStorage.getItem('subscription-storage'))).toContain('professional')

  await page.goto('/settings/subscription')
  await page.getByRole('heading', { name: PLANS.professional.name }).waitFor()
  await page.getByText('فعال', { exact: true }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('link', { name: 'تاریخچهٔ اشتراک‌ها' }).click()
  await page
    .getByRole('button', { name: /ایجاد شده/ })
    .first()
    .click()
  await page.getByRole('dialog').getByText('۲٬۴۹۸٬۶۵۰').waitFor()
  expect(await seriousFindings(page)).toEqual([])
})

test('a purchase whose answer was lost is not made again, also after a reload, and starts its only method once', async () => {
  // With these two off one method is left, so the pay button leads to the gateway without a
  // choice.
  for (const method of ['digipay', 'transfer'] as const)
    await panel.control.run(setPlatformMethodCommand, { method, state: 'off' })
  await panel.control.fault({ method: 'POST', path: '/subscriptions', do: 'cut-after' })
  const page = await panel.open(ALONE)
  await payButton(page).click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  // Taken after the toast, when the server has stored the invoice although the page does not know
  // it.
  const made = openInvoices()

  await page.reload()
  await payButton(page).click()
  await page.waitForURL(/\/gateway\//)
  expect(openInvoices()).toEqual(made)
  expect(await panel.control.requests(`POST ${INVOICE}/payments/:id/start`)).toHaveLength(1)

  // Back without paying: the same invoice and the same payment are taken up.
  await page.goto(ALONE)
  await payButton(page).click()
  await page.waitForURL(/\/gateway\//)
  // One request lost its answer and one followed the reload. The third visit sends none, because
  // by then the page knows the invoice.
  expect(await panel.control.requests('POST /subscriptions')).toHaveLength(2)
  expect(await panel.control.requests(`POST ${INVOICE}/payments`)).toHaveLength(1)
})

test('once a purchase whose answer was lost is paid from its invoice, the same choice is a new purchase', async () => {
  dropSubscription()
  await panel.control.fault({ method: 'POST', path: '/subscriptions', do: 'cut-after' })
  const page = await panel.open(ALONE)
  await payButton(page).click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await page.goto(`/settings/payments/${openInvoices()[0]?.id}/`)
  await payBy(page, /زرین‌پال/)
  await atGateway(page, 'pay')
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])

  await page.goto(ALONE)
  await payButton(page).click()
  // The first invoice is paid and no longer counts as open, so one open invoice here is a new one.
  await expect.poll(openInvoices).toHaveLength(1)
})

test('an unpaid purchase resumes, until its invoice is cancelled or the business changes', async () => {
  await panel.control.run(setPlatformMethodCommand, { method: 'transfer', state: 'off' })
  const page = await panel.open(CHECKOUT)
  const seats = page.getByRole('textbox', { name: 'تعداد همکاران' })
  const gateways = page.getByRole('radiogroup', { name: 'روش پرداخت' })
  // By most ways she comes without seats for her colleagues, and is asked before she can pay.
  await page.getByText('۲۹٬۰۰۰').waitFor()
  expect(await payButton(page).isDisabled()).toBe(true)
  await buyFor(page, 'مالک و همکاران')
  await payButton(page).click()
  await gateways.waitFor()

  await page.reload()
  await gateways.waitFor()
  expect(await seats.inputValue()).toBe('۷')
  // The resumed purchase still has its seven seats, but no method is chosen yet, so it cannot be
  // paid.
  expect(await button(page, 'پرداخت ۷۸۱٬۰۰۰ تومان').isDisabled()).toBe(true)

  // The same purchase by another way: its invoice is found once she has said for whom.
  await page.goto(CHECKOUT)
  await buyFor(page, 'مالک و همکاران')
  await gateways.waitFor()

  // The other business has no purchase to resume: it gets its own price and no list of methods.
  // Switching back must find the first invoice again.
  await switchTo(page, SAMPLE.businessB)
  await button(page, 'پرداخت ۳۸۵٬۰۰۰ تومان').waitFor()
  expect(await gateways.count()).toBe(0)
  await switchTo(page, SAMPLE.businessA)
  await gateways.waitFor()

  // Cancelled through the API, so the open page learns of it by the reload alone. Then there is
  // nothing to resume, and paying makes a fresh invoice.
  await (await panel.api())(`POST /workspace/${workspaceId}/platform-invoices/${openInvoices()[0]?.id}/cancel`, {})
  await page.reload()
  await expect.poll(() => payButton(page).isEnabled()).toBe(true)
  expect(await gateways.count()).toBe(0)
  await payButton(page).click()
  await gateways.waitFor()
  expect(openInvoices()).toHaveLength(1)
})

test('a team of seven renews, adds a seat before paying, and taps twice: one paid invoice, for eight', async () => {
  await panel.control.run(setPlatformMethodCommand, { method: 'transfer', state: 'off' })
  const page = await panel.open('/settings/subscription', PHONE)
  await page.getByRole('link', { name: 'تمدید اشتراک' }).click()
  await page.getByRole('group', { name: PLANS.basic.name, exact: true }).getByRole('button').click()
  await button(page, 'پرداخت ۷۸۱٬۰۰۰ تومان').click()
  const gateways = page.getByRole('radiogroup', { name: 'روش پرداخت' })
  await gateways.waitFor()

  // The invoice for seven no longer fits, so the methods disappear until a new one is made. A seat
  // costs 66,000: 781,000 becomes 847,000.
  await button(page, 'افزایش تعداد همکاران').click()
  await gateways.waitFor({ state: 'detached' })
  await button(page, 'پرداخت ۸۴۷٬۰۰۰ تومان').click()
  await gateways.getByText('زرین‌پال').click()

  // The second tap must not start the payment again, which the count of one below confirms.
  await payButton(page).dblclick()
  await atGateway(page, 'pay')
  await expect.poll(() => toastsOf(page)).toEqual(['پرداخت شد'])
  expect(await panel.control.requests(`POST ${INVOICE}/payments/:id/start`)).toHaveLength(1)
  // The two newest invoices tell the story: the one for seven was cancelled, not left open, and
  // the one for eight was paid.
  const made = panel.store.list(platformInvoices, { workspaceId }).slice(-2)
  expect(made).toMatchObject([
    { status: 'CANCELLED', buys: { userCount: 7 } },
    { status: 'PAID', buys: { userCount: 8 } },
  ])
  // The current term is still running, so the renewal waits as reserved.
  expect(panel.store.list(subscriptionTerms, { workspaceId, status: 'reserved' })).toMatchObject([{ userCount: 8 }])
})

test('a checkout left open while a colleague renews says that a second term would only begin after hers', async () => {
  // Ends the terms as of now, so that at first a purchase would begin at once and the hint has no
  // reason to show.
  for (const term of panel.store.list(subscriptionTerms, { workspaceId }))
    panel.store.put(subscriptionTerms, { ...term, endsAt: await panel.control.now() })
  const page = await panel.open(ALONE, PHONE)
  await expect.poll(() => payButton(page).isEnabled()).toBe(true)
  const later = page.getByText('بعد از پایان اشتراک فعلی شروع می‌شود.')
  expect(await later.count()).toBe(0)

  const [term] = panel.store.list(subscriptionTerms, { workspaceId })
  // Renewed in the store while the page stays open. Without a reload, coming back to the tab has
  // to be enough for the page to ask again.
  panel.store.put(subscriptionTerms, { ...term!, status: 'active', endsAt: (await panel.control.now()) + 30 * DAY })
  await comeBack(page)
  await later.waitFor()
})

test('a change of mind about the colleagues keeps the coupon', async () => {
  const page = await panel.open(CHECKOUT, PHONE)
  await page.getByRole('combobox', { name: 'کوپن' }).click()
  await page.getByRole('option', { name: /هدیهٔ همراهی/ }).click()
  await buyFor(page, 'مالک و همکاران')
  // The coupon takes off 20 percent in both cases: 781,000 becomes 624,800 for the team and
  // 319,000 becomes 255,200 for the owner alone.
  await button(page, 'پرداخت ۶۲۴٬۸۰۰ تومان').waitFor()
  await buyFor(page, 'فقط مالک مجموعه')
  await button(page, 'پرداخت ۲۵۵٬۲۰۰ تومان').waitFor()
})

test('the quote of an earlier choice never enables the button', async () => {
  const page = await panel.open(`${CHECKOUT}&intent=team`, PHONE)
  await expect.poll(() => payButton(page).isEnabled()).toBe(true)
  // Set after the first quote has enabled the button, so the hold meets the quote for the next
  // choice.
  const quote = await panel.control.fault({ method: 'POST', path: '/subscriptions/quote', do: 'hold' })
  await button(page, 'کاهش تعداد همکاران').click()
  await page.getByText('این عدد از همکاران فعلی کمتر است').waitFor()
  // The old quote was for seven seats. Until the one for six arrives, the button must not offer
  // the old price.
  expect(await payButton(page).isDisabled()).toBe(true)
  await quote.clear()
  // One seat fewer takes 66,000 off the 781,000.
  await expect.poll(() => button(page, 'پرداخت ۷۱۵٬۰۰۰ تومان').isEnabled()).toBe(true)
})

test('a plan that costs nothing is activated at once and loads the panel anew', async () => {
  dropSubscription()
  const page = await panel.open('/shop', PHONE)
  await button(page, 'رایگان شروع کنید').click()
  await buyFor(page, 'فقط مالک مجموعه')
  await button(page, 'فعال‌سازی رایگان').click()
  // No gateway lies in between: the activation itself leads into the panel, and the store then
  // holds a single, active term.
  await page.waitForURL(/\/home/)
  await page.getByRole('navigation').first().waitFor()
  expect(panel.store.list(subscriptionTerms, { workspaceId })).toMatchObject([{ status: 'active' }])
})
