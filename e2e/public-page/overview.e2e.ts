/*
 * Covers the overview of a business's online page and the sections reached from it: enrolment, the
 * on/off switch, link, contacts, address and about text. A test usually acts on the page, waits
 * for a toast or a changed row, and then compares the server's store or the recorded requests.
 * Faults, direct store writes and API calls stand for lost connections and for other people's
 * changes. They must come at the right moment, before or after the screen has read its data.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { onlinePageOf, onlinePages } from '@/server/records/online-pages'
import { NEIGHBOURS, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const OVERVIEW = '/settings/workspace-online'
const RECORD = '/workspace/workspaces/:id/online'

/**
 * Always the record of business A, whichever business is open in the page.
 */
const stored = () => onlinePageOf(panel.store, SAMPLE.businessA.id)
const row = (page: Page, name: string) => page.locator('main').getByRole('link', { name })
const statusSwitch = (page: Page) => page.getByRole('switch', { name: 'نمایش صفحهٔ اختصاصی' })
const updates = async () =>
  (await panel.control.requests()).filter(({ method, path }) => method === 'POST' && path.endsWith('/online'))

async function choose(page: Page, field: string, option: string) {
  // Contact rows repeat the same field name, so the last one is that of the row just added.
  await page.getByRole('combobox', { name: field, exact: true }).last().click()
  await page.getByRole('option', { name: option, exact: true }).click()
}

test('a business enrols; a tab that was left on the offer ends on the same rows, without an error', async () => {
  const visit = { ...PHONE, workspaceId: SAMPLE.businessB.id }
  // Both tabs load the offer before either enrols, which leaves the second with an outdated
  // screen.
  const [page, late] = [await panel.open(OVERVIEW, visit), await panel.open(OVERVIEW, visit)]
  const enrol = (tab: Page) => button(tab, 'فعال‌سازی صفحهٔ اختصاصی')
  for (const tab of [page, late]) await tab.getByText('صفحهٔ اختصاصی بسازید تا مشتری‌ها آنلاین نوبت بگیرند').waitFor()
  expect([await statusSwitch(page).count(), await seriousFindings(page)]).toEqual([0, []])

  await enrol(page).click()
  await expect.poll(() => toastsOf(page)).toEqual(['صفحهٔ اختصاصی فعال شد'])
  await enrol(late).click()
  for (const tab of [page, late]) {
    await statusSwitch(tab).waitFor()
    expect(await tab.locator('main').getByRole('heading').allInnerTexts()).toEqual(['ظاهر و تصاویر', 'اطلاعات صفحه'])
  }
  // Enrolling a business that is already enrolled counts as done: the late tab gets the rows, and
  // neither an error nor a second success message.
  expect([await toastsOf(late), await seriousFindings(late)]).toEqual([[], []])
})

test('the switch shows only what the server holds, also when its toast undoes it after a look elsewhere', async () => {
  const page = await panel.open(OVERVIEW, PHONE)
  // The request is lost before the server acts on it. The switch must therefore show "on" again,
  // and the next click, with the fault used up, really turns the page off.
  await panel.control.fault({ method: 'POST', path: RECORD, do: 'cut-before' })
  await statusSwitch(page).click()
  await expect.poll(() => toastsOf(page)).toEqual(['نمایش صفحه تغییر نکرد. دوباره امتحان کنید.'])
  expect(await statusSwitch(page).isChecked()).toBe(true)

  await statusSwitch(page).click()
  await expect.poll(() => statusSwitch(page).isChecked()).toBe(false)
  expect(stored()?.status).toBe('inactive')
  await row(page, 'لینک نوبت‌دهی').click()
  await page.getByRole('textbox', { name: 'لینک نوبت‌دهی' }).waitFor()
  // The screen with the switch was left and opened anew, so the toast's undo outlives the screen
  // that raised it and must still update the new switch.
  await page.goBack()
  await statusSwitch(page).waitFor()
  await button(page, 'برگرداندن').click()
  await expect.poll(() => toastsOf(page)).toContain('نمایش صفحه روشن شد.')
  await expect.poll(() => statusSwitch(page).isChecked()).toBe(true)
  expect(stored()?.status).toBe('active')
  // An undo that has been used may not be offered a second time.
  await expect.poll(() => button(page, 'برگرداندن').count()).toBe(0)
})

