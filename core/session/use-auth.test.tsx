/*
 * Drives the sign-in, support sign-in and sign-out of the auth hook against a fake server, then
 * checks the auth, workspace and subscription stores, the browser storages and SWR's cache. Each
 * test starts with answers for a complete login and overrides the ones it is about. The stores
 * live for the whole module, so a sign-out after each test empties them.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { useEffect } from 'react'
import useSWR from 'swr'
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { subscriptionFromFacts } from '../workspace/subscription'
import { useWorkspaceStore } from '../workspace/workspace-store'
import { useAuthStore } from './auth-store'
import { emptyFetchCacheOnSignOut } from './empty-fetch-cache'
import { captureSignupSource } from './signup-source'
import { isSupportSessionActive } from './support-session'
import { useAuth } from './use-auth'

const PHONE = '09120000002'
const TOKENS = { accessToken: 'access-2', refreshToken: 'refresh-2' }

const auth = useAuthStore.getState
const workspaces = useWorkspaceStore.getState
/**
 * Renders the hook anew and hands out its functions, which the tests call outside the component.
 */
const actions = () => renderHook(useAuth).result.current

beforeEach(() => {
  const server = fakeServer()
  server.answer('POST /v2/auth/otp/login', { ...TOKENS, isNewAccount: false })
  server.answer('POST /v2/auth/support-login', { ...TOKENS, sessionExpiresAt: null, workspaceId: 'closed' })
  server.answer('GET /workspace/workspaces/:id', ({ path }) => ({
    workspace: { id: path.split('/').at(-1), name: 'آوا' },
  }))
  // The inactive workspace comes first on purpose: a login that simply took the first membership
  // would choose "closed" instead of "open".
  server.answer('GET /v2/auth/me', {
    account: {
      id: 'a2',
      phone: PHONE,
      workspaceMemberships: [
        { id: 'm2', workspaceId: 'closed', role: 'owner', workspaceIsActive: false },
        { id: 'm3', workspaceId: 'open', role: 'staff', workspaceName: 'سالن آوا' },
      ],
    },
  })
})

afterEach(() => act(() => auth().logout()))

test('a code login ends signed in, in the first active workspace, and names the first source seen', async () => {
  // The visit without a query stores nothing, the second stores "instagram" without its spaces,
  // and the third comes too late to replace it.
  for (const query of ['', '?utm_source=%20instagram%20', '?utm_source=later']) {
    window.history.replaceState(null, '', `/login${query}`)
    captureSignupSource()
  }
  const { login } = actions()
  await act(() => login(PHONE, '123456'))

  const [codeLogin, profile] = fakeServer().sent()
  const source = { utmSource: 'instagram', landing: '/login' }
  expect(codeLogin!.body).toEqual({ phone: PHONE, code: '123456', role: 'user', source })
  // The profile is read with the token that the code login has just returned.
  expect(profile!.headers.get('Authorization')).toBe('Bearer access-2')
  expect(auth()).toMatchObject({ isAuthenticated: true, isLoading: false, account: { id: 'a2', roles: [] } })
  expect(workspaces().selectedWorkspace?.id).toBe('open')
})

test('a login outlives a workspace that does not load, and the recording gets the listed name', async () => {
  const clarity = vi.fn()
  vi.stubGlobal('clarity', clarity)
  fakeServer().cut('GET /workspace/workspaces/:id')
  const { login } = actions()
  expect(await act(() => login(PHONE, '123456'))).toMatchObject({ isNewAccount: false })
  // The workspace's own request was cut, so this name can only come from the membership list in
  // the profile.
  expect(clarity).toHaveBeenCalledWith('set', 'workspace_name', 'سالن آوا')
})

test('a login keeps the pair that its own profile read had to renew', async () => {
  // Refuses only the first profile read. The client renews the pair and repeats the read, which
  // then gets the usual answer.
  fakeServer().answer('GET /v2/auth/me', refusal(401, 'TOKEN_EXPIRED'), { times: 1 })
  fakeServer().answer('POST /v2/auth/token/refresh', { accessToken: 'access-3', refreshToken: 'refresh-3' })
  const { login } = actions()
  await act(() => login(PHONE, '123456'))
  // Writing the pair from the login answer again at the end would put back "access-2" and
  // "refresh-2", which the renewal has already replaced.
  expect(auth()).toMatchObject({ isAuthenticated: true, token: 'access-3', refreshToken: 'refresh-3' })
})

