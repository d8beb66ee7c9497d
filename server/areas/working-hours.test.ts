/*
 * Checks the working hours routes through a test platform, as callers of several roles. Small
 * helpers turn "08:00-10:00" into a pair of times and back, so requests and expectations read
 * alike. Within a test the steps build on each other's writes. Across tests the expectations count
 * on the sample data being fresh: refused callers leave a Tuesday block from 10:00 to 11:00
 * behind, yet the team test expects those hours to be free.
 */
import { expect, test } from 'vitest'
import type { DayRange, TeamHours, WorkingHoursRange } from '@/features/working-hours/working-hours'
import { SAMPLE, TEAM } from '../seed/sample'
import { outcomeOf, testPlatform } from '../testing'

const platform = testPlatform()
const { owner, admin, staff, businessA, businessB } = SAMPLE
const workspaceId = businessA.id
const ofWorkspace = { workspaceId, entityType: 'workspace', entityId: workspaceId }
/**
 * The common part of a weekly opening row; a test adds the weekday and the times.
 */
const opening = { ...ofWorkspace, format: 'allow', period: 'weekly' }
const [TUESDAY, WEDNESDAY] = ['1405-08-19', '1405-08-20']

/**
 * Position 5 is the dash, so the end time starts at 6. Both times need two-digit hours.
 */
const range = (text: string) => ({ startTime: text.slice(0, 5), endTime: text.slice(6) })
const written = (ranges: DayRange[]) => ranges.map(({ startTime, endTime }) => `${startTime}-${endTime}`).join(' ')
const weekPath = ({ memberId }: { memberId: string }) => `/working-hours/staff/${memberId}/weekly`

/**
 * The owner adds the block unless `as` says otherwise, which lets a test plant leave that its
 * caller may not touch.
 */
const addBlock = (date: string, times: string, { of = staff, as = owner } = {}) =>
  platform.as(as).post(`/working-hours/user/${of.memberId}`, { workspaceId, period: 'once', date, ...range(times) })

test('rows are written one by one, may overlap meanwhile, and are listed in time order', async () => {
  const api = platform.as(admin)
  const saturday = async (): Promise<WorkingHoursRange[]> =>
    (await api.get('/working-hours', { ...opening, dayOfWeek: 0 })).data.workingHours

  // The sample opens Saturday from 09:00 to 20:00, so this row overlaps it for an hour and is
  // accepted all the same.
  const { id } = (await api.post('/working-hours', { ...opening, dayOfWeek: 0, ...range('08:00-10:00') })).data
    .workingHours
  expect(written(await saturday())).toBe('08:00-10:00 09:00-20:00')

  await api.put(`/working-hours/${id}`, { isActive: false })
  expect((await saturday())[0]).toMatchObject({ ...range('08:00-10:00'), isActive: false })
  // The new start is checked against the stored end: 08:00-10:00 becomes 10:00-10:00, which is
  // empty and refused, even though the row is switched off.
  expect(outcomeOf(await api.put(`/working-hours/${id}`, { startTime: '10:00' }))).toBe('400 INVALID_TIME_RANGE')

  await api.delete(`/working-hours/${id}`)
  expect(written(await saturday())).toBe('09:00-20:00')
})

// Each case spreads its fields over a valid weekly row for weekday 1, so the named fault is what
// gets it refused. Aban has 30 days, which makes 1405-08-31 a day that does not exist.
test.each([
  ['no weekday', { dayOfWeek: undefined }, '400 VALIDATION_ERROR'],
  ['a day off on no day', { format: 'block', period: 'once', date: '1405-08-31' }, '400 VALIDATION_ERROR'],
  ['a weekly block', { format: 'block' }, '400 VALIDATION_ERROR'],
  ["another business's hours", { entityId: businessB.id }, '404 NOT_FOUND'],
  [
    "another business's member",
    { entityType: 'user', entityId: businessB.ownerMemberId },
    '404 WORKSPACE_STAFF_NOT_FOUND',
  ],
])('a row with %s is refused', async (_, fields, outcome) => {
  const row = { ...opening, dayOfWeek: 1, ...range('09:00-10:00'), ...fields }
  expect(outcomeOf(await platform.as(owner).post('/working-hours', row))).toBe(outcome)
})

test('staff read the opening hours and cannot change them', async () => {
  const api = platform.as(staff)
  const [row] = (await api.get('/working-hours', opening)).data.workingHours
  // The row's id comes from a read that staff are allowed, so the two later refusals concern the
  // role and not a missing row.
  const writes = [
    api.post('/working-hours', { ...opening, dayOfWeek: 0, ...range('07:00-08:00') }),
    api.put(`/working-hours/${row.id}`, { isActive: false }),
    api.delete(`/working-hours/${row.id}`),
  ]
  expect((await Promise.all(writes)).map(outcomeOf)).toEqual(Array(3).fill('403 INSUFFICIENT_ROLE'))
})

test.each([
  ['herself', staff, '200'],
  ['the owner', owner, '200'],
  ['an admin', admin, '403 INSUFFICIENT_ROLE'],
  ['a colleague', TEAM.negar, '403 INSUFFICIENT_ROLE'],
])("a member's week and leave, asked by %s", async (_, caller, outcome) => {
  const api = platform.as(caller)
  // Planted by the owner whoever the caller is, so the last two requests name an existing block in
  // the refused cases too.
  const { id } = (await addBlock(TUESDAY, '10:00-11:00')).data.workingHours
  // The entries are awaited from top to bottom. The block is moved before it is deleted; the other
  // way round the move would find no row.
  const answers = [
    await api.get(weekPath(staff), { workspaceId }),
    await api.put(weekPath(staff), { workspaceId, days: [{ dayOfWeek: 0, mode: 'off' }] }),
    await api.get('/working-hours', { workspaceId, entityType: 'user', entityId: staff.memberId }),
    await addBlock(WEDNESDAY, '10:00-11:00', { as: caller }),
    await api.put(`/working-hours/${id}`, { period: 'once', date: WEDNESDAY }),
    await api.delete(`/working-hours/${id}`),
  ]
  expect(answers.map(outcomeOf)).toEqual(answers.map(() => outcome))
})