test('a page that was switched off is switched on again by its toast, also from another business', async () => {
  const page = await panel.open(OVERVIEW)
  await statusSwitch(page).click()
  await button(page, 'برگرداندن').waitFor()
  await button(page, 'تغییر مجموعه').click()
  await page.getByText(SAMPLE.businessB.name).click()
  // The offer shows that business B is now the current one before the undo is pressed.
  await button(page, 'فعال‌سازی صفحهٔ اختصاصی').waitFor()
  await button(page, 'برگرداندن').click()
  await expect.poll(() => toastsOf(page)).toContain('نمایش صفحه روشن شد.')
  // The undo belongs to business A, where the switch was used, and not to the business open at the
  // time.
  expect(stored()?.status).toBe('active')
})

test('a change to a business without a page leads from a section to the offer of one', async () => {
  const page = await panel.open(`${OVERVIEW}/about`)
  await page.getByLabel('دربارهٔ مجموعه').waitFor()
  await button(page, 'تغییر مجموعه').click()
  await page.getByText(SAMPLE.businessB.name).click()
  await button(page, 'فعال‌سازی صفحهٔ اختصاصی').waitFor()
})

test('a link that somebody took after the check is refused by its reason, and no longer called free', async () => {
  const page = await panel.open(`${OVERVIEW}/slug`)
  await page.getByRole('textbox', { name: 'لینک نوبت‌دهی' }).fill('taken-meanwhile')
  await page.getByText('این آدرس آزاد است').waitFor()
  // The order matters: the field has already been told that the link is free when the neighbour
  // takes it directly in the store, so only the save can find out.
  const neighbour = panel.store.list(onlinePages).find(({ slug }) => slug === NEIGHBOURS.rose.slug)!
  panel.store.put(onlinePages, { ...neighbour, slug: 'taken-meanwhile' })
  await button(page, 'ذخیرهٔ لینک').click()
  await button(page.getByRole('dialog'), 'ذخیرهٔ لینک').click()
  await page.locator('[data-sonner-toast]').getByText('این نشانی را صفحهٔ دیگری گرفته است.').waitFor()
  // The refusal has to show twice, as a toast and beside the field, where it replaces the earlier
  // "free".
  await page.getByText('این آدرس را مجموعهٔ دیگری گرفته است').waitFor()
})

test('a new link is checked, confirmed and saved, and opens the page', async () => {
  const page = await panel.open(OVERVIEW, PHONE)
  await row(page, 'لینک نوبت‌دهی').click()
  const field = page.getByRole('textbox', { name: 'لینک نوبت‌دهی' })
  // Limited to the form, because the button that confirms in the dialog has the same name.
  const save = button(page.locator('form'), 'ذخیرهٔ لینک')

  await field.fill('ma')
  await page.getByText('دست‌کم ۳ حرف بنویسید.').waitFor()
  await field.fill(NEIGHBOURS.rose.slug)
  await page.getByText('این آدرس را مجموعهٔ دیگری گرفته است').waitFor()
  expect([await save.isDisabled(), await seriousFindings(page)]).toEqual([true, []])
  // Being free and being well formed are judged apart: with its capital letter this link is called
  // free, and the save turns it down.
  await field.fill('Mahoor')
  await page.getByText('این آدرس آزاد است').waitFor()
  await save.click()
  await page.getByText('فقط حروف انگلیسی، اعداد، خط تیره و زیرخط مجاز است').waitFor()

  await field.fill('mahoor-salon')
  await page.getByText('این آدرس آزاد است').waitFor()
  await save.click()
  await button(page.getByRole('dialog', { name: 'لینک صفحه عوض شود؟' }), 'ذخیرهٔ لینک').click()
  await row(page, '/w/mahoor-salon').waitFor()
  // A single request in the whole test: the short, the taken and the capitalised link never got as
  // far as the server.
  expect((await updates()).map(({ body }) => body)).toEqual([{ slug: 'mahoor-salon' }])

  // The wait for the new tab starts before the click, or a tab that opened quickly could be
  // missed.
  const [opened] = await Promise.all([page.context().waitForEvent('page'), row(page, 'دیدن صفحه').click()])
  await opened.getByRole('heading', { name: SAMPLE.businessA.name }).waitFor()
  // The public page is served from another origin than the panel.
  expect(new URL(opened.url()).origin).not.toBe(panel.origin)
})

