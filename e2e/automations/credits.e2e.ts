/*
 * Follows customer credits through the browser: issuing a voucher or wallet credit on the profile,
 * holding it on an order, using it by a payment, detaching and voiding it. The long test chains
 * the helpers `issueCappedVoucher`, `reprice` and `goThrough`, each of which expects the page
 * where the one before it ended. The shorter tests start from seeded customers and stage lost
 * answers, refusals, a night-time clock or another role. A recurring check is that a request whose
 * answer was lost is neither announced as done nor carried out twice.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { orderPath } from '@/features/orders/order-paths'
import { orders } from '@/server/records/orders'
import { CUSTOMERS, SAMPLE, SERVICES, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
/**
 * The placeholders match whichever workspace and customer are open, so the same path serves for
 * faults and for the request log.
 */
const CREDITS = '/workspace/:workspaceId/customers/:id/credits'
const VOID = '/workspace/:workspaceId/customer-credits/:id/void'
const { regular, withoutVisits: newcomer } = CUSTOMERS
const ISSUE_PAGE = `/customers/credit/new?customerId=${newcomer.id}`

const sectionOf = (page: Page) => page.getByRole('region', { name: 'اعتبار مشتری' })
/**
 * A section around the card contains the heading too. In document order the inner one comes later,
 * so `last()` takes the card itself.
 */
const orderCardOf = (page: Page) =>
  page.locator('section', { has: page.getByRole('heading', { name: 'اعتبار مشتری' }) }).last()
const ticketsOf = (page: Page) => page.locator('[data-slot=credit-ticket]')
/**
 * A string name matches a part of the label, which lets a caller leave out the count at its end.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).click()

/**
 * Naming the sheet matters where one choice opens the next sheet: a bare dialog locator could take
 * the one that is closing. The wait makes sure that the page underneath can be clicked again.
 */
async function pick(page: Page, sheet: string, name: string | RegExp) {
  const dialog = page.getByRole('dialog', { name: sheet })
  await dialog.getByRole('radio', { name }).click()
  await dialog.waitFor({ state: 'hidden' })
}

/** On the customer's profile: 20 percent up to 100,000, of an order from 500,000. The first answer is lost. */
async function issueCappedVoucher(page: Page) {
  await sectionOf(page).getByText('کارت اعتبار یا کیف اعتبار بدهید').waitFor()
  await page.getByRole('link', { name: 'صدور اعتبار' }).click()
  await page.getByRole('radio', { name: 'درصد' }).click()
  await page.getByLabel('درصد تخفیف').fill('۲۰')
  await press(page, 'سقف تخفیف')
  // The dot stands for the thousands separator, whichever character the page uses.
  await pick(page, 'سقف تخفیف', /^۱۰۰.۰۰۰/)
  await press(page, 'شرط استفاده')
  await pick(page, 'شرط استفاده', 'حداقل مبلغ سفارش')
  await pick(page, 'حداقل مبلغ سفارش', /^۵۰۰.۰۰۰/)
  await press(page, 'تاریخ انقضا')
  await pick(page, 'تاریخ انقضا', '۷ روز دیگر')
  // Kept for the comparison at the end: the issued ticket must carry the same text as this
  // preview, with the void button's label added.
  const preview = await ticketsOf(page).innerText()
  // The date is seven days after the panel's own day, so it holds only while the test clock stands
  // on a fixed day.
  expect(preview).toMatch(/۲۰٪ تخفیف کل سفارش تا سقف ۱۰۰.۰۰۰ تومان\s+سفارش حداقل ۵۰۰.۰۰۰ تومان\s+تا ۲۵ آبان ۱۴۰۵/)
  expect(await seriousFindings(page)).toEqual([])

  // The voucher is stored, but the page never hears of it. Exactly one toast may appear, and it
  // must not say that the voucher was issued.
  const lost = await panel.control.fault({ method: 'POST', path: CREDITS, do: 'cut-after' })
  await press(page, 'صدور کارت اعتبار')
  await expect.poll(() => toastsOf(page)).toEqual([expect.not.stringContaining('صادر شد')])
  await lost.clear()
  // The same form is sent again. The profile must then count one card, which shows that the repeat
  // found the first voucher instead of making a second.
  await press(page, 'صدور کارت اعتبار')
  await expect.poll(() => toastsOf(page)).toContain('کارت اعتبار صادر شد')
  await sectionOf(page).getByText('۱ کارت').waitFor()
  expect(await ticketsOf(page).allInnerTexts()).toEqual([`${preview}\nابطال اعتبار`])
}

