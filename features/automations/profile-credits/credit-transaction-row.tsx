/*
 * Draws one line of the credit ledger: what happened, to which credit, on which order, when and
 * for how much. The type decides both label and sign, and parts without data are left out.
 */
import { formatPersianDateTime } from '@/core/dates/display'
import { readJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { Link } from '@/core/router'
import { orderPath } from '@/features/orders/order-paths'
import { Amount, type AmountProps } from '@/kit/format/amount'
import { CREDIT_COPY } from '../credit-copy'
import { TRANSACTION_LABEL, TRANSACTION_SIGN } from '../credit-labels'
import type { CreditTransaction } from '../customer-credit'
import { PROFILE_CREDITS_COPY } from './profile-credits-copy'

/**
 * Keyed by the sign of a transaction type. The brackets are needed because a bare negative number
 * can't be a property name.
 */
const AMOUNT_LOOK = {
  1: { sign: 'plus', className: 'text-credit' },
  0: { tone: 'muted' },
  [-1]: { sign: 'minus' },
} satisfies Record<number, AmountProps>

export function CreditTransactionRow({ transaction }: { transaction: CreditTransaction }) {
  const { type, amount, credit, order, createdAt } = transaction
  // Nineteen characters hold a date and a time to the second; anything after them is cut before
  // parsing.
  const at = readJalaliDateTime(createdAt?.slice(0, 19))
  // The sign comes from the type, not the number: an amount of -30,000 under sign 1 is drawn as
  // plus 30,000. A zero is still drawn; only a missing amount is not.
  return (
    <li className="flex items-start justify-between gap-3 py-3">
      <div className="flex min-w-0 flex-col items-start">
        <span className="font-medium text-body">{TRANSACTION_LABEL[type]}</span>
        <span dir="auto" className="line-clamp-2 text-body-sm text-ink-2">
          {credit?.title ?? CREDIT_COPY.wallet}
        </span>
        {order && (
          <Link href={orderPath(order.id)} className="touch-target text-caption text-ink-2">
            {PROFILE_CREDITS_COPY.order(order.orderNumber)}
          </Link>
        )}
        {at && (
          <span className="nums-tabular text-caption text-ink-3">{toPersianDigits(formatPersianDateTime(at))}</span>
        )}
      </div>
      {amount != null && <Amount value={Math.abs(amount)} size="sm" {...AMOUNT_LOOK[TRANSACTION_SIGN[type]]} />}
    </li>
  )
}
