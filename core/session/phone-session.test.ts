/*
 * Runs the auth store, the secure storage, the API client and the platform headers against a faked
 * phone shell and a faked server. Tokens travel from the store through a queue of writes into the
 * fake's "secured" pair, which the tests inspect once the queue has drained. The last tests cover
 * how the app names itself to the server on the phone and on the desktop.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { fakeServer, refusal } from '@/testing/fake-server'
import { apiClient } from '../api/api-client'
import { platformHeaders } from '../api/platform-headers'
import { loadAppInfo, setDesktopInfo } from '../app-info'
import { connectCore, connected } from '../connect-core'
import type { TokenPair } from '../phone-plugins'
import { useAuthStore } from './auth-store'
import { secureStorage, whenTokensSaved } from './secure-storage'

const NO_TOKENS = { accessToken: null, refreshToken: null }
const auth = useAuthStore.getState
const signIn = () => auth().login({ id: 'a1', phone: '09121234567', roles: [] }, 'access-1', 'refresh-1')

/**
 * The returned object is both the app plugin and the test's view of the phone: "secured" is what
 * the token plugin holds at the moment, and the mocks record the calls.
 */
function fakePhone() {
  const phone = {
    secured: NO_TOKENS as TokenPair,
    getInfo: vi.fn(),
    refresh: vi.fn(),
    getTokens: vi.fn(async () => phone.secured),
    wipeOfflineData: vi.fn(async () => {}),
  }
  const VorlaAuth = {
    getTokens: phone.getTokens,
    setTokens: async ({ accessToken, refreshToken }: TokenPair) => {
      // Makes a write take a turn of the event loop. Without the queue, the save of "access-2"
      // would read the still empty storage and lose "refresh-1".
      await new Promise((resolve) => setTimeout(resolve))
      phone.secured = { accessToken, refreshToken }
    },
    clearTokens: async () => {
      phone.secured = NO_TOKENS
    },
    getItem: vi.fn(),
    setItem: vi.fn(),
    refresh: phone.refresh,
  }
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  connectCore({
    ...connected(),
    loadPhonePlugins: async () => ({ VorlaApp: phone, VorlaAuth }),
    wipeOfflineData: phone.wipeOfflineData,
  })
  return phone
}

beforeEach(() => void fakeServer())

test('tokens go to the secure storage in order, never to local storage, and leave it at the sign-out', async () => {
  const phone = fakePhone()
  signIn()
  auth().setToken('access-2')
  await whenTokensSaved()
  expect(phone.secured).toEqual({ accessToken: 'access-2', refreshToken: 'refresh-1' })
  // The one entry left is the persisted auth store, which on the phone is written without its
  // tokens.
  expect(localStorage.length).toBe(1)
  expect(localStorage.getItem('auth-storage')).not.toMatch(/access-|refresh-/)

  auth().setToken('access-3')
  // The clearing is queued behind the save of "access-3" that is still under way, so the late save
  // cannot bring the tokens back.
  auth().logout()
  await whenTokensSaved()
  expect(phone.secured).toEqual(NO_TOKENS)
})

test('only a sign-out that the owner wants deletes the offline data and the unsent notes', () => {
  const phone = fakePhone()
  localStorage.setItem('unsaved-order-notes', 'x')
  signIn()
  // Without an argument the reason is "ended", which keeps the offline data and the notes.
  auth().logout()
  expect(phone.wipeOfflineData).not.toHaveBeenCalled()
  expect(localStorage.getItem('unsaved-order-notes')).toBe('x')
  auth().logout('chosen')
  expect(phone.wipeOfflineData).toHaveBeenCalledOnce()
  expect(localStorage.getItem('unsaved-order-notes')).toBeNull()
})

