/*
 * Tests the assistant's conversation in a real browser: streaming, broken and stopped answers, a
 * used-up quota, the history, drafts in the address and the phone's keyboard. Faults hold or cut
 * the answer's stream after a number of events, and `setAssistantCommand` tells the server how the
 * next turn should go. Both must be in place before the message is sent. The helpers from `./chat`
 * then send it and wait for the end of the turn.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { setAssistantCommand } from '@/server/assistant/switches'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel } from '../support/panel'
import { ask, bubblesOf, composerOf, MESSAGES_REQUEST, send, turnEnds } from './chat'

const panel = setUpPanel()
const FREE_HOURS = 'فردا کدام ساعت‌ها خالی است؟'
const SALES = 'فروش این هفته چقدر بود؟'
const STORED_CHAT = /^\/assistant\/[\w-]+$/

/**
 * Returns the fault, whose `clear` lets the stream go on; a test can look at a half-written answer
 * until then.
 */
const holdAnswer = (afterEvents: number) => panel.control.fault({ ...MESSAGES_REQUEST, do: 'hold-stream', afterEvents })
const cutAnswer = () => panel.control.fault({ ...MESSAGES_REQUEST, do: 'cut-stream', afterEvents: 3 })
const firstWords = (page: Page) => page.locator('[data-slot=assistant-markdown]').first().waitFor()

/** A test's tab always calls itself online, so the browser's word is given by hand. */
async function setOnline(page: Page, isOnline: boolean) {
  await page.evaluate((value) => void Object.defineProperty(navigator, 'onLine', { value }), isOnline)
  await page.context().setOffline(!isOnline)
  await page.evaluate((type) => dispatchEvent(new Event(type)), isOnline ? 'online' : 'offline')
}

test.each([DESKTOP, PHONE])('at $width px the first answer grows on while the address takes its id', async (device) => {
  const page = await panel.open('/tools', device)
  // A second page load, so that `/tools` lies one step back in the history for the end of this
  // test.
  await page.goto('/assistant')
  const held = await holdAnswer(4)
  await button(page, FREE_HOURS).click()
  await firstWords(page)
  await expect.poll(() => addressOf(page)).toMatch(STORED_CHAT)
  // Handles stay with the nodes of this moment, whereas a locator would search again and accept
  // new ones. `isConnected` below thus shows whether the question and the answer were drawn anew
  // when the address changed.
  const liveBubbles = await bubblesOf(page).elementHandles()
  const beginning = await bubblesOf(page).last().innerText()

  await held.clear()
  await turnEnds(page)
  await page.getByText('تقویم بررسی شد').waitFor()
  expect((await bubblesOf(page).last().innerText()).length).toBeGreaterThan(beginning.length)
  const stillDrawn = await Promise.all(liveBubbles.map((bubble) => bubble.evaluate((node) => node.isConnected)))
  expect(stillDrawn).toEqual([true, true])
  expect(await seriousFindings(page)).toEqual([])

  // One step back reaches `/tools`, so the address with the id has replaced `/assistant` and not
  // been added after it.
  await page.goBack()
  expect(addressOf(page)).toBe('/tools')
})

test('after a broken stream the stored answer is found, and question and answer stand once', async () => {
  const page = await panel.open('/assistant')
  await cutAnswer()
  // The hold keeps the stream open until the slow read below is in place. Without it the stored
  // answer could arrive before the text about checking is seen.
  const held = await holdAnswer(3)
  await send(page, FREE_HOURS)
  const slowRead = await panel.control.fault({
    method: 'GET',
    path: '/workspace/:id/agent/sessions/:session',
    do: 'hold',
    times: 'always',
  })
  await held.clear()
  await page.getByText('در حال بررسی پاسخ…').waitFor()
  await slowRead.clear()
  await turnEnds(page)

  const recovered = await bubblesOf(page).allInnerTexts()
  expect(recovered).toEqual([FREE_HOURS, expect.any(String)])
  // After the reload the texts come from the server alone, so equality shows that what was
  // recovered is what is stored, with neither bubble doubled.
  await page.reload()
  await expect.poll(() => bubblesOf(page).allInnerTexts()).toEqual(recovered)
})

test('offline in the middle of an answer: it says so, looks again when back, and the retry is the same message', async () => {
  const page = await panel.open('/assistant')
  // Collects the key of each message request, in order, to compare the first sending with the
  // retry.
  const keys: unknown[] = []
  page.on(
    'request',
    (request) => request.url().endsWith('/messages') && keys.push(request.headers()['idempotency-key']),
  )
  await panel.control.run(setAssistantCommand, { nextTurn: 'error' })
  await cutAnswer()
  const held = await holdAnswer(3)
  await send(page, FREE_HOURS)
  await firstWords(page)
  await setOnline(page, false)
  await held.clear()
  await page.getByRole('alert').getByText('اینترنت قطع است و جواب کامل نیامد. درخواستی کم نشد.').waitFor()

  await setOnline(page, true)
  await page.getByRole('alert').getByText('دوباره وصل شدیم. جواب قبلی نیمه ماند و از سهمیه‌تان کم نشد.').waitFor()
  await button(page, 'ارسال دوباره').click()
  // Waits for `attached` because the button only has to exist, whether or not it is visible.
  await page.getByRole('button', { name: 'واکنش به پاسخ راهنما' }).waitFor({ state: 'attached' })
  expect(await bubblesOf(page).allInnerTexts()).toEqual([FREE_HOURS, expect.any(String)])
  // Exactly two requests with one key: the retry repeats the first message and does not count as a
  // new one.
  expect(keys).toEqual([expect.any(String), keys[0]])
})

