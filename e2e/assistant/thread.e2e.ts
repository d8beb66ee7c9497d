/*
 * Exercises the message thread: how it scrolls while an answer grows, how touch, mouse and keys
 * reach the tapbacks, and what a rendered answer may contain. Most tests store a chat first and
 * open it with its text and fonts settled, so that later changes of position come from the test's
 * own steps. Where the growth of an answer matters, the page's fetch is replaced and the test
 * feeds the answer piece by piece, looking between the pieces. Reactions and deletions are also
 * read back from the store.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { setAssistantCommand } from '@/server/assistant/switches'
import { agentMessages, agentSessions } from '@/server/records/assistant'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf, type Visit } from '../support/panel'
import { dragFinger } from '../support/touch'
import { ask, bubblesOf, composerOf } from './chat'
import { smallTalk, storeChat } from './stored-chat'

const panel = setUpPanel()

const viewportOf = (page: Page) => page.getByRole('region', { name: 'پیام‌ها' })
const overlayOf = (page: Page) => page.getByRole('dialog', { name: 'واکنش به پاسخ راهنما' })
const scrollTopOf = (page: Page) => viewportOf(page).evaluate(({ scrollTop }) => Math.round(scrollTop))
/**
 * One pixel is allowed, since scrollTop can be fractional while the two heights are rounded.
 */
const isAtBottom = (page: Page) =>
  viewportOf(page).evaluate(({ scrollHeight, clientHeight, scrollTop }) => scrollHeight - clientHeight - scrollTop <= 1)
const focusedLabel = (page: Page) => page.evaluate(() => document.activeElement?.ariaLabel)
/**
 * The timeout is a later task than the animation callback, so the layout and resize observers of
 * that frame are done when this resolves.
 */
const nextFrame = (page: Page) =>
  page.evaluate(() => new Promise((done) => requestAnimationFrame(() => setTimeout(done))))

async function centreOf(element: Locator) {
  const { x, y, width, height } = (await element.boundingBox())!
  return { x: x + width / 2, y: y + height / 2 }
}

async function openChat(texts: string[], visit: Visit) {
  const chat = storeChat(panel.store, texts)
  const page = await panel.open(chat.address, visit)
  await page.locator('[data-slot=assistant-markdown]').last().waitFor()
  // A font that arrives late would change line heights and move the scroll position under the
  // test.
  await page.evaluate(() => document.fonts.ready)
  // Reads the store again on each call, so it can be polled until the last message has its
  // feedback.
  const storedFeedback = () => panel.store.list(agentMessages, { sessionId: chat.sessionId }).at(-1)?.feedback
  return { ...chat, page, storedFeedback }
}

/** Sends a question, and gives the page's function that streams a piece of its answer. */
async function askAndHold(page: Page) {
  const feed = await page.evaluateHandle(() => {
    // One stream serves one question, because a body can be read only once. It is never closed, so
    // the answer stays unfinished.
    const { readable, writable } = new TransformStream()
    const writer = writable.getWriter()
    const fetchFromServer = fetch
    window.fetch = async (address, init) =>
      String(address).endsWith('/messages')
        ? new Response(readable, { headers: { 'content-type': 'text/event-stream' } })
        : fetchFromServer(address, init)
    // A server-sent event ends at its blank line: the text "a" goes out as the line "event:
    // delta", a data line holding {"text":"a"}, and an empty line.
    return (text: string) =>
      writer.write(new TextEncoder().encode(`event: delta\ndata: ${JSON.stringify({ text })}\n\n`))
  })
  await composerOf(page).fill('بیشتر بگو')
  await button(page, 'ارسال پیام').click()
  return feed
}

/** Sends a question whose answer grows only when the test says so, by one paragraph a call. */
async function askHandFed(page: Page) {
  const feed = await askAndHold(page)
  let paragraphs = 0
  return async function grow() {
    const text = `بند ${++paragraphs} ${'ادامهٔ جواب '.repeat(12)}`
    await feed.evaluate((write, words) => write(words), `${text}\n\n`)
    await page.getByText(text).waitFor({ state: 'attached' })
    // Gives the scroller a frame to react, so that a check that it stayed put means something.
    await nextFrame(page)
  }
}

