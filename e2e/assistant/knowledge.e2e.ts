/*
 * Checks the page where a business keeps the texts its assistant learns: who may change them, and
 * what is left after a failure. Faults on the documents path are set just before the load or save
 * they are meant for, and the test then goes on as a user would, by trying again. A saved text
 * passes from being read to being known before it is deleted.
 */
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

const PAGE = '/assistant/knowledge'
const DOCUMENTS = '/workspace/:id/knowledge/documents'

test('a staff member only reads, and a failed load is not an empty list', async () => {
  // Fails each load until it is cleared, so that a repeated request by the page itself can't hide
  // the error.
  const failing = await panel.control.fault({ path: DOCUMENTS, do: 'status', status: 500, times: 'always' })
  const page = await panel.open(PAGE, { as: SAMPLE.staff })
  await page.getByText('متن‌های مجموعه خوانده نشد').waitFor()
  await failing.clear()
  await button(page, /دوباره/).click()

  await page.getByText('قوانین سالن').waitFor()
  await page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
  // Counted only after a text and the notice are on screen; on a page still loading, zero would
  // prove nothing.
  expect(await page.locator('main').getByRole('textbox').or(button(page, /^حذف/)).count()).toBe(0)
})

test('the owner saves a text, sees it learned and deletes it; what failed or is half written stays', {
  timeout: 60_000,
}, async () => {
  const page = await panel.open(PAGE, PHONE)
  // The exact match keeps the label from also matching longer ones that contain the same word.
  const [title, body] = [page.getByLabel('عنوان'), page.getByLabel('متن', { exact: true })]
  await title.fill('پارکینگ')
  await body.fill('پارکینگ پشت ساختمان است.')
  await panel.control.fault({ method: 'POST', path: DOCUMENTS, do: 'cut-before' })
  await button(page, 'ذخیره دانش').click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  // A save that did not get through must leave the form filled, so that the same button can simply
  // be pressed again.
  expect(await title.inputValue()).toBe('پارکینگ')

  await button(page, 'ذخیره دانش').click()
  const row = page.getByRole('listitem').filter({ hasText: 'پارکینگ' })
  await row.getByText('راهنما در حال خواندن است…').waitFor()
  await row.getByText('راهنما آن را می‌داند').waitFor({ timeout: 15_000 })
  expect(await title.inputValue()).toBe('')
  expect(await seriousFindings(page)).toEqual([])

  await button(page, 'حذف پارکینگ').click()
  await button(page, 'حذف دانش').click()
  await row.waitFor({ state: 'detached' })
  // Whichever role the confirmation has, it must be gone before the form behind it is used again.
  await page.getByRole('alertdialog').or(page.getByRole('dialog')).waitFor({ state: 'detached' })

  // One letter more than the 200 allowed. The refused text stays as unsaved input, which the step
  // back below needs.
  await title.fill('پ'.repeat(201))
  await body.fill('نیمه‌کاره')
  await button(page, 'ذخیره دانش').click()
  await page.getByText('عنوان حداکثر ۲۰۰ حرف است.').waitFor()
  // Called inside the page because Playwright's own step back waits for a navigation, and here a
  // question holds it up.
  await page.evaluate(() => history.back())
  await page.getByText('تغییرات ذخیره‌نشده کنار گذاشته شود؟').waitFor()
  expect(addressOf(page)).toBe(PAGE)
  await button(page, 'کنار گذاشتن تغییرات').click()
  await expect.poll(() => addressOf(page)).not.toBe(PAGE)
})
