/*
 * Tries the gallery's form controls as a user would: number and code fields, choices, selects and
 * comboboxes, on the page and in a sheet. The caret tests place it with putCaret, send keys and
 * read text and caret together through withCaret, so a wrong jump shows as well as a wrong value.
 * The list tests check what Escape, taps and typing act on, because a list inside a sheet must
 * close without taking the sheet along. Each test opens a page of its own, and later steps build
 * on what earlier ones left there.
 */
import type { Locator, Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { setUpGallery } from '../support/gallery'
import { swipe } from '../support/touch'

const gallery = setUpGallery()

/** The field's text with "|" at the caret. */
const withCaret = (field: Locator) =>
  field.evaluate(({ value, selectionStart }: HTMLInputElement) =>
    [value.slice(0, selectionStart!), value.slice(selectionStart!)].join('|'),
  )
/**
 * Places count the shown characters, separators included: in ۱,۲۵۰,۰۰۰ place 2 is right after the
 * first comma.
 */
const putCaret = (field: Locator, at: number) =>
  field.evaluate((input: HTMLInputElement, place) => input.setSelectionRange(place, place), at)
const focusedText = (page: Page) => page.evaluate(() => document.activeElement?.textContent)
const box = async (element: Locator) => (await element.boundingBox())!

describe('figures', () => {
  test.each([PHONE, DESKTOP])('a price is grouped, spelt out and completed at $width px', async (device) => {
    const page = await gallery.open('inputs', device)
    const price = page.getByLabel('قیمت')
    await price.pressSequentially('۱۲۵۰۰۰۰')
    expect(await withCaret(price)).toBe('۱,۲۵۰,۰۰۰|')
    await page.getByText('یک میلیون و دویست و پنجاه هزار تومان').waitFor()

    // The 9 goes in after the first digit and makes 19,250,000; the caret stays behind the new
    // digit though the text is grouped again.
    await putCaret(price, 1)
    await page.keyboard.type('۹')
    expect(await withCaret(price)).toBe('۱۹|,۲۵۰,۰۰۰')

    await price.clear()
    // A price of 5 is taken as unfinished, and the field offers 5,000. Enter on the offer fills it
    // in and returns the focus to the field, so the next 0 makes 50,000.
    await page.keyboard.type('۵')
    await page.getByText('۵ تومان؟ مبلغ کامل را بنویسید.').waitFor()
    await page.keyboard.press('Tab')
    expect(await focusedText(page)).toBe('۵٬۰۰۰ تومان')
    await page.keyboard.press('Enter')
    await page.keyboard.type('0')
    expect(await withCaret(price)).toBe('۵۰,۰۰۰|')
  })

  test('the caret stays put through letters, separators and zeros in a form field', async () => {
    const page = await gallery.open('inputs')
    const deposit = page.getByLabel('بیعانه', { exact: true })
    // Each row gives the amount, the caret's place, the key and the result. A refused letter
    // changes nothing; at a comma, Backspace and Delete only step over it; Backspace behind the 2
    // makes 150,000. A 0 in front is dropped, and taking the 1 from 1,050,000 leaves 050000, shown
    // as 50,000 with the caret at the start.
    for (const [text, at, key, after] of [
      ['1250000', 3, 'x', '۱,۲|۵۰,۰۰۰'],
      ['1250000', 3, 'Backspace', '۱|۵۰,۰۰۰'],
      ['1250000', 2, 'Backspace', '۱|,۲۵۰,۰۰۰'],
      ['1250000', 1, 'Delete', '۱,|۲۵۰,۰۰۰'],
      ['1250000', 0, '0', '|۱,۲۵۰,۰۰۰'],
      ['1050000', 1, 'Backspace', '|۵۰,۰۰۰'],
    ] as const) {
      await deposit.fill(text)
      await putCaret(deposit, at)
      await page.keyboard.press(key)
      expect(await withCaret(deposit), `${key} at ${at} of ${text}`).toBe(after)
    }
  })

  test('a number is corrected in the middle with Persian digits, and a refused key moves nothing', async () => {
    const page = await gallery.open('inputs')
    const phone = page.getByLabel('شمارهٔ موبایل')
    await phone.pressSequentially('۰۹۳۴۵')
    await putCaret(phone, 2)
    // A Persian 1, a letter and an Arabic 2: both digits go in after 09 as Latin ones, the letter
    // is dropped, and the caret ends behind the 2.
    await page.keyboard.type('۱ش٢')
    expect(await withCaret(phone)).toBe('0912|345')
  })

  test('text is not rewritten while the keyboard composes it', async () => {
    const page = await gallery.open('inputs', PHONE)
    const price = page.getByLabel('قیمت')
    await price.focus()
    // Ordinary key presses do not compose text, so the Chromium DevTools protocol feeds it in as
    // an input method would.
    const keyboard = await page.context().newCDPSession(page)
    for (const text of ['1', '12', '1250']) {
      await keyboard.send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length })
    }
    // While composing, the raw Latin text must stand, as rewriting it would disturb the input
    // method. The commit through insertText then brings the grouped Persian form.
    expect(await price.inputValue()).toBe('1250')
    await keyboard.send('Input.insertText', { text: '1250' })
    await expect.poll(() => withCaret(price)).toBe('۱,۲۵۰|')
  })

  test('the code takes every kind of digit, typed or pasted, and runs left to right', async () => {
    const page = await gallery.open('inputs')
    const code = page.getByLabel('کد ۶ رقمی')
    const slots = page.locator('[data-input-otp-container]', { has: code }).locator('[data-slot=input-otp-slot]')
    await code.pressSequentially('۱x٢3')
    expect(await code.inputValue()).toBe('123')
    expect((await slots.allTextContents()).join('')).toBe('۱۲۳')
    // The page runs right to left but the code does not: its first slot lies to the left of the
    // last.
    expect((await box(slots.first())).x).toBeLessThan((await box(slots.last())).x)

    await code.clear()
    await code.evaluate((input) => {
      const clipboardData = new DataTransfer()
      clipboardData.setData('text/plain', 'کد: ۴۸۲ ۱۹۰')
      // A scripted paste event inserts nothing by itself, so the value has to come from the page's
      // own handler, which picks six digits out of a text with a label and a space.
      input.dispatchEvent(new ClipboardEvent('paste', { clipboardData, bubbles: true, cancelable: true }))
    })
    await expect.poll(() => code.inputValue()).toBe('482190')
  })
})

