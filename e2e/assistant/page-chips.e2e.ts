/*
 * Taps the suggestion chips on settings pages in a real browser and checks where their text goes:
 * unsent into the composer on a phone, or sent at once in the side panel. It also checks how they
 * sit under a form. Each test opens its page through the shared panel, and outcomes are read from
 * the screen and from the session requests that the panel's control has recorded.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'
import { composerOf, sidePanelOf, turnEnds } from './chat'

const panel = setUpPanel()

const HOURS = '/settings/working-hours'
const CLOSE_FRIDAYS = 'جمعه‌ها را تعطیل کن'

const chipsOf = (page: Page) => page.getByRole('region', { name: 'پرسیدن از راهنما' })

test('on a phone a draft chip opens the assistant with its text unsent, and back returns to the settings', async () => {
  const page = await panel.open(HOURS, PHONE)
  await button(chipsOf(page), CLOSE_FRIDAYS).click()
  await expect.poll(() => composerOf(page).inputValue()).toBe(CLOSE_FRIDAYS)
  expect(addressOf(page)).toMatch(/^\/assistant/)
  expect(await panel.control.requests('POST /workspace/:id/agent/sessions')).toEqual([])

  await page.goBack()
  await chipsOf(page).waitFor()
  expect(addressOf(page)).toBe(HOURS)
})

test('under a form on a phone the chips follow its last card, and scroll clear of the floating button', async () => {
  const page = await panel.open('/settings/services/new', PHONE)
  await page.locator('form [type=submit]').waitFor()
  await chipsOf(page).waitFor()
  const edges = async (part: Locator) => {
    const { y, height } = (await part.boundingBox())!
    return { top: y, bottom: y + height }
  }

  // Bounding boxes are relative to the viewport, so the scroll comes first and the boxes below are
  // measured at that one position.
  await page.evaluate('scrollTo(0, document.documentElement.scrollHeight)')
  const chips = await edges(chipsOf(page))
  // A last row that ends at 500 needs the chips to start above 564.
  expect(chips.top - (await edges(page.locator('form [data-slot=list-row]').last())).bottom).toBeLessThan(64)
  expect((await edges(page.locator('form [type=submit]'))).top - chips.bottom).toBeGreaterThan(24)
})

test('a staff member gets only questions, and her second chip goes on in the conversation of the first', async () => {
  const page = await panel.open(HOURS, { as: SAMPLE.staff })
  await button(chipsOf(page), 'ساعات کاری مجموعه چیست؟').click()
  await sidePanelOf(page).getByText('ساعت کاری مجموعه این است').waitFor()
  await turnEnds(page)
  // The count is read once, without a retry, so the turn has to be over first.
  expect(await button(page, CLOSE_FRIDAYS).count()).toBe(0)

  await button(chipsOf(page), 'فردا کدام ساعت‌ها خالی است؟').click()
  await sidePanelOf(page).getByText('فردا این ساعت‌ها خالی است').waitFor()
  // Two chips and one session request: the second question reused the conversation.
  expect(await panel.control.requests('POST /workspace/:id/agent/sessions')).toHaveLength(1)
})
