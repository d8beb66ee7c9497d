/*
 * Browser tests of a member's leave, closed hours and own weekly hours, run against a panel that
 * can refuse, hold or cut chosen requests. Where a test needs a fault, it is planted before the
 * step that should meet it, and the test then compares what the page shows with the requests sent
 * or the records stored. Days are picked in Aban with Persian digits, while the API takes the same
 * days as 1405-08 dates. Plain counts and reads do not wait, so a wait for a text or a closed
 * dialog has to come before them.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { cancelOnlineCommand } from '@/server/areas/customer-commands'
import { workingHours } from '@/server/records/working-hours'
import { CUSTOMERS, SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { pickDay, pickTime, rowsOf } from './controls'

const panel = setUpPanel()
const pageOf = ({ memberId }: { memberId: string }) => `/settings/workspace-users/member?id=${memberId}`
const NEW_BLOCK = '/working-hours/user/:id'
const WEEK = '/working-hours/staff/:id/weekly'

const leave = (page: Page) => page.getByRole('region', { name: 'مرخصی و زمان بسته' })
/**
 * The names of Sunday to Thursday end in this same word, so the pattern has to be tied to the
 * start.
 */
const saturday = (page: Page) => button(page, /^شنبه/)

/**
 * Both days belong to the leave: ۲۳ to ۲۵ makes three. It returns right after the last click, so
 * the caller must wait for the success or failure it expects.
 */
async function askLeave(page: Page, from: string, to: string) {
  await button(page, 'افزودن مرخصی').click()
  await pickDay(page, 'از روز', from)
  await pickDay(page, 'تا روز (اختیاری)', to)
  await button(page, 'ثبت مرخصی').click()
}

test.each([PHONE, DESKTOP])(
  'at $width px three days of leave are one row, under the visit they cover',
  async (device) => {
    const page = await panel.open(pageOf(SAMPLE.staff), device)
    await askLeave(page, '۲۳', '۲۵')
    await expect.poll(() => toastsOf(page)).toEqual(['مرخصی ثبت شد'])
    await page.getByRole('heading', { name: '۱ نوبت در این بازه هست' }).waitFor()
    expect(await rowsOf(leave(page))).toEqual([
      expect.stringContaining('شنبه ۲۳ آبان · ۱۱:۰۰ تا ۱۱:۴۵'),
      'شنبه ۲۳ آبان تا دوشنبه ۲۵ آبان ۳ روز کامل',
    ])
    // The dot at the end asks for at least one character of an id after the equals sign.
    expect(await leave(page).getByRole('link').getAttribute('href')).toMatch(/^\/calendar\?appointmentId=./)
    expect(await seriousFindings(page)).toEqual([])

    // The button's name goes on with the days of the leave, so only its beginning is matched.
    await button(page, /^برداشتن مرخصی/).click()
    await page.getByText('مرخصی‌ای در پیش نیست.').waitFor()
    expect(await leave(page).getByRole('link').count(), 'visits to be moved for no leave').toBe(0)
  },
)

test('the visits in a new leave are listed again on the way back from each, until they are settled', async () => {
  const colleaguesWork = {
    workspaceId: SAMPLE.businessA.id,
    customerId: CUSTOMERS.regular.id,
    services: [{ serviceId: SERVICES.haircut.id, staffId: SAMPLE.staff.memberId }],
  }
  // The 24th lies inside the leave of the 23rd to the 25th, so this visit joins the sample's own
  // one on the 23rd and the list starts with two.
  const span = { startTime: '1405-08-24T12:00', endTime: '1405-08-24T12:45' }
  const second = await (await panel.api())('POST /appointments', { ...colleaguesWork, ...span })
  const page = await panel.open(pageOf(SAMPLE.staff), PHONE)
  await askLeave(page, '۲۳', '۲۵')
  const visits = leave(page).getByRole('link')
  // The link has the form /calendar?appointmentId=…, so the part after the equals sign is the id.
  const appointmentId = (await visits.first().getAttribute('href'))?.split('=')[1] ?? ''
  await visits.first().click()
  await button(page, 'بیشتر').waitFor()
  await button(page, 'بازگشت').click()
  await visits.first().click()
  await button(page, 'بیشتر').waitFor()
  // Cancelled on the server while the visit is open, so the page can only learn of it by reading
  // the list again on the way back. Two visits less this one leaves the 1 expected below.
  await panel.control.run(cancelOnlineCommand, { appointmentId })
  await button(page, 'بازگشت').click()
  await page.getByText('۳ روز کامل').waitFor()
  await expect.poll(() => visits.count()).toBe(1)

  // The reception has seen to the other one.
  await panel.control.run(cancelOnlineCommand, { appointmentId: second.id })
  await comeBack(page)
  await expect.poll(() => visits.count()).toBe(0)
})

