import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'

export function useCanManageAgent(): boolean {
  const { isOwner, isAdmin } = useWorkspacePermissions()
  return isOwner || isAdmin
}
