/*
 * Drives the renewal of a session through requests to a fake server: a 401 leads to a refresh and
 * a repeat, unless the session has ended, changed hands or been renewed elsewhere. Before each
 * test the user signs in with a token that `/orders` refuses, while the refresh route gives out
 * `access-2`, which it accepts. The tests replace a route or hold its answer to set the order of
 * events, then compare the tokens sent, the stores, the storage and the toasts.
 */
import { beforeEach, describe, expect, onTestFinished, test, vi } from 'vitest'
import { fakeServer, holdRequests, refusal, success } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { ERROR_COPY } from '../errors/error-copy'
import { useAuthStore } from '../session/auth-store'
import { useWorkspaceStore } from '../workspace/workspace-store'
import { apiClient } from './api-client'
import { authorizedFetch } from './authorized-fetch'
import { withIdempotencyKey } from './idempotency'
import { reported } from './reported'

const REFRESH = 'POST /v2/auth/token/refresh'
const NEW_PAIR = { accessToken: 'access-2', refreshToken: 'refresh-2' }

const auth = useAuthStore.getState
const save = () => reported(() => apiClient.post('/orders'))
/**
 * Bearer tokens in the order of sending, without the seven characters of "Bearer ", so a repeated
 * request shows as a further entry.
 */
const tokensSent = () =>
  fakeServer()
    .sent('/orders')
    .map(({ headers }) => headers.get('Authorization')?.slice(7))
/**
 * A failure becomes a value here, so one rejected save does not hide how the other two ended.
 */
const threeSaves = () => Promise.all([1, 2, 3].map(() => save().catch((error) => error)))

/**
 * Writes to storage alone, as another tab would; this tab's store still has its own tokens in
 * memory.
 */
function anotherTabStores(accountId: string) {
  localStorage.setItem('token', 'access-2')
  localStorage.setItem('refreshToken', 'refresh-2')
  localStorage.setItem('auth-storage', JSON.stringify({ state: { account: { id: accountId } }, version: 0 }))
}

beforeEach(() => {
  signInAs()
  fakeServer().answer(REFRESH, NEW_PAIR)
  fakeServer().answer('/orders', ({ headers }) =>
    headers.get('Authorization') === 'Bearer access-2' ? 'saved' : refusal(401, 'TOKEN_EXPIRED'),
  )
})

test('many 401s share one refresh and are each repeated once', async () => {
  const toasts = watchErrorToasts()
  expect(await threeSaves()).toEqual(['saved', 'saved', 'saved'])
  expect(tokensSent()).toEqual(['access-1', 'access-1', 'access-1', 'access-2', 'access-2', 'access-2'])
  // A single row proves that the three saves shared `refreshInFlight`.
  expect(
    fakeServer()
      .sent(REFRESH)
      .map(({ body, headers }) => [body, headers.has('Authorization')]),
  ).toEqual([[{ refreshToken: 'refresh-1' }, false]])
  expect(localStorage.getItem('refreshToken')).toBe('refresh-2')
  expect(JSON.parse(localStorage.getItem('auth-storage')!).state).toMatchObject({
    token: 'access-2',
    refreshToken: 'refresh-2',
  })
  expect(await toasts()).toEqual([])
})

test('a 401 that comes after the renewal is repeated at once, with its idempotency key', async () => {
  const answer = holdRequests('/slow')
  // Leaves with `access-1` and is held while the save below renews the session. When its 401
  // arrives, the current token already differs from the refused one, so `renewAfterUnauthorized`
  // asks for no second refresh.
  const slow = apiClient.post('/slow', {}, withIdempotencyKey({}, 'k1'))
  await save()
  answer({}, refusal(401, 'TOKEN_EXPIRED'))
  answer({}, 'saved')
  expect(await slow).toBe('saved')
  expect(fakeServer().sent(REFRESH)).toHaveLength(1)
  const [first, repeat] = fakeServer().sent('/slow')
  expect(repeat!.headers.get('Idempotency-Key')).toBe(first!.headers.get('Idempotency-Key'))
})

test('a stream shares that refresh', async () => {
  const [stream] = await Promise.all([authorizedFetch('/orders'), save()])
  expect(stream.status).toBe(200)
  expect(fakeServer().sent(REFRESH)).toHaveLength(1)
})

// A pair without an access token counts as status 401, like a plain rejection. In the third case
// the refresh succeeds, but `/orders` refuses `dead-too` as well.
test.each([
  ['the refresh is rejected', refusal(401, 'INVALID_REFRESH_TOKEN')],
  ['the refresh brings no access token', success({})],
  ['the repeat gets 401 again', success({ accessToken: 'dead-too' })],
])('when %s, the user is signed out once, with one toast', async (_, reply) => {
  const toasts = watchErrorToasts()
  const unauthorized = vi.fn()
  window.addEventListener('auth:unauthorized', unauthorized)
  onTestFinished(() => window.removeEventListener('auth:unauthorized', unauthorized))
  fakeServer().answer(REFRESH, reply)

  for (const error of await threeSaves()) expect(error).toMatchObject({ statusCode: 401, code: 'TOKEN_EXPIRED' })
  expect(auth().isAuthenticated).toBe(false)
  expect(localStorage.length).toBe(0)
  // However many of the three saves reach `forceSignOut`, `wasForcedOut` lets one through until a
  // token is set again.
  expect(unauthorized).toHaveBeenCalledOnce()
  expect(await toasts()).toEqual([ERROR_COPY.signedOut])
})

