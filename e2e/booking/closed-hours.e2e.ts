/*
 * Follows closed hours through their life: closing, moving, editing and opening again, from the
 * form pages and from the calendar. Results are checked on screen and, in the first two tests, in
 * the server's store, where a duplicate or a leftover would show. Faults make answers unreadable,
 * late or failed, because a repeated attempt must neither close hours twice nor lose track of what
 * the server has already done.
 */
import { expect, test } from 'vitest'
import { workingHours } from '@/server/records/working-hours'
import { PINNED_TODAY, SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { choose, goBack } from './controls'

const panel = setUpPanel()
const BLOCKS = '/working-hours/blocks'
const { staff, businessA } = SAMPLE

/**
 * Reads the store directly, past the page and its caches. Entries are narrowed to one member and
 * one day, by default the pinned one, and to the block format.
 */
const blocksOf = (entityId: string, date = PINNED_TODAY) =>
  panel.store.list(workingHours, { workspaceId: businessA.id, entityId, date, format: 'block' })

test("the owner closes a colleague's hours once, through a lost answer and a double tap", async () => {
  const page = await panel.newTab(PHONE)
  const members = { method: 'GET', path: '/workspace/workspaces/:id/users' }
  // The hold lasts until cleared, so a repeated read of the members cannot get through and enable
  // the button early.
  const late = await panel.control.fault({ ...members, do: 'hold', times: 'always' })
  await page.goto(`${BLOCKS}/new`)
  await button(page, 'بستن ساعت').waitFor()
  expect(await button(page, 'بستن ساعت').isDisabled()).toBe(true)
  await late.clear()
  await page.getByRole('button', { name: `${SAMPLE.owner.fullName} (خودتان)` }).click()
  await page.getByRole('radio', { name: staff.fullName }).click()
  await choose(page, 'زمان شروع', '۱۶:۰۰')
  // Moving the start to 16:00 leaves the end no longer after it, and the form says so at once.
  // Setting 17:00 repairs the range.
  await page.getByText('زمان پایان باید بعد از زمان شروع باشد').waitFor()
  await choose(page, 'زمان پایان', '۱۷:۰۰')
  expect(await seriousFindings(page)).toEqual([])

  await panel.control.fault({ method: 'POST', path: '/working-hours/user/:id', do: 'broken-body' })
  await button(page, 'بستن ساعت').click()
  await page.locator('[data-slot=field-error]').waitFor()
  // This new hold keeps the second attempt pending, so both clicks of the double click fall within
  // one save.
  const slow = await panel.control.fault({ method: 'POST', path: '/working-hours/user/:id', do: 'hold' })
  await button(page, 'بستن ساعت').dblclick()
  await button(page, 'در حال ذخیره…').waitFor()
  await slow.clear()

  await expect.poll(() => toastsOf(page)).toEqual(['۱ نوبت در این بازه هست'])
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  // Two requests in all: the one whose answer was unreadable, and a single one for the double
  // click.
  expect(await panel.control.requests('POST /working-hours/user/:id')).toHaveLength(2)
  // The array must match in length, so the repeated request left one block from 16:00 to 17:00,
  // not two.
  expect(blocksOf(staff.memberId)).toMatchObject([{ startTime: '16:00', endTime: '17:00' }])
})

test('closed hours move to another day, and are opened again after a failed try', async () => {
  const api = await panel.api()
  const block = { workspaceId: businessA.id, period: 'once', date: PINNED_TODAY, startTime: '13:00', endTime: '14:00' }
  await api(`POST /working-hours/user/${staff.memberId}`, block)
  // The id is known only after the block has been created through the API. The path ends in an
  // open date parameter so that either day can be added to it below.
  const editPath = `${BLOCKS}/${blocksOf(staff.memberId)[0]?.id}/edit?userId=${staff.memberId}&date=`

  const page = await panel.open(editPath + PINNED_TODAY, { ...DESKTOP, as: staff })
  await page.locator('#block-date').click()
  await page.getByRole('dialog').getByText('۱۹', { exact: true }).click()
  await goBack(page)
  await page.getByText('تغییرات ذخیره نشده؛ خارج می‌شوید؟').waitFor()
  // Escape dismisses the question and stays on the form with the new date, which the save then
  // sends.
  await page.keyboard.press('Escape')
  await button(page, 'ذخیرهٔ تغییرات').click()
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  expect(blocksOf(staff.memberId, '1405-08-19')).toHaveLength(1)

  await page.goto(editPath + PINNED_TODAY)
  // The block now belongs to the 19th, so its id together with the former day finds nothing.
  await page.getByText('این ساعت بسته پیدا نشد. شاید حذف شده باشد.').waitFor()

  await page.goto(`${editPath}1405-08-19`)
  await button(page, 'باز کردن ساعت').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'باز کردن ساعت').click()
  // The first click merely opened the confirmation, so the fault is set in time for the request
  // sent from inside the sheet.
  await panel.control.fault({ method: 'DELETE', path: '/working-hours/:id', do: 'status', status: 500 })
  const sheet = page.getByRole('dialog')
  await button(sheet, 'باز کردن ساعت').click()
  await sheet.getByText('مشکلی پیش آمد. دوباره امتحان کنید.').waitFor()
  // The sheet stays open after the failure, and the second try goes through because the fault
  // applied once.
  await button(sheet, 'باز کردن ساعت').click()
  await expect.poll(() => toastsOf(page)).toContain('ساعت باز شد')
  await expect.poll(() => addressOf(page)).toBe('/calendar')
  expect(blocksOf(staff.memberId, '1405-08-19')).toEqual([])
})

