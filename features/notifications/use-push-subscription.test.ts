/*
 * Drives the push hook and the settings controls against a faked browser, a faked phone plugin and
 * a fake server. The tests compare what the hook reports with what the browser still holds and
 * what the server was sent. The globals and server answers are set up before the hook renders,
 * because the hook picks its device in its first render and checks it straight after. State lives
 * in the objects that the fakes return, so a test can alter them midway.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { afterEach, expect, test, vi } from 'vitest'
import { loadAppInfo } from '@/core/app-info'
import { toast } from '@/kit/feedback/toast'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import type { NotificationChannels } from './notification-preferences'
import { NOTIFICATIONS_COPY } from './notifications-copy'
import { usePushControls } from './settings/use-push-controls'
import { usePushSubscription } from './use-push-subscription'

// Vitest lifts this call above the imports, so the plugins are replaced before any module loads
// them. The factory spells its values out because constants declared below do not exist yet when
// it is lifted.
vi.mock('@/device/native-plugins', () => ({
  VorlaApp: { getInfo: async () => ({ installationId: 'phone-1', versionCode: 2, deviceModel: 'A54' }) },
  VorlaPush: {
    getStatus: async () => ({ permission: 'granted', fcmAvailable: true }),
    requestPermission: async () => ({ permission: 'granted' }),
    register: async () => ({ token: 'token-1' }),
    unregister: async () => {},
  },
}))

const SAVE = 'POST /push-subscriptions'
const REMOVE = 'DELETE /push-subscriptions'
const KEY = '-_8'
/**
 * The same key as KEY, in the form the browser takes. Change both together: the expected endpoints
 * are built from these bytes.
 */
const KEY_BYTES = [251, 255]

afterEach(() => void vi.useRealTimers())

/** A browser with a running worker; `existing` is the key of the subscription that it holds already. */
function fakeBrowser({ existing, answer = 'granted' }: { existing?: number[] | null; answer?: string } = {}) {
  // The endpoint doubles as a marker: 'old' for a subscription held from the start, 'new/251,255'
  // for one made during the test.
  const subscriptionOf = (endpoint: string, key: ArrayLike<number> | null) => ({
    endpoint,
    options: { applicationServerKey: key && Uint8Array.from(key).buffer },
    toJSON: () => ({ endpoint, keys: { p256dh: 'public', auth: 'secret' } }),
    unsubscribe: async () => {
      browser.held = null
    },
  })
  const pushManager = {
    getSubscription: async (): Promise<object | null> => browser.held,
    async subscribe({ applicationServerKey }: { applicationServerKey: Uint8Array }): Promise<object> {
      // Refuses while anything is held, even under the same key, so the caller must either reuse
      // the old subscription or give it up first.
      if (browser.held) throw new DOMException('Another key is in use', 'InvalidStateError')
      browser.held = subscriptionOf(`new/${applicationServerKey}`, applicationServerKey)
      return browser.held
    },
  }
  // Undefined means that nothing is held; null means a subscription that does not tell its key.
  const browser = {
    held: (existing === undefined ? null : subscriptionOf('old', existing)) as object | null,
    registration: { active: {} as object | null, pushManager },
  }
  // `ready` never settles, so waiting for a worker through it can end only by a time limit.
  const serviceWorker = { getRegistration: async () => browser.registration, ready: new Promise(() => {}) }
  vi.stubGlobal('navigator', { userAgent: 'Chrome', maxTouchPoints: 0, onLine: true, serviceWorker })
  vi.stubGlobal('PushManager', class {})
  // The static permission stays 'default' after the prompt, so a 'granted' in the hook's state
  // comes from the prompt's answer.
  vi.stubGlobal('Notification', { permission: 'default', requestPermission: async () => answer })
  return browser
}

/**
 * Waits for the first check, which would otherwise still write to the store in the middle of a
 * test. Each call renders a new hook with a store of its own.
 */
async function openPush() {
  const { result } = renderHook(usePushSubscription)
  await waitFor(() => expect(result.current.support).not.toBe('checking'))
  return result
}

// The last column is the endpoint the server must receive: 'old' if the held subscription is
// reused, a new one if it is replaced. An untold key counts as a match. The shorter key [251]
// catches a comparison that looks only at the bytes both keys have.
test.each([
  ['none', undefined, `new/${KEY_BYTES}`],
  ['one with the same key', KEY_BYTES, 'old'],
  ['one that tells no key', null, 'old'],
  ['one whose key differs in a byte', [251, 254], `new/${KEY_BYTES}`],
  ['one whose key is shorter', [251], `new/${KEY_BYTES}`],
])('subscribing in a browser that holds %s', async (_, existing, endpoint) => {
  signInAs('owner')
  fakeBrowser({ existing })
  fakeServer().answer(SAVE, { deviceCount: 1 })
  const push = await openPush()
  expect(await act(() => push.current.subscribe(KEY))).toBe('subscribed')
  expect(push.current).toMatchObject({ permission: 'granted', hasLocalSubscription: true })
  // The fake's toJSON leaves expirationTime out, so the null has to be filled in before sending.
  expect(fakeServer().sent(SAVE)[0]?.body).toEqual({
    endpoint,
    expirationTime: null,
    keys: { p256dh: 'public', auth: 'secret' },
  })
})