test('a week changes only in the days sent, and not at all when one of them is invalid', async () => {
  const send = (...days: object[]) => platform.as(staff).put(weekPath(staff), { workspaceId, days })
  // Leaves Saturday with hours of its own and Sunday off, for the later steps to compare with.
  await send({ dayOfWeek: 0, mode: 'custom', ranges: [range('10:00-12:00')] }, { dayOfWeek: 1, mode: 'off' })
  const overlapping = { dayOfWeek: 3, mode: 'custom', ranges: [range('09:00-12:00'), range('11:00-14:00')] }
  // Weekday 2 is valid and comes first, but the ranges of weekday 3 overlap from 11:00 to 12:00,
  // so neither day may be kept.
  expect(outcomeOf(await send({ dayOfWeek: 2, mode: 'off' }, overlapping))).toBe('400 INVALID_TIME_RANGE')

  const { days, salon } = (await send({ dayOfWeek: 0, mode: 'salon' })).data
  // Saturday is back to the salon's hours with its own ranges gone, Sunday is still off from the
  // first request, and weekday 2 shows that the refused request left no trace.
  expect(days.slice(0, 3)).toEqual(
    ['salon', 'off', 'salon'].map((mode, dayOfWeek) => ({ dayOfWeek, mode, ranges: [] })),
  )
  // Indexes 5 and 6 are Thursday, with its midday break, and Friday, when the business is closed.
  expect([written(salon[5].ranges), written(salon[6].ranges)]).toEqual(['09:00-13:00 14:00-20:00', ''])
})

test("team hours are the opening hours, narrowed by the member's week, less leave and days off", async () => {
  const api = platform.as(owner)
  const days = [
    { dayOfWeek: 1, mode: 'off' },
    { dayOfWeek: 5, mode: 'custom', ranges: [range('08:00-15:00')] },
  ]
  await api.put(weekPath(staff), { workspaceId, days })
  await addBlock(TUESDAY, '12:00-13:30')
  await api.post('/working-hours', {
    ...ofWorkspace,
    format: 'block',
    period: 'once',
    date: WEDNESDAY,
    ...range('00:00-23:59'),
  })
  // Lengthens Saturday and Wednesday to the end of the day. Saturday shows that touching ranges
  // join, and Wednesday that a block up to 23:59 leaves no last piece over.
  for (const dayOfWeek of [0, 4]) await api.post('/working-hours', { ...opening, dayOfWeek, ...range('20:00-23:59') })

  // A plain colleague may read this outcome, though the week and leave behind it are closed to
  // her. The day 2026-11-09 is 1405-08-18, a Monday, and seven days are the default.
  const { members } = (await platform.as(TEAM.negar).get('/working-hours/team', { workspaceId, from: '2026-11-09' }))
    .data
  const weekOf = ({ memberId }: { memberId: string }) =>
    (members as TeamHours[])
      .find(({ userId }) => userId === memberId)
      ?.days.map((day) => [day.date, written(day.ranges)])

  // Tuesday loses 12:00-13:30 to leave. On Thursday her 08:00-15:00 meets the opening hours
  // 09:00-13:00 and 14:00-20:00, which leaves 09:00-13:00 and 14:00-15:00. Sunday, the 24th, is
  // her day off.
  expect(weekOf(staff)).toEqual([
    ['1405-08-18', '09:00-20:00'],
    [TUESDAY, '09:00-12:00 13:30-20:00'],
    [WEDNESDAY, ''],
    ['1405-08-21', '09:00-13:00 14:00-15:00'],
    ['1405-08-22', ''],
    ['1405-08-23', '09:00-23:59'],
    ['1405-08-24', ''],
  ])
  // Tuesday to Thursday. Wednesday is empty through the day off of the business, but Thursday has
  // opening hours, so there the gap is the member's own.
  expect(
    weekOf(SAMPLE.onLeave)
      ?.slice(1, 4)
      .map(([, hours]) => hours),
  ).toEqual(['09:00-20:00', '', ''])
})

// The visit on Tuesday starts at 15:00. A block that ends at 15:00 does not touch it, while one
// that ends at 15:15 does. Completed and cancelled visits are no conflict.
test.each([
  ['her whole day', staff, TUESDAY, '00:00-23:59', ['1405-08-19T15:00:00']],
  ['hours that end as the visit starts', staff, TUESDAY, '14:00-15:00', []],
  ['hours that reach into the visit', staff, TUESDAY, '14:00-15:15', ['1405-08-19T15:00:00']],
  ['a day whose morning visit is done', staff, '1405-08-18', '00:00-23:59', ['1405-08-18T16:00:00']],
  ['a day with a cancelled visit', TEAM.mahsa, '1405-08-18', '00:00-23:59', []],
])('conflicts of a block over %s', async (_, of, date, times, starts) => {
  const { conflicts } = (await addBlock(date, times, { of })).data
  // The pattern asks for two words with a space between, so a name with one part missing fails.
  expect(conflicts).toMatchObject(
    starts.map((startTime) => ({ startTime, customerName: expect.stringMatching(/\S \S/) })),
  )
})
