// What a person does on a phone that may have no network.
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { SERVICES } from '@/server/seed/sample'
import { TOMORROW } from '../calendar/locators'
import { button } from '../support/controls'

export interface Newcomer {
  phone: string
  firstName: string
  lastName: string
}

/** The phone holds all that it needs without a network. The first sync waits for the whole start of the app. */
export async function whenSynced(shell: { sql(query: string): Promise<unknown> }) {
  const lastSync = () => shell.sql("SELECT 1 FROM kv WHERE key LIKE '%lastSyncAt'").catch(() => null)
  await expect.poll(lastSync, { timeout: 30_000 }).toHaveLength(1)
}

export const chip = (page: Page) => page.locator('[data-slot=connection-chip]')

/** Resolves once the other business is open. */
export async function switchTo(page: Page, { name }: { name: string }) {
  await button(page, 'تغییر مجموعه').click()
  await page.getByRole('menuitem', { name }).click()
  await button(page, 'تغییر مجموعه').filter({ hasText: name }).waitFor()
}

export const typeNewcomer = async (page: Page, { phone, firstName, lastName }: Newcomer) => {
  await page.getByLabel('نام یا شمارهٔ موبایل').fill(phone)
  await page.getByRole('option').last().click()
  await page.getByLabel('نام', { exact: true }).fill(firstName)
  await page.getByLabel('نام خانوادگی').fill(lastName)
}

/** For tomorrow evening. */
export async function book(
  page: Page,
  chooseCustomer: (page: Page) => Promise<void>,
  service: { name: string } = SERVICES.haircut,
) {
  await page.goto(`/appointments/new?date=${TOMORROW}&time=20%3A15`)
  await page.locator('[data-service-select]:enabled').click()
  await page.getByRole('option', { name: service.name }).click()
  await page.getByRole('listbox').waitFor({ state: 'hidden' })
  await button(page, 'ادامه').click()
  await chooseCustomer(page)
  await button(page, 'ادامه').click()
  await button(page, 'ثبت نوبت').click()
  await page.locator('[data-slot=calendar-page]').waitFor()
}
