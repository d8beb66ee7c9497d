import type { CreditAttachBody, CreditOptions, CustomerCreditsView } from './customer-credit'

/** `NO_CREDIT`, `WALLET_CREDIT` or the id of a voucher. */
export type CreditChoice = string

export const NO_CREDIT: CreditChoice = ''
export const WALLET_CREDIT: CreditChoice = 'wallet'

export const hasCreditChoices = ({ wallet, vouchers }: CreditOptions) => wallet !== null || vouchers.length > 0

/** What the options say about the choice; nothing for `NO_CREDIT` and for a credit that they do not offer. */
export function getChoiceOption(options: CreditOptions | null | undefined, choice: CreditChoice) {
  if (choice === WALLET_CREDIT) return options?.wallet ?? undefined
  return options?.vouchers.find(({ credit }) => credit.id === choice)
}

export const getChoiceDiscount = (options: CreditOptions | null | undefined, choice: CreditChoice): number =>
  getChoiceOption(options, choice)?.evaluation.discount ?? 0

/** The choice as a booking and the attach call send it; null for `NO_CREDIT`. */
export function getChoiceBody(choice: CreditChoice): CreditAttachBody | null {
  if (choice === NO_CREDIT) return null
  return choice === WALLET_CREDIT ? { useWallet: true } : { creditId: choice }
}

export const getBodyChoice = ({ useWallet, creditId }: { useWallet?: true; creditId?: string }): CreditChoice =>
  useWallet ? WALLET_CREDIT : (creditId ?? NO_CREDIT)

/** What the customer's ledger says was put aside for an order. */
export function getHeldChoice({ transactions }: Pick<CustomerCreditsView, 'transactions'>, orderId: string) {
  const hold = transactions.find(({ type, order }) => type === 'hold' && order?.id === orderId)
  if (!hold) return NO_CREDIT
  return hold.credit ? hold.credit.id : WALLET_CREDIT
}
