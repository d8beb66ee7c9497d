/*
 * Follows single visits through their order page: arriving, paying, closing, cancelling, refunding
 * and keeping a note, often while answers fail, come late or get lost. Most tests set a fault,
 * press a button, and then check that the page agrees with what the server now holds. `status`
 * faults refuse a request, `cut-after` lets it take effect but loses the answer, and `hold` delays
 * it until `clear`, so the order of setting, pressing and clearing is what makes each case. State
 * is read mainly from the stage badge and the footer buttons.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { sendReceiptCommand } from '@/server/areas/customer-commands'
import { deposits } from '@/server/records/deposits'
import { SAMPLE, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf, type Visit } from '../support/panel'

const panel = setUpPanel()
const REFUND = '/workspace/:id/deposits/:deposit/refund'

/**
 * Takes anything with an `orderId`, so a sample visit and a bare `{ orderId }` both fit. A phone
 * is the default.
 */
const open = ({ orderId }: { orderId: string }, visit: Visit = PHONE) => panel.open(`/orders/${orderId}/`, visit)
const stageOf = (page: Page) => page.locator('[data-slot=profile-header] [data-slot=badge]').innerText()
/**
 * `allInnerTexts` does not wait and gives an empty list when there is no footer, so callers poll
 * it where the page is still changing.
 */
const footerOf = (page: Page) => page.locator('[data-slot=detail-footer] [data-slot=button]').allInnerTexts()

/**
 * Opens the first menu of that name, presses an entry and hands back the dialog. The result is a
 * locator that is looked up anew at each use, so it also serves for a dialog opened later.
 */
async function choose(page: Page, menu: string, item: string) {
  await page.getByRole('button', { name: menu }).first().click()
  await page.getByRole('menuitem', { name: item }).click()
  return page.getByRole('dialog')
}

test('a visit goes on through failed reads, loses a service, and keeps a note typed just before leaving', async () => {
  // Each call fails one read of this very visit, so it is called again before the second failure.
  const failRead = () =>
    panel.control.fault({ method: 'GET', path: `/orders/${VISITS.laterToday.orderId}`, do: 'status', status: 500 })
  await failRead()
  const page = await open(VISITS.laterToday)
  await page.getByText('نوبت باز نشد').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await expect.poll(() => footerOf(page)).toEqual(['مشتری آمد'])
  await page.getByRole('button', { name: 'تاریخچه' }).click()
  await page.getByText('نوبت آنلاین گرفته شد').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  // The arrival itself gets through and only the reading after it fails. Trying again must
  // therefore show the next action, not offer the arrival a second time.
  await failRead()
  await button(page, 'مشتری آمد').click()
  await page.getByRole('button', { name: '· دوباره امتحان کنید' }).click()
  await expect.poll(() => footerOf(page)).toEqual(['ثبت پرداخت'])

  // The floating footer, here with its caption, hides nothing of the page's end.
  const hiddenHeight = await page.evaluate(() => {
    scrollTo(0, document.documentElement.scrollHeight)
    const boxOf = (part: string) => document.querySelector(`[data-slot=order-view] ${part}`)?.getBoundingClientRect()
    // Negative when the list ends above the footer: an end at 600 and a footer top at 640 give
    // -40. If either part is missing, the result is NaN, and the check below fails as well.
    return Number(boxOf('ol')?.bottom) - Number(boxOf('[data-slot=detail-footer]')?.top)
  })
  expect(hiddenHeight).toBeLessThan(0)

  await button(await choose(page, 'گزینه‌های', 'حذف خدمت'), 'حذف خدمت').click()
  await expect.poll(() => page.getByRole('button', { name: 'گزینه‌های' }).count()).toBe(1)

  await page.getByLabel('یادداشت', { exact: true }).fill('به رنگ حساسیت دارد')
  // The bare event moves no pointer and takes no focus, so the field is not blurred before the
  // link acts. Leaving the page has to save the note by itself.
  await page.getByRole('link', { name: 'مشتری', exact: true }).dispatchEvent('click')
  await expect.poll(() => addressOf(page)).toContain('/customers/')
  // Polled, because the save may still be on its way when the new address shows. It must be sent
  // once.
  await expect.poll(() => panel.control.requests('PUT /orders/:id')).toHaveLength(1)
  await page.goBack()
  await expect.poll(() => page.getByLabel('یادداشت', { exact: true }).inputValue()).toBe('به رنگ حساسیت دارد')
})

