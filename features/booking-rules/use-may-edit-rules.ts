/*
 * True for the workspace's owner and its admins, false for everybody else.
 */
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'

export function useMayEditRules() {
  const { isOwner, isAdmin } = useWorkspaceAccess()
  return isOwner || isAdmin
}
