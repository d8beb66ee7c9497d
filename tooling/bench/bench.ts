// Prints the panel's speed beside its targets. Times are held against React alone drawing one line in the same run,
// so that they mean the same on any machine. Never part of the tests: a busy machine would fail them.
import { chromium, type Page } from 'playwright-core'
import { build } from 'vite'
import { smallTalk, storeChat } from '@/e2e/assistant/stored-chat'
import { LAYOUT_SHIFT } from '@/e2e/support/layout-shift'
import { shiftedDate } from '@/e2e/support/profile'
import { apiClientOf, storedSession } from '@/e2e/support/stored-session'
import { controlClient } from '@/server/control-client'
import { PINNED_NOW, SAMPLE } from '@/server/seed/sample'
import { startPlatform } from '@/server/start-platform'
import { chromiumOptions } from '../chromium'
import { DRAWN_ANSWER, longestTaskOfAnswer } from './assistant-steps'
import { calendarScript, FRESH_VISIT, returnToCalendar, serveWeek, TODAYS_VISIT, turnPage } from './calendar-steps'
import { DATA_SAVER, SCRIPT_LIMITS_KB } from './script-limits'
import { TAPS, timeTap } from './tap-steps'

/**
 * An odd number, so that the median is one of the measured figures and not a value between two.
 */
const RUNS = 5
const BASELINE_DIR = `${process.cwd()}/.cache/react-alone`
/**
 * The numbers in `timesReact` are factors, not milliseconds: if React alone takes 100 ms on the
 * desktop, the sign-in form has 220 ms. `slow` turns on touch and throttling in `measure`, and
 * also decides which targets apply.
 */
const PROFILES = {
  desktop: { viewport: { width: 1280, height: 800 }, slow: false, timesReact: { signIn: 2.2, list: 3.3 } },
  phone: { viewport: { width: 390, height: 844 }, slow: true, timesReact: { signIn: 1.5, list: 2 } },
}
/**
 * `span` picks both the calendar's stored view and the control that turns its page, so it has to
 * be a key of `PAGE_TURNS`; `as const` keeps it that narrow.
 */
const CALENDARS = {
  desktop: { span: 'week', what: 'week of 500', timesReact: { return: 1.4, next: 1 } },
  phone: { span: 'day', what: 'day of 70', timesReact: { return: 0.55, next: 0.3 } },
} as const
/**
 * In bytes per second, as the DevTools protocol wants it: 9,000,000 bits / 8 = 1,125,000.
 */
const NINE_MEGABIT = 9e6 / 8
/**
 * The links to the new-customer and import pages share the prefix and stand there without any
 * data, so they must not count as a row.
 */
const LIST_ROW = 'main a[href^="/customers/"]:not([href*="new"], [href*="import"])'
const TODAYS_FIGURES = '[data-slot=today-figures][aria-busy=false]'

type Profile = (typeof PROFILES)[keyof typeof PROFILES]

/** Runs in the page: resolves when the first frame that holds the selector has been laid out and painted. */
const WHEN_DRAWN = `window.whenDrawn = (selector) => new Promise((resolve) => {
  const afterPaint = () => scheduler.postTask(() => resolve(performance.now()), { priority: 'user-blocking' })
  const look = () => (document.querySelector(selector) ? afterPaint() : requestAnimationFrame(look))
  requestAnimationFrame(look)
})`

// Has to finish before the baseline server starts on this folder. The folder is emptied each time,
// so no script of an earlier build is left in it.
await build({
  configFile: false,
  root: 'tooling/bench/react-alone',
  logLevel: 'error',
  build: { outDir: BASELINE_DIR, emptyOutDir: true },
})
/**
 * Four servers run side by side: React alone, the panel on the real clock, the panel on the pinned
 * day, and the pinned day again with the large sample.
 */
