/*
 * Runs `useWorkspaceAutomations` against a fake server and checks the list, the requests sent and
 * the toasts. Most cases start from `showList`, which signs in and loads one reminder of business
 * w1, and then change what the server answers. Covered are switches that overlap or lose their
 * answer, changes made elsewhere, a change of business, refused roles and the undo of a removal.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { type Action, toast } from 'sonner'
import { expect, test, vi } from 'vitest'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { TOGGLE_ERROR_COPY } from '../automation-labels'
import { useWorkspaceAutomations } from './use-workspace-automations'

const LIST = '/workspaces/w1/automations'
const CHANGE = `PATCH ${LIST}/:id`
const OPTIONS = { roleLimitedCopy: 'role', listErrorCopy: 'list' }

const reminder = { id: 'a1', isEnabled: true, automationTemplateId: 't1', display: { titleFa: 'یادآوری' } }
/**
 * The partial answer to a create or a switch: it has no `display`, so the title in the list must
 * survive the merge.
 */
const stored = (isEnabled: boolean, id = 'a1') => ({ automation: { id, isEnabled } })
const broken = () => refusal(500, 'INTERNAL_ERROR')
const select = (id: string) => act(() => useWorkspaceStore.setState({ selectedWorkspace: { id, name: id } }))

async function showList() {
  signInAs()
  fakeServer().answer(`GET ${LIST}`, { automations: [reminder] })
  const { result, unmount } = renderHook(() => useWorkspaceAutomations(OPTIONS))
  await waitFor(() => expect(result.current.automations).toHaveLength(1))
  // Success toasts are replaced by a spy, which also keeps their options; the undo test takes its
  // button handler from there.
  return { result, unmount, errors: watchErrorToasts(), successes: vi.spyOn(toast, 'success').mockReturnValue('') }
}

// The columns are whether the first request (off) is stored, whether the second (on) is stored,
// and the state the row must end in.
test.each([
  ['both fail', false, false, true],
  ['only the first is stored, and answered last', true, false, false],
  ['only the second is stored', false, true, true],
  ['both are stored', true, true, true],
])('off and on again, when %s', async (_, isFirstStored, isSecondStored, endsOn) => {
  const { result, errors, successes } = await showList()
  // Holding the requests lets the test answer them in the opposite order to that in which they
  // were sent.
  const answer = holdRequests(CHANGE)
  const switches: Promise<void>[] = []
  act(() => void switches.push(result.current.setEnabled(reminder, false)))
  // The row shows the wanted state before any answer has come.
  expect(result.current.automations[0]?.isEnabled).toBe(false)
  act(() => void switches.push(result.current.setEnabled(reminder, true)))

  answer({ isEnabled: true }, isSecondStored ? stored(true) : broken())
  await act(async () => switches[1])
  // The late first answer still counts if the second failed: with true and false in the table,
  // switch 1 is above the last confirmed number 0, so the row ends off.
  answer({ isEnabled: false }, isFirstStored ? stored(false) : broken())
  await act(async () => switches[0])

  expect(result.current.automations).toEqual([{ ...reminder, isEnabled: endsOn }])
  // Only the latest switch may speak, so two switches give exactly one toast, either a success or
  // an error.
  expect([successes.mock.calls.length, await errors()]).toEqual(isSecondStored ? [1, []] : [0, [TOGGLE_ERROR_COPY]])
})

test('a switch whose answer was lost ends as the server has it', async () => {
  const { result } = await showList()
  fakeServer().cut(CHANGE)
  // The server did store the switch; only its answer is lost.
  fakeServer().answer(`GET ${LIST}`, { automations: [{ ...reminder, isEnabled: false }] })
  await act(() => result.current.setEnabled(reminder, false))
  // The first read is the initial load, the second the reread that brings the stored state.
  await waitFor(() => expect(fakeServer().sent(`GET ${LIST}`)).toHaveLength(2))
  await waitFor(() => expect(result.current.automations[0]?.isEnabled).toBe(false))
})

test('a rule that a colleague has removed goes, and nothing blames the connection', async () => {
  const { result, errors } = await showList()
  fakeServer().refuse(CHANGE, 404, 'AUTOMATION_NOT_FOUND')
  fakeServer().answer(`GET ${LIST}`, { automations: [] })
  await act(() => result.current.setEnabled(reminder, false))
  await waitFor(() => expect(result.current.automations).toEqual([]))
  // A 404 gets the text for a missing item, not the general switch error.
  expect(await errors()).toEqual(['این مورد پیدا نشد.'])
})

