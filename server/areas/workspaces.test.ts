/*
 * Checks the life of a business through its routes: creation, setup steps, settings by role, and
 * the subscription. The helper create sends an idempotency key, and setupOf reduces the setup
 * answer to its open steps and two flags. The tests count on fresh sample data each time: the
 * owner starts with two businesses, and both the limit test and the subscription test create a
 * third.
 */
import { expect, test } from 'vitest'
import { DAY } from '../platform/clock'
import { NEW_ONLINE_PAGE, onlinePages } from '../records/online-pages'
import { staffServices } from '../records/services'
import { SAMPLE } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { owner, admin, staff, businessA, businessB } = SAMPLE
const newcomer = { phone: SAMPLE.phoneWithoutAccount }

/**
 * The key is a parameter because it decides whether a second call is a retry or a new business.
 */
const create = (person: { phone: string }, key: string, body: object = { name: 'سالن نو', businessType: 'salon' }) =>
  platform.as(person).post('/workspace/workspaces', body, { 'Idempotency-Key': key })

/**
 * Lists the steps still to do, and takes a completion date, not the absence of open steps, as the
 * sign of being complete.
 */
async function setupOf(workspaceId: string, person: { phone: string } = owner) {
  const { data } = await platform.as(person).get(`/workspace/${workspaceId}/setup-status`)
  const steps: { key: string; done: boolean }[] = data.steps
  return {
    open: steps.filter(({ done }) => !done).map(({ key }) => key),
    isBookable: data.isBookable,
    isComplete: data.completedAt !== null,
  }
}

// Runs of spaces inside the name shrink to one and the outer ones go. The label survives because
// the type is "other".
test('a new business is tidied, owned by its maker, and has its whole setup ahead', async () => {
  const { workspace } = (
    await create(newcomer, 'k', { name: '  تتوی   رها ', businessType: 'other', businessTypeLabel: 'تتو' })
  ).data
  expect(workspace).toMatchObject({ name: 'تتوی رها', businessTypeLabel: 'تتو', features: { deposits: true } })
  expect((await platform.as(newcomer).get('/v2/auth/me')).data.account.workspaceMemberships).toMatchObject([
    { workspaceId: workspace.id, role: 'owner' },
  ])
  expect(await setupOf(workspace.id, newcomer)).toEqual({
    open: ['working_hours', 'services', 'staff_services', 'online_page'],
    isBookable: false,
    isComplete: false,
  })
})

test('the third business is the last, and a retry of it is no fourth', async () => {
  const third = await create(owner, 'third')
  // The same key gives the first answer back. Without that the retry would meet the limit and be
  // refused.
  expect((await create(owner, 'third')).data).toEqual(third.data)
  expect(outcomeOf(await create(owner, 'fourth'))).toBe('409 WORKSPACE_LIMIT_REACHED')
})

test('the setup follows the stored data, and once complete it keeps its date', async () => {
  expect(await setupOf(businessA.id)).toEqual({ open: [], isBookable: true, isComplete: true })
  expect(await setupOf(businessB.id)).toEqual({ open: ['online_page'], isBookable: false, isComplete: false })
  const { store } = platform
  // Written straight into the store, to show that the steps are worked out from the records and
  // not from a request that ticks them off.
  store.put(onlinePages, { ...NEW_ONLINE_PAGE, workspaceId: businessB.id, slug: 'maryam' })
  expect(await setupOf(businessB.id)).toEqual({ open: [], isBookable: true, isComplete: true })
  for (const row of store.list(staffServices, { workspaceId: businessB.id }))
    store.put(staffServices, { ...row, isActive: false })
  // Switching off the staff services opens that step again and ends bookability, but the
  // completion date stays.
  expect(await setupOf(businessB.id)).toEqual({ open: ['staff_services'], isBookable: false, isComplete: true })
})

test('the type is the owner’s to choose, the approval mode also an admin’s', async () => {
  const path = `/workspace/workspaces/${businessA.id}`
  const statuses = []
  // Each pair is the status for the type, then for the approval mode: staff fail both, the admin
  // passes the second, the owner passes both.
  for (const person of [staff, admin, owner]) {
    const type = await platform
      .as(person)
      .put(`${path}/business-type`, { businessType: 'nail', businessTypeLabel: 'تتو' })
    const approval = await platform.as(person).put(`${path}/booking-approval`, { bookingApproval: 'always_auto' })
    statuses.push([type.status, approval.status])
  }
  expect(statuses.join(' ')).toBe('403,403 403,200 200,200')
  // Sends the session alone; the mode "done" expected below shows that the patch is merged into
  // the stored onboarding. The label sent with "nail" is stored as null.
  await platform.as(owner).patch(`${path}/onboarding`, { sessionId: 'talk' })
  expect((await platform.as(staff).get(path)).data.workspace).toMatchObject({
    businessType: 'nail',
    businessTypeLabel: null,
    bookingApproval: 'always_auto',
    onboarding: { mode: 'done', sessionId: 'talk' },
  })
})

test('the subscription tells team from solo, and runs out with the clock', async () => {
  const read = async (id: string) =>
    (await platform.as(owner).get(`/subscriptions/workspace/${id}`, { workspaceId: id })).data
  expect(await read(businessA.id)).toMatchObject({
    workspace: { mode: 'team', allowedStaffCount: 10 },
    daysRemaining: 240,
  })
  expect((await read(businessB.id)).workspace).toEqual({ mode: 'solo', allowedStaffCount: 0 })

  const { id } = (await create(owner, 'k')).data.workspace
  expect(await read(id)).toMatchObject({ isActive: true, daysRemaining: 30, plan: { name: 'trial' } })
  // Thirty days on is the very end of the trial, and it already counts as expired.
  await platform.control.advance(30 * DAY)
  expect(await read(id)).toMatchObject({ isActive: false, daysRemaining: 0, subscription: { status: 'expired' } })
})
