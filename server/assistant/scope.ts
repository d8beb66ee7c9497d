import { PLATFORM_COPY, refuse } from '../platform/answers'
import type { WorkspaceContext } from '../platform/route'
import type { Store } from '../platform/store'
import { accounts } from '../records/accounts'
import { members } from '../records/members'
import { workspaces } from '../records/workspaces'

/** For whom the assistant works, and when. A plan runs on after its request, so this is less than a route's context. */
export type Scope = Pick<WorkspaceContext, 'store' | 'now' | 'workspace' | 'member' | 'account'>

export function scopeOf(store: Store, memberId: string, now: number): Scope {
  const member = store.linked(members, memberId)
  const workspace = store.linked(workspaces, member.workspaceId)
  return { store, now, member, workspace, account: store.linked(accounts, member.accountId) }
}

/** The conversation or plan that a route names. A colleague's is as good as none. */
export function own<Record extends { memberId: string }>({ record, member }: Scope & { record: Record }) {
  return record.memberId === member.id ? record : refuse(404, 'NOT_FOUND', PLATFORM_COPY.notFound)
}