test('a changed number leaves alone what another device has changed since', async () => {
  const { result } = await showList()
  const config = { percent: 10, expiresInDays: 30 }
  fakeServer().answer(`GET ${LIST}`, { automations: [{ ...reminder, config }] })
  fakeServer().answer(CHANGE, stored(true))
  // The screen still holds percent 5 while the server has 10. Only `expiresInDays` is changed, so
  // the request must carry the server's 10 and the new 60.
  await act(() => result.current.saveConfig({ ...reminder, config: { ...config, percent: 5 } }, { expiresInDays: 60 }))
  expect(
    fakeServer()
      .sent(CHANGE)
      .map(({ body }) => body),
  ).toEqual([{ config: { percent: 10, expiresInDays: 60 } }])
})

test('a list that answers after another business was selected is dropped', async () => {
  const { result } = await showList()
  // The reload of w1 is held until w2 has been selected and shown, so its answer arrives too late.
  const answer = holdRequests(`GET ${LIST}`)
  let late = Promise.resolve()
  act(() => {
    late = result.current.refetch()
  })
  fakeServer().answer('GET /workspaces/w2/automations', { automations: [] })
  select('w2')
  await waitFor(() => expect(result.current.isLoading).toBe(false))
  answer({}, { automations: [reminder] })
  await act(() => late)
  expect(result.current.automations).toEqual([])
})

test('a refused role sends nothing more, until another business is selected', async () => {
  const { result, errors } = await showList()
  fakeServer().refuse(CHANGE, 403, 'INSUFFICIENT_ROLE')
  await act(() => result.current.setEnabled(reminder, false))
  await act(() => result.current.removeAutomation(reminder))
  // The removal is stopped before any DELETE is sent, yet it shows the role message again, hence
  // two messages.
  expect([await errors(), fakeServer().sent('DELETE /.*')]).toEqual([['role', 'role'], []])

  select('w2')
  expect(result.current.automations).toEqual([])
  select('w1')
  // Selecting another business clears the refusal, even after returning to the first one.
  expect(result.current.isRoleLimited).toBe(false)
})

// The columns are whether the removed automation was on, whether the server creates the new one
// on, the answer to the switch that follows (null where none is needed) and the expected error
// toasts.
test.each([
  ['on, created on', true, true, null, []],
  ['on, created off', true, false, stored(true, 'a2'), []],
  ['off, created on', false, true, stored(false, 'a2'), []],
  ['off, created on, and not switched', false, true, broken(), [TOGGLE_ERROR_COPY]],
])('the undo of a removal restores it in its own business: %s', async (_, wasOn, isCreatedOn, switched, failures) => {
  const { result, unmount, errors, successes } = await showList()
  fakeServer().answer(`DELETE ${LIST}/a1`, {})
  fakeServer().answer(`POST ${LIST}`, stored(isCreatedOn, 'a2'))
  fakeServer().answer(CHANGE, switched)
  await act(() =>
    result.current.removeAutomation({ ...reminder, isEnabled: wasOn }, { restored: 'back', notRestored: 'lost' }),
  )
  // The screen is gone and w2 is selected before the undo runs, so the POST to w1 below shows that
  // the undo kept its own business.
  unmount()
  select('w2')

  // The last success toast is that of the removal. Its handler ignores the click event, so null
  // will do.
  const undo = successes.mock.lastCall?.[1]?.action as Action
  await undo.onClick(null as never)
  expect(fakeServer().sent(`POST ${LIST}`)[0]?.body).toEqual({
    automationTemplateId: 't1',
    name: 'یادآوری',
    description: null,
    config: {},
  })
  expect(
    fakeServer()
      .sent(`PATCH ${LIST}/a2`)
      .map(({ body }) => body),
  ).toEqual(switched ? [{ isEnabled: wasOn }] : [])
  expect(await errors()).toEqual(failures)
  // The `restored` text appears only when the switch also stands as it was.
  expect(successes.mock.lastCall?.[0] === 'back').toBe(failures.length === 0)
})
