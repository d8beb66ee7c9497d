/*
 * Follows owners into and out of the onboarding and checks each layout and path they pass, not
 * just where they end. A watcher in each tab records this trail, and expectTrail compares it as a
 * whole, so a dashboard that flashes up for a moment fails the test. Two things can hold an owner:
 * a hint in localStorage, which works before the server has answered, and the setup status read
 * from the server. Tests hold that answer back to see the hint work alone, then let it through or
 * make it fail.
 */
import type { Page } from 'playwright-core'
import { expect, test } from 'vitest'
import { SAMPLE } from '@/server/seed/sample'
import { composerOf, send } from '../assistant/chat'
import { seriousFindings } from '../support/accessibility'
import { PHONE } from '../support/browser'
import { button } from '../support/controls'
import { setUpPanel, type Visit } from '../support/panel'

const panel = setUpPanel()

const SETUP_STATUS = '/workspace/:id/setup-status'
/** Business B has no public page, so its setup is not complete. */
const workspaceId = SAMPLE.businessB.id
/**
 * The key carries the workspace id, so a hint for one business does not speak for another.
 */
const HINT_KEY = `vorli:onboarding:${workspaceId}`

const statusReads = () => panel.control.requests(`GET ${SETUP_STATUS}`)
/**
 * Changes the mode on the server alone; an open page learns of it when it next reads the status.
 */
const setMode = async (mode: string) =>
  (await panel.api())(`PATCH /workspace/workspaces/${workspaceId}/onboarding`, { mode })

/** Notes every layout that is ever in the document and every path in the address bar, however briefly. */
const WATCHER = `{
  const trail = (window.trail = { layouts: [], paths: [] })
  const note = (list, value) => value && list.at(-1) !== value && list.push(value)
  new MutationObserver(() => note(trail.layouts, document.querySelector('[data-layout]')?.dataset.layout))
    .observe(document, { childList: true, subtree: true, attributes: true })
  const notePath = () => note(trail.paths, location.pathname.replace(/\\/$/, ''))
  notePath()
  navigation.addEventListener('currententrychange', notePath)
}`

/**
 * Both scripts are added before goto, so that they run ahead of the panel's code. They run again
 * in each new document: the trail starts empty there, and a hint that was dropped would be planted
 * once more.
 */
async function openWatched(address: string, { hinted, ...visit }: Visit & { hinted?: boolean }) {
  const page = await panel.newTab(visit)
  await page.addInitScript(WATCHER)
  if (hinted) await page.addInitScript((key) => localStorage.setItem(key, '{"sessionId":"s1"}'), HINT_KEY)
  await page.goto(address)
  return page
}

/**
 * Repeats in a row count once, but a return is noted again, so /home, /onboarding, /home stays
 * three entries.
 */
const expectTrail = (page: Page, layouts: string[], paths: string[]) =>
  expect.poll(() => page.evaluate('trail')).toEqual({ layouts, paths })

test('a new owner never sees the panel, from the sign-in or from a link, and can sign out', async () => {
  const page = await openWatched('/login', { ...PHONE, as: null })
  await page.getByRole('textbox').fill(SAMPLE.phoneWithoutAccount)
  await button(page, 'دریافت کد').click()
  await page
    .locator('[autocomplete=one-time-code]')
    .fill((await panel.control.codeFor(SAMPLE.phoneWithoutAccount)) ?? '')
  await page.locator('[autocomplete=given-name]').fill('نرگس')
  await page.locator('[autocomplete=family-name]').fill('توکلی')
  await button(page, 'شروع').click()
  // The address passes through /home, but no dashboard layout may be drawn on the way.
  await expectTrail(page, ['onboarding'], ['/login', '/home', '/onboarding'])

  // A new document starts a new trail, so this one begins with /customers.
  await page.goto('/customers')
  await expectTrail(page, ['onboarding'], ['/customers', '/onboarding'])
  await page.getByText('سلام نرگس، من راهنمای ورلا هستم.').waitFor()
  expect(await seriousFindings(page)).toEqual([])

  await button(page, 'خروج از حساب').click()
  // Signing out stays in the same document and only adds /login to the path. The login screen adds
  // no layout to the list.
  await expectTrail(page, ['onboarding'], ['/customers', '/onboarding', '/login'])
})

