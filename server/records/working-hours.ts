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

const outside = (ranges: DayRange[]) => buildInverseAllowRanges(ranges.map(withMidnight))

const leftBy = (closed: DayRange[]) =>
  outside(closed).map(({ startTime, endTime }) => ({
    startTime,
    endTime: endTime === '24:00' ? WHOLE_DAY_END : endTime,
  }))

const blocksOf = (store: Store, entityId: string, date: string) =>
  store.list(workingHours, { entityId, format: 'block', date, isActive: true })

/** The opening hours of a Jalali day, less days off. */
export function openRangesOn(store: Store, workspaceId: string, date: string): DayRange[] {
  const weekly = openingRangesOf(store, workspaceId, getWeekDayFromJalaliDate(date))
  return leftBy([...outside(weekly), ...blocksOf(store, workspaceId, date)])
}

/** When a member can be booked on a Jalali day: what is open, narrowed by her week, less her leave. */
export function workingRangesOf(store: Store, member: Stored<Member>, date: string): DayRange[] {
  const { mode, ranges } = staffDayOf(store, member, getWeekDayFromJalaliDate(date))
  if (mode === 'off') return []
  return leftBy([
    ...outside(openRangesOn(store, member.workspaceId, date)),
    ...(mode === 'custom' ? outside(ranges) : []),
    ...blocksOf(store, member.id, date),
  ])
}

/** An end at 23:59 written as the 24:00 that it stands for. */
export function withMidnight({ startTime, endTime }: DayRange): DayRange {
  return { startTime, endTime: minutesToTime(rangeMinutes(endTime, true)) }
}
