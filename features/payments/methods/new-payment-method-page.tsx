/*
 * Creates a payment method in two steps on one page: first the type is picked, then the form for
 * that type takes the place of the choice. The picked type is the only state here; the form keeps
 * the draft itself. OwnerOnly provides the workspace id that is handed down to the form.
 */
import { Banknote, CreditCard, Globe, type LucideIcon, SmartphoneNfc } from 'lucide-react'
import { useState } from 'react'
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { CREATABLE_PAYMENT_METHOD_TYPES, type CreatablePaymentMethodType } from '../payment-method'
import { PAYMENT_METHOD_TYPE_DESCRIPTIONS, PAYMENT_METHOD_TYPE_LABELS } from '../payment-method-labels'
import { METHODS_COPY as COPY } from './methods-copy'
import { OwnerOnly } from './owner-only'
import { PaymentMethodForm } from './payment-method-form'

/**
 * The satisfies clause makes a creatable type without an icon a compile error, instead of a tile
 * that fails when it is drawn.
 */
const TYPE_ICONS = {
  CASH: Banknote,
  OFFLINE_TERMINAL: SmartphoneNfc,
  BANK_TRANSFER: CreditCard,
  ONLINE_GATEWAY: Globe,
} satisfies Record<CreatablePaymentMethodType, LucideIcon>

export function NewPaymentMethodPage() {
  return <OwnerOnly>{(workspaceId) => <NewMethod workspaceId={workspaceId} />}</OwnerOnly>
}

function NewMethod({ workspaceId }: { workspaceId: string }) {
  // Null means that nothing is picked yet. Going back sets it to null and unmounts the form with
  // its draft, so a type picked next starts from its own defaults.
  const [chosen, setChosen] = useState<CreatablePaymentMethodType | null>(null)
  if (chosen) {
    return (
      <PaymentMethodForm mode="create" workspaceId={workspaceId} type={chosen} onChangeType={() => setChosen(null)} />
    )
  }
  return (
    <>
      <h2 className="text-headline text-ink">{COPY.typeQuestion}</h2>
      <ChoiceGroup<CreatablePaymentMethodType> aria-label={COPY.typeChoice} onPick={setChosen}>
        {CREATABLE_PAYMENT_METHOD_TYPES.map((type) => {
          const Icon = TYPE_ICONS[type]
          return (
            <ChoiceTile
              key={type}
              value={type}
              icon={<Icon />}
              label={PAYMENT_METHOD_TYPE_LABELS[type]}
              description={PAYMENT_METHOD_TYPE_DESCRIPTIONS[type]}
            />
          )
        })}
      </ChoiceGroup>
    </>
  )
}
