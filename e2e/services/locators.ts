/*
 * Finds a service's card by its exact name; longer names containing it don't match.
 */
import type { Page } from 'playwright-core'

export const cardOf = (page: Page, { name }: { name: string }) =>
  page.locator('[data-slot=service-card]', { has: page.getByText(name, { exact: true }) })
