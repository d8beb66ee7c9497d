/*
 * Tests how the owner reviews the photo of a deposit receipt, and accepts or rejects it. The tests
 * work on one order's deposit: they act on the page and compare either the text that follows or
 * the stored deposit. Faults lose answers, hold the photo back or make it fail, to show that a
 * decision is taken once and that the page stays usable without the picture.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setSmsWallet } from '@/server/areas/sms-wallet'
import { deposits } from '@/server/records/deposits'
import { SAMPLE, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { addressOf, setUpPanel } from '../support/panel'

const panel = setUpPanel()
const { orderId } = VISITS.depositToReview
const REVIEW = `/orders/deposit?id=${orderId}`
const DEPOSIT = '/workspace/:id/deposits/:id'

const buttonOf = (page: Page, name: string) => page.getByRole('button', { name })
const verifyButton = (page: Page) => buttonOf(page, 'تأیید رسید و نوبت')
/**
 * Verifying stays disabled until this box, by which the owner says that the amount was seen, is
 * ticked.
 */
const tick = (page: Page) => page.getByRole('checkbox', { name: 'این مبلغ را دیدم' }).click()
/**
 * The first deposit of the order, or undefined if it has none.
 */
const stored = () => panel.store.list(deposits, { orderId })[0]

test('a receipt is verified once: after a lost answer, and not again from a second tab', async () => {
  const page = await panel.open('/appointments/pending', PHONE)
  const request = page.getByRole('listitem').filter({ hasText: '۴۲۰٬۰۰۰' })
  await request.getByRole('button', { name: 'بررسی رسید بیعانه' }).click()
  await page.getByAltText('عکس رسید بیعانه').waitFor()
  expect(await verifyButton(page).isDisabled()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])
  // Opened and ticked before the first tab verifies, so this tab keeps showing a receipt that is
  // waiting for review.
  const second = await panel.open(REVIEW)
  await tick(second)

  await tick(page)
  // The server verifies the receipt but the answer is lost, so the page reports a failure.
  // Pressing again must end in "received" and not in an error about a receipt that is already
  // verified.
  const cut = await panel.control.fault({ path: `${DEPOSIT}/verify`, do: 'cut-after', times: 'always' })
  await verifyButton(page).click()
  await page.getByText('انجام نشد. دوباره امتحان کنید.').waitFor()
  await cut.clear()
  await verifyButton(page).click()
  await page.getByText('دریافت شد', { exact: true }).waitFor()
  expect(addressOf(page)).toContain(`/orders/${orderId}`)

  await verifyButton(second).click()
  await second.getByText('این رسید دیگر منتظر بررسی نیست. صفحه تازه شد.').waitFor()
  // The refusal has refreshed the page, so neither decision is offered there any longer.
  expect([await verifyButton(second).count(), await buttonOf(second, 'رد رسید').count()]).toEqual([0, 0])
})

test.each([PHONE, DESKTOP])('the tick stands still as the photo comes, at $width px', async (device) => {
  const page = await panel.newTab(device)
  // Set before the page is opened, so that the photo is still on its way when the box is measured.
  const held = await panel.control.fault({ path: `${DEPOSIT}/proofs/:id/content`, do: 'hold' })
  await page.goto(REVIEW)
  const placeOfTick = () => page.getByRole('checkbox').boundingBox()
  const place = await placeOfTick()
  await held.clear()
  await page.getByAltText('عکس رسید بیعانه').waitFor()
  // Compares position and size. Had the page kept no room for the photo, its arrival would have
  // pushed the box away from under the finger.
  expect(await placeOfTick()).toEqual(place)
})

