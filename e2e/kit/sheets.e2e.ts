/*
 * Drives the gallery's sheets, confirmation steps, menus, toasts and command menu in a browser, at
 * phone and desktop sizes. Many tests start from `openSheet`, which visits one section, goes on to
 * a second and opens the edit sheet there, so that the browser history has a page to fall back to.
 * The history watcher it returns counts the entries that overlays hold and goes back through them.
 * Trial clicks stand between opening and acting, since they wait for an element to come to rest
 * without pressing it.
 */
import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, type Device, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpGallery } from '../support/gallery'
import { watchHistory } from '../support/history'
import { swipe } from '../support/touch'

const gallery = setUpGallery()

const heading = (page: Page, name: string) => page.getByRole('dialog').getByRole('heading', { name })
const focused = (page: Page) => page.evaluate(() => document.activeElement?.textContent)
/**
 * Waits until the element has left the document, not merely until it is hidden, and passes at once
 * when there is none.
 */
const noSheet = (page: Page) => page.locator('[role=dialog]').waitFor({ state: 'detached' })
/**
 * The count is read once, without waiting, so call it when the page has settled. Exactly 1 also
 * rules out a second open dialog on top of the first.
 */
const stillOpen = async (page: Page) => expect(await page.locator('[role=dialog][data-open]').count()).toBe(1)

/** The edit sheet, open and at rest, on a page that has another before it. */
async function openSheet(device: Device) {
  const page = await gallery.open('setup', device)
  // This second visit puts the `setup` section one entry back, which is where `leavesPage` expects
  // to land.
  await page.goto('/gallery/?section=overlays')
  const history = await watchHistory(page)
  await button(page, 'ویرایش نوبت').click()
  // A trial click checks that the button is visible, still and not covered, then stops short of
  // pressing it. It returns only when the sheet no longer moves.
  await button(page, 'ثبت نوبت').click({ trial: true })
  return { page, history }
}

/**
 * Goes back exactly once. An overlay entry left over in the history would use up that step, the
 * address would still name the overlays section, and the expectation would fail.
 */
async function leavesPage(page: Page) {
  await page.goBack()
  expect(page.url()).toContain('section=setup')
}

describe.each([PHONE, DESKTOP])('at $width px', (device) => {
  test('back closes the confirmation, then the sheet, then leaves the page', async () => {
    const { page, history } = await openSheet(device)
    await button(page, 'حذف نوبت').click()
    await heading(page, 'این نوبت حذف شود؟').waitFor()
    // The confirmation takes the place of the form inside the sheet, so the note field must be out
    // of sight while the question shows.
    expect(await page.getByLabel('یادداشت').isVisible()).toBe(false)

    await history.back()
    await heading(page, 'ویرایش نوبت').waitFor()
    await history.back()
    await noSheet(page)
    await leavesPage(page)
  })

  test('after a confirmation that closes everything, one back leaves the page', async () => {
    const { page, history } = await openSheet(device)
    await button(page, 'حذف نوبت').click()
    // One entry belongs to the sheet and one to its confirmation. Confirming closes both, so both
    // entries have to go, or the single back below would not reach the other page.
    expect(await history.overlayEntries()).toBe(2)
    await button(page, 'حذف شود').click()
    expect(await history.overlayEntries()).toBe(0)
    await leavesPage(page)
  })

  test('the keyboard stays in the sheet; Escape closes the list, the step, the sheet, and the focus follows', async () => {
    const page = await gallery.open('overlays', device)
    await button(page, 'ویرایش نوبت').press('Enter')
    await expect.poll(() => page.evaluate(() => document.activeElement?.role)).toBe('dialog')
    // After each Tab some focused element must exist inside the dialog; if the focus got out, the
    // wait would time out.
    for (let tab = 0; tab < 9; tab++) {
      await page.keyboard.press('Tab')
      await page.locator('[role=dialog] :focus').waitFor()
    }

    await button(page, 'سه‌شنبه ۲۵ آذر').press('Enter')
    await expect.poll(() => focused(page)).toBe('انتخاب تاریخ')
    await page.getByRole('combobox', { name: 'ماه' }).press('Enter')
    await page.locator('[role=option]:focus').waitFor()

    // Three layers are open here: the option list, the date step and the sheet. Each Escape may
    // close only the topmost, so the step's heading is checked after the first and the sheet after
    // the second.
    await page.keyboard.press('Escape')
    await page.getByRole('option', { name: 'دی', exact: true }).waitFor({ state: 'hidden' })
    expect(await heading(page, 'انتخاب تاریخ').isVisible()).toBe(true)
    await page.keyboard.press('Escape')
    // Leaving the step gives the focus back to the date button that opened it, as closing the
    // sheet later does for its own button.
    await expect.poll(() => focused(page)).toBe('سه‌شنبه ۲۵ آذر')
    await stillOpen(page)
    await page.keyboard.press('Escape')
    await noSheet(page)
    await expect.poll(() => focused(page)).toBe('ویرایش نوبت')
  })

  test('a toast over a sheet can be answered and leaves it open; a press beside the sheet closes it', async () => {
    const { page } = await openSheet(device)
    await button(page, 'ثبت نوبت').click()
    await button(page, 'برگرداندن').click()
    await page.getByText('نوبت برگشت.').waitFor()
    await stillOpen(page)

    await button(page, 'سه‌شنبه ۲۵ آذر').press('Enter')
    // The same point is pressed twice. While the date step shows, the press must not close the
    // sheet; once the step has been left, it must.
    await page.mouse.click(20, 20)
    await stillOpen(page)
    await button(page, 'بازگشت').press('Enter')
    await page.mouse.click(20, 20)
    await noSheet(page)
  })

  test('crossing 768 px keeps what was typed; the next opening takes the other form', async () => {
    const { page } = await openSheet(device)
    const [before, after] = device === PHONE ? ['drawer', 'dialog'] : ['dialog', 'drawer']
    await page.getByLabel('یادداشت').fill('حساسیت به آمونیاک')
    // Both widths lie right at the border. A phone grows to 768 and keeps its drawer, a desktop
    // shrinks to 767 and keeps its dialog, because the form is chosen when the sheet opens; only
    // the next opening gives the other one.
    await page.setViewportSize({ width: device === PHONE ? 768 : 767, height: 700 })
    await button(page, 'ثبت نوبت').click({ trial: true })
    expect(await page.getByLabel('یادداشت').inputValue()).toBe('حساسیت به آمونیاک')
    expect(await page.getByRole('dialog').getAttribute('data-slot')).toBe(`${before}-content`)

    await button(page, 'بستن').click()
    await noSheet(page)
    await button(page, 'ویرایش نوبت').click()
    expect(await page.getByRole('dialog').getAttribute('data-slot')).toBe(`${after}-content`)
  })

  test('what is open is accessible', async () => {
    // The phone run takes the dark theme and the desktop run the light one, so both themes are
    // covered without more runs.
    const page = await gallery.open('overlays', { ...device, theme: device === PHONE ? 'dark' : 'light' })
    for (const name of ['ویرایش نوبت', 'کارهای نوبت', 'قوانین رزرو', 'بیعانه چیست؟', 'بیشتر', 'جست‌وجوی سریع']) {
      await button(page, name).click()
      const overlay = page.locator('[role=dialog], [role=menu]')
      await overlay.click({ trial: true })
      expect(await seriousFindings(page), name).toEqual([])
      await page.keyboard.press('Escape')
      // The next button can be pressed only when the overlay before it is gone from the page.
      await overlay.waitFor({ state: 'detached' })
    }
  })
})