test('a stopped answer keeps its words, without a word about the connection', async () => {
  const page = await panel.open('/assistant')
  // A turn that stalls stays open, so there is time to press stop while words are already there.
  await panel.control.run(setAssistantCommand, { nextTurn: 'stall' })
  await send(page, FREE_HOURS)
  await firstWords(page)
  await button(page, 'توقف جواب').click()
  await turnEnds(page)
  // The question and the unfinished answer remain, and no button offers to send again, since the
  // user ended the turn.
  expect([await bubblesOf(page).count(), await button(page, 'ارسال دوباره').count()]).toEqual([2, 0])
})

test('with the requests used up, text and photo return to the composer under a notice that can be closed', async () => {
  const page = await panel.open('/assistant', PHONE)
  // Leaves one question and one answer in the thread. The count of 2 further down therefore means
  // that the refused message added no bubble.
  await ask(page, SALES)
  await panel.control.run(setAssistantCommand, { requestsLeft: 0, purchasedRequests: 0 })
  // A screenshot of the page serves as the photo, which gives a real PNG without a file kept for
  // it.
  await page
    .locator('[data-slot=chat-composer] input[type=file]')
    .setInputFiles({ name: 'prices.png', mimeType: 'image/png', buffer: await page.screenshot() })
  const photo = page.getByAltText('پیش‌نمایش عکس پیوست')
  await photo.waitFor()
  await send(page, FREE_HOURS)

  const notice = page
    .locator('[data-slot=chat-thread]')
    .getByRole('status')
    .filter({ hasText: 'درخواست‌های این ماه تمام شد.' })
  await notice.waitFor()
  // The preview has to be there again after the refusal, together with the text.
  await photo.waitFor()
  expect([await composerOf(page).inputValue(), await bubblesOf(page).count()]).toEqual([FREE_HOURS, 2])
  await button(notice, 'بستن').click()
  await notice.waitFor({ state: 'detached' })
})

test('on a phone a conversation picked from the list is one step in the history', async () => {
  const page = await panel.open('/assistant', PHONE)
  const history = await watchHistory(page)
  await ask(page, SALES)
  // Remembers the address of the first conversation, to know it again when it is picked from the
  // list.
  const first = addressOf(page)
  await button(page, 'گفت‌وگوی تازه').click()
  await expect.poll(() => addressOf(page)).toBe('/assistant')
  await ask(page, FREE_HOURS)

  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'گفت‌وگوها' }).click()
  // The pattern matches the first words of the question, so the entry is found whatever follows
  // them.
  await button(page.getByRole('dialog'), /^فروش این هفته/).click()
  await expect.poll(() => addressOf(page)).toBe(first)
  await bubblesOf(page).getByText(SALES).waitFor()
  // A single step back must show the second conversation; an extra entry from the menu or the
  // dialog would stop it short.
  await history.back()
  await bubblesOf(page).getByText(FREE_HOURS).waitFor()
})

test('a draft and the start of the setup are taken out of the address, and acted on once', async () => {
  const page = await panel.open('/assistant?draft=%D8%B3%D9%84%D8%A7%D9%85&from=home')
  await expect.poll(() => composerOf(page).inputValue()).toBe('سلام')
  // Only the draft is taken out; `from` belongs to someone else and stays.
  await expect.poll(() => addressOf(page)).toBe('/assistant?from=home')

  await page.goto('/assistant?setup=1')
  await expect.poll(() => addressOf(page)).toMatch(STORED_CHAT)
  await turnEnds(page)
  // The opening message stands once, although the address changed while the setup was starting.
  expect(await bubblesOf(page).getByText('می‌خواهم مجموعه‌ام را با راهنما راه بیندازم.').count()).toBe(1)
})

test('the composer stays above a keyboard that covers the page without shrinking it', async () => {
  const page = await panel.open('/assistant', PHONE)
  await ask(page, FREE_HOURS)
  const lowerEdge = () => composerOf(page).evaluate((field) => field.getBoundingClientRect().bottom)
  const leaveVisible = (height: number) =>
    page.evaluate((value) => {
      // Only the visual viewport gets smaller and `innerHeight` keeps its value, as with a
      // keyboard laid over the page. Replacing the property fires nothing, so the `resize` event
      // is sent by hand.
      Object.defineProperty(visualViewport, 'height', { value, configurable: true })
      visualViewport?.dispatchEvent(new Event('resize'))
    }, height)
  const atRest = await lowerEdge()

  await leaveVisible(420)
  await expect.poll(lowerEdge).toBeLessThan(420)
  // Giving back the full height must return the composer to exactly where it stood, with no gap
  // left behind.
  await leaveVisible(await page.evaluate(() => innerHeight))
  await expect.poll(lowerEdge).toBe(atRest)
})
