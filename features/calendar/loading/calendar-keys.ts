import { mutate } from 'swr'

const WEEK_APPOINTMENTS = 'calendar-week-appointments'
const WEEK_HOURS = 'calendar-week-hours'
const WEEK_BLOCKS = 'calendar-week-blocks'
const TEAM_HOURS = 'team-hours'

export const weekAppointmentsKey = (workspaceId: string, weekStart: string) =>
  [WEEK_APPOINTMENTS, workspaceId, weekStart] as const

export const weekHoursKey = (workspaceId: string) => [WEEK_HOURS, workspaceId] as const

export const weekBlocksKey = (workspaceId: string, memberId: string, weekStart: string) =>
  [WEEK_BLOCKS, workspaceId, memberId, weekStart] as const

/** `from` is a Gregorian day. */
export const teamHoursKey = (workspaceId: string, from: string) => [TEAM_HOURS, workspaceId, from] as const

/** What is on screen is read again now; any other week when it is next shown, however soon that is. */
async function invalidate(workspaceId: string, resources: string[]) {
  await mutate((key) => Array.isArray(key) && resources.includes(key[0]) && key[1] === workspaceId)
}

export const invalidateWeeks = (workspaceId: string) =>
  invalidate(workspaceId, [WEEK_APPOINTMENTS, WEEK_HOURS, WEEK_BLOCKS])

export const invalidateWeekHours = (workspaceId: string) => invalidate(workspaceId, [WEEK_HOURS, WEEK_BLOCKS])

export const invalidateTeamHours = (workspaceId: string) => invalidate(workspaceId, [TEAM_HOURS])
