/*
 * Covers the booking rules page, from single-choice sheets that save on a pick to sheets with
 * several fields and a save button. Tests open a row's sheet, act in it and wait for the row to
 * show the new value, then compare the recorded PUT bodies to prove that nothing extra was sent.
 * Held or failing answers make the moments between a click and its result observable. Others cover
 * staff access, a switch of business and the link with deposits.
 */
import type { Locator, Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { DEFAULT_DEPOSIT_SETTINGS } from '@/features/payments/deposit-settings'
import { putDepositSettings } from '@/server/records/deposit-settings'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const PAGE = '/settings/booking-rules'
const RULES = '/workspace/:id/booking-rules'
const APPROVAL = '/workspace/workspaces/:id/booking-approval'

/**
 * The name matches as a substring, so a row is found by its title even when its accessible name
 * also carries the current value.
 */
const buttonOf = (page: Page, name: string) => page.getByRole('button', { name })
/**
 * The exact flag applies to strings and is ignored for a regular expression; tiles with a
 * description after their label are therefore matched by a pattern anchored at the start.
 */
const tileOf = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true })
const chosenTiles = (page: Page) => page.getByRole('radio', { checked: true }).allInnerTexts()
/**
 * Waiting for the header to leave the DOM keeps a later step from acting on a sheet that is still
 * closing.
 */
const sheetGone = (page: Page) => page.locator('[data-slot=sheet-header]').first().waitFor({ state: 'detached' })
/**
 * The title picks the row and the value must match in full, so "8" alone would not pass for "8 per
 * day".
 */
const rowShows = (page: Page, title: string, value: string) =>
  page.getByRole('listitem').filter({ hasText: title }).getByText(value, { exact: true }).waitFor()
/** By keyboard: a toast may lie over the control, and stays for as long as the pointer rests on it. */
const press = (control: Locator) => control.and(control.page().locator(':enabled')).press('Space')
/**
 * Failed attempts are listed as well, which lets tests count retries as separate entries.
 */
const writes = async () => (await panel.control.requests(`PUT ${RULES}`)).map(({ body }) => body)

test.each([PHONE, DESKTOP])('at $width px a pick shows at once, returns on failure and is saved', async (device) => {
  const page = await panel.open(PAGE, device)
  await buttonOf(page, 'حداقل فاصله تا نوبت').click()
  await tileOf(page, '۲ ساعت').click()
  await sheetGone(page)
  // Two hours is the value already in force, so picking it closes the sheet without a request.
  expect(await writes()).toEqual([])

  const slow = await panel.control.fault({ method: 'PUT', path: RULES, do: 'hold' })
  // Both faults meet the same first PUT: it is held, then answered with 503 once released. The
  // retry further down finds neither in its way.
  await panel.control.fault({ method: 'PUT', path: RULES, do: 'status', status: 503 })
  await buttonOf(page, 'حداقل فاصله تا نوبت').click()
  await tileOf(page, '۱ روز').click()
  // The answer is still held, so the new choice can be on screen only because the page shows it
  // ahead of the server.
  await expect.poll(() => chosenTiles(page)).toEqual(['۱ روز'])
  await page.keyboard.press('Escape')
  // Escape did not close the sheet during the save, and no button in it can be used until the
  // answer comes.
  expect(await page.getByRole('dialog').locator('button:enabled').count()).toBe(0)
  await slow.clear()
  await expect.poll(() => toastsOf(page)).toEqual(['قوانین نوبت‌دهی ذخیره نشد. دوباره امتحان کنید.'])
  await expect.poll(() => chosenTiles(page)).toEqual(['۲ ساعت'])

  // The checked tile has gone back to two hours but focus stays on the tile that was picked, so
  // Enter alone repeats the attempt.
  await tileOf(page, '۱ روز').and(page.locator(':focus')).waitFor()
  await page.keyboard.press('Enter')
  await expect.poll(() => toastsOf(page)).toContain('حداقل فاصله تا نوبت ذخیره شد')
  await rowShows(page, 'حداقل فاصله تا نوبت', '۱ روز')
  // One day is 24 × 60 = 1440 minutes. The two equal entries are the failed save and its retry.
  expect(await writes()).toEqual([{ minNoticeMinutes: 1440 }, { minNoticeMinutes: 1440 }])
})

