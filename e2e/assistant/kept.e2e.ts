// What the assistant keeps, and tells, when its surface or the line goes.
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { setAssistantCommand } from '@/server/assistant/switches'
import { MINUTE } from '@/server/platform/clock'
import { CUSTOMERS } from '@/server/seed/sample'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { ask, bubblesOf, composerOf, MESSAGES_REQUEST, send, sidePanelOf, turnEnds } from './chat'

const panel = setUpPanel()
const APPROVE = '/workspace/:id/agent/plans/:plan/approve'
const HALF = 'فردا ساعت پنج'

const toast = (page: Page) => page.locator('[data-sonner-toast]')
const openSidePanel = (page: Page) => button(page, 'از راهنما بپرس').click()

/** On a line so slow that the panel is closed before the answer to the approval. */
async function approveCreditAndLeave(page: Page) {
  await openSidePanel(page)
  await ask(page, SENTENCES.giveCredit)
  // The credit needs its own tick before the plan is approved.
  await page.getByRole('checkbox', { name: /^تأیید جداگانه/ }).check()
  // Set before the click, so that this very approval is held. The returned handle lets it go
  // later.
  const slow = await panel.control.fault({ method: 'POST', path: APPROVE, do: 'hold' })
  // The wait for the request starts together with the click; started afterwards, it could miss a
  // request that had already left.
  await Promise.all([
    page.waitForRequest('**/approve'),
    page.locator('[data-slot=approval-bar] button').first().click(),
  ])
  await button(sidePanelOf(page), 'بستن').click()
  // The hold is lifted only once the panel is out of the document. Any earlier, the answer could
  // still find the panel open, and the case would not be tested.
  await sidePanelOf(page).waitFor({ state: 'detached' })
  await slow.clear()
}

test('a credit that is approved as the panel closes stands on the open profile, and a toast tells of it', async () => {
  const page = await panel.open(`/customers/${CUSTOMERS.withoutVisits.id}`)
  await approveCreditAndLeave(page)
  // Comparing the whole list also proves that there is exactly one toast.
  await expect.poll(() => toastsOf(page)).toEqual([expect.stringContaining('ترانه صادقی')])
  // The profile was open before the approval and is not reloaded, so the amount has to reach it by
  // itself.
  await page.getByRole('main').getByText('۲۰۰٬۰۰۰').first().waitFor()
})

test('a credit that fails behind the closed panel is told, with a way back to its conversation', async () => {
  // Set on the server before the conversation starts, so the plan breaks at its first step while
  // the panel is closed.
  await panel.control.run(setAssistantCommand, { failingStep: 1 })
  const page = await panel.open(`/customers/${CUSTOMERS.withoutVisits.id}`)
  await approveCreditAndLeave(page)
  // A dispatched click skips Playwright's checks that the target is visible and at rest, which a
  // moving toast may not pass.
  await button(toast(page), 'دیدن گفت‌وگو').dispatchEvent('click')
  await sidePanelOf(page).locator('[data-slot=plan-card][data-status=partially_failed]').waitFor()
})

test('half a message outlives the panel, the step to its page and back, the list and a reload', async () => {
  const page = await panel.open('/tools')
  await openSidePanel(page)
  await composerOf(page).fill(HALF)
  await button(page, 'گفت‌وگوها').click()
  await button(page, 'بازگشت به گفت‌وگو').click()
  // Coming back from the list must give focus to the composer as well as the text, so that typing
  // can go on.
  await composerOf(page).and(page.locator(':focus')).waitFor()
  expect(await composerOf(page).inputValue()).toBe(HALF)

  await button(page, 'باز کردن در صفحهٔ کامل').click()
  // Nothing has been sent yet, so the address carries no conversation, and the draft has to be
  // kept without one.
  await expect.poll(() => addressOf(page)).toBe('/assistant')
  await expect.poll(() => composerOf(page).inputValue()).toBe(HALF)
  await page.goBack()
  await expect.poll(() => addressOf(page)).toBe('/tools')
  // A reload drops whatever the page held in memory; the draft must come from somewhere that lasts
  // longer.
  await page.reload()
  await openSidePanel(page)
  await expect.poll(() => composerOf(page).inputValue()).toBe(HALF)
})

