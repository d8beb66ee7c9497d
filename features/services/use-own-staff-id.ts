import { useMembership } from '@/core/workspace/use-workspace-access'

/** A staff member's own id: the services that she writes down are hers, unless she names a colleague. */
export function useOwnStaffId() {
  const membership = useMembership()
  return membership?.role === 'staff' ? membership.id : undefined
}