test('the arrow keys move among the choices, and only Space or Enter saves one', async () => {
  const page = await panel.open(PAGE)
  for (const [key, value] of [
    ['Space', '۹۰ روز'],
    ['Enter', '۱۴ روز'],
  ] as const) {
    await buttonOf(page, 'تا چند روز آینده').click()
    // Each round starts from the saved choice, so the second one sets out from the 90 days stored
    // by the first.
    await page.getByRole('radio', { checked: true }).focus()
    await page.keyboard.press('ArrowDown')
    await page.keyboard.press('ArrowDown')
    // Waiting for focus on the expected tile ensures the key goes to that choice and not to one
    // passed on the way.
    await tileOf(page, value).and(page.locator(':focus')).waitFor()
    await page.keyboard.press(key)
    await sheetGone(page)
    await rowShows(page, 'تا چند روز آینده', value)
  }
  // Two writes for four arrow presses: passing over a choice saves nothing.
  expect(await writes()).toEqual([{ horizonDays: 90 }, { horizonDays: 14 }])
})

test('while one save runs no other starts, and its end leaves another sheet open', async () => {
  const page = await panel.open(PAGE, PHONE)
  await buttonOf(page, 'تنظیمات بیشتر').click()
  const history = await watchHistory(page)
  const slow = await panel.control.fault({ method: 'PUT', path: RULES, do: 'hold' })
  await buttonOf(page, 'نوبت باز هر مشتری').click()
  await tileOf(page, 'بدون سقف').click()
  // The sheet is left while its save is still held, so the progress has to appear on the row
  // instead.
  await history.back()
  await sheetGone(page)
  await buttonOf(page, 'نوبت باز هر مشتری').getByRole('status').waitFor()
  expect(await page.getByRole('switch').isDisabled()).toBe(true)

  await buttonOf(page, 'سقف روزانهٔ نوبت آنلاین').click()
  // Another sheet may be opened during the save, but its choices stay disabled until the first one
  // ends.
  expect(await tileOf(page, '۸').isDisabled()).toBe(true)
  await slow.clear()
  // The helper's locator matches an enabled control, so this waits for the released save to
  // finish. The tile must still be there, which fails if the end of the first save closes this
  // sheet.
  await press(tileOf(page, '۸'))
  await rowShows(page, 'سقف روزانهٔ نوبت آنلاین', '۸ نوبت در روز')

  await sheetGone(page)
  await press(page.getByRole('switch', { name: 'توضیح مشتری موقع نوبت' }))
  await page.getByText('مشتری جایی برای نوشتن توضیح ندارد.').waitFor()
  // The order shows that the saves ran one after another, and each body carries just the field
  // that was changed.
  expect(await writes()).toEqual([{ maxOpenPerCustomer: null }, { dailyOnlineCap: 8 }, { customerNoteMode: 'off' }])
})

test('saving the approval mode reads the rules again', async () => {
  const page = await panel.open(PAGE, PHONE)
  await buttonOf(page, 'تنظیمات بیشتر').click()
  await buttonOf(page, 'تأیید نوبت').click()
  await panel.control.fault({ method: 'PUT', path: APPROVAL, do: 'status', status: 500 })
  await tileOf(page, /^همیشه خودکار/).click()
  await expect.poll(() => toastsOf(page)).toEqual(['روش تأیید نوبت ذخیره نشد. دوباره امتحان کنید.'])

  // Holding the read that follows the save makes the busy state last long enough to be seen.
  const slow = await panel.control.fault({ method: 'GET', path: RULES, do: 'hold' })
  await press(tileOf(page, /^همیشه خودکار/))
  await expect.poll(() => toastsOf(page)).toContain('روش تأیید نوبت ذخیره شد')
  await sheetGone(page)
  await page.locator('main [aria-busy=true]').waitFor()
  await slow.clear()
  // The rows are awaited first, because a count of zero for the approval deadline would also hold
  // on a page still loading.
  await rowShows(page, 'شروع نوبت‌ها هر', '۱۵ دقیقه')
  expect(await page.getByText('مهلت تأیید شما').count()).toBe(0)
  // The new mode must also reach the workspace data kept in the browser, apart from what this page
  // shows.
  expect(await page.evaluate(() => localStorage.getItem('workspace-storage'))).toContain('always_auto')
  await press(buttonOf(page, 'قوانین مجموعه'))
  await page.getByText('نوبت شما همان لحظه قطعی می‌شود.').waitFor()
})