test('contacts are checked, saved in ASCII digits, and can all be removed', async () => {
  const page = await panel.open(`${OVERVIEW}/contact`, DESKTOP)
  const save = button(page, 'ذخیرهٔ اطلاعات تماس')
  await button(page, 'افزودن راه تماس').click()
  const phone = page.getByRole('textbox').last()
  await save.click()
  await page.getByText('این فیلد را پر کنید.').waitFor()
  // Ten digits without the leading zero, so the number is refused. The next attempt has all eleven
  // and a space in front, which may not count as an error.
  await phone.fill('۹۱۲۳۴۵۶۷۸۹')
  await page.getByText('شمارهٔ موبایل ۱۱ رقم است و با ۰۹ شروع می‌شود.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await phone.fill(' ۰۹۱۲۳۴۵۶۷۸۹')
  await button(page, 'افزودن راه تماس').click()
  await choose(page, 'نوع تماس', 'آیدی تلگرام')
  await page.getByLabel('آیدی تلگرام', { exact: true }).fill(' @mahoor۲ ')
  await save.click()

  await row(page, '۵ راه ارتباطی').click()
  // `evaluateAll` does not wait, so the fifth row must be there before the values are read.
  await button(page, 'حذف آیدی تلگرام ۵').waitFor()
  const values = await page.getByRole('textbox').evaluateAll((all) => all.map((one) => (one as HTMLInputElement).value))
  // The new number was entered below the three existing contacts and yet comes back third, so the
  // order is not that of entry. Spaces are trimmed and the phone number has ASCII digits, while
  // the ۲ in the Telegram name stays as typed.
  expect(values).toEqual(['@mahoor.salon', SAMPLE.owner.phone, '09123456789', SAMPLE.admin.phone, '@mahoor۲'])
  // After a removal the next row becomes number 1 under the same pointer. The second click of a
  // double click may not remove that one too: five rows become four.
  await button(page, /^حذف .* ۱$/).dblclick()
  expect(await page.getByRole('textbox').count()).toBe(values.length - 1)
  // One click for each of the four rows left; the pattern finds whichever row is first at that
  // time.
  for (const _ of values.slice(1)) await button(page, /^حذف .* ۱$/).click()
  await save.click()
  await row(page, 'اطلاعاتی تنظیم نشده است').waitFor()
  // An emptied list is stored as null.
  expect(stored()?.contactInfo).toBeNull()
})

test('an address needs its city, takes a map point, and is not left unasked', async () => {
  // The point is removed before the page opens, so the form starts without a map. `panel.api()`
  // resolves to a function, hence the two awaits.
  await (await panel.api())(`POST /workspace/workspaces/${SAMPLE.businessA.id}/online`, {
    latitude: null,
    longitude: null,
  })
  const page = await panel.newTab(PHONE)
  await panel.control.fault({ path: '/public/locations/provinces', do: 'status', status: 500 })
  await page.goto(`${OVERVIEW}/address`)
  await page.getByText('فهرست استان‌ها بارگذاری نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('فهرست استان‌ها بارگذاری نشد.').waitFor({ state: 'detached' })

  // The query limits the fault to the cities of this one province; other city lists still load.
  await panel.control.fault({
    path: '/public/locations/cities',
    query: { province: 'فارس' },
    do: 'status',
    status: 500,
  })
  await choose(page, 'استان', 'فارس')
  await button(page, 'ذخیره').click()
  await page.getByText('اگر استان یا شهر انتخاب شود، هر دو باید انتخاب شوند').waitFor()
  // The message is awaited first, so the refused save has run its course without sending anything.
  expect(await updates()).toEqual([])
  await page.getByText('فهرست شهرها بارگذاری نشد.').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'دوباره امتحان کنید').click()
  await choose(page, 'شهر', 'شیراز')

  await button(page, 'انتخاب موقعیت روی نقشه').click()
  await page.locator('[role=dialog] .leaflet-container').waitFor()
  // The map is not moved, so the picker's starting point is taken. That is the latitude near 35.69
  // expected at the end.
  await button(page, 'انتخاب این نقطه').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page.locator('[data-slot=static-map-view] .leaflet-container').waitFor()
  // The button has changed its name, which shows that the form now holds a point.
  await button(page, 'تغییر موقعیت').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await button(page, 'انصراف').click()
  await page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟').waitFor()
  // Escape answers the question with staying. The save that follows proves that the edits are
  // still in the form.
  await page.keyboard.press('Escape')
  await button(page, 'ذخیره').click()
  await row(page, 'فارس، شیراز').waitFor()
  // The latitude may differ by 0.05. The street part of the address, which was not touched, has to
  // survive the save.
  expect(stored()).toMatchObject({ latitude: expect.closeTo(35.69, 1), address: expect.stringContaining('پلاک') })
})

test('a text that was not saved stays in its form; leaving it goes back to the overview', async () => {
  const page = await panel.open(OVERVIEW, DESKTOP)
  await row(page, 'درباره').click()
  const field = page.getByLabel('دربارهٔ مجموعه')
  // Blanks alone are a useful case: after the failed save they must stand in the field untrimmed,
  // and after the successful one the overview must report no text.
  await field.fill('  ')
  await panel.control.fault({ method: 'POST', path: RECORD, do: 'cut-before' })
  await button(page, 'ذخیره').click()
  await expect.poll(() => toastsOf(page)).toEqual(['متن «درباره» ذخیره نشد. دوباره امتحان کنید.'])
  expect([await field.inputValue(), await seriousFindings(page)]).toEqual(['  ', []])
  await button(page, 'ذخیره').click()
  await row(page, 'توضیحاتی تنظیم نشده است').click()

  // The locator is looked up again at each use, so it now finds the field of the newly opened
  // form.
  await field.fill('نیمه‌کاره')
  await button(page, 'انصراف').click()
  await page
    .getByRole('dialog')
    .getByRole('button', { name: /خروج|خارج/ })
    .click()
  // The end of the pattern rules out a section's address; a slash at the end is allowed.
  await expect.poll(() => addressOf(page)).toMatch(/workspace-online\/?$/)
  // Null comes from the blanks saved before; the unfinished text was dropped on leaving.
  expect(stored()?.about).toBeNull()
})

test('a tab that is returned to reads the record again, but not within a minute', async () => {
  const page = await panel.open(OVERVIEW, DESKTOP)
  await statusSwitch(page).waitFor()
  // Changes the record behind the open tab, which can learn of it only by reading again.
  await (await panel.api())(`POST /workspace/workspaces/${SAMPLE.businessA.id}/online`, { about: 'متن همکار' })

  await comeBack(page, 0)
  await comeBack(page)
  await row(page, 'متن همکار').waitFor()
  // One reading on opening and one for the two returns together, so the early return has to make
  // do with the copy it had.
  expect(await panel.control.requests(`GET ${RECORD}`)).toHaveLength(2)
})
