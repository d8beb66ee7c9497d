// A credit on an order: held, used by the first payment, and priced anew with every change of the order. It is given back
// when it is taken off or the visit is cancelled, also once it is used.

import { instantToWireDay, wireToInstant } from '@/core/dates/tehran'
import { CREDIT_ZERO_REASON_COPY } from '@/features/automations/credit-application'
import { refuse } from '../platform/answers'
import { DAY } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { appointments } from '../records/appointments'
import { availableOf, type Credit, type CreditMove, credits, isPastExpiry } from '../records/credits'
import { liveInvoiceOf } from '../records/invoices'
import { type AppliedCredit, type Order, orders, priceOfItems } from '../records/orders'
import { type Act, noteEvent } from './act'
import { type Basket, evaluateVoucher, evaluateWallet } from './credit-evaluation'
import { creditLabelsOf } from './credit-labels'
import { noteCreditMove, walletLotsOf } from './credits'
import { followOrder } from './invoices'

const ORDER_CREDIT_COPY = {
  walletTitle: 'کیف اعتبار',
  closed: 'این سفارش بسته شده است و دیگر تغییر نمی‌کند.',
  hasCredit: 'این سفارش اعتبار دارد. اول همان را جدا کنید.',
  notUsable: 'این اعتبار برای این مشتری قابل استفاده نیست.',
  nothingHeld: 'اعتباری روی این سفارش نگه داشته نشده است.',
  used: 'این اعتبار مصرف شده است و جدا نمی‌شود.',
}

/** How long after its visit a held credit is used without a payment. */
const AUTO_USE_AFTER = DAY

export type CreditChoice = Stored<Credit> | 'wallet'

export function basketOf(store: Store, order: Stored<Order>): Basket {
  const day = store.get(appointments, order.appointmentId)?.startTime.slice(0, 10) ?? instantToWireDay(order.createdAt)
  const total = priceOfItems(order.items)
  return { lines: order.items, total, unpaid: total - (liveInvoiceOf(store, order.id)?.paidAmount ?? 0), day }
}

export function requireOpen({ isOpen }: Order) {
  if (!isOpen) refuse(409, 'ORDER_CLOSED', ORDER_CREDIT_COPY.closed)
}

function noteMove(
  act: Act,
  order: Stored<Order>,
  { voucherId, discountAmount }: AppliedCredit,
  type: CreditMove['type'],
) {
  const { workspaceId, customerId, id: orderId } = order
  noteCreditMove(act, { workspaceId, customerId: customerId ?? '', type, amount: discountAmount, voucherId, orderId })
}

function changeHeld(store: Store, draws: AppliedCredit['draws'], sign: 1 | -1) {
  for (const { lotId, amount } of draws) {
    const lot = store.linked(credits, lotId)
    store.put(credits, { ...lot, heldAmount: lot.heldAmount + sign * amount })
  }
}

/** What is held becomes spent. */
function consume({ store, now }: Act, credit: AppliedCredit): AppliedCredit {
  const voucher = store.get(credits, credit.voucherId)
  if (voucher) store.put(credits, { ...voucher, status: 'used', heldAmount: 0, usedAt: now })
  for (const { lotId, amount } of credit.draws) {
    const lot = store.linked(credits, lotId)
    const left = { remainingAmount: (lot.remainingAmount ?? 0) - amount, heldAmount: lot.heldAmount - amount }
    store.put(credits, { ...lot, ...left, ...(left.remainingAmount === 0 && { status: 'used', usedAt: now }) })
  }
  return { ...credit, status: 'used', autoUseAt: null }
}

/** What was spent is held again, as if no payment had come yet. A held credit stays as it is. */
function unspend({ store }: Act, orderId: string, credit: AppliedCredit): AppliedCredit {
  if (credit.status === 'held') return credit
  const voucher = store.get(credits, credit.voucherId)
  const asHeld = { status: 'held' as const, usedAt: null }
  if (voucher) store.put(credits, { ...voucher, ...asHeld, heldAmount: credit.discountAmount, orderId })
  for (const { lotId, amount } of credit.draws) {
    const lot = store.linked(credits, lotId)
    // The rest of a lot that has expired or was voided since is gone: only what this order took comes back.
    const rest = lot.status === 'active' ? (lot.remainingAmount ?? 0) : 0
    const returned = { remainingAmount: rest + amount, heldAmount: lot.heldAmount + amount }
    store.put(credits, { ...lot, ...returned, status: 'active', usedAt: null })
  }
  return { ...credit, status: 'held' }
}

function drawFromWallet({ store, now }: Act, order: Stored<Order>, earlier: AppliedCredit['draws']) {
  // What this order already holds stays its own, even of a lot that has expired since.
  const offers = walletLotsOf(store, order.customerId ?? '').map((lot) => ({
    lotId: lot.id,
    amount: availableOf(lot, now) + (earlier.find(({ lotId }) => lotId === lot.id)?.amount ?? 0),
  }))
  const balance = offers.reduce((sum, { amount }) => sum + amount, 0)
  const verdict = evaluateWallet(balance, basketOf(store, order))

  const draws: AppliedCredit['draws'] = []
  let left = verdict.discount
  for (const offer of offers) {
    const amount = Math.min(offer.amount, left)
    if (amount > 0) draws.push({ lotId: offer.lotId, amount })
    left -= amount
  }
  changeHeld(store, earlier, -1)
  changeHeld(store, draws, 1)
  return { ...verdict, draws }
}

