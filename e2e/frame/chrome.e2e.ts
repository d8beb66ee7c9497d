/*
 * Tests the frame round the pages: bottom bar, header, sidebar, the switch of business and the
 * dialogs that open over them. The tests run at phone or desktop size, act through visible names
 * and then check the address, the focus or the history. `watchHistory` is started before the steps
 * under test, so that back and forward presses can show whether an overlay left an entry behind.
 * The tests on unsaved input all start from `openDirtyForm`, which leaves the settings beneath the
 * form; several of them count on that order.
 */
import type { Page } from 'playwright-core'
import { describe, expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { seriousFindings } from '../support/accessibility'
import { DESKTOP, PHONE } from '../support/browser'
import { button } from '../support/controls'
import { watchHistory } from '../support/history'
import { addressOf, setUpPanel, toastsOf } from '../support/panel'

const panel = setUpPanel()

/**
 * Exact names keep a short label from also matching a longer one that contains it.
 */
const link = (page: Page, name: string) => page.getByRole('link', { name, exact: true })
const heading = (page: Page, name: string) => page.getByRole('heading', { level: 1, name, exact: true })
const bottomBar = (page: Page) => page.locator('.bottom-nav-fixed')
/** Its name also says that visits wait to be settled, as some do in the sample. */
const toolsTab = (page: Page) => bottomBar(page).getByRole('link', { name: 'ابزارها' })
/**
 * Polls, because a click can return before the address has changed.
 */
const arrivesAt = (page: Page, address: string) => expect.poll(() => addressOf(page)).toBe(address)

async function chooseWorkspace(page: Page, name: string) {
  await button(page, 'تغییر مجموعه').click()
  await page.getByRole('menuitem', { name }).click()
}

describe('on a phone', () => {
  test('the bottom bar makes way for a sheet, and back closes only the sheet', async () => {
    const page = await panel.open('/home', PHONE)
    const history = await watchHistory(page)
    await toolsTab(page).tap()
    await heading(page, 'ابزارها').waitFor()

    await button(page, 'حساب من').tap()
    await page.getByRole('dialog', { name: SAMPLE.owner.fullName }).waitFor()
    await bottomBar(page).waitFor({ state: 'hidden' })

    await history.back()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    await bottomBar(page).waitFor()
    // The sheet was opened on the tools page, so the back press used up the sheet's entry and left
    // the page where it was.
    expect(addressOf(page)).toBe('/tools')
  })

  test.each([
    ['Android', 'Mozilla/5.0 (Linux; Android 14) Chrome/126.0 Mobile Safari/537.36'],
    ['iOS', 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_5) Version/17.5 Safari/604.1'],
  ])('on %s the bottom bar makes way for the keyboard, not for a tick box or a turn', async (_, userAgent) => {
    const page = await panel.open('/tools', { ...PHONE, userAgent })
    await bottomBar(page).waitFor()
    // Plain inputs put in by hand, so the test does not hang on which fields a page has. The one
    // of type text calls for a keyboard, the tick box does not.
    await page.locator('main').evaluate((main) => {
      main.insertAdjacentHTML('afterbegin', '<input id="text"><input id="tick" type="checkbox">')
    })
    // A smaller window stands in for the keyboard. The result is read only after the visual
    // viewport has the new height and two frames have passed, so that the bar has had time to
    // react. It is the text 'true' or 'false', not a boolean.
    async function isHiddenAt(width: number, height: number) {
      await page.setViewportSize({ width, height })
      await page.waitForFunction((height) => visualViewport?.height === height, height)
      await page.evaluate(() => new Promise((done) => requestAnimationFrame(() => requestAnimationFrame(done))))
      return bottomBar(page).getAttribute('data-hidden')
    }

    await page.locator('#text').focus()
    // The width stays at 390 and the height is down to 500 while a text field has the focus: that
    // counts as a keyboard.
    await expect.poll(() => isHiddenAt(390, 500)).toBe('true')
    await page.locator('#tick').focus()
    // The window is still 500 high. Only the focus has moved, so the height alone must not hide
    // the bar.
    await bottomBar(page).waitFor()

    // Back to the full height first, so that the next change is a real turn from 390×844 to
    // 844×390.
    await isHiddenAt(390, 844)
    await page.locator('#text').focus()
    // The height drops from 844 to 390 with the text field in focus, as with a keyboard, but the
    // width has changed too, so the bar stays.
    expect(await isHiddenAt(844, 390)).toBe('false')
  })

  test('from a page opened directly, the header climbs to the tools and never leaves the panel', async () => {
    const page = await panel.open('/settings/services', PHONE)
    // No page of the panel lies beneath this one, so the button cannot rely on the history and has
    // to go to the page above.
    await button(page, 'بازگشت').tap()
    await heading(page, 'ابزارها').waitFor()

    await page.goto('/settings/sessions')
    await button(page, 'بازگشت').tap()
    await heading(page, 'تنظیمات').waitFor()
    expect(await bottomBar(page).count()).toBe(0)
    await link(page, 'اطلاعات من').tap()
    await heading(page, 'اطلاعات من').waitFor()
    // Here the settings do lie beneath, as the page was reached by a tap. The result has to be the
    // same as for a page opened directly.
    await button(page, 'بازگشت').tap()
    await heading(page, 'تنظیمات').waitFor()
    // No tap: so soon after the last one it would be the second half of a double tap.
    await button(page, 'بازگشت').press('Enter')
    await heading(page, 'ابزارها').waitFor()
  })

  test('the help dialog leads on and leaves no history entry behind', async () => {
    const page = await panel.open('/tools', PHONE)
    const history = await watchHistory(page)
    for (const [option, address] of [
      ['درخواست‌های پشتیبانی', '/support'],
      ['راهنما، دستیار هوشمند', '/assistant'],
    ] as const) {
      await button(page, 'پشتیبانی').tap()
      await page.getByRole('button', { name: option }).tap()
      await arrivesAt(page, address)
      await history.back()
      // One press from the new page leads straight to the tools and finds no entry of the dialog.
      // Had one been left in between, the press would have ended there.
      expect([addressOf(page), await history.overlayEntries()]).toEqual(['/tools', 0])
    }
  })
})

describe('on a wide screen', () => {
  test('the frame stays mounted between pages, and a folded sidebar stays folded', async () => {
    const page = await panel.open('/tools')
    const sidebar = page.getByRole('navigation', { name: 'نویگیشن اصلی' })
    // A handle holds on to this very element. A locator would look it up again and also be content
    // with a new copy.
    const mounted = await sidebar.elementHandle()
    await link(page, 'تنظیمات').click()
    await heading(page, 'تنظیمات').waitFor()
    // The settings have no entry of their own in the sidebar, so the tools stay marked as the
    // current one.
    expect(await sidebar.locator('[aria-current=page]').innerText()).toBe('ابزارها')
    await page.keyboard.press('Control+k')
    await button(page, 'باز کردن در صفحهٔ کامل').click()
    await arrivesAt(page, '/assistant')
    await button(page, 'از راهنما بپرس').waitFor({ state: 'detached' })
    // False if any of the page changes above had built the sidebar anew.
    expect(await mounted?.evaluate((element) => element.isConnected)).toBe(true)

    await button(page, 'باز و بسته کردن منوی کناری').click()
    await page.reload()
    await sidebar.getByTitle('تقویم').waitFor()
    // Measured after the reload, so the folded state was stored and not just kept in memory.
    expect((await sidebar.boundingBox())?.width).toBe(64)
    expect(await button(page, 'تغییر مجموعه').count()).toBe(0)
  })

  test('the workspace menu works by keyboard and hands the focus back', async () => {
    const page = await panel.open('/tools')
    const trigger = button(page, 'تغییر مجموعه')
    const focusedText = () => page.evaluate(() => document.activeElement?.textContent)
    await trigger.press('Enter')
    await page.locator('[role=menu]:focus-within').waitFor()
    // End goes to the last item and ArrowUp to the one before it, which is business B. A new item
    // at the end of the menu would change this path.
    await page.keyboard.press('End')
    await page.keyboard.press('ArrowUp')
    await expect.poll(focusedText).toBe(SAMPLE.businessB.name)
    await page.keyboard.press('Enter')

    await expect.poll(() => trigger.innerText()).toBe(SAMPLE.businessB.name)
    // `and` asks for one element that is both the button and the focused one. Without the focus
    // handed back, a keyboard user would have to start again from the top of the page.
    await trigger.and(page.locator(':focus')).waitFor()
    await trigger.click()
    expect(await page.locator('[role=menuitem][aria-current=true]').innerText()).toBe(SAMPLE.businessB.name)
  })

  test('a row of the account dialog closes it for good', async () => {
    const page = await panel.open('/tools')
    const history = await watchHistory(page)
    await button(page, 'حساب من').click()
    await link(page, 'دستگاه‌ها').click()
    await heading(page, 'دستگاه‌ها').waitFor()
    await page.getByRole('dialog').waitFor({ state: 'detached' })
    // The dialog was open on the page that this press returns to. It must not come up again from
    // an entry it left there.
    await history.back()
    await heading(page, 'ابزارها').waitFor()
    expect(await page.getByRole('dialog').count()).toBe(0)
  })
})

describe('a switch of business', () => {
  // Matches the read that opens business B. Both faults below use it, so they act on the same
  // request.
  const READ_OF_B = { method: 'GET', path: `/workspace/workspaces/${SAMPLE.businessB.id}` }
  const trigger = (page: Page) => button(page, 'تغییر مجموعه')

  test('shows that it is under way, says when it failed, and can be tried again', async () => {
    const page = await panel.open('/tools', PHONE)
    // The hold gives time to see the busy state. Once it is lifted, the lasting 500 makes the
    // switch fail, even if the page asks more than once.
    const slow = await panel.control.fault({ ...READ_OF_B, do: 'hold' })
    const failing = await panel.control.fault({ ...READ_OF_B, do: 'status', status: 500, times: 'always' })
    await chooseWorkspace(page, SAMPLE.businessB.name)
    await trigger(page).and(page.locator('[aria-busy=true]')).waitFor()
    await slow.clear()
    // The whole list is compared, so the failure may be told only once.
    await expect.poll(() => toastsOf(page)).toEqual([expect.stringContaining('باز نشد')])
    await trigger(page).and(page.locator('[aria-busy=false]')).waitFor()
    // After a failure the button shows the old business again, not the one that was asked for.
    expect(await trigger(page).innerText()).toBe(SAMPLE.businessA.name)

    await failing.clear()
    await trigger(page).press('Enter')
    await page.getByRole('menuitem', { name: SAMPLE.businessB.name }).press('Enter')
    await expect.poll(() => trigger(page).innerText()).toBe(SAMPLE.businessB.name)
  })

  // The rows are handed over as the same objects, which is why `device === PHONE` can tell touch
  // from mouse below.
  test.each([PHONE, DESKTOP])('has a menu that a second press on its button closes at $width px', async (device) => {
    const page = await panel.open('/tools', device)
    // Presses go to coordinates because the open menu may lie over the page. A click on the
    // locator would first wait for the button to be reachable.
    const { x, y, width } = (await trigger(page).boundingBox())!
    const press = (at: number) => (device === PHONE ? page.touchscreen.tap(at, y + 20) : page.mouse.click(at, y + 20))
    await press(x + 20)
    await page.locator('[role=menu]:focus-within').waitFor()
    // In the same place two quick taps are one.
    await press(x + width - 20)
    await page.getByRole('menu').waitFor({ state: 'detached' })
    expect(await trigger(page).getAttribute('aria-expanded')).toBe('false')
  })
})

describe('with unsaved input', () => {
  const TYPED = 'مهتاب'
  const firstName = (page: Page) => page.getByLabel('نام (اختیاری)')

  // The form is reached by a link from the settings, so the history reads settings, form. The back
  // and forward steps of the tests rely on this.
  async function openDirtyForm() {
    const page = await panel.open('/settings')
    const history = await watchHistory(page)
    await link(page, 'اطلاعات من').click()
    await firstName(page).fill(TYPED)
    return { page, history }
  }

  // The pattern takes the choice with or without Persian digits after it: the text followed by «۳»
  // matches, the text followed by another word does not. The choice goes into the pattern as it
  // is, so it must not contain characters with a meaning there.
  async function throughDialog(page: Page, opener: string, choice: string) {
    await button(page, opener).click()
    // A count may have joined the text by now.
    await page
      .getByRole('dialog')
      .getByText(new RegExp(`^${choice}[۰-۹]*$`))
      .click()
  }

  // Each row gives a way out of the form, the address it should end at and the action that takes
  // it. The address is filled into the title as well.
  test.each([
    ['the sidebar', '/calendar', (page: Page) => link(page, 'تقویم').click()],
    ['a crumb', '/settings', (page: Page) => link(page, 'تنظیمات').click()],
    ['the account dialog', '/settings/sessions', (page: Page) => throughDialog(page, 'حساب من', 'دستگاه‌ها')],
    ['the help dialog', '/support', (page: Page) => throughDialog(page, 'پشتیبانی', 'درخواست‌های پشتیبانی')],
    ['a new business', '/workspaces/new', (page: Page) => chooseWorkspace(page, 'ایجاد مجموعهٔ جدید')],
  ])('%s asks first, then leads to %s with no dead entry between', async (_, address, leave) => {
    const { page, history } = await openDirtyForm()
    await leave(page)
    await button(page, 'خروج بدون ذخیره').waitFor()
    // While the question is open the address must still be that of the form, so nothing has been
    // left yet.
    expect(addressOf(page)).toBe('/profile/edit')
    await button(page, 'خروج بدون ذخیره').click()
    await arrivesAt(page, address)
    await firstName(page).waitFor({ state: 'detached' })

    await history.back()
    // The entries should read settings, form, target. The first press finds the form with no entry
    // of a dialog in front of it, the second the settings.
    expect([addressOf(page), await history.overlayEntries()]).toEqual(['/profile/edit', 0])
    await history.back()
    expect(addressOf(page)).toBe('/settings')
  })

  test("the header's back keeps the input on a no, and goes one page back on a yes", async () => {
    const { page, history } = await openDirtyForm()
    await button(page, 'بازگشت').click()
    // `$=` matches the end of the role, so the question is found whether it is a dialog or an
    // alertdialog.
    await page.locator('[role$=dialog]').getByRole('button', { name: 'انصراف' }).click()
    await page.locator('[role$=dialog]').waitFor({ state: 'detached' })
    expect(await firstName(page).inputValue()).toBe(TYPED)

    await button(page, 'بازگشت').click()
    await button(page, 'خروج بدون ذخیره').click()
    await heading(page, 'تنظیمات').waitFor()
    // The form still lies ahead only if the yes really went back. Had it opened the settings as a
    // new entry, forward would lead nowhere.
    await history.forward()
    expect([addressOf(page), await history.overlayEntries()]).toEqual(['/profile/edit', 0])
  })

  test('a click for a new tab stays plain; a switch of business asks, then starts the page afresh', async () => {
    const { page } = await openDirtyForm()
    // The wait begins before the click, so that the new tab is not missed.
    const opened = page.context().waitForEvent('page')
    await link(page, 'تقویم').click({ modifiers: ['ControlOrMeta'] })
    await (await opened).close()
    // The form stays open in its own tab, so no input is at stake and no question may come up.
    expect(await button(page, 'خروج بدون ذخیره').count()).toBe(0)

    await chooseWorkspace(page, SAMPLE.businessB.name)
    await button(page, 'خروج بدون ذخیره').click()
    await expect.poll(() => button(page, 'تغییر مجموعه').innerText()).toBe(SAMPLE.businessB.name)
    // The field shows the stored name again, not the typed one, so the form was started anew for
    // the other business.
    expect(await firstName(page).inputValue()).toBe(SAMPLE.owner.firstName)
  })

  test('signing out asks, then ends the session', async () => {
    const { page } = await openDirtyForm()
    await throughDialog(page, 'حساب من', 'خروج')
    await button(page, 'خروج بدون ذخیره').click()
    await arrivesAt(page, '/login')
    expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
  })
})

test.each([
  ['/settings/services', DESKTOP],
  ['/customers', PHONE],
])(
  'on %s the keyboard leaves no focus behind a bar, and a press in the header moves nothing',
  async (address, device) => {
    const page = await panel.open(address, device)
    // A sixth item means that the list is filled. Tabbing through a page that is still loading
    // would pass over its rows.
    await page.locator('main').getByRole('listitem').nth(5).waitFor()
    const hidden: string[] = []
    // 30 steps forward and 25 back. Both directions matter, since going down can end behind a bar
    // at the bottom and going up behind one at the top.
    for (const key of [...Array(30).fill('Tab'), ...Array(25).fill('Shift+Tab')]) {
      await page.keyboard.press(key)
      const behind = await page.evaluate(() => {
        const focused = document.activeElement as HTMLElement
        const { left, right, top, height } = focused.getBoundingClientRect()
        // Asks what is drawn at the middle of the focused element, counting only its part within
        // the width of the window: from -20 to 100 the point lies at 50 (0 and 100, halved), not
        // at 40. If something else is there, or the point is outside the window, the element
        // counts as hidden.
        const shown = document.elementFromPoint((Math.max(left, 0) + Math.min(right, innerWidth)) / 2, top + height / 2)
        return shown && focused.contains(shown) ? '' : focused.textContent
      })
      // Collected rather than checked at once, so that a failure lists the hidden stops together
      // with their keys.
      if (behind) hidden.push(`${key}: ${behind}`)
    }
    expect(hidden).toEqual([])

    // A browser may scroll to an element that gets the focus. The header is in view already, so
    // the page must stay at 300.
    await page.evaluate(() => scrollTo(0, 300))
    await button(page, 'حساب من').focus()
    expect(await page.evaluate(() => scrollY)).toBe(300)
  },
)

test('a chosen theme is there before any code of the panel runs', async () => {
  const page = await panel.open('/tools')
  // Keeps just the theme classes of the root element. Comparing the whole list also catches light
  // and dark being set together.
  const schemes = () =>
    page.evaluate(() => [...document.documentElement.classList].filter((name) => /^(light|dark)$/.test(name)))
  await button(page, 'حساب من').click()
  await button(page, 'تیره').click()
  expect(await button(page, 'تیره').getAttribute('aria-pressed')).toBe('true')
  expect(await schemes()).toEqual(['dark'])

  // The scripts of the panel now arrive empty. The missing layout proves that none of them drew
  // anything, so the class on the root has to come from elsewhere in the page, early enough to
  // avoid a flash of the wrong theme.
  await page.route('**/assets/**/*.js', (route) => route.fulfill({ contentType: 'text/javascript', body: '' }))
  await page.reload()
  expect(await page.locator('[data-layout]').count()).toBe(0)
  expect(await schemes()).toEqual(['dark'])
})

test('a support session shows its end in Tehran time above the header, and is over once that has passed', async () => {
  // The time zone of the browser is deliberately not that of Tehran, so a time formatted in local
  // time would not match.
  const page = await panel.open('/settings', { ...PHONE, timezone: 'America/New_York' })
  // Writes the end of the session straight into the stored state and reloads, because the running
  // page would not take up a change made behind its back.
  async function reloadEndingAt(expiresAt: string) {
    await page.evaluate((expiresAt) => {
      const stored = JSON.parse(localStorage['auth-storage'])
      stored.state.supportSession = { expiresAt }
      localStorage['auth-storage'] = JSON.stringify(stored)
    }, expiresAt)
    await page.reload()
  }

  await reloadEndingAt('2026-11-09T10:05:00Z')
  // 10:05 UTC plus the 3:30 hours of Tehran is 13:35, the time in the filter.
  const banner = page.getByRole('status').filter({ hasText: 'تا ساعت ۱۳:۳۵' })
  await link(page, 'دستگاه‌ها').waitFor()
  await page.evaluate(() => scrollTo(0, 200))
  const [bannerBox, headerBox] = [await banner.boundingBox(), await page.getByRole('banner').boundingBox()]
  // Measured after scrolling by 200, so both bars have to stick. The banner sits at 0 and the
  // header begins where it ends: with a banner 40 high, the header would be at 40.
  expect([bannerBox?.y, headerBox?.y]).toEqual([0, bannerBox?.height])

  // This end already lies in the past for the panel, so the reload has to sign her out and remove
  // the token.
  await reloadEndingAt('2026-11-09T07:00:00Z')
  await arrivesAt(page, '/login')
  expect(await page.evaluate(() => localStorage.getItem('token'))).toBeNull()
})

test('the code of a dialog is fetched only when a pointer reaches its button', async () => {
  // Starts with an empty tab so that the listener is in place before the first request. Requests
  // made earlier would be missing from the list.
  const page = await panel.newTab()
  const fetched: string[] = []
  page.on('request', (request) => fetched.push(request.url()))
  await page.goto('/tools')
  await heading(page, 'ابزارها').waitFor()
  const overlays = () => fetched.filter((url) => /account-sheet|workspace-menu|help-dialog/.test(url))
  expect(overlays()).toEqual([])

  await button(page, 'حساب من').hover()
  // Just one match: pointing at the account button must not fetch the menu or the help as well.
  await expect.poll(overlays).toEqual([expect.stringContaining('account-sheet')])
})

// Two visits cover both sizes, both themes and two roles, without running each combination.
test.each([
  { ...PHONE, theme: 'light' as const },
  { ...DESKTOP, theme: 'dark' as const, as: SAMPLE.staff },
])('chrome, hub and dialogs are accessible at $width px in the $theme theme', async (visit) => {
  const page = await panel.open('/home', visit)
  await button(page, 'حساب من').waitFor()
  expect(await seriousFindings(page)).toEqual([])
  await page.getByRole('navigation').getByRole('link', { name: 'ابزارها' }).click()
  await heading(page, 'ابزارها').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  for (const opener of ['تغییر مجموعه', 'حساب من', 'پشتیبانی']) {
    // One locator for both kinds, since the switcher opens a menu and the other buttons open
    // dialogs.
    const overlay = page.locator('[role=menu], [role=dialog]')
    await button(page, opener).click()
    await overlay.waitFor()
    expect(await seriousFindings(page)).toEqual([])
    await page.keyboard.press('Escape')
    // The overlay has to be gone before the next button is pressed, or the locator could still
    // find the old one.
    await overlay.waitFor({ state: 'detached' })
  }

  await link(page, 'تنظیمات').click()
  await heading(page, 'تنظیمات').waitFor()
  expect(await seriousFindings(page)).toEqual([])
})
