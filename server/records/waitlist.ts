import type { WaitlistStatus } from '@/features/booking-rules/booking-rules'
import { defineKind } from '../platform/store'

/** A customer who waits for a free time on a full day. */
export interface WaitlistEntry {
  workspaceId: string
  customerId: string
  /** A Jalali day, "1405-08-18". */
  day: string
  /** Minutes after midnight; 0 to 1440 is any time. */
  fromMinute: number
  toMinute: number
  /** As it was stored; `waitingStatusOf` says what it has become. Waiting is "expired" once the day is over. */
  status: Exclude<WaitlistStatus, 'expired'>
}

export const waitlistEntries = defineKind<WaitlistEntry>('waitlistEntry')
