/*
 * Drives the gallery's back-action sample in a browser to pin down how going back treats open
 * layers and unsaved input. openForm starts each test: it opens the list, begins watching the
 * history and enters the form through a link, so the list lies right below the form. The tests
 * then go back in several ways and check the page, its input and the overlay entries in the
 * history. The storm at the end plays seeded random moves against its own model of the open
 * layers.
 */
import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { ANDROID, DESKTOP, type Device, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpGallery } from '../support/gallery'
import { watchHistory } from '../support/history'

const gallery = setUpGallery()

const question = (page: Page) => page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟')
const questionGone = (page: Page) => question(page).waitFor({ state: 'detached' })
const onList = (page: Page) => page.getByRole('link', { name: 'خدمت جدید' }).waitFor()
const pressPhoneBack = (page: Page) => page.keyboard.press('F2')

async function openForm(device?: Device) {
  const page = await gallery.open('back-action', device)
  const history = await watchHistory(page)
  await page.getByRole('link', { name: 'خدمت جدید' }).click()
  return { page, history }
}

describe.each([PHONE, DESKTOP])('unsaved input at $width px', (device) => {
  test.each(['browser', 'phone'])('a sheet asks at every back of the %s and keeps its input', async (source) => {
    const { page, history } = await openForm(device)
    const back = () => (source === 'browser' ? history.back() : pressPhoneBack(page))
    await button(page, 'یادداشت رزرو').click()
    await page.getByLabel('متن یادداشت').fill('ده دقیقه زودتر')
    await page.keyboard.press('Escape')
    expect(await question(page).count()).toBe(0)

    await back()
    await button(page, 'انصراف').click()
    await questionGone(page)
    await back()
    await question(page).waitFor()
    // A back while the question is open answers it with staying: the question goes, the sheet
    // remains, and the following back has to ask anew.
    await back()
    await questionGone(page)
    await back()
    await question(page).waitFor()
    expect(await page.getByLabel('متن یادداشت').inputValue()).toBe('ده دقیقه زودتر')

    await button(page, 'خروج بدون ذخیره').click()
    await page.getByLabel('متن یادداشت').waitFor({ state: 'detached' })
    // Discarding in the sheet closes just the sheet; the form is still the current page, and one
    // back from it reaches the list.
    expect(page.url()).toContain('&form')
    await history.back()
    await onList(page)
  })
})

describe('a page with unsaved input', () => {
  test.each(['browser', 'phone', 'header'])('asks at the back of the %s and leaves no dead entry', async (source) => {
    const { page, history } = await openForm()
    const back = () =>
      source === 'browser'
        ? history.back()
        : source === 'phone'
          ? pressPhoneBack(page)
          : button(page, 'صفحهٔ قبل').click()
    await page.getByLabel('نام خدمت').fill('کراتین')
    await back()
    await button(page, 'انصراف').click()
    await questionGone(page)
    expect(await page.getByLabel('نام خدمت').inputValue()).toBe('کراتین')

    await back()
    await button(page, 'خروج بدون ذخیره').click()
    await onList(page)
    // Forward brings the form back empty: the discarded name must not return, and since nothing is
    // unsaved the next back leaves without a question.
    await history.forward()
    expect(await page.getByLabel('نام خدمت').inputValue()).toBe('')
    await history.back()
    await onList(page)
  })

  test('lets its sheets answer first, and after discarding lies right under the next page', async () => {
    const { page, history } = await openForm()
    await page.getByLabel('نام خدمت').fill('کراتین')
    await button(page, 'یادداشت رزرو').click()
    // The sheet is the newest layer, so this back closes it and the page's own unsaved name raises
    // no question yet.
    await history.back()
    await page.getByRole('dialog').waitFor({ state: 'detached' })

    await button(page, 'رها کردن').click()
    await button(page, 'خروج بدون ذخیره').click()
    await onList(page)
    expect(await history.overlayEntries()).toBe(0)
    // Discarding has led on to a new list entry above the form, so the first back returns to the
    // form and the second to the earlier list.
    await history.back()
    await page.getByLabel('نام خدمت').waitFor()
    await history.back()
    await onList(page)
  })

  test('is left in good order on a phone so busy that a move takes long to be reported', async () => {
    const { page, history } = await openForm()
    await page.getByLabel('نام خدمت').fill('کراتین')
    await button(page, 'رها کردن').click()
    // Unsaved input holds one overlay entry and the open question a second; both must be gone
    // after discarding.
    expect(await history.overlayEntries()).toBe(2)
    await page.evaluate(`{
      const go = history.go
      history.go = (steps) => {
        for (const end = Date.now() + 450; Date.now() < end; );
        setTimeout(go, 0, steps)
      }
    }`)
    await button(page, 'خروج بدون ذخیره').click()
    await onList(page)
    expect(await history.overlayEntries()).toBe(0)
    expect(page.url()).toContain('&cancelled')
    await history.back()
    await page.getByLabel('نام خدمت').waitFor()
  })

  test('stops asking once the input is taken back', async () => {
    const { page, history } = await openForm()
    await page.getByLabel('نام خدمت').fill('کراتین')
    expect(await history.overlayEntries()).toBe(1)
    await page.getByLabel('نام خدمت').fill('')
    await history.back()
    await onList(page)
  })
})

