/*
 * Tests the home page against a server whose clock and sample data are pinned, which is why exact
 * times, counts and amounts can be expected. Some tests change the records directly in the store
 * or through the API, behind the page's back, and then check that the page catches up. Others hold
 * or fail its reads to see that nothing jumps, stays empty or makes a false claim. Timers of the
 * page are replaced where real waiting would make a result depend on the speed of the machine.
 */
import jsQR from 'jsqr'
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { systemAct } from '@/server/books/act'
import { book, changeStatus } from '@/server/books/appointments'
import { appointments } from '@/server/records/appointments'
import { customers } from '@/server/records/customers'
import { services } from '@/server/records/services'
import { workspaces } from '@/server/records/workspaces'
import { CUSTOMERS, PINNED_NOW, PINNED_TODAY, SAMPLE, SERVICES } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { comeBack } from '../support/come-back'
import { button } from '../support/controls'
import { LAYOUT_SHIFT } from '../support/layout-shift'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'
import { dragFinger } from '../support/touch'

const panel = setUpPanel()
const [A, B] = [SAMPLE.businessA.id, SAMPLE.businessB.id]

const section = (page: Page, name: string) => page.getByRole('region', { name, exact: true })
const hero = (page: Page) => section(page, 'امروز در مجموعهٔ شما')
/**
 * Folds line breaks and runs of blanks into one space, so that a single pattern can span several
 * elements.
 */
const textOf = async (place: ReturnType<Page['locator']>) => (await place.innerText()).replace(/\s+/g, ' ')

/**
 * Draws the image on a canvas and decodes what is really visible. The pixels leave the page as a
 * plain array of 240 × 240 × 4 = 230,400 numbers and are turned back into the clamped bytes that
 * jsQR takes. If no code is found the result is undefined, which fails the comparison with the
 * link.
 */
async function readQrCode(page: Page) {
  const pixels = await page.getByAltText('کد QR لینک نوبت‌دهی').evaluate(async (image: HTMLImageElement) => {
    // Drawing before the image is decoded could leave the canvas blank.
    await image.decode()
    const context = new OffscreenCanvas(240, 240).getContext('2d')!
    context.drawImage(image, 0, 0, 240, 240)
    return [...context.getImageData(0, 0, 240, 240).data]
  })
  return jsQR(Uint8ClampedArray.from(pixels), 240, 240)?.data
}

test('the last step of the setup leads to a greeting, a link and a code that opens the page', async () => {
  const page = await panel.open('/home', { ...PHONE, workspaceId: B })
  await page.getByRole('heading', { name: 'یک قدم تا باز شدن صفحهٔ اختصاصی' }).waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await button(page, 'شروع').click()
  await expect.poll(() => addressOf(page)).toBe('/settings/workspace-online')
  await button(page, 'فعال‌سازی صفحهٔ اختصاصی').click()
  await page.getByText('صفحهٔ اختصاصی فعال شد').waitFor()
  await page.goBack()

  await page.getByRole('heading', { name: 'صبح‌بخیر مریم' }).waitFor()
  const link = await hero(page).locator('a[target=_blank]').getAttribute('href')
  await button(page, 'ارسال لینک').click()
  // Three ways to the same address are compared: the link in the hero, the QR code and, further
  // down, the clipboard. The request in between shows that the address really opens.
  expect(await readQrCode(page)).toBe(link)
  expect((await page.request.get(link!)).status()).toBe(200)

  // Reading the clipboard back needs a permission that a test browser does not have by itself.
  await page.context().grantPermissions(['clipboard-read', 'clipboard-write'])
  await button(page.getByRole('dialog'), 'کپی لینک').click()
  await expect.poll(() => toastsOf(page)).toContain('لینک کپی شد')
  expect(await page.evaluate('navigator.clipboard.readText()')).toBe(link)
})

test('a link that was changed on another device is not sent on', async () => {
  const page = await panel.open('/home', PHONE)
  const link = hero(page).locator('a[target=_blank]')
  await link.waitFor()
  // Renames the page through the API, so the open tab still holds the old address until comeBack.
  await (await panel.api())(`POST /workspace/workspaces/${A}/online`, { slug: 'mahoor-2' })
  await comeBack(page)
  await expect.poll(() => link.getAttribute('href')).toMatch(/\/w\/mahoor-2$/)
})

test('an admin is told that the owner chooses the type', async () => {
  // Written to the store before the page opens, so that the missing type is there on the first
  // read.
  panel.store.put(workspaces, { ...panel.store.linked(workspaces, A), businessType: null })
  const page = await panel.open('/home', { as: SAMPLE.admin })
  await page.getByText('نوع کسب‌وکار را مالک مجموعه انتخاب می‌کند.').waitFor()
  expect(await page.locator('[data-slot=setup-progress-card] button').count()).toBe(0)
})

/**
 * Replaces the sample's visits from today on with a known set: one completed, one in progress, one
 * cancelled, two to come and one on another day. Callers rely on exactly two being left today.
 */
