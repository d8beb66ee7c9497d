/*
 * Plays out what happens to open tabs when the host replaces its scripts, goes down or answers
 * with errors. Each test starts from a fresh copy of the build, opens a page, and then publishes
 * over that copy, so the page asks for script names that are gone. With a worker the old parts
 * should come from its cache; without one the page reloads if nothing is typed, and otherwise
 * shows a notice. The order matters: the page has to be up before publishRelease runs, except
 * where an outdated document is the subject.
 */
import { cpSync, mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { createServer } from 'node:http'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, beforeEach, expect, test } from 'vitest'
import { ERROR_COPY } from '@/core/errors/error-copy'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { addressOf, setUpPanel } from '../support/panel'

// A copy of the build, because the tests publish releases over it.
const panelDir = mkdtempSync(join(tmpdir(), 'panel-'))
const assetsDir = join(panelDir, 'assets')
// The directory is removed first, because copying alone would leave the renamed scripts of the
// test before.
beforeEach(() => {
  rmSync(panelDir, { recursive: true })
  cpSync('.cache/panel', panelDir, { recursive: true })
})
afterAll(() => rmSync(panelDir, { recursive: true }))
const panel = setUpPanel({ panelDir })

const WHOLE_RELEASE = { timeout: 60_000 }
const firstNameOf = (page: Page) => page.getByLabel('نام', { exact: true })
const noticeOf = (page: Page) => page.locator('[data-slot=plain-notice]')

/** Gives every script a new name and takes the old ones off the host. */
function publishRelease(name: string) {
  const { version } = JSON.parse(readFileSync(join(panelDir, 'app-version.json'), 'utf8'))
  // Read before anything is renamed, so that the set holds the names the files still refer to.
  const scripts = new Set(readdirSync(assetsDir).filter((file) => file.endsWith('.js')))
  // Only names found in assets change: with the name b, main-1.js becomes b-main-1.js, and a
  // second release c makes it c-b-main-1.js. The worker's sw.js lies outside assets and keeps its
  // address, so the browser can find the update.
  const renamed = (text: string) =>
    text.replace(/[\w.-]+\.js\b/g, (file) => (scripts.has(file) ? `${name}-${file}` : file))
  // The list is complete before the loop starts, so files written during it are not visited again.
  for (const file of readdirSync(panelDir, { recursive: true, encoding: 'utf8' })) {
    if (!/\.(js|html|json)$/.test(file)) continue
    const text = readFileSync(join(panelDir, file), 'utf8')
    rmSync(join(panelDir, file))
    // The pattern does not match a slash, so in a path only the file name changes, not its
    // directory. The version becomes release-b, which then shows in the cache name.
    writeFileSync(join(panelDir, renamed(file)), renamed(text).replaceAll(version, `release-${name}`))
  }
}

/**
 * Returns once an activated worker controls the page. Before that, its requests would still go
 * straight to the host.
 */
async function openWithWorker(address: string) {
  const page = await panel.open(address, { ...PHONE, serviceWorker: true })
  await page.waitForFunction(() => navigator.serviceWorker.controller?.state === 'activated', null, WHOLE_RELEASE)
  return page
}

/**
 * Needs a release published beforehand: with an unchanged sw.js no update is found, the promise
 * stays open and the test times out.
 */
const updateWorker = (page: Page) =>
  page.evaluate(async () => {
    const registration = await navigator.serviceWorker.ready
    const activated = new Promise<void>((resolve) => {
      // The handlers are set before update() is called, so that a quick worker cannot activate
      // unheard.
      registration.onupdatefound = () => {
        const worker = registration.installing!
        worker.onstatechange = () => worker.state === 'activated' && resolve()
      }
    })
    await registration.update()
    await activated
  })

test('the worker keeps the release that an open tab runs, and no older one', async () => {
  const page = await openWithWorker('/tools')
  // Plants a cache such as an install that was broken off would leave. It has to be gone by the
  // end.
  await page.evaluate("window.sameDocument = true; caches.open('vorla-precache-broken-off')")
  // The browser's own cache would hide the fault.
  await (await page.context().newCDPSession(page)).send('Network.clearBrowserCache')
  publishRelease('b')
  await updateWorker(page)
  // The sheet's code was not loaded yet and its old name is gone from the host, so it can come
  // only from the worker's cache.
  await button(page, 'حساب من').click()
  await page.getByRole('dialog').getByText(SAMPLE.owner.fullName).waitFor()
  expect(await page.evaluate('window.sameDocument')).toBe(true)

  publishRelease('c')
  await updateWorker(page)
  // The first release and the planted cache are gone; the release before the newest stays.
  expect(await page.evaluate(() => caches.keys())).toEqual(['vorla-precache-release-b', 'vorla-precache-release-c'])
})

