import { type ReactNode, useEffect } from 'react'
import { usePath } from '@/core/router'
import { recordRoute } from '@/shell/base/route-history'
import { AuthGuard } from '../guard/auth-guard'

export function DashboardLayout({ children }: { children: ReactNode }) {
  const path = usePath()
  useEffect(() => recordRoute(path), [path])
  return (
    <AuthGuard>
      <main data-layout="dashboard" className="mx-auto max-w-2xl px-4 py-6">
        {children}
      </main>
    </AuthGuard>
  )
}
