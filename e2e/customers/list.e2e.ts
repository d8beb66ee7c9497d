/*
 * Checks the customer list in a browser: paging, searching, switching business, and what stays on
 * screen when an answer is late or fails. The small helpers read the visible names, the rows and
 * the current page, and the tests compare them with the seeded customers, 30 in business A and one
 * in business B. The path in LIST serves both to aim faults at the list request and to count how
 * often it was sent.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { CUSTOMERS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { addressOf, setUpPanel } from '../support/panel'
import { swipe } from '../support/touch'

const panel = setUpPanel()
const LIST = '/customers/workspaces/:id'
const NEWCOMER = { firstName: 'نیکا', lastName: 'سپهری', phone: '09351234567' }
const FAILED = 'مشتری‌ها باز نشدند.'
const { regular, blocked, inactive } = CUSTOMERS

const rowsOf = (page: Page) => page.locator('[data-slot=list-row] a[href^="/customers/"]')
/**
 * allInnerTexts does not wait and gives an empty array when no row is shown, so a list that is
 * still loading needs expect.poll around this.
 */
const namesOn = (page: Page) => rowsOf(page).locator('[data-slot=list-row-title]').allInnerTexts()
const pagerOf = (page: Page) => page.getByRole('navigation', { name: 'صفحه‌های فهرست مشتری‌ها' })
/**
 * innerText waits until the button of the current page is enabled, so no number is read while that
 * button is disabled.
 */
const currentPageOf = (page: Page) => pagerOf(page).locator('[aria-current=page]:enabled').innerText()

/**
 * Needs a customer's profile to be open. The menu item only opens the question and the button of
 * the same name confirms it; the role tells the two apart. Returns once the address is back at the
 * list.
 */
async function deleteShownCustomer(page: Page) {
  await page.getByRole('button', { name: 'بیشتر', exact: true }).click()
  await page.getByRole('menuitem', { name: 'حذف مشتری' }).click()
  await page.getByRole('button', { name: 'حذف مشتری' }).click()
  await expect.poll(() => addressOf(page)).toBe('/customers')
}

test('the later search stays when an earlier one answers last, and clearing it brings the list back', async () => {
  const page = await panel.open('/customers', PHONE)
  const search = page.getByRole('searchbox', { name: 'جست‌وجوی مشتری' })
  await pagerOf(page).getByRole('button', { name: '3' }).click()
  await page.getByRole('link', { name: inactive.fullName }).getByText('غیرفعال').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  const slow = await panel.control.fault({ path: LIST, query: { search: 'لیلا' }, do: 'hold' })
  // Typing again at once could replace the first search before it is sent, and then there would be
  // no late answer. Waiting for the request makes sure it is on its way.
  await Promise.all([page.waitForRequest(/search=/), search.fill('لیلا')])
  await search.fill('+۹۸ ۹۱۲ ۱۱۱ ۰۰۰۴')
  await expect.poll(() => namesOn(page)).toEqual([blocked.fullName])
  // The answer is released, received in full and given one frame to be drawn, in this order. Names
  // read any earlier would prove nothing about the late answer.
  const [late] = await Promise.all([page.waitForResponse(/search=/), slow.clear()])
  await late.finished()
  await page.evaluate(() => new Promise(requestAnimationFrame))
  expect(await namesOn(page)).toEqual([blocked.fullName])

  await search.fill(' ناشناس ')
  await page.getByRole('status').getByText('مشتری‌ای با «ناشناس» پیدا نشد').waitFor()
  await page.getByRole('button', { name: 'پاک کردن جست‌وجو' }).click()
  await page.getByRole('heading', { name: '۳۰ مشتری' }).waitFor()
  // Clearing the search leads to page 1, not to page 3, where the search began.
  expect([await search.inputValue(), await currentPageOf(page)]).toEqual(['', '1'])
})