test('an add-on focuses its field, a button inside it does not', async () => {
  const page = await gallery.open('inputs')
  await page.getByText('درصد', { exact: true }).click()
  await page.locator('[aria-label="درصد بیعانه"]:focus').waitFor()
  // The button sits inside an add-on, yet a click on it must leave the focus on the button and not
  // pass it to the field.
  await page.getByRole('button', { name: 'همه' }).click()
  expect(await focusedText(page)).toBe('همه')
})

describe('choices', () => {
  test('the left arrow goes forwards, over disabled tiles and round the end of a bar', async () => {
    const page = await gallery.open('choices')
    // In a right-to-left layout the next item lies to the left, so ArrowLeft moves forwards;
    // disabled tiles on the way are passed over.
    await page.getByRole('radio', { name: 'نقدی' }).press('ArrowLeft')
    await page.getByRole('radio', { name: 'کارتخوان', checked: true }).waitFor()

    await page.getByRole('radio', { name: 'روز', exact: true }).focus()
    for (const next of ['هفته', 'فهرست', 'روز']) {
      await page.keyboard.press('ArrowLeft')
      await expect.poll(() => focusedText(page)).toBe(next)
    }

    await page.getByRole('radio', { name: 'نیم ساعت' }).press('Tab')
    expect(await focusedText(page)).toBe('یک ساعت')
  })

  test('labels work their controls, and a switch that is on has its thumb at the left', async () => {
    const page = await gallery.open('choices', PHONE)
    const reminder = page.getByRole('switch', { name: 'یادآوری پیامکی' })
    // Measured from the switch's left edge: the offset goes from 4 to 24 px, so the tap moves the
    // thumb 20 px to the right.
    const thumbOffset = async () =>
      (await box(reminder.locator('[data-slot=switch-thumb]'))).x - (await box(reminder)).x
    expect(await thumbOffset()).toBe(4)
    await page.getByText('یادآوری پیامکی').tap()
    await expect.poll(thumbOffset).toBe(24)

    await page.getByText('همهٔ همکاران').tap()
    await page.getByRole('checkbox', { name: 'همهٔ همکاران', checked: true }).waitFor()
    const receipt = page.getByRole('checkbox', { name: 'رسید هم چاپ شود' })
    // The box itself is tapped first, then its label; a label that toggled twice would leave the
    // box checked.
    await receipt.tap()
    expect(await receipt.isChecked()).toBe(true)
    await page.getByText('رسید هم چاپ شود').tap()
    expect(await receipt.isChecked()).toBe(false)
  })
})

