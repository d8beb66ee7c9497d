/*
 * Serves a workspace's online booking rules to its members, lets admins change them, and lets
 * admins set how one staff member can be booked online. Request bodies are partial: what arrives
 * is checked and laid over the stored values, so a client may send a single field. Both rule
 * routes answer with the same full view, built afresh from the store, which also carries the
 * deposit state and a policy preview.
 */
import { z } from 'zod'
import { BOOKING_AUDIENCES, type BookingRulesView, NO_SHOW_ACTIONS } from '@/features/booking-rules/booking-rules'
import type { StaffOnline } from '@/features/booking-rules/booking-rules-api'
import { ok, refuse } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import {
  bookingRulesOf,
  changeBookingRules,
  RECOMMENDED_CHANGES,
  RULE_OPTIONS,
  ruleSetOf,
} from '../records/booking-rules'
import { depositSettingsOf } from '../records/deposit-settings'
import { members } from '../records/members'
import type { Workspace } from '../records/workspaces'
import { depositSummaryOf, linesOf, policyOf } from './policy-preview'

const BOOKING_RULES_COPY = {
  noShowIncomplete: 'تعداد نیامدن و نتیجهٔ آن را با هم مشخص کنید.',
  depositsOff: 'برای این گزینه، اول بیعانه را روشن کنید.',
}

/**
 * Since every field is optional, this checks values one by one; rules that span two fields wait
 * for the PUT handler, which knows the stored half. The policy note is trimmed before its length
 * is measured, so padding does not count, and a blank note becomes null.
 */
const rulesBody = z
  .object({
    onlineAudience: z.enum(BOOKING_AUDIENCES),
    approvalTimeoutMinutes: z.literal(RULE_OPTIONS.approvalTimeoutMinutes),
    minNoticeMinutes: z.literal(RULE_OPTIONS.minNoticeMinutes),
    horizonDays: z.literal(RULE_OPTIONS.horizonDays),
    slotStepMinutes: z.literal(RULE_OPTIONS.slotStepMinutes),
    bufferMinutes: z.literal(RULE_OPTIONS.bufferMinutes),
    maxGapMinutes: z.literal(RULE_OPTIONS.maxGapMinutes),
    dailyOnlineCap: z.int().min(RULE_OPTIONS.dailyOnlineCap.min).max(RULE_OPTIONS.dailyOnlineCap.max).nullable(),
    maxOpenPerCustomer: z.literal(RULE_OPTIONS.maxOpenPerCustomer),
    noShowThreshold: z.literal(RULE_OPTIONS.noShowThreshold),
    noShowAction: z.enum(NO_SHOW_ACTIONS).nullable(),
    selfCancelEnabled: z.boolean(),
    selfRescheduleEnabled: z.boolean(),
    freeCancelUntilHours: z.literal(RULE_OPTIONS.freeCancelUntilHours),
    customerNoteMode: z.enum(['optional', 'off']),
    policyNote: z
      .string()
      .trim()
      .max(RULE_OPTIONS.policyNoteMax)
      .transform((note) => note || null)
      .nullable(),
  })
  .partial()

const staffOnlineBody = z
  .object({ onlineBookable: z.boolean(), onlineAudience: z.enum(['all', 'returning']) })
  .partial()

/**
 * The recommended set lies over the workspace's current rules, so settings without a
 * recommendation keep their present value. isDefault tells whether a rule set is stored, not
 * whether its values differ from the defaults.
 */
function viewOf(store: Store, workspace: Stored<Workspace>): BookingRulesView {
  const { id, bookingApproval } = workspace
  const rules = bookingRulesOf(store, id)
  const deposit = depositSettingsOf(store, id)
  const preview = policyOf(store, workspace)
  return {
    rules,
    recommended: { ...rules, ...RECOMMENDED_CHANGES },
    isDefault: !ruleSetOf(store, id),
    approval: bookingApproval,
    options: RULE_OPTIONS,
    deposit: { enabled: deposit.enabled, summary: depositSummaryOf(deposit) },
    policyPreview: linesOf(preview),
    preview,
  }
}

export const bookingRulesArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/booking-rules', { need: 'member' }, ({ store, workspace }) =>
      ok(viewOf(store, workspace)),
    ),

    route(
      'PUT /workspace/:workspaceId/booking-rules',
      { need: 'admin', body: rulesBody },
      ({ store, now, workspace, body }) => {
        const before = bookingRulesOf(store, workspace.id)
        // The pair is judged as it will stand after the change. With both stored as null, a body
        // holding only a threshold is refused; with both set, changing one alone passes.
        const { noShowThreshold, noShowAction } = { ...before, ...body }
        if ((noShowThreshold === null) !== (noShowAction === null)) {
          refuse(422, 'NO_SHOW_RULE_INCOMPLETE', BOOKING_RULES_COPY.noShowIncomplete)
        }
        // A choice made while deposits were on may stay; it only cannot be made anew.
        const turnsToDeposit = noShowAction === 'deposit' && before.noShowAction !== 'deposit'
        if (turnsToDeposit && !depositSettingsOf(store, workspace.id).enabled) {
          refuse(422, 'DEPOSITS_NOT_ENABLED', BOOKING_RULES_COPY.depositsOff)
        }
        // Both refusals come before this write, so a refused request changes nothing. The view is
        // read afterwards and shows the new rules.
        changeBookingRules(store, workspace.id, body, now)
        return ok(viewOf(store, workspace))
      },
    ),

    route(
      'PUT /workspace/:workspaceId/staff/:id/online-booking',
      { need: 'admin', record: members, body: staffOnlineBody },
      ({ store, record, body }) => {
        // The body is laid over the whole member record, but only the two online booking fields go
        // back.
        const { onlineBookable, onlineAudience } = store.put(members, { ...record, ...body })
        return ok({ onlineBookable, onlineAudience } satisfies StaffOnline)
      },
    ),
  ],
}
