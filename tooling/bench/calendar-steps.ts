// What the benchmark does in the calendar. It needs the large sample on the pinned day: 70 visits today and
// tomorrow, 500 in this week and in the next.
import type { Page } from 'playwright-core'
import { apiClientOf } from '@/e2e/support/stored-session'
import { controlClient } from '@/server/control-client'
import { PINNED_TODAY, SAMPLE } from '@/server/seed/sample'

/** Runs in the page: a read that was answered once is answered from memory, which leaves only the panel's own time. */
const REMEMBER_ANSWERS = `{
  const fetchFromServer = fetch
  const answers = new Map()
  window.fetch = async (address, init) => {
    if ((init?.method ?? 'GET').toUpperCase() !== 'GET') return fetchFromServer(address, init)
    const key = String(address)
    if (!answers.has(key)) answers.set(key, fetchFromServer(address, init).then((answer) => answer.arrayBuffer()))
    return new Response(await answers.get(key), { headers: { 'content-type': 'application/json' } })
  }
}`

const visitOn = (day: string) => `[data-day="${day}"] [data-visit]`
export const TODAYS_VISIT = visitOn(PINNED_TODAY)

const PAGE_TURNS = {
  day: { control: '[data-slot=week-strip] [aria-pressed=true] + button', shows: visitOn('1405-08-19') },
  week: { control: '[aria-label="هفتهٔ بعد"]', shows: visitOn('1405-08-23') },
}

export type Span = keyof typeof PAGE_TURNS

export const calendarScript = (span: Span) => `localStorage['calendar-desktop-span'] = '${span}'; ${REMEMBER_ANSWERS}`

export const rest = (page: Page) =>
  page.evaluate('new Promise((done) => setTimeout(() => requestIdleCallback(done), 1500))')

/** Milliseconds from a click to the paint that holds `shows`. */
async function timeClick(page: Page, control: string, shows: string) {
  await rest(page)
  return page.evaluate<number>(`(async () => {
    const start = performance.now()
    document.querySelector(${JSON.stringify(control)}).click()
    return (await whenDrawn(${JSON.stringify(shows)})) - start
  })()`)
}

/** The calendar first shows what it last saw, and takes taps only once it has read that again. */
export const FRESH_VISIT = `[aria-busy=false] ${TODAYS_VISIT}`

export async function returnToCalendar(page: Page, until = TODAYS_VISIT) {
  await page.waitForLoadState('networkidle')
  await timeClick(page, 'nav a[href="/tools"]', 'main a[href="/settings/services"]')
  return timeClick(page, 'nav a[href="/calendar"]', until)
}

/** The first turn only loads the data. */
export async function turnPage(page: Page, span: Span) {
  const { control, shows } = PAGE_TURNS[span]
  await timeClick(page, control, shows)
  await timeClick(page, '[data-slot=calendar-toolbar] [data-variant=tonal]', TODAYS_VISIT)
  return timeClick(page, control, shows)
}

/** All ten pages of this week, one after the other. */
export async function serveWeek(origin: string) {
  const api = apiClientOf(origin, (await controlClient(origin).signIn(SAMPLE.owner.phone)).accessToken)
  const week = `workspaceId=${SAMPLE.businessA.id}&startDate=1405-08-16&endDate=1405-08-22&limit=50`
  const start = performance.now()
  for (let page = 1; page <= 10; page++) await api(`GET /appointments?${week}&page=${page}`)
  return performance.now() - start
}
