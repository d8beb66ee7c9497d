/*
 * Drives the sign-in page in a real browser, from the phone number through the code to the
 * dashboard, the onboarding or the name form. The tests share one panel, whose control side makes
 * requests fail or hang, moves the server's clock and counts what arrived. Small helpers carry a
 * page to the code step or past it, and they type with the keyboard instead of filling fields, so
 * they lean on the page putting the focus where it belongs. Faults are set before the step they
 * should hit and cleared before the retry that should succeed.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { toPersianDigits } from '@/core/digits'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { ANDROID, PHONE } from '../support/browser'
import { button, sawSplash } from '../support/controls'
import { addressOf, setUpPanel, toastsOf, type Visit } from '../support/panel'

const panel = setUpPanel({ signInCode: SAMPLE.signInCode })
const SEND = { method: 'POST', path: '/v2/auth/otp/send' } as const

const phoneField = (page: Page) => page.getByLabel('شمارهٔ موبایل')
const codeField = (page: Page) => page.getByLabel('کد ۶ رقمی')
/**
 * Gives the name attribute of the focused element, or null when that element has none, as with the
 * body. Callers mostly poll it, because the focus moves only after the next step has been drawn.
 */
const focused = (page: Page) => page.evaluate(() => document.activeElement?.getAttribute('name'))
const logins = () => panel.control.requests('POST /v2/auth/otp/login')
/**
 * Opens the page signed out. The visit is spread last, so a device or a user agent passed by a
 * test is added and would win over the default.
 */
const openSignIn = (visit?: Visit) => panel.open('/login', { as: null, ...visit })
const eventsNamed = async (name: string) => (await panel.control.events()).filter((event) => event.name === name)

async function askForCode(page: Page, phone = SAMPLE.owner.phone) {
  await phoneField(page).fill(phone)
  await page.keyboard.press('Enter')
  // Waiting for the focus is what lets callers type straight away: keys pressed earlier would land
  // in the phone field.
  await expect.poll(() => focused(page)).toBe('code')
}

/**
 * Leaving out the phone hands undefined on to askForCode, whose default then picks the owner. No
 * key follows the code, since the last digit sends it by itself.
 */
async function signIn(page: Page, phone?: string) {
  await askForCode(page, phone)
  await page.keyboard.type(SAMPLE.signInCode)
}

/** Only the date moves, as on a phone that stopped the page's timers. */
async function letPass(page: Page, seconds: number) {
  // The function runs inside the page and closes over the now it finds there, so calls add up: 45
  // and then 300 seconds put the page 345 seconds ahead. Only Date.now is shifted; new Date()
  // without arguments still gives the real time, and a reload drops the shift.
  await page.evaluate((ms) => {
    const { now } = Date
    globalThis.Date = new Proxy(Date, {
      get: (Real, name) => (name === 'now' ? () => now() + ms : Reflect.get(Real, name)),
    })
  }, seconds * 1000)
}

test('a stranger signs in with Persian digits and arrives where they were going', async () => {
  const page = await panel.open('/customers?page=2', { as: null, splash: true })
  await sawSplash(page)
  await expect.poll(() => focused(page), { timeout: 15_000 }).toBe('phone')
  expect([addressOf(page), await page.title()]).toEqual(['/login', 'ورود - Vorla Kesh | Vorla Kesh'])
  expect(await seriousFindings(page)).toEqual([])

  // Ten of the eleven digits leave the button disabled. The next keys are a letter, the eleventh
  // digit and one digit too many; the field must drop the first and the last and hold the number
  // in Latin digits.
  await page.keyboard.type(toPersianDigits(SAMPLE.owner.phone.slice(0, 10)))
  expect(await button(page, 'دریافت کد').isDisabled()).toBe(true)
  await page.keyboard.type(`x${toPersianDigits(SAMPLE.owner.phone.slice(10))}۷`)
  expect(await phoneField(page).inputValue()).toBe(SAMPLE.owner.phone)
  await button(page, 'دریافت کد').click()
  await page.getByText('۰۹۱۲ ۰۰۰ ۰۰۰۱').waitFor()
  await expect.poll(() => focused(page)).toBe('code')
  expect(await seriousFindings(page)).toEqual([])

  await page.keyboard.type(toPersianDigits(SAMPLE.signInCode))
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(addressOf(page)).toBe('/customers?page=2')
  // The address kept for the return must be used up, or a later sign-in would land there again.
  // That is why opening /login once more, now signed in, leads to /home and not to the customers.
  expect(await page.evaluate(() => sessionStorage.getItem('redirect_url'))).toBeNull()
  expect(await logins()).toHaveLength(1)

  await page.goto('/login')
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(addressOf(page)).toBe('/home')
})