/** The same numbers below a limit in every run. */
function seededRandom(seed: number) {
  // The product stays below 2^53, so the arithmetic is exact. A seed of 0 would yield zeros for
  // ever. Seed 1 starts at 7919, the first step gives 382258049, and with a limit of 13 the result
  // is 4.
  let state = seed * 7919
  return (limit: number) => {
    state = (state * 48271) % 2147483647
    return state % limit
  }
}

const OPENINGS = ['برگهٔ جدا', 'برگهٔ درونی', 'قدم', 'قدم', 'کار در جریان']
const MOVES = [...OPENINGS, 'بستن این', 'بستن همه', 'back', 'back', 'back', 'forward', 'phone back', 'Escape']

// Two seeds per device, numbered through: the phone gets 1 and 2, the desktop 3 and 4, Android 5
// and 6.
test.each([PHONE, DESKTOP, ANDROID].flatMap((device, index) => [1, 2].map((n) => ({ device, seed: index * 2 + n }))))(
  'in storm $seed every back closes exactly the newest layer, and the last one leaves the page',
  async ({ device, seed }) => {
    const { page, history } = await openForm(device)
    const random = seededRandom(seed)
    const layers: { id: number; busy: boolean }[] = []
    const made: string[] = []
    let openings = 0

    // Ids count the openings and are not reused, so a new layer is told from one closed before it;
    // with no layer open, id 0 stands for the page itself.
    const top = () => page.locator(`[data-layer="${layers.at(-1)?.id ?? 0}"]`)
    const make = async (move: string) => {
      made.push(move)
      if (move === 'forward') await history.forward()
      else if (['back', 'phone back', 'Escape'].includes(move)) {
        await (move === 'back' ? history.back() : move === 'Escape' ? page.keyboard.press(move) : pressPhoneBack(page))
        // A busy layer does not give way to back or Escape, so the model keeps it until one of the
        // two closing buttons is used.
        if (!layers.at(-1)?.busy) layers.pop()
      } else {
        // A real key counts as the user's doing; the made-up click does not wait for animations to end.
        await page.keyboard.press('Shift')
        await top().getByText(move, { exact: true }).dispatchEvent('click')
        if (OPENINGS.includes(move)) layers.push({ id: ++openings, busy: move === 'کار در جریان' })
        else layers.splice(move === 'بستن همه' ? 0 : -1)
      }
      const openLayers = () => page.locator('[data-open-layers]').getAttribute('data-open-layers')
      await expect.poll(openLayers, { message: made.join(', ') }).toBe(String(layers.length))
      await top().waitFor()
    }

    // An empty model forces an opening, as the other moves need a layer to act on; a back there
    // would leave the page.
    for (let turn = 0; turn < 20; turn++) await make(layers.length ? MOVES[random(MOVES.length)]! : 'برگهٔ جدا')
    while (layers.length > 0) await make(layers.at(-1)?.busy ? 'بستن این' : 'back')
    await history.back()
    await onList(page)
  },
)
