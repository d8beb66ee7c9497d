/*
 * Turns automation records into the answers that the settings pages read: templates, rules with
 * their results, single runs, a preview of a message with its cost, and a report on credits. The
 * functions read the store and change nothing in it. The figures of the last 30 days share one
 * window that ends at the given moment. A rule's statistics are made from a list of runs that the
 * caller passes in, so one reading can serve several rules.
 */
import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import type * as Wire from '@/features/automations/automation'
import { getSkipReasonLabel } from '@/features/automations/automation-labels'
import { formatTime } from '@/kit/format/day-and-time'
import { formatToman } from '@/kit/format/numbers'
import { composeText, type Sender } from '../books/automations'
import { rewardOf } from '../books/credit-rules'
import { wordVisitTime } from '../books/customer-texts'
import { DAY } from '../platform/clock'
import { isDeleted, type Store, type Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { appointments } from '../records/appointments'
import { type Template, templateOf } from '../records/automation-templates'
import { type Automation, type AutomationRun, automationRuns, configOf } from '../records/automations'
import { creditMoves, credits } from '../records/credits'
import { customers } from '../records/customers'
import { orders } from '../records/orders'
import { smsCostOf } from '../records/sms-wallets'

/**
 * A fixed span of 30 days and not a calendar month, in line with the fields whose names end in
 * 30d.
 */
const MONTH = 30 * DAY

/** Whom and what a preview speaks of. */
const EXAMPLE = { firstName: 'سارا', time: '16:30', orderTotal: 600_000, count: 12, benefit: formatToman(100_000) }

/**
 * Gives the key, title and timing twice, at the top level and under display. A template without a
 * default configuration answers with an empty object.
 */
export function templateAnswer({ id, key, title, when, group, defaultConfig = {} }: Template) {
  const display = { key, titleFa: title, whenFa: when, group }
  return { id, name: key, title, description: when, defaultConfig, display } satisfies Wire.AutomationTemplate
}

export const recentRuns = (store: Store, workspaceId: string, now: number) =>
  store.list(automationRuns, { workspaceId }).filter(({ createdAt }) => createdAt > now - MONTH)

/** A rule counts the credits that it gave, whether or not their message went out. */
export function statsOf(runs: AutomationRun[]) {
  // Runs in other states, such as one still in progress, count neither as sent nor as missed. A
  // run with a reward is never missed, even if its message failed.
  const missed = runs.filter(({ status, reward }) => !reward && ['failed', 'skipped', 'canceled'].includes(status))
  // A missing reason becomes an empty list and drops out, so notSent can be higher than the number
  // of reasons.
  const reasons = missed.flatMap(({ skipReason }) => skipReason ?? [])
  const countOf = (reason: string) => reasons.filter((other) => other === reason).length
  // Each distinct reason is ranked by how often it occurs: of one opt-out and two quiet hours, the
  // latter wins. A tie goes to the reason met first, because the sort is stable. Without reasons
  // the result is undefined, and that is what the label function gets.
  const [commonest] = [...new Set(reasons)].sort((a, b) => countOf(b) - countOf(a))
  return {
    sent: runs.filter(({ status, reward }) => reward || status === 'completed').length,
    notSent: missed.length,
    topNotSentReasonFa: getSkipReasonLabel(commonest),
  }
}

export function automationAnswer(automation: Stored<Automation>, recent: AutomationRun[]): Wire.Automation {
  const { id, name, description, isEnabled, config, templateKey } = automation
  const template = templateOf(templateKey)
  // The template's id and display move up to the rule itself, and what is left is nested as its
  // template.
  const { id: automationTemplateId, display, ...automationTemplate } = templateAnswer(template)
  return {
    id,
    name,
    description,
    isEnabled,
    config,
    automationTemplateId,
    automationTemplate,
    display: { ...display, removable: !template.builtIn },
    stats30d: statsOf(recent.filter((run) => run.templateKey === templateKey)),
  }
}

export function runAnswer(store: Store, run: Stored<AutomationRun>): Wire.AutomationRun {
  const { id, status, skipReason, createdAt } = run
  // The customer may no longer be found, and then the run is still listed, with null for the name.
  const customer = store.get(customers, run.customerId)
  return {
    id,
    status,
    skipReason,
    customerName: customer ? fullNameOf(customer) : null,
    startedAt: instantToWire(createdAt),
  }
}

function countRecentVisits(store: Store, workspaceId: string, now: number) {
  // The bounds are put in the same written form as the visits' start times, so they can be
  // compared as text. The earliest moment is excluded and the present one included, which leaves
  // out visits still to come.
  const [from, until] = [instantToWire(now - MONTH), instantToWire(now)]
  return store
    .list(appointments, { workspaceId })
    .filter(({ startTime, status }) => startTime > from && startTime <= until && status !== 'cancelled').length
}

export function previewAnswer(store: Store, sender: Sender, now: number): Wire.AutomationPreview {
  const { group, isPerVisit } = templateOf(sender.templateKey)
  // The name, time and order total are taken out because they are reworked below. The count and
  // the benefit go into the text as they are.
  const { firstName, time, orderTotal, ...facts } = EXAMPLE
  // A message to the owner is composed without a customer's name. The example visit is set for
  // tomorrow at 16:30, and the amount is what this rule would give for an order of 600,000.
  const text = composeText(store, sender, group === 'owner' ? undefined : firstName, {
    ...facts,
    time: formatTime(time),
    when: wordVisitTime(`${instantToWireDay(now + DAY)}T${time}`, now),
    amount: rewardOf(configOf(sender), orderTotal),
  })
  const cost = smsCostOf(text)
  // Only a message sent per visit can be estimated, by taking the visits of the last 30 days as
  // the coming month's. At 200 toman a message and 40 visits that is 8,000. Other rules get null,
  // not zero.
  const monthlyEstimate = isPerVisit
    ? { costToman: cost.costToman * countRecentVisits(store, sender.workspaceId, now) }
    : null
  return { text, ...cost, monthlyEstimate }
}

/**
 * A missing amount counts as 0, so a percentage voucher doesn't spoil the sum.
 */
const sumOf = (amounts: (number | null)[]) => amounts.reduce<number>((sum, amount) => sum + (amount ?? 0), 0)

/** A voucher for a percentage has no amount until it is used, and counts only then. Nobody spends a deleted customer's. */
export function creditReport(store: Store, workspaceId: string, now: number): Wire.CreditReport {
  // Held credit still counts as active, since it hasn't been spent. Customers are checked one by
  // one because a credit's status alone doesn't show that its owner was deleted.
  const live = store
    .list(credits, { workspaceId })
    .filter(({ status }) => status === 'active' || status === 'held')
    .filter(({ customerId }) => !isDeleted(store.linked(customers, customerId)))
  const moves = store.list(creditMoves, { workspaceId }).filter(({ createdAt }) => createdAt > now - MONTH)
  // A set, so an order with several use moves is counted once.
  const users = new Set(moves.filter(({ type }) => type === 'use').map(({ orderId }) => orderId))
  // A cancelled visit has given its credit back.
  const used = [...users].flatMap((id) => store.get(orders, id)?.credit ?? []).filter(({ status }) => status === 'used')
  // A credit with 0 remaining adds 0; only a missing remainder falls back to the full amount. The
  // used sum takes the discount that the orders hold now and not the amounts of the moves, while
  // the issued sum is read from the moves.
  return {
    activeToman: sumOf(live.map(({ remainingAmount, amount }) => remainingAmount ?? amount)),
    usedToman30d: sumOf(used.map(({ discountAmount }) => discountAmount)),
    issuedToman30d: sumOf(moves.filter(({ type }) => type === 'issue').map(({ amount }) => amount)),
    ordersWithCredit30d: used.length,
  }
}