describe('lists', () => {
  test('a select is worked by keyboard, opens on its choice and is as wide as its trigger', async () => {
    const page = await gallery.open('selects')
    const duration = page.getByRole('combobox', { name: 'مدت خدمت' })
    await duration.press('Enter')
    await expect.poll(() => focusedText(page)).toBe('۴ ساعت')
    const list = page.locator('[data-slot=select-content]')
    await expect.poll(async () => Math.abs((await box(list)).width - (await box(duration)).width)).toBeLessThan(1)
    expect(await seriousFindings(page)).toEqual([])
    await page.keyboard.press('ArrowDown')
    await expect.poll(() => focusedText(page)).toBe('۴ ساعت و ۱۵ دقیقه')
    await page.keyboard.press('Enter')
    await page.locator('#duration:focus', { hasText: '۴ ساعت و ۱۵ دقیقه' }).waitFor()
  })

  test('a combobox filters, clears and keeps chips', async () => {
    const page = await gallery.open('selects')
    const customer = page.getByRole('combobox', { name: 'مشتری' })
    await customer.pressSequentially('شیم')
    await expect.poll(() => page.getByRole('option').allTextContents()).toEqual(['شیما کریمی'])
    // The open list hides the rest of the page from screen readers on purpose, and closes when the focus leaves.
    expect((await seriousFindings(page)).filter((finding) => !finding.startsWith('aria-hidden-focus'))).toEqual([])
    await page.keyboard.press('ArrowDown')
    await page.keyboard.press('Enter')
    await expect.poll(() => customer.inputValue()).toBe('شیما کریمی')
    const chevron = page.locator('[data-slot=input-group-button]').first()
    await chevron.waitFor({ state: 'hidden' })
    await page.getByRole('button', { name: 'پاک کردن' }).click()
    await chevron.waitFor()
    // Typed without clicking the field, so the focus has to be back in it after clearing.
    await page.keyboard.type('ژژ')
    await page.getByText('کسی با این نام پیدا نشد').waitFor()
    await page.keyboard.press('Escape')

    await page.getByRole('button', { name: 'حذف' }).first().click()
    await page.locator('#services').click()
    await page.getByRole('option', { name: 'براشینگ' }).click()
    await expect
      .poll(() => page.locator('[data-slot=combobox-chip]').allTextContents())
      .toEqual(['رنگ ریشه', 'براشینگ'])
  })

  test('in a sheet on a phone, lists scroll, choose and take Escape without closing the sheet', async () => {
    const page = await gallery.open('selects', PHONE)
    await page.getByRole('button', { name: 'نوبت جدید' }).tap()
    const sheet = page.locator('[role=dialog][data-open]')
    const list = page.getByRole('listbox')
    const duration = sheet.locator('#sheet-duration')
    const customer = sheet.locator('#sheet-customer')

    await duration.tap()
    await page.getByRole('option', { name: '۴۵ دقیقه', exact: true }).tap()
    await list.waitFor({ state: 'hidden' })
    expect(await duration.textContent()).toBe('۴۵ دقیقه')

    const scrolled = await page.evaluate(() => scrollY)
    await duration.tap()
    // hover waits until the list is visible and has stopped moving, so the scroll position is read
    // after the opening has settled.
    await list.hover()
    expect(await page.evaluate(() => scrollY), 'reopening leaves the page where it is').toBe(scrolled)
    // The list is scrolled down first, since a finger moving down by 260 px scrolls it back up,
    // and at the top nothing would change.
    await list.evaluate((element) => element.scrollTo(0, 500))
    const { x, y } = await box(list)
    await swipe(page, { x: x + 100, y: y + 40 }, { x: x + 100, y: y + 300 })
    await expect.poll(() => list.evaluate((element) => element.scrollTop)).toBeLessThan(500)
    await page.keyboard.press('Escape')
    await list.waitFor({ state: 'hidden' })

    await customer.tap()
    await list.waitFor()
    await page.keyboard.press('Escape')
    await list.waitFor({ state: 'hidden' })
    // Closing the list leaves the focus in the field, so typing goes on there and opens the list
    // again.
    await page.keyboard.type('نگار')
    await page.getByRole('option', { name: 'نگار احمدی' }).tap()
    await list.waitFor({ state: 'hidden' })
    expect(await customer.inputValue()).toBe('نگار احمدی')
    expect(await duration.textContent()).toBe('۴۵ دقیقه')

    await page.keyboard.press('Escape')
    await sheet.waitFor({ state: 'detached' })
  })

  test('on a phone a tap beside an open list closes the list alone', async () => {
    const page = await gallery.open('selects', PHONE)
    await page.getByRole('button', { name: 'نوبت جدید' }).tap()
    for (const field of ['#sheet-duration', '#sheet-customer']) {
      await page.locator(field).tap()
      await page.getByRole('listbox').waitFor()
      // A point near the top edge, outside the list: this tap may close the list only, so one open
      // sheet must remain.
      await page.touchscreen.tap(195, 20)
      await page.getByRole('listbox').waitFor({ state: 'hidden' })
      expect(await page.locator('[role=dialog][data-open]').count(), field).toBe(1)
    }
    // Elsewhere: in the same place it would be the second half of a double tap.
    await page.touchscreen.tap(60, 20)
    await page.getByRole('dialog').waitFor({ state: 'detached' })
  })
})
