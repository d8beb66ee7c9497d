import type { BookingRuleOptions, BookingRules } from '@/features/booking-rules/booking-rules'
import { REFUNDABLE_HOURS_OPTIONS } from '@/features/payments/deposit-settings'
import { defineKind, type Store } from '../platform/store'
import { depositSettingsOf, putDepositSettings } from './deposit-settings'

/** The free-cancellation limit is not among them: it is stored once, with the deposit policy. */
type OwnRules = Omit<BookingRules, 'freeCancelUntilHours'>

/** At most one for a workspace; without one the default rules hold. */
export interface BookingRuleSet {
  workspaceId: string
  rules: OwnRules
  /** When the approval time-out last changed. Requests that waited by then have the whole of it from there on. */
  timeoutSince?: number
}

export const bookingRuleSets = defineKind<BookingRuleSet>('bookingRuleSet', {
  unique: ({ workspaceId }) => workspaceId,
})

const DEFAULT_RULES: OwnRules = {
  onlineAudience: 'all',
  approvalTimeoutMinutes: null,
  minNoticeMinutes: 0,
  horizonDays: 60,
  slotStepMinutes: 15,
  bufferMinutes: 0,
  maxGapMinutes: null,
  dailyOnlineCap: null,
  maxOpenPerCustomer: null,
  noShowThreshold: null,
  noShowAction: null,
  selfCancelEnabled: false,
  selfRescheduleEnabled: false,
  customerNoteMode: 'optional',
  policyNote: null,
}

/** Laid over a workspace's own rules, so that taking the proposal changes nothing that it does not name. */
export const RECOMMENDED_CHANGES = {
  minNoticeMinutes: 120,
  horizonDays: 30,
  approvalTimeoutMinutes: 720,
  maxOpenPerCustomer: 3,
  selfCancelEnabled: true,
  selfRescheduleEnabled: true,
} satisfies Partial<BookingRules>

export const RULE_OPTIONS = {
  approvalTimeoutMinutes: [null, 60, 120, 240, 720, 1440],
  minNoticeMinutes: [0, 30, 60, 120, 180, 360, 720, 1440, 2880, 4320],
  horizonDays: [7, 14, 30, 60, 90],
  slotStepMinutes: [15, 30, 45, 60],
  bufferMinutes: [0, 5, 10, 15, 30],
  maxGapMinutes: [null, 0, 15, 30, 60],
  maxOpenPerCustomer: [null, 1, 2, 3, 5],
  noShowThreshold: [null, 1, 2, 3],
  freeCancelUntilHours: REFUNDABLE_HOURS_OPTIONS,
  dailyOnlineCap: { min: 1, max: 50 },
  policyNoteMax: 300,
} satisfies BookingRuleOptions

export const ruleSetOf = (store: Store, workspaceId: string) =>
  store.findUnique(bookingRuleSets, workspaceId, workspaceId)

export function bookingRulesOf(store: Store, workspaceId: string): BookingRules {
  return {
    ...(ruleSetOf(store, workspaceId)?.rules ?? DEFAULT_RULES),
    freeCancelUntilHours: depositSettingsOf(store, workspaceId).refundableUntilHours,
  }
}

export function changeBookingRules(store: Store, workspaceId: string, changes: Partial<BookingRules>, now?: number) {
  const before = bookingRulesOf(store, workspaceId)
  const { freeCancelUntilHours, ...rules } = { ...before, ...changes }
  const set = ruleSetOf(store, workspaceId)
  const hasSameTimeout = rules.approvalTimeoutMinutes === before.approvalTimeoutMinutes
  const timeoutSince = hasSameTimeout ? set?.timeoutSince : now
  store.put(bookingRuleSets, { ...set, workspaceId, rules, timeoutSince })

  const settings = depositSettingsOf(store, workspaceId)
  if (settings.refundableUntilHours === freeCancelUntilHours) return
  putDepositSettings(store, workspaceId, { ...settings, refundableUntilHours: freeCancelUntilHours })
}
