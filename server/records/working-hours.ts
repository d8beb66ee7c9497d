import { defineKind } from '../platform/store'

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

export const workingHours = defineKind<WorkingHoursRow>('workingHours')