test('on a wide screen the list keeps its page beside a profile, and refills when a row is deleted', async () => {
  const api = await panel.api()
  // A page holds 10 rows, so this 31st customer creates a fourth page with a single row.
  await api(`POST /customers/workspaces/${SAMPLE.businessA.id}`, NEWCOMER)
  const page = await panel.open('/customers', { ...DESKTOP, theme: 'dark' })
  await page.getByText('یک مشتری را انتخاب کنید').waitFor()
  await pagerOf(page).getByRole('button', { name: '4' }).click()
  await page.getByRole('link', { name: regular.fullName }).click()
  await page.getByRole('heading', { name: 'اطلاعات مشتری' }).waitFor()
  // getAttribute throws when several rows match, so this also proves that page 4 with its one row
  // is still shown.
  expect(await rowsOf(page).getAttribute('aria-current')).toBe('page')
  // One request for page 1 and one for page 4; opening the profile adds none.
  expect(await panel.control.requests(`GET ${LIST}`)).toHaveLength(2)

  await deleteShownCustomer(page)
  await page.getByRole('heading', { name: '۳۰ مشتری' }).waitFor()
  // With 30 customers left there is no page 4, so the list steps back to page 3, which is full.
  expect([await currentPageOf(page), await rowsOf(page).count()]).toEqual(['3', 10])

  await pagerOf(page).getByRole('button', { name: '1' }).click()
  await page.getByRole('link', { name: 'نیکا سپهری' }).click()
  await deleteShownCustomer(page)
  await page.getByRole('heading', { name: '۲۹ مشتری' }).waitFor()
  // The 29 that remain still fill page 1, once a row has moved up from page 2.
  await expect.poll(() => rowsOf(page).count()).toBe(10)
})

test('a page that fails leaves the last one standing, and another business never inherits it', async () => {
  const page = await panel.open('/customers')
  await rowsOf(page).first().waitFor()
  const outage = await panel.control.fault({ path: LIST, do: 'status', status: 500, times: 'always' })
  await pagerOf(page).getByRole('button', { name: 'بعدی' }).click()
  await page.getByRole('alert').getByText(FAILED).waitFor()
  // Page 2 never arrived, so the pager must name the page whose rows are still shown.
  await expect.poll(() => currentPageOf(page)).toBe('1')
  expect(await rowsOf(page).count()).toBe(10)

  await page.getByRole('button', { name: 'تغییر مجموعه' }).click()
  await page.getByText(SAMPLE.businessB.name).click()
  // The alert over the old rows has the same text; only the new business shows it in place of the list.
  await page.locator('[data-slot=error-state]').getByText(FAILED).waitFor()
  expect(await namesOn(page)).toEqual([])

  await outage.clear()
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await expect.poll(() => namesOn(page)).toEqual([CUSTOMERS.ofBusinessB.fullName])
})

test('a search that fails does not pass the old rows off as its answer', async () => {
  const page = await panel.open('/customers', PHONE)
  await rowsOf(page).first().waitFor()
  // Set after the first rows are in, or the opening request would use it up. It fails a single
  // request, so the retry succeeds.
  await panel.control.fault({ path: LIST, do: 'status', status: 500 })
  await page.getByRole('searchbox').fill(regular.phone)
  await page.getByText(FAILED).waitFor()
  // Unlike a failed turn of the page, a failed search takes the old rows and the pager away.
  expect([await rowsOf(page).count(), await pagerOf(page).count()]).toEqual([0, 0])

  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await expect.poll(() => namesOn(page)).toEqual([regular.fullName])
})

test('the list is there at once on coming back, and a pull brings what a colleague added', async () => {
  const page = await panel.open('/customers', PHONE)
  await rowsOf(page).first().click()
  await page.getByRole('heading', { name: 'اطلاعات مشتری' }).waitFor()
  // With the refresh held, the ten rows seen after going back can only be those the page had kept.
  const slow = await panel.control.fault({ path: LIST, do: 'hold' })
  await page.goBack()
  await expect.poll(() => rowsOf(page).count()).toBe(10)
  // The refresh has to end before the colleague adds someone, or it could bring the new customer
  // without a pull.
  await Promise.all([page.waitForResponse(/page=1/), slow.clear()])

  const colleague = await panel.api(SAMPLE.staff)
  await colleague(`POST /customers/workspaces/${SAMPLE.businessA.id}`, NEWCOMER)
  await swipe(page, { x: 200, y: 260 }, { x: 200, y: 560 })
  await page.getByRole('link', { name: 'نیکا سپهری' }).waitFor()
})

test('a business without customers is offered the import', async () => {
  const api = await panel.api()
  // Removes the only customer of business B before the page is opened.
  await api(`DELETE /customers/workspaces/${SAMPLE.businessB.id}/${CUSTOMERS.ofBusinessB.id}`)
  const page = await panel.open('/customers', { ...PHONE, workspaceId: SAMPLE.businessB.id })
  await page.getByText('هنوز مشتری‌ای اینجا نیست').waitFor()
  await page.locator('[data-slot=page-title]').getByRole('link', { name: 'ورود از مخاطبین' }).waitFor()
  await page.getByRole('link', { name: 'افزودن مشتری' }).click()
  await expect.poll(() => addressOf(page)).toBe('/customers/new/')
})