function holdVoucher({ store }: Act, order: Stored<Order>, voucherId: string) {
  const voucher = store.linked(credits, voucherId)
  const verdict = evaluateVoucher(store, voucher, basketOf(store, order))
  store.put(credits, { ...voucher, status: 'held', heldAmount: verdict.discount, orderId: order.id })
  return { ...verdict, draws: [] }
}

function priced(act: Act, order: Stored<Order>, credit: AppliedCredit): AppliedCredit {
  const { discount, reasonCode, draws } = credit.voucherId
    ? holdVoucher(act, order, credit.voucherId)
    : drawFromWallet(act, order, credit.draws)
  const visitEnd = wireToInstant(act.store.get(appointments, order.appointmentId)?.endTime) ?? act.now
  const autoUseAt = Math.max(visitEnd, act.now) + AUTO_USE_AFTER
  return { ...credit, discountAmount: discount, reasonCode, draws, autoUseAt }
}

/** A used credit stays used at its new worth, and its ledger gets the difference. Worth nothing, it is held again. */
function pricedAnew(act: Act, order: Stored<Order>, credit: AppliedCredit): AppliedCredit {
  const current = priced(act, order, unspend(act, order.id, credit))
  if (credit.status === 'held') return current
  const difference = current.discountAmount - credit.discountAmount
  if (difference !== 0)
    noteMove(act, order, { ...credit, discountAmount: Math.abs(difference) }, difference > 0 ? 'use' : 'release')
  return current.discountAmount > 0 ? consume(act, current) : current
}

/** Stores a changed order, with its credit and its invoice worked out anew. Every change of price ends here. */
export function reprice(act: Act, changed: Stored<Order>) {
  const credit = changed.credit && pricedAnew(act, changed, changed.credit)
  const before = act.store.linked(orders, changed.id).credit
  const order = act.store.put(orders, { ...changed, credit })
  followOrder(act, order)
  if (before && credit && before.discountAmount !== credit.discountAmount) noteEvent(act, order, 'order', 'repriced')
  return order
}

function requireUsable({ store, now }: Act, order: Stored<Order>, choice: CreditChoice) {
  if (choice === 'wallet') {
    if (walletLotsOf(store, order.customerId ?? '').some((lot) => availableOf(lot, now) > 0)) return
    refuse(422, 'NO_BALANCE', CREDIT_ZERO_REASON_COPY.NO_BALANCE)
  }
  const isOwn = choice.kind === 'voucher' && choice.customerId === order.customerId
  if (!isOwn || choice.status !== 'active' || isPastExpiry(choice, now))
    refuse(409, 'CREDIT_NOT_USABLE', ORDER_CREDIT_COPY.notUsable)
  const [blocker] = evaluateVoucher(store, choice, basketOf(store, order)).blockers
  if (blocker) refuse(422, blocker.code, blocker.message)
}

export function attachCredit(act: Act, order: Stored<Order>, choice: CreditChoice) {
  requireOpen(order)
  if (order.credit) refuse(409, 'ORDER_CREDIT_EXISTS', ORDER_CREDIT_COPY.hasCredit)
  requireUsable(act, order, choice)

  const source =
    choice === 'wallet'
      ? { voucherId: null, title: ORDER_CREDIT_COPY.walletTitle, benefitLabel: null }
      : { voucherId: choice.id, title: choice.title, benefitLabel: creditLabelsOf(act.store, choice).benefitLabel }
  const unpriced = { discountAmount: 0, reasonCode: null, draws: [], autoUseAt: null }
  const held = reprice(act, { ...order, credit: { ...source, ...unpriced, status: 'held' } })
  if (held.credit) noteMove(act, held, held.credit, 'hold')
  noteEvent(act, held, 'order', 'credit_attached', { title: source.title })
  return held
}

/** Gives the order's credit back to the customer, also one that was used. */
export function releaseCredit(act: Act, order: Stored<Order>, event = 'credit_released') {
  const { store } = act
  if (!order.credit) return order
  const credit = unspend(act, order.id, order.credit)
  const voucher = store.get(credits, credit.voucherId)
  if (voucher) store.put(credits, { ...voucher, status: 'active', heldAmount: 0, orderId: null })
  changeHeld(store, credit.draws, -1)
  noteMove(act, order, credit, 'release')
  noteEvent(act, order, 'order', event, { title: credit.title })
  return reprice(act, { ...order, credit: undefined })
}

export function detachCredit(act: Act, order: Stored<Order>) {
  if (!order.credit) refuse(409, 'ORDER_CREDIT_MISSING', ORDER_CREDIT_COPY.nothingHeld)
  if (order.credit.status === 'used') refuse(409, 'CREDIT_ALREADY_USED', ORDER_CREDIT_COPY.used)
  return releaseCredit(act, order, 'credit_detached')
}

/** Uses a held credit. One that takes nothing off is not burnt: the customer gets it back. */
export function spendCredit(act: Act, order: Stored<Order>) {
  const { credit } = order
  if (credit?.status !== 'held') return order
  if (credit.discountAmount === 0) return releaseCredit(act, order)
  noteMove(act, order, credit, 'use')
  return act.store.put(orders, { ...order, credit: consume(act, credit) })
}

export function spendDueCredits(act: Act, workspaceId: string) {
  for (const order of act.store.list(orders, { isOpen: true, workspaceId })) {
    const dueAt = order.credit?.autoUseAt
    if (dueAt && dueAt <= act.now) spendCredit({ ...act, now: dueAt }, order)
  }
}
