/*
 * Browser tests of a business's weekly hours and days off, from the list to the page of one day
 * and the copying of its hours to others. What a save did is mostly read back through the API, so
 * that a leftover or doubled row cannot hide behind a page that looks right. Faults are set before
 * the click that should meet them. A refused write leaves nothing behind, whereas one that is cut
 * afterwards is stored, and the page has to end with the right rows in both cases.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { PERMISSION_COPY } from '@/core/shared-copy'
import type { WorkingHoursRange } from '@/features/working-hours/working-hours'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { pickDay, pickTime, rowsOf } from './controls'

const panel = setUpPanel()
const LIST = '/settings/working-hours'
const [A, B] = [SAMPLE.businessA.id, SAMPLE.businessB.id]
/**
 * The week is numbered from Saturday as 0 to Friday as 6. The same number stands in the API's
 * dayOfWeek and in the d of a day's address.
 */
const [SATURDAY, SUNDAY, MONDAY, THURSDAY, FRIDAY] = [0, 1, 2, 5, 6]

const save = (page: Page) => button(page, 'ذخیرهٔ ساعات کاری').click()
const formError = (page: Page) => page.locator('main [data-slot=field-error]')
const daysOff = (page: Page) => page.getByRole('region', { name: 'روزهای تعطیل' })

/**
 * The rows as the API returns them, for business A unless another is named. The hours belong to
 * the workspace itself, so its id is sent both as the entity and as the workspace.
 */
async function storedRows(dayOfWeek: number, workspaceId = A) {
  const api = await panel.api()
  const query = `entityType=workspace&entityId=${workspaceId}&workspaceId=${workspaceId}&dayOfWeek=${dayOfWeek}`
  return (await api<{ workingHours: WorkingHoursRange[] }>(`GET /working-hours?${query}`)).workingHours
}

/**
 * One short text for a row, such as "09:00-13:00", with " off" added when the row is kept but not
 * active. The order is the API's own, and the checks rely on it.
 */
const storedHours = async (dayOfWeek: number, workspaceId = A) =>
  (await storedRows(dayOfWeek, workspaceId)).map(
    (row) => `${row.startTime}-${row.endTime}${row.isActive ? '' : ' off'}`,
  )

/** A write is stored and never answered, and the look at the record that follows fails too. */
async function loseAnswerOf(method: string, path: string) {
  await panel.control.fault({ method, path, do: 'cut-after' })
  await panel.control.fault({ method: 'GET', path: '/working-hours', nth: 2, do: 'cut-before' })
}

test.each([
  ['refused', PHONE, { do: 'status', status: 500 }],
  ['stored but never answered', DESKTOP, { do: 'cut-after' }],
] as const)('overlapping ranges are not sent, and a range that was %s is saved once', async (_, device, fault) => {
  // Friday is closed in business B, so both ranges are new and are sent as two POST requests.
  const page = await panel.open(LIST, { ...device, workspaceId: B })
  await page.getByRole('link', { name: 'جمعه تعطیل' }).click()
  await page.getByRole('radio', { name: 'باز' }).click()
  await pickTime(page, 'پایان', '۱۳:۰۰')
  await button(page, 'افزودن بازه').click()
  // The second range would run from ۱۲:۰۰ to ۱۶:۰۰ while the first ends at ۱۳:۰۰. Both are marked,
  // which is why the same message is expected twice.
  await pickTime(page, 'شروع', '۱۲:۰۰', 1)
  await pickTime(page, 'پایان', '۱۶:۰۰', 1)
  await save(page)
  await expect
    .poll(() => formError(page).allInnerTexts())
    .toEqual(Array(2).fill('این بازه با بازهٔ دیگر روز هم‌پوشانی دارد.'))
  expect(await panel.control.requests('POST /working-hours')).toEqual([])
  expect(await seriousFindings(page)).toEqual([])

  await pickTime(page, 'شروع', '۱۴:۰۰', 1)
  // The first range is stored normally and only the second, ۱۴:۰۰ to ۱۶:۰۰, meets the fault. A
  // retry that sent both again would leave three rows.
  await panel.control.fault({ method: 'POST', path: '/working-hours', nth: 2, ...fault })
  await save(page)
  // Only the refused write needs another click. After the lost answer the page has to find out for
  // itself that the range is stored.
  if (fault.do === 'status') {
    await formError(page).waitFor()
    expect(await toastsOf(page)).toEqual([])
    await save(page)
  }
  await page.getByRole('link', { name: 'جمعه ۹:۰۰ تا ۱۳:۰۰ ۱۴:۰۰ تا ۱۶:۰۰' }).waitFor()
  await expect.poll(() => toastsOf(page)).toEqual(['ساعات کاری ذخیره شد'])
  expect(await storedHours(FRIDAY, B)).toEqual(['09:00-13:00', '14:00-16:00'])
  expect(await seriousFindings(page)).toEqual([])
})

