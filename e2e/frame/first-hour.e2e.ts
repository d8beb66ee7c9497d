/*
 * Drives one browser tab through sign-in, use and sign-out, and checks what passes from one user
 * to the next. The longest test never reloads after its first visit, so whatever the owner leaves
 * in memory, in storage or in a request can still surface for the colleague. It first collects the
 * owner's traces, then starts a watcher inside the page, and only then signs the colleague in. The
 * two shorter tests cover the address that outlives a sign-out and a sign-out that the server
 * leaves unconfirmed.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { navigationItems } from '@/shell/base/navigation/navigation-items'
import { DESKTOP, PHONE } from '../support/browser'
import { button, sawSplash, signIn, signOut } from '../support/controls'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel({ signInCode: SAMPLE.signInCode })

const heading = (page: Page, name: string) => page.getByRole('heading', { level: 1, name, exact: true })
/**
 * The text on the switcher button serves as the name of the current workspace.
 */
const shownWorkspace = (page: Page) => button(page, 'تغییر مجموعه').innerText()
/**
 * The href of this link tells one workspace's list from another's. A customer link without an
 * avatar is passed over.
 */
const firstCustomer = (page: Page) => page.locator('main a[href^="/customers/"]:has([data-slot=avatar])').first()

/**
 * Clicks a link instead of calling page.goto, which would load a new document and wipe both
 * window.sameDocument and the watcher. Such a move has no load event to wait for, so the address
 * is polled.
 */
async function goTo(page: Page, href: string) {
  await page.getByRole('navigation', { name: 'نویگیشن اصلی' }).locator(`a[href="${href}"]`).click()
  await expect.poll(() => addressOf(page)).toBe(href)
}

/** From now on notes which of the texts are ever in the document, however briefly. */
const watchFor = (page: Page, texts: string[]) =>
  page.evaluateHandle((texts) => {
    // The set lives in the page and the caller gets a handle to it, not a copy, so a later
    // seen.evaluate also reads what was added in the meantime.
    const seen = new Set<string>()
    // innerHTML holds attributes as well as text, which is how a customer's href can be found as a
    // trace.
    new MutationObserver(() => {
      for (const text of texts) if (document.body.innerHTML.includes(text)) seen.add(text)
    }).observe(document.body, { childList: true, subtree: true, characterData: true })
    return seen
  }, texts)

test.each([PHONE, DESKTOP])(
  'at $width px an owner looks round and signs out, and the colleague after her finds nothing of hers',
  async (device) => {
    const page = await panel.newTab({ ...device, as: null, splash: true })
    const errors: string[] = []
    // Listens before the first goto, so that errors of the first load count too. The list is
    // judged at the very end.
    page.on('console', (line) => line.type() === 'error' && errors.push(line.text()))
    await page.goto('/')
    await sawSplash(page)
    await signIn(page, SAMPLE.owner)
    // A mark on window outlives moves inside the app but not a document load, so finding it at the
    // end proves that nothing reloaded.
    await page.evaluate('window.sameDocument = true')

    // Each round ends on the home page, where the next one starts.
    for (const { href, title } of navigationItems.slice(1)) {
      await goTo(page, href)
      await expect.poll(() => page.title()).toBe(`${title} - Vorla Kesh`)
      // An installed app has no back button of the browser: each page needs a way on of its own.
      await page.locator('nav a[href="/home"]').or(button(page, 'بازگشت')).first().click()
      await expect.poll(() => page.title()).toBe('خانه - Vorla Kesh')
    }

    await goTo(page, '/customers')
    const customerOfA = await firstCustomer(page).getAttribute('href')
    await button(page, 'تغییر مجموعه').click()
    await page.getByRole('menuitem', { name: SAMPLE.businessB.name }).click()
    await expect.poll(() => shownWorkspace(page)).toBe(SAMPLE.businessB.name)
    // The name on the button and the list change separately. Reading the link too early would make
    // customerOfB equal to customerOfA, which the colleague may rightly see, and the test would
    // fail for nothing.
    await expect.poll(() => firstCustomer(page).getAttribute('href')).not.toBe(customerOfA)
    const customerOfB = (await firstCustomer(page).getAttribute('href'))!

    await button(page, 'حساب من').click()
    await button(page, 'تیره').click()
    await page.keyboard.press('Escape')
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    await signOut(page)

    const { fullName, phone, accountId } = SAMPLE.owner
    // Business A and its customer are left out, because the colleague works there and has to see
    // them.
    const traces = [fullName, phone, accountId, SAMPLE.businessB.name, SAMPLE.businessB.id, customerOfB]
    // Starts between the two sign-ins: any earlier, the owner's own screens would fill the set.
    const seen = await watchFor(page, traces)
    await panel.control.clearRequests()
    await signIn(page, SAMPLE.staff)
    await expect.poll(() => firstCustomer(page).getAttribute('href')).toBe(customerOfA)
    // Opening the menu draws the names of the workspaces, so a leftover entry for business B would
    // reach the watcher.
    await button(page, 'تغییر مجموعه').click()
    await page.getByRole('menuitem', { name: SAMPLE.businessA.name }).waitFor()
    await page.keyboard.press('Escape')
    await button(page, 'حساب من').click()
    await page.getByRole('dialog', { name: SAMPLE.staff.fullName }).getByRole('link', { name: 'اطلاعات من' }).click()
    expect(await page.getByLabel('نام (اختیاری)').inputValue()).toBe(SAMPLE.staff.firstName)

    // Stringifying a Storage object lists its keys and values, so a trace in either is found.
    const stored = await page.evaluate(() => JSON.stringify([localStorage, sessionStorage]))
    const asked = JSON.stringify((await panel.control.requests()).map(({ path }) => path))
    // Filtering, instead of a yes or no, makes a failure name the traces that were found.
    expect(traces.filter((trace) => (stored + asked).includes(trace))).toEqual([])
    expect(await seen.evaluate((seen) => [...seen])).toEqual([])
    // The dark theme that the owner chose is meant to stay: it belongs to the device, not to her
    // account.
    expect(await page.evaluate('[window.sameDocument, document.documentElement.className]')).toEqual([true, 'dark'])
    expect(errors).toEqual([])
  },
)

test('the next sign-in returns to the page that was open, and its back button leads somewhere', async () => {
  const page = await panel.open('/settings')
  await page.getByRole('link', { name: 'دستگاه‌ها' }).click()
  await heading(page, 'دستگاه‌ها').waitFor()
  await signOut(page)
  await signIn(page, SAMPLE.staff)
  await heading(page, 'دستگاه‌ها').waitFor()
  // The sign-in screen came in between, yet back has to lead to the settings, from which the page
  // was opened.
  await button(page, 'بازگشت').click()
  await heading(page, 'تنظیمات').waitFor()
})

test.each([{ do: 'hold' }, { do: 'status', status: 500 }] as const)(
  'a sign-out that the server does not confirm (%o) still ends the session here, without a complaint',
  async (fault) => {
    const page = await panel.open('/tools')
    // Set before the sign-out, so that its request meets the fault: one case gets no answer, the
    // other a 500.
    await panel.control.fault({ method: 'DELETE', path: '/v2/auth/token', ...fault })
    await signOut(page)
    // Read once without polling: the token has to be gone by the time signOut returns.
    expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()

    // Toasts come in order, so a complaint would be there by the time this one is.
    await button(page, 'پشتیبانی').press('Enter')
    await page.getByText('در دسترس نیست').waitFor()
    // The one toast is the one just provoked; a complaint about the sign-out would make it two.
    expect(await toastsOf(page)).toHaveLength(1)
  },
)
