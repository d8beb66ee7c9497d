/*
 * Follows a colleague's page from the member list through adding, online booking and removal, and
 * checks who is offered which controls. The tests use the owner, admin and staff member of the
 * sample data, and open a member's page by the id in its address. Server errors and lost answers
 * are set up right before single writes or reads, to show that the page keeps to what the server
 * really holds.
 */
import { expect, test } from 'vitest'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const { owner, admin, staff } = SAMPLE
const LIST = '/settings/workspace-users'
/**
 * The list of members is read here; with /:userId added, the same path serves for removing one.
 */
const USERS = '/workspace/workspaces/:id/users'
const pageOf = ({ memberId }: { memberId: string }) => `${LIST}/member?id=${memberId}`

test('a colleague who was just added has a page, although the members were read before', async () => {
  const page = await panel.open(LIST, PHONE)
  // This visit makes the page read the members before the new one exists, so an old copy of the
  // list would not contain the colleague added below.
  await page.getByRole('link', { name: staff.fullName }).click()
  await page.getByRole('heading', { name: staff.fullName }).first().waitFor()
  await page.goBack()

  await page.getByRole('link', { name: 'افزودن همکار' }).click()
  // Typed with Persian digits and spaces around them. The list then shows the number in Latin
  // digits, and the question about removal in Persian ones again.
  await page.getByLabel('شمارهٔ موبایل همکار').fill(' ۰۹۳۵۱۲۳۴۵۶۷ ')
  await page.getByRole('button', { name: 'افزودن همکار' }).click()
  await page.getByRole('link', { name: '09351234567' }).click()
  await page.locator('[data-slot=profile-header]').getByText('بدون نام').waitFor()
  await page.getByRole('button', { name: 'حذف همکار' }).click()
  await page.getByRole('dialog', { name: '۰۹۳۵۱۲۳۴۵۶۷ از مجموعه حذف شود؟' }).waitFor()
})

// Each row gives a label, the viewer, the address and the text to wait for; %s takes the label.
// Without an id the page falls back to the viewer, marked as (شما).
test.each([
  ['staff at a colleague', staff, pageOf(owner), 'ساعات کاری و مرخصی هر همکار را خودش یا مالک مجموعه می‌بیند.'],
  ['the owner at an admin', owner, pageOf(admin), 'این همکار در مجموعه پیدا نشد.'],
  ['staff without an id', staff, `${LIST}/member`, `${staff.fullName} (شما)`],
])('%s sees neither the online setting nor the removal', async (_, viewer, address, text) => {
  const page = await panel.open(address, { ...PHONE, as: viewer })
  await page.getByText(text).waitFor()
  // count() does not wait, so the text above has to be there first; an unloaded page would pass as
  // well.
  expect(await page.getByRole('button', { name: /نوبت آنلاین|حذف همکار/ }).count()).toBe(0)
})

test('the online switches show what the server holds, also when a write or the next read fails', async () => {
  const page = await panel.open(pageOf(staff), PHONE)
  await page.getByRole('button', { name: 'نوبت آنلاین همهٔ مشتری‌ها' }).click()
  const bookable = page.getByRole('switch', { name: 'نوبت آنلاین' })
  const returningOnly = page.getByRole('switch', { name: 'فقط مشتری‌های قبلی' })
  await bookable.waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await panel.control.fault({ path: '/workspace/:id/staff/:userId/online-booking', do: 'status', status: 500 })
  await bookable.click()
  await expect.poll(() => toastsOf(page)).toEqual(['تغییر نوبت آنلاین ذخیره نشد. دوباره امتحان کنید.'])
  // The write failed, so the switch must still be on, as the server has it.
  expect(await bookable.isChecked()).toBe(true)

  // Hits the reading of members, not the write: the second switch must show its new value although
  // the list cannot be read again.
  await panel.control.fault({ method: 'GET', path: USERS, do: 'status', status: 500 })
  await returningOnly.press('Space')
  await expect.poll(() => returningOnly.isChecked()).toBe(true)
  await bookable.click()
  // With online booking off, the choice of who may book disappears.
  await returningOnly.waitFor({ state: 'detached' })

  await page.reload()
  await page.getByRole('button', { name: 'نوبت آنلاین خاموش' }).click()
  await bookable.click()
  // The choice of returning customers only outlived both the switching off and the reload, so it
  // is kept apart from the main switch.
  expect(await returningOnly.isChecked()).toBe(true)
})

test('a refused removal keeps the question open; after one that was done, answered or not, back leads to neither the member nor the list again', async () => {
  const page = await panel.open('/tools', PHONE)
  // Going in by links builds the history that goBack relies on at the end: tools, then the list,
  // then the member.
  await page.locator(`main a[href="${LIST}"]`).click()
  await page.getByRole('link', { name: staff.fullName }).click()
  await page.getByRole('button', { name: 'حذف همکار' }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('button', { name: 'حذف همکار' }).click()
  // The page's own button has the same name, so the one that confirms is looked up inside the
  // dialog.
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'حذف همکار' })

  await panel.control.fault({ method: 'DELETE', path: `${USERS}/:userId`, do: 'status', status: 500 })
  await confirm.click()
  await expect.poll(() => toastsOf(page)).toEqual([ERROR_COPY.unknown])
  // Now the removal is done but its answer is lost; the page must still treat the member as gone.
  await panel.control.fault({ method: 'DELETE', path: `${USERS}/:userId`, do: 'cut-after' })
  await confirm.click()
  await expect.poll(() => page.getByRole('link', { name: /0912/ }).count()).toBe(6)
  expect(await page.getByText(staff.fullName).count()).toBe(0)

  await page.goBack()
  // One step back has to reach the tools, so neither the removed member's page nor a second copy
  // of the list may be left in between.
  expect(addressOf(page)).toBe('/tools')
})
