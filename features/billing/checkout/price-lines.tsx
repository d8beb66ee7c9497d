/*
 * Lays out the price as a ledger of three blocks: the plan's own prices, the sums with discount
 * and tax, and the amount to pay. The first block is worked out from plan, cycle and user count
 * and shows at once. The sums wait for the quote in `amounts`, and `payable` is decided by the
 * caller.
 */
import { Amount } from '@/kit/format/amount'
import { type AmountValue, readAmount } from '@/kit/format/numbers'
import { Ledger, LedgerLine, LedgerLines } from '@/kit/lists/ledger'
import { BILLING_COPY } from '../billing-copy'
import { getCycleBasePrice, getCycleStaffPrice, getSubscriptionTotalPrice } from '../plan-pricing'
import { CHECKOUT_COPY } from './checkout-copy'
import type { Offer } from './read-offer'
import type { Purchase } from './use-purchase'

const WORDS = 'font-semibold text-body-sm'

/**
 * The unit is left out in the lines; the payable amount at the end keeps its own.
 */
const figure = (value: AmountValue) => <Amount size="sm" unit={null} value={value} />
/**
 * Zero is written as the word for free. The subtotal and tax use `figure` instead, so a zero there
 * stays a number.
 */
const figureOrFree = (value: number) =>
  value === 0 ? <span className={WORDS}>{BILLING_COPY.free}</span> : figure(value)

/**
 * Both fields are taken from `Purchase`, so their types follow the purchase hook.
 */
interface PriceLinesProps extends Pick<Purchase, 'amounts' | 'isQuoting'> {
  offer: Offer
  userCount: number
  /**
   * Shown only once there is a quote, even though the caller may already have a figure for its
   * button.
   */
  payable: number
}

export function PriceLines({ offer: { plan, cycle }, userCount, amounts, isQuoting, payable }: PriceLinesProps) {
  // The price of one seat for the whole cycle; the seats total multiplies it by the count, so
  // 50,000 for 3 colleagues gives 150,000.
  const seatPrice = getCycleStaffPrice(plan, cycle)
  // What stands in place of a sum without a quote: a waiting text while quoting, otherwise a
  // figure without a value. With a quote it is false, and each `noSum ||` below falls through to
  // the real number.
  const noSum =
    !amounts && (isQuoting ? <span className="text-body-sm text-ink-2">{CHECKOUT_COPY.quoting}</span> : figure(null))
  return (
    <div aria-live="polite">
      <Ledger>
        <LedgerLines>
          <LedgerLine label={CHECKOUT_COPY.basePrice}>{figureOrFree(getCycleBasePrice(plan, cycle))}</LedgerLine>
          {userCount > 0 && (
            <>
              <LedgerLine label={CHECKOUT_COPY.seatPrice}>{figureOrFree(seatPrice)}</LedgerLine>
              <LedgerLine label={CHECKOUT_COPY.seats}>
                <span className={WORDS}>{BILLING_COPY.staffCount(userCount)}</span>
              </LedgerLine>
              <LedgerLine label={CHECKOUT_COPY.seatsTotal}>{figureOrFree(seatPrice * userCount)}</LedgerLine>
            </>
          )}
        </LedgerLines>
        <LedgerLines>
          <LedgerLine label={CHECKOUT_COPY.subtotal}>
            {noSum || figure(amounts?.subtotalAmount ?? getSubscriptionTotalPrice(plan, cycle, userCount))}
          </LedgerLine>
          {readAmount(amounts?.discountAmount) > 0 && (
            <LedgerLine label={CHECKOUT_COPY.coupon}>
              <Amount size="sm" unit={null} tone="success" sign="minus" value={amounts?.discountAmount} />
            </LedgerLine>
          )}
          <LedgerLine label={BILLING_COPY.tax}>{noSum || figure(amounts?.taxAmount ?? 0)}</LedgerLine>
        </LedgerLines>
        <LedgerLines>
          <LedgerLine strong label={CHECKOUT_COPY.payable}>
            <span className="block min-h-7 min-w-32">
              {noSum ||
                (payable === 0 ? (
                  <span className="text-headline">{BILLING_COPY.free}</span>
                ) : (
                  <Amount value={payable} />
                ))}
            </span>
          </LedgerLine>
        </LedgerLines>
      </Ledger>
    </div>
  )
}
