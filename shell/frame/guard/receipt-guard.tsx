import { type ReactNode, useEffect } from 'react'
import { usePath, useQuery, useRouter } from '@/core/router'
import { useAuthStore } from '@/core/session/auth-store'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { FetchDefaultsProvider } from './fetch-defaults-provider'
import { buildRedirectUrl, saveRedirectUrl } from './redirect-url'
import { useApiErrorToasts } from './use-api-error-toasts'

const RECEIPT_GUARD_COPY = { checking: 'در حال بررسی ورود…' }

/** What `AuthGuard` does for the layouts, for the payment receipts, which stand outside them. */
export function ReceiptGuard({ children }: { children: ReactNode }) {
  const router = useRouter()
  const address = buildRedirectUrl(usePath(), useQuery())
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const isLoading = useAuthStore((state) => state.isLoading)
  useApiErrorToasts()

  useEffect(() => {
    if (isLoading || isAuthenticated) return
    // The sign-in page returns to the saved address; it does not read the parameter.
    saveRedirectUrl(address)
    router.replace(`/login?redirect=${encodeURIComponent(address)}`)
  }, [isLoading, isAuthenticated, address, router])

  if (isLoading || !isAuthenticated) return <WaitingScreen text={RECEIPT_GUARD_COPY.checking} />
  return <FetchDefaultsProvider>{children}</FetchDefaultsProvider>
}
