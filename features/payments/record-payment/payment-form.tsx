/*
 * Lets a user record a payment on an invoice or request one through the gateway. The form holds
 * the chosen method, the amount and two optional details, and hands them to a payment recorder
 * that lives as long as the form does. useFormPage wraps the saving and supplies the busy state,
 * the failure and the way out. The invoice is read again when the user returns to the page, or
 * when the server's refusal suggests that it has changed.
 */
import { type SubmitEvent, useId, useState } from 'react'
import { errorCodeOf } from '@/core/errors/app-error'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useRefreshOnReturn } from '@/core/use-changes'
import { clearPendingPayment } from '@/features/billing/pending-payment'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { toast } from '@/kit/feedback/toast'
import { Amount } from '@/kit/format/amount'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldDescription, FieldTitle } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import { PriceInputField } from '@/kit/forms/price-input'
import { Textarea } from '@/kit/forms/textarea'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { useFormPage } from '@/shell/base/use-form-page'
import { getInvoiceRemaining, type Invoice } from '../invoice'
import { invoicePath } from '../invoice-paths'
import { INVOICES_COPY } from '../invoices-copy'
import { isOfflineSettlementPaymentMethod, isOnlineGatewayPaymentMethod, type PaymentMethod } from '../payment-method'
import { PAYMENT_NOTE_MAX, PAYMENT_REFERENCE_MAX } from '../workspace-payment'
import { createPaymentRecorder, type RecordOutcome } from './payment-recorder'
import { RECORD_PAYMENT_COPY as COPY } from './record-payment-copy'

interface PaymentFormProps {
  workspaceId: string
  invoice: Invoice
  methods: PaymentMethod[]
  hasHiddenMethods: boolean
  /** Somebody else may have paid on the invoice since it was read. */
  refresh: () => Promise<boolean>
}

/**
 * Refusals that can mean the invoice changed after it was read. They trigger a refresh, so that
 * the remaining sum on the form is up to date.
 */
const OUTDATED_CODES = ['INVALID_PAYMENT_AMOUNT', 'INVOICE_NOT_PAYABLE']

function announce(outcome: RecordOutcome) {
  switch (outcome.kind) {
    case 'recorded':
      return toast.success(COPY.recorded)
    case 'requested':
      return toast.success(COPY.requested, { description: COPY.requestedHint })
    case 'needs-checkout':
      // Shown as an error because nothing was recorded: the payment still waits for a checkout
      // that this form does not open.
      return toast.error(COPY.needsCheckout)
    case 'earlier-recorded':
      // A warning, not a success: an earlier attempt had arrived, and the entry just submitted was
      // not sent. The amount named is the earlier one.
      return toast.warning(COPY.earlierRecorded(outcome.amount), { description: COPY.earlierRecordedHint })
  }
}

