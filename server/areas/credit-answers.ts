/*
 * Turns stored credits and their moves into the answers clients read: one credit, a customer's
 * whole credit page, and the choices for a basket. Linked records are looked up at answer time and
 * shrunk to an id and a label, and stored instants become wire times. Nothing here writes. The
 * credit page shows everything the customer has had, while the choices cover only what could be
 * spent now.
 */
import { instantToWire } from '@/core/dates/tehran'
import type {
  CreditOptions,
  CreditTransaction,
  CustomerCredit,
  CustomerCreditsView,
} from '@/features/automations/customer-credit'
import { type Basket, evaluateVoucher, evaluateWallet } from '../books/credit-evaluation'
import { creditLabelsOf } from '../books/credit-labels'
import { walletLotsOf } from '../books/credits'
import type { Kind, Store, Stored } from '../platform/store'
import { availableOf, type Credit, type CreditMove, creditMoves, credits } from '../records/credits'
import { orders } from '../records/orders'
import { megaCategories, services } from '../records/services'
import { wireOrNull } from './wire-times'

/**
 * Gives null both for a condition that was never set and for an id whose record is not found, so a
 * reader cannot tell the two apart.
 */
function namedOf<T extends { name: string }>(store: Store, kind: Kind<T>, id: string | null) {
  const record = store.get(kind, id)
  return record ? { id: record.id, name: record.name } : null
}

export function creditAnswer(store: Store, credit: Stored<Credit>, now: number): CustomerCredit {
  // The order is looked up only while the credit is held; in any other status, or when the order
  // is not found, activeApplication is null.
  const holder = credit.status === 'held' && store.get(orders, credit.orderId)
  // The remaining fields are spread first and the keys below replace some of them, such as the raw
  // instants. Moving the spread to the end would let the stored numbers win.
  const { updatedAt: _, ...fields } = credit
  return {
    ...fields,
    ...creditLabelsOf(store, credit),
    availableAmount: credit.kind === 'wallet' ? availableOf(credit, now) : null,
    requiredService: namedOf(store, services, credit.requiredServiceId),
    requiredCategory: namedOf(store, megaCategories, credit.requiredCategoryId),
    applyService: namedOf(store, services, credit.applyServiceId),
    applyCategory: namedOf(store, megaCategories, credit.applyCategoryId),
    expiresAt: wireOrNull(credit.expiresAt),
    usedAt: wireOrNull(credit.usedAt),
    voidedAt: wireOrNull(credit.voidedAt),
    createdAt: instantToWire(credit.createdAt),
    activeApplication: holder
      ? { orderId: holder.id, orderNumber: holder.orderNumber, autoUseAt: wireOrNull(holder.credit?.autoUseAt) }
      : null,
  }
}

function moveAnswer(
  store: Store,
  { id, type, amount, voucherId, orderId, createdAt }: Stored<CreditMove>,
): CreditTransaction {
  const voucher = store.get(credits, voucherId)
  const order = store.get(orders, orderId)
  return {
    id,
    type,
    amount,
    credit: voucher ? { id: voucher.id, title: voucher.title } : null,
    order: order ? { id: order.id, orderNumber: order.orderNumber } : null,
    createdAt: instantToWire(createdAt),
  }
}

/**
 * An empty list sums to 0. The time is passed along because what a lot has available depends on
 * it.
 */
const balanceOf = (lots: Credit[], now: number) => lots.reduce((sum, lot) => sum + availableOf(lot, now), 0)

/** Vouchers and ledger come newest first. A wallet that is used up is still one: its ledger tells where the money went. */
export function customerCreditsAnswer(store: Store, customerId: string, now: number): CustomerCreditsView {
  const lots = store.list(credits, { customerId, kind: 'wallet' })
  const answersOf = (all: Stored<Credit>[]) => all.map((credit) => creditAnswer(store, credit, now))
  // Held money is summed over all lots, whatever their status, and reported beside the available
  // amount, not inside it.
  const heldAmount = lots.reduce((sum, lot) => sum + lot.heldAmount, 0)
  return {
    wallet: lots.length > 0 ? { availableAmount: balanceOf(lots, now), heldAmount, lots: answersOf(lots) } : null,
    vouchers: answersOf(store.list(credits, { customerId, kind: 'voucher' }).reverse()),
    transactions: store
      .list(creditMoves, { customerId })
      .map((move) => moveAnswer(store, move))
      .reverse(),
  }
}

/** A voucher whose conditions hold may be chosen even while it takes nothing off: its service can still be added. */
export function creditChoicesAnswer(
  store: Store,
  customerId: string,
  basket: Basket,
  now: number,
): Pick<CreditOptions, 'wallet' | 'vouchers'> {
  // A customer without lots gets a null wallet; one whose lots are empty gets a wallet that cannot
  // be selected.
  const lots = walletLotsOf(store, customerId)
  const availableAmount = balanceOf(lots, now)
  const wallet = {
    availableAmount,
    selectable: availableAmount > 0,
    evaluation: evaluateWallet(availableAmount, basket),
  }
  // Only active vouchers are offered, so one that an order already holds is missing here, even for
  // that same order.
  const vouchers = store.list(credits, { customerId, kind: 'voucher', status: 'active' }).map((voucher) => {
    const evaluation = evaluateVoucher(store, voucher, basket)
    return { credit: creditAnswer(store, voucher, now), selectable: evaluation.conditionsMet, evaluation }
  })
  // The largest discount comes first, and vouchers of equal discount keep the order of the list.
  return {
    wallet: lots.length > 0 ? wallet : null,
    vouchers: vouchers.sort((a, b) => b.evaluation.discount - a.evaluation.discount),
  }
}
