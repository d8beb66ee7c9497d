/*
 * Lets the owner turn down a deposit receipt, or accept it for the different sum that really
 * arrived. ProofGate supplies the case, and RejectForm holds the reason, amount and note as raw
 * input. On each render useProofDecision turns them into flags for the hints and errors and into
 * two callbacks, each null while its decision may not be sent. Submitting the form rejects; a
 * separate button accepts.
 */
import { type SubmitEvent, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldDescription, FieldGroup } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { PriceInput } from '@/kit/forms/price-input'
import { Textarea } from '@/kit/forms/textarea'
import { PageHeader } from '@/shell/base/page-header'
import { OWNER_REJECT_REASONS, type OwnerRejectReason } from '../deposit'
import { ProofGate } from './proof-gate'
import { REJECT_COPY as COPY, REASON_TILE_LABELS } from './review-copy'
import { DecisionNotice } from './review-notices'
import { type ProofCase, useProofDecision } from './use-proof-decision'

export function DepositRejectPage() {
  return <ProofGate>{(proofCase) => <RejectForm {...proofCase} />}</ProofGate>
}

/**
 * ProofGate keys the form by workspace, deposit and receipt, so the state below starts empty for
 * another receipt and a reason or note cannot carry over to it.
 */
function RejectForm(proofCase: ProofCase) {
  const [reason, setReason] = useState<OwnerRejectReason | null>(null)
  // Kept as text and turned into a number by decisionState; an empty field becomes 0 there, which
  // does not count as an amount.
  const [received, setReceived] = useState('')
  const [note, setNote] = useState('')
  // With 200,000 required, a received 150,000 allows both decisions, and accepting it sends
  // acceptShortfall. Exactly 200,000 sets `same` and allows neither. 250,000 against a remaining
  // 240,000 sets `over`, which leaves only the rejection.
  const decision = useProofDecision(proofCase, { mode: 'reject', reason, received, note })
  const { reviewable, busy, running, verify, reject, noteLimit } = decision
  // The reason is asked for first, then the amount if that reason needs one. A missing note under
  // 'other' gives no hint here: the field's help text tells of it, and the null `reject` keeps the
  // button disabled.
  const hint = reason ? decision.lacksAmount && COPY.receivedMissing : COPY.reasonMissing

  function submit(event: SubmitEvent) {
    event.preventDefault()
    // The promise is not awaited, since the outcome shows through `failure` or the move to the
    // order page.
    void reject?.()
  }

  return (
    <>
      <form noValidate onSubmit={submit}>
        <FieldGroup>
          <PageHeader title={COPY.title} description={COPY.description} />
          {reviewable && (
            <>
              <ChoiceGroup
                aria-label={COPY.reason}
                value={reason}
                disabled={busy}
                onValueChange={(chosen) => {
                  // The amount and note stay when the reason changes. decisionState ignores the
                  // amount under another reason, so it reaches neither the note nor a verify body.
                  setReason(chosen)
                  decision.clearFailure()
                }}
              >
                {OWNER_REJECT_REASONS.map((value) => (
                  <ChoiceTile key={value} value={value} label={REASON_TILE_LABELS[value]} />
                ))}
              </ChoiceGroup>
              {reason === 'wrong_amount' && (
                <Field>
                  <PriceInput
                    label={COPY.received}
                    value={received}
                    error={decision.same ? COPY.same : null}
                    disabled={busy}
                    onChange={setReceived}
                    // The amount leads to either decision, and Enter would take the one that texts the customer a no.
                    onKeyDown={(event) => event.key === 'Enter' && event.preventDefault()}
                  />
                  {decision.over && <FieldDescription className="text-warning">{COPY.over}</FieldDescription>}
                  {verify && (
                    <Button
                      type="button"
                      variant="link"
                      className="min-h-11 self-start"
                      busy={running === 'verify'}
                      disabled={busy}
                      onClick={verify}
                    >
                      {COPY.accept}
                    </Button>
                  )}
                </Field>
              )}
              <LabelledField
                label={COPY.note}
                error={note.trim().length > noteLimit && COPY.noteLong(noteLimit)}
                help={reason === 'other' ? COPY.noteRequired : COPY.noteOptional}
              >
                {(link) => (
                  <Textarea
                    {...link}
                    rows={3}
                    dir={note ? 'auto' : undefined}
                    maxLength={noteLimit}
                    required={reason === 'other'}
                    value={note}
                    disabled={busy}
                    onChange={(event) => setNote(event.target.value)}
                  />
                )}
              </LabelledField>
            </>
          )}
          <DecisionNotice failure={decision.failure} reviewable={reviewable} />
        </FieldGroup>
        {reviewable && (
          <StickyFormActions>
            {hint && <p className="text-caption text-ink-2">{hint}</p>}
            <Button type="submit" variant="destructive" busy={running === 'reject'} disabled={busy || !reject}>
              {COPY.title}
            </Button>
          </StickyFormActions>
        )}
      </form>
      {decision.sheet}
    </>
  )
}
