/*
 * Gathers the selected workspace's id, the viewer's role and ownership, and whether a support
 * session is present into one object for the caller.
 */
import { useAuthStore } from '@/core/session/auth-store'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'

export function useSurveyViewer() {
  const workspaceId = useWorkspaceId()
  const { role, isOwner } = useWorkspaceAccess()
  const supportSession = useAuthStore((state) => Boolean(state.supportSession))
  return { workspaceId, role, isOwner, supportSession }
}
