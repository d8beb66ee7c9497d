/*
 * Stores the two sample businesses and the people in them. Business A gets the whole team, one
 * account and one membership per person. Business B gets only the owner, through the account she
 * already has and a second member id, so the sample covers one person with two businesses.
 */
import { accounts } from '../records/accounts'
import { members, NEW_MEMBER } from '../records/members'
import { NEW_WORKSPACE, workspaces } from '../records/workspaces'
import type { Seed } from './context'
import { SAMPLE, TEAM } from './sample'

export const seedBusinesses: Seed = ({ store, instant }) => {
  const { businessA, businessB, owner, admin } = SAMPLE
  const createdAt = instant(-420, '10:00')

  store.put(workspaces, {
    ...NEW_WORKSPACE,
    ...businessA,
    businessType: 'salon',
    bookingApproval: 'returning_auto',
    completedAt: instant(-420, '12:30'),
    onboarding: { mode: 'done', sessionId: null },
    createdAt,
  })

  // Roles are told by object identity: `owner` and `admin` must be the very objects in `TEAM`, as
  // a copy would end up as 'staff'.
  for (const person of Object.values(TEAM)) {
    const { accountId, memberId, firstName, lastName, phone } = person
    const email = person === owner ? 'maryam@example.com' : null
    const role = person === owner ? 'owner' : person === admin ? 'admin' : 'staff'
    store.put(accounts, { id: accountId, phone, firstName, lastName, email, hasSignedIn: true, createdAt })
    store.put(members, { ...NEW_MEMBER, id: memberId, workspaceId: businessA.id, accountId, role, createdAt })
  }

  // Keeps the defaults for approval and `completedAt`, so its setup counts as unfinished.
  const second = store.put(workspaces, {
    ...NEW_WORKSPACE,
    id: businessB.id,
    name: businessB.name,
    businessType: 'lash',
    onboarding: { mode: 'manual', sessionId: null },
    createdAt: instant(-40, '18:00'),
  })
  store.put(members, {
    ...NEW_MEMBER,
    id: businessB.ownerMemberId,
    workspaceId: second.id,
    accountId: owner.accountId,
    role: 'owner',
    createdAt: second.createdAt,
  })
}
