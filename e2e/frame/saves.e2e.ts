/*
 * Drives the panel in a browser to learn what the store holds after a save was pressed twice, was
 * refused late or lost its answer. Most tests take the same path: fill a form up to its last
 * button, plant a fault for the coming POST, press in vain, change the form or the stored record,
 * and press again. The fault has to be planted before the press that should meet it. The outcome
 * is then read on both sides, as address and toasts in the page and as records in the panel's
 * store.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import { orderItemPath, orderPath } from '@/features/orders/order-paths'
import { appointments } from '@/server/records/appointments'
import { invoices } from '@/server/records/invoices'
import { orders } from '@/server/records/orders'
import { services } from '@/server/records/services'
import { CATEGORIES, CUSTOMERS, SAMPLE, SERVICES, VISITS } from '@/server/seed/sample'
import { choose, goBack } from '../booking/controls'
import { PHONE } from '../support/browser'
import { button, pressInVain } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const workspaceId = SAMPLE.businessA.id
const customer = CUSTOMERS.withoutVisits

/**
 * The request reaches the server and is stored, but the browser gets no answer. One request uses
 * the fault up, so the next press of the same button is answered. Ids in the path are written as
 * the route's pattern, such as `/orders/:id/items`.
 */
const loseAnswer = (path: `/${string}`) => panel.control.fault({ method: 'POST', path, do: 'cut-after' })

/**
 * Ends at the review step with nothing sent yet, which leaves the caller room to plant a fault
 * before the booking is submitted. Waiting for the heading makes sure that the last step has been
 * drawn.
 */
async function fillBooking(page: Page) {
  await choose(page, 'خدمت', SERVICES.haircut.name)
  await button(page, 'ادامه').click()
  await button(page, 'ادامه').click()
  await page.getByRole('heading', { level: 2, name: 'بازبینی و ثبت' }).waitFor()
}

/**
 * Must be called at the review step: two steps back lead to the start time, and two presses
 * forward return to the review. It submits nothing, so the caller still has to press the save
 * button.
 */
async function startAtEleven(page: Page) {
  await goBack(page)
  await goBack(page)
  await choose(page, 'ساعت شروع', '۱۱:۰۰')
  await button(page, 'ادامه').click()
  await button(page, 'ادامه').click()
}

test('a double press answers one request, and goes back one page', async () => {
  const page = await panel.open('/home', PHONE)
  await page.locator('a[href^="/customers"]').first().click()
  await expect.poll(() => addressOf(page)).toBe('/customers')
  const first = page.locator('main [data-slot=list-row] a[href^="/customers/"]').first()
  await first.click()
  await page.getByRole('switch').waitFor()
  // The history holds /home, /customers and the customer's page. One step back gives /customers,
  // while a second one would end at /home. The delay spreads the two clicks, so the page can react
  // to the first before the second arrives.
  await button(page, 'بازگشت').dblclick({ delay: 60 })
  await first.waitFor()
  expect(addressOf(page)).toBe('/customers')

  await page.goto('/appointments/pending')
  await button(page, 'رد نوبت').first().dblclick({ delay: 60 })
  await page.getByRole('dialog').waitFor()
  // Had the second half closed it, it would be on its way out.
  await page.evaluate(() => Promise.allSettled(document.getAnimations().map(({ finished }) => finished)))
  expect(await page.locator('[role=dialog][data-open]').count()).toBe(1)
  // Escape leaves the dialog without rejecting the visit. It has to be gone before the buttons
  // beneath it are counted and pressed.
  await page.keyboard.press('Escape')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  const confirm = button(page, 'تأیید نوبت')
  const before = await confirm.count()
  await confirm.first().dblclick({ delay: 60 })
  // With three buttons before, two must remain; a second press that hit the next visit would leave
  // one. The count could pass through the right value on its way down, so the request log is
  // checked as well.
  await expect.poll(() => confirm.count()).toBe(before - 1)
  expect(await panel.control.requests('PATCH /appointments/:id/status')).toHaveLength(1)
})

test('whoever has left a booking that is refused then is told, once', async () => {
  const page = await panel.open(`/customers/${customer.id}`, PHONE)
  await page.locator('a[href*="/appointments/new"]').first().click()
  await fillBooking(page)
  // Both faults meet the same POST: it is held until `slow.clear()` and then refused with 409.
  // That order guarantees that the refusal comes after the user has left the booking.
  const slow = await panel.control.fault({ method: 'POST', path: '/appointments', do: 'hold' })
  await panel.control.fault({ method: 'POST', path: '/appointments', do: 'status', status: 409, code: 'TIME_CONFLICT' })
  await button(page, 'ثبت نوبت').click()
  await button(page, 'در حال ثبت نوبت…').waitFor()
  // The guard has let go of its entry in the history.
  await expect.poll(() => page.evaluate(() => history.state.drawerId)).toBeUndefined()
  // With the guard's entry gone, a single step back leads off the booking and to the customer.
  await page.goBack()
  await expect.poll(() => addressOf(page)).toBe(`/customers/${customer.id}`)
  await slow.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['نوبت ثبت نشد. دوباره امتحان کنید.'])
})