test('the no-show rule needs an action, and loses it when it is switched off', async () => {
  // With the default deposit settings stored, the deposit action is disabled below. The last test
  // leaves the sample's settings alone and can choose it. They are stored before the page opens so
  // that its first load sees them.
  putDepositSettings(panel.store, SAMPLE.businessA.id, DEFAULT_DEPOSIT_SETTINGS)
  const page = await panel.open(PAGE, PHONE)
  const missing = page.getByText('یکی از این سه را انتخاب کنید.')
  await buttonOf(page, 'تنظیمات بیشتر').click()
  await buttonOf(page, 'بعد از چند بار نیامدن').click()
  await tileOf(page, '۲ بار').click()
  await buttonOf(page, 'ذخیرهٔ تغییرات').click()
  // A threshold without an action is refused in the page; the list of writes at the end has no
  // entry for this attempt.
  await missing.waitFor()
  expect(await tileOf(page, /^گرفتن بیعانه/).isDisabled()).toBe(true)
  expect(await seriousFindings(page)).toEqual([])

  await tileOf(page, /^بستن نوبت آنلاین/).click()
  await missing.waitFor({ state: 'detached' })
  await buttonOf(page, 'ذخیرهٔ تغییرات').click()
  await sheetGone(page)
  const row = buttonOf(page, 'بعد از چند بار نیامدن')
  const title = await row.getByText('بعد از چند بار نیامدن').boundingBox()
  const longValue = await row.getByText('۲ بار · بستن نوبت آنلاین برای او').boundingBox()
  // Comparing the tops of both boxes shows the long value on a line of its own: if the title
  // starts at 100, the value must start below 120. A missing value box yields undefined and fails
  // the comparison.
  expect(longValue?.y).toBeGreaterThan((title?.y ?? 0) + 20)

  await press(row)
  await press(tileOf(page, 'خاموش'))
  await press(buttonOf(page, 'ذخیرهٔ تغییرات'))
  await rowShows(page, 'بعد از چند بار نیامدن', 'خاموش')
  // Switching the rule off clears both fields together, so no action is left behind without a
  // threshold.
  expect(await writes()).toEqual([
    { noShowThreshold: 2, noShowAction: 'block' },
    { noShowThreshold: null, noShowAction: null },
  ])
})

test('a changed sheet asks before it closes, starts afresh, and keeps its changes when saving fails', async () => {
  const page = await panel.open(PAGE, PHONE)
  const question = page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟')
  await buttonOf(page, 'لغو و جابه‌جایی').click()
  const history = await watchHistory(page)
  await tileOf(page, '۲ روز قبل').click()
  await page.keyboard.press('Escape')
  await history.back()
  await question.waitFor()
  // This step back takes away the question alone; the sheet and its unsaved pick remain.
  await history.back()
  await question.waitFor({ state: 'detached' })
  expect(await chosenTiles(page)).toEqual(['۲ روز قبل'])
  await buttonOf(page, 'انصراف').click()
  await buttonOf(page, 'خروج بدون ذخیره').click()
  await rowShows(page, 'لغو و جابه‌جایی', 'تا ۲۴ ساعت قبل')
  // Closing must also leave no overlay entry in the history, or a later step back would land on a
  // sheet that is gone. It is polled because the entries may go after the row is shown.
  await expect.poll(() => history.overlayEntries()).toBe(0)

  await buttonOf(page, 'لغو و جابه‌جایی').click()
  // The discarded two days must not return: the sheet starts again from the stored 24 hours.
  await expect.poll(() => chosenTiles(page)).toEqual(['۲۴ ساعت قبل'])
  await page.getByRole('switch', { name: 'مشتری خودش لغو کند' }).click()
  await page.getByRole('switch', { name: 'مشتری خودش جابه‌جا کند' }).click()
  // With both switches off there is nothing left for a time limit to apply to, so its choices
  // disappear.
  await page.getByRole('radiogroup').waitFor({ state: 'detached' })
  await panel.control.fault({ method: 'PUT', path: RULES, do: 'status', status: 500 })
  await buttonOf(page, 'ذخیرهٔ تغییرات').click()
  await expect.poll(() => toastsOf(page)).toHaveLength(1)
  await press(buttonOf(page, 'ذخیرهٔ تغییرات'))
  await rowShows(page, 'لغو و جابه‌جایی', 'با تماس')
  // The hidden limit is still sent with its stored 24, so turning cancelling off does not erase
  // it.
  const patch = { selfCancelEnabled: false, selfRescheduleEnabled: false, freeCancelUntilHours: 24 }
  // Equal bodies show that the failed save kept the whole draft for the second press.
  expect(await writes()).toEqual([patch, patch])
})

test('staff see the values and the preview, and can change nothing', async () => {
  const page = await panel.open(PAGE, { ...PHONE, as: SAMPLE.staff, theme: 'dark' })
  await page.getByText('این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.').waitFor()
  await buttonOf(page, 'تنظیمات بیشتر').click()
  await rowShows(page, 'تا چند روز آینده', '۳۰ روز')
  // Links cannot be disabled, so they are collected along with enabled buttons. What remains for
  // staff is the preview and the deposit row.
  expect(await page.getByRole('listitem').locator('a, button:enabled').allInnerTexts()).toEqual([
    expect.stringContaining('قوانین مجموعه'),
    expect.stringContaining('گرفتن بیعانه'),
  ])
  expect(await seriousFindings(page)).toEqual([])
  await buttonOf(page, 'قوانین مجموعه').click()
  await page.getByText('از طرف مجموعه').waitFor()
  expect(await seriousFindings(page)).toEqual([])
})

