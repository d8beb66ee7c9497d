import type { ReactNode } from 'react'
import { AuthGuard } from '../guard/auth-guard'

/** The second screen, which faces the customer. */
export function DisplayLayout({ children }: { children: ReactNode }) {
  return (
    <AuthGuard>
      <main data-layout="display" className="min-h-safe-screen bg-identity text-on-identity">
        {children}
      </main>
    </AuthGuard>
  )
}
