/*
 * Draws the fields for a credit's kind and size on top of a draft that is owned elsewhere. Every
 * edit goes out through `change` as a patch with one key, and the new values come back as props.
 * The kind decides whether the value type is asked for, and the two together decide whether the
 * last field takes a percentage or an amount of money.
 */
import { ChoiceGroup, ChoiceTile } from '@/kit/forms/choice-group'
import { FieldLegend, FieldSet } from '@/kit/forms/field'
import { LabelledField } from '@/kit/forms/labelled-field'
import { NumericInput } from '@/kit/forms/numeric-input'
import { PriceInput } from '@/kit/forms/price-input'
import { ISSUE_COPY, KIND_COPY, VALUE_TYPE_LABELS } from './issue-credit-copy'
import { type IssueDraft, isPercentageVoucher } from './issue-credit-values'

/** What kind of credit it is, and how much. */
export function CreditValueFields({ values, errors, change }: IssueDraft) {
  // In both number fields 0 stands for "not filled in": it is shown as an empty box, and clearing
  // the box gives 0 again because Number('') is 0. Three characters are just enough to type 100.
  // The label of the amount depends on the kind, so a wallet and a fixed voucher can share the
  // same input.
  return (
    <>
      <FieldSet>
        <FieldLegend variant="label">{ISSUE_COPY.kind}</FieldLegend>
        <ChoiceGroup aria-label={ISSUE_COPY.kind} value={values.kind} onValueChange={(kind) => change({ kind })}>
          {Object.entries(KIND_COPY).map(([kind, { label, description }]) => (
            <ChoiceTile key={kind} value={kind} label={label} description={description} />
          ))}
        </ChoiceGroup>
      </FieldSet>

      {values.kind === 'voucher' && (
        <FieldSet>
          <FieldLegend variant="label">{ISSUE_COPY.valueType}</FieldLegend>
          <ChoiceGroup
            aria-label={ISSUE_COPY.valueType}
            layout="grid"
            value={values.valueType}
            onValueChange={(valueType) => change({ valueType })}
          >
            {Object.entries(VALUE_TYPE_LABELS).map(([valueType, label]) => (
              <ChoiceTile key={valueType} value={valueType} label={label} />
            ))}
          </ChoiceGroup>
        </FieldSet>
      )}

      {isPercentageVoucher(values) ? (
        <LabelledField label={ISSUE_COPY.percentage} error={errors.percentage}>
          {(link) => (
            <NumericInput
              {...link}
              maxLength={3}
              value={String(values.percentage || '')}
              onChange={(digits) => change({ percentage: Number(digits) || 0 })}
            />
          )}
        </LabelledField>
      ) : (
        <PriceInput
          label={KIND_COPY[values.kind].amount}
          error={errors.amount}
          value={values.amount || ''}
          onChange={(digits) => change({ amount: Number(digits) })}
        />
      )}
    </>
  )
}