function arrangeDay() {
  const { store } = panel
  const act = { ...systemAct(store, Date.parse(PINNED_NOW)), isQuiet: true }
  for (const visit of store.list(appointments, { workspaceId: A })) {
    // Compares text: a start time is the date followed by an hour, so it sorts after the bare date
    // and visits of today are included whatever their hour.
    if (visit.startTime >= PINNED_TODAY) store.put(appointments, { ...visit, status: 'cancelled' })
  }
  const lines = [{ service: store.linked(services, SERVICES.haircut.id) }]
  const customer = store.linked(customers, CUSTOMERS.withoutVisits.id)
  const visit = (hour: string, day = PINNED_TODAY) =>
    book(act, { customer, lines, startTime: `${day}T${hour}:00:00`, endTime: `${day}T${hour}:45:00` })
  changeStatus(act, visit('09'), { status: 'completed' })
  changeStatus(act, visit('11'), { status: 'in_progress' })
  changeStatus(act, visit('12'), { status: 'cancelled' })
  // Booked before the one at 14, so the next visit must be found by time and not by order of
  // booking.
  visit('16')
  visit('14')
  visit('10', '1405-08-19')
}

test('the day is counted on the clock of Tehran, and its amounts hide in every tab', async () => {
  arrangeDay()
  // At 11:2x in Tehran it is still 23:5x of the day before in Los Angeles, so a page that used the
  // browser's own zone would count the wrong day.
  const page = await panel.open('/home', { ...DESKTOP, timezone: 'America/Los_Angeles' })
  const figures = page.locator('[data-slot=today-figures]')
  // Four haircuts of 650,000.
  await expect
    .poll(() => textOf(figures))
    .toMatch(/^۲ نوبت مانده امروز ۲٫۶ میلیون .*۱۴:۰۰ · ترانه صادقی · ۲ ساعت دیگر$/)
  await expect.poll(() => textOf(section(page, 'نوبت‌های امروز'))).toMatch(/۱۱:۰۰ .*شروع شده .*الان ۱۱:۲. ۱۴:۰۰ .*۱۶:۰۰/)

  // A second tab of the same context shares its storage. Hiding the amounts in the first must
  // reach this one without a reload.
  const other = await page.context().newPage()
  await other.goto('/home')
  await other.getByText('۱۸۴٬۰۰۰').waitFor()
  await button(page, 'پنهان کردن فروش امروز').click()
  for (const tab of [page, other]) {
    await tab.getByRole('img', { name: 'موجودی پنهان است' }).waitFor()
    expect(await textOf(tab.locator('main'))).not.toMatch(/۲٫۶ میلیون|۱۸۴٬۰۰۰/)
  }
})

test('a pull stretches the hero, and brings what was booked meanwhile', async () => {
  const page = await panel.open('/home', { ...PHONE, as: SAMPLE.admin })
  const figures = page.locator('[data-slot=today-figures]')
  await expect.poll(() => textOf(figures)).toMatch(/^۹ نوبت مانده/)
  await section(page, 'منتظر تأیید شما').waitFor()
  // Changes the day only after the nine visits have been shown, so the two at the end can only
  // come from the refresh.
  arrangeDay()

  const finger = await dragFinger(page, { x: 200, y: 120 }, { x: 200, y: 420 })
  const hint = page.getByText('رها کنید تا به‌روزرسانی شود')
  await hint.waitFor()
  const gap = await hint.locator('..').boundingBox()
  // The opened gap spans the full 390 pixels of the screen, and its lower edge meets the top of
  // the hero, so no strip shows between them.
  expect([gap?.width, (gap?.y ?? 0) + (gap?.height ?? 0)]).toEqual([390, (await hero(page).boundingBox())?.y])
  await finger.lift()
  await expect.poll(() => textOf(figures)).toMatch(/^۲ نوبت مانده/)
})

/**
 * The reads that home starts with. The tests below hold or fail them one by one, so a new read on
 * home belongs here too. A path has at most one :id, because only the first is replaced when the
 * pattern is built.
 */
const READS = [
  '/appointments',
  '/orders/action-required',
  '/workspace/:id/summary',
  '/workspace/workspaces/:id/online',
  '/workspace/:id/recommendations',
  '/workspace/:id/reports/appointments-by-jalali-month',
  '/workspaces/:id/wallet/summary',
  '/workspaces/:id/news',
  '/me/surveys/pending',
]

