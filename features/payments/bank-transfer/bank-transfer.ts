/*
 * Turns bank details between their stored form and the form's, and checks them. `bankDetailsOf`
 * reads a payment method into bare digits, `bankTransferErrors` judges what the form holds, and
 * `toBankTransferConfiguration` builds what is written back. The last two tidy their input the
 * same way, so what was checked is what gets written; building does no checking itself.
 */
import {
  CARD_LENGTH,
  digitsOnly,
  isValidCardNumber,
  isValidSheba,
  SHEBA_LENGTH,
  SHEBA_PREFIX,
  shebaDigits,
} from '../bank-numbers'
import { depositCardField } from '../deposit-eligibility'
import type { CheckoutVisibility, PaymentMethod, WrittenConfiguration } from '../payment-method'
import { BANK_TRANSFER_MESSAGES as MESSAGES } from './bank-transfer-copy'

const HOLDER_NAME_MIN = 2
/**
 * Also the input's `maxLength`; the check below measures the trimmed name.
 */
export const HOLDER_NAME_MAX = 60

/** As the inputs hold them: ASCII digits, the Sheba without its "IR". */
export interface BankDetails {
  cardNumber: string
  sheba: string
  holderName: string
}

export type BankTransferErrors = Partial<Record<keyof BankDetails, string>>

/**
 * The card number is not cut to length, so 17 digits are reported as a wrong length and not
 * quietly shortened. The Sheba is cut to 24.
 */
const tidied = (values: Partial<BankDetails>): BankDetails => ({
  cardNumber: digitsOnly(values.cardNumber),
  sheba: shebaDigits(values.sheba),
  holderName: values.holderName?.trim() ?? '',
})

/**
 * The stored "IR" falls away with everything else that is no digit; a missing field becomes an
 * empty text.
 */
export const bankDetailsOf = (method: PaymentMethod | undefined): BankDetails => ({
  cardNumber: digitsOnly(depositCardField(method, 'cardNumber'), CARD_LENGTH),
  sheba: shebaDigits(depositCardField(method, 'sheba')),
  holderName: depositCardField(method, 'holderName'),
})

/** Whatever is given must be right; only a card that customers are shown must be given at all. */
export function bankTransferErrors(
  values: Partial<BankDetails> & { checkoutVisibility?: CheckoutVisibility },
): BankTransferErrors {
  const { cardNumber, sheba, holderName } = tidied(values)
  const errors: BankTransferErrors = {}
  if (cardNumber && !isValidCardNumber(cardNumber))
    errors.cardNumber = cardNumber.length === CARD_LENGTH ? MESSAGES.cardInvalid : MESSAGES.cardIncomplete
  if (sheba && !isValidSheba(sheba))
    errors.sheba = sheba.length === SHEBA_LENGTH ? MESSAGES.shebaInvalid : MESSAGES.shebaIncomplete
  if (holderName && (holderName.length < HOLDER_NAME_MIN || holderName.length > HOLDER_NAME_MAX))
    errors.holderName = MESSAGES.holderName
  // Cannot overwrite an earlier error: the name's key is used only when the name is empty, the
  // card's only when card and Sheba are both empty, and empty fields passed the checks above.
  if (values.checkoutVisibility === 'PUBLIC' && !(holderName && (cardNumber || sheba)))
    errors[holderName ? 'cardNumber' : 'holderName'] = MESSAGES.publicNeedsDetails
  return errors
}

export function toBankTransferConfiguration(values: Partial<BankDetails>): WrittenConfiguration {
  const { cardNumber, sheba, holderName } = tidied(values)
  // Spreading an empty text adds nothing, so an empty field's key is left out and not written as
  // "".
  return {
    ...(cardNumber && { cardNumber }),
    ...(sheba && { sheba: SHEBA_PREFIX + sheba }),
    ...(holderName && { holderName }),
  }
}
