import { PERSIAN_WEEKDAYS_LONG } from '@/core/dates/jalali'

/** Saturday first. */
export const WEEKDAYS = [0, 1, 2, 3, 4, 5, 6]

/** Times of day as "HH:MM"; answers may add seconds. */
export interface DayRange {
  startTime: string
  endTime: string
}

/** One row of hours: an opening range of a weekday, a day off of the workspace, or a member's leave or closed hours. */
export interface WorkingHoursRange extends DayRange {
  id: string
  entityType: 'workspace' | 'user'
  /** The workspace's id, or the member's. */
  entityId: string
  workspaceId: string
  format: 'allow' | 'block'
  period: 'weekly' | 'once'
  /** Weekly rows only: 0 is Saturday, 6 is Friday. */
  dayOfWeek?: number | null
  /** Once rows only; read it with `parseServerDay`. */
  date?: string | null
  /** A closed weekday keeps its rows, switched off. */
  isActive: boolean
  formattedTime?: string
}

/** Works the workspace's opening hours, works hours of their own, or does not work. */
export type StaffDayMode = 'salon' | 'custom' | 'off'

export interface StaffDay {
  dayOfWeek: number
  mode: StaffDayMode
  /** Counts only in mode "custom". */
  ranges: DayRange[]
}

export interface SalonDay {
  dayOfWeek: number
  ranges: DayRange[]
}

export interface StaffWeek {
  /** A weekday without an entry follows the workspace. */
  days: StaffDay[]
  /** A weekday without an entry or without ranges is closed. */
  salon: SalonDay[]
}

/** The hours a member really works on each day of a window. */
export interface TeamHours {
  userId: string
  days: { date: string; ranges: DayRange[] }[]
}

/** An appointment that lies in a member's new leave or closed hours. Read its times with `parseServerDateTime`. */
export interface LeaveConflict {
  appointmentId: string
  customerName: string
  startTime: string
  endTime: string
}

export interface MemberOnceBlockResult {
  workingHours: WorkingHoursRange
  conflicts: LeaveConflict[]
}

/** Empty for a number that is no weekday. */
export function getWeekDayLabel(dayOfWeek: number): string {
  return PERSIAN_WEEKDAYS_LONG[dayOfWeek] ?? ''
}
