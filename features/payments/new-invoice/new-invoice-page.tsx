/*
 * Lets the user pick a customer, enter amounts and issue an invoice in the current workspace. The
 * customer and the amounts are separate state, joined into one draft on each render; that draft
 * feeds the field errors, the request and the comparison with an issued invoice. A submit has to
 * pass the attempt check before anything is saved, and a saved invoice then takes the place of the
 * form.
 */
import { type SubmitEvent, useState } from 'react'
import { useIntent } from '@/core/api/intent'
import { useRouter } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import type { Customer } from '@/features/customers/customer'
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { PriceInputField } from '@/kit/forms/price-input'
import { useAttempt } from '@/kit/forms/use-attempt'
import { OptionalDivider } from '@/kit/setup/optional-divider'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormPage } from '@/shell/base/use-form-page'
import type { Invoice } from '../invoice'
import { INVOICES_PATH, invoicePath } from '../invoice-paths'
import { invoicesApi } from '../invoices-api'
import { INVOICES_COPY } from '../invoices-copy'
import { CustomerPicker } from './customer-picker'
import { draftErrorsOf, draftOfInvoice, type InvoiceDraft, invoiceBodyOf, invoiceTermsOf } from './invoice-draft'
import { NEW_INVOICE_COPY } from './new-invoice-copy'

type Amounts = Omit<InvoiceDraft, 'customerId'>

export function NewInvoicePage() {
  const workspaceId = useWorkspaceId()
  usePageHeader({ title: INVOICES_COPY.issue })
  // The key mounts a new form when the workspace changes, so a customer or amount entered for one
  // workspace is not carried into another.
  return workspaceId ? <NewInvoiceForm key={workspaceId} workspaceId={workspaceId} /> : <NoWorkspaceNotice />
}

function NewInvoiceForm({ workspaceId }: { workspaceId: string }) {
  const router = useRouter()
  const [customer, setCustomer] = useState<Customer | null>(null)
  const [amounts, setAmounts] = useState<Amounts>({ totalAmount: 0 })
  const draft = { customerId: customer?.id ?? '', ...amounts }
  const { errors, passes, reset } = useAttempt(draftErrorsOf(draft))
  const intent = useIntent()
  // A picked customer or a non-zero amount makes the form dirty; the initial total of 0 does not.
  const { busy, save, leave, sheet } = useFormPage<Invoice>({
    isDirty: customer !== null || Object.values(amounts).some(Boolean),
    exit: INVOICES_PATH,
    // The form's entry in the history is replaced, so going back from the invoice does not lead to
    // the form that was just sent.
    onSaved: (invoice) => router.replace(invoicePath(invoice.id)),
  })

  function issue(event: SubmitEvent<HTMLFormElement>) {
    // Without this the browser would submit the form itself and load the page anew.
    event.preventDefault()
    if (!passes(event.currentTarget)) return

    void save(async () => {
      // Both sides are compared as terms, not as raw fields. With a total of 90, a discount of 20
      // and no subtotal, the draft yields 110, which matches an invoice whose subtotal the server
      // worked out as 110.
      const invoice = await intent.send(
        invoiceTermsOf(draft),
        (idempotencyKey) => invoicesApi.createInvoice(workspaceId, invoiceBodyOf(draft), { idempotencyKey }),
        { valuesOf: (issued) => invoiceTermsOf(draftOfInvoice(issued, customer)) },
      )
      toast.success(NEW_INVOICE_COPY.issued)
      return invoice
    })
  }

  // A zero amount is shown as an empty field, so the untouched total starts out blank.
  const amountField = (name: keyof Amounts, label: string) => (
    <PriceInputField
      label={label}
      value={amounts[name] || ''}
      error={errors[name]}
      readOnly={busy}
      onChange={({ target }) => setAmounts({ ...amounts, [name]: target.value })}
    />
  )

  return (
    <>
      <form noValidate onSubmit={issue}>
        <div className="flex flex-col gap-5">
          <CustomerPicker
            customer={customer}
            error={errors.customerId}
            disabled={busy}
            onChange={(next) => {
              // Choosing another customer also resets the attempt, which editing an amount does
              // not do.
              setCustomer(next)
              reset()
            }}
          />
          {amountField('totalAmount', INVOICES_COPY.total)}
          <OptionalDivider />
          {amountField('subtotalAmount', NEW_INVOICE_COPY.subtotal)}
          {amountField('discountAmount', INVOICES_COPY.discount)}
          {amountField('taxAmount', INVOICES_COPY.tax)}
        </div>
        <StickyFormActions>
          <Button type="submit" busy={busy} disabled={!customer}>
            {INVOICES_COPY.issue}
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
