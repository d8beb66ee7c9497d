/*
 * Checks which workspace ends up selected, and with which plan, when loads, refreshes, switches
 * and a sign-out overlap on a fake server. The bare choice among workspaces comes first, then the
 * refreshes and loads that use it, and last the rights that follow from a role and a workspace.
 * Before each test an owner is signed in, with w1 selected.
 */
import { renderHook } from '@testing-library/react'
import { beforeEach, expect, test, vi } from 'vitest'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { currentPlace, push } from '../router/history'
import { useAuthStore } from '../session/auth-store'
import { loadAndSelectWorkspace, refreshGlobalData, workspaceToOpen } from './session-loading'
import { useWorkspaceAccess, useWorkspacePermissions } from './use-workspace-access'
import { useWorkspaceStore } from './workspace-store'

const SUBSCRIPTION = 'GET /subscriptions/workspace/:id'

const selected = () => useWorkspaceStore.getState().selectedWorkspace
const planName = () => useSubscriptionStore.getState().planName()
const member = (workspaceId: string, workspaceIsActive?: boolean) => ({
  id: 'm',
  role: 'owner',
  workspaceId,
  workspaceIsActive,
})

beforeEach(() => {
  signInAs('owner')
  fakeServer().answer('GET /workspace/workspaces/:id', ({ path }) => ({ workspace: { id: path.split('/').at(-1) } }))
  // Both answers echo the id asked for, so a mix-up shows in the record or the plan name. Only the
  // mode and the seat count of this workspace may reach the selected one, never its id.
  fakeServer().answer(SUBSCRIPTION, ({ query }) => ({
    subscription: { planNumber: 2 },
    plan: { name: `plan of ${query.workspaceId}` },
    workspace: { id: 'not copied', mode: 'team', allowedStaffCount: 4 },
  }))
})

// Only A is inactive, and "left" matches no entry. With ABC, nothing asked and "left" as its own,
// A is passed over and B opens; asking for A opens it all the same.
test.each([
  ['the one asked for', 'ABC', 'A', 'C', 'A'],
  ['its own rather than one that is not hers', 'ABC', 'left', 'C', 'C'],
  ['the first active one when it has none', 'ABC', null, 'left', 'B'],
  ['an inactive one rather than none', 'A', null, null, 'A'],
  ['none, and founds one', '', 'left', 'left', undefined],
])('a tab shows %s', (_, ids, asked, own, shown) => {
  const workspaces = [...ids].map((id) => ({ id, name: id, role: 'owner', isActive: id !== 'A' }) as const)
  expect(workspaceToOpen(workspaces, asked, own)?.id).toBe(shown)
})

// Where w1 is missing from the list and nothing is preferred, the first active entry opens, else
// the first. A list that is not sent changes nothing, so the preferred A is not opened either.
test.each([
  ['the preferred one', [member('A', false), member('w1')], 'A', 'A'],
  ['the selected one', [member('A'), member('w1')], 'gone', 'w1'],
  ['the first active one', [member('A', false), member('B')], undefined, 'B'],
  ['the first of inactive ones', [member('A', false), member('B', false)], undefined, 'A'],
  ['none without memberships', [], 'w1', undefined],
  ['the stored one when the list is not sent', undefined, 'A', 'w1'],
])('a refresh opens %s', async (_, workspaceMemberships, preferred, opened) => {
  fakeServer().answer('GET /v2/auth/me', { account: { id: 'a1', workspaceMemberships } })
  await refreshGlobalData(preferred)
  expect(selected()?.id).toBe(opened)
})

test('whoever was taken out of a business goes home, and not on to a record that the next one does not have', async () => {
  // An address about a record of w1, which B, the one business left, would not have.
  push('/customers/edit?id=c1')
  fakeServer().answer('GET /v2/auth/me', { account: { id: 'a1', workspaceMemberships: [member('B')] } })
  await refreshGlobalData()
  expect([selected()?.id, currentPlace().address]).toEqual(['B', '/home'])
})

