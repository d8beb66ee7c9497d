/*
 * Checks the list of orders: its search, day range, pages and tabs, and what it shows while a read
 * is slow, refused or failed. Besides the page, the tests look at the queries that reached the
 * server through `listQueries`, whose last entry is the newest. A tab is opened empty where the
 * first load must already meet an expired token or a fault. Held answers freeze the page halfway,
 * so that the state in between can be checked before `clear` lets it go on.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

const cardsOf = (page: Page) => page.locator('[data-slot=order-card]')
const searchOf = (page: Page) => page.getByRole('searchbox')
/**
 * Covers reads of the list itself; reading a single order has another path and does not count.
 */
const listQueries = async () => (await panel.control.requests('GET /orders')).map(({ query }) => query)

async function pickDay(page: Page, field: string, day: RegExp) {
  const calendar = page.getByRole('dialog')
  await page.getByRole('button', { name: field }).click()
  await calendar.getByRole('button', { name: day }).click()
  // Waits until the calendar is gone, or the next pick could find the old one.
  await calendar.waitFor({ state: 'detached' })
}

test('with a dead access token the history comes after one silent refresh, and old visits are not called unpaid', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.expireAccessTokens()
  await page.goto('/orders')
  await cardsOf(page).getByText('پرداخت شده').first().waitFor()
  // However many reads meet the expired token, they must share a single refresh, and no toast may
  // tell of it.
  const refreshes = (await panel.control.requests()).filter(({ path }) => path.includes('refresh'))
  expect(refreshes).toHaveLength(1)
  expect(await toastsOf(page)).toEqual([])
  expect(await seriousFindings(page)).toEqual([])

  const { orderNumber } = await (await panel.api())(`GET /orders/${VISITS.paidLongAgo.orderId}`)
  await searchOf(page).fill(` ${orderNumber} `)
  // The card is found by the order id in its link, so its wording can be checked separately.
  const old = cardsOf(page).filter({ has: page.locator(`a[href*="${VISITS.paidLongAgo.orderId}"]`) })
  await old.getByText('انجام‌شده').waitFor()
  expect(await old.innerText()).not.toContain('پرداخت نشده')
  // The blanks around the number are dropped, and a search starts at page 1. Query values are
  // texts, hence `'1'`.
  expect((await listQueries()).at(-1)).toMatchObject({ q: orderNumber, page: '1' })
})

test('a reversed range of days is refused in place, and clearing the filters empties every control', async () => {
  const page = await panel.open('/orders', PHONE)
  await page.getByRole('button', { name: 'بازهٔ تاریخ' }).click()
  // `\S*` allows for an ending attached to the number. Aban is the eighth month of the Persian
  // calendar, so its tenth day is sent as month 08, day 10.
  await pickDay(page, 'تا تاریخ', /۱۰\S* آبان/)
  await expect.poll(async () => (await listQueries()).at(-1)?.appointmentTo).toBe('1405-08-10')
  await cardsOf(page).first().waitFor()
  const shown = await cardsOf(page).count()

  // Day 12 as the start and day 10 as the end is a reversed range. Both fields are marked, the
  // cards stay, and no query may ever have carried this start.
  await pickDay(page, 'از تاریخ', /۱۲\S* آبان/)
  await page.getByRole('alert').getByText('تاریخ پایان باید بعد از تاریخ شروع باشد.').waitFor()
  expect(await page.locator('[data-slot=date-picker][aria-invalid=true]').count()).toBe(2)
  expect(await cardsOf(page).count()).toBe(shown)
  expect((await listQueries()).filter(({ appointmentFrom }) => appointmentFrom)).toEqual([])
  expect(await seriousFindings(page)).toEqual([])

  await searchOf(page).fill(CUSTOMERS.withoutVisits.phone)
  await page.getByRole('button', { name: 'حذف فیلترها' }).click()
  await cardsOf(page).first().waitFor()
  expect(await searchOf(page).inputValue()).toBe('')
  // An empty picker shows its own name, so these two texts mean that no day is chosen.
  expect(await page.locator('[data-slot=date-picker]').allInnerTexts()).toEqual(['از تاریخ', 'تا تاریخ'])
})

test("a page stays dimmed until the next is there, but never stands in for the other tab's", async () => {
  const page = await panel.open('/orders')
  // Holds page 2 alone. Its controls already count as turned, while the old cards stay and the
  // list is marked busy.
  const slow = await panel.control.fault({ method: 'GET', path: '/orders', query: { page: '2' }, do: 'hold' })
  await page.getByRole('button', { name: 'بعدی' }).click()
  await page.locator('[aria-busy=true] [data-slot=order-card]').first().waitFor()
  expect(await page.getByRole('button', { name: 'قبلی' }).isDisabled()).toBe(true)
  await slow.clear()
  await page.locator('[aria-busy=false] [data-slot=order-card]').first().waitFor()

  const upcoming = { method: 'GET', path: '/orders', query: { isOpen: 'true' } }
  const held = await panel.control.fault({ ...upcoming, do: 'hold' })
  await page.getByRole('tab', { name: 'پیش رو' }).click()
  await page.getByRole('status', { name: 'در حال بارگذاری نوبت‌ها…' }).waitFor()
  // The other tab is a different list, so keeping the old cards, as between pages, would be
  // misleading. A loading status takes their place.
  expect(await cardsOf(page).count()).toBe(0)
  expect(addressOf(page)).toBe('/orders?tab=upcoming')
  await held.clear()
  await cardsOf(page).getByRole('link', { name: 'ثبت پرداخت' }).first().waitFor()

  await page.getByRole('tab', { name: 'تاریخچه' }).click()
  // The history was left on its second page and opens on the first again.
  await page.getByText(/^صفحه ۱ از/).waitFor()
})

test('an address that names an order opens it and reads no list', async () => {
  const page = await panel.open(`/orders?orderId=${VISITS.running.orderId}`)
  await expect.poll(() => addressOf(page)).toBe(`/orders/${VISITS.running.orderId}/`)
  // The address is passed on to the order before any list is asked for.
  expect(await listQueries()).toEqual([])
})

test('a failed read is told in place and can be tried again', async () => {
  const page = await panel.newTab(PHONE)
  // Fails one read. The failure has to show at once, and the retry below gets through because the
  // fault is used up.
  await panel.control.fault({ method: 'GET', path: '/orders', do: 'status', status: 500 })
  await page.goto('/orders')
  await page.getByText('نوبت‌ها خوانده نشد').waitFor()
  expect(await toastsOf(page)).toEqual([])
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await cardsOf(page).first().waitFor()
})
