import type { ReactNode } from 'react'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { useDocumentTitle } from '../routes/use-document-title'
import { FetchDefaultsProvider } from './fetch-defaults-provider'
import { useSignInGate } from './use-sign-in-gate'

/** Keeps signed-out visitors away from a page and remembers where they were going. */
export function AuthGuard({ children }: { children: ReactNode }) {
  const gate = useSignInGate()
  useDocumentTitle()

  if (gate === 'closed') return null
  return gate === 'open' ? <FetchDefaultsProvider>{children}</FetchDefaultsProvider> : <WaitingScreen reason={gate} />
}
