// The taps of a day, each timed as the browser's own Event Timing counts it: from the lifted finger to the next paint.
import type { Locator, Page } from 'playwright-core'
import { VISITS } from '@/server/seed/sample'
import { rest } from './calendar-steps'

const COMPOSER = '[data-slot=chat-composer]'
const MENU = '[role=menu]'
const AUTOMATION = 'main [data-slot=list-row]:has([data-slot=status-dot])'
const TODAYS_FIGURES = '[data-slot=today-figures][aria-busy=false]'

/**
 * One tap from start to finish. `timeTap` opens nothing itself: the caller has to load `from` and
 * wait for `until` first.
 */
interface Tap {
  what: string
  from: string
  /** There once the page can be tapped. */
  until: string
  /**
   * May match several elements; the first one is pressed.
   */
  press: string
  /** What the tap was for. */
  opens: string
  /**
   * Runs before the target is looked for and before anything is recorded, so its time is not
   * counted.
   */
  prepare?: (page: Page) => Promise<unknown>
}

export const TAPS: Tap[] = [
  {
    what: 'home to calendar',
    from: '/home',
    until: TODAYS_FIGURES,
    press: 'nav a[href="/calendar"]',
    opens: '[data-slot=calendar-page]',
  },
  {
    what: 'calendar to customers',
    from: '/calendar',
    until: '[data-visit]',
    press: 'nav a[href="/customers"]',
    opens: 'main [type=search]',
  },
  {
    what: 'new customer',
    from: '/customers',
    until: 'main a[href^="/customers/new"]',
    press: 'main a[href^="/customers/new"]',
    opens: 'main form',
  },
  {
    what: 'new booking',
    from: '/calendar',
    until: '[data-visit]',
    press: '[data-slot=fab]',
    opens: '[data-layout=full-screen] input',
  },
  {
    what: "an automation's drawer",
    from: '/settings/automations',
    until: AUTOMATION,
    press: AUTOMATION,
    opens: '[data-slot=drawer-content]',
  },
  {
    what: 'survey inbox',
    from: '/tools/surveys',
    until: 'main a[href="/tools/surveys/reviews"]',
    press: 'main a[href="/tools/surveys/reviews"]',
    opens: 'main [aria-haspopup=dialog]',
  },
  {
    what: 'question to the assistant',
    from: '/assistant',
    until: COMPOSER,
    press: `${COMPOSER} [type=submit]`,
    opens: '[data-message-id^=live-user]',
    // The question has to be in the composer before send is pressed, and typing it is not part of
    // the tap.
    prepare: (page) => page.locator(`${COMPOSER} textarea`).fill('فردا کدام ساعت‌ها خالی است؟'),
  },
  {
    what: 'another business',
    from: '/home',
    until: TODAYS_FIGURES,
    press: `${MENU} [title]:not([aria-current=true])`,
    opens: 'main [data-slot=list-skeleton]',
    // The element to press is inside the menu, so the menu must be open before the target can be
    // found.
    async prepare(page) {
      await page.locator('header [aria-haspopup=menu]').tap()
      await page.locator(MENU).waitFor()
    },
  },
  {
    what: 'next day',
    from: '/calendar',
    until: '[data-visit]',
    press: '[data-slot=week-strip] [aria-pressed=true] + button',
    opens: '[data-day="1405-08-19"]',
  },
  {
    what: "an order's payment",
    from: `/orders/${VISITS.running.orderId}`,
    until: 'main a[href*="/complete"]',
    press: 'main a[href*="/complete"]',
    opens: '[data-layout=full-screen] h2',
  },
]

/** How long a finger rests on the glass. Playwright's own tap lifts it at once, and so counts the press as well. */
const PRESS_MS = 80

async function pressWithFinger(page: Page, target: Locator) {
  const box = await target.boundingBox()
  // There is no box when the element is not visible, and without one there is no point to touch.
  if (!box) throw new Error(`Not on the screen: ${target}`)
  const session = await page.context().newCDPSession(page)
  // The middle of the element: a box at x = 20 with a width of 100 is touched at x = 70.
  const touchPoints = [{ x: box.x + box.width / 2, y: box.y + box.height / 2 }]
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints })
  await page.waitForTimeout(PRESS_MS)
  // No points are left, because the list names the fingers still on the glass and the only one has
  // been lifted.
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] })
}

/** Milliseconds until the tap was answered, and until what it opens stood there. */
export async function timeTap(page: Page, { press, opens, prepare }: Tap) {
  await prepare?.(page)
  const target = page.locator(press).first()
  // Scrolling comes before the rest, so that the work it causes is over when the finger goes down.
  await target.scrollIntoViewIfNeeded()
  await rest(page)
  // Both watches start before the press, or a quick answer could be missed. Entries without an
  // `interactionId` belong to no tap or key press and are dropped. 16 ms is the lowest threshold
  // Event Timing accepts; the default of 104 would hide the quick taps.
  await page.evaluate(`{
    window.interactions = []
    new PerformanceObserver((list) => interactions.push(...list.getEntries().filter((entry) => entry.interactionId)))
      .observe({ type: 'event', durationThreshold: 16 })
    window.opened = {}
    void whenDrawn(${JSON.stringify(opens)}).then((at) => { opened.at = at })
  }`)
  await pressWithFinger(page, target)
  // The two can come in either order: event entries are delivered some time after their paint, and
  // what opens may take longer still.
  await page.waitForFunction("opened.at && interactions.some(({ name }) => name === 'click')")
  // One tap yields several events, and the slowest stands for it: 40 and 48 ms give 48. Opening
  // counts from the click's own start, so a click at 5000 and a paint at 5120 give 120.
  return page.evaluate<{ answered: number; opened: number }>(`({
    answered: Math.max(...interactions.map(({ duration }) => duration)),
    opened: opened.at - interactions.find(({ name }) => name === 'click').startTime,
  })`)
}
