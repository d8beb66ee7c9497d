/*
 * Drives the app on a phone through updates of its web bundle and of its store version. A test
 * changes what the server offers with a command, lets the phone find out by a return, a reload or
 * a tap on the check button, and then compares the page with the state that the shell reports.
 * Where the gate has to be seen, the order matters: settle the first check, publish, hold the file
 * downloads, and only then return, so that the download is still under way when the gate is looked
 * for.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { publishBundleCommand, setStoreVersionCommand } from '@/server/areas/app-updates'
import { webBundles } from '@/server/records/app-releases'
import { seriousFindings } from '../support/accessibility'
import { setUpPanel, toastsOf } from '../support/panel'
import { openOnPhone } from '../support/shells'

const panel = setUpPanel()

const checkButton = (page: Page) => page.getByRole('button', { name: 'بررسی نسخهٔ تازه' })
/**
 * The hold applies to each file request until `clear()` is called on the returned fault, so the
 * test itself decides how long a download lasts.
 */
const holdDownloads = () => panel.control.fault({ path: '/app/bundle/files/:name', do: 'hold', times: 'always' })

/** Once the checks of the start are over, so that what is published next is found at a return. */
async function openSettings() {
  const phone = await openOnPhone(panel, '/settings/app')
  await checkButton(phone.page).click()
  await expect.poll(() => toastsOf(phone.page)).toEqual(['ورلا به‌روز است.'])
  return phone
}

/** On a busy machine a slow answer turns a run quiet; the next return is then gated. */
async function returnToGate({ page, shell }: Awaited<ReturnType<typeof openOnPhone>>) {
  const gate = page.getByRole('alertdialog', { name: 'در حال دریافت نسخهٔ تازهٔ ورلا…' })
  // Each round of the poll goes away, comes back and looks once. A round without a gate is simply
  // followed by another some 300 ms later.
  await expect.poll(() => shell.beAway(900_000).then(() => gate.isVisible()), { interval: 300 }).toBe(true)
  return gate
}

test('a bundle with a wrong digest is never "up to date"; a good one is applied', async () => {
  const phone = await openSettings()
  const { page, shell } = phone
  await panel.control.run(publishBundleCommand, { wrongDigest: true })
  const held = await holdDownloads()
  const gate = await returnToGate(phone)
  expect(await seriousFindings(page)).toEqual([])
  // The files now arrive, but their digest does not match, so the gate has to go without the
  // bundle being applied.
  await held.clear()
  await gate.waitFor({ state: 'detached' })

  // The poll after the click compares the whole list, so an earlier toast has to be gone first.
  await expect.poll(() => toastsOf(page)).toEqual([])
  await checkButton(page).click()
  await expect.poll(() => toastsOf(page)).toEqual(['به‌روزرسانی بررسی نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.'])
  expect((await shell.state()).bundle.pending).toBeNull()

  const { bundleId } = await panel.control.run(publishBundleCommand, {})
  // The wait for the load is set up before the click. The other way round, a quick reload could be
  // over before anyone listened.
  await Promise.all([page.waitForEvent('load'), checkButton(page).click()])
  await page.getByText('به‌روزشده ۲۰۲۶/۱۱/۰۹').waitFor()
  await expect.poll(() => page.evaluate("localStorage['app-version']")).toBe(bundleId)
})

test('a slow bundle can be skipped, and is offered once it is there', async () => {
  const phone = await openSettings()
  const { page, shell } = phone
  const { bundleId } = await panel.control.run(publishBundleCommand, {})
  const held = await holdDownloads()
  const gate = await returnToGate(phone)
  await gate.getByRole('button', { name: 'ادامه با نسخهٔ فعلی' }).click()
  await gate.waitFor({ state: 'detached' })
  // Skipping closes only the gate. The offer to refresh can come up once the held files are let
  // through.
  await held.clear()
  await Promise.all([page.waitForEvent('load'), page.getByRole('button', { name: 'تازه‌سازی' }).click()])
  expect((await shell.state()).bundle.current).toBe(bundleId)
})

test('a bundle that did not start is reported once and not fetched again', async () => {
  const { bundleId } = await panel.control.run(publishBundleCommand, {})
  // Puts the phone just after a failed start: it runs the built-in bundle, and the published id is
  // both barred and still to be reported.
  const bundle = { current: 'builtin', pending: null, failed: [bundleId], unreportedFailures: [bundleId] }
  const { page, shell, callsOf } = await openOnPhone(panel, '/settings/app', { preset: { bundle } })
  await expect.poll(async () => (await shell.state()).bundle.unreportedFailures).toEqual([])
  await checkButton(page).click()
  await expect.poll(() => toastsOf(page)).toEqual(['ورلا به‌روز است.'])
  // One failure in the store means a single report. The empty list means that the check above did
  // not download the id, although it is still the published one.
  expect([panel.store.get(webBundles, bundleId)?.failures, await callsOf('VorlaUpdater.download')]).toEqual([1, []])
})

test('an optional store update can be put off; a required one cannot be dismissed', async () => {
  await panel.control.run(setStoreVersionCommand, { latest: 3 })
  const { page, shell } = await openOnPhone(panel, '/customers', { preset: { channel: 'myket', hasStoreApp: false } })
  const offer = page.getByRole('dialog', { name: 'نسخهٔ تازهٔ ورلا آماده است (۱.۰.۲)' })
  await offer.getByRole('button', { name: 'بعداً' }).click()
  await offer.waitFor({ state: 'detached' })
  // The key ends in the postponed version, here 3. The stored text is turned into a number by `>`,
  // so a missing or unreadable time would give false.
  expect(await page.evaluate("localStorage['vorla-app-update-snooze:3'] > Date.now()")).toBe(true)

  // With `least` equal to `latest` the update is required, and the snooze stored for version 3 no
  // longer holds it back.
  await panel.control.run(setStoreVersionCommand, { latest: 3, least: 3, notes: 'یک\nدو' })
  await page.reload()
  const gate = page.getByRole('alertdialog', { name: 'برای ادامه، ورلا را به‌روز کنید' })
  await gate.waitFor()
  await page.keyboard.press('Escape')
  await shell.pressBack()
  await gate.getByRole('button', { name: 'به‌روزرسانی ورلا' }).click()
  await expect.poll(async () => (await shell.state()).openedOutside).toMatch(/^https:.*\/app\//)
  expect(await seriousFindings(page)).toEqual([])
  // An attribute without a value reads as an empty string and a missing one as null, so the gate
  // is still open after Escape, the back press and the way to the store.
  expect(await gate.getAttribute('data-open')).toBe('')
})