test('what is corrected after a lost answer stays one record, as it is wanted now or as it was stored', async () => {
  const page = await panel.open(`/appointments/new?customerId=${customer.id}&date=1405-09-20&time=10:00`, PHONE)
  await fillBooking(page)
  await loseAnswer('/appointments')
  await pressInVain(page, 'ثبت نوبت')
  await startAtEleven(page)
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  // Matching against an array also compares its length, so this proves both that 11:00 replaced
  // 10:00 and that no second visit was made.
  expect(panel.store.list(appointments, { customerId: customer.id })).toMatchObject([
    { startTime: '1405-09-20T11:00:00' },
  ])

  await page.goto('/settings/services/new')
  await page.getByLabel('نام خدمت').fill('بافت مو')
  await button(page, /^دسته/).click()
  await page.getByRole('radio', { name: CATEGORIES.hair.name, exact: true }).click()
  await page.getByLabel('قیمت', { exact: true }).fill('300000')
  await loseAnswer('/workspace/:id/services')
  await pressInVain(page, 'ثبت خدمت')
  // The service was stored at 300000 when its answer was lost. Saving again at 350000 must change
  // that record, not add another of the same name.
  await page.getByLabel('قیمت', { exact: true }).fill('350000')
  await button(page, 'ثبت خدمت').click()
  await expect.poll(() => toastsOf(page)).toContain('خدمت ثبت شد')
  expect(panel.store.list(services, { name: 'بافت مو' })).toMatchObject([{ estimatedPrice: 350_000 }])
  // The form leaves after it has told, which would break off the next page's loading.
  await expect.poll(() => addressOf(page)).not.toBe('/settings/services/new')

  await page.goto('/payments/invoices/new')
  // The number is typed in Persian digits, so the search also has to find a customer by those.
  await page.getByLabel('جست‌وجوی مشتری').fill(toPersianDigits(customer.phone))
  await page.getByRole('button', { name: customer.fullName }).click()
  await page.getByLabel('مبلغ کل').fill('250000')
  await loseAnswer('/workspace/:id/invoices')
  await pressInVain(page, 'صدور فاکتور')
  await page.getByLabel('مبلغ کل').fill('260000')
  await button(page, 'صدور فاکتور').click()
  // An invoice takes the other way: the first one stands, and the user is told so instead of
  // getting a second one for 260000.
  await expect.poll(() => toastsOf(page)).toContain('درخواست قبلی‌تان ثبت شده بود')
  expect(panel.store.list(invoices, { workspaceId, customerId: customer.id })).toHaveLength(1)
})

test('a note that is added after a lost answer leaves the visit where a colleague has moved it', async () => {
  const page = await panel.open(`/appointments/new?customerId=${customer.id}&date=1405-09-20&time=10:00`, PHONE)
  await fillBooking(page)
  await loseAnswer('/appointments')
  await pressInVain(page, 'ثبت نوبت')
  // The visit is in the store although the page knows nothing of it, and this is the way to its
  // id.
  const [visit] = panel.store.list(appointments, { customerId: customer.id })
  const moved = { startTime: '1405-09-20T15:00:00', endTime: '1405-09-20T15:45:00' }
  await (await panel.api())(`PUT /appointments/${visit!.id}`, { workspaceId, ...moved })
  await page
    .getByLabel(/یادداشت/)
    .last()
    .fill('حساسیت دارد')
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  // The form still says 10:00 when it is sent again. Only the note, which changed since the first
  // press, may reach the record; writing the whole form over it would undo the move to 15:00.
  expect(panel.store.get(appointments, visit!.id)).toMatchObject({ ...moved, notes: 'حساسیت دارد' })
})

