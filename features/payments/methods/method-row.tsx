/*
 * Draws one payment method as a row of a list that links to its edit page. A bank transfer is
 * described by CardLines, which puts together bank, holder and masked number; the other types get
 * a single line from describeMethod. Both read the method as it was stored and keep no state.
 */
import { Link } from '@/core/router'
import { ListRow } from '@/kit/lists/list-row'
import { StatusDot } from '@/kit/marks/status-dot'
import { maskCardNumber } from '../bank-numbers'
import { BANK_TRANSFER_COPY } from '../bank-transfer/bank-transfer-copy'
import { depositCardField } from '../deposit-eligibility'
import type { PaymentMethod } from '../payment-method'
import { getCheckoutVisibilityTitle, getPaymentMethodTypeLabel, getPaymentProviderInfo } from '../payment-method-labels'
import { editPaymentMethodPath } from '../payment-settings-paths'
import { METHODS_COPY as COPY } from './methods-copy'

const SEPARATOR = ' · '

/**
 * Joins two parts, what the method is and who can choose it. For a gateway the first part is the
 * label of its provider; when the provider is not known, or for another type, it is the label of
 * the type.
 */
function describeMethod({ type, provider, checkoutVisibility }: PaymentMethod) {
  const gateway = type === 'ONLINE_GATEWAY' ? getPaymentProviderInfo(provider) : null
  return (
    (gateway?.label ?? getPaymentMethodTypeLabel(type)) + SEPARATOR + getCheckoutVisibilityTitle(checkoutVisibility)
  )
}

export function MethodRow({ method }: { method: PaymentMethod }) {
  // A method without the field counts as active, the same rule as in draftOf, so the row and the
  // form agree.
  const isActive = method.isActive !== false
  return (
    <ListRow
      asChild
      title={<bdi>{method.name}</bdi>}
      description={method.type === 'BANK_TRANSFER' ? <CardLines method={method} /> : describeMethod(method)}
      trailing={<StatusDot tone={isActive ? 'success' : 'neutral'} label={isActive ? COPY.active : COPY.inactive} />}
      // On a phone the line of bank, holder and number alone takes the two lines that a row allows.
      className="[&_.line-clamp-2]:line-clamp-none"
    >
      <Link href={editPaymentMethodPath(method.id)} />
    </ListRow>
  )
}

/**
 * The card number is set from left to right in its own bdi, so that the Persian text around it
 * does not reorder its groups. The number goes through maskCardNumber before it is drawn.
 */
function CardLines({ method }: { method: PaymentMethod }) {
  const cardNumber = depositCardField(method, 'cardNumber')
  const holderName = depositCardField(method, 'holderName')
  // Empty parts are dropped before joining, so a card with a bank but no holder shows the bank
  // alone, with no separator left hanging.
  const account = [depositCardField(method, 'bankName'), holderName && BANK_TRANSFER_COPY.heldBy(holderName)]
    .filter(Boolean)
    .join(SEPARATOR)
  return (
    <>
      <span className="block">
        {cardNumber || depositCardField(method, 'sheba') ? account : COPY.noBankDetails}
        {cardNumber && account && SEPARATOR}
        {cardNumber && (
          <bdi dir="ltr" className="nums-tabular whitespace-nowrap">
            {maskCardNumber(cardNumber)}
          </bdi>
        )}
      </span>
      <span className="block">{method.checkoutVisibility === 'PUBLIC' ? COPY.cardShown : COPY.cardHidden}</span>
    </>
  )
}
