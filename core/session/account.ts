import type { WorkspaceEntry, WorkspaceRole } from '../workspace/workspace'

/** The signed-in person. A new account has no name yet. */
export interface Account {
  id: string
  phone: string
  roles: string[]
  firstName?: string | null
  lastName?: string | null
  fullName?: string | null
  email?: string | null
}

export interface WorkspaceMembership {
  /** The member's id in this workspace: the one that services, orders and working hours name. */
  id: string
  workspaceId: string
  role: WorkspaceRole
}

/** The account as the server sends it. */
export interface AccountProfile extends Omit<Account, 'roles'> {
  roles?: string[]
  workspaceMemberships?: (WorkspaceMembership & { workspaceName?: string | null; workspaceIsActive?: boolean })[]
}

/** Present while the platform's support staff are signed in on an owner's behalf. */
export interface SupportSession {
  expiresAt: string | null
}

const ACCOUNT_COPY = { unnamedWorkspace: 'مجموعه بدون نام' }

/** Empty for an account that has no name yet. */
export function accountName({ fullName, firstName, lastName }: Account): string {
  return fullName?.trim() || `${firstName?.trim() ?? ''} ${lastName?.trim() ?? ''}`.trim()
}

/** Splits the server's account into what the auth store and the workspace store keep. */
export function readProfile(profile: AccountProfile) {
  const { id, phone, roles, firstName, lastName, fullName, email } = profile
  const listed = profile.workspaceMemberships ?? []
  const account: Account = { id, phone, roles: roles ?? [], firstName, lastName, fullName, email }
  const memberships = listed.map(({ id, workspaceId, role }): WorkspaceMembership => ({ id, workspaceId, role }))
  const workspaces = listed.map(
    ({ workspaceId, workspaceName, role, workspaceIsActive }): WorkspaceEntry => ({
      id: workspaceId,
      name: workspaceName || ACCOUNT_COPY.unnamedWorkspace,
      role,
      isActive: workspaceIsActive ?? true,
    }),
  )
  return { account, memberships, workspaces }
}
