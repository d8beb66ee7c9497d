import type { Page } from 'playwright-core'
import { button } from '../support/controls'

/** Chooses in the last select of that name, and waits until its list has gone. */
export async function choose(page: Page, label: string, option: string) {
  await page.getByRole('combobox', { name: label, exact: true }).last().click()
  await page.getByRole('option', { name: option }).click()
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
}

/** The header's arrow. */
export const goBack = (page: Page) => button(page, 'بازگشت').click()