test('when the third of five days fails, and the list with it, a second try records only the rest', async () => {
  // The browser runs in a far-off time zone. A date shifted by it would show in the request bodies
  // at the end.
  const page = await panel.open(pageOf(SAMPLE.staff), { ...PHONE, timezone: 'America/Los_Angeles' })
  // The first read of the list has to be over before the faults are set, or it would use up the
  // one meant for the read after the failed save.
  await page.getByText('مرخصی‌ای در پیش نیست.').waitFor()
  // Days are sent in order, so the 23rd and 24th are stored and the 25th gets the 500.
  await panel.control.fault({ path: NEW_BLOCK, nth: 3, do: 'status', status: 500 })
  await panel.control.fault({ path: '/working-hours', do: 'cut-before' })
  await askLeave(page, '۲۳', '۲۷')
  await page.getByText(/^۲ روز ثبت شد و بقیه ثبت نشد\./).waitFor()
  await page.getByText('۲ روز کامل').waitFor()

  await button(page, 'ثبت مرخصی').press('Enter')
  await button(page, 'افزودن مرخصی').waitFor()
  await page.getByText('۵ روز کامل').waitFor()
  await page.getByRole('heading', { name: '۱ نوبت در این بازه هست' }).waitFor()
  const sent = await panel.control.requests(`POST ${NEW_BLOCK}`)
  // Five days make six requests: the 25th appears twice, once refused and once repeated, while the
  // stored 23rd and 24th are not sent again.
  expect(sent.map(({ body }) => body)).toMatchObject(
    [23, 24, 25, 25, 26, 27].map((day) => ({ date: `1405-08-${day}` })),
  )
})

test('hours that are corrected after a lost answer are closed once', async () => {
  const page = await panel.open('/working-hours/blocks/new', PHONE)
  // Counted in the server's store and compared with the number at the start, so blocks that the
  // sample may already hold do not matter.
  const closedRows = () => panel.store.list(workingHours).filter(({ format, date }) => format === 'block' && date)
  const before = closedRows().length
  // The block is stored although the page sees a network failure, so a record with the old end
  // exists before the correction is sent.
  await panel.control.fault({ path: NEW_BLOCK, do: 'cut-after' })
  await button(page, 'بستن ساعت').click()
  await page.locator('[data-slot=field-error]', { hasText: 'اینترنت' }).waitFor()
  await pickTime(page, 'زمان پایان', '۱۱:۰۰')
  await button(page, 'بستن ساعت').click()
  await expect.poll(() => toastsOf(page)).toEqual(['ساعت بسته شد'])
  // A second try that merely added its block would give before + 2.
  expect(closedRows()).toHaveLength(before + 1)
  expect(closedRows().at(-1)).toMatchObject({ startTime: '09:00', endTime: '11:00' })
})

test('a member records a few hours herself, once although an answer is lost; a leave is hidden while it goes, and returns when it stays', async () => {
  const page = await panel.open('/settings/workspace-users/member', { as: SAMPLE.onLeave })
  const [someHours, wholeDay] = ['سه‌شنبه ۱۹ آبان ۱۴:۰۰ تا ۱۶:۰۰', 'پنج‌شنبه ۲۱ آبان تمام روز']
  await button(page, 'افزودن مرخصی').click()
  await page.getByRole('radio', { name: 'چند ساعت' }).click()
  await pickDay(page, 'روز', '۱۹')
  await pickTime(page, 'از ساعت', '۱۴:۰۰')
  // Only the start has been picked so far, and the form refuses this try because the end has to
  // come after ۱۴:۰۰.
  await button(page, 'ثبت مرخصی').click()
  await page.getByText('ساعت پایان باید بعد از ساعت شروع باشد.').waitFor()
  await pickTime(page, 'تا ساعت', '۱۶:۰۰')
  await panel.control.fault({ path: NEW_BLOCK, do: 'cut-after' })
  await button(page, 'ثبت مرخصی').click()
  // No further click is made: the form closes although the answer was cut, and the rows show the
  // new hours a single time, ahead of the later day.
  await button(page, 'افزودن مرخصی').waitFor()
  expect(await rowsOf(leave(page))).toEqual([someHours, wholeDay])

  // Two cuts, because a failed removal is tried once more without a click. Both requests appear
  // below with status 0, meaning no answer came.
  await panel.control.fault({ method: 'DELETE', path: '/working-hours/:id', do: 'cut-before', times: 2 })
  // Holding the list's next read keeps the page between the failure and the fresh list, long
  // enough to see that the row is hidden. Clearing the hold lets the row return.
  const slowRead = await panel.control.fault({ path: '/working-hours', do: 'hold' })
  await button(page, 'برداشتن مرخصی پنج‌شنبه ۲۱ آبان').click()
  await expect
    .poll(() => panel.control.requests('DELETE /working-hours/:id'))
    .toMatchObject([{ status: 0 }, { status: 0 }])
  expect(await rowsOf(leave(page))).toEqual([someHours])
  await slowRead.clear()
  await expect.poll(() => toastsOf(page)).toContain('مرخصی برداشته نشد.')
  expect(await rowsOf(leave(page))).toEqual([someHours, wholeDay])
})

