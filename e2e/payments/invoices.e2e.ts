/*
 * Tests the invoice list, the form that issues an invoice, voiding, and the recording of payments.
 * Payments are made in two calls, one that creates them as pending and one that starts them, and
 * many faults strike the second, where a careless retry could charge twice. The screen is
 * therefore checked together with the stored invoices and payments. Other tests change data
 * elsewhere or delay an answer, to show that a page which is returned to is brought up to date and
 * that late answers are dropped.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import { invoicePath, NEW_INVOICE_PATH, recordPaymentPath } from '@/features/payments/invoice-paths'
import { invoices } from '@/server/records/invoices'
import { paymentMethods } from '@/server/records/payment-methods'
import { payments } from '@/server/records/payments'
import { BILLS, CUSTOMERS, PAYMENT_METHODS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button, pressInVain } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const INVOICES = '/workspace/:id/invoices'
const START = '/workspace/:id/payments/:paymentId/start'
const { invoiceId } = BILLS.unpaid

const rowsOf = (page: Page) => page.locator('main').getByRole('listitem')
const badge = (page: Page, text: string) => page.locator('[data-slot=badge]').getByText(text)
/**
 * Pairs of status and amount for this one invoice, read from the store at each call. Comparing the
 * whole list also catches a payment too many.
 */
const storedPayments = () => panel.store.list(payments, { invoiceId }).map(({ status, amount }) => [status, amount])

test('the list recovers from a fault, pages and filters, and the last search wins', async () => {
  const page = await panel.newTab(PHONE)
  // The fault has to be in place before the page asks for its list, hence an empty tab that is
  // sent to the address afterwards.
  await panel.control.fault({ method: 'GET', path: INVOICES, do: 'status', status: 500 })
  await page.goto('/payments')
  await page.getByText('فاکتورها باز نشد').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await expect.poll(() => rowsOf(page).count()).toBe(20)
  expect(await seriousFindings(page)).toEqual([])

  await button(page, 'بعدی').click()
  await page.getByText('صفحه ۲ از').waitFor()
  // Empties the log so that it holds what the filter alone causes. The array must match in length
  // too: one request, and for page 1, although page 2 was open.
  await panel.control.clearRequests()
  await page.getByRole('radio', { name: 'بیعانه' }).click()
  await expect.poll(() => rowsOf(page).first().innerText()).toMatch(/بیعانه|حق لغو/)
  expect(await panel.control.requests(`GET ${INVOICES}`)).toMatchObject([
    { query: { issuedFor: 'deposit', page: '1' } },
  ])

  await page.getByRole('radio', { name: 'همه' }).click()
  const { phone, fullName } = CUSTOMERS.regular
  // Holds the answer to the search for this phone number while a later search overtakes it.
  const slow = await panel.control.fault({ path: INVOICES, query: { search: phone }, do: 'hold' })
  const search = page.getByLabel('جست‌وجوی فاکتور')
  // Looks for the number in Latin digits although it is typed in Persian ones, so the page has to
  // convert it before sending.
  const isFirstSearch = (sent: { url(): string }) => sent.url().includes(phone)
  await Promise.all([page.waitForRequest(isFirstSearch), search.fill(toPersianDigits(phone))])
  await search.fill('00000000')
  await page.getByText('فاکتوری پیدا نشد').waitFor()
  // Lets the held answer arrive and waits until it has. Its customer has invoices, so rows would
  // appear if the old answer replaced the empty result of the newer search.
  await Promise.all([page.waitForEvent('requestfinished', isFirstSearch), slow.clear()])
  expect(await rowsOf(page).count()).toBe(0)

  await search.fill(toPersianDigits(phone))
  await rowsOf(page).first().getByText(fullName).waitFor()

  const issued = { customerId: CUSTOMERS.regular.id, totalAmount: 12_000 }
  // Issued behind the page's back. Coming back must reload the list and put the new invoice first,
  // with the search still in place.
  await (await panel.api())(`POST /workspace/${SAMPLE.businessA.id}/invoices`, issued)
  await comeBack(page)
  await rowsOf(page).first().getByText('۱۲٬۰۰۰').waitFor()
})