test('a line that is gone for five seconds in the middle of an answer costs nothing, and nothing says it failed', async () => {
  const page = await panel.open('/assistant')
  // Both faults let four events through, so that the beginning of an answer is on screen before
  // the line goes.
  await panel.control.fault({ ...MESSAGES_REQUEST, do: 'cut-stream', afterEvents: 4 })
  const held = await panel.control.fault({ ...MESSAGES_REQUEST, do: 'hold-stream', afterEvents: 4 })
  await send(page, SENTENCES.weekSales)
  await page.locator('[data-slot=assistant-markdown]').waitFor()
  await page.context().setOffline(true)
  // Lifted only after the browser is offline, so that the rest of the answer is not released while
  // the page can still receive it.
  await held.clear()
  await page.getByText('در حال بررسی پاسخ…').waitFor()
  // No wait for anything: the length of the gap is the case.
  await page.waitForTimeout(5000)
  expect(await page.getByRole('alert').count()).toBe(0)
  await page.context().setOffline(false)
  await turnEnds(page)

  // Two bubbles are the question and its answer. Their texts are kept and compared after a reload,
  // when the thread is built anew: a lost ending or a doubled message would make the lists differ.
  const answered = await bubblesOf(page).allInnerTexts()
  expect([answered.length, await page.getByRole('alert').count()]).toEqual([2, 0])
  await page.reload()
  await expect.poll(() => bubblesOf(page).allInnerTexts()).toEqual(answered)
})

test('a message that failed waits in its own conversation, and is then answered once', async () => {
  const page = await panel.open('/tools')
  await openSidePanel(page)
  // Gives the conversation one answered question first, so that the failed message has a thread to
  // wait in.
  await ask(page, SENTENCES.today)
  await panel.control.fault({ ...MESSAGES_REQUEST, do: 'status', status: 503 })
  await send(page, SENTENCES.weekSales)
  const retry = button(page, 'ارسال دوباره')
  await retry.waitFor({ timeout: 20_000 })

  await button(page, 'گفت‌وگوها').click()
  await button(page, 'گفت‌وگوی تازه').click()
  // The new conversation must show no trace of the failure: no retry button, no text back in the
  // composer and no bubble.
  await retry.waitFor({ state: 'detached' })
  expect(await composerOf(page).inputValue()).toBe('')
  expect(await bubblesOf(page).allInnerTexts()).not.toContain(SENTENCES.weekSales)

  await button(page, 'گفت‌وگوها').click()
  // The conversation just left is expected at the top of the list; the thread compared below shows
  // that it was the right one.
  await sidePanelOf(page).getByRole('listitem').getByRole('button').first().click()
  await retry.click()
  await turnEnds(page)
  // Exactly four bubbles in this order. A question sent twice would add a fifth. The last answer
  // must hold a digit, Latin or Persian.
  const thread = [SENTENCES.today, expect.any(String), SENTENCES.weekSales, expect.stringMatching(/\d|[۰-۹]/)]
  await expect.poll(() => bubblesOf(page).allInnerTexts()).toEqual(thread)
})

