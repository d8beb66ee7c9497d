/*
 * Checks that two people who have the same form open do not undo each other's work. `editTogether`
 * opens both pages first, then edits and saves them one after the other, so the second save comes
 * from a form filled with values that are out of date by then. A form that sent back all its
 * fields would restore the old ones and fail here. The results are read from the server's records,
 * not from the screen.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { customers } from '@/server/records/customers'
import { onlinePages } from '@/server/records/online-pages'
import { services } from '@/server/records/services'
import { surveySettingsOf } from '@/server/records/surveys'
import { workingHours } from '@/server/records/working-hours'
import { CUSTOMERS, SAMPLE, SERVICES } from '@/server/seed/sample'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'
import { pickTime } from '../working-hours/controls'

const panel = setUpPanel()
const SATURDAY = 0

/**
 * Takes the hours of the business alone, not those of its members. Sorting as text is enough
 * because the times are padded with zeros.
 */
const saturdayHours = () =>
  panel.store
    .list(workingHours, { workspaceId: SAMPLE.businessA.id, entityType: 'workspace', dayOfWeek: SATURDAY })
    .map(({ startTime, endTime }) => `${startTime}-${endTime}`)
    .sort()

/** The owner and the admin open the same form; the first saves, then the second. */
async function editTogether(address: string, save: string, edits: [Edit, Edit], second = SAMPLE.admin) {
  const desks = [await panel.open(address), await panel.open(address, { as: second })]
  // Both forms must be filled before the first save. A page that loaded later would already hold
  // the first change, and the test would pass without a conflict.
  for (const page of desks) await page.locator('main').getByRole('textbox').or(button(page, save)).first().waitFor()
  for (const [place, page] of desks.entries()) {
    await edits[place]?.(page)
    await button(page, save).click()
    // Leaving the form is the sign that the save went through. Only then does the second colleague
    // begin.
    await expect.poll(() => addressOf(page)).not.toBe(address)
  }
}

type Edit = (page: Page) => Promise<unknown>

test('two colleagues edit one customer, and both changes stand', async () => {
  const { id } = CUSTOMERS.regular
  // The second form still holds the old note when it is saved, and must not write it back along
  // with the email.
  await editTogether(`/customers/edit?id=${id}`, 'ذخیرهٔ تغییرات', [
    (page) => page.getByLabel('یادداشت').fill('حساسیت به رنگ'),
    (page) => page.getByLabel('ایمیل').fill('her@example.com'),
  ])
  expect(panel.store.get(customers, id)).toMatchObject({ notes: 'حساسیت به رنگ', email: 'her@example.com' })
})

test('two colleagues edit one service, and both changes stand', async () => {
  const { id } = SERVICES.haircut
  await editTogether(`/settings/services/edit?id=${id}`, 'ذخیرهٔ تغییرات', [
    (page) => page.getByLabel('نام خدمت').fill('کوتاهی بلند'),
    (page) => page.getByRole('switch', { name: 'نوبت آنلاین' }).click(),
  ])
  expect(panel.store.get(services, id)).toMatchObject({ name: 'کوتاهی بلند', onlineBookable: false })
})

test('two colleagues edit two ways to reach the business, and both changes stand', async () => {
  await editTogether('/settings/workspace-online/contact', 'ذخیرهٔ اطلاعات تماس', [
    (page) => page.getByRole('textbox', { name: 'شمارهٔ تماس' }).fill('09125550001'),
    (page) => page.getByRole('textbox', { name: 'آیدی اینستاگرام' }).fill('@mahoor.new'),
  ])
  // With no record the default leaves `contactInfo` undefined, so the expectation below fails and
  // not the destructuring.
  const [{ contactInfo } = {}] = panel.store.list(onlinePages, { workspaceId: SAMPLE.businessA.id })
  expect(contactInfo).toMatchObject({ phoneCall: ['09125550001'], instagram: ['@mahoor.new'] })
})

test('the owner adds a map link on each of two devices, and both stay', async () => {
  const links = { balad: 'https://example.com/balad', neshan: 'https://example.com/neshan' }
  const edits: [Edit, Edit] = [
    (page) => page.getByLabel(/^بلد/).fill(links.balad),
    (page) => page.getByLabel(/^نشان/).fill(links.neshan),
  ]
  // The owner is passed as the second person too, so the same account is at work on both pages.
  await editTogether('/tools/surveys/map-links', 'ذخیرهٔ لینک‌ها', edits, SAMPLE.owner)
  expect(surveySettingsOf(panel.store, SAMPLE.businessA.id).mapLinks).toEqual(links)
})

test("two colleagues edit one day's hours, and both changes stand", async () => {
  await panel.open('/tools')
  const api = await panel.api()
  const kind = { entityType: 'workspace', entityId: SAMPLE.businessA.id, workspaceId: SAMPLE.businessA.id }
  const evening = { format: 'allow', period: 'weekly', dayOfWeek: SATURDAY, startTime: '21:00', endTime: '22:00' }
  // Saturday needs two ranges, so that each colleague can change a different one.
  await api('POST /working-hours', { ...kind, ...evening })
  expect(saturdayHours()).toEqual(['09:00-20:00', '21:00-22:00'])

  await editTogether(`/settings/working-hours/day?d=${SATURDAY}`, 'ذخیرهٔ ساعات کاری', [
    (page) => pickTime(page, 'شروع', '۱۰:۰۰'),
    (page) => pickTime(page, 'پایان', '۲۳:۰۰', 1),
  ])
  // The first moves 09:00 to 10:00 in the first range, the second 22:00 to 23:00 in the other. The
  // second form still showed 09:00, which must not return.
  expect(saturdayHours()).toEqual(['10:00-20:00', '21:00-23:00'])
})
