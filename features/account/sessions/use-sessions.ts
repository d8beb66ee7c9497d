import { useCallback, useEffect, useState } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { useRouter } from '@/core/router'
import { authApi, type DeviceSession } from '@/core/session/auth-api'
import { useAuthStore } from '@/core/session/auth-store'
import { toast } from '@/kit/feedback/toast'
import { SESSIONS_COPY } from '../account-copy'

const toastFailure = (error: unknown, fallback: string) =>
  toast.error(getErrorMessage(error, fallback), { id: 'sessions-err' })

export function useSessions() {
  const router = useRouter()
  const [sessions, setSessions] = useState<DeviceSession[] | 'loading' | 'failed'>('loading')
  const [leavingJti, setLeavingJti] = useState<string | null>(null)

  const load = useCallback(() => authApi.getSessions().then(setSessions, () => setSessions('failed')), [])
  useEffect(() => void load(), [load])

  function retry() {
    setSessions('loading')
    void load()
  }

  async function signOutDevice(jti: string) {
    setLeavingJti(jti)
    try {
      await authApi.revokeSession(jti)
      toast.success(SESSIONS_COPY.signedOut)
      await load()
    } catch (error) {
      toastFailure(error, SESSIONS_COPY.signOutFailed)
    }
    setLeavingJti(null)
  }

  async function signOutEverywhere() {
    try {
      await authApi.revokeAllSessions(true)
      // Only this device is left to tell: the usual sign-out would ask the server with a token that is dead by now.
      useAuthStore.getState().logout()
      router.push('/login')
    } catch (error) {
      toastFailure(error, SESSIONS_COPY.signOutAllFailed)
    }
  }

  return { sessions, retry, leavingJti, signOutDevice, signOutEverywhere }
}
