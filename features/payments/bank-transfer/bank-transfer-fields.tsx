/*
 * Draws the form fields for a card number, a Sheba, the holder's name and the switch that shows
 * the card to customers. The component holds no values of its own: the caller passes them in as
 * bare digits, they are grouped for display, and what is typed goes back through `onChange` as
 * bare digits again. Errors come from the caller too, except for a full card number with a wrong
 * checksum, which is noticed here.
 */
import { Landmark } from 'lucide-react'
import { FieldGroup } from '@/kit/forms/field'
import { Input } from '@/kit/forms/input'
import { InputGroup, InputGroupAddon, InputGroupInput } from '@/kit/forms/input-group'
import { LabelledField } from '@/kit/forms/labelled-field'
import { useRewrittenText } from '@/kit/forms/use-rewritten-text'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import {
  CARD_LENGTH,
  digitsOnly,
  formatCardNumber,
  formatSheba,
  isValidCardNumber,
  SHEBA_LENGTH,
  SHEBA_PREFIX,
} from '../bank-numbers'
import { type BankDetails, type BankTransferErrors, HOLDER_NAME_MAX } from './bank-transfer'
import { BANK_TRANSFER_MESSAGES, BANK_TRANSFER_COPY as COPY } from './bank-transfer-copy'

type BankTransferValue = BankDetails & { showToCustomer: boolean }

interface BankTransferFieldsProps {
  /**
   * Starts the ids of the inputs, so two of these forms on one page need different prefixes.
   */
  idPrefix: string
  value: BankTransferValue
  /**
   * Receives only the field that changed; the caller merges it into the value.
   */
  onChange: (changed: Partial<BankTransferValue>) => void
  errors?: BankTransferErrors
  savedBankName?: string
  /**
   * Compared with the field digit by digit: the bank's name disappears at the first edit and comes
   * back when the stored number is typed again.
   */
  savedCardNumber?: string
  /** Without placeholders, help and the switch. */
  bare?: boolean
  disabled?: boolean
}

/**
 * Persian and Arabic digits count as well, since `digitsOnly` turns them into ASCII first.
 */
const isDigit = (character: string) => digitsOnly(character) !== ''

/** Props for an input that shows its digits in groups. */
function useGroupedDigits(text: string, length: number, onChange: (digits: string) => void) {
  // The text holds spaces that the user never typed, so the digits alone are named as the
  // characters to keep.
  const entry = useRewrittenText({
    text,
    isKept: isDigit,
    // With 16 digits in a full card field, a change that makes 17 is ignored. A paste that makes
    // 18 or more is not, and is cut to the first 16.
    onTyped(typed) {
      // One key too many in the middle of a full number must not push its last digit out unseen.
      const overflows = digitsOnly(text).length === length && digitsOnly(typed).length === length + 1
      if (!overflows) onChange(digitsOnly(typed, length))
    },
  })
  // Spread after the caller's other props. Left to right keeps the groups in order on a
  // right-to-left page.
  return { ...entry, dir: 'ltr', inputMode: 'numeric', autoComplete: 'off' } as const
}

export function BankTransferFields({
  idPrefix,
  value,
  onChange,
  errors = {},
  savedBankName,
  savedCardNumber,
  bare,
  disabled,
}: BankTransferFieldsProps) {
  const card = useGroupedDigits(formatCardNumber(value.cardNumber), CARD_LENGTH, (cardNumber) =>
    onChange({ cardNumber }),
  )
  // The prefix is put on for grouping and then cut off, so the groups fall as they do in print
  // with "IR" in front: "82 0540 1026" and so on, not "8205 4010". An empty Sheba stays empty.
  const sheba = useGroupedDigits(formatSheba(value.sheba).slice(SHEBA_PREFIX.length), SHEBA_LENGTH, (sheba) =>
    onChange({ sheba }),
  )
  // Waits for all 16 digits, so that nobody is told of a mistake while still typing. An error from
  // the caller comes first.
  const isMistyped = value.cardNumber.length === CARD_LENGTH && !isValidCardNumber(value.cardNumber)
  // The server names the bank, so it is known for the stored number only.
  const bankName = savedCardNumber && digitsOnly(savedCardNumber) === value.cardNumber && savedBankName

  return (
    <FieldGroup>
      <LabelledField
        id={`${idPrefix}-card`}
        label={COPY.card}
        error={errors.cardNumber ?? (isMistyped && BANK_TRANSFER_MESSAGES.cardInvalid)}
        help={!bare && COPY.cardHelp}
      >
        {(link) => (
          <>
            <Input {...link} {...card} placeholder={bare ? undefined : COPY.cardPlaceholder} disabled={disabled} />
            {bankName && (
              <p className="flex items-center gap-1.5 text-body-sm text-ink">
                <Landmark aria-hidden className="size-4 text-ink-2" />
                {bankName}
              </p>
            )}
          </>
        )}
      </LabelledField>
      <LabelledField id={`${idPrefix}-sheba`} label={COPY.sheba} error={errors.sheba}>
        {(link) => (
          <InputGroup dir="ltr">
            <InputGroupAddon>{SHEBA_PREFIX}</InputGroupAddon>
            <InputGroupInput
              {...link}
              {...sheba}
              placeholder={bare ? undefined : COPY.shebaPlaceholder}
              disabled={disabled}
            />
          </InputGroup>
        )}
      </LabelledField>
      <LabelledField id={`${idPrefix}-holder`} label={COPY.holder} error={errors.holderName}>
        {(link) => (
          <Input
            {...link}
            dir={value.holderName ? 'auto' : undefined}
            maxLength={HOLDER_NAME_MAX}
            value={value.holderName}
            disabled={disabled}
            onChange={(event) => onChange({ holderName: event.target.value })}
          />
        )}
      </LabelledField>
      {!bare && (
        <ListGroup>
          <SwitchRow
            id={`${idPrefix}-public`}
            title={COPY.showToCustomer}
            help={value.showToCustomer ? COPY.shown : COPY.hidden}
            checked={value.showToCustomer}
            disabled={disabled}
            onCheckedChange={(showToCustomer) => onChange({ showToCustomer })}
          />
        </ListGroup>
      )}
    </FieldGroup>
  )
}