test('a release that a rollback brings back counts as the newest, which the next one keeps', async () => {
  const page = await openWithWorker('/tools')
  const [rolledBack] = await page.evaluate(() => caches.keys())
  publishRelease('b')
  await updateWorker(page)
  // Brings back the original sw.js and version. The scripts of release b stay beside them, as
  // copying removes nothing.
  cpSync('.cache/panel', panelDir, { recursive: true })
  await updateWorker(page)
  // Cache names come in order of creation, so the returned release is last only if its cache was
  // made anew.
  expect(await page.evaluate(() => caches.keys())).toEqual(['vorla-precache-release-b', rolledBack])
})

test('the version is checked without waiting for the page to rest, and a failed check is told in the console', async () => {
  const page = await panel.newTab()
  // The callback is never run, so a check that waited for an idle moment would not take place.
  await page.addInitScript('window.requestIdleCallback = () => 0')
  await page.route('**/app-version.json', (route) => route.fulfill({ status: 404 }))
  // The wait begins before the page opens, or the warning could pass before anyone listens.
  const warned = page.waitForEvent('console', (line) => line.text() === '[PWA] the version is not known')
  await page.goto('/tools')
  expect((await warned).type()).toBe('warning')
})

test('while the host answers 502 the worker opens the panel that it keeps', async () => {
  const page = await openWithWorker('/tools')
  await panel.whileDown(async () => {
    const gateway = createServer((_, answer) => answer.writeHead(502, { connection: 'close' }).end('Bad Gateway'))
    // Takes over the panel's own port while its host is down, so the page meets a 502 instead of a
    // refused connection.
    await new Promise<void>((listening) => gateway.listen(Number(new URL(panel.origin).port), '127.0.0.1', listening))
    try {
      await page.reload()
      await page.getByRole('heading', { name: 'ابزارها' }).waitFor()
    } finally {
      // Runs also when the expectation fails. Open connections are cut, so that the port is free
      // for the panel's host again.
      gateway.close().closeAllConnections()
    }
  })
})

test('a part that is gone reloads a page on which nothing is typed, and then opens', async () => {
  const page = await panel.open('/tools', PHONE)
  await button(page, 'حساب من').waitFor()
  publishRelease('b')
  // The wait for the load starts together with the click; begun afterwards, it could miss a quick
  // reload.
  await Promise.all([page.waitForEvent('load'), button(page, 'حساب من').click()])
  await button(page, 'حساب من').click()
  await page.getByRole('dialog').getByText(SAMPLE.owner.fullName).waitFor()
})

test('a part that is gone takes no typed text along, and says so although the toasts are gone too', async () => {
  const page = await panel.open('/customers', DESKTOP)
  await page.locator('[data-slot=page-chip-row]').waitFor()
  publishRelease('b')
  // From here a reload would cost the user something, so the same missing part has to lead to a
  // notice.
  await page.getByRole('searchbox').fill('مینا')
  await button(page, 'حساب من').click()
  await noticeOf(page).getByText(ERROR_COPY.partMissing).waitFor()
  expect(await page.getByRole('searchbox').inputValue()).toBe('مینا')
  expect(await seriousFindings(page)).toEqual([])

  // With the host unreachable the same click has to blame the connection, not a missing part.
  await panel.whileDown(async () => {
    await button(page, 'حساب من').click()
    await noticeOf(page).getByText(ERROR_COPY.noConnection).waitFor()
  })
})

test('a changed form outlives its missing date picker, and leaving it arrives without a second question', async () => {
  const page = await panel.open('/customers/new', DESKTOP)
  const questions: string[] = []
  // push returns the new length, which is never zero, so each of the browser's own questions is
  // noted and then dismissed.
  page.on('dialog', (question) => questions.push(question.type()) && question.dismiss())
  await firstNameOf(page).click()
  await firstNameOf(page).fill('مینا')
  publishRelease('b')

  await page.locator('[data-slot=date-picker]').click()
  // Trying again cannot help while the script is gone, so the notice has to come and the form has
  // to stay as it was.
  await button(page, 'دوباره امتحان کنید').click()
  await noticeOf(page).getByText(ERROR_COPY.partMissing).waitFor()
  await noticeOf(page).getByRole('button', { name: 'بستن' }).click()
  expect(await firstNameOf(page).inputValue()).toBe('مینا')

  await page.locator('nav a[href="/tools"]').click()
  // This is the panel's own question about the unsaved form. The empty list below shows that the
  // browser did not ask a second one.
  await page.getByRole('dialog').locator('[data-variant=destructive]').click()
  await page.locator('main a[href="/settings/services"]').waitFor()
  expect([addressOf(page), questions]).toEqual(['/tools', []])
})

test('a document that the browser has kept longer than its scripts is loaded anew', async () => {
  // Read before the release, so this document names scripts that no longer exist.
  const old = readFileSync(join(panelDir, 'tools/index.html'), 'utf8')
  publishRelease('b')
  const page = await panel.newTab(PHONE)
  // Only the first request gets the old document. The heading can appear only if the page then
  // loads itself again and receives the new one.
  await page.route('**/tools', (route) => route.fulfill({ body: old, contentType: 'text/html' }), { times: 1 })
  await page.goto('/tools')
  await page.getByRole('heading', { name: 'ابزارها' }).waitFor()
})
