/*
 * Checks what the panel does as an app on a phone: the lock, notifications, links and the back
 * button, shared contacts, widgets and the crash log. Each phone test opens a simulated phone with
 * a preset state, acts on the page as a person would and on the shell as the system would, and
 * then reads the page, the shell's state or the server's records. A change to the shell is often
 * noticed only at a start or a return, so the tests reload or go away after making one. The last
 * test opens a plain browser instead.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import type { WidgetSummary } from '@/server/areas/app-widgets'
import { bookOnlineCommand, cancelOnlineCommand } from '@/server/areas/customer-commands'
import { deliveries } from '@/server/records/app-devices'
import { CUSTOMERS, SAMPLE, VISITS } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { comeBack } from '../support/come-back'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { openOnPhone } from '../support/shells'
import { switchTo } from './offline-steps'

const panel = setUpPanel()

/**
 * Stands for the open panel. It is not in the page at all while the lock is shut, so its count
 * tells the two apart.
 */
const frameOf = (page: Page) => page.locator('[data-layout=dashboard]')
const lockOf = (page: Page) => page.getByRole('heading', { name: 'ورلا قفل است' })
/** The first: the assistant's chips below the page ask about its rows in the same words. */
const press = (page: Page, name: string) => page.getByRole('button', { name }).first().click()

test('the lock is switched on by a fingerprint, and closes at a start and after a minute away', async () => {
  const { page, shell, callsOf } = await openOnPhone(panel, '/settings/app', { preset: { fingerprint: 'refused' } })
  const lockSwitch = page.getByRole('switch', { name: 'قفل با اثر انگشت یا چهره' })
  await lockSwitch.waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await lockSwitch.click()
  await expect.poll(() => toastsOf(page)).toEqual(['قفل روشن نشد؛ دوباره امتحان کنید.'])
  // A refused finger must leave nothing behind, or the next start would be locked by a setting
  // that was never confirmed.
  expect((await shell.state()).secureItems).toEqual({})
  await shell.change({ fingerprint: 'accepted' })
  await lockSwitch.click()
  await expect.poll(() => lockSwitch.isChecked()).toBe(true)

  // Refused from here on, so that a lock that closes also stays closed.
  await shell.change({ fingerprint: 'refused' })
  // Five seconds short of a minute: the page must still answer, and the next press opens a sheet.
  await shell.beAway(55_000)
  await press(page, 'اعلان‌ها دیر می‌رسد')
  await page.getByText('مخصوص شیائومی، ردمی و پوکو').waitFor()
  await shell.beAway(60_000)
  await lockOf(page).waitFor()
  // Three prompts: the refused switch, the accepted one, and the lock now. The 55 seconds away
  // have added none.
  await expect.poll(() => callsOf('VorlaBiometric.authenticate')).toHaveLength(3)
  expect([await frameOf(page).count(), await page.getByRole('dialog').count()]).toEqual([0, 0])

  // The step back over the sheet's history entry would cancel a reload.
  await page.waitForFunction('!history.state.drawerId')
  // A start locks too, however short the time since the last use.
  await page.reload()
  await lockOf(page).waitFor()
  await shell.change({ fingerprint: 'accepted' })
  await press(page, 'باز کردن')
  await frameOf(page).waitFor()
})

test('a half-filled form lies behind the lock as it was left, with its open sheet', async () => {
  const { page, shell, callsOf } = await openOnPhone(panel, '/customers/new', {
    preset: { secureItems: { 'biometric-lock': '1' } },
  })
  const name = page.getByLabel('نام', { exact: true })
  await name.fill('نیکا')
  await page.getByLabel('تاریخ تولد').click()
  const sheet = page.locator('[role=dialog][data-open]')
  await sheet.waitFor()
  await shell.change({ fingerprint: 'refused' })
  // The form and its sheet are left open on purpose, as both must come back after the lock.
  await shell.beAway(60_000)
  await lockOf(page).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // Behind the lock, back sends the app away and does not touch the sheet underneath. Otherwise
  // the sheet would be missing after the unlocking.
  await shell.pressBack()
  await expect.poll(() => callsOf('App.minimizeApp')).toHaveLength(1)

  await shell.returnToApp()
  await shell.change({ fingerprint: 'accepted' })
  await press(page, 'باز کردن')
  await lockOf(page).waitFor({ state: 'detached' })
  await sheet.waitFor()
  // Once unlocked, back belongs to the sheet again. It closes that and does not leave the form.
  await shell.pressBack()
  await sheet.waitFor({ state: 'detached' })
  expect(await name.inputValue()).toBe('نیکا')
})

