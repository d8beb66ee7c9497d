/*
 * Checks workingHoursApi from both ends: what it sends to a fake server, and what it makes of the
 * answers. The later tests cover the news of a change, which follows from the outcome of a write,
 * and the check for plans that touch working hours. Requests are compared whole, so a field too
 * many fails a test just as a missing one does.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { lastChangeOf } from '@/core/api/changes'
import { fakeServer } from '@/testing/fake-server'
import { workingHoursApi } from './working-hours-api'
import { onWorkingHoursChanged, planTouchesWorkingHours } from './working-hours-bus'

const HOURS = { startTime: '09:00', endTime: '12:00' }
const OPENING = { entityType: 'workspace', entityId: 'w1', format: 'allow', ...HOURS } as const

const lastChange = () => lastChangeOf(['working-hours'])

test('reads name their workspace, keep Saturday and survive an answer without its list', async () => {
  const server = fakeServer()
  server.answer('GET /working-hours', {})
  // This answer serves the first read only; the next one gets the general `{}` above, which has no
  // list.
  server.answer('GET /working-hours', { workingHours: [{ id: 'r1', weekDay: 0 }] }, { times: 1 })
  // A text in place of the list must also come out as an empty array.
  server.answer('GET /working-hours/team', { members: 'none' })

  expect(await workingHoursApi.getWorkspaceAllowRulesForDay({ workspaceId: 'w1', dayOfWeek: 0 })).toMatchObject([
    { dayOfWeek: 0 },
  ])
  expect(await workingHoursApi.getWorkingHours({ entityType: 'user', entityId: 'm1', isActive: false })).toEqual([])
  expect(await workingHoursApi.getTeamHours({ workspaceId: 'w1', from: '2025-04-26' })).toEqual([])
  // Fields without a value are left out of the query. The workspace read gets its `workspaceId`
  // from `entityId`, the member read gets none, and the team read falls back to 7 days.
  expect(server.sent().map(({ query }) => String(new URLSearchParams(query)))).toEqual([
    'entityType=workspace&entityId=w1&workspaceId=w1&format=allow&period=weekly&dayOfWeek=0',
    'entityType=user&entityId=m1&isActive=false',
    'workspaceId=w1&from=2025-04-26&days=7',
  ])
})

test('writes send only the fields of their kind', async () => {
  const server = fakeServer()
  server.answer('/working-hours.*', { workingHours: { id: 'r1' } })

  // Both inputs carry a weekday and a date on purpose. The weekly one must keep weekday 0 and drop
  // the date, the single one the reverse.
  await workingHoursApi.createWorkingHours({ ...OPENING, period: 'weekly', weekDay: 0, date: '1404-02-10' })
  await workingHoursApi.createWorkingHours({ ...OPENING, period: 'once', dayOfWeek: 0, date: '1404-02-10' })
  const block = await workingHoursApi.createMemberOnceBlock({
    userId: 'm1',
    workspaceId: 'w1',
    date: '1404-02-10',
    ...HOURS,
  })
  await workingHoursApi.updateStaffWeeklyHours('w1', 'm1', [
    { dayOfWeek: 0, mode: 'salon', ranges: [HOURS] },
    { dayOfWeek: 1, mode: 'custom', ranges: [HOURS] },
  ])
  await workingHoursApi.updateWorkingHours('r1', { isActive: false })
  await workingHoursApi.deleteWorkingHours('r1')

  // The answer has no `conflicts`, yet the caller gets an array.
  expect(block).toEqual({ workingHours: { id: 'r1' }, conflicts: [] })
  expect(server.sent().map(({ method, path, body }) => [`${method} ${path}`, body])).toEqual([
    ['POST /working-hours', { ...OPENING, workspaceId: 'w1', period: 'weekly', dayOfWeek: 0 }],
    ['POST /working-hours', { ...OPENING, workspaceId: 'w1', period: 'once', date: '1404-02-10' }],
    ['POST /working-hours/user/m1', { ...HOURS, workspaceId: 'w1', period: 'once', date: '1404-02-10' }],
    [
      'PUT /working-hours/staff/m1/weekly',
      {
        workspaceId: 'w1',
        days: [
          { dayOfWeek: 0, mode: 'salon' },
          { dayOfWeek: 1, mode: 'custom', ranges: [HOURS] },
        ],
      },
    ],
    ['PUT /working-hours/r1', { isActive: false }],
    ['DELETE /working-hours/r1', undefined],
  ])
})

test('a write is told once it may have changed the hours, and a broken listener keeps it from nobody', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const heard = vi.fn()
  const broken = () => {
    throw new Error('broken')
  }
  // The broken listener is registered first, so `heard` is reached only if the throw doesn't end
  // the round. onTestFinished gets the function that stops listening.
  for (const listener of [broken, heard]) onTestFinished(onWorkingHoursChanged(listener))
  const isNoted = async () => {
    const before = lastChange()
    // The failure is swallowed, as only the noted change matters here.
    await workingHoursApi.deleteWorkingHours('r1').catch(() => {})
    return lastChange() > before
  }

  fakeServer().refuse('DELETE /working-hours/r1', 403, 'INSUFFICIENT_ROLE')
  // A refusal for lack of rights changed nothing, so there is nothing to tell.
  expect(await isNoted()).toBe(false)
  fakeServer().refuse('DELETE /working-hours/r1', 404, 'WORKING_HOURS_NOT_FOUND')
  // A row that is not found means that the hours differ from what the caller knew.
  expect(await isNoted()).toBe(true)
  fakeServer().cut('DELETE /working-hours/r1')
  // With the answer cut off, the row may have been removed, so it counts as a change.
  expect(await isNoted()).toBe(true)
  fakeServer().answer('DELETE /working-hours/r1')
  expect(await isNoted()).toBe(true)
  // Three changes were noted but the listener is called once, and later, hence the wait.
  await vi.waitFor(() => expect(heard).toHaveBeenCalledOnce())
})

test("an assistant's plan touches working hours when one of its steps does", () => {
  const other = { op: 'services.update' }
  // In turn: a matching second step, a step without `op`, a plan without steps, and no plan.
  const plans = [{ steps: [other, { op: 'working_hours.set_week' }] }, { steps: [other, {}] }, {}, null]
  expect(plans.map(planTouchesWorkingHours)).toEqual([true, false, false, false])
})
