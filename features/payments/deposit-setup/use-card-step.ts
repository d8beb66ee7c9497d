import { useMemo, useState } from 'react'
import { EarlierStored } from '@/core/api/earlier-record'
import { useIntent } from '@/core/api/intent'
import { changedSince } from '@/core/changed-fields'
import { statusOf } from '@/core/errors/app-error'
import { sameJson } from '@/core/same-json'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { toast } from '@/kit/feedback/toast'
import { toastEarlierStored } from '@/shell/base/toast-earlier-stored'
import { useSave } from '@/shell/base/use-save'
import {
  type BankDetails,
  bankDetailsOf,
  bankTransferErrors,
  toBankTransferConfiguration,
} from '../bank-transfer/bank-transfer'
import { isVisibleDepositCard } from '../deposit-eligibility'
import { updateMethod } from '../methods/update-method'
import type { PaymentMethod } from '../payment-method'
import { PAYMENT_METHOD_TYPE_LABELS } from '../payment-method-labels'
import { paymentMethodsApi } from '../payment-methods-api'
import { DEPOSIT_SETUP_COPY } from './setup-copy'

/** A card that is only hidden from customers is shown to them, rather than a second one made. */
const cardAmong = (methods: PaymentMethod[]) =>
  methods.find(isVisibleDepositCard) ?? methods.find(({ type }) => type === 'BANK_TRANSFER')

/** The card that deposits will go to. It is saved by itself, and stays when the setup is given up later. */
export function useCardStep(workspaceId: string, methods: PaymentMethod[]) {
  const [stored, setStored] = useState(() => cardAmong(methods))
  const visibleCard = stored && isVisibleDepositCard(stored) ? stored : undefined
  const [details, setDetails] = useState(() => bankDetailsOf(stored))
  const changesIn = useMemo(() => changedSince(bankDetailsOf(stored)), [stored])
  const [isEditing, setEditing] = useState(!visibleCard)
  const { busy, save } = useSave({ onFailure: (error) => statusOf(error) === 403 && void showPresentCard() })
  const intent = useIntent()
  const { isOwner } = useWorkspaceAccess()

  async function write() {
    const shown = { checkoutVisibility: 'PUBLIC', isActive: true } as const
    if (stored) return updateMethod(workspaceId, stored.id, { ...changesIn(details), ...shown })
    const body = {
      name: PAYMENT_METHOD_TYPE_LABELS.BANK_TRANSFER,
      type: 'BANK_TRANSFER',
      sortOrder: 1,
      ...shown,
      configuration: toBankTransferConfiguration(details),
    } as const
    return intent.send(body, (key) => paymentMethodsApi.create(workspaceId, body, key), {
      valuesOf: (card) => ({ configuration: toBankTransferConfiguration(bankDetailsOf(card)) }),
      // Only the owner corrects a card that is stored.
      update: isOwner ? ({ id }) => updateMethod(workspaceId, id, details) : undefined,
    })
  }

  function keep(card: PaymentMethod) {
    setStored(card)
    setDetails(bankDetailsOf(card))
    setEditing(false)
  }

  /** An admin is refused once there is a card: the owner's, or her own whose answer was lost. She goes on with that one. */
  async function showPresentCard() {
    const present = await paymentMethodsApi.list(workspaceId).catch(() => [])
    const card = present.find(isVisibleDepositCard)
    if (card) keep(card)
  }

  const { cardNumber, sheba } = bankDetailsOf(stored)
  return {
    visibleCard,
    hasNumbers: Boolean(cardNumber || sheba),
    details,
    isEditing,
    busy,
    isDirty: !sameJson(details, bankDetailsOf(stored)),
    faults: isEditing ? bankTransferErrors({ ...details, checkoutVisibility: 'PUBLIC' }) : {},
    edit: () => setEditing(true),
    patch: (fields: Partial<BankDetails>) => setDetails((current) => ({ ...current, ...fields })),
    /** Resolves to whether it was saved. */
    save: () =>
      save(async () => {
        try {
          keep(await write())
          toast.success(DEPOSIT_SETUP_COPY.cardSaved)
        } catch (error) {
          if (!(error instanceof EarlierStored)) throw error
          // Customers will pay to this card, so it is looked at before the next step.
          keep(error.stored as PaymentMethod)
          toastEarlierStored()
          return false
        }
      }),
  }
}
