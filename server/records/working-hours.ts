import { minutesToTime } from '@/core/dates/time-of-day'
import { buildInverseAllowRanges, getWeekDayFromJalaliDate } from '@/features/working-hours/availability'
import { WHOLE_DAY_END } from '@/features/working-hours/closures'
import { rangeMinutes, sortRanges } from '@/features/working-hours/day-ranges'
import type { DayRange, StaffDay } from '@/features/working-hours/working-hours'
import { defineKind, type Store, type Stored } from '../platform/store'
import type { Member } from './members'

/** Opening ranges are "workspace, allow, weekly"; days off and leave are "block, once". */
export interface WorkingHoursRow {
  workspaceId: string
  entityType: 'workspace' | 'user'
  /** The workspace's id, or the member's. */
  entityId: string
  format: 'allow' | 'block'
  period: 'weekly' | 'once'
  /** Weekly rows only; 0 is Saturday. */
  dayOfWeek: number | null
  /** Once rows only; a Jalali day. */
  date: string | null
  /** "09:00". A whole day is 00:00 to 23:59. */
  startTime: string
  endTime: string
  /** A closed weekday keeps its rows, switched off. */
  isActive: boolean
}

export const workingHours = defineKind<WorkingHoursRow>('workingHours', {
  missing: ['WORKING_HOURS_NOT_FOUND', 'این ساعت کاری پیدا نشد.'],
})

/** How a member works on one weekday. A weekday without a record follows the opening hours. */
export interface MemberDay extends StaffDay {
  workspaceId: string
  userId: string
}

export const memberDays = defineKind<MemberDay>('memberDay', {
  unique: ({ userId, dayOfWeek }) => `${userId}/${dayOfWeek}`,
})

/** Empty on a closed weekday. */
export function openingRangesOf(store: Store, workspaceId: string, dayOfWeek: number): DayRange[] {
  const rows = store.list(workingHours, {
    workspaceId,
    entityId: workspaceId,
    format: 'allow',
    dayOfWeek,
    isActive: true,
  })
  return sortRanges(rows).map(({ startTime, endTime }) => ({ startTime, endTime }))
}

export function staffDayOf(store: Store, member: Stored<Member>, dayOfWeek: number): StaffDay {
  const { mode = 'salon', ranges = [] } =
    store.findUnique(memberDays, `${member.id}/${dayOfWeek}`, member.workspaceId) ?? {}
  return { dayOfWeek, mode, ranges }
}

/** When a member can be booked on a Jalali day: the opening hours, narrowed by her week, less days off and leave. */
export function workingRangesOf(store: Store, member: Stored<Member>, date: string): DayRange[] {
  const { workspaceId } = member
  const dayOfWeek = getWeekDayFromJalaliDate(date)
  const { mode, ranges } = staffDayOf(store, member, dayOfWeek)
  if (mode === 'off') return []

  const outside = (open: DayRange[]) => buildInverseAllowRanges(open.map(withMidnight))
  const blocks = store
    .list(workingHours, { workspaceId, format: 'block', date, isActive: true })
    .filter(({ entityId }) => entityId === workspaceId || entityId === member.id)
  const closed = [
    ...outside(openingRangesOf(store, workspaceId, dayOfWeek)),
    ...(mode === 'custom' ? outside(ranges) : []),
    ...blocks,
  ]
  return outside(closed).map(({ startTime, endTime }) => ({
    startTime,
    endTime: endTime === '24:00' ? WHOLE_DAY_END : endTime,
  }))
}

/** An end at 23:59 written as the 24:00 that it stands for. */
export function withMidnight({ startTime, endTime }: DayRange): DayRange {
  return { startTime, endTime: minutesToTime(rangeMinutes(endTime, true)) }
}