test('a lock setting that cannot be read counts as locked', async () => {
  // The setting is unknown here, not off. Taking a failed read for "no lock" would open the panel
  // to anyone.
  const preset = { failing: ['VorlaAuth.getItem'], fingerprint: 'refused' as const }
  const { page, shell } = await openOnPhone(panel, '/customers', { preset })
  await lockOf(page).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await shell.change({ fingerprint: 'accepted' })
  await press(page, 'باز کردن')
  await frameOf(page).waitFor()
})

test('a phone without a screen lock of its own opens the panel by a new sign-in', async () => {
  // No finger can be accepted on such a phone, so without another way in the lock would never
  // open.
  const preset = { secureItems: { 'biometric-lock': '1' }, fingerprint: 'not set up' as const }
  const { page, shell } = await openOnPhone(panel, '/customers', { preset })
  await press(page, 'ورود دوباره')
  await page.getByRole('button', { name: 'دریافت کد' }).waitFor()
  // The lock is also switched off, since it would shut out the same person again at the next
  // start.
  expect((await shell.state()).secureItems['biometric-lock']).toBeFalsy()
})

test('the second start asks for notifications; an online booking then reaches the phone and opens its order', async () => {
  const { page, shell } = await openOnPhone(panel, '/customers', { preset: { pushPermission: 'default' } })
  // The first start must have been counted before the reload, or the reload would count as the
  // first.
  await expect.poll(() => page.evaluate("localStorage['vorla-push-ask']")).toContain('"opens":1')
  await page.reload()
  await page.getByRole('button', { name: 'روشن کردن اعلان‌ها' }).click({ timeout: 30_000 })
  await expect.poll(() => page.evaluate("localStorage['vorla-app-push-registered']")).toBe('1')

  // A customer books online, on the server's side: the phone has no part in it and learns of it by
  // the notice.
  const { orderId } = await panel.control.run(bookOnlineCommand, {})
  await expect.poll(async () => (await shell.state()).notifications).toHaveLength(1)
  await shell.tapNotification()
  await expect.poll(() => addressOf(page)).toContain(`/orders/${orderId}`)
  // The tap is also reported to the server, which marks one delivery as opened.
  await expect.poll(() => panel.store.list(deliveries).filter(({ openedAt }) => openedAt)).toHaveLength(1)
})

test('a notice of the owner’s other business opens there, in place of a record that it does not have', async () => {
  const { page, shell } = await openOnPhone(panel, '/customers', { preset: { pushPermission: 'granted' } })
  // The notice is sent only after this, so the phone must already be registered when the booking
  // comes.
  await expect.poll(() => page.evaluate("localStorage['vorla-app-push-registered']")).toBe('1')
  await switchTo(page, SAMPLE.businessB)
  await page.getByRole('main').getByText(CUSTOMERS.ofBusinessB.fullName).click()
  // A record that only the second business has, while the notice will be about the first.
  await expect.poll(() => addressOf(page)).toBe(`/customers/${CUSTOMERS.ofBusinessB.id}`)
  const { orderId } = await panel.control.run(bookOnlineCommand, {})
  await expect.poll(async () => (await shell.state()).notifications).toHaveLength(1)
  await shell.tapNotification()
  await expect.poll(() => addressOf(page)).toBe(`/orders/${orderId}/`)
  await page.locator('[data-slot=profile-header]').waitFor()
  await page.goBack()
  // The order has taken the place of the customer in the history, so back skips a page that the
  // first business could not show.
  await expect.poll(() => addressOf(page)).toBe('/customers')
})

// Runs once for each row. The second must not claim success when the permission was given but no
// push service is there.
test.each([
  [true, 'اعلان‌ها روشن شد.'],
  [false, 'اعلان روی این دستگاه روشن نشد. دوباره امتحان کنید.'],
])('turning notifications on says what came of it (push service: %s)', async (hasPushService, said) => {
  const { page } = await openOnPhone(panel, '/settings/app', { preset: { hasPushService, pushPermission: 'default' } })
  await press(page, 'روشن کردن اعلان‌ها')
  await expect.poll(() => toastsOf(page)).toEqual([said])
})

test('notifications allowed in the phone’s own settings register the phone at the return', async () => {
  const { page, shell } = await openOnPhone(panel, '/settings/app')
  const registered = () => page.evaluate("localStorage['vorla-app-push-registered']")
  await press(page, 'روشن کردن اعلان‌ها')
  // The press alone registers nothing, as the permission is still missing.
  await expect.poll(registered).toBe('0')
  await shell.change({ pushPermission: 'granted' })
  // The phone looks at the permission again when the person comes back, without a new press or a
  // reload.
  await shell.beAway(5000)
  await expect.poll(registered).toBe('1')
})