test('the second half of a double tap leaves the sheet open that the first has opened', async () => {
  const page = await gallery.open('overlays', PHONE)
  // The place is measured once, before the sheet exists. The second tap therefore hits the same
  // point of the screen, whatever lies there by then, where a locator would look for the button
  // again and wait.
  const { x, y } = (await button(page, 'ویرایش نوبت').boundingBox())!
  await page.touchscreen.tap(x + 20, y + 20)
  await page.touchscreen.tap(x + 20, y + 20)
  await button(page, 'ثبت نوبت').click({ trial: true })
  await stillOpen(page)
})

test('a swipe down closes a sheet, but not one that shows a step', async () => {
  const { page, history } = await openSheet(PHONE)
  const swipeDown = async () => {
    const handle = page.locator('[data-slot=drawer-handle]')
    // The handle has to be at rest before it is measured; read while the sheet still slides in,
    // `y` would make the swipe start beside it.
    await handle.hover({ trial: true })
    const { y } = (await handle.boundingBox())!
    await swipe(page, { x: 195, y }, { x: 195, y: 840 })
  }
  await button(page, 'حذف نوبت').click()
  await swipeDown()
  await stillOpen(page)
  // Leaving the step makes the sheet answer to the same swipe that it has just ignored.
  await button(page, 'انصراف').click()
  await swipeDown()
  await noSheet(page)
  expect(await history.overlayEntries()).toBe(0)
})

test('a sheet rises above a keyboard that covers the page and keeps the focused field in view', async () => {
  const { page } = await openSheet(PHONE)
  const cover = (covered: number) =>
    page.evaluate((covered) => {
      // No real keyboard appears in the test, so the visual viewport's height is overridden and
      // its resize event sent by hand. The property must be configurable because every call,
      // including each round of the poll, defines it again.
      Object.defineProperty(visualViewport, 'height', { value: innerHeight - covered, configurable: true })
      visualViewport!.dispatchEvent(new Event('resize'))
      const { top, bottom } = document.querySelector('[role=dialog]')!.getBoundingClientRect()
      const field = document.activeElement!.getBoundingClientRect()
      // A hit test at the middle of the field: it finds the field only if nothing covers it and it
      // has not been scrolled out of the sheet.
      const isFieldSeen = document.elementFromPoint(195, field.top + field.height / 2) === document.activeElement
      return { lift: Math.round(innerHeight - bottom), fits: top >= 0, isFieldSeen }
    }, covered)
  await page.getByLabel('یادداشت').focus()
  // 60 px covered is too little to lift the sheet, so its bottom stays at the page's edge. 460 px
  // lifts it by exactly 460, with its top still on the screen. The second reading is not polled,
  // so the sheet must already have moved when the resize event has been handled.
  await expect.poll(() => cover(60)).toEqual({ lift: 0, fits: true, isFieldSeen: true })
  expect(await cover(460)).toEqual({ lift: 460, fits: true, isFieldSeen: true })
})

