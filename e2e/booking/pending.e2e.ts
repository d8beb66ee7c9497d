/*
 * Checks the list of requests that wait for an answer: accepting, refusing, paging, and recovering
 * when an answer fails, is lost or comes late. The store tells what is really pending, while the
 * cards and the line with the counts tell what the page believes, and the tests compare the two.
 * Most tests first set up their own number of requests and then open the list, since the page
 * reads it on loading.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { appointments } from '@/server/records/appointments'
import { CUSTOMERS, SAMPLE, SERVICES, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const LIST = '/appointments/pending'
/**
 * Accepting and refusing go through the same request, so this one target serves for faults on
 * both. A fault strikes once unless told otherwise.
 */
const STATUS_CHANGE = { method: 'PATCH', path: '/appointments/:id/status' }

const cards = (page: Page) => page.locator('[data-slot=appointment-card]')
const waiting = () => panel.store.list(appointments, { workspaceId: SAMPLE.businessA.id, status: 'pending' })

/** Leaves exactly so many requests, none with a deposit. */
async function leaveRequests(count: number) {
  // The seeded requests are moved out of the way by writing to the store, which sends no request
  // that a test might count.
  for (const request of waiting()) panel.store.put(appointments, { ...request, status: 'booked' })
  const api = await panel.api()
  // Used twice: as part of each booking's body, and below as the filter that finds the new visits
  // in order to mark them pending.
  const visit = { workspaceId: SAMPLE.businessA.id, startTime: '1405-09-20T10:00:00' }
  const services = [{ serviceId: SERVICES.haircut.id, duration: 45, price: 1, unitPrice: '1', totalPrice: '1' }]
  const body = { ...visit, endTime: '1405-09-20T10:45:00', customerId: CUSTOMERS.regular.id, notes: '', services }
  for (let made = 0; made < count; made++) await api('POST /appointments', body)
  for (const made of panel.store.list(appointments, visit))
    panel.store.put(appointments, { ...made, status: 'pending' })
}

test('each request offers what its deposit allows, and leaves the list when it is answered', async () => {
  const page = await panel.open(LIST, PHONE)
  const unpaid = cards(page).filter({ hasText: 'منتظر واریز' })
  await unpaid.getByText('منتظر بیعانه').waitFor()
  // While the deposit is outstanding, refusing is the only button on the card.
  expect(await unpaid.locator('[data-slot=button]').allInnerTexts()).toEqual(['رد نوبت'])
  expect(await seriousFindings(page)).toEqual([])
  // Taken before the first answer. Two acceptances and one refusal follow, hence the three
  // subtracted below; the attempts that fail must not count.
  const before = waiting().length

  // Whose request is answered is heard before the button's name.
  await button(page.getByRole('group', { name: 'گلناز پارسا' }), 'تأیید نوبت').click()
  await expect.poll(() => toastsOf(page)).toContain('نوبت تأیید شد · پیامک برای مشتری رفت')

  // The server's refusal makes the page offer acceptance without a deposit. That second request
  // meets no fault and goes through.
  await panel.control.fault({ ...STATUS_CHANGE, do: 'status', status: 409, code: 'DEPOSIT_REQUIRED' })
  await button(page, 'تأیید نوبت').first().click()
  await button(page, 'تأیید بدون بیعانه').click()
  await expect.poll(() => toastsOf(page)).toContain('نوبت بدون بیعانه تأیید شد · پیامک برای مشتری رفت')

  await panel.control.fault({ ...STATUS_CHANGE, do: 'status', status: 500 })
  await button(unpaid, 'رد نوبت').click()
  await button(page, 'رد درخواست').click()
  await page.locator('[data-sonner-toast][data-type=error]').first().waitFor()
  // A failed refusal leaves the card in place and its dialog open, so the same button can be
  // pressed again straight away.
  expect(await unpaid.count()).toBe(1)
  await button(page, 'رد درخواست').click()
  await page.getByText(`نمایش ${before - 3} از ${before - 3} نوبت`).waitFor()
  expect(waiting()).toHaveLength(before - 3)

  await button(page, 'بررسی رسید بیعانه').first().click()
  await expect.poll(() => addressOf(page)).toBe(`/orders/deposit/?id=${VISITS.depositToReview.orderId}`)
})

