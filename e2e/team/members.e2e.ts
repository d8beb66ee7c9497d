/*
 * Drives the colleagues list and its add form in a phone-sized browser, while the panel's control
 * can fail, hold or cut the requests behind them. The tests share one panel, but each opens a page
 * of its own. Where a fault is needed, it is set before the action that should meet it. Reads that
 * do not wait, such as a count of links, follow a poll or a wait, so that they see a settled page.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const LIST = '/settings/workspace-users'
const USERS = '/workspace/workspaces/:id/users'

const rowsOf = (page: Page) => page.locator('main').getByRole('listitem')
/**
 * The list's link and the form's submit button carry the same name, so only the role tells them
 * apart.
 */
const addButton = (page: Page) => page.getByRole('button', { name: 'افزودن همکار' })
const addLink = (page: Page) => page.getByRole('link', { name: 'افزودن همکار' })

test('the list puts the owner first, after a failed load has been tried again', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ method: 'GET', path: USERS, do: 'status', status: 500 })
  await page.goto(LIST)
  await page.getByText('فهرست همکاران باز نشد.').waitFor()

  // The hold is set before the retry is clicked, because a quick answer could remove the skeleton
  // before it is seen. The add link has to show while the list is still held.
  const slow = await panel.control.fault({ method: 'GET', path: USERS, do: 'hold' })
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await page.locator('[data-slot=list-skeleton]').waitFor()
  await addLink(page).waitFor()
  await slow.clear()

  await expect.poll(() => rowsOf(page).count()).toBe(8)
  const [first, ...others] = await rowsOf(page).allInnerTexts()
  expect(first).toContain('شما (مالک)')
  expect(first).toContain(`${SAMPLE.owner.fullName} · ${SAMPLE.owner.phone}`)
  // Persian alphabetical order. A plain sort by character code would put پریسا last, since پ is
  // encoded after س, ش, م and ن.
  const firstNames = ['الهام', 'پریسا', 'سارا', 'شیرین', 'مهسا', 'نگار', 'نیلوفر']
  expect(others).toEqual(firstNames.map((name) => expect.stringContaining(name)))
  expect(await rowsOf(page).getByRole('link').count()).toBe(7)
  expect(await seriousFindings(page)).toEqual([])
})

test.each([
  ['staff', SAMPLE.staff, [`${LIST}/member?id=${SAMPLE.staff.memberId}`]],
  ['an admin', SAMPLE.admin, []],
])('%s can add nobody and open no colleague', async (_, viewer, links) => {
  const page = await panel.open(`${LIST}/new`, { ...PHONE, as: viewer })
  await page.getByText('افزودن همکار از اینجا ممکن نیست.').waitFor()
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await expect.poll(() => rowsOf(page).count()).toBe(8)
  const hrefs = await rowsOf(page)
    .getByRole('link')
    .evaluateAll((anchors) => anchors.map((anchor) => anchor.getAttribute('href')))
  expect(hrefs).toEqual(links)
  // `count()` does not wait, so the absence of the link means something only once the rows have
  // been seen.
  expect(await addLink(page).count()).toBe(0)
})

test('a wrong or known number stays in the field, and leaving with it asks first', async () => {
  const page = await panel.open(`${LIST}/new`, PHONE)
  const field = page.getByLabel('شمارهٔ موبایل همکار')
  const error = page.locator('[data-slot=field-error]')

  await addButton(page).click()
  await error.getByText('شمارهٔ موبایل را وارد کنید.').waitFor()
  await field.fill('+989120000099')
  expect(await error.count()).toBe(0)
  await field.press('Enter')
  await error.getByText('شمارهٔ موبایل ۱۱ رقم است و با ۰۹ شروع می‌شود.').waitFor()
  // The empty field and the +98 form were both refused in the page, before a request was made.
  expect(await panel.control.requests(`POST ${USERS}`)).toEqual([])

  await field.fill(SAMPLE.staff.phone)
  await field.press('Enter')
  await error.getByText('این شماره قبلاً عضو همین مجموعه است.').waitFor()
  expect(await field.inputValue()).toBe(SAMPLE.staff.phone)
  expect(await seriousFindings(page)).toEqual([])

  await page.getByRole('button', { name: 'انصراف' }).click()
  await page.getByRole('dialog').locator('[data-variant=destructive]').click()
  await expect.poll(() => addressOf(page)).toBe(LIST)
})

test.each([
  ['cut-before', '09120000092', '09120000092', []],
  ['cut-after', '09120000092', '09120000091', ['درخواست قبلی‌تان ثبت شده بود']],
  // She is in the team already.
  ['cut-after', SAMPLE.staff.phone, '09120000091', ['درخواست قبلی‌تان ثبت شده بود']],
] as const)('after a request was %s, its number is corrected to %s, and %s is let in', async (...story) => {
  // After cut-before the first number was never stored, so the corrected 09120000092 is let in.
  // After cut-after 09120000091 is stored and only its answer is lost, so it is the one listed,
  // whatever was typed next, and a toast says so.
  const [fault, corrected, phone, toasts] = story
  const page = await panel.open(`${LIST}/new`, PHONE)
  const field = page.getByLabel('شمارهٔ موبایل همکار')
  await panel.control.fault({ method: 'POST', path: USERS, do: fault })
  await field.fill('09120000091')
  await field.press('Enter')
  // The error shows that the first request has ended; correcting the number earlier would race
  // with it.
  await page.locator('[data-slot=field-error]').waitFor()
  await field.fill(corrected)
  await field.press('Enter')
  await expect.poll(() => addressOf(page)).toBe(LIST)
  await expect
    .poll(() =>
      rowsOf(page)
        .getByText(/0912000009/)
        .allInnerTexts(),
    )
    .toEqual([phone])
  expect(await toastsOf(page)).toEqual(toasts)
})