const baseline = await startPlatform({ panelDir: BASELINE_DIR })
const panel = await startPlatform({ panelDir: 'dist', control: true })
const salon = await startPlatform({ panelDir: 'dist', control: true, now: PINNED_NOW })
const bigSalon = await startPlatform({ panelDir: 'dist', control: true, largeSample: true, now: PINNED_NOW })
/**
 * `args` is taken out of the options so that the flag below is added to the list; passing a second
 * `args` would replace it.
 */
const { args, ...launch } = chromiumOptions()
// Under a debugger the first Error() of React DOM makes V8 parse all of it again, which no visitor waits for.
const browser = await chromium.launch({ ...launch, args: [...args, '--js-flags=--no-enable-lazy-source-positions'] })

/**
 * What to open, in which state, and the selector whose first paint ends the wait. A flag left out
 * counts as false.
 */
interface Visit {
  address: string
  until: string
  splashSeen?: boolean
  signedIn?: boolean
  savesData?: boolean
  /** Runs in the page before the panel. */
  script?: string
}

/** Opens an address in a fresh profile and reads a figure once `until` is drawn. */
async function measure<Figure>(profile: Profile, visit: Visit, read: (page: Page) => Promise<Figure>) {
  // A new context has an empty cache and empty storage, so every run is a first visit. A service
  // worker could answer requests past the throttled network, hence the block.
  const context = await browser.newContext({
    viewport: profile.viewport,
    hasTouch: profile.slow,
    serviceWorkers: 'block',
  })
  // The session is fetched before the page opens, which keeps signing in out of the measured load.
  const stored = visit.signedIn ? await storedSession(new URL(visit.address).origin, SAMPLE.owner.phone) : {}
  // Runs in each new document ahead of the page's own scripts. The protocol check skips the
  // initial about:blank, where touching `localStorage` throws. The flags are written in as text,
  // so a missing one becomes `if (undefined)`. The watch for `until` starts right here, or a quick
  // first frame could pass unseen.
  await context.addInitScript(`if (location.protocol === 'http:') {
    Object.defineProperty(navigator, 'onLine', { value: true })
    Object.assign(localStorage, ${JSON.stringify(stored)})
    if (${visit.splashSeen}) sessionStorage['splash-shown'] = 'true'
    if (${visit.savesData}) ${DATA_SAVER}
    ${visit.script ?? ''}
    ${WHEN_DRAWN}
    window.drawn = whenDrawn(${JSON.stringify(visit.until)})
  }`)
  const page = await context.newPage()
  if (profile.slow) {
    // Throttling has to be in place before `goto`, or the first requests and scripts would run at
    // full speed. The phone gets a quarter of the processor's speed and 60 ms of latency.
    const session = await context.newCDPSession(page)
    await session.send('Emulation.setCPUThrottlingRate', { rate: 4 })
    await session.send('Network.enable')
    const link = { offline: false, latency: 60, downloadThroughput: NINE_MEGABIT, uploadThroughput: NINE_MEGABIT }
    await session.send('Network.emulateNetworkConditions', link)
  }
  await page.goto(visit.address)
  // `drawn` is a promise in the page, and evaluating it waits for it. `read` can therefore rely on
  // `until` being on the screen.
  await page.evaluate('drawn')
  const figure = await read(page)
  await context.close()
  return figure
}

/**
 * Sorts the given array in place. Of five figures it takes index floor(5 / 2) = 2, the third
 * smallest; an empty list gives NaN.
 */
const middleOf = (figures: number[]) => figures.sort((a, b) => a - b)[Math.floor(figures.length / 2)] ?? Number.NaN

/**
 * One run after the other, since runs at the same time would compete for the processor and slow
 * each other.
 */
async function repeat<Figure>(take: () => Promise<Figure>) {
  const figures: Figure[] = []
  for (let run = 0; run < RUNS; run++) figures.push(await take())
  return figures
}

const medianOf = async (take: () => Promise<number>) => middleOf(await repeat(take))

const median = (profile: Profile, visit: Visit, read: (page: Page) => Promise<number>) =>
  medianOf(() => measure(profile, visit, read))

