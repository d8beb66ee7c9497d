import type { ReactNode } from 'react'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { BILLING_COPY } from './billing-copy'

/** The owner and the admins pay for the business. Staff read so where a button would be refused. */
export function PayersOnly({ children }: { children: ReactNode }) {
  const { isStaff } = useWorkspaceAccess()
  return isStaff ? <p className="text-body-sm text-ink-2">{BILLING_COPY.paidByManagers}</p> : children
}
