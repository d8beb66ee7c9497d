// A working day: what customers do from outside, and what is done for them in the panel.
import type { Page } from 'playwright-core'
import { bookOnlineCommand, sendReceiptCommand } from '@/server/areas/customer-commands'
import { services } from '@/server/records/services'
import { choose } from '../booking/controls'
import { button } from '../support/controls'
import { follow, goToTab, openTool, section, toastSays } from './moves'
import { MINA, OFFER, type Person, SAHAR, SAHARS_VISIT, type Seat } from './salon'

/** Gives the order's id. */
export async function saharBooksOnline(panel: Seat['panel'], workspaceId: string) {
  const { phone, firstName, lastName } = SAHAR
  // The command takes the service's id, which differs from run to run, so it is looked up by name
  // among this business's services.
  const serviceId = panel.store.list(services, { workspaceId, name: OFFER.haircut })[0]?.id
  const wish = { phone, firstName, lastName, serviceId, startTime: SAHARS_VISIT }
  const { orderId } = await panel.control.run(bookOnlineCommand, wish, workspaceId)
  await panel.control.run(sendReceiptCommand, { orderId }, workspaceId)
  return orderId
}

export const waitingOnHome = (page: Page) => section(page, 'منتظر تأیید شما').getByRole('link')

/** From home. */
export async function acceptReceipt({ page, write }: Seat) {
  // A click on a locator fails if several links match, so exactly one thing may be waiting on home
  // here.
  await waitingOnHome(page).click()
  await page.getByRole('link', { name: 'بررسی رسید بیعانه' }).click()
  await page.getByAltText('عکس رسید بیعانه').waitFor()
  await page.getByRole('checkbox', { name: 'این مبلغ را دیدم' }).click()
  // The press is handed over as a function and not awaited here, so that the seat's `write`
  // decides when it happens. `sends` names the requests that belong to it.
  await write({
    sends: ['POST /workspace/:id/deposits/:deposit/verify'],
    press: () => button(page, 'تأیید رسید و نوبت').click(),
  })
  await page.getByText('بیعانه رسید و نوبت قطعی است.').waitFor()
}

/** For the next half hour, which the form proposes. */
export async function bookWalkIn({ page, write }: Seat) {
  await goToTab(page, '/home')
  await follow(page, 'نوبت جدید')
  await choose(page, 'خدمت', OFFER.blowDry)
  await button(page, 'ادامه').click()
  // The customer is searched for by name first, and the option for a new one is taken after the
  // search finds nobody. The name is not typed a second time, only the phone.
  await page.getByLabel('نام یا شمارهٔ موبایل').fill(MINA.fullName)
  await page.getByText('مشتری‌ای با این مشخصات پیدا نشد.').waitFor()
  await page.getByRole('option', { name: 'مشتری جدید' }).click()
  await page.getByLabel('شمارهٔ موبایل').fill(MINA.phone)
  await button(page, 'ادامه').click()
  // One press sends two requests: the new customer, then the appointment.
  await write({
    sends: ['POST /customers/workspaces/:id', 'POST /appointments'],
    press: () => button(page, 'ثبت نوبت').click(),
  })
  // Nothing here navigates after the press, so the page has to come back to home by itself.
  await visitOnHome(page, MINA).waitFor()
}

export const visitOnHome = (page: Page, { fullName }: Person) =>
  section(page, 'نوبت‌های امروز').getByRole('link', { name: fullName })

/** From home to the first step of the visit's closing. */
export async function receive({ page, write }: Seat, customer: Person) {
  await visitOnHome(page, customer).click()
  await write({
    sends: ['PATCH /appointments/:id/status'],
    press: () => button(page, 'مشتری آمد').click(),
    again: null,
  })
  await follow(page, 'ثبت پرداخت')
}

export async function openProfile(page: Page, { fullName }: Person) {
  await goToTab(page, '/customers')
  await follow(page, fullName)
  await section(page, 'اعتبار مشتری').waitFor()
}