/** Gives the page the day of the servers whose clock is pinned. */
const pinnedDate = () => shiftedDate(Date.parse(PINNED_NOW) - Date.now())

/**
 * The promise has already settled, so this only reads its value: `performance.now()` at the paint,
 * which counts from the start of the navigation.
 */
const drawnAt = (page: Page) => page.evaluate<number>('drawn')
const firstPaint = (page: Page) => page.evaluate<number>("performance.getEntriesByName('first-paint')[0].startTime")

/** Also counts what the page fetches by itself once it is idle. */
async function scriptKilobytes(page: Page) {
  // Scripts fetched ahead arrive after `until` is drawn, so the sum waits for a quiet network.
  // `encodedBodySize` is the size before decompression and without headers; bytes / 1024 gives KB.
  await page.waitForLoadState('networkidle')
  return page.evaluate<number>(`performance.getEntriesByType('resource')
    .filter(({ name }) => name.includes('/assets/') && name.endsWith('.js'))
    .reduce((sum, { encodedBodySize }) => sum + encodedBodySize, 0) / 1024`)
}

/**
 * In thousandths, because `report` rounds to whole numbers: a shift of 0.05 becomes 50, where
 * unscaled it would print as 0.
 */
async function layoutShift(page: Page) {
  await page.waitForLoadState('networkidle')
  return 1000 * (await page.evaluate<number>(LAYOUT_SHIFT))
}

/**
 * Signing in comes before the clock starts, so only the report's own request is timed.
 */
async function serveReport(origin: string) {
  const api = apiClientOf(origin, (await controlClient(origin).signIn(SAMPLE.owner.phone)).accessToken)
  const start = performance.now()
  await api(`GET /workspace/${SAMPLE.businessA.id}/reports/monthly`)
  return performance.now() - start
}

/**
 * The visit has already drawn the list once; this leaves for the tools page and times the way
 * back. Click and clock both run in the page, so Playwright's round trips are not counted.
 */
async function returnToList(page: Page) {
  await page.locator('nav a[href="/tools"]:visible').click()
  await page.locator('main a[href="/settings/services"]').waitFor()
  return page.evaluate<number>(`(async () => {
    const start = performance.now()
    document.querySelector('nav a[href="/customers"]').click()
    return (await whenDrawn(${JSON.stringify(LIST_ROW)})) - start
  })()`)
}

/**
 * The verdict compares the unrounded figure: 100.4 against 100 prints as 100 ms beside a target of
 * 100 ms, yet is missed. Without a target only the figure is printed.
 */
function report(what: string, figure: number, unit: string, target?: number) {
  const verdict =
    target === undefined ? '' : `target ${Math.round(target)} ${unit}: ${figure <= target ? 'met' : 'MISSED'}`
  console.log(`  ${what.padEnd(36)}${`${Math.round(figure)} ${unit}`.padStart(9)}   ${verdict}`)
}

/**
 * This and `list` are the bases that later visits spread and override, so a field changed here
 * reaches those too.
 */
const signIn = { address: `${panel.origin}/login`, until: 'form input', splashSeen: true }
const list = { address: `${panel.origin}/customers`, until: LIST_ROW, splashSeen: true, signedIn: true }

