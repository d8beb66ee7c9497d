import type { ReactNode } from 'react'
import { AuthGuard } from '../guard/auth-guard'
import { PanelView } from './panel-view'
import { useDashboardTracking } from './use-dashboard-tracking'

export function DashboardLayout({ children }: { children: ReactNode }) {
  useDashboardTracking()
  return (
    <AuthGuard>
      <PanelView>{children}</PanelView>
    </AuthGuard>
  )
}