export async function giveVoucher({ page, write }: Seat, customer: Person, amount: number) {
  await openProfile(page, customer)
  await follow(page, 'صدور اعتبار')
  await page.getByLabel('مبلغ تخفیف').fill(String(amount))
  await write({
    sends: ['POST /workspace/:id/customers/:customer/credits'],
    press: () => button(page, 'صدور کارت اعتبار').click(),
  })
  // Waits for a count of one card, so this step suits a customer who has no other credit.
  await section(page, 'اعتبار مشتری').getByText('۱ کارت').waitFor()
}

/**
 * Headings of the pages that the next button leads to; the closing's first step is not among them.
 * With it there are five steps, or four for a customer whose closing has no credit step.
 */
const STEPS = { items: 'خدمات و قیمت', credit: 'اعتبار مشتری', payment: 'پرداخت', close: 'یادداشت و بستن' }

/** The closing begins at its first step again after every page that it has led to. */
export async function stepOn(page: Page, ...steps: (keyof typeof STEPS)[]) {
  // Each heading is awaited before the next press, or two quick presses could fall on the same
  // step.
  for (const step of steps) {
    await button(page, 'بعدی').click()
    await page.getByRole('heading', { name: STEPS[step], exact: true, level: 2 }).first().waitFor()
  }
}

export const closingBegins = (page: Page, stepCount: '۴' | '۵') => page.getByText(`قدم ۱ از ${stepCount}`).waitFor()

/**
 * The link that opens the form and the button that sends it have the same name; between them the
 * service is picked by its own name.
 */
export async function addExtraService({ page, write }: Seat, name: string) {
  await follow(page, 'افزودن خدمت')
  await button(page, name).click()
  await write({ sends: ['POST /orders/:id/items'], press: () => button(page, 'افزودن خدمت').click() })
  await toastSays(page, 'خدمت اضافه شد')
}

export async function spendVoucher({ page, write }: Seat) {
  await write({
    sends: ['PUT /workspace/:id/orders/:order/credit'],
    press: () => button(page, /تخفیف روی کل سفارش/).click(),
    again: null,
  })
  // The button for detaching a credit takes the place of a message here: it shows that the voucher
  // is now on the order.
  await button(page, 'جدا کردن اعتبار').waitFor()
}

/** From the closing's payment step. */
export async function takePayment({ page, write }: Seat, method: string, amount: number) {
  await follow(page, 'ثبت پرداخت')
  await page.getByRole('radio', { name: method }).click()
  // The match is exact because labels such as 'مبلغ تخفیف' contain the same word.
  await page.getByLabel('مبلغ', { exact: true }).fill(String(amount))
  // Returns without waiting for the next page, so the caller has to do that, for example with
  // `closingBegins`.
  await write({
    sends: ['POST /workspace/:id/payments', 'POST /workspace/:id/payments/:payment/start'],
    press: () => button(page, 'ثبت پرداخت').click(),
  })
}

/** From the closing's last step. */
export async function closeVisit({ page, write }: Seat) {
  await write({
    sends: ['PATCH /appointments/:id/status', 'PATCH /orders/:id/close'],
    press: () => button(page, 'بستن نوبت').click(),
  })
  await page.getByRole('link', { name: 'ثبت نوبت دوباره' }).waitFor()
}

/** A visit without a deposit has no invoice until its payment step is shown. */
export async function issueInvoice({ page, write }: Seat) {
  // There is no button for this write: arriving at the payment step is what sends it, so the step
  // itself is the press.
  await write({
    sends: ['POST /workspace/:id/invoices'],
    press: () => stepOn(page, 'payment'),
    again: null,
  })
}

export async function answerReview({ page, write }: Seat, text: string) {
  await openTool(page, '/tools/surveys')
  // The link's name includes the count, so exactly one review may be unanswered.
  await follow(page, /^نظر مشتری‌ها ۱ نظر بی‌پاسخ/)
  // This press opens the reply form; the press inside `write`, on a button of the same name, sends
  // it.
  await button(page, 'ثبت پاسخ').click()
  await page.getByLabel('متن پاسخ').fill(text)
  await write({
    sends: ['PUT /workspace/:id/reviews/:review/reply'],
    press: () => button(page, 'ثبت پاسخ').click(),
  })
  await page.getByRole('article').getByText(text).waitFor()
}
