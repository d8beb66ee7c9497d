/*
 * Checks on a phone how many back presses it takes to leave a page after a form or a sheet. Both
 * tests reload in the middle, so the page has lost what it knew in memory and has only the
 * browser's history to go by. The history is watched from after that reload.
 */
import { expect, test } from 'vitest'
import { CUSTOMERS } from '@/server/seed/sample'
import { PHONE } from '../support/browser'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel } from '../support/panel'

const panel = setUpPanel()

test('a form that returns to the page beneath it leaves that page in the history once', async () => {
  const page = await panel.open('/customers', PHONE)
  await page.getByRole('searchbox').fill(CUSTOMERS.regular.phone)
  await page.locator(`main a[href="/customers/${CUSTOMERS.regular.id}"]`).click()
  await page.locator('a[href^="/customers/edit"]:visible').first().click()
  // After a reload the form does not know where it came from, and leaves by a replace.
  await page.getByLabel('نام', { exact: true }).waitFor()
  await page.reload()
  const history = await watchHistory(page)
  await page.getByLabel('نام', { exact: true }).fill('نیکا')
  await page.getByRole('button', { name: 'ذخیرهٔ تغییرات' }).click()
  await page.getByRole('link', { name: 'تماس' }).waitFor()
  expect(addressOf(page)).toBe(`/customers/${CUSTOMERS.regular.id}`)

  await history.back()
  // The entries were list, record, form. Had the form's entry just turned into a second copy of
  // the record, this press would show the record again and not the list.
  expect(addressOf(page)).toBe('/customers')
})

test('the entry of a sheet that was open before a reload costs no back press', async () => {
  const page = await panel.open('/customers', PHONE)
  await page.locator('nav a[href="/tools"]:visible').click()
  await page.getByRole('heading', { name: 'ابزارها' }).waitFor()
  await page.getByRole('button', { name: 'حساب من' }).click()
  // The open sheet has an entry of its own, marked by `drawerId`. The reload must happen on that
  // entry.
  await page.waitForFunction('history.state.drawerId')
  await page.reload()
  await page.waitForFunction('!history.state.drawerId')

  const history = await watchHistory(page)
  // Steps onto whatever the sheet left ahead. A single back press must still get past the tools to
  // the customers.
  await history.forward()
  await history.back()
  expect(addressOf(page)).toBe('/customers')
})
