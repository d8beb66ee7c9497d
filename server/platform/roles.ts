/*
 * Decides whether an account may act in a workspace and which records a request may reach.
 * `enterWorkspace` settles on one workspace id, looks up the caller's membership and checks its
 * role through `requireRole`; `findRecord` ties a lookup to a workspace when it is given an id.
 * Every refusal is thrown, so code after these calls can rely on the result.
 */
import type { WorkspaceRole } from '@/core/workspace/workspace'
import { type Member, members } from '../records/members'
import { workspaces } from '../records/workspaces'
import { failure, PLATFORM_COPY, Refusal, refuse } from './answers'
import type { Need } from './route'
import { isDeleted, type Kind, type Store, workspaceIdOf } from './store'

const ADMITTED = {
  member: ['owner', 'admin', 'staff'],
  admin: ['owner', 'admin'],
  owner: ['owner'],
} satisfies Partial<Record<Need, WorkspaceRole[]>>

export type WorkspaceNeed = keyof typeof ADMITTED

export const hasRole = ({ role }: Member, need: WorkspaceNeed) => (ADMITTED[need] as WorkspaceRole[]).includes(role)

/** For a right that depends on the request, such as a member's own week against a colleague's. */
export function requireRole(member: Member, need: WorkspaceNeed) {
  if (hasRole(member, need)) return
  throw new Refusal(failure(403, 'INSUFFICIENT_ROLE', PLATFORM_COPY.wrongRole, { requiredRoles: ADMITTED[need] }))
}

export function findRecord<T>(store: Store, kind: Kind<T>, id: string | undefined, workspaceId?: string) {
  const record = store.get(kind, id)
  // Another workspace's record gets the same 404 as an absent one, so the answer does not reveal
  // that it exists.
  const belongs = record && (workspaceId === undefined || workspaceIdOf(kind, record) === workspaceId)
  if (belongs && !isDeleted(record)) return record
  const [code, message] = kind.missing ?? ['NOT_FOUND', PLATFORM_COPY.notFound]
  refuse(404, code, message)
}

/** `named` holds every workspace id that the request gives, from path, record, query and body. They must agree. */
export function enterWorkspace(store: Store, accountId: string, need: WorkspaceNeed, named: unknown[]) {
  // Blank ids count as not given: `['', 'w1', 'w1']` leaves 'w1' and one equal other.
  const [workspaceId, ...others] = named.filter((id) => id !== undefined && id !== null && id !== '')
  if (typeof workspaceId !== 'string')
    refuse(400, 'VALIDATION_ERROR', PLATFORM_COPY.invalid, [{ field: 'workspaceId' }])
  // Conflicting ids end here, before any membership is looked up.
  if (others.some((id) => id !== workspaceId)) refuse(404, 'NOT_FOUND', PLATFORM_COPY.notFound)
  const member = store.findUnique(members, accountId, workspaceId)
  if (!member) refuse(403, 'WORKSPACE_ACCESS_DENIED', PLATFORM_COPY.noAccess)
  requireRole(member, need)
  return { member, workspace: store.linked(workspaces, workspaceId) }
}