/** On the order's page, for its only line. */
async function reprice(page: Page, price: number) {
  await page.locator('main li [aria-haspopup=menu]').click()
  await page.getByRole('menuitem').first().click()
  await page.getByLabel('قیمت واحد').fill(String(price))
  await page.getByRole('button', { name: 'ذخیره', exact: true }).click()
  await page.getByLabel('قیمت واحد').waitFor({ state: 'detached' })
}

/** From the order's page through the closing's steps. */
async function goThrough(page: Page, ...steps: string[]) {
  await page.getByRole('link', { name: 'ثبت پرداخت' }).first().click()
  await page.getByText('قدم ۱ از ۵').waitFor()
  for (const name of steps) {
    await press(page, 'بعدی')
    await page.getByRole('heading', { name, exact: true, level: 2 }).first().waitFor()
  }
}

// Runs the whole story twice, on a phone and on a dark desktop, hence the long timeout.
test.each([PHONE, { ...DESKTOP, theme: 'dark' as const }])(
  'at $width px a voucher is issued once as previewed, follows the order across its minimum, and is used by a payment',
  async (device) => {
    const { orderId } = VISITS.running
    // The customer is looked up from the running visit's order, so the profile and the order are
    // sure to belong together.
    const profile = `/customers/${panel.store.linked(orders, orderId).customerId}`
    const page = await panel.open(profile, device)
    await issueCappedVoucher(page)

    const card = orderCardOf(page)
    const discount = () => card.locator('[data-slot=amount]').innerText()
    await page.locator(`main a[href*="${orderId}"]`).first().click()
    await reprice(page, 600_000)
    await goThrough(page, 'خدمات و قیمت', 'اعتبار مشتری')
    // 20 percent of 600,000 would be 120,000; the cap brings it down to 100,000.
    await page.getByText(/۱۰۰.۰۰۰ تومان تخفیف در این نوبت/).waitFor()
    expect(await seriousFindings(page)).toEqual([])
    const widthOf = async (selector: string) => (await page.locator(selector).boundingBox())?.width
    // The ticket has to fill the group around it, which is checked by comparing the two measured
    // widths.
    expect(await widthOf('[data-slot=credit-ticket]')).toBe(
      await widthOf('[role=group]:has([data-slot=credit-ticket])'),
    )
    // A double click must leave the voucher attached; a second click that toggled it off would
    // take away the detach button awaited next.
    await page.getByRole('button', { name: '۲۰٪ تخفیف' }).dblclick()
    await card.getByRole('button', { name: 'جدا کردن اعتبار' }).waitFor()
    expect(await discount()).toMatch(/−۱۰۰.۰۰۰/)
    await page.locator('header').getByRole('button', { name: 'بستن' }).click()
    // Leaving drops the unfinished closing, but the voucher stays on the order. The price changes
    // below depend on that.
    await press(page, 'خروج بدون ذخیره')
    await expect.poll(() => addressOf(page)).toBe(orderPath(orderId))

    // 300,000 is under the voucher's minimum of 500,000: the discount falls to zero while the
    // voucher remains attached. Back at 600,000 the 100,000 must return without attaching it
    // again.
    await reprice(page, 300_000)
    await card.getByText('مبلغ سفارش کمتر از حداقلِ این اعتبار است.').waitFor()
    expect(await discount()).toMatch(/^۰/)
    expect(await seriousFindings(page)).toEqual([])
    await reprice(page, 600_000)
    await expect.poll(discount).toMatch(/−۱۰۰.۰۰۰/)

    await goThrough(page, 'خدمات و قیمت', 'اعتبار مشتری', 'پرداخت')
    await page.getByRole('link', { name: 'ثبت پرداخت' }).click()
    // The amount is filled in by the page: 600,000 less the discount of 100,000 leaves 500,000.
    await expect.poll(() => page.getByRole('textbox', { name: 'مبلغ' }).inputValue()).toMatch(/^۵۰۰.۰۰۰$/)
    await page.getByRole('button', { name: 'ثبت پرداخت', exact: true }).click()
    await page.getByText('قدم ۱ از').waitFor()
    await page.locator('header').getByRole('button', { name: 'بستن' }).click()
    await card.getByText('استفاده‌شده').waitFor()
    expect(await discount()).toMatch(/−۱۰۰.۰۰۰/)
    // A used credit can no longer be detached, so its card has no button. The wait for the used
    // label comes first because `count()` reads at once.
    expect(await card.getByRole('button').count()).toBe(0)

    await page.locator(`main a[href^="${profile}"]`).first().click()
    // The used voucher has moved from the usable cards to the folded group, which now counts one.
    await sectionOf(page).getByRole('button', { name: 'کارت‌های استفاده‌شده و باطل (۱)' }).waitFor()
  },
  180_000,
)

