/*
 * Edits and adds single lines of an order through the form, then compares the result with the
 * order as the API returns it. The first test changes a line that is already paid, the second adds
 * one while the answers are being cut off, and the last opens addresses that lead to no line. The
 * order is read back through `itemsOf`, so a line that was added twice shows up even if the page
 * looks right.
 */
import { expect, test } from 'vitest'
import type { Order } from '@/features/orders/order'
import { orderItemPath, orderPath } from '@/features/orders/order-paths'
import { SERVICES, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

const itemsOf = async (orderId: string) => (await (await panel.api())<Order>(`GET /orders/${orderId}`)).items

test('a paid line cannot get cheaper, and an emptied note is gone', async () => {
  const { orderId } = VISITS.leftPaid
  const [item] = await itemsOf(orderId)
  const editor = orderItemPath(orderId, item?.id)
  const page = await panel.open(editor, PHONE)
  const price = page.getByLabel('قیمت واحد')
  const note = page.getByLabel('یادداشت')

  // Lower than what the invoice has already been paid, so the save is refused. The refusal belongs
  // in the form as an alert, which is why no toast may appear.
  await price.fill('400000')
  await note.fill(' چتری کوتاه ')
  await button(page, 'ذخیره').click()
  await page.getByRole('alert').getByText('جمع جدید نوبت از پرداخت‌شدهٔ فاکتور کمتر می‌شود.').waitFor()
  expect(await toastsOf(page)).toEqual([])
  expect(await seriousFindings(page)).toEqual([])

  // The note is not typed again: it must survive the refused save and be stored without its outer
  // blanks.
  await price.fill('650000')
  await button(page, 'ذخیره').click()
  await expect.poll(() => addressOf(page)).toBe(orderPath(orderId))
  await page.getByText('چتری کوتاه').waitFor()

  // A full load of the address, so the note shown comes from the server and not from what the page
  // still held.
  await page.goto(editor)
  await expect.poll(() => note.inputValue()).toBe('چتری کوتاه')
  await note.fill('  ')
  await button(page, 'ذخیره').click()
  await page.getByText('خدمت ذخیره شد').waitFor()
  // Blanks alone are stored as null, not as an empty text. The colleague is compared with the
  // first read, because changing price and note must leave that alone.
  expect(await itemsOf(orderId)).toMatchObject([{ notes: null, staffId: item?.staffId }])
})

test('a line whose answer was lost is added once, and leaving before that asks first', async () => {
  const { orderId } = VISITS.running
  const page = await panel.open(orderPath(orderId), PHONE)
  await page.getByRole('link', { name: 'افزودن خدمت' }).click()
  await button(page, SERVICES.haircut.name).click()
  await button(page, 'یکی بیشتر').click()

  await page.getByRole('button', { name: /^همکار/ }).click()
  const sheet = page.getByRole('dialog')
  const colleague = sheet.getByRole('listitem').last()
  // Read before the press, since the sheet and its list go away with the choice.
  const name = await colleague.innerText()
  await colleague.click()
  await sheet.waitFor({ state: 'detached' })

  // Nothing is saved yet, so going back asks first, and declining keeps the filled form for the
  // steps below.
  await button(page, 'بازگشت').click()
  await sheet.getByRole('button', { name: 'انصراف' }).click()
  await sheet.waitFor({ state: 'detached' })

  // The server carries out the request and the answer is lost, so the page sees a failure although
  // the line exists.
  const cut = await panel.control.fault({ method: 'POST', path: '/orders/:id/items', do: 'cut-after', times: 'always' })
  await button(page, 'افزودن خدمت').click()
  await page.locator('[data-slot=field-error]').waitFor()
  await cut.clear()
  await button(page, 'افزودن خدمت').click()
  await expect.poll(() => addressOf(page)).toBe(orderPath(orderId))
  // `slice(1)` skips the line that the visit had before. The expected array has one entry, and
  // arrays must match in length, so a line added twice fails here.
  expect((await itemsOf(orderId)).slice(1)).toMatchObject([
    { serviceId: SERVICES.haircut.id, quantity: 2, unitPrice: 650_000, staff: { fullName: name.trim() } },
  ])
})

// The first address names no order; the second names a real order with an item that it does not
// have.
test.each([
  ['/appointments/item', 'نوبت را از تقویم دوباره باز کنید.'],
  [orderItemPath(VISITS.running.orderId, 'gone'), 'این خدمت در نوبت پیدا نشد.'],
])('%s offers no form', async (address, text) => {
  const page = await panel.open(address)
  await page.getByRole('alert').getByText(text).waitFor()
})
