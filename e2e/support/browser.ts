import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterEach, beforeAll, expect } from 'vitest'
import { chromiumOptions, findHeadlessShell } from '@/tooling/chromium'
import { type Device, newProfile } from './profile'

export type { Device }

export const PHONE = { width: 390 } satisfies Device
export const DESKTOP = { width: 1280 } satisfies Device
export const ANDROID = {
  ...PHONE,
  userAgent:
    'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36',
} satisfies Device

let shared: Promise<Browser> | undefined

/** No page lives long enough here to earn back what optimised code costs to compile. */
const WITHOUT_OPTIMISER = '--js-flags=--max-optimized-bytecode-size=0'

/**
 * Drawn by the processor, what lies blurred behind bars and sheets costs more than the bars and sheets. And what floats
 * beside its button comes without a slide: to a target that moves too long Playwright scrolls the page, which took a
 * menu from under the pointer in the middle of a press.
 */
const TEST_STYLES = `if (location.protocol === 'http:') {
  const sheet = new CSSStyleSheet()
  sheet.replaceSync('* { backdrop-filter: none !important } [data-align] { transition-property: opacity !important }')
  document.adoptedStyleSheets.push(sheet)
}`

/** The files that a worker runs one after another share one browser, which goes with the worker. */
async function workersBrowser() {
  if (!(await shared)?.isConnected()) {
    // An orderly close takes longer than vitest waits for its workers, and would leave the profile on the disk.
    const { args, ...options } = chromiumOptions(findHeadlessShell())
    shared = chromium.launch({ ...options, args: [...args, WITHOUT_OPTIMISER], handleSIGTERM: false })
    process.once('SIGTERM', () => process.exit())
  }
  return shared!
}

/** Each `newPage` is a fresh profile; an uncaught error fails the test. */
export function setUpBrowser() {
  let browser: Browser
  const contexts: BrowserContext[] = []
  const uncaught: string[] = []

  beforeAll(async () => {
    browser = await workersBrowser()
  })
  afterEach(async () => {
    await Promise.all(contexts.splice(0).map((context) => context.close()))
    expect(uncaught.splice(0), 'uncaught errors in the page').toEqual([])
  })

  return async function newPage(baseURL: string, device: Device = {}): Promise<Page> {
    const context = await newProfile(browser, baseURL, device)
    contexts.push(context)
    context.setDefaultTimeout(15_000)
    await context.addInitScript(TEST_STYLES)
    context.on('weberror', (failure) => uncaught.push(failure.error().stack ?? failure.error().message))
    return context.newPage()
  }
}
