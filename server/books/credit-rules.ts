// The automations that give credit. The credit is given also when its message cannot be sent.

import { instantToWireDay, wireToInstant } from '@/core/dates/tehran'
import type { RecipeConfig, RecipeKey } from '@/features/automations/credit-recipes'
import { formatToman } from '@/kit/format/numbers'
import { DAY } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import type { Appointment } from '../records/appointments'
import { templateOf } from '../records/automation-templates'
import { type Automation, automationOf, automationRuns, configOf } from '../records/automations'
import { type Credit, credits } from '../records/credits'
import { customers } from '../records/customers'
import { type Order, orders, totalsOf } from '../records/orders'
import type { Act } from './act'
import { fire, send } from './automations'
import { creditLabelsOf } from './credit-labels'
import { issueCredit, voidCredit } from './credits'

const TAKEN_BACK = 'سفارشی که این اعتبار برایش داده شده بود حذف شد.'

const ROUND_TO = 1000

/** A share of the order for cashback, and the rule's fixed amount for every other. */
export function rewardOf({ percent, cap = Number.POSITIVE_INFINITY, amount = 0 }: RecipeConfig, orderTotal: number) {
  return percent === undefined ? amount : Math.min(cap, Math.floor((orderTotal * percent) / 100 / ROUND_TO) * ROUND_TO)
}

function runningRule({ store, isQuiet }: Act, workspaceId: string, key: RecipeKey) {
  const rule = isQuiet ? undefined : automationOf(store, workspaceId, key)
  return rule?.isEnabled ? rule : undefined
}

/** Cashback adds up in the wallet; the other rules give a voucher, which may ask for a minimum order. */
export function giveByRule(act: Act, rule: Automation, customerId: string, order?: Stored<Order>) {
  const customer = act.store.linked(customers, customerId)
  const config = configOf(rule)
  const amount = rewardOf(config, order ? totalsOf(order).totalAmount : 0)
  if (amount <= 0 || !customer.isActive || customer.deletedAt) return

  const { percent, minOrderAmount, expiresInDays = 0 } = config
  const { id: creditId } = issueCredit(act, customer, {
    ...(percent === undefined ? { kind: 'voucher', minOrderAmount: minOrderAmount || null } : { kind: 'wallet' }),
    amount,
    title: templateOf(rule.templateKey).title,
    expiresAt: wireToInstant(`${instantToWireDay(act.now + expiresInDays * DAY)}T23:59:59`),
  })
  send(act, rule, { customerId, amount, reward: { creditId, orderId: order?.id } })
}

/** For an order that has just been closed. */
export function rewardVisit(act: Act, order: Stored<Order>) {
  const { workspaceId, customerId } = order
  if (!customerId) return
  const cashback = runningRule(act, workspaceId, 'credit_cashback')
  const welcome = runningRule(act, workspaceId, 'credit_first_visit')
  const stampCard = runningRule(act, workspaceId, 'credit_stamp_card')

  if (cashback && totalsOf(order).totalAmount >= (configOf(cashback).minOrderAmount ?? 0))
    giveByRule(act, cashback, customerId, order)
  if (!welcome && !stampCard) return
  const visits = act.store.list(orders, { customerId, orderStatus: 'completed', isOpen: false }).length
  if (welcome && visits === 1) giveByRule(act, welcome, customerId, order)
  if (stampCard && visits % (configOf(stampCard).n ?? 0) === 0) giveByRule(act, stampCard, customerId, order)
}

export function compensateCancellation(act: Act, { workspaceId, customerId }: Appointment) {
  const rule = runningRule(act, workspaceId, 'credit_cancel_compensation')
  if (rule) giveByRule(act, rule, customerId)
}

/** What an order earned goes with it, as far as it is neither spent nor held on another. */
export function takeBackRewards(act: Act, { id, customerId }: Stored<Order>) {
  for (const { reward } of act.store.list(automationRuns, { customerId })) {
    const credit = reward?.orderId === id ? act.store.get(credits, reward.creditId) : undefined
    if (credit?.status === 'active' && credit.heldAmount === 0) voidCredit(act, credit, TAKEN_BACK)
  }
}

export const benefitOf = (store: Store, credit: Credit) =>
  credit.kind === 'wallet' ? formatToman(credit.remainingAmount) : creditLabelsOf(store, credit).benefitLabel

/** For a credit given by hand: a rule tells of its own. Says whether an SMS went out, as the owner's own message should. */
export function announceCredit(act: Act, credit: Credit) {
  const { workspaceId, customerId, description } = credit
  const templateKey = 'credit_issued'
  const message = { customerId, benefit: benefitOf(act.store, credit), remark: description ?? undefined }
  return description && !automationOf(act.store, workspaceId, templateKey)
    ? send(act, { workspaceId, templateKey, config: {} }, message)
    : fire(act, workspaceId, templateKey, message)
}
