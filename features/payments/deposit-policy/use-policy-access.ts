import { PERMISSION_COPY } from '@/core/shared-copy'
import { useRoleLimit } from '@/shell/base/use-role-limit'

/** An owner or an admin may change the policy, until a save shows that she has lost that role meanwhile. */
export function usePolicyAccess(workspaceId: string | null) {
  const { isRoleLimited, noteFailure } = useRoleLimit(workspaceId, PERMISSION_COPY.ownerOrAdminOnly)
  return { mayEdit: !isRoleLimited, noteFailure }
}

export type PolicyAccess = ReturnType<typeof usePolicyAccess>
