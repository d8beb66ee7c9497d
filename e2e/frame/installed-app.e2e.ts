/*
 * Checks the panel as an installed app: the service worker's first install, its replacement by a
 * new release, and the install guide on an iPhone. The first test records the worker's events in
 * the page, then edits the copied build on disk and asks the browser to look for an update. What
 * should survive a release and what should go is read from localStorage and the cache names.
 */
import { cpSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs'
import { tmpdir } from 'node:os'
import { join } from 'node:path'
import type { Page } from 'playwright-core'
import { afterAll, expect, test } from 'vitest'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { setUpPanel } from '../support/panel'

// A copy of the build, because one test publishes a new release over it.
const panelDir = mkdtempSync(join(tmpdir(), 'panel-'))
// The copy is made while the module loads, so the directory is filled before setUpPanel is given
// it.
cpSync('.cache/panel', panelDir, { recursive: true })
afterAll(() => rmSync(panelDir, { recursive: true }))
const panel = setUpPanel({ panelDir })

const WHOLE_RELEASE = { timeout: 40_000 }
/**
 * Reads window.heard, which the init script creates afresh in each document, so a reload empties
 * the list.
 */
const heard = (page: Page) => page.evaluate<string[]>('heard')
const stored = (page: Page, key: string) => page.evaluate((key) => localStorage.getItem(key), key)

/**
 * Changing the version inside sw.js changes its bytes, and that is what makes the browser take it
 * for a new worker.
 */
function publishRelease(from: string, to: string) {
  for (const file of ['app-version.json', 'sw.js'].map((name) => join(panelDir, name))) {
    writeFileSync(file, readFileSync(file, 'utf8').replaceAll(from, to))
  }
}

test('the worker installs, and a new release replaces it and clears the cached data but keeps the sign-in', async () => {
  const page = await panel.newTab({ serviceWorker: true })
  // Runs ahead of the page's own scripts, so that the earliest worker event is caught.
  await page.addInitScript(`window.heard = []
    addEventListener('pwa:event', ({ detail }) => heard.push(detail.type))`)
  await page.goto('/tools')
  await expect.poll(() => heard(page), WHOLE_RELEASE).toContain('sw:activated')
  expect(await heard(page)).toEqual(['sw:registered', 'sw:controller-change', 'sw:activated'])

  const { version } = JSON.parse(readFileSync(join(panelDir, 'app-version.json'), 'utf8'))
  await expect.poll(() => stored(page, 'app-version')).toBe(version)
  // Stands for data cached under the old release, and has to be gone after the next one takes
  // over.
  await page.evaluate(() => localStorage.setItem('cache-report', 'old'))
  await page.reload()
  // A reload under the same release only registers: there is no change of controller and no second
  // activation.
  await expect.poll(() => heard(page)).toEqual(['sw:registered'])
  publishRelease(version, 'next')
  await page.evaluate(async () => void (await (await navigator.serviceWorker.ready).update()))
  await expect.poll(() => heard(page), WHOLE_RELEASE).toContain('sw:activated')
  expect((await heard(page)).filter((type) => type === 'sw:update-available')).toHaveLength(1)
  // The former cache stays beside the new one, because the open tab still runs the former release.
  expect(await page.evaluate(() => caches.keys())).toEqual([`vorla-precache-${version}`, 'vorla-precache-next'])

  await page.reload()
  await expect.poll(() => stored(page, 'app-version')).toBe('next')
  expect(await stored(page, 'cache-report')).toBeNull()
  // After the clean-up one more load has to draw the dashboard, which shows that the sign-in was
  // kept.
  await page.reload()
  await page.locator('[data-layout=dashboard]').waitFor()
})

test('an iPhone is shown its steps, and the word that it is installed is remembered', async () => {
  const userAgent = 'Mozilla/5.0 (iPhone; CPU iPhone OS 18_6 like Mac OS X) Version/26.0 Mobile/15E148 Safari/604.1'
  const page = await panel.open('/tools', { ...PHONE, userAgent })
  await page.locator('[data-layout=dashboard]').waitFor()
  // Asks for the guide through its event, so the test depends on no menu that leads there.
  await page.evaluate(() => dispatchEvent(new Event('vorla:install-guide')))
  const guide = page.getByRole('dialog', { name: 'نصب اپ ورلا' })
  await guide.getByText('Open as Web App').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await guide.getByRole('button', { name: 'نصب کردم' }).click()
  await guide.waitFor({ state: 'detached' })
  expect(await stored(page, 'pwa-installed')).toBe('true')
})
