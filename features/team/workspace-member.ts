import { toPersianDigits } from '@/core/digits'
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
  /** As `nameOrNumberOf` gives it. */
  name: string
  role: WorkspaceRole
}

const MEMBER_NAME_COPY = { unnamed: 'بدون نام' }

type Named = Pick<WorkspaceMember, 'fullName' | 'firstName' | 'lastName'>

/** Empty for somebody who was added by number and has not signed in yet. */
export function ownNameOf({ fullName, firstName, lastName }: Named): string {
  return fullName || `${firstName ?? ''} ${lastName ?? ''}`.trim()
}

export const workspaceMemberName = (member: Named): string => ownNameOf(member) || MEMBER_NAME_COPY.unnamed

/** The number while there is no name, for where two new colleagues could else not be told apart. */
export const nameOrNumberOf = (member: WorkspaceMember): string =>
  ownNameOf(member) || toPersianDigits(member.phone ?? '') || MEMBER_NAME_COPY.unnamed

/** Admins take no appointments, so they have no hours and no page. */
export const hasMemberPage = ({ role }: WorkspaceMember) => role !== 'admin'

/** A member's hours and leave are for that member and the owner. */
export function mayManageMember(member: WorkspaceMember, viewer: { id: string | null; role: WorkspaceRole | null }) {
  return viewer.role === 'owner' || viewer.id === member.id
}

export function activeMembersOf(members: WorkspaceMember[]): ActiveMember[] {
  return members
    .filter(({ role }) => role === 'owner' || role === 'staff')
    .map((member) => ({ id: member.id, name: nameOrNumberOf(member), role: member.role }))
}
