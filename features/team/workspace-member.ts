import type { WorkspaceRole } from '@/core/workspace/workspace'

export type OnlineAudience = 'all' | 'returning'

export interface WorkspaceMember {
  /** The membership's id: the `userId` and `staffId` of every other record. */
  id: string
  role: WorkspaceRole
  fullName?: string | null
  firstName?: string | null
  lastName?: string | null
  phone?: string | null
  phoneNumber?: string | null
  /** Only false hides the member from online booking. */
  onlineBookable?: boolean
  onlineAudience?: OnlineAudience
}

/** Somebody who takes appointments: the owner or a staff member, never an admin. */
export interface ActiveMember {
  id: string
  name: string
  role: WorkspaceRole
}

const MEMBER_NAME_COPY = { unnamed: 'بدون نام' }

type Named = Pick<WorkspaceMember, 'fullName' | 'firstName' | 'lastName'>

export function workspaceMemberName({ fullName, firstName, lastName }: Named): string {
  return fullName || `${firstName ?? ''} ${lastName ?? ''}`.trim() || MEMBER_NAME_COPY.unnamed
}

export function activeMembersOf(members: WorkspaceMember[]): ActiveMember[] {
  return members
    .filter(({ role }) => role === 'owner' || role === 'staff')
    .map((member) => ({ id: member.id, name: workspaceMemberName(member), role: member.role }))
}