test('an owner in mid-chat is held by the hint, then by the pin, and once released stays in the panel', async () => {
  await setMode('chat')
  // While the status is held, the hint is all the panel can go by.
  const slow = await panel.control.fault({ path: SETUP_STATUS, do: 'hold' })
  const page = await openWatched('/home', { workspaceId, hinted: true })
  await expectTrail(page, ['onboarding'], ['/home', '/onboarding'])
  await composerOf(page).waitFor()
  // The wait is set up before the answer is released, so that the response cannot slip past it.
  await Promise.all([page.waitForResponse(/setup-status/), slow.clear()])

  // The hint goes once the panel has read that the chat is done; the screen stays.
  await setMode('done')
  // Sends a focus event on each try, so that the panel has a reason to read the status again.
  // dispatchEvent returns true unless the event is cancelled, so the result is the stored hint.
  const hintAfterFocus = () =>
    page.evaluate((key) => window.dispatchEvent(new Event('focus')) && localStorage.getItem(key), HINT_KEY)
  await expect.poll(hintAfterFocus, { timeout: 15_000 }).toBeNull()
  // The server calls the chat unfinished again, so staying in the panel later on cannot be owed to
  // a finished status.
  await setMode('chat')

  // A turn that fails is the one way out of an unfinished chat. The server does not hear of it here.
  await panel.control.fault({ path: '/workspace/:id/agent/onboarding/manual', do: 'cut-before' })
  await send(page, 'سلام')
  await page.getByRole('link', { name: 'مشتری' }).first().click({ timeout: 15_000 })
  // The second /home is the release. A further /onboarding after it would mean that the owner was
  // caught again.
  await expectTrail(page, ['onboarding', 'dashboard'], ['/home', '/onboarding', '/home', '/customers'])
})

test('a setup status that fails lets a hinted owner into the panel and drops the hint', async () => {
  await setMode('chat')
  const slow = await panel.control.fault({ path: SETUP_STATUS, do: 'hold' })
  // Set to fail without end, so that a repeated read cannot succeed and hold the owner after all.
  await panel.control.fault({ path: SETUP_STATUS, do: 'status', status: 500, times: 'always' })
  const page = await openWatched('/home', { workspaceId, hinted: true })
  await expectTrail(page, ['onboarding'], ['/home', '/onboarding'])
  await slow.clear()
  await expectTrail(page, ['onboarding', 'dashboard'], ['/home', '/onboarding', '/home'])
  expect(await page.evaluate((key) => localStorage.getItem(key), HINT_KEY)).toBeNull()
})

test('going back out of the onboarding releases the owner on the page they came from', async () => {
  await setMode('chat')
  const slow = await panel.control.fault({ path: SETUP_STATUS, do: 'hold' })
  // Opened without a hint and with the status held, so the owner gets into the panel and can start
  // a new workspace from there.
  const page = await openWatched('/tools', { workspaceId })
  await button(page, 'تغییر مجموعه').click()
  await page.getByRole('menuitem', { name: 'ایجاد مجموعهٔ جدید' }).click()
  await button(page, 'انصراف').waitFor()
  await Promise.all([page.waitForResponse(/setup-status/), slow.clear()])

  await page.goBack()
  // The return has to bring a second read, whose answer says that the chat is open. The owner
  // still has to stay on the tools page.
  await expect.poll(statusReads).toHaveLength(2)
  await expectTrail(page, ['dashboard', 'onboarding', 'dashboard'], ['/tools', '/workspaces/new', '/tools'])
})

test('an owner who is set up is sent home from the onboarding address', async () => {
  await expectTrail(await openWatched('/onboarding', {}), ['dashboard'], ['/onboarding', '/home'])
})

test.each([SAMPLE.staff, SAMPLE.admin])('$firstName, no owner, is never asked about the setup', async (as) => {
  const page = await openWatched('/workspaces/new', { as })
  await button(page, 'انصراف').waitFor()
  // The home screen reads it for an admin by itself.
  expect(await statusReads()).toEqual([])
  await button(page, 'انصراف').click()
  await page.getByRole('link', { name: 'مشتری' }).first().click()
  // Either text shows that the list is drawn; first() keeps the locator to one element when
  // several match.
  await page.getByText('لیلا محمدی').or(page.getByText('۰۹۱۲')).first().waitFor()
  await expectTrail(page, ['onboarding', 'dashboard'], ['/workspaces/new', '/home', '/customers'])
})