test.each([
  ['a switch made', [member('w1'), member('B')]],
  ['a business founded', [member('w1')]],
])('a slow refresh does not undo %s meanwhile', async (_, workspaceMemberships) => {
  const answer = holdRequests('GET /v2/auth/me')
  const refreshing = refreshGlobalData('w1')
  // This ends while the profile is held, so B is a newer wish than the preferred w1. A list with B
  // opens B; a list without it is older than the founding and is not stored.
  await loadAndSelectWorkspace('B')
  answer({}, { account: { id: 'a1', workspaceMemberships } })
  await refreshing
  expect(selected()?.id).toBe('B')
})

test('of quick switches the last one wins, and the same workspace is read once', async () => {
  const loaded = await Promise.all(['A', 'B', 'A'].map(loadAndSelectWorkspace))
  expect(loaded.map(({ id }) => id)).toEqual(['A', 'B', 'A'])
  // A and B each cost a record and a subscription, 2 × 2; the second A joins the load under way.
  expect(fakeServer().sent()).toHaveLength(4)
  expect(selected()).toEqual({ id: 'A', mode: 'team', allowedStaffCount: 4 })
  expect(planName()).toBe('plan of A')

  const before = selected()
  await loadAndSelectWorkspace('A')
  // The same object, not just an equal one: an unchanged workspace is not set again.
  expect(selected()).toBe(before)
})

test('a failed subscription read neither replaces nor freshens what is known of the same workspace', async () => {
  await loadAndSelectWorkspace('A')
  const before = [selected(), planName()]
  useSubscriptionStore.getState().markStale()
  // The failed read leaves the known seats and plan in place, and the stale mark too.
  fakeServer().cut(SUBSCRIPTION)
  await loadAndSelectWorkspace('A')
  expect([selected(), planName()]).toEqual(before)
  expect(useSubscriptionStore.getState().isStale()).toBe(true)
})

test('a workspace opens without its subscription, but not without its record', async () => {
  await loadAndSelectWorkspace('A')
  fakeServer().cut(SUBSCRIPTION)
  await loadAndSelectWorkspace('B')
  // Nothing is known of B to fall back on, so it has no mode or seats, and the plan of A is
  // cleared rather than shown under B.
  expect([selected(), planName(), useSubscriptionStore.getState().isStale()]).toEqual([{ id: 'B' }, null, true])

  fakeServer().refuse('GET /workspace/workspaces/:id', 403, 'WORKSPACE_ACCESS_DENIED')
  await expect(loadAndSelectWorkspace('A')).rejects.toMatchObject({ statusCode: 403 })
  expect(selected()?.id).toBe('B')
})

test('a load that ends after a sign-out selects nothing', async () => {
  const answer = holdRequests(SUBSCRIPTION)
  const load = loadAndSelectWorkspace('A')
  // The record has been read by then, so the sign-out falls between the last request and the
  // selection.
  await vi.waitFor(() => expect(fakeServer().sent(SUBSCRIPTION)).toHaveLength(1))
  useAuthStore.getState().logout()
  answer({}, {})
  await load
  expect(selected()).toBeNull()
  expect(localStorage.length).toBe(0)
})

// A missing mode is taken as "solo" and a negative seat count as 0; a workspace outside the user's
// memberships gives no role, whatever she was elsewhere.
test.each([
  ['owner', {}, { canAddStaff: true, canManageWorkspaceOnline: true }],
  ['owner', { mode: undefined }, { canAddStaff: false, mode: 'solo' }],
  ['owner', { allowedStaffCount: -1 }, { canAddStaff: false, allowedStaffCount: 0 }],
  ['admin', {}, { canAddStaff: false, isOwner: false, canManageWorkspaceOnline: true }],
  ['staff', {}, { canViewCustomers: true, canManageWorkspaceOnline: false }],
  ['owner', { id: 'left' }, { role: null, canViewCustomers: false, canManageWorkspaceOnline: false }],
] as const)('the %s of a workspace changed by %j has %j', (role, changes, granted) => {
  const { workspace } = signInAs(role)
  useWorkspaceStore.getState().setSelectedWorkspace({ ...workspace, ...changes })
  const access = renderHook(() => ({ ...useWorkspaceAccess(), ...useWorkspacePermissions() })).result.current
  expect(access).toMatchObject(granted)
  expect(access.hasCapability('addStaff')).toBe(access.canAddStaff)
})