// None of these is a verdict on the session: 429 and 503 are not in `REJECTING_STATUSES`, and a
// lost or half-sent answer counts as status 0.
test.each([
  [() => refusal(429, 'SLOW_DOWN'), 'RATE_LIMITED'],
  [() => refusal(503, 'DOWN'), 'TOKEN_REFRESH_FAILED'],
  [() => Promise.reject(new TypeError('Failed to fetch')), 'NETWORK_ERROR'],
  [() => new Response('{"success":true,"da'), 'NETWORK_ERROR'],
])('a refresh that fails in passing keeps the session, and toasts for no read (%#)', async (reply, code) => {
  // Fails once only, so the save below can renew with the refresh token that was kept.
  fakeServer().answer(REFRESH, reply, { times: 1 })
  await expect(apiClient.get('/orders')).rejects.toMatchObject({ code, silent: true })
  expect(await save()).toBe('saved')
})

test('a refresh that ends after a sign-out signs nobody in', async () => {
  const answer = holdRequests(REFRESH)
  const saving = save()
  // The refresh has to be on its way before the sign-out. `refresh` then finds that its session is
  // over and drops the pair unstored.
  await vi.waitFor(() => expect(fakeServer().sent(REFRESH)).toHaveLength(1))
  auth().logout()
  answer({}, NEW_PAIR)
  await expect(saving).rejects.toMatchObject({ silent: true })
  expect([auth().token, localStorage.getItem('token')]).toEqual([null, null])
})

test.each([
  ['an answer', success('private')],
  ['a 401', refusal(401, 'TOKEN_EXPIRED')],
])('%s to the previous person is neither delivered nor repeated as the next one', async (_, reply) => {
  const answer = holdRequests('/orders')
  const saving = save()
  auth().logout()
  auth().login({ id: 'a2', phone: '09120000002', roles: [] }, 'access-2', 'refresh-2')
  answer({}, reply)
  await expect(saving).rejects.toMatchObject({ silent: true })
  // A repeat in the name of the next person would add `access-2` here.
  expect(tokensSent()).toEqual(['access-1'])
  expect(auth().account?.id).toBe('a2')
})

test.each(['before the request', 'during the refresh'])(
  'a sign-out in another tab %s ends the session here too, and nothing is written back',
  async (moment) => {
    // Stays -1 if the other tab's sign-out never ran, which the last check would show.
    let keysAfterChanges = -1
    const otherTabSignsOut = () => {
      localStorage.clear()
      // A change in a store would normally save it again; after the clearing, neither store may
      // bring a key back.
      auth().setLoading(false)
      useWorkspaceStore.getState().setLoading(false)
      keysAfterChanges = localStorage.length
      // The server still grants a pair, but `endIfSignedOutElsewhere` comes before the storing.
      return NEW_PAIR
    }
    if (moment === 'before the request') otherTabSignsOut()
    else fakeServer().answer(REFRESH, otherTabSignsOut)

    await expect(save()).rejects.toMatchObject({ code: 'TOKEN_EXPIRED' })
    expect([auth().isAuthenticated, keysAfterChanges, localStorage.length]).toEqual([false, 0, 0])
  },
)

test('a session that storage could never hold is still renewed', async () => {
  auth().logout()
  // Storage is gone before the sign-in, so nothing was ever saved. That must not pass for a
  // sign-out in another tab.
  vi.stubGlobal('localStorage', undefined)
  signInAs()
  expect(await save()).toBe('saved')
})

describe('a newer pair from another tab', () => {
  test('of the same account is adopted after a rejected refresh', async () => {
    anotherTabStores('a1')
    // The rejected token is `refresh-1`, while storage holds `refresh-2` for the same account, so
    // `refresh` takes over that pair instead of signing out.
    fakeServer().refuse(REFRESH, 401, 'INVALID_REFRESH_TOKEN')
    expect(await save()).toBe('saved')
    expect(auth()).toMatchObject({ token: 'access-2', refreshToken: 'refresh-2' })
  })

  test.each(['before the request', 'during the refresh'])(
    'of a colleague, stored %s, is neither used nor deleted: the page reloads',
    async (moment) => {
      const reload = vi.spyOn(window.location, 'reload').mockReturnValue()
      const colleagueSignsIn = () => {
        anotherTabStores('colleague')
        auth().setLoading(false) // Any change of this tab's store would write its own name over hers.
        localStorage.setItem('workspace-storage', 'hers')
        // The workspace store changes too, and must leave the colleague's entry as it is.
        useWorkspaceStore.getState().setLoading(true)
        return refusal(401, 'INVALID_REFRESH_TOKEN')
      }
      if (moment === 'before the request') colleagueSignsIn()
      else fakeServer().answer(REFRESH, colleagueSignsIn)

      await expect(save()).rejects.toMatchObject({ silent: true })
      expect(tokensSent()).toEqual(['access-1'])
      expect(localStorage.getItem('refreshToken')).toBe('refresh-2')
      expect(localStorage.getItem('auth-storage')).toContain('colleague')
      expect(localStorage.getItem('workspace-storage')).toBe('hers')
      // The reload is put off with `setTimeout`, so it may come after the save has been rejected.
      await vi.waitFor(() => expect(reload).toHaveBeenCalledOnce())
    },
  )
})