test('after a switch of business a late answer is dropped, and the proposal is saved into the new one', async () => {
  const page = await panel.newTab()
  const late = await panel.control.fault({ method: 'GET', path: RULES, do: 'hold' })
  await page.goto(PAGE)
  // The switch has to come after business A's read is under way, since that is the answer meant to
  // arrive late.
  await expect.poll(() => panel.control.requests(`GET ${RULES}`)).toHaveLength(1)
  await buttonOf(page, 'تغییر مجموعه').click()
  await page.getByText(SAMPLE.businessB.name).click()
  await rowShows(page, 'تا چند روز آینده', '۶۰ روز')

  // Created before the hold is lifted, so the response cannot slip by unnoticed.
  const answer = page.waitForResponse(`**/${SAMPLE.businessA.id}/booking-rules`)
  await late.clear()
  // Waiting for the whole body, not just the headers, gives the late answer its chance to do harm
  // before the checks go on.
  await (await answer).finished()
  expect(await seriousFindings(page)).toEqual([])
  await buttonOf(page, 'استفاده از پیشنهاد').click()
  await rowShows(page, 'تا چند روز آینده', '۳۰ روز')
  expect(await page.getByText('پیشنهاد ورلا').count()).toBe(0)
  // An array is matched by length too, so this proves a single write, sent to B and not to A.
  expect(await panel.control.requests(`PUT ${RULES}`)).toMatchObject([
    { path: expect.stringContaining(SAMPLE.businessB.id), body: { horizonDays: 30 } },
  ])
})

test('the old address leads here, a failed load is tried again, and a proposal put off stays away', async () => {
  const page = await panel.newTab({ ...PHONE, workspaceId: SAMPLE.businessB.id })
  await panel.control.fault({ method: 'GET', path: RULES, do: 'status', status: 500 })
  await page.goto('/settings/booking-approval')
  await page.getByText('قوانین نوبت‌دهی دریافت نشد.').waitFor()
  expect(addressOf(page)).toMatch(/^\/settings\/booking-rules\/?$/)
  await buttonOf(page, 'دوباره امتحان کنید').click()
  await buttonOf(page, 'بعداً').click()
  // The reload drops what the page held in memory, so the postponed proposal has to be remembered
  // elsewhere.
  await page.reload()
  // Seeing the row first proves the rules have loaded; otherwise the proposal could be absent
  // merely because nothing was there yet.
  await rowShows(page, 'تا چند روز آینده', '۶۰ روز')
  expect(await page.getByText('پیشنهاد ورلا').count()).toBe(0)
})

test('a save whose answer was lost shows as the server holds it, and can be taken back', async () => {
  const page = await panel.open(PAGE)
  await buttonOf(page, 'نوبت‌دهی آنلاین').click()
  const cut = await panel.control.fault({ method: 'PUT', path: RULES, do: 'cut-after', times: 'always' })
  await tileOf(page, /^فعلاً بسته/).click()
  // Searching in main looks at the page behind the sheet, where the stored value must appear
  // although no answer to the save came through.
  await page.locator('main').getByText('فعلاً بسته', { exact: true }).waitFor()
  await cut.clear()
  await press(tileOf(page, /^همهٔ مشتری‌ها/))
  await expect.poll(() => toastsOf(page)).toContain('مخاطبان نوبت آنلاین ذخیره شدند')
  // Attempts made during the cut may vary in number, so the last body is the one compared.
  expect((await writes()).at(-1)).toEqual({ onlineAudience: 'all' })
})

test('with deposits on, their summary shows and a no-show may be asked for one', async () => {
  const page = await panel.open(PAGE, PHONE)
  await buttonOf(page, 'تنظیمات بیشتر').click()
  await rowShows(page, 'گرفتن بیعانه', '۳۰ درصد مبلغ نوبت از مشتری‌های جدید')
  await buttonOf(page, 'بعد از چند بار نیامدن').click()
  await tileOf(page, '۱ بار').click()
  await tileOf(page, /^گرفتن بیعانه/).click()
  await buttonOf(page, 'ذخیرهٔ تغییرات').click()
  // The same action was disabled in the test that stored default settings; here it can be picked
  // and joins the threshold in the row.
  await rowShows(page, 'بعد از چند بار نیامدن', '۱ بار · گرفتن بیعانه')
})
