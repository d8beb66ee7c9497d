/*
 * Follows the assistant's side panel when something interrupts it: closing in the middle of an
 * answer, a narrower window, a change of business, or a plan that finishes after the panel has
 * gone. Where timing matters, a test holds a response with a fault, acts on the page, then clears
 * the fault, so the order of events is fixed. What outlives the panel is looked for in toasts, on
 * settings pages and in the store.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { openingRangesOf } from '@/server/records/working-hours'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { ask, bubblesOf, composerOf, MESSAGES_REQUEST, send, sidePanelOf, turnEnds } from './chat'

const panel = setUpPanel()
const SALES = 'فروش این هفته چقدر بود؟'
const PLAN = '/workspace/:id/agent/plans/:plan'

async function openSidePanel(address = '/tools') {
  const page = await panel.open(address)
  await button(page, 'از راهنما بپرس').click()
  await composerOf(page).and(page.locator(':focus')).waitFor()
  return page
}

async function closeSidePanel(page: Page) {
  await button(sidePanelOf(page), 'بستن').click()
  await sidePanelOf(page).waitFor({ state: 'detached' })
}

/** Approves the plan, and closes the panel before its end is known. */
async function closeThursdaysAndLeave(page: Page) {
  await ask(page, SENTENCES.closeThursdays)
  const slow = await panel.control.fault({ method: 'GET', path: `${PLAN}/events`, do: 'hold' })
  // The wait for the request starts together with the click so that it cannot be missed, and the
  // panel closes only once the request is out and held.
  await Promise.all([
    page.waitForRequest('**/plans/*/events'),
    page.locator('[data-slot=approval-bar] button').first().click(),
  ])
  await closeSidePanel(page)
  await slow.clear()
}

async function switchToBusiness(page: Page, { name }: { name: string }) {
  await button(page, 'تغییر مجموعه').click()
  await page.getByRole('menuitem', { name }).click()
  // The switcher shows the current business, so its text tells when the change has arrived.
  await expect.poll(() => button(page, 'تغییر مجموعه').innerText()).toBe(name)
}

test('closed in the middle of an answer, the panel hands the focus back and reopens with the whole of it', async () => {
  const page = await openSidePanel()
  await expect.poll(async () => (await sidePanelOf(page).boundingBox())?.width).toBe(400)
  const held = await panel.control.fault({ ...MESSAGES_REQUEST, do: 'hold-stream', afterEvents: 1 })
  await send(page, SALES)
  await closeSidePanel(page)
  await button(page, 'از راهنما بپرس').and(page.locator(':focus')).waitFor()

  await page.keyboard.press('Control+k')
  // The question is back while its answer is still held; releasing the answer then makes two
  // bubbles, one for each.
  await bubblesOf(page).getByText(SALES).waitFor()
  await held.clear()
  await expect.poll(() => bubblesOf(page).count()).toBe(2)
  expect(await seriousFindings(page)).toEqual([])

  // At 800 pixels the panel goes away by itself, and the page under it keeps its address.
  await page.setViewportSize({ width: 800, height: 800 })
  await sidePanelOf(page).waitFor({ state: 'detached' })
  expect(addressOf(page)).toBe('/tools')
})

test('a chip tapped while the panel answers is sent when the answer ends', async () => {
  const page = await openSidePanel('/settings/services')
  const held = await panel.control.fault({ ...MESSAGES_REQUEST, do: 'hold-stream', afterEvents: 1 })
  await send(page, SALES)
  const chip = 'کدام خدمت‌ها قیمت ندارند؟'
  await Promise.all([page.waitForResponse('**/agent/sessions'), button(page.locator('main'), chip).click()])
  await held.clear()
  // The list is compared in order: the chip's question comes third, after the first answer, and
  // its own answer follows.
  await expect
    .poll(() => bubblesOf(page).allInnerTexts(), { timeout: 15_000 })
    .toEqual([SALES, expect.any(String), chip, expect.any(String)])
})