test('an invoice whose answer is lost is issued once, and back skips its form', async () => {
  const customer = CUSTOMERS.withoutVisits
  const page = await panel.open('/payments', PHONE)
  await page.getByRole('link', { name: 'صدور فاکتور' }).click()
  await page.getByLabel('جست‌وجوی مشتری').fill(toPersianDigits(customer.phone))
  await page.getByRole('button', { name: customer.fullName }).click()
  expect(await seriousFindings(page)).toEqual([])

  // Choosing a customer already counts as a change, so leaving asks first. Escape answers by
  // staying, and the address shows that the form is still there.
  await button(page, 'انصراف').click()
  await page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟').waitFor()
  await page.keyboard.press('Escape')
  await page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟').waitFor({ state: 'detached' })
  expect(addressOf(page)).toBe(NEW_INVOICE_PATH)

  await page.getByLabel('مبلغ کل').fill('250000')
  // The answer arrives but cannot be read, so the page does not know that the invoice exists. The
  // second press must lead to that invoice; another one would make the stored list two long.
  await panel.control.fault({ method: 'POST', path: INVOICES, do: 'broken-body' })
  await pressInVain(page, 'صدور فاکتور')
  await button(page, 'صدور فاکتور').click()
  await badge(page, 'صادر شده').waitFor()
  expect(await toastsOf(page)).toContain('فاکتور صادر شد')
  const issued = panel.store.list(invoices, { customerId: customer.id })
  expect(issued).toMatchObject([{ totalAmount: 250_000 }])
  expect(addressOf(page)).toBe(invoicePath(issued[0]!.id))

  // The form is no longer in the history, so going back does not offer to issue the same invoice
  // again.
  await page.goBack()
  await expect.poll(() => addressOf(page)).toBe('/payments')
})

test('a voided invoice offers nothing more', async () => {
  const page = await panel.open(invoicePath(invoiceId), DESKTOP)
  await button(page, 'ابطال فاکتور').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'ابطال فاکتور').click()
  await page.getByRole('radio', { name: 'فاکتور تکراری بود' }).click()
  // Matches the roles dialog and alertdialog, and looks inside because the page has a button of
  // the same name.
  await page.locator('[role$=dialog]').getByRole('button', { name: 'ابطال فاکتور' }).click()
  await page.getByText('تاریخ ابطال').waitFor()
  expect(await page.locator('main').innerText()).not.toMatch(/ثبت پرداخت|ابطال فاکتور|باقی‌مانده/)

  // The closed sheet's step back would undo the next address.
  await page.waitForFunction(() => !history.state?.drawerId)
  // The invoice no longer links to this form, but its address can still be opened, so the form has
  // to refuse by itself.
  await page.goto(recordPaymentPath(invoiceId))
  await page.getByText('برای این فاکتور پرداختی ثبت نمی‌شود.').waitFor()
  await button(page, 'بازگشت').last().click()
  await badge(page, 'باطل‌شده').waitFor()
})