test('closing hides the footer, undoing brings it back, and a close that went through offers the next visit', async () => {
  const page = await open(VISITS.leftPartlyPaid, { ...DESKTOP, theme: 'dark' })
  await button(await choose(page, 'گزینه‌های', 'حذف خدمت'), 'حذف خدمت').click()
  // The paid invoice forbids the removal. The question stays open after the refusal, so it is
  // dismissed before the page is used again.
  await expect.poll(() => toastsOf(page)).toEqual(['با این حذف، جمع نوبت از پرداخت‌شدهٔ فاکتور کمتر می‌شود.'])
  await button(page, 'انصراف').click()

  await button(page, 'بستن نوبت').click()
  await expect.poll(() => footerOf(page)).toEqual([])
  await button(page, 'برگرداندن').click()
  // Undoing brings back both buttons in their former order, not just the one that was pressed.
  await expect.poll(() => footerOf(page)).toEqual(['ثبت پرداخت', 'بستن نوبت'])

  await button(page, 'بستن نوبت').click()
  await page.getByRole('link', { name: 'ثبت نوبت دوباره' }).waitFor()
  expect(await stageOf(page)).toBe('بسته شد')
  expect(await seriousFindings(page)).toEqual([])
})

test('cancelling says that a paid deposit must go back; a refund whose answer was lost is recorded once', async () => {
  const page = await open(VISITS.depositPaid)
  const sheet = await choose(page, 'بیشتر', 'لغو نوبت')
  await sheet.getByText('باید به مشتری برگردد').waitFor()
  // The box that stands for returning the deposit is ticked from the start.
  expect(await sheet.getByRole('checkbox').isChecked()).toBe(true)
  await button(sheet, 'لغو نوبت').click()
  await sheet.waitFor({ state: 'detached' })

  const lost = await panel.control.fault({ path: REFUND, do: 'cut-after', times: 'always' })
  await button(page, 'ثبت برگرداندن').click()
  // The same `sheet` locator now finds the refund dialog, as the cancellation dialog is gone.
  await button(sheet, 'ثبت برگرداندن').click()
  await page.locator('[data-sonner-toast][data-type=error]').waitFor()
  await lost.clear()
  // The first press was already recorded by the server. Repeating it must end in success without a
  // second entry, which the single row below shows.
  await button(sheet, 'ثبت برگرداندن').click()
  await expect.poll(() => toastsOf(page)).toContain('بیعانه برگردانده شد')
  await expect.poll(() => page.locator('[data-slot=list-row]', { hasText: 'برگردانده شد' }).count()).toBe(1)
})

test('of a price paid in full, the rest goes back and the deposit stays, also when the answer is lost', async () => {
  const { appointmentId, orderId } = VISITS.depositToReview
  // The offset is part of the time, so the moment does not depend on the zone of the machine that
  // runs the test.
  await panel.control.setClock('2026-11-11T15:30:00+03:30')
  // Taken straight from the store to learn the id of the latest receipt, which the verification
  // has to name.
  const [deposit] = panel.store.list(deposits, { orderId })
  const workspaceId = SAMPLE.businessA.id
  const send = await panel.api()
  // The receipt covers the full price of 1,400,000. After the no-show 980,000 goes back first and
  // the deposit of 420,000 is kept, until it is forgiven further down.
  const receipt = { proofId: deposit?.proofs.at(-1)?.id, amount: 1_400_000 }
  await send(`POST /workspace/${workspaceId}/deposits/${deposit?.id}/verify`, receipt)
  const noShow = { workspaceId, status: 'cancelled', cancelReason: 'no_show' }
  await send(`PATCH /appointments/${appointmentId}/status`, noShow)

  const page = await open(VISITS.depositToReview)
  const lost = await panel.control.fault({ path: REFUND, do: 'cut-after', times: 'always' })
  await button(page, 'ثبت برگرداندن').click()
  const sheet = page.getByRole('dialog')
  await button(sheet, 'ثبت برگرداندن').click()
  // The page behind the sheet has read the visit again, and the sheet still asks about the same money.
  await page.getByText('بخشیدن و برگرداندن').waitFor()
  // Had the sheet moved on to the remaining 420,000, the next press would give back the deposit
  // too, which nobody has agreed to yet.
  await sheet.getByText('اول ۹۸۰٬۰۰۰ تومان').waitFor()
  await lost.clear()
  await button(sheet, 'ثبت برگرداندن').click()
  await expect.poll(() => toastsOf(page)).toContain('بیعانه برگردانده شد')

  await button(page, 'بخشیدن و برگرداندن').click()
  await sheet.getByText('اول ۴۲۰٬۰۰۰ تومان').waitFor()
  await button(sheet, 'ثبت برگرداندن').click()
  // One row for the 980,000 and one for the 420,000; the repeated press added none.
  await expect.poll(() => page.locator('[data-slot=list-row]', { hasText: 'برگردانده شد' }).count()).toBe(2)
})

