/*
 * Lets someone choose a credit in a sheet and apply it to the order with a separate button. Taps
 * change only local state; the write starts in apply, through the credit object the card shares
 * with this dialog.
 */
import { useState } from 'react'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import { RuleSheet, RuleSheetActions } from '@/shell/base/sheets/rule-sheet'
import { getChoiceDiscount, getChoiceOption, NO_CREDIT } from '../credit-choice'
import { formatToman } from '../credit-labels'
import { OrderCreditChoices } from './order-credit-choices'
import { ORDER_CREDIT_COPY } from './order-credit-copy'
import type { OrderCredit } from './use-order-credit'

interface AttachCreditDialogProps {
  open: boolean
  credit: OrderCredit
  onClose: () => void
}

export function AttachCreditDialog({ open, credit, onClose }: AttachCreditDialogProps) {
  // The raw pick, kept apart from the choice derived below. If the wallet was picked and is no
  // longer selectable, the choice falls back to none and the apply button is disabled, though the
  // pick itself stays.
  const [picked, setPicked] = useState(NO_CREDIT)
  // The pick outlives a cancelled dialog, and by the next opening the order may no longer meet its conditions.
  const { options, choice } = useHeldWhileClosed(open, {
    options: credit.options,
    choice: getChoiceOption(credit.options.data, picked)?.selectable ? picked : NO_CREDIT,
  })

  function apply() {
    // The callback runs after a successful write and before the order is reloaded. A failed write
    // skips it, leaving the sheet open with its pick for another try.
    credit.attach(choice, () => {
      onClose()
      setPicked(NO_CREDIT)
    })
  }

  return (
    <RuleSheet
      open={open}
      saving={credit.busy}
      onClose={onClose}
      title={ORDER_CREDIT_COPY.use}
      description={ORDER_CREDIT_COPY.chooseOne}
      footer={
        <RuleSheetActions
          saving={credit.busy}
          disabled={choice === NO_CREDIT || !open}
          label={
            choice === NO_CREDIT
              ? ORDER_CREDIT_COPY.apply
              : ORDER_CREDIT_COPY.applyDiscount(formatToman(getChoiceDiscount(options.data, choice)))
          }
          onSave={apply}
        />
      }
    >
      <OrderCreditChoices options={options} value={choice} onChange={(next) => credit.busy || setPicked(next)} />
    </RuleSheet>
  )
}