test('the thread follows a growing answer until the wheel or a key leaves it, and again after the jump', async () => {
  const { page } = await openChat(smallTalk(30), DESKTOP)
  await expect.poll(() => isAtBottom(page)).toBe(true)
  await viewportOf(page).hover()
  await page.mouse.wheel(0, -600)
  await expect.poll(() => isAtBottom(page)).toBe(false)

  // Sending comes back to the end.
  const grow = await askHandFed(page)
  await grow()
  await grow()
  await expect.poll(() => isAtBottom(page)).toBe(true)

  const ways = [
    () =>
      viewportOf(page)
        .hover()
        .then(() => page.mouse.wheel(0, -300)),
    () => viewportOf(page).press('PageUp'),
  ]
  for (const leave of ways) {
    await leave()
    await expect.poll(() => isAtBottom(page)).toBe(false)
    await grow()
    expect(await isAtBottom(page)).toBe(false)

    await button(page, 'رفتن به آخر گفت‌وگو').click()
    // The jump alone could reach the end; growing again shows that following has resumed.
    await grow()
    await expect.poll(() => isAtBottom(page)).toBe(true)
  }
})

test('the jump button stays away while the thread follows a line in every frame', async () => {
  const { page } = await openChat(smallTalk(30), PHONE)
  const feed = await askAndHold(page)
  // The loop runs inside the page, so the lines keep pace with the frames and no round trip to the
  // test falls between them.
  const blinks = await feed.evaluate(async (write) => {
    let changes = 0
    const jump = document.querySelector('[data-slot=message-scroller-button]')!
    new MutationObserver(() => changes++).observe(jump, { attributeFilter: ['data-active'] })
    for (let line = 0; line < 20; line++) {
      await write('یک خط دیگر\n\n')
      await new Promise((done) => requestAnimationFrame(() => setTimeout(done)))
    }
    return changes
  })
  expect([blinks, await isAtBottom(page)]).toEqual([0, true])
})

test('a photo is sent with a double click, which does not stop its answer', async () => {
  await panel.control.run(setAssistantCommand, { nextTurn: 'stall' })
  const { page } = await openChat(smallTalk(2), DESKTOP)
  await button(page, 'پیوست عکس فهرست قیمت').waitFor()
  const picker = page.locator('[data-slot=chat-composer] input[type=file]')
  // The name and type say PNG but the bytes do not, so the refusal comes from the contents; the
  // next file shows that the picker still works.
  await picker.setInputFiles({ name: 'prices.png', mimeType: 'image/png', buffer: Buffer.from('no picture') })
  await page.getByText('این عکس باز نشد؛ عکس دیگری انتخاب کنید.').waitFor()
  await picker.setInputFiles('public/icons/icon-512.png')
  await page.getByRole('img', { name: 'پیش‌نمایش عکس پیوست' }).waitFor()
  expect(await seriousFindings(page)).toEqual([])

  // By the second click the send button may have become the stop button; the stalled turn keeps
  // the answer open, so an unwanted stop would show.
  await button(page, 'ارسال پیام').dblclick()
  await page.getByRole('img', { name: 'عکس فهرست قیمت که فرستادید' }).waitFor()
  await page.locator('[aria-busy=true] [data-slot=assistant-markdown]').waitFor()
  await button(page, 'توقف جواب').waitFor()
})

test('a chip that is pressed by key hands its focus to the composer', async () => {
  const page = await panel.open('/assistant', DESKTOP)
  await button(page, SENTENCES.freeTomorrow).press('Enter')
  await bubblesOf(page).getByText(SENTENCES.freeTomorrow).waitFor()
  await expect.poll(() => focusedLabel(page)).toBe('پیام به راهنما')
})

