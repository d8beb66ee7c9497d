/*
 * Works the theme editor as its users do and follows each choice to three places: the preview in
 * the iframe, the stored draft and, after publishing, the public page. Looks are compared as
 * strings from `lookOf`, and `markPreview` shows whether the preview has kept its document. Saves
 * run behind the interface, so tests wait for the status bar or poll the draft before they go on.
 * Faults, routes and the fake clock are set up ahead of the request or page load that they are to
 * affect.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PREVIEW_MESSAGES } from '@/features/page-look/preview-messages'
import { onlinePageOf } from '@/server/records/online-pages'
import { SAMPLE } from '@/server/seed/sample'
import { switchTo } from '../billing/locators'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const EDITOR = '/settings/workspace-online/theme'
const ONLINE = '/workspace/workspaces/:id/online'
const DRAFT = `${ONLINE}/theme/draft`

const stored = () => onlinePageOf(panel.store, SAMPLE.businessA.id)!
const statusOf = (page: Page) => page.locator('[data-slot=save-status-bar]')
const previewOf = (page: Page) => page.frameLocator('iframe').locator('.page')
const radio = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true })

/** All that the look decides about the page's root. */
const lookOf = (root: ReturnType<Page['locator']>) =>
  root.evaluate((element) => JSON.stringify([{ ...(element as HTMLElement).dataset }, element.getAttribute('style')]))

/** Resolves once the preview listens, with a check that its document is still the same one. */
async function markPreview(page: Page) {
  await page.locator('[data-slot=page-preview-frame] [aria-hidden=true] p').waitFor({ state: 'attached' })
  // The mark lives on the document itself, so a reload of the iframe would lose it and the
  // returned check would give false.
  await previewOf(page).evaluate(() => document.documentElement.toggleAttribute('data-marked'))
  return () => previewOf(page).evaluate(() => document.documentElement.hasAttribute('data-marked'))
}

test('new combinations show at once, are saved once, can be undone, and go live on publishing', async () => {
  const page = await panel.open(EDITOR, DESKTOP)
  const isSameDocument = await markPreview(page)
  expect(await seriousFindings(page)).toEqual([])

  // The editor's timers stand still meanwhile, so the three presses are one burst on any machine.
  await page.evaluate(`{
    const set = setTimeout
    const held = []
    window.setTimeout = (work, ms) => (ms === 800 ? -held.push(work) : set(work, ms))
    window.endBurst = () => ((window.setTimeout = set), held.at(-1)())
  }`)
  // Index 0 holds the look at the start and 1 to 3 the looks after each press.
  const looks = [await lookOf(previewOf(page))]
  for (let press = 0; press < 3; press++) {
    await button(page, 'ترکیب تازه').click()
    // The preview changes a moment after the press. Reading it at once could record the previous
    // look a second time.
    await expect.poll(() => lookOf(previewOf(page))).not.toBe(looks.at(-1))
    looks.push(await lookOf(previewOf(page)))
  }
  await statusOf(page).getByText('در حال ذخیره…').waitFor()
  // Puts the real timer back and runs only the last piece of work held, as a burst would end. The
  // ids handed out meanwhile were -1, -2 and so on, so clearing one of them cannot stop a real
  // timer.
  await page.evaluate('endBurst()')
  await statusOf(page).getByText('ذخیره شد').waitFor()
  // Three presses, one request: the saves of a burst are gathered into the last.
  expect(await panel.control.requests(`POST ${DRAFT}`)).toHaveLength(1)

  await button(page, 'برگرداندن ترکیب قبلی').click()
  // One step back from `looks[3]` is the look after the second press.
  await expect.poll(() => lookOf(previewOf(page))).toBe(looks[2])
  await page.getByRole('tab', { name: 'دسکتاپ' }).click()
  // The width as the page in the iframe sees it, which follows the chosen device and not the size
  // of the editor's window.
  await expect.poll(() => previewOf(page).evaluate(() => innerWidth)).toBe(1280)
  expect(await isSameDocument()).toBe(true)

  await button(page, 'انتشار').click()
  await expect.poll(() => toastsOf(page)).toEqual(['منتشر شد'])
  await statusOf(page).getByText('روی صفحه: ترکیب دلخواه').waitFor()
  expect(stored().draft).toBeNull()
  await page.goto('/w/mahoor')
  // Data attributes and inline style have to match to the letter, so the visitor gets just what
  // the preview showed.
  expect(await lookOf(page.locator('.page'))).toBe(looks[2])
})

