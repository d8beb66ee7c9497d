import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { mapWorkspaceSubscriptionToSubscription } from './subscription'
import { getWorkspaceSubscription } from './subscription-api'
import { useSubscriptionStore } from './subscription-store'

/**
 * For the pages that lead to buying: what a colleague has renewed meanwhile must not look as if it had ended. The stores
 * belong to the selected workspace: an answer that comes after a switch writes neither.
 */
export async function readSubscription(workspaceId: string) {
  const answer = await getWorkspaceSubscription(workspaceId)
  const { selectedWorkspace, setSelectedWorkspace } = useWorkspaceStore.getState()
  if (selectedWorkspace?.id !== workspaceId) return answer

  useSubscriptionStore.getState().setSubscription(mapWorkspaceSubscriptionToSubscription(answer))
  if (answer.workspace) {
    const { mode, allowedStaffCount } = answer.workspace
    setSelectedWorkspace({ ...selectedWorkspace, mode, allowedStaffCount })
  }
  return answer
}