test('a closed day keeps its row, and odd times survive its reopening', async () => {
  const [row] = await storedRows(SATURDAY)
  // Written through the API before the page opens, so the form has to carry times that were not
  // picked in it.
  await (await panel.api())(`PUT /working-hours/${row?.id}`, { startTime: '09:10', endTime: '23:59' })
  const page = await panel.open(`${LIST}/day?d=${SATURDAY}`, PHONE)
  await page.getByRole('radio', { name: 'تعطیل' }).click()
  await save(page)
  // Without exact, the name would also fit other closed days, since several weekday names end in
  // this word. Waiting for the link also makes sure that the save is over before the rows are
  // read.
  await page.getByRole('link', { name: 'شنبه تعطیل', exact: true }).click()
  expect(await storedHours(SATURDAY)).toEqual(['09:10-23:59 off'])

  await page.getByRole('radio', { name: 'باز' }).click()
  await save(page)
  await expect.poll(() => addressOf(page)).toBe(LIST)
  // The same id shows that the row was switched off and on, not replaced. An array match also
  // compares lengths, so a second row would fail here.
  expect(await storedRows(SATURDAY)).toMatchObject([
    { id: row?.id, startTime: '09:10', endTime: '23:59', isActive: true },
  ])
})

test('a range whose answer was lost does not stay beside the one it was changed into', async () => {
  const page = await panel.open(`${LIST}/day?d=${FRIDAY}`, { workspaceId: B })
  await page.getByRole('radio', { name: 'باز' }).click()
  // The range is stored, but the page can neither get the answer nor look it up, so it has to show
  // an error with the outcome unknown.
  await loseAnswerOf('POST', '/working-hours')
  await save(page)
  await formError(page).waitFor()
  await pickTime(page, 'پایان', '۱۳:۰۰')
  await save(page)
  await expect.poll(() => addressOf(page)).toBe(LIST)
  // One row is left, with the corrected end. A plain second POST would have left the first range
  // beside it.
  expect(await storedHours(FRIDAY, B)).toEqual(['09:00-13:00'])
})

test('closing a day after a half-done opening switches off what that opening wrote, answered or not', async () => {
  const page = await panel.open(`${LIST}/day?d=${FRIDAY}`)
  await page.getByRole('radio', { name: 'باز' }).click()
  await button(page, 'افزودن بازه').click()
  await loseAnswerOf('POST', '/working-hours')
  await save(page)
  await formError(page).waitFor()
  await page.getByRole('radio', { name: 'تعطیل' }).click()
  await save(page)
  await expect.poll(() => addressOf(page)).toBe(LIST)
  // Closing keeps both rows and switches them off, including the one whose answer never came. Had
  // that one been missed, it would stand here without " off".
  expect(await storedHours(FRIDAY)).toEqual(['10:00-14:00 off', '14:00-16:00 off'])
})