test('on a phone a choice is made under the preview, which back closes and nothing reloads', async () => {
  const page = await panel.open(EDITOR, PHONE)
  const isSameDocument = await markPreview(page)
  const history = await watchHistory(page)
  const layer = page.getByRole('dialog', { name: 'پیش‌نمایش' })
  expect(await history.overlayEntries()).toBe(0)

  await button(page, /^فونت/).click()
  // Focus moves into the layer when it opens, here to its close button.
  await expect.poll(() => page.locator(':focus').getAttribute('aria-label')).toBe('بستن پیش‌نمایش')
  await radio(page, 'پرصدا').click()
  await layer.getByText('ذخیره شد').waitFor()
  expect(stored().draft?.settings.compose?.options?.font).toBe('loud')
  expect(await seriousFindings(page)).toEqual([])
  await button(layer, 'بعدی: قاب عکس').click()
  await button(layer, 'بعدی: گوشه‌ها').click()
  // The later steps concern parts further down, so the preview has to scroll to them by itself.
  await expect.poll(() => previewOf(page).evaluate(() => scrollY)).toBeGreaterThan(200)

  await history.back()
  await page.locator('[data-slot=full-screen-preview][inert]').waitFor({ state: 'hidden' })
  // Back has used up the layer's own history entry: the address is still the editor's and no entry
  // remains.
  expect([addressOf(page), await history.overlayEntries()]).toEqual([EDITOR, 0])
  // Focus returns to the row that opened the layer, which by now shows the chosen font.
  expect(await page.locator(':focus').innerText()).toContain('پرصدا')
  // An empty value means that the page can scroll again after the layer has closed.
  expect(await page.evaluate('document.documentElement.style.overflow')).toBe('')

  await button(page, 'پیش‌نمایش').click()
  await layer.waitFor()
  // Opened from the preview button, the layer carries no choices, and the iframe still holds the
  // document marked at the start.
  expect([await layer.getByRole('radiogroup').count(), await isSameDocument()]).toEqual([0, true])
  await page.keyboard.press('Escape')
  await layer.waitFor({ state: 'hidden' })
  expect(await history.overlayEntries()).toBe(0)
})

test('a pro theme is tuned; a failed save is tried again, and a failed discard keeps its question open', async () => {
  const page = await panel.open(EDITOR, DESKTOP)
  // Counts only what the editor's own document has fetched, as the iframe keeps a list of its own.
  const fetchedFonts = () =>
    page.evaluate<number>("performance.getEntriesByType('resource').filter(({ name }) => /woff2$/.test(name)).length")
  await markPreview(page)
  expect(await fetchedFonts()).toBe(1)
  await page.getByRole('tab', { name: 'تم‌های حرفه‌ای' }).click()
  await radio(page, 'حوض، پیشنهاد برای شما').waitFor()
  // Three more fonts arrive once the tab with the pro themes is open, not with the editor itself.
  await expect.poll(fetchedFonts).toBe(4)

  await panel.control.fault({ method: 'POST', path: DRAFT, do: 'status', status: 500 })
  await radio(page, 'قطره').click()
  await statusOf(page).getByText('ذخیره نشد.').waitFor()
  // The retry sends the same choice again without another click on the theme.
  await button(statusOf(page), 'دوباره امتحان کنید').click()
  await statusOf(page).getByText('ذخیره شد').waitFor()

  await radio(page, 'رنگ دلخواه').click()
  await page.getByRole('textbox', { name: 'رنگ زمینه', exact: true }).fill('#FFEEDD')
  await page.getByRole('switch', { name: 'قطرهٔ ذره‌بین روی عکس' }).click()
  await button(page, 'انتقال تیم به بالا').click()
  await page.getByRole('switch', { name: 'نمایش نقشه' }).click()
  const miniature = radio(page, 'قطره').locator('[data-slot=theme-thumbnail]')
  // The miniature follows the tuning: ff, ee and dd are 255, 238 and 221. Typed in capitals, the
  // colour is stored in small letters below.
  expect(await miniature.evaluate((card) => getComputedStyle(card).backgroundColor)).toBe('rgb(255, 238, 221)')
  expect(await miniature.locator('[data-slot=ghatreh-lens]').count()).toBe(0)
  // Polled because the draft is saved some time after the last change. The hidden map keeps its
  // place in the order, so showing it again needs no new position.
  await expect
    .poll(() => stored().draft)
    .toMatchObject({
      key: 'ghatreh',
      settings: { ghatreh: { palette: 'custom', colors: { skin: '#ffeedd' }, options: { drop: false } } },
      sections: { order: ['services', 'team', 'reviews', 'map', 'about', 'contact', 'hours'], hidden: ['map'] },
    })
  expect(await seriousFindings(page)).toEqual([])

  await panel.control.fault({ method: 'DELETE', path: DRAFT, do: 'status', status: 500 })
  await button(statusOf(page), 'حذف تغییرات').click()
  // Matches both `dialog` and `alertdialog`.
  const question = page.locator('[role$=dialog]').filter({ hasText: 'تغییرات حذف شود؟' })
  await button(question, 'حذف تغییرات').click()
  // The first press must have reached the server before the second, otherwise the failed discard
  // would not be the one being repeated.
  await expect.poll(() => panel.control.requests(`DELETE ${DRAFT}`)).toHaveLength(1)
  await button(question, 'حذف تغییرات').click()
  await statusOf(page).getByText('بدون تغییر').waitFor()
  await expect.poll(() => previewOf(page).getAttribute('data-theme')).toBe('compose')
  expect(stored().draft).toBeNull()
})