test('a link opens only a page of the panel; back closes a sheet, leaves the page, then the app', async () => {
  const { page, shell, callsOf } = await openOnPhone(panel, '/customers')
  await frameOf(page).waitFor()
  await shell.openLink(`${panel.origin}/settings/app?from=link`)
  // None of these may open. A browser reads the backslash in the first as a slash, which makes it
  // another host; the second hides a host behind the panel's own origin; the third is foreign
  // outright.
  for (const url of ['/\\other.example', `${panel.origin}//other.example`, 'https://other.example/orders']) {
    await shell.openLink(url)
  }
  await press(page, 'ویجت صفحهٔ اصلی')
  await page.getByRole('dialog').waitFor()

  await shell.pressBack()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  // The first back only closed the sheet. The same address also shows that the three links changed
  // nothing.
  expect(page.url()).toBe(`${panel.origin}/settings/app?from=link`)
  await shell.pressBack()
  await expect.poll(() => addressOf(page)).toBe('/customers')
  await shell.pressBack()
  // No page is left to go back to, so the app is put away.
  await expect.poll(() => callsOf('App.minimizeApp')).toHaveLength(1)
})

test('one shared contact starts a customer, and several an import', async () => {
  const { page, shell } = await openOnPhone(panel, '/customers')
  await shell.shareContacts(3)
  await page.getByText('آیدا نیکنام').waitFor()
  expect(addressOf(page)).toMatch(/^\/customers\/import/)

  await page.goto('/customers')
  await shell.shareContacts(1)
  // Collects the values of all the inputs, so the test does not depend on which field gets the
  // name.
  const typed = () => page.locator('input').evaluateAll((all) => all.map((input) => (input as HTMLInputElement).value))
  await expect.poll(typed).toContain('نیلوفر')
  expect(addressOf(page)).toMatch(/^\/customers\/new/)
})

test('the widgets get the day, lose a visit that is cancelled here or online, and are emptied by a sign-out', async () => {
  const { page, shell } = await openOnPhone(panel, `/orders/${VISITS.laterToday.orderId}/`)
  const widgets = async () => (await shell.state()).widgets
  // The count is taken only after the first summary has arrived.
  await expect.poll(widgets).toMatchObject({ state: 'ok', summary: { todayCount: expect.any(Number) } })
  const summary = async () => (await widgets()).summary as WidgetSummary
  const countOf = async () => (await summary()).todayCount
  const before = await countOf()
  await press(page, 'بیشتر')
  await page.getByRole('menuitem', { name: 'لغو نوبت' }).click()
  await page.getByRole('dialog').getByRole('button', { name: 'لغو نوبت' }).click()
  await expect.poll(countOf).toBe(before - 1)
  // Read after the count has fallen, so the visit just cancelled is not picked a second time.
  const [next] = (await summary()).upcoming
  await panel.control.run(cancelOnlineCommand, next!)
  // The online cancellation happened on the server, and the page asks for news when the person
  // returns to it.
  await comeBack(page)
  // One visit cancelled on the phone and one online make two fewer than at the start.
  await expect.poll(countOf).toBe(before - 2)

  // With the refresh token dead as well, the session cannot be renewed at the reload.
  await shell.change({ tokens: { accessToken: 'dead', refreshToken: 'dead' } })
  await page.reload()
  // An exact match: no summary of the day may remain beside the state.
  await expect.poll(widgets).toEqual({ state: 'signed_out', workspaceId: null })
})

test('a crash log goes with a support request, and is cleared only once that is filed', async () => {
  const { page, shell } = await openOnPhone(panel, '/settings/app', { preset: { crashLog: 'Boom\n  at start' } })
  await page.getByRole('link', { name: 'فرستادن گزارش به پشتیبانی' }).click()
  await page.getByLabel('توضیح').fill('اپ بسته شد')
  const path = '/workspaces/:workspaceId/support-tickets'
  const refusal = await panel.control.fault({ method: 'POST', path, do: 'status', status: 500 })
  await page.locator('[type=submit]').click()
  await page.locator('form [data-slot=alert]').waitFor()
  // The request was not filed, so the log must still be there for the second try.
  expect((await shell.state()).crashLog).not.toBeNull()

  await refusal.clear()
  await page.locator('[type=submit]').click()
  await expect.poll(async () => (await shell.state()).crashLog).toBeNull()
  // Two requests were sent, and the last is the one that got through. It must still carry the log.
  expect((await panel.control.requests(`POST ${path}`)).at(-1)?.body).toMatchObject({
    context: { appLog: expect.stringMatching(/^native crash:\nBoom/), appVersion: expect.stringMatching(/^android/) },
  })
})

test("a browser gets the web section and none of the phone's code", async () => {
  const page = await panel.open('/settings/app')
  await page.getByRole('heading', { name: 'این کامپیوتر' }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  // The phone's bridge would be a global on the window, so its absence shows that the code was not
  // loaded.
  expect(await page.evaluate("'Capacitor' in window")).toBe(false)
  expect(await (await page.request.get('/bundle-version.txt')).text()).toMatch(/^\d{4}(\.\d\d){2}\.\d{4}-[\da-f]+$/)
})