test('a credit that the profile showed as held is usable there again once it is detached', async () => {
  const page = await panel.open(`/customers/${regular.id}`, DESKTOP)
  await page.getByRole('link', { name: 'نگه‌داشته روی سفارش' }).click()
  await page.getByRole('button', { name: 'جدا کردن اعتبار' }).click()
  await expect.poll(() => toastsOf(page)).toEqual(['اعتبار به مشتری برگردانده شد'])
  // The detached credit was the card's whole content, so the card leaves the order's page. Waiting
  // for it also keeps the step back from overtaking the change.
  await orderCardOf(page).waitFor({ state: 'detached' })
  await page.goBack()
  // Polled because the profile may first show what it knew before; the third void button belongs
  // to the credit that was just freed.
  await expect.poll(() => page.getByRole('button', { name: 'ابطال اعتبار' }).count()).toBe(3)
})

test('an amount changed after a lost answer gives no second credit, and the owner learns what was stored', async () => {
  const page = await panel.open(ISSUE_PAGE, DESKTOP)
  await page.getByRole('radio', { name: /^کیف اعتبار/ }).click()
  await page.getByRole('textbox', { name: 'مبلغ' }).fill('50000')
  const lost = await panel.control.fault({ method: 'POST', path: CREDITS, do: 'cut-after' })
  await press(page, 'افزودن به کیف اعتبار')
  // One toast marks the end of the first attempt. The fault is cleared and the amount changed
  // after that.
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await lost.clear()
  await page.getByRole('textbox', { name: 'مبلغ' }).fill('70000')
  await press(page, 'افزودن به کیف اعتبار')
  // The server kept the first request, so the second amount is not added. The wallet must read
  // 50,000, neither 70,000 nor the sum of 120,000.
  await expect.poll(() => toastsOf(page)).toContain('درخواست قبلی‌تان ثبت شده بود')
  await sectionOf(page)
    .getByText(/کیف ۵۰.۰۰۰ تومان/)
    .waitFor()
})

test('who writes to the customer at night is told that no SMS went', async () => {
  // Set before the page is opened, so that the page and the server both work at half past ten at
  // night.
  await panel.control.setClock('2026-11-09T22:30:00+03:30')
  const page = await panel.open(ISSUE_PAGE, PHONE)
  await page.getByRole('textbox', { name: 'مبلغ تخفیف' }).fill('50000')
  await page.getByLabel('پیام برای مشتری').fill('تولدتان مبارک')
  await press(page, 'صدور کارت اعتبار')
  // One toast carries both facts: the voucher is issued at night as well, and just the message is
  // held back.
  await expect.poll(() => toastsOf(page)).toEqual(['کارت اعتبار صادر شد · پیامک برای مشتری نرفت'])
})

