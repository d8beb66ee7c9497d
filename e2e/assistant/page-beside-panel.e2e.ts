// A plan writes on the server, past every client of the panel. The page that is open beside it must still be true.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { SAMPLE } from '@/server/seed/sample'
import { button } from '../support/controls'
import { setUpPanel, type Visit } from '../support/panel'
import { ask, sidePanelOf } from './chat'

const panel = setUpPanel()
const IN_B = { workspaceId: SAMPLE.businessB.id }
const WRITE_ABOUT = 'متن درباره را بنویس'

/** The page's words and field values, without the assistant's chips and the charts, which draw only once in sight. */
const contentOf = (page: Page) =>
  page.locator('main').evaluate((main) => {
    // Parts are removed from a copy, so that the page under test stays as it is.
    const copy = main.cloneNode(true) as HTMLElement
    for (const part of copy.querySelectorAll('[data-slot=page-chip-row], svg')) part.remove()
    // The text of an element holds neither what is typed into fields nor the state of switches, so
    // both are read from the live page and joined to it.
    const fields = [...main.querySelectorAll<HTMLInputElement>('input, textarea')]
    const switches = [...main.querySelectorAll('[role=switch]')].map((one) => one.ariaChecked)
    return [copy.textContent, ...fields.map(({ value }) => value), ...switches].join('|')
  })

async function runPlan(page: Page, wish: string) {
  await button(page, 'از راهنما بپرس').click()
  await ask(page, wish)
  const approve = page.locator('[data-slot=approval-bar] button').first()
  await approve.waitFor()
  // Listing the boxes does not wait, so the approve button is awaited first. A plan may have no
  // such box, and the loop then does nothing.
  for (const box of await page.getByRole('checkbox', { name: /^تأیید جداگانه/ }).all()) await box.check()
  // Read at the last moment before the approval, so that a later difference can be put down to the
  // plan and not to loading.
  const before = await contentOf(page)
  await approve.click()
  await sidePanelOf(page).locator('[data-slot=plan-card][data-status=succeeded]').waitFor({ timeout: 40_000 })
  return before
}

// Each row gives an address, a wish that changes what that page shows and, where needed, another
// business to visit.
test.each<[string, string, Visit?]>([
  ['/home', SENTENCES.enrollPage, IN_B],
  ['/settings/workspace-online', SENTENCES.enrollPage, IN_B],
  ['/settings/services', SENTENCES.addService],
  ['/settings/automations', SENTENCES.reminder],
  ['/settings/customer-credits', SENTENCES.winBack],
  ['/settings/working-hours/day?d=5', SENTENCES.closeThursdays],
  ['/settings/workspace-online/about', WRITE_ABOUT],
  ['/settings/workspace-users', 'همکار ۰۹۱۲۵۵۵۰۰۰۱ را اضافه کن'],
  ['/appointments/pending', 'درخواست‌ها را تأیید کن'],
  ['/calendar', 'نوبت‌های امروز را لغو کن'],
])('%s shows what a plan has changed, as a fresh visit does', { timeout: 90_000 }, async (address, wish, visit) => {
  const page = await panel.open(address, visit)
  const before = await runPlan(page, wish)

  const fresh = await panel.open(address, visit)
  // The side panel is opened here too, so that both pages are compared in the same layout.
  await button(fresh, 'از راهنما بپرس').click()
  await expect
    .poll(async () => {
      const [beside, anew] = await Promise.all([contentOf(page), contentOf(fresh)])
      // Two equal pages alone would also pass if the plan had changed nothing, hence the first
      // value. The second is false when the texts match and otherwise holds both of them, so that
      // a failure shows what differs.
      return { isChanged: beside !== before, differs: beside !== anew && { beside, anew } }
    })
    .toEqual({ isChanged: true, differs: false })
})

test('unsaved input beside the panel outlives a plan', async () => {
  const page = await panel.open('/settings/workspace-online/about')
  const field = page.locator('main textarea')
  await field.fill('نیمه‌کاره')
  // The field is read only after the plan has succeeded and the conversation has asked to go on,
  // when a refresh of the page could have overwritten it.
  await Promise.all([runPlan(page, WRITE_ABOUT), page.waitForRequest('**/continue')])
  expect(await field.inputValue()).toBe('نیمه‌کاره')
})

test('a form that is open in another tab shows what a plan has changed', { timeout: 90_000 }, async () => {
  const page = await panel.open('/settings/services')
  // A page of the same context shares the session and the storage, as a second tab of one browser
  // does.
  const other = await page.context().newPage()
  await other.goto('/settings/workspace-online/about')
  const about = other.locator('main').getByRole('textbox')
  const before = await about.inputValue()
  await runPlan(page, WRITE_ABOUT)
  // The other tab is neither reloaded nor touched, so the new text has to reach its open form by
  // itself.
  await expect.poll(() => about.inputValue()).not.toBe(before)
})
