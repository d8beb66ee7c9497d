import type { BookingApproval } from '@/core/workspace/workspace'

export const BOOKING_AUDIENCES = ['all', 'returning', 'closed'] as const
export type BookingAudience = (typeof BOOKING_AUDIENCES)[number]

export const NO_SHOW_ACTIONS = ['approval', 'deposit', 'block'] as const
export type NoShowAction = (typeof NO_SHOW_ACTIONS)[number]

/** The rules of online booking. Null switches a rule off. */
export interface BookingRules {
  onlineAudience: BookingAudience
  /** A booking that nobody has confirmed is cancelled after this long. */
  approvalTimeoutMinutes: number | null
  minNoticeMinutes: number
  horizonDays: number
  slotStepMinutes: number
  bufferMinutes: number
  /** Start times that would leave a longer empty gap are not offered; 0 packs bookings back to back. */
  maxGapMinutes: number | null
  dailyOnlineCap: number | null
  maxOpenPerCustomer: number | null
  /** No-shows in the last 12 months. Written together with `noShowAction`: both null, or neither. */
  noShowThreshold: number | null
  noShowAction: NoShowAction | null
  selfCancelEnabled: boolean
  selfRescheduleEnabled: boolean
  /** Until when customers may cancel or move a booking themselves, and get a deposit back; 0 is the start. */
  freeCancelUntilHours: number
  customerNoteMode: 'optional' | 'off'
  policyNote: string | null
}

/** The values that the server allows, in the order they are offered. */
export interface BookingRuleOptions {
  approvalTimeoutMinutes: (number | null)[]
  minNoticeMinutes: number[]
  horizonDays: number[]
  slotStepMinutes: number[]
  bufferMinutes: number[]
  maxGapMinutes: (number | null)[]
  maxOpenPerCustomer: (number | null)[]
  noShowThreshold: (number | null)[]
  freeCancelUntilHours: number[]
  dailyOnlineCap: { min: number; max: number }
  /** 0 or absent means `DEFAULT_POLICY_NOTE_MAX`. */
  policyNoteMax?: number
}

export const DEFAULT_POLICY_NOTE_MAX = 300

export type PolicyRowKind = 'audience' | 'approval' | 'notice' | 'cancel' | 'deposit'

/** The rules as the public page shows them to customers. */
export interface PolicyPreview {
  chips: { kind: string; label: string }[]
  rows: { kind: PolicyRowKind; text: string; details: string[] }[]
  ownerNote: string | null
}

export interface BookingRulesView {
  rules: BookingRules
  recommended: BookingRules
  isDefault: boolean
  approval: BookingApproval
  options: BookingRuleOptions
  deposit: { enabled: boolean; summary: string | null }
  policyPreview: string[]
  preview: PolicyPreview | null
}

export type WaitlistStatus = 'waiting' | 'notified' | 'booked' | 'cancelled' | 'expired'

export interface WaitlistEntry {
  id: string
  /** A Jalali day, whose month and day may have one digit. */
  day: string
  /** Minutes after midnight. */
  fromMinute: number
  toMinute: number
  status: WaitlistStatus
  customer: { id: string; name: string } | null
}
