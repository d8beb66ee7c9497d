import { useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { useRouter } from '@/core/router'
import { authApi } from '@/core/session/auth-api'
import { useAuthStore } from '@/core/session/auth-store'
import { useRead } from '@/core/use-read'
import { toast } from '@/kit/feedback/toast'
import { SESSIONS_COPY } from '../account-copy'

const TOAST_ID = 'sessions-err'

export function useSessions() {
  const router = useRouter()
  const { status, data, reload } = useRead(authApi.getSessions)
  const [leavingJti, setLeavingJti] = useState<string | null>(null)
  // The list stays while it is read again after a sign-out; a retry shows the placeholder.
  const sessions = status === 'loaded' || leavingJti ? data : undefined

  async function signOutDevice(jti: string) {
    setLeavingJti(jti)
    try {
      await authApi.revokeSession(jti)
      toast.success(SESSIONS_COPY.signedOut)
      await reload()
    } catch (error) {
      tellFailure(error, reasonOr(SESSIONS_COPY.signOutFailed), TOAST_ID)
    }
    setLeavingJti(null)
  }

  async function signOutEverywhere() {
    try {
      await authApi.revokeAllSessions(true)
      // Only this device is left to tell: the usual sign-out would ask the server with a token that is dead by now.
      useAuthStore.getState().logout('chosen')
      router.push('/login')
    } catch (error) {
      tellFailure(error, reasonOr(SESSIONS_COPY.signOutAllFailed), TOAST_ID)
    }
  }

  return { sessions, failed: status === 'failed', retry: reload, leavingJti, signOutDevice, signOutEverywhere }
}
