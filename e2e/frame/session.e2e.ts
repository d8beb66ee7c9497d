/*
 * Follows a session as it is renewed, ended or handed to another person, in one tab and across
 * tabs. Tabs of one browser context share localStorage, while each has its own memory and
 * sessionStorage, and the tests play these against each other. They let tokens expire, end
 * sessions or plant faults through the panel's control, then let the page act. What counts
 * afterwards is the address, the toasts, the stored tokens and the server's log of requests.
 */
import type { Page, Route } from 'playwright-core'
import { expect, test } from 'vitest'
import { HOUR } from '@/server/platform/clock'
import { CUSTOMERS, SAMPLE, SERVICES, TEAM } from '@/server/seed/sample'
import { DESKTOP, PHONE } from '../support/browser'
import { button, signIn, signOut } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel({ signInCode: SAMPLE.signInCode })
const LIST = '/customers/workspaces/:id'
const RATE_LIMITED = 'درخواست‌ها زیاد شد. کمی بعد دوباره امتحان کنید.'

/**
 * Fills the form but sends nothing, so a test can change the session before it calls `save`. The
 * script has to be added before the page is opened, because it runs only in documents loaded
 * afterwards, and there ahead of the page's own code.
 */
async function openFilledForm(device = PHONE, initScript = '') {
  const page = await panel.newTab(device)
  if (initScript) await page.addInitScript(initScript)
  await page.goto('/customers/new')
  await page.getByLabel('نام', { exact: true }).fill('مینا')
  await page.getByLabel('نام خانوادگی').fill('کاویانی')
  await page.getByLabel('شمارهٔ موبایل').fill('09125550000')
  return page
}

const save = (page: Page) => page.getByRole('button', { name: 'ثبت مشتری' }).click()

test('reads that meet a dead token together share one refresh, and nobody notices', async () => {
  const page = await panel.newTab(PHONE)
  await panel.control.expireAccessTokens()
  await page.goto(`/customers/${CUSTOMERS.regular.id}`)
  await page.getByRole('heading', { name: CUSTOMERS.regular.fullName }).first().waitFor()
  // The log is read only once the network is quiet, so that repeated reads and a possible second
  // refresh are in it.
  await page.waitForLoadState('networkidle')

  const requests = await panel.control.requests()
  // Several refused reads are needed for the test to mean anything: with only one, a single
  // refresh would prove no sharing.
  expect(requests.filter(({ status }) => status === 401).length).toBeGreaterThanOrEqual(3)
  expect(requests.filter(({ path }) => path === '/v2/auth/token/refresh')).toHaveLength(1)
  expect(await page.getByRole('button', { name: 'دوباره امتحان کنید' }).count()).toBe(0)
  expect(await toastsOf(page)).toEqual([])
})

test('a save in a session that was ended elsewhere says so once and opens the sign-in page', async () => {
  const page = await openFilledForm()
  await panel.control.endSessions(SAMPLE.owner.phone)
  await save(page)
  await expect.poll(() => toastsOf(page)).toEqual(['ورودتان تمام شد؛ دوباره وارد شوید.'])
  await page.getByRole('button', { name: 'دریافت کد' }).waitFor()
  expect(addressOf(page)).toBe('/login')
  // A missing localStorage key reads as undefined, so the token must be removed and not just
  // emptied. The address to return to lies in sessionStorage and so belongs to this tab alone.
  expect(await page.evaluate(() => [localStorage.token, sessionStorage.redirect_url])).toEqual([
    undefined,
    '/customers/new',
  ])
})

test('whoever signs in again is back on the page, and in its business', async () => {
  const page = await panel.open('/customers', { workspaceId: SAMPLE.businessB.id })
  await panel.control.endSessions(SAMPLE.owner.phone)
  // Loading again makes the page meet the ended session, and also drops what it had in memory
  // about the chosen business.
  await page.reload()
  await signIn(page, SAMPLE.owner)
  await button(page, 'تغییر مجموعه').filter({ hasText: SAMPLE.businessB.name }).waitFor()
  expect(addressOf(page)).toBe('/customers')
})

test('whoever signs in next is not led to a record of a business that is not hers', async () => {
  const { id, fullName } = CUSTOMERS.ofBusinessB
  const page = await panel.open(`/customers/${id}`, { workspaceId: SAMPLE.businessB.id })
  await page.getByText(fullName).first().waitFor()
  await signOut(page)
  await signIn(page, SAMPLE.staff)
  expect(addressOf(page)).toBe('/home')
})

