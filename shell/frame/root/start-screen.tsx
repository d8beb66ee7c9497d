/*
 * Keeps a waiting screen up until the auth store has finished loading, then redirects to /home or
 * /login; redirecting earlier could send a signed-in user to /login.
 */
import { Redirect } from '@/core/router'
import { useAuthStore } from '@/core/session/auth-store'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'

export function StartScreen() {
  const isAuthenticated = useAuthStore((state) => state.isAuthenticated)
  const isLoading = useAuthStore((state) => state.isLoading)
  return (
    <>
      {!isLoading && <Redirect to={isAuthenticated ? '/home' : '/login'} />}
      <WaitingScreen />
    </>
  )
}
