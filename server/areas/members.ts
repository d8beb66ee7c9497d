import { z } from 'zod'
import type { WorkspaceMember } from '@/features/team/workspace-member'
import { ok, refuse } from '../platform/answers'
import { mobileField } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { accounts, ensureAccount } from '../records/accounts'
import { type Member, members, NEW_MEMBER, personOf } from '../records/members'
import { staffServices } from '../records/services'

const MEMBERS_COPY = {
  alreadyMember: 'این شماره قبلاً عضو همین مجموعه است.',
  ownerStays: 'مالک از مجموعهٔ خودش حذف نمی‌شود.',
}

function answerOf(store: Store, member: Stored<Member>): WorkspaceMember {
  const { role, onlineBookable, onlineAudience } = member
  const { phone } = store.linked(accounts, member.accountId)
  return { ...personOf(store, member), role, phone, onlineBookable, onlineAudience }
}

export const membersArea: Area = {
  routes: [
    route('GET /workspace/workspaces/:workspaceId/users', { need: 'member' }, ({ store, workspace }) =>
      ok({ users: store.list(members, { workspaceId: workspace.id }).map((member) => answerOf(store, member)) }),
    ),

    route(
      'POST /workspace/workspaces/:workspaceId/users',
      { need: 'owner', body: z.object({ phone: mobileField }) },
      ({ store, workspace, body }) => {
        const place = { workspaceId: workspace.id, accountId: ensureAccount(store, body.phone).id }
        const [earlier] = store.list(members, place, { withDeleted: true })
        if (earlier?.deletedAt === null) refuse(409, 'WORKSPACE_USER_ALREADY_EXISTS', MEMBERS_COPY.alreadyMember)
        // Somebody who comes back gets her old id, and with it the appointments that still name her.
        const member = store.put(members, { ...earlier, ...NEW_MEMBER, ...place, role: 'staff' })
        return ok({ user: answerOf(store, member) })
      },
    ),

    route(
      'DELETE /workspace/workspaces/:workspaceId/users/:id',
      { need: 'owner', record: members },
      ({ store, now, workspace, record }) => {
        if (record.role === 'owner') refuse(409, 'WORKSPACE_OWNER_NOT_REMOVABLE', MEMBERS_COPY.ownerStays)
        store.put(members, { ...record, deletedAt: now })
        for (const { id } of store.list(staffServices, { workspaceId: workspace.id, userId: record.id })) {
          store.remove(staffServices, id)
        }
        return ok()
      },
    ),
  ],
}
