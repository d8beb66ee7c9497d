/*
 * Gives the calendar tests one place for finding visits, slots, the order panel and the days on
 * show, and for waiting until a view is ready.
 */
import type { Page } from 'playwright-core'

export const TOMORROW = '1405-08-19'

export const visit = (page: Page, { appointmentId }: { appointmentId: string }) =>
  page.locator(`[data-visit="${appointmentId}"]`)
export const slot = (page: Page, day: string, time: string) =>
  page.locator(`[data-day="${day}"] .paper-slot[value="${time}"]`)
export const orderPanel = (page: Page) => page.getByRole('complementary', { name: 'جزئیات نوبت' })

/**
 * Reads the columns in one pass without waiting for any, so callers poll it after a change of
 * view.
 */
export const shownDays = (page: Page) =>
  page.locator('[data-day]').evaluateAll((columns) => columns.map((column) => column.getAttribute('data-day')))

export const whenLoaded = (page: Page) => page.locator('[aria-busy=false] .paper').waitFor()

export async function showWeek(page: Page) {
  await page.getByRole('tab', { name: 'هفته' }).click()
  await page.locator('.paper-heads').waitFor()
}