export function PaymentForm({ workspaceId, invoice, methods, hasHiddenMethods, refresh }: PaymentFormProps) {
  const methodLabelId = useId()
  const remaining = getInvoiceRemaining(invoice)
  // Stays undefined when there are no methods; the submit button is then disabled.
  const [methodId, setMethodId] = useState(methods[0]?.id)
  // Null means that the user has not touched the amount, which is different from a typed 0.
  const [typedAmount, setAmount] = useState<number | null>(null)
  // An untouched amount follows the invoice: if a refresh lowers the remaining sum from 100 to 60,
  // the field shows 60. A typed amount is kept. Typing exactly the remaining sum does not make the
  // form dirty.
  const amount = typedAmount ?? remaining
  const [referenceNumber, setReferenceNumber] = useState('')
  const [note, setNote] = useState('')
  // Created once through the state initializer and kept across renders. The recorder remembers a
  // payment whose start got no answer; a new recorder for each submit would forget it and create a
  // second payment for the same entry.
  const [record] = useState(() => createPaymentRecorder(workspaceId, invoice.id))
  // The failure stands under the amount, and is the amount's alone.
  const { busy, failure, setFailure, save, leave, sheet } = useFormPage({
    isDirty: amount !== remaining || referenceNumber !== '' || note !== '',
    exit: invoicePath(invoice.id),
    // Other failures, and errors without a code, give false and leave the invoice as it was read.
    onFailure: (error) => OUTDATED_CODES.includes(errorCodeOf(error) ?? '') && refresh(),
  })
  // A payment whose answer was lost on another device must not be recorded here once more. One that is being saved here
  // would take the form away before it has led to the invoice.
  useRefreshOnReturn({ refresh: async () => !busy && refresh() })

  // Looked up on each render, so a chosen method that is no longer in the list becomes undefined,
  // which disables the button and stops submit.
  const method = methods.find(({ id }) => id === methodId)
  const isGateway = isOnlineGatewayPaymentMethod(method)

  function submit(event: SubmitEvent) {
    event.preventDefault()
    // The disabled button does not cover a direct call, and the check also narrows the type for
    // the recorder below.
    if (!method) return
    // Also stops an untouched form whose invoice has nothing left to pay. The message appears
    // under the amount and no request is sent.
    if (amount <= 0) return setFailure(COPY.amountMissing)
    void save(async () => {
      // Both details are passed even when their fields are hidden. The recorder leaves them out
      // for methods that are not settled offline. If this call rejects, neither the announcement
      // nor the clearing below takes place.
      const outcome = await record({ method, amount, referenceNumber, note })
      announce(outcome)
      // Leaves before the clearing, so a payment that still needs a checkout does not erase the
      // pending note.
      if (outcome.kind === 'needs-checkout') return false
      // Reached after a recorded or requested payment, and also when an earlier attempt turned out
      // to have arrived.
      clearPendingPayment()
    })
  }

  // The reference number and note appear only for offline methods. Their text is state of the form
  // and not of the inputs, so it survives a switch to another method and back. While saving, the
  // inputs are locked so that the entry on screen stays the one that was sent.
  return (
    <>
      <form noValidate onSubmit={submit}>
        <div className="flex flex-col gap-5">
          <p className="text-body-sm text-ink-2">
            {COPY.remaining}
            <Amount value={remaining} size="sm" tone="muted" />
          </p>
          <Field>
            <FieldTitle id={methodLabelId}>{COPY.method}</FieldTitle>
            <ChoiceGroup aria-labelledby={methodLabelId} value={methodId} onValueChange={setMethodId} disabled={busy}>
              {methods.map(({ id, name }) => (
                <ChoiceTile key={id} value={id} label={name} />
              ))}
            </ChoiceGroup>
            {hasHiddenMethods && <FieldDescription>{PERMISSION_COPY.manualPaymentsByOwner}</FieldDescription>}
          </Field>
          {isGateway && <p className="rounded-xl bg-info-soft px-4 py-3 text-body-sm text-ink">{COPY.gatewayNote}</p>}
          <PriceInputField
            label={COPY.amount}
            value={amount}
            error={failure}
            readOnly={busy}
            onChange={({ target }) => {
              // An emptied field becomes 0 and not null. With null the remaining sum would jump
              // back in while the user is still deleting.
              setAmount(target.value || 0)
              // The failure was about the previous amount, so it goes as soon as the amount
              // changes.
              setFailure(null)
            }}
          />
          {isOfflineSettlementPaymentMethod(method) && (
            <>
              <OptionalDivider />
              <LabelledField label={COPY.referenceNumber}>
                {(link) => (
                  <Input
                    {...link}
                    dir="ltr"
                    inputMode="numeric"
                    autoComplete="off"
                    maxLength={PAYMENT_REFERENCE_MAX}
                    className="nums-tabular"
                    value={referenceNumber}
                    readOnly={busy}
                    onChange={(event) => setReferenceNumber(event.target.value)}
                  />
                )}
              </LabelledField>
              <LabelledField label={COPY.note}>
                {(link) => (
                  <Textarea
                    {...link}
                    rows={2}
                    maxLength={PAYMENT_NOTE_MAX}
                    className="min-h-20"
                    value={note}
                    readOnly={busy}
                    onChange={(event) => setNote(event.target.value)}
                  />
                )}
              </LabelledField>
            </>
          )}
        </div>
        <StickyFormActions>
          <Button type="submit" size="lg" busy={busy} disabled={!method}>
            {isGateway ? COPY.request : INVOICES_COPY.recordPayment}
          </Button>
          <Button type="button" variant="text" disabled={busy} onClick={() => leave()}>
            {INVOICES_COPY.cancel}
          </Button>
        </StickyFormActions>
      </form>
      {sheet}
    </>
  )
}
