import { type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { usePath, useQuery, useRouter } from '@/core/router'
import { usePlace } from '@/core/router/route-context'
import { ignoreSecondPresses } from '@/core/second-press'
import { useAuthStore } from '@/core/session/auth-store'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { useDocumentTitle } from '../routes/use-document-title'
import { FetchDefaultsProvider } from './fetch-defaults-provider'
import { buildRedirectUrl, saveRedirectUrl } from './redirect-url'
import { useApiErrorToasts } from './use-api-error-toasts'

/** Keeps signed-out visitors away from a page and remembers where they were going. */
export function AuthGuard({ children }: { children: ReactNode }) {
  const router = useRouter()
  const address = buildRedirectUrl(usePath(), useQuery())
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const isLoading = useAuthStore((state) => state.isLoading)
  const [isRedirecting, setRedirecting] = useState(false)
  const started = useRef(false)
  useDocumentTitle()
  useApiErrorToasts()
  useEffect(ignoreSecondPresses, [])

  // Back, while the sign-in page's code is on its way, leads here again.
  const place = usePlace()
  useEffect(() => {
    if (started.current && place) router.replace('/login')
  }, [place, router])

  // A forced sign-out is seen twice, as an event and as a change of the store; the first one counts.
  const goToSignIn = useEffectEvent((how: 'push' | 'replace') => {
    if (started.current) return
    started.current = true
    saveRedirectUrl(address)
    setRedirecting(true)
    router[how]('/login')
  })

  useEffect(() => {
    const listening = new AbortController()
    const { signal } = listening
    window.addEventListener('auth:unauthorized', () => goToSignIn('push'), { signal })
    return () => listening.abort()
  }, [])

  useEffect(() => {
    if (!isLoading && !isAuthenticated) goToSignIn('replace')
  }, [isAuthenticated, isLoading])

  if (isLoading || isRedirecting) return <WaitingScreen reason={isRedirecting ? 'redirecting' : 'loading'} />
  return isAuthenticated ? <FetchDefaultsProvider>{children}</FetchDefaultsProvider> : null
}