test('a target without its service is refused and can be finished; back closes only the sheet', async () => {
  const page = await panel.open(`/customers/${newcomer.id}`, PHONE)
  await page.getByRole('link', { name: 'صدور اعتبار' }).click()
  await press(page, 'روی چه چیزی')
  await pick(page, 'روی چه چیزی کم شود', 'یک خدمت')
  const services = page.getByRole('dialog', { name: 'کدام خدمت' })
  // A trial click runs Playwright's checks without clicking. It shows that the sheet is ready to
  // use while no service gets chosen.
  await services.getByRole('radio', { name: SERVICES.blowDry.name }).click({ trial: true })
  await page.goBack()
  await services.waitFor({ state: 'hidden' })

  await press(page, 'صدور کارت اعتبار')
  // Both alerts must come together and in the order of the fields: no amount was entered, and the
  // target was set to a service without naming one.
  await expect
    .poll(() => page.locator('main').getByRole('alert').allInnerTexts())
    .toEqual(['مبلغ باید حداقل ۱٬۰۰۰ تومان باشد', 'خدمت را انتخاب کنید'])
  await press(page, 'روی چه چیزی')
  await pick(page, 'روی چه چیزی کم شود', 'یک خدمت')
  await pick(page, 'کدام خدمت', SERVICES.blowDry.name)
  // Choosing a service has to clear its own alert at once, without another attempt to send.
  expect(await page.getByText('خدمت را انتخاب کنید').count()).toBe(0)

  await press(page, 'بستن')
  // The form has been changed, so closing it asks first; the destructive button is the one that
  // gives the entries up.
  await page.getByRole('dialog').locator('[data-variant=destructive]').click()
  await sectionOf(page).waitFor()
  expect(addressOf(page)).toContain(`/customers/${newcomer.id}`)
  // Covers the whole test: the refusal came from the form itself, before a request was made.
  expect(await panel.control.requests(`POST ${CREDITS}`)).toEqual([])
})

test('nothing is issued over a failed read, and a voucher counts as voided only once it is', async () => {
  const page = await panel.newTab({ ...DESKTOP, theme: 'dark' })
  // Set before the first load, so the profile's own first read of the credits fails.
  const unread = await panel.control.fault({ method: 'GET', path: CREDITS, do: 'status', status: 500 })
  await page.goto(`/customers/${regular.id}`)
  const section = sectionOf(page)
  await section.getByText('اعتبار مشتری باز نشد').waitFor()
  // Without the list the owner cannot see what the customer already has, so the section offers no
  // way to issue more.
  expect(await section.getByRole('link').count()).toBe(0)
  await unread.clear()
  await section.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await section.getByText('۳ کارت').waitFor()

  const refused = await panel.control.fault({ method: 'POST', path: VOID, do: 'status', status: 500 })
  await section.getByRole('button', { name: 'ابطال اعتبار' }).first().click()
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'ابطال اعتبار' })
  // After a refusal the dialog stays open, and the same button is used again for the second try.
  await confirm.click()
  await expect.poll(() => toastsOf(page)).toEqual([expect.not.stringContaining('باطل شد')])
  await refused.clear()
  await confirm.click()
  await section.getByText('۲ کارت').waitFor()
  // One of three usable cards is gone and the folded group counts three. The refused attempt must
  // not have been counted as well.
  await press(page, 'کارت‌های استفاده‌شده و باطل (۳)')
  await press(page, 'گردش اعتبار')
  // `nth(1)` waits for a second voided entry; a single one would not be enough.
  await section.getByText('باطل شد', { exact: true }).nth(1).waitFor()
  expect(await seriousFindings(page)).toEqual([])
})

test('an admin sees the credits, and can neither issue nor void', async () => {
  const page = await panel.open(`/customers/${regular.id}`, { ...PHONE, as: SAMPLE.admin })
  // Unfolded first, so that the count below covers the used and voided cards too.
  await press(page, 'کارت‌های استفاده‌شده')
  expect(
    await sectionOf(page)
      .getByText(/^(صدور|ابطال) اعتبار$/)
      .count(),
  ).toBe(0)
  expect(await seriousFindings(page)).toEqual([])
  // The address is opened directly, because the profile gives an admin no link to it.
  await page.goto(ISSUE_PAGE)
  await page.getByText('فقط مالک مجموعه می‌تواند اعتبار بدهد.').waitFor()
})

test('a void whose answer was lost does not go on asking about the voided voucher', async () => {
  const page = await panel.open(`/customers/${regular.id}`, PHONE)
  await panel.control.fault({ method: 'POST', path: VOID, do: 'cut-after' })
  await page.getByRole('button', { name: 'ابطال اعتبار' }).first().click()
  await page.getByRole('dialog').getByRole('button', { name: 'ابطال اعتبار' }).click()
  // The voucher is voided although the answer was lost, so the dialog has to close by itself.
  // After a plain refusal it stays open instead.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await sectionOf(page).getByText('۲ کارت').waitFor()
})