test('a question waits for its answer across a reload, and is not there to be sent twice', async () => {
  const page = await panel.open('/assistant')
  await panel.control.run(setAssistantCommand, { nextTurn: 'stall' })
  // With no event let through, the page has nothing of the answer when it is reloaded.
  await panel.control.fault({ ...MESSAGES_REQUEST, do: 'hold-stream', afterEvents: 0 })
  await send(page, SENTENCES.weekSales)
  // The address must name the conversation before the reload, or the reload would open an empty
  // assistant.
  await expect.poll(() => addressOf(page)).toMatch(/^\/assistant\/./)
  await page.reload()
  await page.getByText('در حال بررسی پاسخ…').waitFor()
  // Moves the server's clock instead of waiting. After eleven minutes the stalled turn counts as
  // over, and the page has to stop waiting for it.
  await panel.control.advance(11 * MINUTE)
  await page.getByText('در حال بررسی پاسخ…').waitFor({ state: 'detached' })
  // Some closing text must stand under the question; its wording is left open.
  expect(await bubblesOf(page).allInnerTexts()).toEqual([SENTENCES.weekSales, expect.stringMatching(/\S/)])
  await expect.poll(() => composerOf(page).inputValue()).toBe('')
})

test('a question whose answer was stopped before its first word waits for none, also after a reload', async () => {
  const page = await panel.open('/assistant')
  await panel.control.run(setAssistantCommand, { modelDown: true })
  // Holding the stream before its first event makes sure that the stop comes before any word of an
  // answer.
  await panel.control.fault({ ...MESSAGES_REQUEST, do: 'hold-stream', afterEvents: 0 })
  await send(page, SENTENCES.weekSales)
  await button(page, 'توقف جواب').click()
  await turnEnds(page)
  await page.reload()
  // Reading all the texts does not wait, so the first bubble is awaited before the list is
  // compared.
  await bubblesOf(page).first().waitFor()
  expect(await bubblesOf(page).allInnerTexts()).toEqual([SENTENCES.weekSales])
})

test('a conversation that is deleted on the page is gone from the side panel too', async () => {
  const page = await panel.open('/tools')
  await openSidePanel(page)
  await ask(page, SENTENCES.weekSales)
  await button(page, 'باز کردن در صفحهٔ کامل').click()
  await expect.poll(() => addressOf(page)).toMatch(/^\/assistant\/./)
  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'گفت‌وگوها' }).click()
  // The first delete button belongs to an entry in the list. The one pressed next is the last on
  // the page, that of the confirmation, which stands later in the document.
  await page.getByRole('dialog').getByRole('button', { name: /^حذف/ }).first().click()
  await page.getByRole('button', { name: /^حذف/ }).last().click()
  await expect.poll(() => addressOf(page)).toBe('/assistant')

  await page.goto('/tools')
  await openSidePanel(page)
  await ask(page, SENTENCES.today)
  // If the side panel still held the deleted conversation, its messages would stand before these
  // two.
  expect(await bubblesOf(page).allInnerTexts()).toEqual([SENTENCES.today, expect.any(String)])
})

test('whoever goes on while the first message makes its conversation is not thrown back', async () => {
  const page = await panel.open('/assistant')
  // Holds the creation of the conversation, so that the user can leave while it is still under
  // way.
  const slow = await panel.control.fault({ method: 'POST', path: '/workspace/:id/agent/sessions', do: 'hold' })
  await composerOf(page).fill(SENTENCES.weekSales)
  await Promise.all([page.waitForRequest('**/agent/sessions'), button(page, 'ارسال پیام').click()])
  let letCodeThrough = () => {}
  const code = new Promise<void>((resolve) => {
    letCodeThrough = resolve
  })
  // Holds each script requested from here on until the promise is resolved. The settings page
  // can't be drawn without its code, so the address has already changed while the old page is
  // still standing.
  await page.route(/\.js$/, async (route) => {
    await code
    await route.continue()
  })
  await button(page, 'تنظیمات راهنما').click()
  await expect.poll(() => addressOf(page)).toBe('/settings/vorli')
  // The conversation comes into being and its message leaves inside that gap, when a late redirect
  // to the conversation would do its harm.
  await Promise.all([page.waitForRequest('**/messages'), slow.clear()])
  letCodeThrough()
  // The address is compared only once the settings page is drawn, so that a redirect has had its
  // chance to happen.
  await page.getByRole('meter').waitFor()
  expect(addressOf(page)).toBe('/settings/vorli')
})
