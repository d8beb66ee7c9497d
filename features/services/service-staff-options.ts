import { type ActiveMember, workspaceMemberName } from '@/features/team/workspace-member'
import type { Service } from './service'

/** Who can be chosen to do the service, in the order of the assignments. Who has no name yet gets the one among members. */
export function serviceStaffOptions(service: Service | undefined, members: ActiveMember[] = []) {
  return (service?.staffServices ?? []).flatMap(({ isActive, userId, user }) =>
    isActive && user
      ? { id: userId, name: members.find(({ id }) => id === userId)?.name ?? workspaceMemberName(user) }
      : [],
  )
}