test('a chosen action opens its sheet after the action sheet has gone, and one back closes it', async () => {
  const page = await gallery.open('overlays', PHONE)
  const history = await watchHistory(page)
  await button(page, 'کارهای نوبت').click()
  await button(page, 'ویرایش').click()
  await heading(page, 'ویرایش نوبت').waitFor()
  // The action sheet must leave no entry of its own: with 1 in all, a single back is enough to
  // close the edit sheet.
  expect(await history.overlayEntries()).toBe(1)
  await history.back()
  await noSheet(page)
})

test('a sheet opened from a menu takes the focus and gives it back to the menu button', async () => {
  const page = await gallery.open('overlays')
  await button(page, 'بیشتر').click()
  await page.getByRole('menuitem', { name: 'ویرایش' }).click()
  // The menu has to be gone first, since a closing menu also moves the focus; the sheet must hold
  // it afterwards.
  await page.locator('[role=menu]').waitFor({ state: 'detached' })
  await page.locator('[role=dialog]:focus').waitFor()
  await page.keyboard.press('Escape')
  await expect.poll(() => focused(page)).toBe('بیشتر')
})

test('a reload on an open sheet leaves no entry behind', async () => {
  const { page, history } = await openSheet(DESKTOP)
  expect(await history.overlayEntries()).toBe(1)
  await page.reload()
  // A browser keeps `history.state` over a reload, so the entry still names the sheet until the
  // page clears it. Going back before that would test the wrong state.
  await page.waitForFunction('!history.state.drawerId')
  await leavesPage(page)
})

test.each([PHONE, DESKTOP])(
  'at $width px the focus stays in a sheet whose buttons wait for their action',
  async (device) => {
    const page = await gallery.open('overlays', device)
    await button(page, 'ارسال یادآوری').press('Enter')
    await button(page, 'بفرست').click({ trial: true })
    await page.clock.install({ time: 0 })
    // Timers now stand still, so the action started by the next Enter stays pending until the
    // clock resumes. The sheet was brought to rest before this, on the real clock.
    await page.clock.pauseAt(3_600_000)
    await button(page, 'بفرست').press('Enter')
    expect(await focused(page)).toBe('بفرست')
    for (const key of ['Tab', 'Tab', 'Shift+Tab']) {
      await page.keyboard.press(key)
      // Base UI's focus guard hands the focus back in the next frame.
      await page.clock.runFor(50)
      expect(await focused(page)).toBe('بفرست')
    }

    await page.clock.resume()
    await noSheet(page)
    await expect.poll(() => focused(page)).toBe('ارسال یادآوری')
  },
)

test('at most two toasts show, above the bottom bar of a phone', async () => {
  const page = await gallery.open('overlays', PHONE)
  // The events go straight to the buttons, so a toast that already covers one cannot hold up the
  // next. The four clicks end as three toasts, of which two are visible.
  for (const name of ['برگشت‌پذیر', 'برگشت‌پذیر', 'خطا', 'موفق']) await button(page, name).dispatchEvent('click')
  const toasts = () =>
    page.locator('.cn-toast').evaluateAll((toasts) => toasts.map((toast) => toast.getAttribute('data-visible')))
  await expect.poll(toasts).toEqual(['true', 'true', 'false'])
  expect(await page.locator('.toaster').evaluate((host) => getComputedStyle(host).bottom)).toBe('72px')
})

test('the command menu narrows and orders by the typed text, and the arrow keys follow that order', async () => {
  const page = await gallery.open('overlays')
  const search = page.getByRole('combobox')
  const selected = () => page.getByRole('option', { selected: true }).textContent()
  await search.fill('زهره')
  await page.getByText('چیزی پیدا نشد.').waitFor()

  await search.fill('ا')
  await expect.poll(selected).toBe('الهام صادقی')
  expect(await page.getByRole('option').count()).toBe(3)
  // The list is down to three options with the first one selected, so one step down and Enter must
  // pick the second. The toast names the choice.
  await search.press('ArrowDown')
  await search.press('Enter')
  await page.locator('.cn-toast', { hasText: 'نگار احمدی' }).waitFor()

  // The query ends in two Arabic yehs (U+064A), while the name is spelled with Persian ones
  // (U+06CC). The search must treat both letters as the same.
  await search.fill('رضا\u064a\u064a')
  await expect.poll(selected).toBe('مهسا رضایی')
})