test('the keyboard keeps the newest line in view, and a finger holds the thread still under a growing answer', async () => {
  const { page } = await openChat(smallTalk(30), PHONE)
  const grow = await askHandFed(page)
  await grow()
  // A shorter viewport plays the part of the on-screen keyboard.
  await page.setViewportSize({ width: 390, height: 500 })
  await expect.poll(() => isAtBottom(page)).toBe(true)

  // Less than the distance within which the thread counts as at its end.
  const from = await centreOf(viewportOf(page))
  const finger = await dragFinger(page, from, { ...from, y: from.y + 45 }, 2)
  // isAtBottom allows 1 pixel, so a drag of 45 already shows as having left the end.
  await expect.poll(() => isAtBottom(page)).toBe(false)
  await nextFrame(page)
  const heldAt = await scrollTopOf(page)
  await grow()
  await grow()
  expect(await scrollTopOf(page)).toBe(heldAt)

  await finger.lift()
  await grow()
  // Lifting the finger neither resumes the following nor counts as a long press.
  expect([await isAtBottom(page), await overlayOf(page).count()]).toEqual([false, 0])
})

test('the messages stand still when the chips under them go', async () => {
  const { page } = await openChat(smallTalk(30), DESKTOP)
  await ask(page, 'فردا کدام ساعت‌ها خالی است؟')
  const chips = page.getByRole('group', { name: 'پیشنهادها' })
  await chips.waitFor()
  await nextFrame(page)
  const before = await bubblesOf(page).last().boundingBox()

  await composerOf(page).fill('و')
  await chips.waitFor({ state: 'detached' })
  await nextFrame(page)
  expect(await bubblesOf(page).last().boundingBox()).toEqual(before)
})

test('a long press opens the tapbacks without following the link under the finger, and back closes them', async () => {
  const { page, address, storedFeedback } = await openChat(smallTalk(2), PHONE)
  const history = await watchHistory(page)
  const link = await centreOf(bubblesOf(page).getByRole('link'))
  async function longPress() {
    // Start and end are the same point, so the finger stays still; it lifts only when the overlay
    // is up, the moment at which the link could be followed.
    const finger = await dragFinger(page, link, link, 0)
    await overlayOf(page).waitFor()
    await finger.lift()
    expect([await history.overlayEntries(), addressOf(page)]).toEqual([1, address])
  }

  await longPress()
  await history.back()
  await overlayOf(page).waitFor({ state: 'detached' })

  await longPress()
  await button(page, 'نپسندیدم').tap()
  const reasons = page.getByRole('dialog', { name: 'چه چیزی درست نبود؟' })
  await reasons.getByLabel('توضیح (اختیاری)').fill(' یک نوبت جا افتاده ')
  await button(reasons, 'ثبت نظر').tap()
  // The note is stored without its outer spaces, and the reason is "other" when none was picked.
  await expect.poll(storedFeedback).toMatchObject({ reaction: '👎', reason: 'other', note: 'یک نوبت جا افتاده' })
  await page.getByRole('img', { name: 'واکنش شما: نپسندیدم' }).waitFor()
  expect([await history.overlayEntries(), addressOf(page)]).toEqual([0, address])
})

