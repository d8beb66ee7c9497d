// A plan writes on the server, past every client of the panel. The page that is open beside it must still be true.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'
import { ask, sidePanelOf } from './chat'

const panel = setUpPanel()
const WRITE_ABOUT = 'متن درباره را بنویس'

/** The page's words and field values, without the assistant's own chips. */
const contentOf = (page: Page) =>
  page.locator('main').evaluate((main) => {
    const copy = main.cloneNode(true) as HTMLElement
    for (const chips of copy.querySelectorAll('[data-slot=page-chip-row]')) chips.remove()
    const fields = [...main.querySelectorAll<HTMLInputElement>('input, textarea')]
    const switches = [...main.querySelectorAll('[role=switch]')].map((one) => one.ariaChecked)
    return [copy.textContent, ...fields.map(({ value }) => value), ...switches].join('|')
  })

async function runPlan(page: Page, wish: string) {
  await button(page, 'از راهنما بپرس').click()
  await ask(page, wish)
  const approve = page.locator('[data-slot=approval-bar] button').first()
  await approve.waitFor()
  for (const box of await page.getByRole('checkbox', { name: /^تأیید جداگانه/ }).all()) await box.check()
  const before = await contentOf(page)
  await approve.click()
  await sidePanelOf(page).locator('[data-slot=plan-card][data-status=succeeded]').waitFor({ timeout: 40_000 })
  return before
}

test.each([
  ['/settings/services', SENTENCES.addService],
  ['/settings/automations', SENTENCES.reminder],
  ['/settings/customer-credits', SENTENCES.winBack],
  ['/settings/working-hours/day?d=5', SENTENCES.closeThursdays],
  ['/settings/workspace-online/about', WRITE_ABOUT],
  ['/settings/workspace-users', 'همکار ۰۹۱۲۵۵۵۰۰۰۱ را اضافه کن'],
  ['/appointments/pending', 'درخواست‌ها را تأیید کن'],
  ['/calendar', 'نوبت‌های امروز را لغو کن'],
])('%s shows what a plan has changed, as a fresh visit does', { timeout: 90_000 }, async (address, wish) => {
  const page = await panel.open(address)
  const before = await runPlan(page, wish)

  const fresh = await panel.open(address)
  await button(fresh, 'از راهنما بپرس').click()
  await expect
    .poll(async () => {
      const [beside, anew] = await Promise.all([contentOf(page), contentOf(fresh)])
      return { isChanged: beside !== before, differs: beside !== anew && { beside, anew } }
    })
    .toEqual({ isChanged: true, differs: false })
})

test('unsaved input beside the panel outlives a plan', async () => {
  const page = await panel.open('/settings/workspace-online/about')
  const field = page.locator('main textarea')
  await field.fill('نیمه‌کاره')
  await Promise.all([runPlan(page, WRITE_ABOUT), page.waitForRequest('**/continue')])
  expect(await field.inputValue()).toBe('نیمه‌کاره')
})
