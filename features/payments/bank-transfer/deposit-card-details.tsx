/*
 * Draws one deposit card with its bank, numbers and holder. The method's configuration goes
 * through `bankDetailsOf` first, so the numbers are grouped alike however they were stored.
 * Whoever is not the owner gets a note on who can change the card where the owner gets the action.
 */
import { Landmark } from 'lucide-react'
import type { ReactNode } from 'react'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { Card } from '@/kit/containers/card'
import { formatCardNumber, formatSheba } from '../bank-numbers'
import { depositCardField } from '../deposit-eligibility'
import type { PaymentMethod } from '../payment-method'
import { bankDetailsOf } from './bank-transfer'
import { BANK_TRANSFER_COPY } from './bank-transfer-copy'

/** The card as customers are told it, unmasked: this is where the owner checks it. Only she has the action. */
export function DepositCardDetails({ method, action }: { method: PaymentMethod; action: ReactNode }) {
  const { isOwner } = useWorkspaceAccess()
  // Missing details come back as empty texts, not undefined. That is why the bank's name falls
  // back to the method's own name with `||`, and why an absent card number or Sheba leaves no
  // empty line.
  const { cardNumber, sheba, holderName } = bankDetailsOf(method)
  // The numbers are set left to right, because their groups would run in reverse order in
  // right-to-left text.
  return (
    <Card size="sm" className="px-4">
      <div className="flex min-h-9 items-center gap-2 large-text:flex-wrap">
        <Landmark aria-hidden className="size-5 text-ink-2" />
        <p className="min-w-0 flex-1 truncate font-medium large-text:basis-[7ch] large-text:whitespace-normal">
          {depositCardField(method, 'bankName') || method.name}
        </p>
        {isOwner && action}
      </div>
      <div dir="ltr" className="nums-tabular flex flex-col gap-1 py-1 text-center">
        {cardNumber && <p className="text-title-2">{formatCardNumber(cardNumber)}</p>}
        {sheba && <p className="text-body-sm text-ink-2">{formatSheba(sheba)}</p>}
      </div>
      <p className="text-body-sm text-ink-2">{BANK_TRANSFER_COPY.heldBy(holderName)}</p>
      {!isOwner && <p className="text-body-sm text-ink-2">{BANK_TRANSFER_COPY.changedByOwner}</p>}
    </Card>
  )
}