test('the tapbacks answer to keys, with the arrows turned round, and a right click copies the source', async () => {
  const texts = smallTalk(2)
  const { page, storedFeedback } = await openChat(texts, DESKTOP)
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  // A null label stands for a focused element without an aria-label.
  async function press(key: string, focused: string | null) {
    await page.keyboard.press(key)
    await expect.poll(() => focusedLabel(page)).toBe(focused)
  }

  await button(page, 'واکنش به پاسخ راهنما').focus()
  await press('Enter', 'پسندیدم')
  // The row runs right to left: from پسندیدم, ArrowLeft leads to عالی بود and ArrowRight goes the
  // other way.
  await press('ArrowRight', 'منظورم را نفهمید')
  await press('Tab', null)
  await press('Tab', 'پسندیدم')
  await press('ArrowLeft', 'عالی بود')
  await press('Enter', 'واکنش به پاسخ راهنما')
  await expect.poll(storedFeedback).toMatchObject({ reaction: '❤️' })
  // Opening again starts at the stored reaction, not at پسندیدم as before.
  await press('Enter', 'عالی بود')
  await press('Escape', 'واکنش به پاسخ راهنما')
  await overlayOf(page).waitFor({ state: 'detached' })

  await bubblesOf(page).last().click({ button: 'right' })
  await page.getByRole('menuitem', { name: 'کپی متن' }).click()
  await expect.poll(() => toastsOf(page)).toEqual(['متن کپی شد'])
  // The copy is the Markdown source, with its asterisks and link address, not the text as shown.
  expect(await page.evaluate(() => navigator.clipboard.readText())).toBe(texts[1])
})

test('a hostile note in an answer loads nothing, runs nothing and widens nothing', async () => {
  // Raw HTML comes first, then an image and links to a script, to a host without a scheme, and to
  // a slash with a backslash, which browsers read as the same. Unbroken text and a table of 30
  // columns test the width, and one ordinary link ends the note.
  const note = [
    '<img src="https://evil.test/a" onerror="throw 1"><script>throw 2</script><form><input name="pin"></form>',
    '![پیکسل](https://evil.test/b) [یک](javascript:throw%203) [دو](//evil.test) [سه](/\\evil.test)',
    `${'پ'.repeat(400)}\n\n\`\`\`\n${'x'.repeat(400)}\n\`\`\``,
    `|${'ستون|'.repeat(30)}\n|${'-|'.repeat(30)}\n|${'۱|'.repeat(30)}`,
    '[صفحه](https://salon.test/p)',
  ].join('\n\n')
  // The earlier answer is nested 2000 quotes deep, and the thread must still get as far as the
  // last one.
  const { address } = storeChat(panel.store, ['یادداشت؟', `${'> '.repeat(2000)}ته`, 'و بعدی؟', note])
  const page = await panel.newTab(PHONE)
  const hosts = new Set<string>()
  // Listens before the first load, so requests made while the page opens are counted too.
  page.on('request', (request) => hosts.add(new URL(request.url()).hostname))
  await page.goto(address)
  const answer = bubblesOf(page).last()
  await answer.getByRole('table').waitFor()

  expect(await answer.locator('img, script, form, input').count()).toBe(0)
  // An anchor turned into a string gives its resolved address, so a link that looks relative but
  // leads to another host does not pass.
  const links = await answer.locator('a:not([target=_blank])').evaluateAll((all) => all.map((a) => `${a}`))
  expect(links.filter((href) => !href.startsWith(`${panel.origin}/`))).toEqual([])
  expect([...hosts]).not.toContain('evil.test')
  // Zero means that wide content wraps or scrolls within its own box, and the thread itself does
  // not scroll sideways.
  expect(await viewportOf(page).evaluate(({ scrollWidth, clientWidth }) => scrollWidth - clientWidth)).toBe(0)
  expect(await seriousFindings(page)).toEqual([])
})

test('a conversation is renamed and deleted in steps of the list, and deleting the open one starts anew', async () => {
  const { page, sessionId } = await openChat(smallTalk(2), PHONE)
  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'گفت‌وگوها' }).click()
  await button(page, 'تغییر عنوان گفت‌وگوی قدیمی').click()
  await page.getByRole('textbox', { name: 'عنوان' }).fill('نوبت‌های امروز')
  await page.keyboard.press('Enter')

  // The button carries the new title, so finding it proves the rename.
  await button(page, 'حذف نوبت‌های امروز').click()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'حذف گفت‌وگو').click()
  await expect.poll(() => addressOf(page)).toBe('/assistant')
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(panel.store.get(agentSessions, sessionId)).toBeUndefined()
})