test.each([PHONE, DESKTOP])(
  'at $width px own hours are checked, guarded, and kept over a failed save',
  async (device) => {
    const page = await panel.open(pageOf(SAMPLE.staff), device)
    const editor = page.getByRole('dialog', { name: 'ساعات کاری شنبه' })
    const save = () => button(editor, 'ذخیرهٔ ساعات کاری').click()
    await saturday(page).click()
    await page.getByRole('radio', { name: 'تعطیل' }).click()
    await button(editor, 'انصراف').click()
    await button(page, 'خروج بدون ذخیره').click()
    // The selector covers the editor and the question about leaving. With first(), detached means
    // that neither is left in the page.
    await page.locator('[role=dialog], [role=alertdialog]').first().waitFor({ state: 'detached' })
    expect(await saturday(page).innerText()).toContain('مثل ساعت مجموعه (۰۹:۰۰ تا ۲۰:۰۰)')
    // Friday is a closed day and offers no button. The lookahead skips a name that begins with the
    // plural, "Fridays", which is not the weekday itself.
    expect(await button(page, /^جمعه(?!\u200cها)/).count()).toBe(0)

    await saturday(page).click()
    await page.getByRole('radio', { name: 'ساعت دیگر' }).click()
    // The added range ends at ۲۲:۰۰, past the closing time of ۲۰:۰۰. The page says so but still
    // lets it be saved, as the last text check shows.
    await button(editor, 'افزودن بازه').click()
    await editor.getByText(/^بخشی از این ساعت بیرون/).waitFor()
    // Index 1 is the added range. Its start at ۱۹:۰۰ lies before the end of the first range, so
    // they overlap until that one is cut to ۱۳:۰۰.
    await pickTime(page, 'از', '۱۹:۰۰', 1)
    await save()
    await editor.getByText('بازه‌ها روی هم افتاده‌اند. ساعت‌ها را جدا کنید.').waitFor()
    expect(await seriousFindings(page)).toEqual([])

    await pickTime(page, 'تا', '۱۳:۰۰')
    // The first save uses up both cuts, its own request and one automatic repeat, and then shows
    // the alert. The second save gets through, which makes the three PUT requests counted below.
    await panel.control.fault({ method: 'PUT', path: WEEK, do: 'cut-before', times: 2 })
    await save()
    await editor.getByRole('alert').waitFor()
    await save()
    await expect.poll(() => toastsOf(page)).toContain('ساعات کاری شنبه ذخیره شد')
    await editor.waitFor({ state: 'detached' })
    expect(await saturday(page).innerText()).toContain('۰۹:۰۰ تا ۱۳:۰۰، ۱۹:۰۰ تا ۲۲:۰۰')
    expect(await panel.control.requests(`PUT ${WEEK}`)).toHaveLength(3)
    // Once more after the lost answer, and not after the good one.
    expect(await panel.control.requests(`GET ${WEEK}`)).toHaveLength(2)
  },
)

test("a member's week follows a change of the opening hours at once", async () => {
  const page = await panel.open('/settings/working-hours')
  // Moves by links inside the app, since loading an address afresh would drop what the app
  // remembers and hide a stale week. A link may be drawn more than once, hence the first visible
  // one.
  const follow = (address: string) => page.locator(`a[href="${address}"]:visible`).first().click()
  async function openMember() {
    for (const address of ['/tools', '/settings/workspace-users', pageOf(SAMPLE.staff)]) await follow(address)
  }
  await openMember()
  // The member's week must have been read once before the change, or there would be no older copy
  // that could wrongly be shown.
  await saturday(page).waitFor()

  for (const address of ['/tools', '/settings/working-hours', '/settings/working-hours/day?d=0']) await follow(address)
  await pickTime(page, 'شروع', '۱۰:۰۰')
  await button(page, 'ذخیرهٔ ساعات کاری').click()
  await expect.poll(() => addressOf(page)).toBe('/settings/working-hours')
  await openMember()
  await expect.poll(() => saturday(page).innerText()).toContain('۱۰:۰۰ تا ۲۰:۰۰')
})
