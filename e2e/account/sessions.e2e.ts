/*
 * Tests the list of signed-in devices: signing out one of them, and signing out all with the
 * current one. Faults on the panel's server hold or refuse requests, so that states which normally
 * pass in a moment can be seen.
 */
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()
const SESSIONS = '/v2/auth/sessions'

test('one device is signed out while the buttons of all wait, and one that is gone already leaves the list', async () => {
  // These two sessions stand beside the page's own. The list then has three rows but two sign-out
  // buttons, as this device gets none.
  await panel.control.signIn(SAMPLE.owner.phone, { client: 'android' })
  await panel.control.signIn(SAMPLE.owner.phone, { userAgent: 'Windows Firefox/130' })
  const page = await panel.newTab(PHONE)
  // Set before the page is opened, so that its first read fails and the retry button is what
  // brings the list.
  await panel.control.fault({ method: 'GET', path: SESSIONS, do: 'status', status: 500 })
  await page.goto('/settings/sessions')
  await page.getByText('فهرست دستگاه‌ها دریافت نشد').waitFor()
  await page.getByRole('button', { name: 'دوباره امتحان کنید' }).click()

  const row = (text: string) => page.getByRole('listitem').filter({ hasText: text })
  await row('آخرین استفاده: الان').getByText('این دستگاه').waitFor()
  expect(await page.getByRole('button', { name: 'خروج دستگاه' }).count()).toBe(2)
  expect(await seriousFindings(page)).toEqual([])

  // While the request is held, the other device's button can be seen disabled; without the hold
  // that state could pass between two polls.
  const slow = await panel.control.fault({ method: 'DELETE', path: `${SESSIONS}/:jti`, do: 'hold' })
  await row('فایرفاکس · ویندوز').getByRole('button').click()
  await expect.poll(() => row('اپ اندروید').getByRole('button').isDisabled()).toBe(true)
  await slow.clear()
  await row('فایرفاکس').waitFor({ state: 'detached' })
  await expect.poll(() => toastsOf(page)).toEqual(['دستگاه خارج شد'])
  await expect.poll(() => row('اپ اندروید').getByRole('button').isEnabled()).toBe(true)

  // This fault disturbs the request itself, and the row has to leave the list all the same.
  await panel.control.fault({ method: 'DELETE', path: `${SESSIONS}/:jti`, do: 'cut-after' })
  await row('اپ اندروید').getByRole('button').click()
  await row('اپ اندروید').waitFor({ state: 'detached' })
})

test('signing out everywhere leads straight to the sign-in page, unless the server refuses', async () => {
  const page = await panel.open('/settings/sessions', PHONE)
  async function signOutEverywhere() {
    await page.getByRole('button', { name: 'خروج از همهٔ دستگاه‌ها' }).click()
    await page.getByRole('dialog').getByRole('button', { name: 'خروج از همه' }).click()
  }

  // The refused attempt comes first: the dialog closes, a toast appears and the address stays. The
  // second attempt then runs without the fault.
  await panel.control.fault({ method: 'DELETE', path: SESSIONS, do: 'status', status: 500 })
  await signOutEverywhere()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await expect.poll(() => toastsOf(page)).not.toEqual([])
  expect(addressOf(page)).toBe('/settings/sessions')

  await signOutEverywhere()
  await expect.poll(() => addressOf(page)).toBe('/login')
  // The address can change before the old page is gone, so the storage is read only after the
  // dashboard has left.
  await page.locator('[data-layout=dashboard]').waitFor({ state: 'detached' })
  expect(await page.evaluate(() => localStorage.getItem('refreshToken'))).toBeNull()
  // The current session ends with the others through `includeCurrentSession`, so no sign-out
  // request of its own may be sent.
  expect(await panel.control.requests('DELETE /v2/auth/token')).toEqual([])
  // The last request is taken because the refused one is on record too.
  expect((await panel.control.requests(`DELETE ${SESSIONS}`)).at(-1)?.query).toEqual({ includeCurrentSession: 'true' })
})
