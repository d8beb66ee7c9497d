/*
 * Reduces workspace access to the one flag `canManage`.
 */
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'

export function useCanManageAgent(): boolean {
  return useWorkspaceAccess().canManage
}