// The second row has a code with no text of its own: the user gets the general Persian sentence,
// not the server's English message.
test.each([
  [{ status: 400, code: 'VALIDATION_ERROR' }, 'اطلاعات فرم کامل نیست. خانه‌ها را بررسی کنید.'],
  [{ status: 400, code: 'BAD_INPUT', message: 'Bad input' }, 'مشکلی پیش آمد. دوباره امتحان کنید.'],
  [{ status: 429, code: 'RATE_LIMITED' }, RATE_LIMITED],
])('%o is one toast on two saves and none on a list', async (refusal, text) => {
  const page = await openFilledForm()
  // No method is given, so the fault meets the saves as well as the reading of the list. It must
  // last, since at least three requests are to be refused.
  await panel.control.fault({ path: LIST, times: 'always', do: 'status', ...refusal })
  await save(page)
  await expect.poll(() => toastsOf(page)).toEqual([text])
  await page.getByLabel('شمارهٔ موبایل').press('Enter')
  await expect.poll(() => panel.control.requests(`POST ${LIST}`)).toHaveLength(2)
  // The button can be pressed again once the second refusal has been dealt with. Counting toasts
  // earlier could miss a second one.
  await page.getByRole('button', { name: 'ثبت مشتری', disabled: false }).waitFor()
  expect(await toastsOf(page)).toEqual([text])

  const list = await panel.open('/customers', PHONE)
  await list.getByRole('button', { name: 'دوباره امتحان کنید' }).waitFor()
  expect(await toastsOf(list)).toEqual([])
})

/** Moves inside the running panel, as the browser's forward button would; `goto` would empty the memory by itself. */
async function moveTo(page: Page, address: string) {
  // `pushState` changes the address without firing an event, so popstate is dispatched by hand to
  // make the panel look at it.
  await page.evaluate((address) => {
    history.pushState(null, '', address)
    dispatchEvent(new PopStateEvent('popstate'))
  }, address)
}

/**
 * Opens the tab in the same context, so it shares the first one's stored session. It is handed
 * back only when the dashboard stands, that is, when it is signed in and drawn.
 */
async function secondTab(first: Page, address: string) {
  const page = await first.context().newPage()
  await page.goto(address)
  await page.locator('[data-layout=dashboard]').waitFor()
  return page
}

test('the next person in the same tab finds nothing that the last one had loaded', async () => {
  // Each address is paired with a text that its screen shows once loaded. The first round demands
  // the text, which proves that the data was there; the second demands its absence.
  const screens = {
    '/customers': '۰۹۱۲',
    [`/customers/${CUSTOMERS.regular.id}`]: CUSTOMERS.regular.fullName,
    '/settings/services': SERVICES.haircut.name,
    '/settings/workspace-users': TEAM.parisa.fullName,
  }
  const page = await panel.open('/tools')
  const main = page.getByRole('main')
  for (const [address, text] of Object.entries(screens)) {
    await moveTo(page, address)
    await main.getByText(text).first().waitFor()
  }

  await moveTo(page, '/tools')
  // A sheet that opens while the last page is still drawn closes with it.
  await main.getByText(TEAM.parisa.fullName).first().waitFor({ state: 'detached' })
  await signOut(page)
  const stored = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))
  for (const trace of [SAMPLE.owner.phone, SAMPLE.businessA.name]) expect(stored).not.toContain(trace)

  // She works in the same business and gets nothing but her sign-in, so whatever a screen shows was left in memory.
  const signInRequests = /\/(v2\/auth|subscriptions)\/|\/workspace\/workspaces\/[^/]+$/
  // Aborted reads make a screen offer its retry button, which the second round uses as the sign
  // that nothing came from the server.
  await page.route('**/api/**', (route) =>
    signInRequests.test(route.request().url()) ? route.continue() : route.abort(),
  )
  await signIn(page, SAMPLE.admin)
  expect(await page.evaluate(() => localStorage['workspace-storage'])).not.toContain(SAMPLE.businessB.name)
  for (const [address, text] of Object.entries(screens)) {
    await moveTo(page, '/tools')
    // The previous screen's retry button has to disappear first, or the next wait would be met by
    // it and the text would be read too early.
    await main.getByRole('button', { name: 'دوباره امتحان کنید' }).first().waitFor({ state: 'detached' })
    await moveTo(page, address)
    await main.getByRole('button', { name: 'دوباره امتحان کنید' }).first().waitFor()
    expect(await main.innerText(), address).not.toContain(text)
  }
})

test('a sign-out that never reaches the server still ends the session in every tab', async () => {
  const first = await panel.open('/customers')
  const second = await secondTab(first, '/tools')
  // The fault lasts, so that a repeated attempt to sign out fails too and the server never ends
  // the session.
  await panel.control.fault({ method: 'DELETE', path: '/v2/auth/token', do: 'cut-before', times: 'always' })
  await signOut(second)
  await first.getByRole('button', { name: 'دریافت کد' }).waitFor()
  // Loading again shows that the stored session is gone, and not just the one in this tab's
  // memory.
  await second.reload()
  await second.getByRole('button', { name: 'دریافت کد' }).waitFor()
})

test('a tab at the sign-in page follows another that signs in, each to its own page', async () => {
  const first = await panel.open('/customers')
  const second = await secondTab(first, '/tools')
  await signOut(second)
  await first.getByRole('button', { name: 'دریافت کد' }).waitFor()
  await signIn(second, SAMPLE.admin)
  // The first tab returns to the page it was on, not to /tools, where the other one was.
  await expect.poll(() => addressOf(first)).toBe('/customers')
  // The dialog must name the new person, which shows that the tab did not resume with the account
  // it had before.
  await button(first, 'حساب من').click()
  await first.getByRole('dialog').getByText(SAMPLE.admin.fullName).waitFor()
})