test('a preview without a token says so and can be tried again; leaving at once still saves', async () => {
  const page = await panel.newTab(DESKTOP)
  // Set before the page is opened, since the editor asks for the token while it loads.
  await panel.control.fault({ method: 'POST', path: `${ONLINE}/theme/preview-token`, do: 'status', status: 400 })
  await page.goto(EDITOR)
  await page.getByRole('alert').getByText('پیش‌نمایش باز نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await markPreview(page)

  await page.getByRole('switch', { name: 'تزئین مناسبتی' }).click()
  await page.getByRole('link', { name: 'مشتری‌ها', exact: true }).click()
  // Both are polled together: the new page is reached and the change made just before leaving has
  // still been saved.
  await expect.poll(() => [addressOf(page), stored().draft?.seasonal]).toEqual(['/customers', true])
})

test('an edit survives a quick return on a slow line, and a change of business', async () => {
  const page = await panel.open(EDITOR, DESKTOP)
  const seasonal = page.getByRole('switch', { name: 'تزئین مناسبتی' })
  const slowSave = await panel.control.fault({ method: 'POST', path: DRAFT, do: 'hold' })
  await seasonal.click()
  await page.getByRole('link', { name: 'مشتری‌ها', exact: true }).click()
  await seasonal.waitFor({ state: 'detached' })
  await page.goBack()
  // While the save is held, the returning editor shows its skeleton. Releasing the save earlier
  // would hide whether the form waits for it or shows the old state.
  await page.locator('[data-slot=form-skeleton]').waitFor()
  await slowSave.clear()
  expect(await seasonal.isChecked()).toBe(true)

  await page.getByRole('switch', { name: 'نمایش نقشه' }).click()
  await switchTo(page, SAMPLE.businessB)
  // The draft must hold the earlier edit as well as the one made just before switching, so the
  // second save may not overwrite the first.
  await expect.poll(() => stored().draft).toMatchObject({ seasonal: true, sections: { hidden: ['map'] } })
})

test('a preview that never answers can be tried again, and then obeys no window but the editor', async () => {
  const page = await panel.newTab(DESKTOP)
  // Only the first load of the script fails, which leaves the retry a working one.
  await page.route('**/site/page.js', (route) => route.abort(), { times: 1 })
  // The clock has to be replaced before the page starts its timers. The jump of 20 seconds then
  // takes the place of real waiting.
  await page.clock.install()
  await page.goto(EDITOR)
  const frame = page.frameLocator('iframe').locator('html')
  // The preview's document is there although its script is not, so time is moved on only after
  // loading has begun.
  await frame.locator('#content').waitFor({ state: 'attached' })
  await page.clock.fastForward(20_000)
  await page.getByRole('alert').getByText('پیش‌نمایش بارگذاری نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await markPreview(page)

  // Messages arrive in order: the second tells that the first has been heard.
  const theme = await previewOf(page).evaluate(async (root, type) => {
    // Sent from the preview's own window, so its source is not the editor. A preview that obeyed
    // it would turn from `compose` to `poster`.
    postMessage({ type, config: { key: 'poster' } }, '*')
    await new Promise((heard) => {
      addEventListener('message', ({ data }) => data === 'last' && heard(true))
      postMessage('last', '*')
    })
    return root.getAttribute('data-theme')
  }, PREVIEW_MESSAGES.config)
  expect(theme).toBe('compose')
})

test('staff are told who may change the look, and nothing is asked of the server', async () => {
  const page = await panel.open(EDITOR, { ...PHONE, as: SAMPLE.staff })
  await page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
  // Checked after the notice has appeared, when the page has had its chance to ask.
  expect(await panel.control.requests(`GET ${ONLINE}`)).toEqual([])
  expect(await panel.control.requests(`POST ${ONLINE}/theme/preview-token`)).toEqual([])
})

test('a business without a public page is sent to set one up', async () => {
  const page = await panel.open(EDITOR, { ...PHONE, workspaceId: SAMPLE.businessB.id })
  await expect.poll(() => addressOf(page)).toBe('/settings/workspace-online')
  await expect.poll(() => toastsOf(page)).toEqual(['اول صفحهٔ اختصاصی را فعال کنید.'])
})
