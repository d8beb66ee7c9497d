/*
 * Adds staff to a workspace by phone number and removes them again. Removal only marks the member
 * as deleted, so that adding the same account later revives the same record.
 */
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import { ensureAccount } from '../records/accounts'
import { type Member, members, NEW_MEMBER } from '../records/members'
import { staffServices } from '../records/services'

const MEMBERS_COPY = {
  alreadyMember: 'این شماره قبلاً عضو همین مجموعه است.',
  ownerStays: 'مالک از مجموعهٔ خودش حذف نمی‌شود.',
}

export function addMember(store: Store, workspaceId: string, phone: string) {
  const place = { workspaceId, accountId: ensureAccount(store, phone).id }
  // Deleted members are included, or a returning one would get a second record. With no earlier
  // record the check below sees undefined, not null, and passes.
  const [earlier] = store.list(members, place, { withDeleted: true })
  if (earlier?.deletedAt === null) refuse(409, 'WORKSPACE_USER_ALREADY_EXISTS', MEMBERS_COPY.alreadyMember)
  // Somebody who comes back gets her old id, and with it the appointments that still name her.
  return store.put(members, { ...earlier, ...NEW_MEMBER, ...place, role: 'staff' })
}

export function removeMember(store: Store, member: Stored<Member>, now: number) {
  if (member.role === 'owner') refuse(409, 'WORKSPACE_OWNER_NOT_REMOVABLE', MEMBERS_COPY.ownerStays)
  store.put(members, { ...member, deletedAt: now })
  // The links to services are removed for good: addMember does not restore them, so a returning
  // member starts without any.
  for (const { id } of store.list(staffServices, { workspaceId: member.workspaceId, userId: member.id })) {
    store.remove(staffServices, id)
  }
}