test('a refused start and a lost answer each end in one payment', async () => {
  const page = await panel.open(invoicePath(invoiceId), PHONE)
  const amount = page.getByLabel('مبلغ', { exact: true })
  await page.getByRole('link', { name: 'ثبت پرداخت' }).click()
  // The form's button stands where the link stood: the second half of a double tap must not record the whole sum.
  await button(page, 'ثبت پرداخت').waitFor()
  // The pointer has not moved since the link was clicked, and clickCount 2 makes this the second
  // press of a double click on whatever is there now.
  await page.mouse.down({ clickCount: 2 })
  await page.mouse.up({ clickCount: 2 })
  await amount.fill('')
  await button(page, 'ثبت پرداخت').click()
  await page.getByText('مبلغ را بنویسید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await amount.fill('400000')
  // Fails the start after the payment was created, which leaves it pending. The retry has to start
  // that payment: the stored list goes from one pending entry to one successful entry of the same
  // 400,000.
  await panel.control.fault({ path: START, do: 'status', status: 500 })
  await pressInVain(page, 'ثبت پرداخت')
  expect(storedPayments()).toEqual([['PENDING', 400_000]])
  await button(page, 'ثبت پرداخت').click()
  await badge(page, 'پرداخت جزئی').waitFor()
  expect(await toastsOf(page)).toContain('پرداخت ثبت شد')
  expect(storedPayments()).toEqual([['SUCCESS', 400_000]])

  await page.goto(recordPaymentPath(invoiceId))
  // This time the start's answer is unreadable. No amount is typed, because the form proposes what
  // is left: 800,000 less 400,000. The retry must not add a third payment.
  await panel.control.fault({ path: START, do: 'broken-body' })
  await pressInVain(page, 'ثبت پرداخت')
  await button(page, 'ثبت پرداخت').click()
  await badge(page, 'پرداخت کامل').waitFor()
  expect(storedPayments()).toEqual([
    ['SUCCESS', 400_000],
    ['SUCCESS', 400_000],
  ])
})

test('a payment form that is returned to knows what was paid elsewhere meanwhile', async () => {
  const page = await panel.open(recordPaymentPath(invoiceId), DESKTOP)
  await page.getByText('۸۰۰٬۰۰۰').waitFor()
  const api = await panel.api()
  // With as const the type stays a template of the path instead of widening to string, and so do
  // the addresses built from it.
  const path = `/workspace/${SAMPLE.businessA.id}/payments` as const
  const body = { invoiceWorkspaceId: invoiceId, paymentMethodId: PAYMENT_METHODS.cash.id, amount: 300_000 }
  const { payment } = await api<{ payment: { id: string } }>(`POST ${path}`, body)
  // A payment counts once it is started, so both calls are needed before the form can show 800,000
  // less 300,000.
  await api(`POST ${path}/${payment.id}/start`, {})
  await comeBack(page)
  await page.getByText('۵۰۰٬۰۰۰').waitFor()

  // Holds the answer to the start. The stored list already has two entries, the one made elsewhere
  // and this one, while the page is still waiting.
  const slow = await panel.control.fault({ path: START, do: 'hold', after: true })
  await button(page, 'ثبت پرداخت').click()
  await expect.poll(() => storedPayments()).toHaveLength(2)
  // Coming back reloads the invoice in the middle of the payment. That must not disturb the form,
  // which still has to end on the invoice once the answer is there.
  await comeBack(page)
  await slow.clear()
  await badge(page, 'پرداخت کامل').waitFor()
  expect(addressOf(page)).toBe(invoicePath(invoiceId))
})

test('who comes back to a payment whose answer was lost reads that the invoice is paid', async () => {
  const page = await panel.open(recordPaymentPath(invoiceId), PHONE)
  const cut = await panel.control.fault({ path: START, do: 'cut-after', times: 'always' })
  await pressInVain(page, 'ثبت پرداخت')
  await cut.clear()
  // Nothing is pressed again: the reload on coming back is enough to learn that the payment went
  // through, and the store still holds one.
  await comeBack(page)
  await badge(page, 'پرداخت کامل').waitFor()
  expect(storedPayments()).toHaveLength(1)
})

test("an invoice that answers after a switch of business is not shown as the other's", async () => {
  const page = await panel.newTab(DESKTOP)
  const path = `/workspace/${SAMPLE.businessA.id}/invoices/${invoiceId}`
  const isFirstRead = (sent: { url(): string }) => sent.url().includes(path)
  const slow = await panel.control.fault({ path, do: 'hold' })
  // The switch below has to happen while this read is under way, so the test first makes sure that
  // it was sent.
  await Promise.all([page.waitForRequest(isFirstRead), page.goto(invoicePath(invoiceId))])
  await page.getByRole('button', { name: 'تغییر مجموعه' }).click()
  await page.getByText(SAMPLE.businessB.name).click()
  await expect.poll(() => addressOf(page)).toBe('/payments')
  // The old invoice arrives when the other business is already on the screen. Its number, written
  // there in Persian digits, must not turn up.
  await Promise.all([page.waitForEvent('requestfinished', isFirstRead), slow.clear()])
  const { invoiceNumber } = panel.store.linked(invoices, invoiceId)
  expect(await page.locator('main').innerText()).not.toContain(toPersianDigits(invoiceNumber))
})

test('an admin can only ask for a gateway payment, which is not started', async () => {
  const page = await panel.open(recordPaymentPath(invoiceId), { ...PHONE, as: SAMPLE.admin })
  await button(page, 'ساخت درخواست پرداخت').waitFor()
  // The gateway is the one method offered to an admin; recording cash is left to the owner.
  expect(await page.getByRole('radio').allInnerTexts()).toEqual([PAYMENT_METHODS.gateway.name])
  await button(page, 'ساخت درخواست پرداخت').click()
  await badge(page, 'صادر شده').waitFor()
  expect(await toastsOf(page)).toEqual(['درخواست پرداخت ساخته شد'])
  // The payment is created over the full 800,000 but stays pending, and the invoice keeps its
  // status of issued.
  expect(storedPayments()).toEqual([['PENDING', 800_000]])

  // Switches off the one method that an admin can use. The form then has nothing to offer her and
  // says who can record a payment.
  panel.store.put(paymentMethods, {
    ...panel.store.linked(paymentMethods, PAYMENT_METHODS.gateway.id),
    isActive: false,
  })
  await page.getByRole('link', { name: 'ثبت پرداخت' }).click()
  await page.getByText('ثبت پرداخت حضوری با مالک است').waitFor()
})
