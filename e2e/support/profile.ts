import type { Browser, BrowserContext } from 'playwright-core'
import { controlClient } from '@/server/control-client'
import { SAMPLE } from '@/server/seed/sample'
import { DATA_SAVER } from '@/tooling/bench/script-limits'
import { storedSession } from './stored-session'

export interface Device {
  /** Below 768 px the device is a phone with a touch screen. Default 1280. */
  width?: number
  theme?: 'light' | 'dark'
  timezone?: string
  userAgent?: string
  /** Off by default: a worker would fetch the whole panel for every test. */
  serviceWorker?: boolean
  /** Off by default, or every tab would fetch and compile the five main pages: a sixth of what all tests cost. */
  mainPagesAhead?: boolean
}

export interface Visit extends Device {
  /** Who is signed in: the owner by default, nobody with null. */
  as?: { phone: string } | null
  /** The account's first business by default. */
  workspaceId?: string
  /** A tab that has not seen the splash yet. */
  splash?: boolean
}

/** Only the date is moved: timers and animations keep their real pace. */
export const shiftedDate = (shift: number) => `{
  const now = Date.now
  const shifted = () => now() + ${shift}
  globalThis.Date = new Proxy(Date, {
    construct: (Real, values, target) => Reflect.construct(Real, values.length ? values : [shifted()], target),
    get: (Real, name) => (name === 'now' ? shifted : Real[name]),
  })
}`

/** Once per profile, so that a reload after a sign-out stays signed out. */
const fillStorage = (entries: object) => `if (location.protocol === 'http:' && !localStorage.getItem('test-filled')) {
  for (const [key, value] of Object.entries(${JSON.stringify({ ...entries, 'test-filled': '1' })})) localStorage.setItem(key, value)
}`

/** On a busy machine the splash may be over before a test looks, so the page notes it for `sawSplash`. */
const NOTE_SPLASH = `new MutationObserver(() => {
  if (document.querySelector('[data-slot=splash-screen]')) window.hadSplash = true
}).observe(document, { childList: true, subtree: true })`

/** A fresh browser profile on the given device. */
export async function newProfile(browser: Browser, baseURL: string, device: Device = {}) {
  const { width = 1280, theme = 'light', timezone = 'Asia/Tehran', userAgent, serviceWorker, mainPagesAhead } = device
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
  // On a machine without a network the browser reports offline, and every failure would read as one of the network.
  await context.addInitScript("Object.defineProperty(navigator, 'onLine', { value: true, configurable: true })")
  if (!mainPagesAhead) await context.addInitScript(DATA_SAVER)
  return context
}

/** Gives the profile the server's day and the visitor's sign-in. */
export async function prepareVisit(context: BrowserContext, origin: string, visit: Visit) {
  const { as = SAMPLE.owner, workspaceId, splash } = visit
  await context.addInitScript(shiftedDate((await controlClient(origin).now()) - Date.now()))
  if (as) await context.addInitScript(fillStorage(await storedSession(origin, as.phone, workspaceId)))
  await context.addInitScript(
    splash ? NOTE_SPLASH : "if (location.protocol === 'http:') sessionStorage['splash-shown'] = 'true'",
  )
}
