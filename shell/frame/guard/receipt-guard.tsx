import type { ReactNode } from 'react'
import { WaitingScreen } from '@/kit/feedback/waiting-screen'
import { FetchDefaultsProvider } from './fetch-defaults-provider'
import { useSignInGate } from './use-sign-in-gate'

const RECEIPT_GUARD_COPY = { checking: 'در حال بررسی ورود…' }

/** The parameter only says where the visitor came from: the sign-in page returns to the saved address. */
const signInPathFrom = (address: string) => `/login?redirect=${encodeURIComponent(address)}`

/** What `AuthGuard` does for the layouts, for the payment receipts, which stand outside them. */
export function ReceiptGuard({ children }: { children: ReactNode }) {
  const gate = useSignInGate(signInPathFrom)
  if (gate !== 'open') return <WaitingScreen text={RECEIPT_GUARD_COPY.checking} />
  return <FetchDefaultsProvider>{children}</FetchDefaultsProvider>
}
