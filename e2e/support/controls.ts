import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'

export const button = (within: Pick<Page, 'getByRole'>, name: string | RegExp) =>
  within.getByRole('button', { name, exact: true })

/** Presses, and waits until the failure is told and the button takes a press again. */
export async function pressInVain(page: Page, name: string) {
  await button(page, name).click()
  await page.locator('[data-sonner-toast][data-type=error], [role=alert]').first().waitFor()
  await expect.poll(() => button(page, name).getAttribute('aria-busy')).toBeNull()
}

/** For a tab that was opened with `splash`. */
export const sawSplash = (page: Page) => page.waitForFunction('window.hadSplash')

/** Through the sign-in page, of a panel that was set up with the sample's `signInCode`. */
export async function signIn(page: Page, { phone }: { phone: string }) {
  await button(page, 'دریافت کد').waitFor()
  await page.getByLabel('شمارهٔ موبایل').fill(phone)
  await button(page, 'دریافت کد').click()
  await page.getByLabel('کد ۶ رقمی').fill(SAMPLE.signInCode)
  await page.locator('[data-layout=dashboard]').waitFor()
}

export async function signOut(page: Page) {
  await button(page, 'حساب من').click()
  await button(page, 'خروج').click()
  await button(page, 'دریافت کد').waitFor()
}