// The columns are the colleague's change, the outcome, the expected start and the expected toasts.
// The outcome is more than a title, since its first word decides whether the time is corrected. In
// the last row the user asks for 11:00, but the completed visit stays at 10:00 and a toast says
// that the earlier request was stored.
test.each([
  ['cancelled', 'sent again unchanged, is made anew', '10:00', []],
  ['deleted', 'corrected, is made anew', '11:00', []],
  ['completed', 'corrected, is not made twice', '10:00', ['درخواست قبلی‌تان ثبت شده بود']],
])('a lost booking that a colleague has %s and that is %s', async (change, outcome, time, told) => {
  const page = await panel.open(`/appointments/new?customerId=${customer.id}&date=1405-09-20&time=10:00`, PHONE)
  await fillBooking(page)
  await loseAnswer('/appointments')
  await pressInVain(page, 'ثبت نوبت')
  const api = await panel.api()
  const [lost] = panel.store.list(appointments, { customerId: customer.id })
  const setStatus = (status: string) => api(`PATCH /appointments/${lost!.id}/status`, { workspaceId, status })
  // A visit is brought to completed in two calls, by way of in_progress; the other two changes
  // take one call.
  if (change === 'deleted') await api(`DELETE /appointments/${lost!.id}?workspaceId=${workspaceId}`)
  else if (change === 'cancelled') await setStatus(change)
  else for (const status of ['in_progress', change]) await setStatus(status)

  if (outcome.startsWith('corrected')) await startAtEleven(page)
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  expect(await toastsOf(page)).toEqual(told)
  // A cancelled visit stays in the list beside the one that was made anew, so it is left out
  // before exactly one is expected.
  const standing = panel.store
    .list(appointments, { customerId: customer.id })
    .filter((one) => one.status !== 'cancelled')
  expect(standing).toMatchObject([{ startTime: `1405-09-20T${time}:00` }])
})

test('a correction that the stored record can no longer take is told', async () => {
  const page = await panel.open(`/appointments/new?customerId=${customer.id}&date=1405-09-20&time=10:00`, PHONE)
  await fillBooking(page)
  await loseAnswer('/appointments')
  await pressInVain(page, 'ثبت نوبت')
  await goBack(page)
  await goBack(page)
  await button(page, 'تغییر').click()
  // Unlike a new start time, a new price is not taken over by the stored booking, so the user has
  // to be told.
  await page.getByLabel('قیمت').fill('900000')
  await button(page, 'ادامه').click()
  await button(page, 'ادامه').click()
  await button(page, 'ثبت نوبت').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  expect(await toastsOf(page)).toContain('درخواست قبلی‌تان ثبت شده بود')

  const { orderId } = VISITS.laterToday
  await page.goto(orderItemPath(orderId))
  await button(page, SERVICES.haircut.name).click()
  await loseAnswer('/orders/:id/items')
  await pressInVain(page, 'افزودن خدمت')
  await button(page, /تغییر خدمت/).click()
  await button(page, SERVICES.threading.name).click()
  await button(page, 'افزودن خدمت').click()
  await expect.poll(() => addressOf(page)).toBe(orderPath(orderId))
  expect(await toastsOf(page)).toEqual(['درخواست قبلی‌تان ثبت شده بود'])
  const { items } = panel.store.get(orders, orderId)!
  // The haircut was stored by the lost request. Had the second press added or swapped in the other
  // service, the last item would carry that service's id.
  expect(items.at(-1)).toMatchObject({ serviceId: SERVICES.haircut.id, unitPrice: 650_000 })
})

// With `cut-before` the booking never arrives, so the second press makes the first record, without
// credit. With `cut-after` the booking with credit is already stored and stays, which the toast
// tells. One flag therefore gives both the expected toast and the expected credit.
test.each([
  ['cut-before', false],
  ['cut-after', true],
] as const)(
  'a credit taken back after a booking that was %s: an earlier booking is told of: %s',
  async (fault, isTold) => {
    const address = `/appointments/new?customerId=${CUSTOMERS.regular.id}&date=1405-09-20&time=10:00`
    const page = await panel.open(address, PHONE)
    await fillBooking(page)
    await button(page, 'پرداخت از کیف اعتبار').click()
    await panel.control.fault({ method: 'POST', path: '/appointments', do: fault })
    await pressInVain(page, 'ثبت نوبت')
    await button(page, 'بدون اعتبار').click()
    await button(page, 'ثبت نوبت').click()
    await expect.poll(() => addressOf(page)).toBe('/calendar')
    expect(await toastsOf(page)).toEqual(isTold ? ['درخواست قبلی‌تان ثبت شده بود'] : [])
    // This customer may have other visits, so the last in the list is taken as the one just
    // booked.
    const [visit] = panel.store.list(appointments, { customerId: CUSTOMERS.regular.id }).slice(-1)
    expect(Boolean(panel.store.get(orders, visit!.orderId)!.credit)).toBe(isTold)
  },
)
