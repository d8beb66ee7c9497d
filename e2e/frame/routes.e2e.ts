/*
 * Walks through the pages listed by preparedPages and checks each one by the same measure,
 * expectShown: address, title, layout, content and no waiting screen. The tours differ in how they
 * get to a page, by a fresh load, by a move inside the app or without a network, and in what they
 * look for there. Most of them collect their findings and compare the list with an empty one at
 * the end, so one run names each page that fails. The last tests deal with unknown addresses,
 * mounted frames, scroll positions and code that comes late.
 */
import type { Page } from 'playwright-core'
import { beforeEach, expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { layoutOf } from '@/shell/frame/routes/page-table'
import { documentTitleOf } from '@/shell/frame/routes/page-title'
import { preparedPages } from '@/tooling/build/prepared-pages'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { moveTo } from '../support/history'
import { addressOf, setUpPanel } from '../support/panel'
import { sampleAddresses } from '../support/sample-addresses'

const panel = setUpPanel()
const pages = preparedPages()
const WHOLE_TOUR_MS = 400_000

let addressOfPage: (page: string) => string
// The addresses come from the panel's store, so they are worked out again before each test.
beforeEach(() => {
  addressOfPage = sampleAddresses(panel.store)
})

/** Where the pages lead that only send a signed-in owner on. */
const REDIRECTS: Record<string, string> = {
  '/': '/home',
  '/login': '/home',
  '/onboarding': '/home',
  '/payment/return': '/home',
  '/settings/desktop': '/settings/app',
  '/settings/booking-approval': '/settings/booking-rules',
  '/settings/workspace-online/hero': '/settings/workspace-online/brand',
}

/** The sample salon takes deposits already, which the wizard can learn only from the server. */
const ONLINE_REDIRECTS: Record<string, string> = { ...REDIRECTS, '/settings/deposit/setup': '/settings/deposit' }

/**
 * Turns the answer of layoutOf into the data-layout value in the document. A page without a frame
 * has no such element, hence null.
 */
const FRAMES = {
  none: null,
  dashboard: 'dashboard',
  flow: 'full-screen',
  'order-completion': 'full-screen',
  display: 'display',
}

async function expectShown(tab: Page, opened: string, redirects = ONLINE_REDIRECTS) {
  // From here on the page that a redirect leads to is the one judged: opened at /login, the path,
  // title and frame have to be those of /home. A page without an entry has to stay where it is.
  const page = redirects[opened] ?? opened
  // The pattern drops a closing slash only when something stands before it: /tools/ becomes
  // /tools, while / stays.
  const shown = () =>
    tab.evaluate(() => ({
      path: location.pathname.replace(/(.)\/$/, '$1'),
      title: document.title,
      frame: document.querySelector('[data-layout]')?.getAttribute('data-layout') ?? null,
      drawn: Boolean((document.querySelector('main') ?? document.getElementById('root'))?.innerHTML),
      waiting: Boolean(document.querySelector('[data-slot=waiting-screen]')),
    }))
  // The five values are read together on each try, so they have to be right at the same moment.
  // The query is cut off, because pathname does not contain it.
  await expect.poll(shown, { message: opened }).toEqual({
    path: addressOfPage(page).split('?')[0],
    title: documentTitleOf(page, (path) => pages.has(path)),
    frame: page === '/workspaces/new' ? 'onboarding' : FRAMES[layoutOf(page)],
    drawn: true,
    waiting: false,
  })
}

/**
 * The returned list goes on filling while the tab is used, so it is to be read after the tour.
 * Each entry carries the address at which the error came up.
 */
function consoleErrorsOf(tab: Page) {
  const errors: string[] = []
  tab.on(
    'console',
    (line) => line.type() === 'error' && errors.push(`${tab.url()}: ${line.text()} ${line.location().url}`),
  )
  return errors
}

test(
  'every path opens as a fresh load in its layout',
  async () => {
    const tab = await panel.newTab(DESKTOP)
    const errors = consoleErrorsOf(tab)
    for (const page of pages.keys()) {
      // The host has to answer each address with 200 by itself, before any script of the panel
      // runs.
      expect((await tab.goto(addressOfPage(page)))?.status(), page).toBe(200)
      await expectShown(tab, page)
    }
    expect(errors).toEqual([])
  },
  WHOLE_TOUR_MS,
)

test(
  'every path is reached from another without a new document',
  async () => {
    const tab = await panel.open('/tools', PHONE)
    const errors = consoleErrorsOf(tab)
    await tab.evaluate('window.sameDocument = true')
    for (const page of pages.keys()) {
      // Moves within the app, so the mark on window survives unless some page falls back on a full
      // load.
      await moveTo(tab, addressOfPage(page))
      await expectShown(tab, page)
    }
    expect(await tab.evaluate('window.sameDocument')).toBe(true)
    expect(errors).toEqual([])
  },
  WHOLE_TOUR_MS,
)

/** What a page gets wrong once its data is there. */
async function flawsOf(tab: Page) {
  // Measuring waits for the skeletons to go, since placeholders would hide both errors and text
  // that is too wide.
  await expect.poll(() => tab.locator('[data-slot=skeleton]:visible').count(), { message: tab.url() }).toBe(0)
  const overflows = await tab.evaluate(() => document.documentElement.scrollWidth > innerWidth)
  return [
    ...(await tab.locator('[data-slot=error-state]').allInnerTexts()),
    ...(overflows ? ['wider than the screen'] : []),
    ...(await seriousFindings(tab)),
  ]
}

test.each([
  { ...PHONE, theme: 'light' as const },
  { ...DESKTOP, theme: 'dark' as const },
])(
  'every page shows its record at $width px, and axe finds nothing serious in the $theme theme',
  async (device) => {
    const tab = await panel.open('/tools', device)
    // As high as any page, so that nothing waits to be scrolled to.
    await tab.setViewportSize({ width: device.width, height: 2400 })
    const flaws: string[] = []
    for (const page of pages.keys()) {
      await moveTo(tab, addressOfPage(page))
      await expectShown(tab, page)
      // Flaws are gathered with the name of their page, so that the tour goes on past the first.
      flaws.push(...(await flawsOf(tab)).map((flaw) => `${page}: ${flaw}`))
    }
    expect(flaws).toEqual([])
  },
  2 * WHOLE_TOUR_MS,
)

/** The browser's own setting enlarges every size in rem; a phone's enlarges the text alone. */
const ENLARGED = ['font-size: 200%', 'text-size-adjust: 200%']

/** Titles and a sheet's buttons with room for less than a word, buttons that leave the window, a page that scrolls sideways. */
const crampedIn = (tab: Page, style: string) =>
  tab.evaluate(async (style) => {
    // Replaces the whole style attribute, so the second kind of enlargement does not add to the
    // first.
    document.documentElement.setAttribute('style', style)
    // Gives the layout a few frames to settle after the change of size.
    for (let frame = 0; frame < 3; frame++) await new Promise(requestAnimationFrame)
    // A title that is a button is as high as a finger needs it.
    const titles = document.querySelectorAll<HTMLElement>(
      'h1, :is(h2, h3):not(:has(button)), [data-slot=list-row-title], [data-slot=survey-question-row] button, [role=dialog] :is(button, [data-slot=select-value])',
    )
    const cramped = [...titles].filter((title) => {
      // Empty, hidden and screen-reader-only titles take no visible room and are left out.
      if (!title.textContent || !title.checkVisibility() || title.closest('.sr-only')) return false
      const { fontSize, lineHeight } = getComputedStyle(title)
      const text = document.createRange()
      text.selectNodeContents(title)
      // The height of the text alone, without padding, divided by the line height: 72 px at 24 px
      // a line is three lines.
      const lines = text.getBoundingClientRect().height / Number.parseFloat(lineHeight)
      // Text that runs past its box counts only if the box is narrower than four times the font
      // size: at 32 px that means below 128 px. A long title cut short in a wide box is accepted.
      const isCut = title.scrollWidth > title.clientWidth + 1 && title.clientWidth < 4 * Number.parseFloat(fontSize)
      // A zero-width non-joiner also parts words here. Two words may take up to three lines; a
      // fourth means that words are broken apart.
      return isCut || lines > (title.textContent ?? '').split(/[\s\u200c]+/).length + 1
    })
    // Climbs from the button to the root, where the parent is null and the answer no. A button in
    // a row that scrolls sideways may lie outside the window, as it can be brought in.
    const isInScroller = (element: Element | null): boolean =>
      element !== null &&
      (/auto|scroll/.test(getComputedStyle(element).overflowX) || isInScroller(element.parentElement))
    // One pixel is allowed on either side for rounding. The screen's width is the measure, because
    // innerWidth can grow along with content that is too wide on a phone.
    const lost = [...document.querySelectorAll<HTMLElement>('button, [data-slot=button]')].filter((button) => {
      const { left, right } = button.getBoundingClientRect()
      return (left < -1 || right > screen.width + 1) && button.checkVisibility() && !isInScroller(button)
    })
    const isWide = document.documentElement.scrollWidth > screen.width
    return [
      ...(isWide ? ['scrolls sideways'] : []),
      ...cramped.map((title) => `no room for «${title.textContent ?? ''}»`),
      ...lost.map((button) => `«${button.ariaLabel ?? button.textContent}» leaves the window`),
    ]
  }, style)

test(
  'at 200 % text no page scrolls sideways, every title has room, and no button leaves the window',
  async () => {
    const tab = await panel.open('/tools', PHONE)
    // As high as any page, so that nothing waits to be scrolled to.
    await tab.setViewportSize({ width: PHONE.width, height: 8000 })
    const flaws: string[] = []
    for (const page of pages.keys()) {
      await moveTo(tab, addressOfPage(page))
      await expectShown(tab, page)
      // Titles are measured with their real text, not while placeholders stand in for them.
      await expect.poll(() => tab.locator('[data-slot=skeleton]:visible').count(), { message: page }).toBe(0)
      for (const style of ENLARGED) {
        flaws.push(...(await crampedIn(tab, style)).map((flaw) => `${page} with ${style}: ${flaw}`))
      }
    }
    expect(flaws).toEqual([])
  },
  WHOLE_TOUR_MS,
)

test('at 200 % text the words on the buttons of a sheet have room too', async () => {
  const tab = await panel.open('/home', PHONE)
  const flaws: string[] = []
  for (const [page, opener] of [
    ['/home', 'حساب من'],
    ['/home', 'پشتیبانی'],
    ['/calendar', 'انتخاب تاریخ'],
    ['/settings/working-hours/day', 'همین ساعت‌ها برای روزهای دیگر'],
    ['/tools/surveys/builder', 'افزودن سؤال'],
  ] as const) {
    // A full load for each pair clears away the open sheet and the enlarged style of the pair
    // before.
    await tab.goto(addressOfPage(page))
    await tab.getByRole('button', { name: opener }).click()
    // Waits for the second button, so that the sheet is measured with more in it than a single
    // control.
    await tab.getByRole('dialog').getByRole('button').nth(1).waitFor()
    for (const style of ENLARGED) {
      flaws.push(...(await crampedIn(tab, style)).map((flaw) => `${opener} with ${style}: ${flaw}`))
    }
  }
  expect(flaws).toEqual([])
})

test(
  'after one visit every path opens without a network, and any other address shows the offline page',
  async () => {
    const tab = await panel.open('/tools', { ...PHONE, serviceWorker: true })
    // The network may go only after the worker controls the page, or the next load would have
    // nothing to answer it.
    await tab.waitForFunction(() => navigator.serviceWorker.controller, null, { timeout: 60_000 })
    await panel.whileDown(async () => {
      for (const page of pages.keys()) {
        await tab.goto(addressOfPage(page))
        // Without the server the deposit wizard cannot learn that deposits are on, so it stays
        // open and the shorter list of redirects applies.
        await expectShown(tab, page, REDIRECTS)
      }
      await tab.goto('/nowhere')
      await tab.getByRole('heading', { name: 'اتصال به اینترنت قطع شده' }).waitFor()
    })
  },
  WHOLE_TOUR_MS,
)

test('an address that no page serves is a 404 with a way home', async () => {
  const tab = await panel.newTab()
  // The status comes from the host, while the link on the page shows that the visitor still gets
  // something to go on with.
  expect((await tab.goto('/customers/12/x'))?.status()).toBe(404)
  await tab.getByRole('link', { name: 'رفتن به خانه' }).click()
  await expectShown(tab, '/home')
})

test('the links of the tools hub open their pages inside one mounted frame', async () => {
  const tab = await panel.open('/tools', DESKTOP)
  const tiles = tab.locator('main a[href]')
  await tiles.first().waitFor()
  // Marks the element itself. A frame that is mounted again would be a new element without the
  // mark, and the count at the end would be zero.
  await tab.locator('[data-layout]').evaluate((frame) => frame.setAttribute('data-first-mount', ''))
  // The addresses are read out before the first click, as the tiles leave the document whenever
  // another page opens.
  for (const href of await tiles.evaluateAll((links) => links.map((link) => link.getAttribute('href')!))) {
    await tab.locator(`main a[href="${href}"]`).click()
    await expectShown(tab, href)
    await tab.goBack()
    await expectShown(tab, '/tools')
  }
  expect(await tab.locator('[data-first-mount]').count()).toBe(1)
})

test('a new page starts at the top; back and a reload return to the place, also when the list comes late', async () => {
  const tab = await panel.open('/customers', PHONE)
  const scrolled = () => tab.evaluate(() => Math.round(scrollY))
  const lastRow = tab.locator('main a[href^="/customers/"]').last()
  await lastRow.evaluate((row) => row.scrollIntoView({ block: 'center' }))
  const place = await scrolled()
  // Makes sure that the list really scrolled; at the top, coming back to the same place would
  // prove nothing.
  expect(place).toBeGreaterThan(100)

  await lastRow.click()
  await tab.getByRole('link', { name: 'تماس' }).waitFor()
  // Read once the next page's link is there, to show that the position of the list was not carried
  // over.
  expect(await scrolled()).toBe(0)
  await tab.goBack()
  await expect.poll(scrolled).toBe(place)

  // With the list held back, the reloaded page has no rows to scroll to at first. The position has
  // to be restored after they arrive.
  const list = await panel.control.fault({ path: '/customers/workspaces/:id', do: 'hold' })
  await tab.reload()
  await tab.getByRole('searchbox').waitFor()
  await list.clear()
  await expect.poll(scrolled).toBe(place)
})

test('the old page stays until the code of the next is there; code that never comes reloads once, then says so', async () => {
  const tab = await panel.open('/tools', PHONE)
  let loads = 0
  // Counting starts with the tools page already open, so one load means one reload.
  tab.on('load', () => loads++)
  let cut = () => {}
  const held = new Promise<void>((resolve) => {
    cut = resolve
  })
  // Requests for this script wait for one promise and are then broken off. Once cut has run, a
  // request after the reload fails without delay.
  await tab.route('**/assets/workspace-users-*.js', (route) => held.then(() => route.abort()))

  await tab.locator('main a[href="/settings/workspace-users"]').click()
  await expect.poll(() => addressOf(tab)).toBe('/settings/workspace-users')
  // The address has changed already, but the old page has to stay visible instead of an empty one.
  expect(await tab.getByRole('heading', { name: 'ابزارها' }).isVisible()).toBe(true)
  cut()
  await tab.getByText('صفحه را دوباره باز کنید.').waitFor()
  // The message comes after the reload has failed too, and the count has to be one, not a loop of
  // reloads.
  await expect.poll(() => loads).toBe(1)

  // The script can be fetched from here on, so the button has to lead to the page itself.
  await tab.unrouteAll()
  await tab.getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await tab.getByText(SAMPLE.staff.fullName).waitFor()
})