test('back during a forced sign-out leads to the sign-in page all the same', async () => {
  const page = await panel.open('/tools', PHONE)
  await page.locator('nav a[href="/customers"]:visible').click()
  await page.waitForLoadState('networkidle')
  // The sign-in page's code does not come until the user has pressed back.
  const held: Route[] = []
  await page.route('**/assets/**', (route) => void held.push(route))
  await panel.control.endSessions(SAMPLE.owner.phone)
  // Typing starts a search request, and that is what meets the ended session.
  await page.getByRole('searchbox').fill('0912')
  await expect.poll(() => addressOf(page)).toBe('/login')
  await expect.poll(() => held.length).toBeGreaterThan(0)
  await page.goBack()
  // The handler goes first, so that later requests pass freely. A held request may have been
  // dropped by the page in the meantime, and its error is ignored.
  await page.unroute('**/assets/**')
  for (const route of held) await route.continue().catch(() => {})
  await page.getByRole('button', { name: 'دریافت کد' }).waitFor()
})

test('a signed-out tab that comes to the sign-in page again leaves alone the tab that has signed in since', async () => {
  const idle = await panel.open('/customers')
  const working = await secondTab(idle, '/tools')
  await signOut(working)
  // Whoever types here may be somebody else, and does not follow the other tab.
  await idle.getByLabel('شمارهٔ موبایل').fill('0912')
  await signIn(working, SAMPLE.admin)
  const storedSession = () => idle.evaluate(() => [localStorage.refreshToken, localStorage['workspace-storage']])
  // Both values must be present before the token is noted for comparison, since they need not be
  // stored at the same moment.
  await expect.poll(storedSession).toEqual([expect.any(String), expect.stringContaining(SAMPLE.businessA.name)])
  const [refreshToken] = await storedSession()

  // This tab is signed out in its memory, so the move sends it to /login. Arriving there must not
  // clear what the other tab has stored.
  await moveTo(idle, '/tools')
  await expect.poll(() => addressOf(idle)).toBe('/login')
  await idle.getByLabel('شمارهٔ موبایل').fill('0912')
  expect(await storedSession()).toEqual([refreshToken, expect.stringContaining(SAMPLE.businessA.name)])
})

test('a tab that reaches the sign-in page leaves alone another that has its tokens and not yet its account', async () => {
  const page = await panel.newTab({ as: null })
  // Puts a token in place before the page's code runs, with no account beside it, as in the middle
  // of another tab's sign-in.
  await page.addInitScript("localStorage.token = 'new'")
  await page.goto('/login')
  await button(page, 'دریافت کد').waitFor()
  expect(await page.evaluate(() => localStorage.token)).toBe('new')
})

test("a tab left open does not save in a colleague's name: it loads again as her", async () => {
  // As a tab that the browser has put to sleep, it hears nothing of the sign-out.
  const asleep = "addEventListener('storage', (event) => event.stopImmediatePropagation())"
  const forgotten = await openFilledForm(DESKTOP, asleep)
  await forgotten.waitForLoadState('networkidle')
  const other = await secondTab(forgotten, '/tools')
  await signOut(other)
  await signIn(other, SAMPLE.staff)
  const herToken = await other.evaluate(() => localStorage.refreshToken)

  // A slow host, so that whatever the dying page still does to its history meets the reload under way.
  await forgotten.route('**/customers/new', (route) => setTimeout(() => route.continue().catch(() => {}), 500))
  await forgotten.bringToFront()
  // Waiting for the load begins together with the press, so a quick reload is not missed.
  await Promise.all([forgotten.waitForEvent('load'), save(forgotten)])
  await forgotten.getByRole('button', { name: 'حساب من' }).click()
  await forgotten.getByRole('dialog').getByText(SAMPLE.staff.fullName).waitFor()
  // Exactly one POST, and a refused one: the form was neither stored in her name nor sent again
  // after the reload.
  expect(await panel.control.requests(`POST ${LIST}`)).toMatchObject([{ status: 401 }])
  // The reload must leave her session as it was; clearing the old one from storage would have
  // signed her out in the other tab too.
  expect(await forgotten.evaluate(() => localStorage.refreshToken)).toBe(herToken)
})

test('of two tabs that stood idle, the one with the older tokens still saves', async () => {
  const older = await openFilledForm(DESKTOP)
  await older.waitForLoadState('networkidle')
  await panel.control.expireAccessTokens()
  // This tab meets the expired tokens and renews them in the shared storage, while the older tab
  // has been idle since before that.
  const newer = await secondTab(older, `/customers/${CUSTOMERS.regular.id}`)
  await newer.getByRole('heading', { name: CUSTOMERS.regular.fullName }).first().waitFor()
  await newer.close()

  await panel.control.advance(HOUR)
  await save(older)
  // The last request is the one that counts, since an earlier attempt may have been refused and
  // repeated with newer tokens.
  await expect.poll(async () => (await panel.control.requests(`POST ${LIST}`)).at(-1)?.status).toBe(200)
  expect(await older.evaluate(() => localStorage.token)).toBeTruthy()
})
