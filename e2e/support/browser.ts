import { type Browser, type BrowserContext, chromium, type Page } from 'playwright-core'
import { afterAll, afterEach, beforeAll, expect } from 'vitest'
import { chromiumOptions } from '@/tooling/chromium'

export interface Device {
  /** Below 768 px the device is a phone with a touch screen. Default 1280. */
  width?: number
  theme?: 'light' | 'dark'
  timezone?: string
  userAgent?: string
  /** Off by default: a worker would fetch the whole panel for every test. */
  serviceWorker?: boolean
}

export const PHONE = { width: 390 } satisfies Device
export const DESKTOP = { width: 1280 } satisfies Device
export const ANDROID = {
  ...PHONE,
  userAgent:
    'Mozilla/5.0 (Linux; Android 14) AppleWebKit/537.36 (KHTML, like Gecko) Chrome/130.0.0.0 Mobile Safari/537.36',
} satisfies Device

/** One browser for the calling test file. Each `newPage` is a fresh profile; an uncaught error fails the test. */
export function setUpBrowser() {
  let browser: Browser
  const contexts: BrowserContext[] = []
  const uncaught: string[] = []

  beforeAll(async () => {
    browser = await chromium.launch(chromiumOptions())
  })
  afterEach(async () => {
    await Promise.all(contexts.splice(0).map((context) => context.close()))
    expect(uncaught.splice(0), 'uncaught errors in the page').toEqual([])
  })
  afterAll(() => browser.close())

  return async function newPage(baseURL: string, device: Device = {}): Promise<Page> {
    const { width = DESKTOP.width, theme = 'light', timezone = 'Asia/Tehran', userAgent, serviceWorker } = device
    const phone = width < 768
    const context = await browser.newContext({
      baseURL,
      viewport: { width, height: phone ? 844 : 800 },
      hasTouch: phone,
      isMobile: phone,
      colorScheme: theme,
      locale: 'fa-IR',
      timezoneId: timezone,
      userAgent,
      serviceWorkers: serviceWorker ? 'allow' : 'block',
    })
    contexts.push(context)
    context.setDefaultTimeout(15_000)
    context.on('weberror', (failure) => uncaught.push(failure.error().stack ?? failure.error().message))
    // On a machine without a network the browser reports offline, and every failure would read as one of the network.
    await context.addInitScript("Object.defineProperty(navigator, 'onLine', { value: true, configurable: true })")
    return context.newPage()
  }
}
