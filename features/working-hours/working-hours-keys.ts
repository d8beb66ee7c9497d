/*
 * Builds the cache keys for hours data. Each key opens with a name that is also passed to
 * computedFrom, so rename both together.
 */
import { computedFrom } from '@/core/follow-changes'

computedFrom(['working-hours'], 'staff-weekly-hours', 'member-leave', 'workspace-closures')

export const staffWeekKey = (workspaceId: string, memberId: string) =>
  ['staff-weekly-hours', workspaceId, memberId] as const

export const memberLeaveKey = (workspaceId: string, memberId: string) =>
  ['member-leave', workspaceId, memberId] as const

export const workspaceClosuresKey = (workspaceId: string) => ['workspace-closures', workspaceId] as const
