import { useAuthStore } from './auth-store'

/** True while the platform's support staff use the panel on an owner's behalf, or are about to. Nothing is recorded then. */
export function isSupportSessionActive(): boolean {
  return Boolean(useAuthStore.getState().supportSession) || window.location.pathname.startsWith('/support-login')
}
