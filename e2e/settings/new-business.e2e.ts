/*
 * Follows an owner through setting up a business on a phone: a service, weekly hours, a colleague
 * with hours and leave of their own, and a second service. It is one long test because each step
 * builds on the data and the cached pages of the one before. `goToTool` moves between the settings
 * without a reload, which would throw that cache away. At the end the same facts are read back
 * through the API, so that what the screen showed is compared with what the server holds.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { TeamHours } from '@/features/working-hours/working-hours'
import { CATEGORIES, SAMPLE } from '@/server/seed/sample'
import { cardOf } from '../services/locators'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { pickDay, pickTime, rowsOf } from '../working-hours/controls'

const panel = setUpPanel()
/**
 * The number is all that is known of the colleague. The members page lists them by it, the
 * assignment dialog says 'بدون نام', and the server gives an empty `fullName`.
 */
const COLLEAGUE = '09351234567'

const toastSays = (page: Page, text: string) => expect.poll(() => toastsOf(page)).toContain(text)
const sheetClosed = (page: Page) => page.getByRole('dialog').waitFor({ state: 'detached' })

/** Back to the tools page and on from there, so that everything cached on the way is still there. */
async function goToTool(page: Page, address: string) {
  const history = await watchHistory(page)
  // Ends only if a tools page lies behind the current one in the history, which holds here because
  // the test opens on `/tools`.
  while (!addressOf(page).startsWith('/tools')) await history.back()
  await page.locator(`a[href="${address}"]:visible`).first().click()
}

async function addService(page: Page, name: string, price: string) {
  await button(page, 'افزودن خدمت').click()
  await page.getByLabel('نام خدمت').fill(name)
  await button(page, /^دسته/).click()
  await page.getByRole('radio', { name: CATEGORIES.barber.name }).click()
  await sheetClosed(page)
  await page.getByLabel('قیمت', { exact: true }).fill(price)
  await button(page, 'ثبت خدمت').click()
  // The card is the sign that the service was created, so the caller can go on at once.
  await cardOf(page, { name }).waitFor()
}

test('an owner describes a whole new business on her phone, and the server holds what she saw', async () => {
  const api = await panel.api()
  const workspaceId = (await api('POST /workspace/workspaces', { name: 'پیرایش نو' })).workspace.id
  await api(`POST /workspace/${workspaceId}/agent/onboarding/manual`)
  const page = await panel.open('/tools', { ...PHONE, workspaceId })

  await page.locator('a[href="/settings/services"]:visible').first().click()
  await page.getByText('هنوز خدمتی اینجا نیست').waitFor()
  await addService(page, 'اصلاح مو', '۲۵۰۰۰۰')
  // Nobody was chosen for this service: the owner, still the only member, is assigned without
  // being asked.
  await cardOf(page, { name: 'اصلاح مو' }).getByText('۱ همکار').waitFor()

  await goToTool(page, '/settings/working-hours')
  await page.getByRole('link', { name: 'شنبه تعطیل', exact: true }).click()
  await page.getByRole('radio', { name: 'باز' }).click()
  // Only the end is set, because the start already stands at 9:00. The last argument of `pickTime`
  // picks the range, and 1 is the second.
  await pickTime(page, 'پایان', '۱۳:۰۰')
  await button(page, 'افزودن بازه').click()
  await pickTime(page, 'شروع', '۱۶:۰۰', 1)
  await pickTime(page, 'پایان', '۲۱:۰۰', 1)
  await button(page, 'همین ساعت‌ها برای روزهای دیگر').click()
  await button(page, 'اعمال').click()
  await toastSays(page, 'ساعات روزهای دیگر ذخیره شد')
  await button(page, 'ذخیرهٔ ساعات کاری').click()
  // Six links are Saturday to Thursday. Friday stays closed, as the empty first day of both rows
  // below confirms.
  await expect.poll(() => page.getByRole('link', { name: '۹:۰۰ تا ۱۳:۰۰ ۱۶:۰۰ تا ۲۱:۰۰' }).count()).toBe(6)

  await goToTool(page, '/settings/workspace-users')
  await page.getByRole('link', { name: 'افزودن همکار' }).click()
  await page.getByLabel('شمارهٔ موبایل همکار').fill(COLLEAGUE)
  await page.keyboard.press('Enter')
  await page.getByRole('link', { name: COLLEAGUE }).click()
  await button(page, /^شنبه/).click()
  await page.getByRole('radio', { name: 'ساعت دیگر' }).click()
  // The colleague's own hours begin as a copy of the two business ranges. Without the first, 16:00
  // to 21:00 is left.
  await button(page, 'حذف بازهٔ ۱').click()
  await button(page, 'ذخیرهٔ ساعات کاری').click()
  await sheetClosed(page)
  await button(page, 'افزودن مرخصی').click()
  await pickDay(page, 'از روز', '۲۴')
  await button(page, 'ثبت مرخصی').click()
  await toastSays(page, 'مرخصی ثبت شد')
  expect(await rowsOf(page.getByRole('region', { name: 'مرخصی و زمان بسته' }))).toEqual([
    expect.stringContaining('۲۴ آبان تمام روز'),
  ])

  // The services page was cached before the colleague joined, and must offer the new member all
  // the same.
  await goToTool(page, '/settings/services')
  await addService(page, 'اصلاح ریش', '۱۲۰۰۰۰')
  // With two members nobody is assigned by default, so the colleague has to be chosen here and
  // ends up as the only one.
  await page.getByRole('main').getByRole('button', { name: 'انتخاب همکاران' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'بدون نام' }).click()
  await button(page, 'ذخیرهٔ همکاران').click()
  await cardOf(page, { name: 'اصلاح ریش' }).getByText('۱ همکار').waitFor()

  // The newest service comes first. `toMatchObject` also compares the length of arrays, so a
  // second member on either service would fail.
  expect((await api(`GET /workspace/${workspaceId}/services`)).services).toMatchObject([
    { name: 'اصلاح ریش', estimatedPrice: 120_000, staffServices: [{ user: { fullName: '' } }] },
    { name: 'اصلاح مو', estimatedPrice: 250_000, staffServices: [{ user: { fullName: SAMPLE.owner.fullName } }] },
  ])
  const fridayToMonday = `workspaceId=${workspaceId}&from=2026-11-13&days=4`
  const { members } = await api<{ members: TeamHours[] }>(`GET /working-hours/team?${fridayToMonday}`)
  const hours = members.map(({ days }) =>
    days.map(({ ranges }) => ranges.map(({ startTime, endTime }) => `${startTime}-${endTime}`).join(' ')),
  )
  const [usual, evening] = ['09:00-13:00 16:00-21:00', '16:00-21:00']
  // One row per member, one text per day from Friday to Monday, empty when closed. The colleague
  // has the evening only on Saturday, is on leave on Sunday, which is 24 Aban, and follows the
  // business on Monday.
  expect(hours).toEqual([
    ['', usual, usual, usual],
    ['', evening, '', usual],
  ])
}, 180_000)
