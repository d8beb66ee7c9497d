/*
 * Serves the creation of a business, its reading, and the settings that its owner or admins
 * change. Creation stores the workspace with what it needs from the start: an owner, a cash method
 * and a trial. The later routes have the role checked by their `need` option and spread the change
 * over the stored record, so other fields survive. chosenType keeps type and label in step on
 * creation and on change, and answerOf gives the stored record its wire form.
 */
import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import type { Workspace as WorkspaceAnswer } from '@/core/workspace/workspace'
import { BUSINESS_TYPE_OPTIONS } from '@/features/onboarding/business-types'
import { ONBOARDING_MODES } from '@/features/onboarding/onboarding-status'
import {
  BUSINESS_TYPE_LABEL_MAX,
  tidySpaces,
  WORKSPACE_NAME_MAX,
  WORKSPACE_RULES_COPY,
} from '@/features/onboarding/workspace-rules'
import { startTrial } from '../books/subscription-terms'
import { ok, refuse } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { members, NEW_MEMBER } from '../records/members'
import { CASH_METHOD, paymentMethods } from '../records/payment-methods'
import { services } from '../records/services'
import { BOOKING_APPROVALS, NEW_WORKSPACE, type Workspace, workspaces } from '../records/workspaces'

/**
 * The refusal text below spells out this number, so the two have to change together.
 */
const OWNED_WORKSPACES_MAX = 3

const WORKSPACES_COPY = {
  limitReached: 'بیشتر از ۳ مجموعه نمی‌شود ساخت.',
}

/**
 * The spaces are tidied before any limit chained after it is checked. A name of nothing but spaces
 * is therefore empty and refused as missing.
 */
const tidyText = () => z.string().overwrite(tidySpaces)

const typeBody = z.object({
  businessType: z.enum(BUSINESS_TYPE_OPTIONS.map(({ key }) => key)),
  businessTypeLabel: tidyText().max(BUSINESS_TYPE_LABEL_MAX, WORKSPACE_RULES_COPY.labelTooLong).nullish(),
})

/**
 * The type may wait until later, but the name may not, as it is added after partial().
 */
const createBody = typeBody.partial().extend({
  name: tidyText().min(1, WORKSPACE_RULES_COPY.nameMissing).max(WORKSPACE_NAME_MAX, WORKSPACE_RULES_COPY.nameTooLong),
})

/**
 * An absent field leaves the stored value alone, while null overwrites it.
 */
const onboardingBody = z
  .object({ mode: z.enum(ONBOARDING_MODES).nullable(), sessionId: z.string().max(200).nullable() })
  .partial()

/**
 * A label is kept for the type "other" alone: "nail" with a label stores null, and so does "other"
 * with an empty one. An absent type becomes null as well.
 */
function chosenType({ businessType, businessTypeLabel }: Partial<z.output<typeof typeBody>>) {
  return {
    businessType: businessType ?? null,
    businessTypeLabel: (businessType === 'other' && businessTypeLabel) || null,
  }
}

type WireStamps = { completedAt: string | null; createdAt: string; updatedAt: string }

/**
 * Whatever is not a stamp is passed on as it is, so a field added to the stored workspace also
 * goes out to clients.
 */
function answerOf({
  createdAt,
  updatedAt,
  completedAt,
  ...workspace
}: Stored<Workspace>): WorkspaceAnswer & WireStamps {
  return {
    ...workspace,
    completedAt: completedAt === null ? null : instantToWire(completedAt),
    createdAt: instantToWire(createdAt),
    updatedAt: instantToWire(updatedAt),
  }
}

export const workspacesArea: Area = {
  routes: [
    route(
      'POST /workspace/workspaces',
      { need: 'account', keyed: true, body: createBody },
      ({ store, now, account, body }) => {
        // Counts the businesses that the account owns, not those where it has another role. With
        // two the third is let through; with three the next is refused before anything is written.
        if (store.list(members, { accountId: account.id, role: 'owner' }).length >= OWNED_WORKSPACES_MAX) {
          refuse(409, 'WORKSPACE_LIMIT_REACHED', WORKSPACES_COPY.limitReached)
        }
        // The workspace goes first because the member, the payment method and the trial need its
        // id.
        const workspace = store.put(workspaces, { ...NEW_WORKSPACE, name: body.name, ...chosenType(body) })
        store.put(members, { ...NEW_MEMBER, workspaceId: workspace.id, accountId: account.id, role: 'owner' })
        store.put(paymentMethods, { ...CASH_METHOD, workspaceId: workspace.id })
        startTrial(store, workspace.id, now)
        return ok({ workspace: answerOf(workspace) })
      },
    ),

    route('GET /workspace/workspaces/:workspaceId', { need: 'member' }, ({ workspace }) =>
      ok({ workspace: answerOf(workspace) }),
    ),

    route('GET /workspace/:workspaceId/summary', { need: 'member' }, ({ store, workspace }) => {
      // Shared by the four counts, so that none reaches into another business.
      const own = { workspaceId: workspace.id }
      return ok({
        workspace: answerOf(workspace),
        counts: {
          members: store.list(members, own).length,
          services: store.list(services, own).length,
          customers: store.list(customers, own).length,
          pendingAppointments: store.list(appointments, { ...own, status: 'pending' }).length,
        },
      })
    }),

    route(
      'PUT /workspace/workspaces/:workspaceId/business-type',
      { need: 'owner', body: typeBody },
      ({ store, workspace, body }) => {
        // Both fields are written together, so moving away from "other" also clears the old label.
        // The answer is the pair as stored, not as sent.
        const type = chosenType(body)
        store.put(workspaces, { ...workspace, ...type })
        return ok(type)
      },
    ),

    route(
      'PUT /workspace/workspaces/:workspaceId/booking-approval',
      { need: 'admin', body: z.object({ bookingApproval: z.enum(BOOKING_APPROVALS) }) },
      ({ store, workspace, body }) => {
        // The body holds just the approval mode, as the schema drops other keys, so spreading it
        // cannot change anything else.
        store.put(workspaces, { ...workspace, ...body })
        return ok(body)
      },
    ),

    route(
      'PATCH /workspace/workspaces/:workspaceId/onboarding',
      { need: 'owner', body: onboardingBody },
      ({ store, workspace, body }) => {
        // Merged one level deeper than the workspace: a body with only a sessionId keeps the mode,
        // where a plain spread would lose it.
        const saved = store.put(workspaces, { ...workspace, onboarding: { ...workspace.onboarding, ...body } })
        return ok({ workspace: answerOf(saved) })
      },
    ),

    route('POST /workspace/:workspaceId/agent/onboarding/manual', { need: 'owner' }, ({ store, workspace }) => {
      // Changes the mode and keeps the rest of the onboarding, such as the session.
      const { onboarding } = store.put(workspaces, {
        ...workspace,
        onboarding: { ...workspace.onboarding, mode: 'manual' },
      })
      return ok({ onboarding })
    }),
  ],
}
