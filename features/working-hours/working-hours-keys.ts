import { mutate } from 'swr'

const STAFF_WEEK = 'staff-weekly-hours'

export const staffWeekKey = (workspaceId: string, memberId: string) => [STAFF_WEEK, workspaceId, memberId] as const

export const memberLeaveKey = (workspaceId: string, memberId: string) =>
  ['member-leave', workspaceId, memberId] as const

export const workspaceClosuresKey = (workspaceId: string) => ['workspace-closures', workspaceId] as const

/** The weeks of every member; in every workspace when it is not known which one changed. */
export async function invalidateStaffWeeks(workspaceId: string | null) {
  await mutate((key) => Array.isArray(key) && key[0] === STAFF_WEEK && (workspaceId === null || key[1] === workspaceId))
}
