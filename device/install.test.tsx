/*
 * Checks how user agents become devices and install flows, how links out of in-app browsers are
 * built, and how the hook reacts to install prompts offered as synthetic events. The hook tests
 * work on the state kept at `window.__vorlaInstall`, which is reset after each test along with the
 * data layer. The last test takes the notice through a failed exit to the copy button on fake
 * timers.
 */
import { act, fireEvent, render, renderHook, screen } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import type { InAppBrowser } from './detect-in-app-browser'
import { externalBrowserLink } from './in-app-browser'
import { InAppBrowserNotice } from './in-app-browser-notice'
import { installFlowOf } from './install/install-flow'
import { readInstallDevice } from './install-device'
import { INSTALL_GUIDE_EVENT } from './install-guide-event'
import { usePwaInstall } from './use-pwa-install'

const iphone = (os: string, rest: string) => `Mozilla/5.0 (iPhone; CPU iPhone OS ${os} like Mac OS X) ${rest}`
const mac = (rest: string) => `Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) ${rest}`
const ANDROID = 'Mozilla/5.0 (Linux; Android 14) Chrome/130.0 Mobile Safari/537.36'
const browseWith = (userAgent: string) => vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(userAgent)

/**
 * Mimics the browser's offer with a plain event that carries `prompt` and a settled `userChoice`.
 * The capturing listener must already be in place, so the tests render the hook first. The
 * returned mock counts how often the prompt was shown.
 */
function offerInstall(outcome: string) {
  const prompt = vi.fn(async () => {})
  const offer = Object.assign(new Event('beforeinstallprompt'), { prompt, userChoice: Promise.resolve({ outcome }) })
  act(() => void window.dispatchEvent(offer))
  return prompt
}

afterEach(() => {
  // The object is changed, not replaced, because the listeners set up in `installState` hold a
  // reference to it and would go on writing to the old one.
  if (window.__vorlaInstall) Object.assign(window.__vorlaInstall, { prompt: null, installed: false })
  window.dataLayer = undefined
})

// The columns are user agent, touch points, expected `iosBrowser` and expected flow. The same Mac
// user agent appears twice: with 5 touch points it is an iPad, with 0 a Mac whose Safari 17.1 can
// add to the Dock. The 16_3, 16_4 and 16_10 rows surround the version limit for other iOS
// browsers.
test.each([
  [iphone('18_6', 'Version/26.0 Safari/604.1'), 0, 'safari-26', 'manual-ios'],
  [iphone('16_3', 'CriOS/120 Safari/604.1'), 0, null, 'manual-browser'],
  [iphone('16_4', 'CriOS/120 Safari/604.1'), 0, 'other', 'manual-ios'],
  [iphone('16_10', 'FxiOS/120 Safari/604.1'), 0, 'other', 'manual-ios'],
  [iphone('17_5', 'Instagram 300.0'), 0, null, 'in-app-browser'],
  [mac('Version/17.1 Safari/605.1.15'), 5, 'safari', 'manual-ios'],
  [mac('Version/17.1 Safari/605.1.15'), 0, null, 'manual-mac-safari'],
  [mac('Version/16.6 Safari/605.1.15'), 0, null, 'desktop-app'],
  [mac('Chrome/130.0 Safari/537.36'), 0, null, 'manual-browser'],
  ['Mozilla/5.0 (X11; Linux x86_64) Firefox/131.0', 0, null, 'manual-browser'],
  [ANDROID, 5, null, 'android-app'],
])('%s with %i touch points', (userAgent, maxTouchPoints, iosBrowser, flow) => {
  // One platform serves all rows, since it counts only together with a Macintosh user agent.
  const device = readInstallDevice({ userAgent, maxTouchPoints, platform: 'MacIntel' })
  const facts = { installed: false, markedInstalled: false, nativePrompt: false, device }
  expect([device.iosBrowser, installFlowOf(facts, { android: '/a', desktop: '/d' })]).toEqual([iosBrowser, flow])
})

// The first row loses `#c`, because the intent link takes only host, path and query and puts
// `#Intent` where a fragment would stand.
test.each<[InAppBrowser, string, string | null]>([
  [{ app: 'instagram', os: 'android' }, 'https://p.test/a?b=1#c', 'intent://p.test/a?b=1#Intent;scheme=https;end'],
  [{ app: 'threads', os: 'ios' }, 'https://p.test/', 'barcelona://extbrowser/?url=https%3A%2F%2Fp.test%2F'],
  [{ app: 'facebook', os: 'ios' }, 'https://p.test/', null],
  [{ app: 'instagram', os: 'android' }, 'http://p.test/', null],
])('the way out of %o for %s', (inApp, url, link) => expect(externalBrowserLink(inApp, url)).toBe(link))

test('a prompt is shown once: dismissed, the guide takes over; accepted, the install is recorded once', async () => {
  const guide = vi.fn()
  window.addEventListener(INSTALL_GUIDE_EVENT, guide, { once: true })
  const { result } = renderHook(() => usePwaInstall())
  const install = () => act(() => result.current.promptInstall())

  const prompt = offerInstall('dismissed')
  expect(result.current.isInstallable).toBe(true)
  // The dismissed offer uses up the prompt, so the second call finds none and answers
  // 'unavailable'.
  expect([await install(), await install()]).toEqual(['dismissed', 'unavailable'])
  expect([prompt.mock.calls.length, guide.mock.calls.length]).toEqual([1, 1])

  offerInstall('accepted')
  expect([await install(), await install()]).toEqual(['accepted', 'installed'])
  act(() => result.current.markInstalled())
  expect(result.current.isInstalled).toBe(true)
  // `toMatchObject` also compares array lengths, so a second entry from `markInstalled` would fail
  // here.
  expect(window.dataLayer).toMatchObject([{ event: 'pwa_installed', method: 'prompt' }])
})

test('a new prompt shows that an app marked as installed has been removed', () => {
  const { result } = renderHook(() => usePwaInstall())
  act(() => result.current.markInstalled())
  expect(result.current.installFlow).toBe('installed')
  offerInstall('dismissed')
  expect([result.current.installFlow, localStorage.getItem('pwa-installed')]).toEqual(['native-prompt', null])
})

test('when the link out of an in-app browser leaves the page visible, the notice offers to copy the address', async () => {
  vi.useFakeTimers()
  browseWith(`${ANDROID} Instagram 300.0`)
  const assign = vi.fn()
  // This `assign` goes nowhere, so the page is never hidden and `leaveInAppBrowser` answers false
  // once its 1800 ms have passed.
  vi.stubGlobal('location', { href: 'https://p.test/login', assign })
  render(<InAppBrowserNotice />)

  fireEvent.click(screen.getByRole('button', { name: 'باز کردن در مرورگر' }))
  expect(assign).toHaveBeenCalledWith('intent://p.test/login#Intent;scheme=https;end')
  await act(() => vi.advanceTimersByTimeAsync(1800))

  // Leaves out `clipboard`, which makes the copy fail, but keeps the mocked user agent so that the
  // notice still recognises the in-app browser.
  vi.stubGlobal('navigator', { userAgent: navigator.userAgent })
  await act(async () => fireEvent.click(screen.getByRole('button', { name: 'کپی لینک' })))
  expect(screen.getByRole('button').textContent).toBe('کپی نشد')
  await act(() => vi.advanceTimersByTimeAsync(2000))
  expect(screen.getByRole('button').textContent).toBe('کپی لینک')
})
