import { useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { useRouter } from '@/core/router'
import { depositReviewPath, orderPath } from '@/features/orders/order-paths'
import { toast } from '@/kit/feedback/toast'
import { useFormPage } from '@/shell/base/use-form-page'
import type { DepositProof } from '../deposit'
import { DEPOSIT_FALLBACK_MESSAGE, depositCodeMessage, depositErrorCode } from '../deposit-errors'
import { depositsApi } from '../deposits-api'
import { type DecisionFacts, type DecisionInput, decisionState } from './decision-state'
import { REJECT_COPY } from './review-copy'

export interface ProofCase extends Pick<DecisionFacts, 'required' | 'remaining'> {
  workspaceId: string
  orderId: string
  depositId: string
  proof: DepositProof
  customerName: string
  /** Reads the order again. */
  reload: () => Promise<void>
}

type Action = 'verify' | 'reject'

/** Somebody else, or the clock, has decided first. */
const STALE_CODES: unknown[] = ['PROOF_NOT_PENDING', 'INVALID_STATUS_TRANSITION', 'DEPOSIT_NOT_FOUND']

/** The owner's decision on one receipt; once it is stored, the order opens. */
export function useProofDecision(proofCase: ProofCase, input: DecisionInput) {
  const { workspaceId, orderId, depositId, proof, required, remaining } = proofCase
  const router = useRouter()
  const [isStale, setStale] = useState(false)
  const [lastAction, setLastAction] = useState<Action>()
  // A second decision is refused by the server, and told.
  const intents = { verify: useIntent({ ofMany: true }), reject: useIntent({ ofMany: true }) }

  const reviewable = proof.status === 'pending_review' && !isStale
  const { busy, failure, setFailure, save, sheet } = useFormPage({
    isDirty: reviewable && input.mode === 'reject' && Boolean(input.note.trim() || input.received),
    exit: () => router.replace(depositReviewPath(orderId)),
    onSaved: () => router.replace(orderPath(orderId)),
    failureText: (error) => depositCodeMessage(error) ?? DEPOSIT_FALLBACK_MESSAGE,
    onFailure(error) {
      if (!STALE_CODES.includes(depositErrorCode(error))) return
      setStale(true)
      void proofCase.reload()
    },
  })

  /** Null while there is no body to send. */
  function action<Body>(name: Action, body: Body | null, request: DecisionRequest<Body>) {
    if (!body) return null
    return () =>
      save(async () => {
        setLastAction(name)
        const { customerTexted } = await intents[name].send(body, (idempotencyKey) =>
          request(workspaceId, depositId, body, { idempotencyKey }),
        )
        // The page has said that she is told why, and her time to send another receipt is running.
        if (customerTexted === false) toast.warning(REJECT_COPY.notTexted, { description: REJECT_COPY.notTextedHint })
      })
  }

  const state = decisionState({ proofId: proof.id, reviewable, required, remaining }, input)
  return {
    ...state,
    reviewable,
    verify: action('verify', state.verify, depositsApi.verify),
    reject: action('reject', state.reject, depositsApi.rejectProof),
    busy,
    running: busy ? lastAction : undefined,
    failure,
    sheet,
    clearFailure: () => setFailure(null),
  }
}

type DecisionRequest<Body> = (
  workspaceId: string,
  depositId: string,
  body: Body,
  options: { idempotencyKey: string },
) => Promise<{ customerTexted?: unknown }>
