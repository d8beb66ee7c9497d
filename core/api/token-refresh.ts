import { isNativeApp } from '../app-info'
import { AppError } from '../errors/app-error'
import { ERROR_COPY } from '../errors/error-copy'
import { isRecord } from '../is-record'
import { logger } from '../logger'
import type { TokenPair } from '../phone-plugins'
import {
  currentAccessToken,
  currentRefreshToken,
  isStoredSessionGone,
  readStoredSession,
  useAuthStore,
} from '../session/auth-store'
import { type NativeRefreshFailure, nativeRefresh, secureStorage } from '../session/secure-storage'
import { onSignOut, watchSession } from '../session/sign-out'
import { showErrorToast } from '../toast'
import { isBrowserOffline, useConnectionStore } from './connection-store'
import type { ApiEnvelope } from './envelope'
import { sendHttp } from './http'

export const TOKEN_REFRESH_PATH = '/v2/auth/token/refresh'

const REJECTING_STATUSES = [400, 401, 403]
/** A support link empties the storage and fills it again at once; that is no sign-out. */
const STORAGE_SETTLES_MS = 500

/** The new pair, or the status of the refusal: 0 when the server did not answer. */
type RefreshOutcome = { pair: Partial<TokenPair> | undefined } | { status: number }

let refreshInFlight: Promise<string> | null = null
let wasForcedOut = false
let adoptedToken: string | undefined

useAuthStore.subscribe(({ token }) => {
  if (token) wasForcedOut = false
})

onSignOut(() => {
  refreshInFlight = null
})

export function sessionEndedError({ silent = false } = {}) {
  return new AppError(ERROR_COPY.signedOut, { code: 'TOKEN_EXPIRED', statusCode: 401, silent })
}

const reloadPage = () => window.location.reload()

/**
 * On a salon's shared computer a colleague may have signed in from another tab. Her tokens are not ours to use,
 * overwrite or delete, so this page stops and loads again, as her.
 */
function giveWayToAnotherAccount() {
  const stored = readStoredSession()
  const isSomeoneElses = stored.accountId
    ? stored.accountId !== useAuthStore.getState().account?.id
    : stored.refreshToken !== null && stored.refreshToken !== currentRefreshToken()
  if (!isSomeoneElses) return
  // The guarded page goes first, or its unsaved form would ask whether to stay. It takes its history entry along,
  // and that step back cancels a reload under way.
  useAuthStore.getState().setLoading(true)
  setTimeout(reloadPage)
  window.addEventListener('popstate', reloadPage)
  throw sessionEndedError({ silent: true })
}

/** Ends a session that cannot be renewed: once, however many requests find that out together. */
export function forceSignOut() {
  if (wasForcedOut) return
  giveWayToAnotherAccount()
  wasForcedOut = true
  const hadSession = currentAccessToken() || currentRefreshToken()
  useAuthStore.getState().logout()
  window.dispatchEvent(new CustomEvent('auth:unauthorized'))
  if (hadSession) void showErrorToast(ERROR_COPY.signedOut, 'kesh-session-expired')
}

/** A sign-out holds for every tab, also when the server never heard of it and would still renew the session. */
function endIfSignedOutElsewhere() {
  if (!isStoredSessionGone()) return
  forceSignOut()
  throw sessionEndedError()
}

/** Signs this tab out when another one does, so that it shows nothing to the next person at the desk. */
export function followSignOutOfOtherTabs() {
  const check = () => useAuthStore.getState().isAuthenticated && isStoredSessionGone() && forceSignOut()
  window.addEventListener('storage', () => isStoredSessionGone() && setTimeout(check, STORAGE_SETTLES_MS))
}

async function askForNewPair(refreshToken: string): Promise<RefreshOutcome> {
  if (isNativeApp()) {
    return nativeRefresh(refreshToken).then(
      (pair) => ({ pair }),
      ({ status }: NativeRefreshFailure) => ({ status }),
    )
  }
  const answer = await sendHttp({ method: 'post', url: TOKEN_REFRESH_PATH, body: { refreshToken } })
  if (!answer?.ok) return { status: answer?.status ?? 0 }
  // Half an answer, or a proxy's own page, is no verdict on the session.
  if (!isRecord(answer.body)) return { status: 0 }
  const envelope: Partial<ApiEnvelope<Partial<TokenPair>>> = answer.body
  return { pair: envelope.success ? envelope.data : undefined }
}

function storePair(accessToken: string, refreshToken: string) {
  const { setToken, setRefreshToken } = useAuthStore.getState()
  setToken(accessToken)
  setRefreshToken(refreshToken)
  return accessToken
}

/** The refresh failed for a reason that says nothing about the session, which therefore stays. */
function passingFailure(status: number) {
  if (status === 429) {
    const error = { message: ERROR_COPY.rateLimited, code: 'RATE_LIMITED' }
    return new AppError(error.message, { code: error.code, statusCode: status, apiError: { success: false, error } })
  }
  if (status) return new AppError(ERROR_COPY.serverDown, { code: 'TOKEN_REFRESH_FAILED', statusCode: status })
  if (!isBrowserOffline()) useConnectionStore.getState().setServerUnreachable()
  return new AppError(ERROR_COPY.serverDown, { code: 'NETWORK_ERROR', isNetworkError: true })
}

/** The phone's secure storage may have failed when the app started, which says nothing about the session either. */
async function readSecuredToken() {
  const { refreshToken } = await secureStorage.loadTokens().catch((error) => {
    logger.error(error)
    throw passingFailure(0)
  })
  return refreshToken
}

async function refresh() {
  const isSameSession = watchSession()
  const sentToken = currentRefreshToken() ?? (await readSecuredToken())
  if (!sentToken) {
    forceSignOut()
    throw sessionEndedError()
  }
  const outcome = await askForNewPair(sentToken)
  if (!isSameSession()) throw sessionEndedError({ silent: true })
  giveWayToAnotherAccount()
  endIfSignedOutElsewhere()

  if ('pair' in outcome && outcome.pair?.accessToken) {
    useConnectionStore.getState().setConnected()
    return storePair(outcome.pair.accessToken, outcome.pair.refreshToken || sentToken)
  }

  const status = 'status' in outcome ? outcome.status : 401
  if (!REJECTING_STATUSES.includes(status)) throw passingFailure(status)

  // Our token may be dead only because another tab has just renewed the session.
  const { accessToken, refreshToken } = readStoredSession()
  if (accessToken && refreshToken && refreshToken !== sentToken) {
    adoptedToken = accessToken
    return storePair(accessToken, refreshToken)
  }

  logger.log('🔴 [ApiClient] Token refresh rejected - logging out', { status })
  forceSignOut()
  throw sessionEndedError()
}

/** Renews the session and resolves with the new access token. Callers at the same time share one request. */
export async function refreshAccessToken(): Promise<string> {
  if (refreshInFlight) return refreshInFlight
  giveWayToAnotherAccount()
  endIfSignedOutElsewhere()

  const started = refresh().finally(() => {
    if (refreshInFlight === started) refreshInFlight = null
  })
  refreshInFlight = started
  return started
}

/** Makes the stored access token fit for repeating a request whose `refusedToken` got a 401. */
export async function renewAfterUnauthorized(refusedToken: string | null): Promise<void> {
  const token = currentAccessToken()
  if (refusedToken && token && token !== refusedToken) giveWayToAnotherAccount()
  else await refreshAccessToken()
}

/** A token taken over from another tab may have run out while that tab stood idle, so its refusal ends nothing. */
export const wasAdopted = (token: string | null | undefined) => Boolean(token) && token === adoptedToken
