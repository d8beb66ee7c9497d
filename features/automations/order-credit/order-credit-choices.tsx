/*
 * Picks what stands in the place of the credit options: an error with a retry, a sentence when
 * nothing can be used, or the picker.
 */
import type { Read } from '@/core/use-read'
import { ErrorState } from '@/kit/feedback/error-state'
import { type CreditChoice, hasCreditChoices } from '../credit-choice'
import { CreditPicker } from '../credit-picker'
import type { CreditOptions } from '../customer-credit'
import { ORDER_CREDIT_COPY } from './order-credit-copy'

interface OrderCreditChoicesProps {
  options: Read<CreditOptions>
  value: CreditChoice
  onChange: (choice: CreditChoice) => void
  hideNone?: boolean
}

export function OrderCreditChoices({ options: { status, data, reload }, ...picker }: OrderCreditChoicesProps) {
  if (status === 'failed') return <ErrorState title={ORDER_CREDIT_COPY.loadFailed} onRetry={reload} />
  // Missing data is not the same as no choices: it falls through to the picker, which shows the
  // loading state.
  if (data && !hasCreditChoices(data)) {
    return <p className="py-6 text-center text-body-sm text-ink-2">{ORDER_CREDIT_COPY.nothingUsable}</p>
  }
  return <CreditPicker options={data} isLoading={status === 'loading'} {...picker} />
}
