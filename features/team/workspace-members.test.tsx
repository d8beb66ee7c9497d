/*
 * Checks the member list from three sides: who counts as active and under which name, where staff
 * come from when the list is refused, and what a late answer does after the workspace changes. The
 * requests go to a fake server, so each test sets its answers before reading.
 */
import { act, render, renderHook, screen, waitFor } from '@testing-library/react'
import { unload } from 'swr'
import { afterEach, expect, test } from 'vitest'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { TeamMembersPage } from './list/team-members-page'
import { useWorkspaceMembers } from './use-workspace-members'
import { workspaceMembersApi } from './workspace-members-api'

const USERS = 'GET /workspace/workspaces/w1/users'

afterEach(() => void unload())

test('the owner and the staff take appointments, under whatever name they have', async () => {
  signInAs('owner')
  fakeServer().answer(USERS, {
    users: [
      { id: 'm1', role: 'owner', fullName: 'مریم احمدی' },
      { id: 'm2', role: 'admin', fullName: 'نیلوفر' },
      { id: 'm3', role: 'staff', fullName: '', firstName: 'سارا ' },
      { id: 'm4', role: 'staff' },
      { id: 'm5', role: 'staff', phone: '09125550001' },
    ],
  })
  const { result } = renderHook(useWorkspaceMembers)
  // All five must arrive first, the admin included, because the filtering applies to activeMembers
  // and not to members.
  await waitFor(() => expect(result.current.members).toHaveLength(5))
  const names = result.current.activeMembers.map(({ name }) => name)
  // m2 is left out as an admin. m3 has an empty full name, so the trimmed first name is used; m4
  // has nothing and gets the placeholder; m5 has only a number, shown in Persian digits.
  expect(names).toEqual(['مریم احمدی', 'سارا', 'بدون نام', '۰۹۱۲۵۵۵۰۰۰۱'])
})

// The first case has both lists and an empty phone: users wins over members, and phoneNumber fills
// the gap. The last names nobody and must give an empty list, not an error.
test.each([
  [{ users: [{ id: 'm1', phone: '', phoneNumber: '0912' }], members: [{ id: 'm2' }] }, ['m1 0912']],
  [{ members: [{ id: 'm2', phone: '0935' }] }, ['m2 0935']],
  [{}, []],
])("without the member list the staff come from the workspace's record: %j", async (named, staff) => {
  signInAs('owner')
  // The refusal is what sends getWorkspaceStaff to the workspace's own record.
  fakeServer().refuse(USERS, 500, 'INTERNAL_ERROR')
  fakeServer().answer('GET /workspace/workspaces/w1', { workspace: { id: 'w1', ...named } })
  const members = await workspaceMembersApi.getWorkspaceStaff('w1')
  expect(members.map(({ id, phone }) => `${id} ${phone}`)).toEqual(staff)
})

test("a late list of the previous workspace does not replace the selected one's", async () => {
  signInAs('owner')
  // Holds back the answer for w1, so it can be released after w2 is already on screen.
  const answerFirst = holdRequests(USERS)
  fakeServer().answer('GET /workspace/workspaces/w2/users', { users: [{ id: 'm9', role: 'staff', fullName: 'آیدا' }] })
  render(<TeamMembersPage />)
  // The request for w1 must be under way before the switch, or there would be no late answer to
  // test.
  await waitFor(() => expect(fakeServer().sent(USERS)).toHaveLength(1))

  act(() => useWorkspaceStore.getState().setSelectedWorkspace({ id: 'w2', name: 'دوم' }))
  await screen.findByText('آیدا')
  // The short wait lets the late answer work through. Without it the checks below could pass
  // before it had any effect.
  await act(async () => {
    answerFirst({}, { users: [{ id: 'm3', role: 'staff', fullName: 'سارا' }] })
    await new Promise((resolve) => setTimeout(resolve, 20))
  })
  expect(screen.getByRole('list').textContent).toContain('آیدا')
  expect(screen.queryByText('سارا')).toBeNull()
})