// Only 'granted' gets as far as the refusing server. There the permission stays granted, yet the
// outcome is 'failed' and the browser must not keep a subscription that the server does not know.
test.each([
  ['denied', 'denied'],
  ['default', 'dismissed'],
  ['granted', 'failed'],
])('permission %s and a refusing server: %s, and no subscription is left', async (answer, outcome) => {
  signInAs('owner')
  const browser = fakeBrowser({ answer })
  fakeServer().refuse(SAVE, 500, 'INTERNAL_ERROR')
  const push = await openPush()
  expect(await act(() => push.current.subscribe(KEY))).toBe(outcome)
  expect(push.current).toMatchObject({ permission: answer, hasLocalSubscription: false })
  expect(browser.held).toBeNull()
})

test.each([
  ['granted', [NOTIFICATIONS_COPY.pushEnabledToast], 'default'],
  ['denied', [], 'denied'],
  ['default', [], 'default'],
])('the settings report a success only when push is on: permission %s', async (answer, successes, cardState) => {
  signInAs('owner')
  fakeBrowser({ answer })
  fakeServer().answer(SAVE, { deviceCount: 1 })
  const shown = vi.spyOn(toast, 'success').mockReturnValue('')
  const channel = { vapidPublicKey: KEY, deviceCount: 0 } as NotificationChannels['push']
  const { result } = renderHook(() => usePushControls(channel, async () => {}))
  await waitFor(() => expect(result.current.cardState).toBe('default'))

  act(() => result.current.enable.run())
  await waitFor(() => expect(result.current.enable.busy).toBe(false))
  expect([shown.mock.calls.flat(), result.current.cardState]).toEqual([successes, cardState])
  // The number of toasts is also the number of requests: one when granted, none otherwise.
  expect(fakeServer().sent(SAVE)).toHaveLength(successes.length)
})

test('a worker that does not start is given eight seconds', async () => {
  fakeBrowser().registration.active = null
  const push = await openPush()
  // Faked only now, because openPush polls on real time.
  vi.useFakeTimers()
  const settled = vi.fn()
  push.current.subscribe(KEY).then(settled)
  // Still pending at 7999 ms; one more millisecond makes it 8000 and settles it as 'failed'.
  await act(() => vi.advanceTimersByTimeAsync(7999))
  expect(settled).not.toHaveBeenCalled()
  await act(() => vi.advanceTimersByTimeAsync(1))
  expect(settled).toHaveBeenCalledWith('failed')
})

test('the browser gives its subscription up only after the server has', async () => {
  signInAs('owner')
  const browser = fakeBrowser({ existing: KEY_BYTES })
  fakeServer().answer(REMOVE)
  fakeServer().cut(REMOVE, { times: 2 })
  const push = await openPush()

  expect(await act(push.current.unsubscribe)).toBe(false)
  expect([push.current.hasLocalSubscription, browser.held !== null]).toEqual([true, true])
  expect(await act(push.current.unsubscribe)).toBe(true)
  expect([push.current.hasLocalSubscription, browser.held]).toEqual([false, null])
  expect(await act(push.current.unsubscribe)).toBe(true)
  // Two cut requests in the first call, which tries once more by itself, then one that gets
  // through. The third call finds nothing to remove and sends none.
  expect(fakeServer().sent(REMOVE)).toHaveLength(3)
})

// An iPad can present itself as a Macintosh; touch points tell the two apart.
test.each([
  [{ userAgent: 'iPhone' }, 'ios-needs-install'],
  [{ userAgent: 'iPhone', standalone: true }, 'supported'],
  [{ userAgent: 'Macintosh', maxTouchPoints: 5 }, 'ios-needs-install'],
  [{ userAgent: 'Macintosh' }, 'supported'],
])('on %j push is %s', async (facts, support) => {
  fakeBrowser()
  Object.assign(navigator, facts)
  expect((await openPush()).current.support).toBe(support)
})

test('the phone app counts as registered only while the server holds its token', async () => {
  const DEVICE = 'PUT /app/devices/me'
  signInAs('owner')
  // Has to come before openPush: the hook chooses between phone and browser push once, in its
  // first render.
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  await loadAppInfo()
  fakeServer().answer(DEVICE)
  fakeServer().cut(DEVICE, { times: 2 })
  const push = await openPush()

  expect(await act(() => push.current.subscribe(''))).toBe('failed')
  expect(await act(() => push.current.subscribe(''))).toBe('subscribed')
  // Index 2 is the third request: the first two were cut and made the first call fail.
  expect(fakeServer().sent(DEVICE)[2]?.body).toMatchObject({ installationId: 'phone-1', fcmToken: 'token-1' })
  // A new hook starts with a fresh store, so this answer must come from a registration remembered
  // outside it.
  expect((await openPush()).current.hasLocalSubscription).toBe(true)

  expect(await act(push.current.unsubscribe)).toBe(true)
  // Turning push off uses the same request, with the token set to null.
  expect(fakeServer().sent(DEVICE)[3]?.body).toMatchObject({ fcmToken: null })
  expect((await openPush()).current.hasLocalSubscription).toBe(false)
})