test('a support link replaces the owner’s session only when it works', async () => {
  signInAs('owner')
  // Used up by the first attempt, so the second link gets the successful answer from the setup.
  fakeServer().answer('POST /v2/auth/support-login', refusal(401, 'CODE_USED'), { times: 1 })
  const { supportLogin } = actions()
  await act(() => expect(supportLogin('spent')).rejects.toMatchObject({ silent: true }))
  // The owner is still signed in after the failed link, and the loading flag is down again, so
  // guarded pages can show.
  expect(auth()).toMatchObject({ account: { id: 'a1' }, isLoading: false })

  await act(() => supportLogin('fresh'))
  expect(auth()).toMatchObject({ account: { id: 'a2' }, token: 'access-2' })
  expect(isSupportSessionActive()).toBe(true)
  // The support answer names its workspace, and that choice holds although the membership is
  // inactive.
  expect(workspaces().selectedWorkspace?.id).toBe('closed')
})

test('a sign-out without network still leaves nothing for the next person in the tab', async () => {
  signInAs('owner')
  useSubscriptionStore
    .getState()
    .setSubscription(subscriptionFromFacts({ daysRemaining: 9, endDate: '', isActive: true }))
  sessionStorage.setItem('splash-shown', '1')
  sessionStorage.setItem('redirect_url', '/customers/c1')
  // The effect returns the unsubscribe function as its cleanup. The hook stays mounted, so the
  // registration is still in force at the sign-out.
  renderHook(() => useEffect(emptyFetchCacheOnSignOut, []))
  const showSales = (sales: string) =>
    renderHook(
      () => useSWR(['sales', 'w1'], async () => sales, { dedupingInterval: 60_000, revalidateIfStale: false }).data,
    )
  const owners = showSales('of the salon')
  await waitFor(() => expect(owners.result.current).toBe('of the salon'))
  // With no component showing the sales any more, only SWR's cache still holds them.
  owners.unmount()

  fakeServer().cut('DELETE /v2/auth/token')
  const { logout } = actions()
  await act(logout)

  await waitFor(() => expect(window.location.pathname).toBe('/login'))
  expect(workspaces()).toMatchObject({ workspaces: [], selectedWorkspace: null })
  expect(useSubscriptionStore.getState().subscription).toBeNull()
  // Also proves the order inside the sign-out: persisted stores write themselves when emptied, so
  // a clearing done before that would leave entries behind.
  expect(localStorage.length).toBe(0)
  // The splash mark belongs to the tab and stays; the page the owner was heading for goes.
  expect([sessionStorage.getItem('splash-shown'), sessionStorage.getItem('redirect_url')]).toEqual(['1', null])
  const staffs = showSales('her own')
  // The same key starts out empty and then fetches its own value, which shows that the owner's
  // entry is gone.
  expect(staffs.result.current).toBeUndefined()
  await waitFor(() => expect(staffs.result.current).toBe('her own'))
})

test('a sign-out waits for no renewal of the token that hangs', async () => {
  vi.useFakeTimers()
  signInAs('owner')
  // An expired token would normally start a renewal, and the next line keeps that renewal from
  // ever answering.
  fakeServer().refuse('DELETE /v2/auth/token', 401, 'TOKEN_EXPIRED')
  holdRequests('POST /v2/auth/token/refresh')
  const { logout } = actions()
  // Not awaited, because the clock has to be moved by hand while the sign-out is still running.
  void act(logout)
  await act(() => vi.advanceTimersByTimeAsync(5000))
  expect(auth().isAuthenticated).toBe(false)
})

// Broken JSON, valid JSON that is no object, and an object whose state is no object.
test.each(['{', 'null', '{"state":7}'])('a stored session that reads %s counts as none', async (text) => {
  localStorage.setItem('auth-storage', text)
  // The store reads local storage while its module loads, so only a freshly imported copy sees the
  // planted text.
  vi.resetModules()
  const { useAuthStore: restored } = await import('./auth-store')
  expect(restored.getState()).toMatchObject({ isLoading: false, isAuthenticated: false, userWorkspaces: [] })
})
