/**
 * One picture of each page, at 390 px (touch) and 1280 px, light and dark, on the sample salon and the tests' day:
 *
 *   npm run shots -- /tools '/customers > ترانه > بیشتر'
 *
 * A page's own name, such as /orders/_, opens it on a sample record, and "all" stands for every page.
 * Each " > name" presses the control whose name holds that text; a step that a width lacks is reported and passed
 * over. AS=admin, staff or nobody chooses who looks, BUSINESS=b the second business; FULL=1 takes the whole height.
 */
import { mkdirSync } from 'node:fs'
import { join } from 'node:path'
import { type Browser, chromium, type Page } from 'playwright-core'
import { newProfile, prepareVisit } from '@/e2e/support/profile'
import { sampleAddresses } from '@/e2e/support/sample-addresses'
import { controlClient } from '@/server/control-client'
import { PINNED_NOW, SAMPLE } from '@/server/seed/sample'
import { startPlatform } from '@/server/start-platform'
import { preparedPages } from './build/prepared-pages'
import { chromiumOptions } from './chromium'

const PANEL_DIR = '.cache/shots-panel'
const OUT_DIR = '.cache/shots'
const THEMES = ['light', 'dark']
const WIDTHS = [390, 1280]
const ROLES = ['button', 'link', 'menuitem', 'radio', 'tab', 'combobox', 'option', 'checkbox', 'switch'] as const
const VIEWERS = { owner: SAMPLE.owner, admin: SAMPLE.admin, staff: SAMPLE.staff, nobody: null }

const pages = [...preparedPages().keys()].sort()
const shots = process.argv.slice(2).flatMap((shot) => (shot === 'all' ? pages : shot))

const { AS = 'owner', BUSINESS, FULL } = process.env
const as = VIEWERS[AS as keyof typeof VIEWERS]
if (as === undefined) throw new Error(`AS is one of ${Object.keys(VIEWERS).join(', ')}.`)
const workspaceId = BUSINESS === 'b' ? SAMPLE.businessB.id : undefined

async function settle(page: Page) {
  await page.waitForTimeout(400)
  // A skeleton that stays is worth a picture too.
  await page
    .locator('[data-slot=skeleton]:visible')
    .first()
    .waitFor({ state: 'detached', timeout: 8000 })
    .catch(() => {})
  await page.evaluate('document.fonts.ready')
}

async function walk(page: Page, shot: string) {
  const [path = '', ...steps] = shot.split(' > ')
  await page.goto(pages.includes(path) ? sampleAddresses(platform.store)(path) : path)
  // A page that is still loading when the analytics events leave is never reported idle: their request seems to stay open.
  await page.waitForLoadState('networkidle', { timeout: 12_000 }).catch(() => {})
  await settle(page)
  for (const name of steps) {
    const overlay = page.locator('[role$=dialog]:visible, [role=menu]:visible, [role=listbox]:visible').last()
    const within = (await overlay.count()) ? overlay : page
    const target = ROLES.map((role) => within.getByRole(role, { name })).reduce((all, one) => all.or(one))
    await target
      .first()
      .click({ timeout: 8000 })
      .catch(() => console.warn(`${shot}: no "${name}" at ${page.viewportSize()?.width} px`))
    await settle(page)
  }
}

/** One picture for each theme. */
async function photograph(browser: Browser, origin: string, shot: string, width: number) {
  await controlClient(origin).reset()
  const context = await newProfile(browser, origin, { width })
  context.on('weberror', (failure) => console.warn(`${shot}: ${failure.error().message}`))
  await prepareVisit(context, origin, { as, workspaceId })
  const page = await context.newPage()
  await walk(page, shot)
  if (FULL === '1') {
    // A window as high as the page: fixed bars stay at its end, and what waits to be in view is drawn.
    await page.setViewportSize({ width, height: await page.evaluate<number>('document.documentElement.scrollHeight') })
    await settle(page)
  }
  const pictures: Buffer[] = []
  for (const theme of THEMES) {
    // The panel reads the system's scheme only as it loads; this saves a second walk.
    await page.evaluate(`document.documentElement.classList.remove('light', 'dark')
      document.documentElement.classList.add('${theme}')`)
    pictures.push(await page.screenshot({ animations: 'disabled' }))
  }
  await context.close()
  return pictures
}

/** A column for each width, a row for each theme. */
async function tile(page: Page, columns: Buffer[][], path: string) {
  const image = (picture: Buffer) => `<img src="data:image/png;base64,${picture.toString('base64')}">`
  const grid = `display:inline-grid;grid:repeat(${THEMES.length},auto)/auto-flow;gap:12px;padding:12px`
  await page.setContent(`<main style="${grid};background:#8a949a">${columns.flat().map(image).join('')}</main>`)
  await page.locator('main').screenshot({ path })
}

const platform = await startPlatform({ control: true, now: PINNED_NOW, panelDir: PANEL_DIR })
const browser = await chromium.launch(chromiumOptions())
try {
  mkdirSync(OUT_DIR, { recursive: true })
  const sheet = await browser.newPage()
  for (const [index, shot] of shots.entries()) {
    const columns: Buffer[][] = []
    for (const width of WIDTHS) columns.push(await photograph(browser, platform.origin, shot, width))
    const path = join(OUT_DIR, `${index + 1}${shot.split(/[? ]/)[0]?.replaceAll('/', '-').slice(0, 40)}.png`)
    await tile(sheet, columns, path)
    console.log(path)
  }
} finally {
  await browser.close()
  await platform.close()
}
