/*
 * Splits a customer's vouchers into usable and past, decides whether the wallet is worth showing,
 * and builds the summary line.
 */
import { formatToman } from '../credit-labels'
import { type CustomerCreditsView, isCreditUsable } from '../customer-credit'
import { PROFILE_CREDITS_COPY } from './profile-credits-copy'

/** A customer's credits, sorted into what the profile shows. */
export function holdingsOf({ wallet, vouchers, transactions }: CustomerCreditsView) {
  const usable = vouchers.filter(isCreditUsable)
  const history = vouchers.filter((voucher) => !isCreditUsable(voucher))
  // An empty balance doesn't hide the wallet if money is held or lots remain. With lots missing,
  // the last comparison is false.
  const walletShown = wallet && (wallet.availableAmount > 0 || wallet.heldAmount > 0 || wallet.lots?.length > 0)
  // Parts that don't apply are false and get filtered out before joining, so no stray separator
  // appears.
  const summary = [
    usable.length > 0 && PROFILE_CREDITS_COPY.vouchers(usable.length),
    walletShown && PROFILE_CREDITS_COPY.wallet(formatToman(wallet.availableAmount)),
  ]
  return {
    wallet: walletShown ? wallet : null,
    usable,
    history,
    transactions,
    isEmpty: !walletShown && vouchers.length === 0,
    summary: summary.filter(Boolean).join('، '),
  }
}

export type CreditHoldings = ReturnType<typeof holdingsOf>