test('a sign-in on a line that loses every second answer ends on a true home', async () => {
  const page = await openSignIn(PHONE)
  let answers = 0
  // The request is always passed on first, so the server has done its work even when the answer is
  // then thrown away. Counting starts at 0: the first answer is lost, the second arrives, the
  // third is lost. A fetch that fails is aborted without being counted.
  await page.route(/\/(auth|workspace|subscriptions)\//, async (route) => {
    // Reads of the page that the test ends on may outlast it.
    const response = await route.fetch().catch(() => undefined)
    if (!response || answers++ % 2 === 0) await route.abort('connectionfailed').catch(() => {})
    else await route.fulfill({ response })
  })
  await phoneField(page).fill(SAMPLE.owner.phone)
  await button(page, 'دریافت کد').click()
  await page.getByRole('alert').waitFor()
  await button(page, 'دریافت کد').click()
  await expect.poll(() => focused(page)).toBe('code')
  await page.keyboard.type(SAMPLE.signInCode)

  // Matches either the sign-in button or a retry button, and only while enabled, so that the loop
  // does not click one that is still busy.
  const retry = page.getByRole('button', { name: /^(ورود|دوباره امتحان کنید)$/ }).and(page.locator(':enabled'))
  const visits = page.getByText('امروز').first()
  // How many retries are needed depends on which answers get lost, so the loop clicks whatever
  // retry turns up until the dashboard is there, eight times at most. The wait accepts either of
  // the two, hence the count before the click.
  for (let tries = 0; tries < 8 && (await page.locator('[data-layout=dashboard]').count()) === 0; tries++) {
    await retry.or(page.locator('[data-layout=dashboard]')).first().waitFor()
    if (await retry.count()) await retry.first().click()
  }
  await visits.waitFor()
  await page.locator('header').getByText(SAMPLE.businessA.name).first().waitFor()
  // Home may not say that no visit is left today merely because an answer was lost on the way.
  expect(await page.getByText('امروز نوبتی نمانده').count()).toBe(0)
})

test('a business that cannot be read after the sign-in is asked for again, not passed off as an empty one', async () => {
  const page = await openSignIn(PHONE)
  // Lasts until it is cleared, so automatic repeats cannot get past it and the alert naming the
  // business has to appear.
  const failing = await panel.control.fault({ path: '/workspace/workspaces/:id', do: 'cut-before', times: 'always' })
  await signIn(page)
  await page.getByRole('alert').getByText(`${SAMPLE.businessA.name}`).waitFor()
  await failing.clear()
  await page.getByRole('main').getByRole('button', { name: 'دوباره امتحان کنید' }).click()
  await page.getByRole('main').getByRole('heading').first().waitFor()
  expect(await page.getByRole('alert').count()).toBe(0)
})

test('a wrong code goes off once and leaves empty, focused boxes; the hint and the expiry follow the clock', async () => {
  const page = await openSignIn(PHONE)
  await askForCode(page)
  await page.keyboard.type('000000')
  await page.getByRole('alert').getByText('کد تأیید درست نیست.').waitFor()
  // The boxes are emptied and focused again after the refusal. The login count of 1 further down
  // also proves that this wrong code was not sent a second time.
  await expect.poll(() => focused(page)).toBe('code')
  expect(await codeField(page).inputValue()).toBe('')
  expect(await page.getByText('کد نیامد؟').count()).toBe(0)

  // The hint about a missing code is absent at first; the resend button is there to be clicked
  // once 45 seconds have passed, and the hint goes away again after the resend.
  await letPass(page, 45)
  await button(page, 'ارسال دوباره').click()
  await page.getByText('کدی که قبلاً به این شماره پیامک شد هنوز معتبر است.').waitFor()
  expect(await page.getByText('کد نیامد؟').count()).toBe(0)

  // Page and server keep separate clocks, so both are moved by 300 seconds. Moving one alone would
  // leave them at odds about whether the code has expired.
  await letPass(page, 300)
  await panel.control.advance(300_000)
  await page.getByText('کد تأیید منقضی شده است').waitFor()
  await button(page, 'ارسال دوبارهٔ کد').click()
  await page.getByRole('timer').waitFor()
  expect(await logins()).toHaveLength(1)
  expect(await toastsOf(page)).toEqual([])

  await button(page, 'تغییر شماره').click()
  expect(await phoneField(page).inputValue()).toBe(SAMPLE.owner.phone)
})