test('a forgiveness that fails leaves the no-show, says so, and stays on offer in the deposit card', async () => {
  // Set before the no-show is recorded, as the refund follows from the same press. Only the refund
  // fails, so the status change has to stand.
  await panel.control.fault({ path: REFUND, do: 'status', status: 500 })
  const page = await open(VISITS.leftWithDeposit, DESKTOP)
  await button(page, 'مشتری نیامد').click()
  await page.getByText('پس دادن بیعانه').click()
  await button(page, 'ثبت «مشتری نیامد»').click()
  await page.getByText('بیعانه ضبط ماند').waitFor()
  await button(page, 'بخشیدن و برگرداندن').waitFor()
  expect(await stageOf(page)).toBe('نیامد')
})

test('a change whose answer was lost, or that a colleague made first, shows the visit as it now stands', async () => {
  const { appointmentId } = VISITS.laterToday
  const page = await open(VISITS.laterToday)
  await panel.control.fault({ path: '/appointments/:id/status', do: 'status', status: 500 })
  // Holds the reading that follows the refusal, so that the focus can be checked while it is still
  // under way.
  const reading = await panel.control.fault({ method: 'GET', path: '/orders/:id', do: 'hold' })
  await button(page, 'مشتری آمد').click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  // Refused, the button keeps the focus, also while the visit is read again.
  expect(await page.evaluate('document.activeElement.innerText')).toBe('مشتری آمد')
  await reading.clear()

  const lost = await panel.control.fault({ path: '/appointments/:id/status', do: 'cut-after', times: 'always' })
  await button(page, 'مشتری آمد').click()
  // The arrival took effect although its answer was lost. The page has to find that out by reading
  // the visit again.
  await expect.poll(() => footerOf(page)).toEqual(['ثبت پرداخت'])
  await lost.clear()
  // The button that was pressed is gone: the focus stays near it.
  await expect.poll(() => page.evaluate('document.activeElement.innerText')).toMatch(/^تاریخچه/)

  // The sheet is opened before the colleague cancels, so the page still believes that the visit
  // can be cancelled.
  const sheet = await choose(page, 'بیشتر', 'لغو نوبت')
  const cancellation = { workspaceId: SAMPLE.businessA.id, status: 'cancelled', cancelReason: 'by_business' }
  await (await panel.api(SAMPLE.admin))(`PATCH /appointments/${appointmentId}/status`, cancellation)
  await button(sheet, 'لغو نوبت').click()
  // The late press meets a visit that is already cancelled. That is what was asked for, so the
  // sheet closes as after a success.
  await sheet.waitFor({ state: 'detached' })
  expect(await stageOf(page)).toBe('لغو شد')
})

test('a voided invoice is owed by nobody, and the visit can still be paid', async () => {
  const { leftUnpaid } = VISITS
  const page = await panel.open(`/payments/invoices/${leftUnpaid.invoiceId}`, PHONE)
  await button(page, 'ابطال فاکتور').click()
  await button(page.getByRole('dialog'), 'ابطال فاکتور').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })

  await page.goto(`/orders/${leftUnpaid.orderId}/`)
  await expect.poll(() => footerOf(page)).toEqual(['ثبت پرداخت', 'بستن نوبت'])
  // The dot stands for whatever single character joins the two words, such as a space or a
  // zero-width non-joiner. `count` does not wait, so the footer is polled first.
  expect(await page.getByText(/^باقی.مانده$/).count()).toBe(0)
})

