/*
 * Edits how large a deposit is and, unless hidden, whom it applies to. The draft belongs to the
 * caller: each control sends its change through `patch`, and the new draft decides whether the
 * percent or the fixed fields are drawn. Both variants run the draft through
 * `computeDepositAmount`, so the owner sees the sum that the settings lead to.
 */
import { toPersianDigits } from '@/core/digits'
import { Field, FieldDescription, FieldGroup, FieldTitle } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { NumericInput } from '@/kit/forms/numeric-input'
import { PriceInput } from '@/kit/forms/price-input'
import { SingleChoice } from '@/kit/forms/single-choice'
import { computeDepositAmount, DEFAULT_DEPOSIT_SETTINGS, type DepositSettings } from '../deposit-settings'
import {
  AMOUNT_TYPE_LABELS,
  APPLIES_TO_HINTS,
  APPLIES_TO_LABELS,
  AMOUNT_COPY as COPY,
  POLICY_COPY,
} from './policy-copy'
import type { PolicyEditorProps } from './policy-editor'

/**
 * In toman. At 30 percent it gives 150,000, before any rounding or minimum.
 */
const EXAMPLE_PRICE = 500_000

/** The same figure means something else under the other type, so each starts with its own. */
const STARTING_AMOUNTS = {
  percent: { amountValue: 30 },
  fixed: { amountValue: DEFAULT_DEPOSIT_SETTINGS.amountValue, minAmount: 0 },
} satisfies Record<DepositSettings['amountType'], Partial<DepositSettings>>

/**
 * Picking another type patches the type and its starting figures in one step, so 30 percent is
 * never left standing as 30 toman. Going to fixed also resets the minimum to 0, as that field is
 * drawn for percent only.
 */
export function DepositAmountFields({
  showAppliesTo = true,
  ...editor
}: PolicyEditorProps & { showAppliesTo?: boolean }) {
  const { draft, patch, disabled } = editor
  return (
    <FieldGroup>
      {showAppliesTo && (
        <Field>
          <FieldTitle>{POLICY_COPY.appliesTo}</FieldTitle>
          <SingleChoice
            label={POLICY_COPY.appliesTo}
            labels={APPLIES_TO_LABELS}
            value={draft.appliesTo}
            disabled={disabled}
            onChange={(appliesTo) => patch({ appliesTo })}
          />
          <FieldDescription>{APPLIES_TO_HINTS[draft.appliesTo]}</FieldDescription>
        </Field>
      )}
      <Field>
        <FieldTitle>{COPY.type}</FieldTitle>
        <SingleChoice
          label={COPY.type}
          labels={AMOUNT_TYPE_LABELS}
          value={draft.amountType}
          disabled={disabled}
          onChange={(amountType) => patch({ amountType, ...STARTING_AMOUNTS[amountType] })}
        />
      </Field>
      {draft.amountType === 'percent' ? <PercentFields {...editor} /> : <FixedAmountField {...editor} />}
    </FieldGroup>
  )
}

/**
 * A cleared input gives `Number('')`, which is 0, and 0 is shown as an empty field, so the
 * placeholder state and zero are the same here. Three digits leave room for 100 but also for 999,
 * so the range has to be judged by the caller, whose `errors` are shown.
 */
function PercentFields({ draft, patch, errors, disabled }: PolicyEditorProps) {
  // Follows the draft at each change. When no amount can be computed it is null, and the help line
  // is left out.
  const example = computeDepositAmount(draft, EXAMPLE_PRICE)
  return (
    <>
      <LabelledField
        label={COPY.percent}
        error={errors.amountValue}
        help={example !== null && COPY.paysFor(EXAMPLE_PRICE, example)}
      >
        {(link) => (
          <NumericInput
            {...link}
            maxLength={3}
            autoComplete="off"
            value={toPersianDigits(draft.amountValue || '')}
            disabled={disabled}
            onChange={(digits) => patch({ amountValue: Number(digits) })}
          />
        )}
      </LabelledField>
      <Field>
        <PriceInput
          label={COPY.minimum}
          showPersianText={false}
          value={draft.minAmount || ''}
          error={errors.minAmount}
          disabled={disabled}
          onChange={(digits) => patch({ minAmount: Number(digits) })}
        />
        <FieldDescription>{COPY.rounding}</FieldDescription>
      </Field>
    </>
  )
}

function FixedAmountField({ draft, patch, errors, disabled }: PolicyEditorProps) {
  // The largest exact integer stands in for the price, so that the visit's price does not hold the
  // result down and only the adjustment of the typed figure shows.
  const rounded = computeDepositAmount(draft, Number.MAX_SAFE_INTEGER)
  // The line about what is really paid appears only when the computed sum differs from the typed
  // one.
  return (
    <Field>
      <PriceInput
        label={COPY.title}
        value={draft.amountValue || ''}
        error={errors.amountValue}
        disabled={disabled}
        onChange={(digits) => patch({ amountValue: Number(digits) })}
      />
      {rounded !== null && rounded !== draft.amountValue && <FieldDescription>{COPY.pays(rounded)}</FieldDescription>}
      <FieldDescription>{COPY.cheaperVisit}</FieldDescription>
    </Field>
  )
}
