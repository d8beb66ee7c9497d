import { useConnectionStore } from '@/core/api/connection-store'
import { lazyPart } from '@/core/lazy-part'
import { usePath } from '@/core/router'
import { useAuthStore } from '@/core/session/auth-store'

const FloatingChip = lazyPart(() => import('./offline/floating-chip').then((code) => code.FloatingChip), {
  Failed: () => null,
})

/**
 * Tells of a lost connection and of writes that wait for it. Its code is fetched while there still is a network;
 * only the sign-in page, which has to be light, waits until it is needed.
 */
export function ConnectionChip() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const isConnected = useConnectionStore((state) => state.status === 'connected')
  // The second display faces the customers, who can do nothing about it.
  const isDisplay = usePath().startsWith('/display')
  if (isDisplay) return null
  return isAuthenticated || !isConnected ? <FloatingChip key={String(isAuthenticated)} /> : null
}
