/*
 * Boots `NativeAppRoot` with mocked native plugins and a fake server, and checks what the page
 * sees when it is first drawn. Each test needs fresh modules, so `startApp` imports the server,
 * the store and the root dynamically, after `beforeEach` has prepared the mocks and local storage.
 * A test that wants other plugin answers must set them before calling `startApp`.
 */
import { render, screen } from '@testing-library/react'
import { Fragment, StrictMode } from 'react'
import { beforeEach, expect, test, vi } from 'vitest'
import type { Account } from '@/core/session/account'

/**
 * `vi.mock` is lifted to the top of the module, so the object its factory returns has to be
 * hoisted as well.
 */
const shell = vi.hoisted(() => ({
  VorlaApp: { getInfo: vi.fn() },
  VorlaAuth: {
    configure: vi.fn(),
    getTokens: vi.fn(),
    setTokens: vi.fn(),
    clearTokens: vi.fn(),
    getDevicePublicKey: vi.fn(),
    setDeviceBound: vi.fn(),
  },
}))
vi.mock('./native-plugins', () => shell)
// What follows the boot is tested in the simulator.
vi.mock('./phone/phone-root', () => ({ PhoneRoot: Fragment }))
const { VorlaAuth } = shell

beforeEach(() => {
  // Drops module state such as the auth store and the one-time boot, which would otherwise carry
  // over to the next test.
  vi.resetModules()
  // This wipes the mocked results too, so the defaults have to be set after it.
  vi.resetAllMocks()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true })
  // The stored session says signed in but holds no token; that has to come from `getTokens`.
  localStorage.setItem('auth-storage', JSON.stringify({ state: { isAuthenticated: true }, version: 0 }))
  VorlaAuth.getTokens.mockResolvedValue({ accessToken: 'access', refreshToken: 'refresh' })
  VorlaAuth.getDevicePublicKey.mockResolvedValue({ publicKey: 'key', bound: false })
})

/** A fresh document, whose page shows the session that it is first drawn with. */
async function startApp(refusalCode?: string) {
  const server = (await import('@/testing/fake-server')).fakeServer()
  if (refusalCode) server.refuse('POST /v2/auth/device-key', 409, refusalCode)
  else server.answer('POST /v2/auth/device-key', {})
  const { useAuthStore } = await import('@/core/session/auth-store')
  const { NativeAppRoot } = await import('./native-app-root')
  // Reads the store without subscribing, so the text shows the session as it was when drawn and
  // does not follow later changes.
  const Page = () => <p>{`${useAuthStore.getState().isAuthenticated} ${useAuthStore.getState().token}`}</p>
  render(
    <NativeAppRoot>
      <Page />
    </NativeAppRoot>,
    { wrapper: StrictMode },
  )
  const firstDrawn = (await screen.findByRole('paragraph', {}, { timeout: 10_000 })).textContent
  return { server, firstDrawn, auth: useAuthStore.getState() }
}

// A 409 with this code counts as success: the key is marked as bound just as after a normal
// answer.
test.each([undefined, 'DEVICE_KEY_ALREADY_SET'])(
  'the page gets the kept tokens and the key is bound (%s)',
  async (code) => {
    const { server, firstDrawn } = await startApp(code)
    expect(firstDrawn).toBe('true access')
    await vi.waitFor(() => expect(VorlaAuth.setDeviceBound).toHaveBeenCalledWith({ bound: true }))
    expect(server.sent()).toMatchObject([{ body: { publicKey: 'key' } }])
    // `StrictMode` runs effects twice in development, so a single call shows that the boot is
    // shared.
    expect(VorlaAuth.configure).toHaveBeenCalledOnce()
    expect(VorlaAuth.setTokens).not.toHaveBeenCalled()
  },
)

test('an account without kept tokens is signed out first; a refused key stays unbound', async () => {
  VorlaAuth.getTokens.mockResolvedValue({ accessToken: null, refreshToken: null })
  const { server, firstDrawn, auth } = await startApp('CONFLICT')
  expect(firstDrawn).toBe('false null')

  auth.login({ id: 'a1' } as Account, 'access', 'refresh')
  await vi.waitFor(() => expect(server.sent()).toHaveLength(1))
  // Waits for a binding to run to its end; otherwise the check below could pass merely because the
  // refusal had not arrived yet.
  await (await import('./phone/bind-device-key')).bindDeviceKey()
  expect(VorlaAuth.setDeviceBound).not.toHaveBeenCalled()
})

test('a boot that fails still opens the page', async () => {
  const logged = vi.spyOn(console, 'error').mockImplementation(() => {})
  VorlaAuth.configure.mockRejectedValue(new Error('no plugin'))
  // The sign-in flag still comes from local storage, while the token stays null because the boot
  // failed.
  expect((await startApp()).firstDrawn).toBe('true null')
  expect(logged.mock.calls[0]?.[0]).toContain('[platform] app boot failed')
})
