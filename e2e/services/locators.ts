import type { Page } from 'playwright-core'

export const cardOf = (page: Page, { name }: { name: string }) =>
  page.locator('[data-slot=service-card]', { has: page.getByText(name, { exact: true }) })

export const buttonOf = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
