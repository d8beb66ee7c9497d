import type { Page } from 'playwright-core'
import { afterEach, beforeAll, beforeEach, expect } from 'vitest'
import { controlClient } from '@/server/control-client'
import { PINNED_NOW, SAMPLE } from '@/server/seed/sample'
import { type Platform, type PlatformOptions, startPlatform } from '@/server/start-platform'
import { setUpBrowser } from './browser'
import { prepareVisit, type Visit } from './profile'
import { apiClientOf } from './stored-session'

export type { Visit }

export const toastUnderPointer = (page: Page) => page.locator('[data-sonner-toaster]:hover [data-sonner-toast]').first()

/**
 * A toast can slide over the button that is about to be pressed, and it never fades under the pointer, which a click
 * leaves behind on a phone too. A person would move the mouse, or has lifted her finger.
 */
const stepOffToasts = (page: Page) =>
  page.addLocatorHandler(toastUnderPointer(page), () => page.mouse.move(0, 0), {
    noWaitAfter: true,
  })

/** What the files of one worker have started, by its options: seeding takes longer than many a test. */
const platforms = new Map<string, Platform>()

/**
 * The built panel on a local server that this file has to itself, reset to the seed before each test; server and browser
 * share the pinned day. Call at the top of a test file, then `await panel.open('/customers', { ...PHONE, as: SAMPLE.staff })`.
 */
export function setUpPanel(options: PlatformOptions = {}) {
  const newPage = setUpBrowser()
  const key = JSON.stringify(options)
  let platform: Platform
  const control = () => controlClient(platform.origin)

  async function start(port?: number) {
    platform = await startPlatform({ control: true, now: PINNED_NOW, panelDir: '.cache/panel', port, ...options })
    platforms.set(key, platform)
  }

  beforeAll(async () => {
    const started = platforms.get(key)
    if (!started) return start()
    platform = started
    // What the last page of another file asked for as it closed is not this file's.
    await control().takeUnrouted()
  })
  beforeEach(async () => void (await control().reset()))
  afterEach(async () => {
    // The browser asks for an icon by itself, also at the bank's page.
    const unrouted = (await control().takeUnrouted()).filter((request) => request !== 'GET /favicon.ico')
    expect(unrouted, 'requests without a route').toEqual([])
  })

  /** A tab that is ready for its first `goto`. */
  async function newTab(visit: Visit = {}): Promise<Page> {
    const page = await newPage(platform.origin, visit)
    await prepareVisit(page.context(), platform.origin, visit)
    await stepOffToasts(page)
    await control().clearRequests()
    return page
  }

  return {
    get origin() {
      return platform.origin
    },
    get control() {
      return control()
    },
    /** For a state that no screen can bring about. */
    get store() {
      return platform.store
    },
    newTab,

    /** Set faults on the account and workspace reads after this, or use `newTab`: signing in needs them. */
    async open(address: string, visit?: Visit) {
      const page = await newTab(visit)
      await page.goto(address)
      await page.locator('#root > *').first().waitFor({ state: 'attached' })
      return page
    },

    /** Host and API are really gone meanwhile, also for a service worker. They come back with the seed. */
    async whileDown(work: () => Promise<void>) {
      platforms.delete(key)
      await platform.close()
      await work().finally(() => start(Number(new URL(platform.origin).port)))
    },

    /** Asks the server directly, from a session of its own: `await (await panel.api())('GET /v2/auth/me')`. */
    async api(as: { phone: string } = SAMPLE.owner) {
      return apiClientOf(platform.origin, (await control().signIn(as.phone)).accessToken)
    },
  }
}

/** The path and query on screen, for `expect.poll(() => addressOf(page))`. */
export function addressOf(page: Page) {
  const { pathname, search } = new URL(page.url())
  return pathname + search
}

/** The texts of the toasts on screen. */
export const toastsOf = (page: Page) =>
  page.locator('[data-sonner-toast][data-removed=false] [data-title]').allInnerTexts()
