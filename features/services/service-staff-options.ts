import { workspaceMemberName } from '@/features/team/workspace-member'
import type { Service } from './service'

/** The members who can be chosen to do the service, in the order of their assignments. */
export function serviceStaffOptions(service: Service | undefined) {
  return (service?.staffServices ?? []).flatMap(({ isActive, userId, user }) =>
    isActive && user ? { id: userId, name: workspaceMemberName(user) } : [],
  )
}
