import { useAuthStore } from '@/core/session/auth-store'
import { onSignOut } from '@/core/session/sign-out'
import { isSupportSessionActive } from '@/core/session/support-session'
import { appApi } from '../app-api'
import { VorlaPush } from '../native-plugins'
import { syncAppDevice } from '../phone-push'
import { listening } from './plugin-listeners'
import { safeNotificationPath } from './safe-notification-path'

/**
 * Tells the server of this phone, and is true when it can now be pushed to. Never for the platform's support staff,
 * whose phone would receive the owner's notifications.
 */
export async function registerPhone(): Promise<boolean> {
  const { isAuthenticated, refreshToken } = useAuthStore.getState()
  if (!isAuthenticated || !refreshToken || isSupportSessionActive()) return false
  return syncAppDevice().catch(() => false)
}

// The server may not hear of the sign-out, and would go on sending customers' names.
onSignOut(() => void VorlaPush.unregister().catch(() => {}))

/** Returns the function that ends the listening. */
export function listenPushEvents(navigate: (path: string) => void): () => void {
  return listening(
    VorlaPush.addListener('tokenChange', registerPhone),
    VorlaPush.addListener('notificationOpened', ({ deliveryId, url }) => {
      if (deliveryId) appApi.markNotificationOpened(deliveryId).catch(() => {})
      const path = safeNotificationPath(url)
      if (path) navigate(path)
    }),
  )
}