test('a code that an SMS brings during a resend goes off when the resend has ended', async () => {
  const page = await panel.newTab({ as: null, ...PHONE })
  // Stands in for the browser's reading of SMS codes: the promise stays open until the test calls
  // receiveSms. It has to be installed before the page loads, which is why the tab is made first
  // and sent to /login afterwards.
  await page.addInitScript(`window.OTPCredential ??= class {}
    navigator.credentials.get = () => new Promise((resolve) => (window.receiveSms = (code) => resolve({ code })))`)
  await page.goto('/login')
  await askForCode(page)
  await letPass(page, 45)
  const held = await panel.control.fault({ ...SEND, do: 'hold' })
  await button(page, 'ارسال دوباره').click()
  await page.evaluate(`receiveSms('${SAMPLE.signInCode}')`)
  // The code is already in the boxes while the resend hangs, yet no login may have gone out.
  // Releasing the resend is what sets it off, and then exactly once.
  await expect.poll(() => codeField(page).inputValue()).toBe(SAMPLE.signInCode)
  expect(await logins()).toHaveLength(0)

  await held.clear()
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(await logins()).toHaveLength(1)
  await page.reload()
  // toMatchObject compares the length of an array too, so a second event of this name would fail
  // the test.
  await expect.poll(() => eventsNamed('otp_verified')).toMatchObject([{ props: { fromSms: true } }])
})

test('a new number must give its name, keeps it through a failed save and goes on', async () => {
  const page = await openSignIn(PHONE)
  await signIn(page, SAMPLE.phoneWithoutAccount)
  await button(page, 'شروع').click()
  // Sending the empty form shows both messages in the order of the fields. A new account gets no
  // button for putting the name off, unlike the existing member further down.
  expect(await page.getByRole('alert').allInnerTexts()).toEqual(['نامتان را بنویسید.', 'نام خانوادگی‌تان را بنویسید.'])
  expect(await button(page, 'بعداً تکمیل می‌کنم').count()).toBe(0)
  expect(await seriousFindings(page)).toEqual([])

  // Typed without a click, so the failed attempt must have put the focus in the first field. The
  // blanks around the name must be gone from the full name that the server returns at the end.
  await page.keyboard.type(' نرگس ')
  await page.keyboard.press('Enter')
  expect(await focused(page)).toBe('family-name')
  await page.keyboard.type('توکلی')
  const failing = await panel.control.fault({ method: 'PUT', path: '/v2/auth/me', do: 'cut-before', times: 'always' })
  await button(page, 'شروع').click()
  await page.locator('[data-slot=alert]').waitFor()
  expect(addressOf(page)).toBe('/login')

  await failing.clear()
  await button(page, 'شروع').click()
  await expect.poll(() => addressOf(page)).toBe('/onboarding')
  const api = await panel.api({ phone: SAMPLE.phoneWithoutAccount })
  expect(await api('GET /v2/auth/me')).toMatchObject({ account: { fullName: 'نرگس توکلی' } })
})

test('a member without a last name is asked for it even when the workspace is slow, and may put it off', async () => {
  // The last name is removed through the API before the sign-in, since the account read at that
  // point decides whether the name is asked for.
  await (await panel.api(SAMPLE.staff))('PUT /v2/auth/me', { firstName: 'سارا', lastName: null, email: null })
  const page = await openSignIn()
  const slow = await panel.control.fault({ method: 'GET', path: '/workspace/workspaces/:id', do: 'hold' })
  await signIn(page, SAMPLE.staff.phone)
  // Waits until the session is stored although the workspace read still hangs. In that gap the
  // page must stay on a disabled button and not skip ahead to the dashboard.
  await page.waitForFunction(() => localStorage.getItem('auth-storage')?.includes('"isAuthenticated":true'))
  expect(await button(page, 'در حال ورود…').isDisabled()).toBe(true)

  await slow.clear()
  expect(await page.getByLabel('نام', { exact: true }).inputValue()).toBe('سارا')
  await button(page, 'بعداً تکمیل می‌کنم').click()
  await page.locator('[data-layout=dashboard]').waitFor()
})