test('a close that ends while the full page is being read is shown there', async () => {
  const { appointmentId, orderId } = VISITS.leftPaid
  const page = await panel.open(`/calendar/?appointmentId=${appointmentId}`, DESKTOP)
  // The close is held on its way, so the full page is opened before it has ended.
  const close = await panel.control.fault({ path: '/orders/:id/quick-complete', do: 'hold' })
  await button(page, 'بستن نوبت').click()
  const firstRead = await panel.control.fault({ method: 'GET', path: `/orders/${orderId}`, do: 'hold', after: true })
  // Forgets the reads made by the calendar, so that the one counted below belongs to the full
  // page.
  await panel.control.clearRequests()
  await page.getByRole('link', { name: 'باز کردن در صفحهٔ کامل' }).click()
  await expect.poll(() => panel.control.requests(`GET /orders/${orderId}`)).toHaveLength(1)

  // Chromium lets the second read of an address wait for the first.
  await Promise.all([page.waitForRequest(new RegExp(`/orders/${orderId}\\?`)), close.clear()])
  // The older read is answered last, after the close and after a newer read has begun. It must not
  // put the open visit back on the page.
  await firstRead.clear()
  await page.getByRole('link', { name: 'ثبت نوبت دوباره' }).waitFor()
})

test('a request is confirmed without its deposit', async () => {
  const page = await open(VISITS.awaitingDeposit)
  await button(page, 'تأیید بدون بیعانه').click()
  await button(page.getByRole('dialog'), 'تأیید بدون بیعانه').click()
  await page.getByText('نوبت بدون بیعانه تأیید شد.').waitFor()
  // Once the request is confirmed, the footer has no button left.
  await expect.poll(() => footerOf(page)).toEqual([])
})

test('a receipt that came meanwhile leads the owner to its review, and anybody else to the owner', async () => {
  const { orderId } = VISITS.awaitingDeposit
  const owner = await open({ orderId })
  const admin = await open({ orderId }, { ...PHONE, as: SAMPLE.admin })
  for (const page of [owner, admin]) await button(page, 'رد درخواست').click()
  // The receipt arrives between the question and its confirmation, so both pages confirm on
  // outdated knowledge.
  await panel.control.run(sendReceiptCommand, { orderId })
  for (const page of [owner, admin]) await button(page.getByRole('dialog'), 'رد درخواست').click()

  // The owner may review receipts and is taken there; the admin stays on the visit, is told who
  // decides, and loses the footer buttons.
  await expect.poll(() => addressOf(owner)).toBe(`/orders/deposit/?id=${orderId}`)
  await admin.getByText('رسید بیعانه را مالک مجموعه بررسی می‌کند.').waitFor()
  expect(await toastsOf(admin)).toEqual(['رسید بیعانهٔ این نوبت منتظر بررسی مالک مجموعه است.'])
  expect(await footerOf(admin)).toEqual([])
})

test('beside the calendar, a note stays with its own visit when another is opened during its save', async () => {
  const { running, runningOfRegular } = VISITS
  const page = await panel.open(`/calendar/?appointmentId=${running.appointmentId}`, DESKTOP)
  const view = page.locator('[data-slot=order-view]')
  const note = view.getByLabel('یادداشت', { exact: true })
  const show = (visit: typeof running) => page.locator(`[data-visit="${visit.appointmentId}"]`).first().click()

  // The save is held back at its answer, which leaves time to open the other visit in between.
  const slowSave = await panel.control.fault({ method: 'PUT', path: '/orders/:id', do: 'hold', after: true })
  await note.fill('پوست حساس')
  // Without this wait the switch could come before the save has begun, and the case would not be
  // met.
  await view.getByText('در حال ذخیره…').waitFor()
  await show(runningOfRegular)
  await view.locator(`a[href="/orders/${runningOfRegular.orderId}/"]`).waitFor()
  await slowSave.clear()
  // The first visit's answer has now arrived while the second is on show, and its text must not
  // slip into this field.
  expect(await note.inputValue()).toBe('')
  expect(await seriousFindings(page)).toEqual([])

  await show(running)
  await expect.poll(() => note.inputValue()).toBe('پوست حساس')
  // Neither switching away nor coming back may send the note again.
  expect(await panel.control.requests('PUT /orders/:id')).toHaveLength(1)
  await button(view, 'بستن').click()
  await view.waitFor({ state: 'detached' })
})
