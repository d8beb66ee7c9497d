/*
 * Drives the forms the assistant shows in place of its composer, in a browser, by keys and by
 * taps. Each test opens a page, sends one scripted sentence and follows the form until it is put
 * off or its answers stand in the thread as a single message. The last two tests send the same
 * sentence under two browser identities, since the offer depends on where the page is open.
 */
import { expect, test } from 'vitest'
import { SENTENCES } from '@/server/assistant/sentences'
import { seriousFindings } from '../support/accessibility'
import { button } from '../support/controls'
import { setUpPanel } from '../support/panel'
import { ask, bubblesOf, composerOf, sidePanelOf } from './chat'

const panel = setUpPanel()
const IPHONE = 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5 like Mac OS X) AppleWebKit/605.1.15 (KHTML, like Gecko)'
/**
 * Both identities share the iPhone prefix and differ only in their tail, so a difference between
 * the last two tests comes from the browser and not from the device.
 */
const SAFARI = `${IPHONE} Version/17.5 Mobile/15E148 Safari/604.1`
const INSTAGRAM = `${IPHONE} Mobile/15E148 Instagram 330.0.0`

test('three questions are put off, taken up again, and answered by keys and taps in one message', async () => {
  const page = await panel.open('/assistant')
  // Waits for focus instead of reading it once, because focus moves only after the next question
  // is drawn.
  const focusRestsOn = (text: string) => page.locator('button:focus', { hasText: text }).waitFor()
  await ask(page, SENTENCES.questions)
  await button(page, 'رد شو، خودم می‌نویسم').click()
  await composerOf(page).and(page.locator(':focus')).waitFor()
  await button(page.locator('[data-slot=reply-dock]'), 'بازگشت').click()
  await focusRestsOn('۵۰ هزار تومان')
  expect(await composerOf(page).isVisible()).toBe(false)
  expect(await seriousFindings(page)).toEqual([])

  // Playwright's keyboard has no key for a Persian digit, so the event is dispatched on the
  // focused button. ۲ takes the second amount, ۱۰۰ هزار تومان, which is marked as current after
  // the step back.
  await page.locator(':focus').dispatchEvent('keydown', { key: '۲' })
  await focusRestsOn('برگرداندن مشتری‌های قدیمی')
  await page.keyboard.press('4')
  await button(page, 'سؤال قبلی').click()
  await focusRestsOn('۵۰ هزار تومان')
  expect(await button(page, '۱۰۰ هزار تومان').getAttribute('aria-current')).toBe('true')
  // Focus is on the first amount again; one step down and Enter choose the second once more.
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await focusRestsOn('برگرداندن مشتری‌های قدیمی')
  await page.keyboard.press('1')
  // The count of two is the 4 pressed before the step back plus the 1 pressed now, so going back
  // must not lose picks.
  await button(page, 'بعدی (۲)').waitFor()
  // Takes focus off the options, so that Enter has to move the form on instead of pressing an
  // option.
  await page.getByRole('heading', { name: 'کدام‌ها برایتان مهم است؟' }).click()
  await page.keyboard.press('Enter')

  await button(page, 'چیز دیگری…').click()
  await page.getByRole('textbox', { name: 'جواب خودتان' }).fill('۴۵ روز')
  await page.keyboard.press('Enter')
  await bubblesOf(page)
    .getByText('مبلغ: ۱۰۰ هزار تومان · هدف: برگرداندن مشتری‌های قدیمی، هدیهٔ تولد · مهلت: ۴۵ روز')
    .waitFor()
  await expect.poll(() => page.getByRole('checkbox', { name: /^تأیید جداگانه/ }).count(), { timeout: 20_000 }).toBe(2)
  // Only the form's own events are compared, in order. Putting it off and taking it up gives a
  // second dock_shown; moving between the questions adds nothing.
  const recorded = async () =>
    (await panel.control.events()).map(({ name }) => name).filter((name) => /^dock_/.test(name))
  await expect
    .poll(recorded, { timeout: 20_000 })
    .toEqual(['dock_shown', 'dock_skipped', 'dock_shown', 'dock_answered'])
})

test('in the side panel Escape closes the own answer, then puts the form off, and the panel stays', async () => {
  const page = await panel.open('/tools')
  await button(page, 'از راهنما بپرس').click()
  await ask(page, SENTENCES.questions)
  await button(page, 'چیز دیگری…').click()
  await page.keyboard.press('Escape')
  // The second Escape must not be pressed before the own answer has closed and focus is back on
  // its button, or it would not reach the form.
  await button(page, 'چیز دیگری…').and(page.locator(':focus')).waitFor()
  await page.keyboard.press('Escape')
  await button(sidePanelOf(page), 'بازگشت').waitFor()
  await composerOf(page).and(page.locator(':focus')).waitFor()
})

test('on an iPhone the device setup shows the way to the home screen, and reports what was done', async () => {
  const page = await panel.open('/assistant', { width: 390, userAgent: SAFARI })
  await ask(page, SENTENCES.deviceSetup)
  await page.getByText('Add to Home Screen').waitFor()
  // Notifications can't be turned on before the app is reported as installed.
  expect(await button(page, 'روشن کردن اعلان').isDisabled()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'نصب کردم').click()
  await button(page, 'ادامه').click()
  await bubblesOf(page).getByText('اپ نصب شد ✅ · اعلان‌ها: بعداً').waitFor()
})

test("in another app's browser the device setup offers no steps", async () => {
  const page = await panel.open('/assistant', { width: 390, userAgent: INSTAGRAM })
  await ask(page, SENTENCES.deviceSetup)
  const dock = page.getByRole('region', { name: /مرورگر اینستاگرام/ })
  await button(dock, 'ادامه').waitFor()
  // Counted inside the form's region, so the page's other buttons don't matter: going on is the
  // one thing left to do.
  expect(await dock.getByRole('button').count()).toBe(1)
  await button(dock, 'ادامه').click()
  await bubblesOf(page).getByText('اپ: روی این دستگاه نمی‌شه · اعلان‌ها: روی این دستگاه نمی‌شه').waitFor()
})
