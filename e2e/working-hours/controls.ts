/*
 * Steps shared by the working-hours tests: list rows read as plain text, and a time or a day
 * picked through its popup, which is gone before the helper returns.
 */
import type { Locator, Page } from 'playwright-core'
import { button } from '../support/controls'

/** Each row of a list on one line. */
export const rowsOf = async (within: Locator) =>
  (await within.getByRole('listitem').allInnerTexts()).map((text) => text.replace(/\s+/g, ' ').trim())

export async function pickTime(page: Page, label: string, time: string, nth = 0) {
  await page.getByRole('combobox', { name: label, exact: true }).nth(nth).click()
  await page.getByRole('option', { name: time }).click()
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
}

/** A day of Aban, the pinned month. */
export async function pickDay(page: Page, label: string, day: string) {
  const picker = page.getByRole('dialog', { name: 'انتخاب تاریخ' })
  await page.getByText(label, { exact: true }).click()
  // The `\S*` lets letters follow the number directly. The number's start is not anchored, so ۳
  // would also match ۲۳.
  await button(picker, new RegExp(`${day}\\S* آبان`)).click()
  await picker.waitFor({ state: 'detached' })
}
