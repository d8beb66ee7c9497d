/*
 * Lets an owner compose a credit for one customer, see it as the customer will, and issue it. All
 * input lives in one `values` object; the fields and rows get it as an `IssueDraft` and report
 * changes through `change`, and each render derives the faults and the preview from it anew.
 * Submitting first reveals the faults and stops at them; otherwise the body is built from the same
 * values and lookup as the preview and sent through `intent` inside `save`. The customer is loaded
 * only for the name, so the form can be filled in before that answer arrives.
 */
import { type SubmitEvent, useState } from 'react'
import { flushSync } from 'react-dom'
import useSWR from 'swr'
import { useIntent } from '@/core/api/intent'
import { reasonOr } from '@/core/api/tell-failure'
import { sameJson } from '@/core/same-json'
import { customerPath } from '@/features/customers/customer'
import { customerKey } from '@/features/customers/customer-keys'
import { customersApi } from '@/features/customers/customers-api'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { toast } from '@/kit/feedback/toast'
import { NamedSentence } from '@/kit/format/named-sentence'
import { FieldSet } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Textarea } from '@/kit/forms/textarea'
import { FlowPage } from '@/shell/base/flow-page'
import { useFormPage } from '@/shell/base/use-form-page'
import { CREDIT_COPY } from '../credit-copy'
import { CreditTicket } from '../credit-ticket'
import { buildCreditPreview } from '../credit-wording'
import { customerCreditsApi } from '../customer-credits-api'
import { WalletBalance } from '../wallet-balance'
import { CreditTermRows } from './credit-term-rows'
import { CreditValueFields } from './credit-value-fields'
import { ISSUE_COPY, KIND_COPY } from './issue-credit-copy'
import { ISSUE_CREDIT_DEFAULTS, type IssueDraft, issueCreditSchema, termsOf, toIssueBody } from './issue-credit-values'
import { useCreditCatalog } from './use-credit-catalog'

export function IssueCreditForm({ workspaceId, customerId }: { workspaceId: string; customerId: string }) {
  // The fetcher takes the workspace and customer from the key and not from the props, so a cached
  // answer belongs to the ids it was asked with.
  const customer = useSWR(customerKey(workspaceId, customerId), ([, workspace, id]) =>
    customersApi.getCustomerById(workspace, id),
  )
  const catalog = useCreditCatalog()
  const [values, setValues] = useState(ISSUE_CREDIT_DEFAULTS)
  const [wasSubmitted, setWasSubmitted] = useState(false)
  // Worked out on every render, not only on submit, so an error disappears as soon as its field is
  // corrected.
  const faults = issueCreditSchema(values)
  // The untouched form is already faulty, as its amount of 0 is below the minimum. Errors are
  // therefore held back until the first attempt to submit.
  const draft: IssueDraft = {
    values,
    errors: wasSubmitted ? faults : {},
    // Merges into the latest state and not into the `values` of this render, so two changes made
    // in one event both survive.
    change: (changes) => setValues((current) => ({ ...current, ...changes })),
  }

  const intent = useIntent()
  // Dirty means different from the defaults, not touched: a form set back to its first values
  // counts as unchanged. The `sheet` returned here has to be rendered in both returns below, since
  // both offer `leave`.
  const { busy, save, leave, sheet } = useFormPage({
    isDirty: !sameJson(values, ISSUE_CREDIT_DEFAULTS),
    exit: customerPath(customerId),
    toastText: reasonOr(ISSUE_COPY.failed),
  })

  function submit(event: SubmitEvent<HTMLFormElement>) {
    // Without this the browser would submit the form itself and load a new page.
    event.preventDefault()
    const form = event.currentTarget
    // The errors must be in the DOM before the query below looks for the invalid field; a normal
    // state update would render only after this handler, and the first attempt would find nothing
    // to focus. `faults` needs no refresh, because it depends on the values and not on
    // `wasSubmitted`.
    flushSync(() => setWasSubmitted(true))
    if (Object.keys(faults).length > 0) {
      // On a phone the faulty field has usually scrolled out of sight.
      form.querySelector<HTMLElement>('[aria-invalid=true], button[data-invalid]')?.focus()
      return
    }
    void save(async () => {
      // Built once per submit with the names known at that moment. The full body goes to the
      // server, while the copy given to `intent.send` first has its title blanked; `termsOf` puts
      // an issued credit in the same terms.
      const body = toIssueBody(values, catalog.lookup)
      // The title is left out of the intent: it follows the service list, which may arrive between two tries.
      const { customerTexted } = await intent.send(
        { ...body, title: null },
        (idempotencyKey) => customerCreditsApi.issueCredit(workspaceId, customerId, body, { idempotencyKey }),
        { valuesOf: termsOf },
      )
      // At night, or without money for it, nobody gets the message that was written.
      const isUntold = body.description && customerTexted === false
      // A blank message becomes null in the body, so the extra words appear only when something
      // was written and the server answered exactly `false`; a missing answer adds nothing. The
      // name is left out if the customer has not loaded yet.
      toast.success(KIND_COPY[values.kind].issued + (isUntold ? ISSUE_COPY.notTexted : ''), {
        description: customer.data?.fullName,
      })
    })
  }

  // Only a customer that never loaded replaces the form. SWR keeps the old data when a later
  // refresh fails, and tearing the form down then would hide what was already filled in.
  if (customer.error && !customer.data) {
    return (
      <FlowPage title={CREDIT_COPY.issue} onClose={() => leave()}>
        <ErrorState
          title={ISSUE_COPY.customerFailed}
          body={ISSUE_COPY.checkConnection}
          onRetry={() => customer.mutate(undefined, { revalidate: true })}
        />
        {sheet}
      </FlowPage>
    )
  }

  return (
    <FlowPage title={CREDIT_COPY.issue} onClose={() => leave()}>
      {customer.data ? (
        <p className="text-body text-ink-2">
          <NamedSentence sentence={ISSUE_COPY.intro} name={customer.data.fullName} />
        </p>
      ) : (
        <Skeleton className="h-6.5 w-3/4" />
      )}

      <figure className="flex flex-col gap-2">
        <figcaption className="font-semibold text-caption text-ink-2">{ISSUE_COPY.preview}</figcaption>
        {values.kind === 'wallet' ? (
          // As high as the ticket, or the tile that was just tapped would move from under the finger.
          <WalletBalance availableAmount={values.amount} className="min-h-28" />
        ) : (
          <CreditTicket credit={buildCreditPreview(values, catalog.lookup)} hideStatus />
        )}
      </figure>

      <form noValidate autoComplete="off" onSubmit={submit}>
        <FieldSet disabled={busy}>
          <CreditValueFields {...draft} />
          <CreditTermRows draft={draft} catalog={catalog} />
          <LabelledField label={ISSUE_COPY.message} error={draft.errors.description}>
            {(link) => (
              <Textarea
                {...link}
                rows={2}
                dir="auto"
                value={values.description}
                onChange={(event) => draft.change({ description: event.target.value })}
              />
            )}
          </LabelledField>
        </FieldSet>
        <StickyFormActions>
          <Button type="submit" size="lg" busy={busy}>
            {KIND_COPY[values.kind].submit}
          </Button>
        </StickyFormActions>
      </form>
      {sheet}
    </FlowPage>
  )
}
