import { useAuthStore } from '@/core/session/auth-store'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'

/** Only the owner herself reviews receipts and gives deposits back, not the platform's staff signed in as her. */
export function useManagesDeposits(): boolean {
  const { isOwner } = useWorkspaceAccess()
  const isSupportSession = useAuthStore((state) => Boolean(state.supportSession))
  return isOwner && !isSupportSession
}