test('a secure storage that failed at the start is read again before the session is given up', async () => {
  const phone = fakePhone()
  signIn()
  await whenTokensSaved()
  // Puts the store in the state of a start that could not read the tokens: none in memory, while
  // the phone still holds "refresh-1" and the session still counts as signed in.
  useAuthStore.setState({ token: null, refreshToken: null })
  const server = fakeServer()
  server.answer('/orders', ({ headers }) => (headers.has('Authorization') ? 'saved' : refusal(401, 'INVALID_TOKEN')))
  phone.refresh.mockResolvedValue({ accessToken: 'access-2', refreshToken: 'refresh-2' })

  // Fails only one read. The first request therefore ends as a network error and keeps the
  // session; the second reads "refresh-1", renews the pair and succeeds.
  phone.getTokens.mockRejectedValueOnce(new Error('locked'))
  await expect(apiClient.get('/orders')).rejects.toMatchObject({ isNetworkError: true })
  expect(await apiClient.get('/orders')).toBe('saved')
  expect(phone.refresh).toHaveBeenCalledExactlyOnceWith({ refreshToken: 'refresh-1' })
  // The queue is shared by the whole module, so the renewed pair's save is left to finish inside
  // this test.
  await whenTokensSaved()
})

test('tokens that an older build left in local storage are moved', async () => {
  const phone = fakePhone()
  // Here the tokens are only inside the persisted state, not under their own keys, so the fallback
  // of the legacy read is what finds them.
  const state = { token: 'old-access', refreshToken: 'old-refresh', isAuthenticated: true }
  localStorage.setItem('auth-storage', JSON.stringify({ state, version: 0 }))
  expect(await secureStorage.loadTokens()).toEqual({ accessToken: 'old-access', refreshToken: 'old-refresh' })
  expect(phone.secured.refreshToken).toBe('old-refresh')
  // The rest of the state and its version survive; only the two tokens are cut out.
  expect(localStorage.getItem('auth-storage')).toBe('{"state":{"isAuthenticated":true},"version":0}')
})

// An error without "data" counts as no answer from the server, so the session stays. A 401 from
// the server is a real refusal and ends it.
test.each([
  [new Error('no network'), 'NETWORK_ERROR', true],
  [{ data: { status: 401, code: 'TOKEN_REVOKED' } }, 'TOKEN_EXPIRED', false],
])('the shell’s refresh failing with %j gives %s', async (failure, code, staysSignedIn) => {
  fakePhone().refresh.mockRejectedValue(failure)
  signIn()
  fakeServer().answer('/orders', refusal(401, 'TOKEN_EXPIRED'))
  await expect(apiClient.get('/orders')).rejects.toMatchObject({ code })
  expect(auth().isAuthenticated).toBe(staysSignedIn)
  await whenTokensSaved()
})

test('the app is asked for its facts until it answers, and then names itself fully', async () => {
  expect(platformHeaders()).toEqual({})
  const { getInfo } = fakePhone()
  getInfo.mockRejectedValueOnce(new Error('not ready')).mockResolvedValue({ versionCode: 2, channel: 'bazaar' })
  // Two calls at once share one request to the shell. Had each sent its own, the second would have
  // got the facts instead of null.
  expect(await Promise.all([loadAppInfo(), loadAppInfo()])).toEqual([null, null])
  expect(platformHeaders()).toEqual({ 'X-Client-Platform': 'android' })

  await loadAppInfo()
  await loadAppInfo()
  // One call failed and one succeeded; the last load reuses the answer it already has.
  expect(getInfo).toHaveBeenCalledTimes(2)
  expect(platformHeaders()).toEqual({
    'X-Client-Platform': 'android',
    'X-App-Version-Code': '2',
    'X-App-Channel': 'bazaar',
  })
})

test('the desktop app is known by its mark and its bridge together', () => {
  vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue('Mozilla/5.0 VorlaDesktop/2.0 (macos)')
  // The user agent alone is not enough: until the bridge object exists, the page counts as an
  // ordinary browser.
  expect(platformHeaders()).toEqual({})
  vi.stubGlobal('__TAURI_INTERNALS__', {})
  expect(platformHeaders()).toEqual({ 'X-Client-Platform': 'macos' })
  setDesktopInfo({ os: 'macos', versionName: '2.0', versionCode: 20, installationId: 'i1', osVersion: '15' })
  expect(platformHeaders()).toMatchObject({ 'X-App-Channel': 'direct', 'X-Installation-Id': 'i1' })
})
