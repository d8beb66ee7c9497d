/*
 * Lists the rules of the deposit policy with their present values and lets them be changed. Amount
 * and note lead to pages of their own, while three fields open one shared sheet whose content
 * depends on the field last tapped. A pick goes through change, and the rows show the new value
 * once the saved settings return as props.
 */
import { useState } from 'react'
import { BOOKING_RULES_PATH } from '@/features/booking-rules/booking-rules-paths'
import { toast } from '@/kit/feedback/toast'
import { FieldDescription } from '@/kit/forms/field'
import { ListGroup } from '@/kit/lists/list-group'
import { ChoiceSheet } from '@/shell/base/sheets/choice-sheet'
import { RuleRow } from '@/shell/base/sheets/rule-row'
import { formatToman } from '../deposit-labels'
import type { DepositSettings } from '../deposit-settings'
import { formatMinutes } from '../deposit-times'
import { DEPOSIT_AMOUNT_PATH, DEPOSIT_NOTE_PATH } from '../payment-settings-paths'
import { type ChoiceField, choicesOf, pickedFields } from './policy-choices'
import {
  AMOUNT_COPY,
  APPLIES_TO_LABELS,
  SETTINGS_COPY as COPY,
  OUTCOME_LABELS,
  POLICY_COPY,
  TERMS_COPY,
} from './policy-copy'
import type { PolicyEditing } from './use-deposit-policy'

/**
 * Counted without the ellipsis: a note of 80 characters is shown whole, one of 81 is cut.
 */
const LONGEST_NOTE_SHOWN = 80

function describeAmount({ amountType, amountValue, minAmount }: DepositSettings) {
  // A fixed amount is shown alone; a minimum is mentioned only beside a percentage.
  if (amountType !== 'percent') return formatToman(amountValue)
  // A minimum of 0 means there is none: 30 with 0 shows the share only, 30 with 100,000 adds "at
  // least".
  return AMOUNT_COPY.share(amountValue) + (minAmount > 0 ? AMOUNT_COPY.atLeast(minAmount) : '')
}

function describeNote({ noteForCustomer }: DepositSettings) {
  // A note of nothing but spaces counts as none.
  const note = noteForCustomer?.trim() || COPY.noNote
  // Trimmed after the cut, so that no space stands before the ellipsis.
  return note.length > LONGEST_NOTE_SHOWN ? `${note.slice(0, LONGEST_NOTE_SHOWN).trimEnd()}…` : note
}

export function PolicyRows({ settings, mayEdit, saving, change }: PolicyEditing & { settings: DepositSettings }) {
  // The field outlasts the sheet, which keeps its words as it slides away.
  const [{ field, open }, setSheet] = useState({ field: 'appliesTo' as ChoiceField, open: false })
  // Makes the props that tie a row to the sheet; without edit rights the row is disabled.
  const opens = (field: ChoiceField) => ({ disabled: !mayEdit, onOpen: () => setSheet({ field, open: true }) })

  // Returns whether the save succeeded, so the sheet learns the outcome; the toast appears on
  // success only.
  async function pick(picked: string) {
    const isSaved = await change(pickedFields(field, picked))
    if (isSaved) toast.success(COPY.saved)
    return isSaved
  }

  // The cancel deadline matters only if a late cancellation forfeits the deposit, so its row is
  // absent for a refund, and it links to the booking rules where it is set. The sheet also needs
  // mayEdit, so it closes when a failed save shows that the role is gone.
  return (
    <>
      <ListGroup title={AMOUNT_COPY.title}>
        <RuleRow title={AMOUNT_COPY.title} value={describeAmount(settings)} href={DEPOSIT_AMOUNT_PATH} />
        <RuleRow title={POLICY_COPY.appliesTo} value={APPLIES_TO_LABELS[settings.appliesTo]} {...opens('appliesTo')} />
      </ListGroup>
      <div className="flex flex-col gap-2">
        <ListGroup title={COPY.refundRules}>
          <RuleRow
            title={TERMS_COPY.window}
            value={formatMinutes(settings.paymentWindowMinutes)}
            {...opens('paymentWindowMinutes')}
          />
          <RuleRow
            title={COPY.lateCancel}
            value={OUTCOME_LABELS[settings.lateCancelOutcome]}
            {...opens('lateCancelOutcome')}
          />
          {settings.lateCancelOutcome === 'forfeit' && (
            <RuleRow
              title={COPY.cancelDeadline}
              value={COPY.fromBookingRules(settings.refundableUntilHours)}
              href={BOOKING_RULES_PATH}
            />
          )}
        </ListGroup>
        <FieldDescription>{COPY.refundRulesHint}</FieldDescription>
      </div>
      <ListGroup>
        <RuleRow title={POLICY_COPY.note} value={describeNote(settings)} href={DEPOSIT_NOTE_PATH} />
      </ListGroup>
      <ChoiceSheet
        {...choicesOf(settings)[field]}
        open={open && mayEdit}
        saving={saving}
        onPick={pick}
        onClose={() => setSheet((sheet) => ({ ...sheet, open: false }))}
      />
    </>
  )
}
