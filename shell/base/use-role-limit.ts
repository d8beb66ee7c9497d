import { useState } from 'react'
import { errorCodeOf } from '@/core/errors/app-error'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { toast } from '@/kit/feedback/toast'

export const isRoleRefusal = (error: unknown) => errorCodeOf(error) === 'INSUFFICIENT_ROLE'

/** Staff may only look, and so may anyone whose role the server refuses, until another business is selected. */
export function useRoleLimit(workspaceId: string | null, roleLimitedCopy: string) {
  const { isStaff } = useWorkspaceAccess()
  const [refusedIn, setRefusedIn] = useState<string | null>(null)
  if (refusedIn && refusedIn !== workspaceId) setRefusedIn(null)
  const isRoleLimited = isStaff || refusedIn !== null

  return {
    isRoleLimited,
    /** Says why, when the answer is no. */
    mayChange() {
      if (isRoleLimited) toast.error(roleLimitedCopy)
      return !isRoleLimited
    },
    noteFailure(error: unknown) {
      if (isRoleRefusal(error)) setRefusedIn(workspaceId)
    },
  }
}
