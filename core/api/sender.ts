import { currentAccessToken, useAuthStore } from '../session/auth-store'
import { watchSession } from '../session/sign-out'
import { platformHeaders } from './platform-headers'
import { sessionEndedError } from './token-refresh'

/** The bearer token and the platform headers, for a request that cannot go through `apiClient`. */
export function authorizedHeaders(): Record<string, string> {
  const token = currentAccessToken()
  return { ...platformHeaders(), ...(token && { Authorization: `Bearer ${token}` }) }
}

/** Who sends a request, taken as it leaves. */
export function rememberSender() {
  const accountId = useAuthStore.getState().account?.id
  const isSameSession = watchSession()
  return {
    token: currentAccessToken(),
    /** Throws once the sender has signed out: the next person must neither get her answer nor repeat her request. */
    assertStillSignedIn() {
      if (accountId && !(isSameSession() && accountId === useAuthStore.getState().account?.id)) {
        throw sessionEndedError({ silent: true })
      }
    },
  }
}