test('a removed range asks before it is left, and is gone although the answer was lost', async () => {
  const page = await panel.open(LIST, PHONE)
  await page.getByRole('link', { name: /^پنج‌شنبه/ }).click()
  await button(page, 'حذف').first().click()
  // Going back with an unsaved removal brings up the question. Escape then answers it by staying,
  // and the removal is still in the form to be saved.
  await (await watchHistory(page)).back()
  await button(page, 'خروج بدون ذخیره').waitFor()
  await page.keyboard.press('Escape')

  await panel.control.fault({ method: 'DELETE', path: '/working-hours/:id', do: 'cut-after' })
  await save(page)
  await expect.poll(() => addressOf(page)).toBe(LIST)
  // Thursday starts with 09:00-13:00 and 14:00-20:00, and the first of them was removed.
  expect(await storedHours(THURSDAY)).toEqual(['14:00-20:00'])
})

test('a copy that left a day half filled completes it at the next try', async () => {
  const api = await panel.api()
  // Saturday and Sunday lose their single row, so the copy has to create both of Thursday's ranges
  // there.
  for (const day of [SATURDAY, SUNDAY]) await api(`DELETE /working-hours/${(await storedRows(day))[0]?.id}`)
  const page = await panel.open(`${LIST}/day?d=${THURSDAY}`, PHONE)
  await button(page, 'همین ساعت‌ها برای روزهای دیگر').click()
  // The days other than Friday start out chosen, so these clicks take Tuesday and Wednesday out
  // and leave Saturday, Sunday and Monday.
  for (const name of ['سه‌شنبه', 'چهارشنبه']) await button(page, name).click()
  await panel.control.fault({ method: 'POST', path: '/working-hours', nth: 2, do: 'status', status: 500 })
  await button(page, 'اعمال').click()
  await page.getByText('ساعات بعضی روزها ذخیره نشد. دوباره امتحان کنید.').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await button(page, 'اعمال').click()
  await expect.poll(() => toastsOf(page)).toEqual(['ساعات روزهای دیگر ذخیره شد'])
  // Exactly two ranges a day: the second try adds what was missing and does not repeat what the
  // first one stored.
  for (const day of [SATURDAY, SUNDAY, MONDAY]) expect(await storedHours(day)).toEqual(['09:00-13:00', '14:00-20:00'])
})

test('days with hours of their own keep them, and the copy says that nothing was written', async () => {
  const page = await panel.open(`${LIST}/day?d=${SATURDAY}`, PHONE)
  await button(page, 'همین ساعت‌ها برای روزهای دیگر').click()
  // With these four taken out, Thursday is the only day still chosen. It has two ranges, which a
  // copy of a single range does not overwrite.
  for (const name of ['یک‌شنبه', 'دوشنبه', 'سه‌شنبه', 'چهارشنبه']) await button(page, name).click()
  await button(page, 'اعمال').click()
  await page.getByText('ساعتی عوض نشد. پنج‌شنبه چند بازه دارد و تغییر نکرد.').waitFor()
  expect(await toastsOf(page)).toEqual([])
})

test('one unsaved range is copied over days of one range, opens a closed one, and leaves its own day alone', async () => {
  const page = await panel.open(`${LIST}/day?d=${SATURDAY}`)
  // This start is never saved. The copy takes it from the form, so the other days get 11:00 while
  // Saturday's own row still says 09:00.
  await pickTime(page, 'شروع', '۱۱:۰۰')
  await button(page, 'همین ساعت‌ها برای روزهای دیگر').click()
  // Friday is not chosen at first, so this click adds it.
  await button(page, 'جمعه').click()
  await button(page, 'اعمال').click()
  await expect.poll(() => toastsOf(page)).toEqual(['ساعات ذخیره شد. پنج‌شنبه چند بازه دارد و تغییر نکرد.'])
  for (const day of [SUNDAY, FRIDAY]) expect(await storedHours(day)).toEqual(['11:00-20:00'])
  expect(await storedHours(SATURDAY)).toEqual(['09:00-20:00'])
})

