/*
 * Serves the owner's side of deposits: the settings, the receipt image, and the three decisions to
 * verify, reject or refund. Route schemas check the input, the imported books functions make the
 * change, and the answer is built from the store afterwards. The image and the decisions pass
 * through ownersAct, which is narrower than the membership their routes ask for. Apart from the
 * requests, settleDue expires deposits under a system act.
 */
import { z } from 'zod'
import { OWNER_REJECT_REASONS } from '@/features/payments/deposit'
import {
  DEPOSIT_NOTE_MAX,
  type DepositSettingsAnswer,
  PAYMENT_WINDOW_OPTIONS,
  REFUNDABLE_HOURS_OPTIONS,
} from '@/features/payments/deposit-settings'
import { actOf, systemAct } from '../books/act'
import { watchTexts } from '../books/customer-texts'
import { expireDeposits, rejectProof, verifyProof } from '../books/deposit-review'
import { saveDepositSettings } from '../books/deposit-settings'
import { refundDeposit, refuseDeposit } from '../books/deposits'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { DAY } from '../platform/clock'
import { moneyField } from '../platform/input'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Store } from '../platform/store'
import { depositSettingsOf } from '../records/deposit-settings'
import { deposits, proofBlobKey } from '../records/deposits'
import { depositCardOf } from '../records/payment-methods'
import { sendReceiptCommand } from './customer-commands'
import { depositAnswer } from './money-answers'

const DEPOSITS_COPY = { noteMissing: 'دلیل رد رسید را برای مشتری بنویسید.' }

/** A receipt shows somebody's bank details, so it is not served for ever. */
const PROOF_KEPT_FOR = 183 * DAY

/**
 * No field may be left out, so a save carries the whole settings and not a patch. The note may be
 * null but must be present. The window and the hours have to be one of the offered options; a
 * number between two options is refused.
 */
const settingsBody = z.object({
  enabled: z.boolean(),
  appliesTo: z.enum(['all', 'new_customers']),
  amountType: z.enum(['fixed', 'percent']),
  amountValue: moneyField,
  minAmount: moneyField,
  paymentWindowMinutes: z.literal(PAYMENT_WINDOW_OPTIONS),
  refundableUntilHours: z.literal(REFUNDABLE_HOURS_OPTIONS),
  lateCancelOutcome: z.enum(['forfeit', 'refund']),
  noteForCustomer: z.string().nullable(),
})

const verifyBody = z.object({ proofId: z.string(), amount: moneyField.min(1), acceptShortfall: z.boolean().optional() })

/**
 * The note is trimmed before the refine sees it, so "   " becomes an empty string and is refused
 * when the reason is "other". With another reason the note may be missing or empty.
 */
const rejectBody = z
  .object({
    proofId: z.string(),
    reason: z.enum(OWNER_REJECT_REASONS),
    note: z.string().trim().max(DEPOSIT_NOTE_MAX).optional(),
  })
  .refine(({ reason, note }) => reason !== 'other' || note, DEPOSITS_COPY.noteMissing)

/**
 * The default lets a refund come without a body. Forgiving is either true or not mentioned: an
 * explicit false is refused.
 */
const refundBody = z.object({ forgive: z.literal(true).optional() }).default({})

function settingsAnswer(store: Store, workspaceId: string): DepositSettingsAnswer {
  // One lookup fills both eligibility flags, so a workspace is eligible exactly when it has a
  // deposit card.
  const hasCard = depositCardOf(store, workspaceId) !== undefined
  return {
    settings: depositSettingsOf(store, workspaceId),
    eligibility: { ok: hasCard, hasCustomerVisibleCard: hasCard },
  }
}

/** Only the owner in person sees her bank account: not an admin, and not the support team signed in as her. */
function ownersAct(context: WorkspaceContext) {
  // Both conditions must hold, and they are tested before the act exists. A handler that takes its
  // act from here therefore cannot reach the books for anybody else.
  if (context.member.role !== 'owner' || context.session.supportUntil !== null) refuseDeposit(403, 'DEPOSIT_OWNER_ONLY')
  return actOf(context)
}

/**
 * Shared by the three decision routes. "member" is only the outer gate; each handler narrows it to
 * the owner through ownersAct, so a new decision route has to call that too.
 */
const DECISION = { need: 'member', keyed: true, record: deposits } as const

export const depositsArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/deposit-settings', { need: 'member' }, ({ store, workspace }) =>
      ok(settingsAnswer(store, workspace.id)),
    ),

    route(
      'PUT /workspace/:workspaceId/deposit-settings',
      { need: 'admin', body: settingsBody },
      ({ store, now, workspace, body }) => {
        // Saved first and then read again, so the answer shows what the store now holds.
        saveDepositSettings(store, workspace.id, body, now)
        return ok(settingsAnswer(store, workspace.id))
      },
    ),

    route(
      'GET /workspace/:workspaceId/deposits/:id/proofs/:proofId/content',
      { need: 'member', record: deposits },
      (context) => {
        // Asked before the proof is looked up, so anybody but the owner gets the 403 whether or
        // not the proof exists.
        const { store, now } = ownersAct(context)
        // Searched only among the proofs of this deposit: a proof id that belongs to another
        // deposit ends in the 404.
        const proof = context.record.proofs.find(({ id }) => id === context.params.proofId)
        if (!proof) refuse(404, 'PROOF_NOT_FOUND', PLATFORM_COPY.notFound)
        // At exactly 183 days the receipt is already too old. The age is tested first, so an old
        // proof gives false without a blob lookup, and a blob that is gone leads to the same 409.
        const image = now - proof.createdAt < PROOF_KEPT_FOR && store.getBlob(proofBlobKey(proof.hash))
        if (!image) refuseDeposit(409, 'PROOF_FILE_PURGED')
        return { status: 200, headers: { 'Content-Type': image.type }, body: image.bytes }
      },
    ),

    route('POST /workspace/:workspaceId/deposits/:id/verify', { ...DECISION, body: verifyBody }, (context) =>
      ok({ deposit: depositAnswer(context.store, verifyProof(ownersAct(context), context.record, context.body)) }),
    ),

    route('POST /workspace/:workspaceId/deposits/:id/reject-proof', { ...DECISION, body: rejectBody }, (context) => {
      const { store, record, body } = context
      // The watch has to start before the proof is rejected and is asked after it, so that a text
      // caused by the rejection falls between the two.
      const isTexted = watchTexts(store, record.orderId)
      const deposit = depositAnswer(store, rejectProof(ownersAct(context), record, body))
      return ok({ deposit, customerTexted: isTexted() })
    }),

    route('POST /workspace/:workspaceId/deposits/:id/refund', { ...DECISION, body: refundBody }, (context) =>
      ok({ deposit: depositAnswer(context.store, refundDeposit(ownersAct(context), context.record, context.body)) }),
    ),
  ],
  commands: [sendReceiptCommand],
  settleDue: (store, workspaceId, now) => expireDeposits(systemAct(store, now), workspaceId),
}