test('giving the missing name keeps the e-mail of the account', async () => {
  const api = await panel.api(SAMPLE.staff)
  // Gives the account an e-mail that the sign-in steps of this test never touch. Reading it back
  // unchanged shows that saving a last name does not wipe it.
  await api('PUT /v2/auth/me', { firstName: 'سارا', lastName: null, email: 'sara@example.com' })
  const page = await openSignIn()
  await signIn(page, SAMPLE.staff.phone)
  await page.locator('[name=family-name]').fill('توکلی')
  await button(page, 'شروع').click()
  await page.locator('[data-layout=dashboard]').waitFor()
  expect(await api('GET /v2/auth/me')).toMatchObject({ account: { lastName: 'توکلی', email: 'sara@example.com' } })
})

test('a failed send keeps the number and the focus, and code that failed to load does not lock the door', async () => {
  const page = await openSignIn()
  await phoneField(page).waitFor()
  // Blocks the script of the later steps only after the phone field has appeared, so the first
  // step itself works.
  await page.route('**/assets/later-steps-*.js', (route) => route.abort())
  const failing = await panel.control.fault({ ...SEND, do: 'cut-before', times: 'always' })
  await phoneField(page).fill(SAMPLE.owner.phone)
  await page.keyboard.press('Enter')
  await page.getByRole('alert').waitFor()
  await expect.poll(() => focused(page)).toBe('phone')

  await failing.clear()
  // The wait for the load event is registered together with the key press; set up afterwards, it
  // could miss the event. The page loads anew by itself here and must still hold the number.
  await Promise.all([page.waitForEvent('load'), page.keyboard.press('Enter')])
  await page.unrouteAll()
  expect(await phoneField(page).inputValue()).toBe(SAMPLE.owner.phone)
  await button(page, 'دریافت کد').click()
  await codeField(page).waitFor()
})

test('the support button opens the live chat, or says that there is none', async () => {
  const page = await openSignIn(PHONE)
  await button(page, 'پشتیبانی').tap()
  await expect.poll(() => toastsOf(page)).toEqual(['گفت‌وگوی آنلاین در دسترس نیست.'])

  // Puts a stub in the place of the chat widget that merely notes it was opened. Until then the
  // same button could only answer with a toast.
  await page.evaluate('window.Goftino = { open: () => (window.chatOpened = true) }')
  await button(page, 'پشتیبانی').press('Enter')
  expect(await page.evaluate('window.chatOpened')).toBe(true)
})

test('leaving the page at the code step is reported', async () => {
  const page = await openSignIn()
  await askForCode(page)
  await page.keyboard.type('12')
  await page.goto('/offline.html')
  // Polled, because the report is sent while the page is being left and may arrive after the new
  // page has loaded. Two digits were typed, so 2 is expected.
  await expect.poll(() => eventsNamed('otp_screen_left')).toMatchObject([{ props: { digitsTyped: 2 } }])
})

test('a support link signs in once, to its own business on a bad line too, and leaves no code in the address', async () => {
  const link = `/support-login?from=admin#code=${await panel.control.supportCode(SAMPLE.businessB.id)}`
  // Hits the read of the very business that the link is for. The visitor is already signed in as
  // staff, and must still end up in business B.
  await panel.control.fault({ path: `/workspace/workspaces/${SAMPLE.businessB.id}`, do: 'cut-after' })
  const page = await panel.open(link, { as: SAMPLE.staff })
  await page.locator('[data-layout=dashboard]').getByText(SAMPLE.businessB.name).first().waitFor()
  expect(addressOf(page)).toBe('/home')

  // Tries the link that has been used and one with a malformed code. Both show the same message
  // and an address without query or fragment, but the first is expected with 1 request to the
  // server and the second with none.
  for (const dead of [link, '/support-login#code=short']) {
    const other = await panel.open(dead, { as: null })
    await other.getByText('این لینک ورود دیگر کار نمی‌کند؛ از پنل ادمین لینک تازه بسازید.').waitFor()
    expect(other.url()).toBe(`${panel.origin}/support-login`)
    expect(await panel.control.requests('POST /v2/auth/support-login')).toHaveLength(dead === link ? 1 : 0)
  }
})

test("somebody inside a social app's browser is shown the way out", async () => {
  const page = await openSignIn({ ...ANDROID, userAgent: `${ANDROID.userAgent} Instagram 300.0` })
  await page.getByRole('status').getByText('مرورگر اینستاگرام').waitFor()
})