test('days off are added, removed, brought back, and a partial removal tells what is left', async () => {
  const page = await panel.open(LIST, PHONE)
  const threeDays = ['شنبه ۲۳ آبان تا دوشنبه ۲۵ آبان ۳ روز']
  await button(page, 'افزودن روز تعطیل').click()
  await pickDay(page, 'از روز', '۲۳')
  await pickDay(page, 'تا روز (اختیاری)', '۲۵')
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'ثبت روز تعطیل').click()
  await expect.poll(() => toastsOf(page)).toEqual(['۳ روز تعطیل ثبت شد'])
  await expect.poll(() => rowsOf(daysOff(page))).toEqual(threeDays)

  await button(page, /^برداشتن تعطیلی/).click()
  await page.getByText('روز تعطیلی در پیش نیست.').waitFor()
  // Brings the days back after they were removed, and they must join into the same single row
  // again.
  await button(page, 'برگرداندن').click()
  await expect.poll(() => rowsOf(daysOff(page))).toEqual(threeDays)

  // One of the three removals is refused, which gives the two removed and one left in the message.
  await panel.control.fault({ method: 'DELETE', path: '/working-hours/:id', do: 'status', status: 500 })
  await button(page, /^برداشتن تعطیلی/).press('Enter')
  await expect.poll(() => toastsOf(page)).toContain('۲ روز برداشته شد و ۱ روز هنوز تعطیل است.')
  expect(await rowsOf(daysOff(page))).toHaveLength(1)
})

test('staff see the week after a failed read, add no day off, and may only look at a weekday', async () => {
  // A new tab has not loaded the hours yet, so the fault can be in place before the first read.
  const page = await panel.newTab({ as: SAMPLE.staff })
  await panel.control.fault({ path: '/working-hours', do: 'status', status: 500 })
  await page.goto(LIST)
  await page.getByText('ساعات کاری دریافت نشد.').waitFor()
  await button(page, 'دوباره امتحان کنید').click()
  await page.getByText('روز تعطیلی در پیش نیست.').waitFor()
  // A count of zero would also hold before the list has loaded, so the text above is awaited
  // first.
  expect(await daysOff(page).getByRole('button').count()).toBe(0)

  await page.getByRole('link', { name: /^دوشنبه/ }).click()
  await page.getByText(PERMISSION_COPY.ownerOrAdminOnly).waitFor()
  // The form is still drawn for staff, but with no button or input that can be used.
  expect(await page.locator('form :is(button, input):enabled').count()).toBe(0)

  // Days end at 6, so 7 is the first number past the week.
  await page.goto(`${LIST}/day?d=7`)
  await page.getByText('این روز پیدا نشد. از فهرست ساعات کاری دوباره انتخابش کنید.').waitFor()
})

test("after a switch of business a slow answer about the first one's hours is not shown", async () => {
  const page = await panel.newTab()
  const slow = await panel.control.fault({ path: '/working-hours', query: { workspaceId: A }, do: 'hold' })
  await page.goto(LIST)
  // The switch must wait until the request for A is under way, or there would be no late answer to
  // test.
  await expect.poll(() => panel.control.requests('GET /working-hours')).toHaveLength(1)
  await page.getByText(SAMPLE.businessA.name).filter({ visible: true }).click()
  await page.getByText(SAMPLE.businessB.name).filter({ visible: true }).click()
  await page.getByText('روز تعطیلی در پیش نیست.').waitFor()

  // The listener has to be in place before the hold is cleared, or the answer could pass
  // unnoticed. That is why the promise is awaited only afterwards.
  const lateAnswer = page.waitForResponse((response) => response.url().includes(`entityId=${A}`))
  await slow.clear()
  await (await lateAnswer).finished()
  // These are B's hours, still shown after A's answer has fully arrived.
  expect((await rowsOf(page.getByRole('main')))[0]).toBe('شنبه ۱۶:۰۰ تا ۲۱:۰۰')
})