// The same 200,000 can end either way: rejecting returns the deposit to awaiting payment with the
// sum written in the note for the customer, accepting makes it paid.
test.each([
  ['رد رسید', { status: 'awaiting_payment', proofs: [{ rejectNote: 'مبلغ رسیده: ۲۰۰٬۰۰۰ تومان.' }] }],
  ['با همین مبلغ قبول می‌کنم', { status: 'paid', proofs: [{ status: 'accepted' }] }],
])('a smaller amount came: «%s»', async (action, outcome) => {
  const page = await panel.open(REVIEW, PHONE)
  await buttonOf(page, 'رد رسید').click()
  await page.getByRole('radio', { name: 'مبلغ دیگری رسید' }).click()
  await page.getByLabel('چه مبلغی رسید؟').fill('200000')
  // Enter in the amount field must not decide anything: both buttons have to be there afterwards,
  // and the one pressed next determines the outcome.
  await page.keyboard.press('Enter')
  expect(await seriousFindings(page)).toEqual([])
  await buttonOf(page, action).click()
  await expect.poll(() => addressOf(page)).toContain(`/orders/${orderId}`)
  expect(stored()).toMatchObject(outcome)
})

test('who rejects a receipt without an SMS is told to tell the customer, whose time is running', async () => {
  // With an empty SMS wallet the rejection itself goes through, but its message cannot be sent.
  await panel.control.run(setSmsWallet, { balance: 0 })
  const page = await panel.open(`/orders/deposit/reject?id=${orderId}`, PHONE)
  await page.getByRole('radio', { name: 'مبلغ نرسیده' }).click()
  await buttonOf(page, 'رد رسید').click()
  await page.getByText('رسید رد شد، ولی پیامک برای مشتری نرفت').waitFor()
  await page.getByText('اگر مشتری تا پایان مهلت رسید دیگری نفرستد').waitFor()
})

test('an image that does not come or does not draw can be tried again, and its full view closes every way', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ path: `${DEPOSIT}/proofs/:id/content`, do: 'status', status: 500 })
  await page.goto(REVIEW)
  await page.getByText('عکس رسید باز نشد.').waitFor()
  // The second failure is of another kind: the request succeeds, but its body is not a picture, so
  // the browser cannot draw it. It applies to one request, and the retry after it reaches the
  // server again.
  await page.route('**/content', (route) => route.fulfill({ contentType: 'image/png', body: 'no image' }), { times: 1 })
  // The wait starts together with the click, because a response that came before it would be
  // missed.
  await Promise.all([page.waitForResponse('**/content'), buttonOf(page, 'دوباره امتحان کنید').click()])
  await buttonOf(page, 'دوباره امتحان کنید').click()

  const fullView = page.getByRole('dialog', { name: 'عکس رسید بیعانه' })
  for (const close of [
    () => page.goBack(),
    () => fullView.getByRole('img').click(),
    () => buttonOf(page, 'بستن').click(),
    () => page.keyboard.press('Escape'),
  ]) {
    await buttonOf(page, 'باز کردن عکس رسید در تمام‌صفحه').click()
    await fullView.waitFor()
    await close()
    await fullView.waitFor({ state: 'detached' })
  }
  // Going back closed the full view without leaving the page, and none of the other ways changed
  // the address.
  expect(addressOf(page)).toBe(REVIEW)
})

test('the way up from the reject page keeps its order', async () => {
  const page = await panel.open(`/orders/deposit/reject?id=${orderId}`)
  // The link must carry the order's id, since the review page takes its order from the address.
  expect(await page.getByRole('link', { name: 'رسید بیعانه' }).getAttribute('href')).toBe(REVIEW)
  await buttonOf(page, 'بازگشت').click()
  await verifyButton(page).waitFor()
})

test('an admin is told that the owner reviews receipts', async () => {
  const page = await panel.open(REVIEW, { as: SAMPLE.admin })
  await page.getByText('رسید بیعانه را مالک مجموعه بررسی می‌کند.').waitFor()
  // Hiding the photo would not be enough: it must not even be requested for someone who cannot
  // review it.
  expect(await panel.control.requests(`GET ${DEPOSIT}/proofs/:id/content`)).toEqual([])
})
