import { useEffect, useEffectEvent, useRef, useState } from 'react'
import { usePath, useQuery, useRouter } from '@/core/router'
import { usePlace } from '@/core/router/route-context'
import { useAuthStore } from '@/core/session/auth-store'
import { buildRedirectUrl, saveRedirectUrl } from './redirect-url'
import { useApiErrorToasts } from './use-api-error-toasts'

const plainSignInPath = (_address: string) => '/login'

/** Whether a page may be shown. A signed-out visitor is sent to sign in, which leads back to the address shown now. */
export function useSignInGate(signInPathFrom = plainSignInPath): 'loading' | 'redirecting' | 'closed' | 'open' {
  const router = useRouter()
  const address = buildRedirectUrl(usePath(), useQuery())
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const isLoading = useAuthStore((state) => state.isLoading)
  const [isRedirecting, setRedirecting] = useState(false)
  const started = useRef(false)
  useApiErrorToasts()

  // Back, or a tapped notice, leads here again while the sign-in page's code is on its way.
  const place = usePlace()
  useEffect(() => {
    if (!started.current || !place) return
    saveRedirectUrl(address)
    router.replace(signInPathFrom(address))
  }, [place])

  // A forced sign-out is seen twice, as an event and as a change of the store; the first one counts.
  const goToSignIn = useEffectEvent((how: 'push' | 'replace') => {
    if (started.current) return
    started.current = true
    saveRedirectUrl(address)
    setRedirecting(true)
    router[how](signInPathFrom(address))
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

  if (isLoading || isRedirecting) return isRedirecting ? 'redirecting' : 'loading'
  return isAuthenticated ? 'open' : 'closed'
}
