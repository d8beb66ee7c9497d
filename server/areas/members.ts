/*
 * Lists, adds and removes the members of a workspace. Any member may see the list, but only the
 * owner may change it. The rules for adding and removing are left to the books; answerOf gives the
 * list and the new member the same shape.
 */
import { z } from 'zod'
import type { WorkspaceMember } from '@/features/team/workspace-member'
import { addMember, removeMember } from '../books/members'
import { ok } from '../platform/answers'
import { mobileField } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { accounts } from '../records/accounts'
import { type Member, members, personOf } from '../records/members'

/**
 * The phone belongs to the account, not to the membership, so it is fetched through accountId. The
 * fields of personOf are spread first, and the ones named here win over them.
 */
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
      { need: 'owner', keyed: true, body: z.object({ phone: mobileField }) },
      ({ store, workspace, body }) => ok({ user: answerOf(store, addMember(store, workspace.id, body.phone)) }),
    ),

    route(
      'DELETE /workspace/workspaces/:workspaceId/users/:id',
      { need: 'owner', record: members },
      ({ store, now, record }) => {
        removeMember(store, record, now)
        return ok()
      },
    ),
  ],
}
