/*
 * Shows the owner a receipt's photo beside the deposit asked for, and confirms it at that full
 * amount. ProofGate loads the case and ReviewForm adds a single piece of input, the tick that the
 * money was seen. useProofDecision makes `verify` callable only once the tick is set and the
 * amount is allowed. Turning the receipt down happens on a page of its own.
 */
import { type SubmitEvent, useId, useState } from 'react'
import { useRouter } from '@/core/router'
import { depositRejectPath } from '@/features/orders/order-paths'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { Checkbox } from '@/kit/forms/checkbox'
import { FieldError } from '@/kit/forms/field'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { PageHeader } from '@/shell/base/page-header'
import { DEPOSIT_ERROR_MESSAGES } from '../deposit-errors'
import { formatToman } from '../deposit-labels'
import { formatDepositDateTime } from '../deposit-times'
import { ProofGate } from './proof-gate'
import { ReceiptImage } from './receipt-image'
import { REVIEW_COPY as COPY, REJECT_COPY } from './review-copy'
import { DecisionNotice } from './review-notices'
import { type ProofCase, useProofDecision } from './use-proof-decision'

export function DepositReviewPage() {
  return <ProofGate>{(proofCase) => <ReviewForm {...proofCase} />}</ProofGate>
}

/**
 * A receipt that is already decided still shows its photo and amount; the tick and the buttons go,
 * and DecisionNotice says why.
 */
function ReviewForm(proofCase: ProofCase) {
  const { workspaceId, orderId, depositId, proof, customerName, required } = proofCase
  const router = useRouter()
  // Ties the checkbox to its label and its hint.
  const seenId = useId()
  // The tick is never sent to the server; it only unlocks `verify`. The key set by ProofGate
  // resets it for another receipt.
  const [seen, setSeen] = useState(false)
  // In this mode the amount is always `required`, so acceptShortfall is never sent. With 200,000
  // required and 150,000 remaining on the invoice, `over` is true and `verify` stays null even
  // when ticked; with no invoice nothing is over. The tick does not make the page dirty, unlike
  // text typed on the reject page.
  const { reviewable, over, verify, busy, failure } = useProofDecision(proofCase, { mode: 'review', seen })

  function submit(event: SubmitEvent) {
    event.preventDefault()
    // `verify` is null until the tick is set, and the optional call then makes submitting do
    // nothing.
    void verify?.()
  }

  return (
    <form noValidate onSubmit={submit}>
      <div className="flex flex-col gap-4">
        <PageHeader
          title={COPY.title}
          description={[customerName, formatDepositDateTime(proof.createdAt)].filter(Boolean).join(' · ')}
        />
        <ReceiptImage workspaceId={workspaceId} depositId={depositId} proofId={proof.id} />
        <ListGroup>
          <ListRow
            title={COPY.amount}
            trailing={<span className="text-headline text-ink">{formatToman(required)}</span>}
          />
          {reviewable && (
            <li className="flex items-start gap-3 py-3">
              <Checkbox
                id={seenId}
                aria-describedby={`${seenId}-hint`}
                className="mt-1"
                checked={seen}
                disabled={busy}
                onCheckedChange={setSeen}
              />
              <div className="flex flex-1 flex-col">
                <label htmlFor={seenId} className="cursor-pointer font-medium text-body">
                  {COPY.seen}
                </label>
                <p id={`${seenId}-hint`} className="text-caption text-ink-2">
                  {COPY.seenHint}
                </p>
              </div>
            </li>
          )}
        </ListGroup>
        {reviewable && over && <FieldError>{DEPOSIT_ERROR_MESSAGES.OVERPAY_REJECTED}</FieldError>}
        <DecisionNotice failure={failure} reviewable={reviewable} />
      </div>
      {reviewable && (
        <StickyFormActions>
          <Button
            type="button"
            variant="outline"
            disabled={busy}
            onClick={() => router.push(depositRejectPath(orderId))}
          >
            {REJECT_COPY.title}
          </Button>
          <Button type="submit" busy={busy} disabled={!verify}>
            {COPY.verify}
          </Button>
        </StickyFormActions>
      )}
    </form>
  )
}
