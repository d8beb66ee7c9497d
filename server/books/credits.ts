// A customer's credits apart from any order: issue, void, expiry, and the ledger that notes each.

import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import { type Credit, type CreditMove, type CreditTerms, creditMoves, credits, isPastExpiry } from '../records/credits'
import type { Customer } from '../records/customers'
import type { Act } from './act'
import { creditLabelsOf } from './credit-labels'

const CREDITS_COPY = {
  inactiveCustomer: 'برای مشتری غیرفعال اعتبار صادر نمی‌شود.',
  alreadyExpired: 'تاریخ پایان اعتبار گذشته است.',
  held: 'این اعتبار روی سفارشی نگه داشته شده است. اول آن را از سفارش جدا کنید.',
  notActive: 'این اعتبار دیگر قابل استفاده نیست و باطل نمی‌شود.',
}

/**
 * issueCredit lays the given terms over these, so a caller that passes only a kind and an amount
 * gets a fixed value on the order, with null for each term it left out.
 */
const PLAIN_TERMS: Omit<CreditTerms, 'kind'> = {
  valueType: 'fixed',
  amount: null,
  percentage: null,
  maxDiscount: null,
  minOrderAmount: null,
  allowedWeekdays: null,
  applyTarget: 'order',
  requiredServiceId: null,
  requiredCategoryId: null,
  applyServiceId: null,
  applyCategoryId: null,
}

export type NewCredit = Pick<Credit, 'kind'> &
  Partial<CreditTerms & Pick<Stored<Credit>, 'id' | 'title' | 'description' | 'expiresAt'>>

export const noteCreditMove = ({ store, now }: Act, move: CreditMove) =>
  store.put(creditMoves, { ...move, createdAt: now })

/**
 * Shared by issue, void and expiry, the moves with no order behind them, which is why orderId is
 * null in the entry.
 */
function noteOwnMove(act: Act, credit: Stored<Credit>, type: CreditMove['type']) {
  const { id, kind, workspaceId, customerId, remainingAmount, amount } = credit
  // Only a voucher is named in its ledger entry; a wallet lot is noted by customer and amount
  // alone.
  const voucherId = kind === 'voucher' ? id : null
  // What is left counts before the face value: a wallet lot of 50,000 with 20,000 left is noted as
  // 20,000. A credit without a remaining amount falls back to its amount, which may itself be
  // null.
  noteCreditMove(act, { workspaceId, customerId, type, amount: remainingAmount ?? amount, voucherId, orderId: null })
}

/** The lots that are not used up, in the order of spending: what expires first goes first. */
export const walletLotsOf = (store: Store, customerId: string) =>
  store
    .list(credits, { customerId, kind: 'wallet', status: 'active' })
    .sort((a, b) => (a.expiresAt ?? Number.MAX_VALUE) - (b.expiresAt ?? Number.MAX_VALUE))

export function issueCredit(act: Act, customer: Stored<Customer>, fields: NewCredit) {
  const { store, now } = act
  const { id, title, description = null, expiresAt = null, ...given } = fields
  if (!customer.isActive) refuse(409, 'CUSTOMER_INACTIVE', CREDITS_COPY.inactiveCustomer)
  // An expiry equal to now still passes; only an earlier one is refused.
  if (expiresAt !== null && expiresAt < now) refuse(400, 'CREDIT_EXPIRY_PASSED', CREDITS_COPY.alreadyExpired)

  const terms = { ...PLAIN_TERMS, ...given }
  // An empty title also falls back to the label made from the terms. Only a wallet lot starts with
  // a remaining amount, equal to its full amount, because it can be spent in parts.
  const credit = store.put(credits, {
    ...terms,
    id,
    workspaceId: customer.workspaceId,
    customerId: customer.id,
    title: title || creditLabelsOf(store, terms).benefitLabel,
    description,
    status: 'active',
    remainingAmount: terms.kind === 'wallet' ? terms.amount : null,
    heldAmount: 0,
    orderId: null,
    expiresAt,
    usedAt: null,
    voidedAt: null,
    voidReason: null,
    createdAt: now,
  })
  noteOwnMove(act, credit, 'issue')
  return credit
}

export function voidCredit(act: Act, credit: Stored<Credit>, reason?: string) {
  // A lot can be active and still have a part held by an order, so the held amount is checked
  // besides the status.
  if (credit.status === 'held' || credit.heldAmount > 0) refuse(409, 'CREDIT_HELD', CREDITS_COPY.held)
  if (credit.status !== 'active') refuse(409, 'CREDIT_NOT_ACTIVE', CREDITS_COPY.notActive)
  noteOwnMove(act, credit, 'void')
  // The spread keeps remainingAmount as it was, so the voided record still shows what was lost. An
  // empty reason is stored as null.
  return act.store.put(credits, { ...credit, status: 'voided', voidedAt: act.now, voidReason: reason || null })
}

/** What an order holds was taken in time: it expires only once it is given back. */
export function expireCredits(act: Act, workspaceId: string) {
  // Partly held lots are left out here and are picked up by a later run, once their held amount is
  // back to 0.
  for (const credit of act.store.list(credits, { status: 'active', heldAmount: 0, workspaceId })) {
    if (!isPastExpiry(credit, act.now)) continue
    act.store.put(credits, { ...credit, status: 'expired' })
    noteOwnMove(act, credit, 'expire')
  }
}
