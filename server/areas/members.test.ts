/*
 * Checks who may add and remove members of a business, and what that does to their access. The
 * calls go through the API as the owner, an admin or a staff member, and the refusals are compared
 * by status and code.
 */
import { expect, test } from 'vitest'
import { staffServices } from '../records/services'
import { SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { owner, admin, staff, businessA, businessB, phoneWithoutAccount } = SAMPLE
const users = `/workspace/workspaces/${businessA.id}/users`

// The list is read as the new member herself, which proves her access as well as her role.
test('a number without an account becomes a staff member who can come in', async () => {
  const { data } = await platform.as(owner).post(users, { phone: phoneWithoutAccount })
  const seen = await platform.as({ phone: phoneWithoutAccount }).get(users)
  expect(seen.data.users.at(-1)).toMatchObject({ id: data.user.id, role: 'staff', phone: phoneWithoutAccount })
})

test.each([
  ['a member', owner, staff.phone, '409 WORKSPACE_USER_ALREADY_EXISTS'],
  ['a short number', owner, '0912', '400 VALIDATION_ERROR'],
  ['as admin', admin, phoneWithoutAccount, '403 INSUFFICIENT_ROLE'],
])('adding %s is refused', async (_, caller, phone, outcome) => {
  expect(outcomeOf(await platform.as(caller).post(users, { phone }))).toBe(outcome)
})

// A member of another business gets the same 404 as an unknown id, so the answer does not tell
// that she exists.
test.each([
  ['the owner', owner, owner.memberId, '409 WORKSPACE_OWNER_NOT_REMOVABLE'],
  ['somebody unknown', owner, 'nobody', '404 WORKSPACE_STAFF_NOT_FOUND'],
  ["another workspace's member", owner, businessB.ownerMemberId, '404 WORKSPACE_STAFF_NOT_FOUND'],
  ['as admin', admin, staff.memberId, '403 INSUFFICIENT_ROLE'],
])('removing %s is refused', async (_, caller, id, outcome) => {
  expect(outcomeOf(await platform.as(caller).delete(`${users}/${id}`))).toBe(outcome)
})

test('a removed member loses her access and her services, and comes back under her old id', async () => {
  // A function, because the store has to be read anew after the removal.
  const herServices = () => platform.store.list(staffServices, { userId: staff.memberId })
  // Without services at the start, the empty list further down would prove nothing.
  expect(herServices()).not.toEqual([])

  await platform.as(owner).delete(`${users}/${staff.memberId}`)
  expect(outcomeOf(await platform.as(staff).get(users))).toBe('403 WORKSPACE_ACCESS_DENIED')
  expect(herServices()).toEqual([])

  const { data } = await platform.as(owner).post(users, { phone: staff.phone })
  expect(data.user.id).toBe(staff.memberId)
  expect(outcomeOf(await platform.as(staff).get(users))).toBe('200')
})
