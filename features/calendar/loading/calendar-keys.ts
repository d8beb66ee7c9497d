/*
 * Builds the cache keys for the calendar's appointment, hours and block reads, and registers with
 * computedFrom which changes each family of keys depends on. That registration runs as a side
 * effect when the module is first imported.
 */
import { computedFrom } from '@/core/follow-changes'
import { NAMED_VISITS } from '@/features/orders/visit-sources'

// The names given here must equal the first element of the keys built below, or a change would not
// be matched to them.
computedFrom(NAMED_VISITS, 'calendar-week-appointments', 'visits-around')
computedFrom(['working-hours'], 'calendar-week-hours', 'calendar-week-blocks', 'team-hours')

export const weekAppointmentsKey = (workspaceId: string, weekStart: string) =>
  ['calendar-week-appointments', workspaceId, weekStart] as const

export const visitsAroundKey = (workspaceId: string, day: string) => ['visits-around', workspaceId, day] as const

export const weekHoursKey = (workspaceId: string) => ['calendar-week-hours', workspaceId] as const

export const weekBlocksKey = (workspaceId: string, memberId: string, weekStart: string) =>
  ['calendar-week-blocks', workspaceId, memberId, weekStart] as const

/** `from` is a Gregorian day. */
export const teamHoursKey = (workspaceId: string, from: string) => ['team-hours', workspaceId, from] as const