test('a conversation stays behind with its business, in the panel and on the page', async () => {
  const page = await openSidePanel()
  await ask(page, SALES)
  // A draft is left unsent as well, to show that it does not travel to the other business.
  await composerOf(page).fill('نیمه‌کاره')
  await switchToBusiness(page, SAMPLE.businessB)
  await bubblesOf(page).getByText(SALES).waitFor({ state: 'detached' })
  expect(await composerOf(page).inputValue()).toBe('')
  await ask(page, SALES)
  expect(await button(page, 'ارسال دوباره').count()).toBe(0)

  await button(page, 'باز کردن در صفحهٔ کامل').click()
  await expect.poll(() => addressOf(page)).toMatch(/^\/assistant\/./)
  await switchToBusiness(page, SAMPLE.businessA)
  // The exact address, without an id: the open conversation belongs to the business just left.
  await expect.poll(() => addressOf(page)).toBe('/assistant')
  await ask(page, SALES)
  expect(await button(page, 'ارسال دوباره').count()).toBe(0)
})

test('a plan that outlives the panel is announced; a failed undo says so, and the settings page undoes it', async () => {
  const page = await openSidePanel('/settings/working-hours')
  await closeThursdaysAndLeave(page)
  // The row changes without a reload, although the panel that approved the plan is closed.
  await page
    .locator('main')
    .getByRole('listitem')
    .filter({ hasText: /^پنج.*تعطیل/ })
    .waitFor()

  // Two refusals: the toast's undo uses up the first, the first click on the settings page the
  // second, and the third attempt goes through.
  await panel.control.fault({
    method: 'POST',
    path: `${PLAN}/undo`,
    do: 'status',
    status: 409,
    code: 'TOO_LATE',
    message: 'دیر شده است.',
    times: 2,
  })
  // A dispatched event skips Playwright's checks for a steady, uncovered target, which a moving
  // toast can fail.
  await page.locator('[data-sonner-toast]').getByRole('button', { name: 'برگرداندن ساعت کاری' }).dispatchEvent('click')
  await expect.poll(() => toastsOf(page)).toEqual(['برگرداندن ساعت کاری: دیر شده است.'])

  await page.goto('/settings/vorli')
  await page.getByRole('meter').waitFor()
  await button(page, 'برگرداندن').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'برگرداندن').click()
  await page.getByRole('alert').getByText('دیر شده است.').waitFor()
  await button(page, 'برگرداندن').click()
  await page.getByText('؛ برگردانده شد.').waitFor()
})

test('the toast of a plan that outlived the panel undoes it, and says so even when the answer is lost', async () => {
  const thursdayHours = () => openingRangesOf(panel.store, SAMPLE.businessA.id, 5)
  const hours = thursdayHours()
  const page = await openSidePanel()
  await closeThursdaysAndLeave(page)
  // The undo is carried out but its answer is cut off; the hours in the store prove the first, and
  // the toast's text shows that the page still found out.
  await panel.control.fault({ method: 'POST', path: `${PLAN}/undo`, do: 'cut-after' })
  await page.locator('[data-sonner-toast]').getByRole('button', { name: 'برگرداندن ساعت کاری' }).dispatchEvent('click')
  await page.locator('[data-sonner-toast]').getByText('تغییرها برگردانده شد.').waitFor()
  expect(thursdayHours()).toEqual(hours)
})

test('the chosen answer length goes with the next message', async () => {
  const page = await openSidePanel('/settings/vorli')
  await page.locator('main').getByText('مفصل').click()
  const [request] = await Promise.all([page.waitForRequest('**/messages'), send(page, SALES)])
  // The whole body is compared, so a further field would fail; the page entry describes the page
  // beside the panel.
  expect(request.postDataJSON()).toEqual({
    content: SALES,
    answerLength: 'detailed',
    page: { path: '/settings/vorli', titleFa: 'تنظیمات راهنما' },
  })
  await turnEnds(page)
})