test.each([
  ['the day', PHONE],
  ['the week', DESKTOP],
])('%s shows hours as soon as they are closed, and frees them although an answer is lost', async (_, device) => {
  const page = await panel.open('/calendar', device)
  const hatched = page.locator('.fc-event-block')
  // The test table passes the same DESKTOP object, so comparing by identity tells the week run
  // from the day run.
  if (device === DESKTOP) {
    await page.getByRole('tab', { name: 'هفته' }).click()
    await page.locator('.paper-heads').waitFor()
  }
  await page.locator('[data-visit]').first().waitFor()
  await button(page, 'بستن ساعت').click()
  await choose(page, 'زمان شروع', '۰۸:۰۰')
  await choose(page, 'زمان پایان', '۰۸:۴۵')
  await button(page, 'بستن ساعت').click()
  await expect.poll(() => toastsOf(page)).toContain('ساعت بسته شد')

  await hatched.click()
  await page.getByRole('dialog').getByText('۰۸:۰۰ تا ۰۸:۴۵').waitFor()
  await button(page, 'ویرایش ساعت').click()
  await choose(page, 'زمان پایان', '۰۹:۰۰')
  await button(page, 'ذخیرهٔ تغییرات').click()
  // The end moves from 08:45 to 09:00 without a reload, so the calendar itself must pick up the
  // edit. The attribute is polled because the element exists before it is updated.
  await expect.poll(() => hatched.getAttribute('title')).toContain('۰۹:۰۰')

  await hatched.click()
  await button(page, 'باز کردن ساعت').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'باز کردن ساعت').click()
  const question = page.locator('[data-slot=sheet-step]')
  await panel.control.fault({ method: 'DELETE', path: '/working-hours/:id', do: 'broken-body' })
  // Scoped to the confirming step, as the button that led here has the same name.
  await button(question, 'باز کردن ساعت').click()
  await expect.poll(() => toastsOf(page)).toContain('ساعت باز شد')
  // Although the answer could not be read, the hours must leave the calendar and the dialog must
  // close.
  await hatched.waitFor({ state: 'detached' })
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(addressOf(page)).toContain('/calendar')
})
