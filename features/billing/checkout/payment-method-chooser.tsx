/*
 * Lets the buyer pick how to pay an invoice. The methods, the selection and its setter belong to
 * the `checkout` object, so the choice is shared with the code that pays. Loading and failure are
 * handled first; after that the list itself decides between plain text, tiles and a select.
 */
import { isOnlineGatewayPaymentMethod, type PaymentMethod } from '@/features/payments/payment-method'
import {
  getPaymentMethodTitle,
  getPaymentProviderInfo,
  PAYMENT_METHOD_TYPE_LABELS,
} from '@/features/payments/payment-method-labels'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { Skeleton } from '@/kit/feedback/skeleton'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { Field, FieldTitle } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { Select, SelectContent, SelectItem, SelectTrigger, SelectValue } from '@/kit/forms/select'
import { BILLING_COPY } from '../billing-copy'
import type { PlatformInvoiceCheckout } from '../gateway/use-platform-invoice-checkout'
import { CHECKOUT_COPY } from './checkout-copy'

/**
 * A type without a label is shown by its raw value, and a method without a type by its name alone.
 */
const nameWithType = ({ name, type }: PaymentMethod) =>
  type ? `${name} (${PAYMENT_METHOD_TYPE_LABELS[type] ?? type})` : name

export function PaymentMethodChooser({ checkout }: { checkout: PlatformInvoiceCheckout }) {
  const { methods, selectedMethodId, setSelectedMethodId, methodsError } = checkout
  // Checked before the error and the list, so a running load shows the placeholder whatever the
  // other two hold.
  if (checkout.isLoadingMethods) {
    return (
      <div role="status" aria-busy className="flex flex-col gap-2">
        <span className="sr-only">{CHECKOUT_COPY.methodsLoading}</span>
        <Skeleton className="h-5 w-20" />
        <Skeleton className="h-12" />
      </div>
    )
  }
  // Replaces the chooser altogether; the retry asks `checkout` for the methods again.
  if (methodsError) return <InlineRetryAlert message={methodsError} onRetry={checkout.refreshMethods} />

  // With one method there is nothing to choose, so its name is shown as text. This branch does not
  // set the selection; it relies on `checkout` for that.
  if (methods.length === 1) {
    return (
      <Field>
        <FieldTitle>{BILLING_COPY.paymentMethod}</FieldTitle>
        <p className="rounded-lg bg-sunken px-4 py-3 text-body">{methods.map(nameWithType)}</p>
      </Field>
    )
  }
  // Tiles are used only if all methods go through an online gateway. Two gateways give two tiles;
  // adding one method of another kind moves the whole list to the select below.
  if (methods.every(isOnlineGatewayPaymentMethod)) {
    return (
      <Field>
        <FieldTitle>{BILLING_COPY.paymentMethod}</FieldTitle>
        <ChoiceGroup
          name="platform-payment-method"
          aria-label={BILLING_COPY.paymentMethod}
          value={selectedMethodId}
          onValueChange={setSelectedMethodId}
        >
          {methods.map((method) => (
            <ChoiceTile
              key={method.id}
              value={method.id}
              label={getPaymentMethodTitle(method)}
              description={getPaymentProviderInfo(method.provider)?.description}
            />
          ))}
        </ChoiceGroup>
      </Field>
    )
  }
  // In a mixed list the type follows the name in brackets, which tells the kinds apart. Selection
  // works through the same id and setter as the tiles.
  return (
    <LabelledField label={BILLING_COPY.paymentMethod}>
      {(link) => (
        <Select value={selectedMethodId} onValueChange={setSelectedMethodId}>
          <SelectTrigger {...link} className="w-full">
            <SelectValue placeholder={CHECKOUT_COPY.chooseMethod} />
          </SelectTrigger>
          <SelectContent>
            {methods.map((method) => (
              <SelectItem key={method.id} value={method.id}>
                {nameWithType(method)}
              </SelectItem>
            ))}
          </SelectContent>
        </Select>
      )}
    </LabelledField>
  )
}
