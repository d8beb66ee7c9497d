import type { WorkspaceRole } from '@/core/workspace/workspace'
import { defineKind, type Store, type Stored } from '../platform/store'
import { accounts, fullNameOf } from './accounts'

/** An account's place in a workspace. Its id is the `userId` and `staffId` of every other record. */
export interface Member {
  workspaceId: string
  accountId: string
  role: WorkspaceRole
  onlineBookable: boolean
  onlineAudience: 'all' | 'returning'
  /** A removed member stays, because past visits name them. */
  deletedAt: number | null
}

export const members = defineKind<Member>('member', {
  unique: ({ accountId, deletedAt }) => (deletedAt === null ? accountId : null),
  missing: ['WORKSPACE_STAFF_NOT_FOUND', 'این همکار در مجموعه پیدا نشد.'],
})

export const NEW_MEMBER = { onlineBookable: true, onlineAudience: 'all', deletedAt: null } satisfies Partial<Member>

/** A member as other records show one: the `user` of a staff service, the `staff` of an order item. */
export function personOf(store: Store, member: Stored<Member>) {
  const account = store.linked(accounts, member.accountId)
  return { id: member.id, firstName: account.firstName, lastName: account.lastName, fullName: fullNameOf(account) }
}