test('a request whose answer was lost, or that a colleague answered first, does not stay waiting', async () => {
  await leaveRequests(2)
  const page = await panel.open(LIST, PHONE)
  // The refusal is carried out and only its answer is unreadable. The list must still come down
  // from two to one.
  await panel.control.fault({ ...STATUS_CHANGE, do: 'broken-body' })
  await button(page, 'رد نوبت').first().click()
  await button(page, 'رد درخواست').click()
  await page.getByText('نمایش 1 از 1 نوبت').waitFor()
  // An open drawer keeps an entry in the browser's history. The test goes on only when that entry
  // is gone, so that its removal does not cut into the next step.
  await page.waitForFunction(() => !history.state.drawerId)

  await leaveRequests(0)
  await button(page, 'تأیید نوبت').click()
  await page.getByText('نوبتی منتظر تأیید نیست').waitFor()
  await leaveRequests(1)
  await comeBack(page)
  await button(page, 'تأیید نوبت').first().waitFor()
})

test('a request that the list has left out while its answer was under way is counted off once', async () => {
  await leaveRequests(2)
  const page = await panel.open(LIST, PHONE)
  // Held after the server has done its work: the store is down to one request while the page still
  // waits to hear of it.
  const answer = await panel.control.fault({ ...STATUS_CHANGE, do: 'hold', after: true })
  await button(page, 'تأیید نوبت').first().click()
  await expect.poll(() => waiting().length).toBe(1)
  // Coming back makes the page read the list again, which already lacks the answered request. When
  // the held answer arrives, the count must stay at 1 and not fall to 0.
  await comeBack(page)
  await page.getByText('نمایش 1 از 1 نوبت').waitFor()
  await answer.clear()
  // The toast shows that the late answer has been dealt with. Without this wait, the count below
  // could be read too early and prove nothing.
  await expect.poll(() => toastsOf(page)).toContain('نوبت تأیید شد · پیامک برای مشتری رفت')
  await page.getByText('نمایش 1 از 1 نوبت').waitFor()
})

test('a page that runs out of cards makes way for the requests that are left', async () => {
  // With 20 to a page, 41 requests leave a single card on page 3. Refusing it empties that page,
  // and the list moves to page 2 with 20 of 40.
  await leaveRequests(41)
  const page = await panel.open(`${LIST}?page=3`, DESKTOP)
  await button(page, 'رد نوبت').click()
  await button(page, 'رد درخواست').click()
  await page.getByText('نمایش 20 از 40 نوبت').waitFor()
  expect(addressOf(page)).toBe(`${LIST}?page=2`)

  // Holds the read of page 1, so the pager already points there while the 20 cards of page 2 are
  // still shown. An answer given in between must be counted too: 19 of 39.
  const read = await panel.control.fault({ method: 'GET', path: '/appointments', do: 'hold' })
  await button(page, 'قبلی').click()
  await page.locator('[aria-current=page]:disabled', { hasText: '1' }).waitFor()
  expect(await cards(page).count()).toBe(20)
  await button(page, 'تأیید نوبت').first().press('Enter')
  await page.getByText('نمایش 19 از 39 نوبت').waitFor()
  await read.clear()
  await page.locator('[aria-current=page]:enabled').waitFor()
  // Twenty answers take the total from 39 to 19. After the first the page says 19 of 38, after the
  // nineteenth 1 of 20. At the twentieth the page would be empty, so the 19 requests left take its
  // place, which is what the fallback to 19 stands for.
  for (let left = 19; left >= 0; left--) {
    await button(page, 'تأیید نوبت').first().press('Enter')
    await page.getByText(`نمایش ${left || 19} از ${left + 19} نوبت`).waitFor()
  }
  expect(await cards(page).count()).toBe(19)
})

test('a refusal is told, and a retry asks the server again', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ method: 'GET', path: '/appointments', do: 'status', status: 403 })
  await page.goto(LIST)
  await page.getByRole('alert').getByText('اجازهٔ این کار را ندارید.').waitFor()
  // Changes what the server would answer before the retry, so the empty list can only come from a
  // new request.
  await leaveRequests(0)
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('نوبتی منتظر تأیید نیست').waitFor()
})
