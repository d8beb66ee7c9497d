/*
 * Shows which payment method an invoice will be paid with and lets the reader pick another. The
 * checkout passed in owns the methods, the selection and the retry; the only state kept here is
 * whether the sheet is open. Failure is answered first, then loading or an empty list, so the row
 * is drawn only when there is at least one method. A pick goes out through setSelectedMethodId,
 * and the row changes once the checkout hands back a new selectedMethod.
 */
import { useState } from 'react'
import { getPaymentMethodTitle } from '@/features/payments/payment-method-labels'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { BILLING_COPY } from '../billing-copy'
import type { PlatformInvoiceCheckout } from '../gateway/use-platform-invoice-checkout'
import { INVOICE_COPY } from './invoices-copy'

/** The row that names the way to pay, and the sheet that changes it. */
export function InvoiceMethod({ checkout }: { checkout: PlatformInvoiceCheckout }) {
  const { methods, selectedMethod, isLoadingMethods } = checkout
  const [isChoosing, setChoosing] = useState(false)

  // Has to come before the test for an empty list: a failed read that left no methods would
  // otherwise claim that none is active, and offer no retry.
  if (checkout.haveMethodsFailed) {
    return (
      <ErrorState
        title={INVOICE_COPY.methodsFailed}
        body={BILLING_COPY.checkConnection}
        onRetry={checkout.refreshMethods}
      />
    )
  }
  // Both cases share one status element, so when loading ends with no methods the text changes in
  // place.
  if (isLoadingMethods || methods.length === 0) {
    return (
      <p role="status" className="flex min-h-15 items-center justify-center text-center text-body-sm text-ink-2">
        {isLoadingMethods ? INVOICE_COPY.methodsLoading : INVOICE_COPY.noMethods}
      </p>
    )
  }

  // One tap both picks and closes, with no step to confirm. Tapping the method already chosen sets
  // the same id again.
  function choose(methodId: string) {
    checkout.setSelectedMethodId(methodId)
    setChoosing(false)
  }

  // With two methods or more, asChild hands the row to the button that opens the sheet; with one
  // there is nothing to choose. The mark in the sheet compares objects, not ids, so selectedMethod
  // must be an element of methods: a copy with the same id would leave every row unmarked.
  return (
    <>
      <ListGroup>
        <ListRow
          asChild={methods.length > 1}
          title={BILLING_COPY.paymentMethod}
          trailing={selectedMethod ? getPaymentMethodTitle(selectedMethod) : INVOICE_COPY.choose}
        >
          <button type="button" aria-haspopup="dialog" onClick={() => setChoosing(true)} />
        </ListRow>
      </ListGroup>
      <ResponsiveDialog open={isChoosing} onOpenChange={setChoosing}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader>
            <ResponsiveDialogTitle>{BILLING_COPY.paymentMethod}</ResponsiveDialogTitle>
            <ResponsiveDialogDescription>{INVOICE_COPY.chooseOne}</ResponsiveDialogDescription>
          </ResponsiveDialogHeader>
          <ListGroup>
            {methods.map((method) => (
              <ListRow
                key={method.id}
                asChild
                chevron={false}
                title={getPaymentMethodTitle(method)}
                trailing={method === selectedMethod && <StatusDot tone="success" label={INVOICE_COPY.chosen} />}
              >
                <button type="button" onClick={() => choose(method.id)} />
              </ListRow>
            ))}
          </ListGroup>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}