test.each([PHONE, { ...DESKTOP, theme: 'dark' as const }])(
  'at $width px all is asked for at once, nothing moves, and the chart comes only into view',
  async (device) => {
    const page = await panel.newTab(device)
    const scripts: string[] = []
    page.on('request', (request) => scripts.push(request.url()))
    // The lists wait for the slowest answer only so long; that time must not pass on a busy machine.
    await page.addInitScript(
      '{ const real = setTimeout; setTimeout = (run, ms, ...rest) => real(run, ms === 1200 ? 6e5 : ms, ...rest) }',
    )
    // Held in the browser: at the server they would use up its six connections.
    const held = new Map<string, Route>()
    for (const path of READS) {
      // The pattern ends at a query or the end of the address, so that /appointments does not also
      // catch longer paths beneath it.
      const address = new RegExp(`/api${path.replace(':id', '[^/]+')}(\\?|$)`)
      // Only the first request for a path is held; repeats pass straight through.
      await page.route(address, (route) => (held.has(path) ? route.continue() : held.set(path, route)))
    }
    await page.goto('/home')
    // No read has been answered yet, so if one waited for the result of another, it would stay
    // missing from the map and the poll would fail. They are then released in reverse, the order
    // most likely to push content around.
    await expect.poll(() => READS.filter((path) => !held.has(path))).toEqual([])
    for (const path of READS.toReversed()) await held.get(path)?.continue()

    await section(page, 'منتظر تأیید شما').waitFor()
    expect(await page.evaluate<number>(LAYOUT_SHIFT)).toBeLessThan(0.05)
    // The chart's script may be fetched only once its section is scrolled into view.
    expect(scripts.filter((address) => address.includes('month-bars'))).toEqual([])
    await section(page, 'روند نوبت‌ها').scrollIntoViewIfNeeded()
    await page.locator('[data-slot=chart-container]').getByText('آبان').waitFor()
    expect(await seriousFindings(page)).toEqual([])
  },
)

/** Home waits for its lists, and for the visits longer than for the others. */
async function openAwaiting(waits: Record<number, number>) {
  const page = await panel.newTab(PHONE)
  await page.addInitScript(`{
    const [real, waits] = [setTimeout, ${JSON.stringify(waits)}]
    setTimeout = (run, ms, ...rest) => real(run, waits[ms] ?? ms, ...rest)
  }`)
  const slow = await panel.control.fault({ path: '/orders/action-required', do: 'hold', times: 'always' })
  await page.goto('/home')
  return { page, slow }
}

test('on a slow line nothing is shown that the visits to decide on would push away', async () => {
  // The wait for the other lists ends at once, while the one for the visits is stretched to ten
  // minutes, so only the answer itself can end it.
  const { page, slow } = await openAwaiting({ 1200: 0, 5000: 600_000 })
  // Attached is enough: the amount is in the document, whether or not it is visible yet.
  await page.getByText('۱۸۴٬۰۰۰').waitFor({ state: 'attached' })
  await slow.clear()
  await section(page, 'منتظر تأیید شما').waitFor()
  expect(await page.evaluate<number>(LAYOUT_SHIFT)).toBeLessThan(0.05)
})

test('one answer that never comes does not keep home empty', async () => {
  // Here the longer wait ends at once and the held read is never released, so home has to appear
  // without it.
  const { page } = await openAwaiting({ 5000: 0 })
  await section(page, 'نوبت‌های امروز').waitFor()
})

test('whichever read fails, the rest stands and nothing claims that there is none', async () => {
  const page = await panel.newTab(PHONE)
  for (const path of READS) {
    const fault = await panel.control.fault({ path, do: 'status', status: 500, times: 'always' })
    await page.goto('/home')
    // Waits for a section that does not depend on the failing read: without the appointments that
    // is the one for visits to decide on.
    await section(page, path === '/appointments' ? 'منتظر تأیید شما' : 'نوبت‌های امروز').waitFor()
    // Placeholders must be gone first, or the check below would pass simply because nothing had
    // been written yet.
    await expect.poll(() => page.locator('main [aria-busy=true], header + [data-slot=skeleton]').count()).toBe(0)
    expect(await textOf(page.locator('main')), path).not.toMatch(/نوبتی نمانده|هنوز باز نیست/)
    await fault.clear()
  }

  // Fails only the second page of the appointments. A count made from the first page alone would
  // be too low, so the hero offers a retry instead.
  await panel.control.fault({ path: '/appointments', query: { page: '2' }, do: 'status', status: 500 })
  await page.reload()
  await button(hero(page), 'دوباره امتحان کنید').click()
  await page.getByText('نوبت مانده امروز').waitFor()
})

test('advice that is put off gives way to the next, but stays when the server refuses', async () => {
  const page = await panel.open('/home', { ...PHONE, workspaceId: B })
  const later = button(page, 'بعداً: کیف پول پیامک را شارژ کنید')
  await panel.control.fault({
    method: 'POST',
    path: '/workspace/:id/recommendations/:kind/state',
    do: 'status',
    status: 500,
  })
  await later.click()
  await expect.poll(() => panel.control.requests('POST /workspace/:id/recommendations/:kind/state')).toHaveLength(1)
  // The first click fails at the server and the advice stays. The second has to wait until the
  // button is no longer busy, or it might be ignored.
  await expect.poll(() => later.getAttribute('aria-busy')).toBeNull()
  await later.click()
  await later.waitFor({ state: 'detached' })

  await page.reload()
  await button(page, /^فردا وقت خالی دارید/).click()
  await expect.poll(() => page.getByRole('textbox').inputValue()).toBe('فردا کدام ساعت‌ها خالی است؟')
})