for (const [name, profile] of Object.entries(PROFILES)) {
  console.log(`\n${name}, median of ${RUNS}`)
  // Comes first in each profile, because the relative targets below are multiples of it.
  const react = await median(profile, { address: baseline.origin, until: 'p' }, drawnAt)
  const paint = await median(profile, { ...signIn, splashSeen: false, until: '[data-slot=splash-screen]' }, firstPaint)
  report('React alone, one line', react, 'ms')
  // Only the phone has a target here: with React at 500 ms, the first paint may take 300 ms.
  report('first paint', paint, 'ms', profile.slow ? react * 0.6 : undefined)
  report('sign-in form visible', await median(profile, signIn, drawnAt), 'ms', react * profile.timesReact.signIn)
  report('customer list with data', await median(profile, list, drawnAt), 'ms', react * profile.timesReact.list)
  report('the same in a new tab, with splash', await median(profile, { ...list, splashSeen: false }, drawnAt), 'ms')
  // A fixed limit, not a multiple of React: the page is already running, so no loading is
  // involved.
  report('change to a list seen before', await median(profile, list, returnToList), 'ms', profile.slow ? undefined : 50)

  const { span, what, timesReact } = CALENDARS[profile.slow ? 'phone' : 'desktop']
  // The date goes in first so that the page and the pinned server agree on today; otherwise
  // `TODAYS_VISIT` would wait for a day the calendar does not show.
  const script = `${pinnedDate()}; ${calendarScript(span)}`
  const calendar = { ...list, address: `${bigSalon.origin}/calendar`, until: TODAYS_VISIT, script }
  report(
    `return to the calendar, ${what}`,
    await median(profile, calendar, returnToCalendar),
    'ms',
    react * timesReact.return,
  )
  // `FRESH_VISIT` also demands that the calendar is no longer busy, so this figure includes the
  // repeated read that the one above leaves out.
  if (span === 'day') {
    const fresh = await median(profile, calendar, (page) => returnToCalendar(page, FRESH_VISIT))
    report('the same until it takes taps', fresh, 'ms')
  }
  report(`next ${what}`, await median(profile, calendar, (page) => turnPage(page, span)), 'ms', react * timesReact.next)

  // Spreads `calendar` for its script: home needs the pinned day as well, and its repeated reads
  // are answered from memory too.
  const home = { ...calendar, address: `${bigSalon.origin}/home`, until: TODAYS_FIGURES }
  report(
    "home with today's figures",
    await median(profile, home, drawnAt),
    'ms',
    profile.slow ? react * 2.5 : undefined,
  )
  report('its layout shift', await median(profile, home, layoutShift), '‰', 50)
}

console.log('\nTaps on the phone, until they are answered')
for (const tap of TAPS) {
  const visit = { ...list, address: salon.origin + tap.from, until: tap.until, script: pinnedDate() }
  // Each run gives a pair of times. Their medians are taken separately, so the two printed figures
  // may come from different runs.
  const times = await repeat(() => measure(PROFILES.phone, visit, (page) => timeTap(page, tap)))
  report(tap.what, middleOf(times.map(({ answered }) => answered)), 'ms', 100)
  report('  what it opens is drawn', middleOf(times.map(({ opened }) => opened)), 'ms')
}

console.log('\nAn answer streams under 200 messages, on the phone')
/**
 * The chat is stored inside the callback, so each run gets its own with 200 messages and does not
 * go on from the one the last run wrote to.
 */
const longestTask = await medianOf(() => {
  const chat = { ...list, address: panel.origin + storeChat(panel.store, smallTalk(200)).address, until: DRAWN_ANSWER }
  return measure(PROFILES.phone, chat, longestTaskOfAnswer)
})
report('longest task', longestTask, 'ms', 100)

console.log('\nThe local server, with 20,000 visits')
report('a week of 500', await medianOf(() => serveWeek(bigSalon.origin)), 'ms', 100)
report("a month's report", await medianOf(() => serveReport(bigSalon.origin)), 'ms', 100)

/**
 * Measured once instead of five times, since sizes do not swing with the machine's load as times
 * do.
 */
const kilobytesOf = (visit: Visit) => measure(PROFILES.desktop, visit, scriptKilobytes)
console.log('\nJavaScript, gzipped')
report('sign-in page', await kilobytesOf(signIn), 'KB', SCRIPT_LIMITS_KB.signIn)
// With data saver on nothing is fetched ahead, so this is the page's own script, which is what the
// limit covers. The next line leaves it off and therefore has no target.
report('customer list', await kilobytesOf({ ...list, savesData: true }), 'KB', SCRIPT_LIMITS_KB.customerList)
report('the same with the main pages ahead', await kilobytesOf(list), 'KB')

await Promise.all([browser.close(), baseline.close(), panel.close(), salon.close(), bigSalon.close()])
