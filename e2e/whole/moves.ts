// Getting about as a person does: by links and the back arrow, so that whatever was cached on the way is still there.
import type { Locator, Page } from 'playwright-core'
import { expect } from 'vitest'
import { button } from '../support/controls'
import { addressOf, toastsOf } from '../support/panel'
import { shiftedDate } from '../support/profile'
import type { Seat } from './salon'

export const follow = (page: Page, name: string | RegExp) =>
  page.locator('main').getByRole('link', { name }).first().click()

export const toastSays = (page: Page, text: string) => expect.poll(() => toastsOf(page)).toContain(text)

export const section = (page: Page, name: string) => page.getByRole('region', { name, exact: true })

const oneLine = (text: string) => text.replace(/\s+/g, ' ').trim()

/** For `expect.poll`: the text of each match, on one line. */
export const textsOf = (places: Locator) => async () => (await places.allInnerTexts()).map(oneLine)

export const expectText = (place: Locator, text: string | RegExp) =>
  expect.poll(async () => oneLine(await place.innerText())).toMatch(text)

export const mainNavigation = (page: Page) => page.getByRole('navigation', { name: 'نویگیشن اصلی' })

/** A phone shows the main navigation on its five pages only. */
export async function goToTab(page: Page, href: string) {
  const tab = mainNavigation(page).locator(`a[href="${href}"]`)
  const arrow = button(page, 'بازگشت')
  await tab.or(arrow).first().waitFor()
  while (!(await tab.isVisible())) {
    const [address, title] = [addressOf(page), await page.title()]
    await arrow.click()
    await expect.poll(async () => addressOf(page) !== address && (await page.title()) !== title).toBe(true)
    await tab.or(arrow).first().waitFor()
  }
  await tab.click()
  await tab.and(page.locator('[aria-current=page]')).waitFor()
}

export async function openTool(page: Page, href: string) {
  await goToTab(page, '/tools')
  await page.getByRole('navigation', { name: 'ابزارها' }).locator(`a[href="${href}"]`).click()
}

/** Time passes for the server and for the device, and the panel is opened anew. */
export async function comeBackAt({ panel, page }: Seat, moment: string) {
  await panel.control.setClock(moment)
  await page.context().addInitScript(shiftedDate(Date.parse(moment) - (await page.evaluate(() => Date.now()))))
  await page.goto('/home')
  // On a busy machine a whole new document takes longer than a poll has patience.
  await page.locator('[data-slot=today-figures]').waitFor()
}
