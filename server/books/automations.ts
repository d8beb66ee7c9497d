// The one way out for an SMS: its text, its charge, its run and its row in the send history.

import { instantToWire } from '@/core/dates/tehran'
import type { SkipReason } from '@/features/automations/automation-labels'
import type { RecipeConfig } from '@/features/automations/credit-recipes'
import { refuse } from '../platform/answers'
import type { Store, Stored } from '../platform/store'
import { type Facts, TEMPLATES, type Template, type TemplateKey, templateOf } from '../records/automation-templates'
import {
  type Automation,
  type AutomationRun,
  automationOf,
  automationRuns,
  automations,
  configOf,
} from '../records/automations'
import { type Customer, customers } from '../records/customers'
import { members } from '../records/members'
import { type SentNotification, sentNotifications } from '../records/notifications'
import { chargeSms } from '../records/sms-wallets'
import { workspaces } from '../records/workspaces'
import type { Act } from './act'

const AUTOMATIONS_COPY = {
  alreadyAdded: 'این مورد قبلاً به فهرست اضافه شده است.',
}

/** No message but a built-in one goes out from the first hour until the second. */
const QUIET_HOURS = { from: '22:00', until: '08:00' }

export type Sender = Pick<Automation, 'workspaceId' | 'templateKey' | 'config'>

export interface Message extends Facts, Pick<AutomationRun, 'customerId' | 'reward'> {}

export function addAutomation(
  store: Store,
  workspaceId: string,
  now: number,
  template: Template,
  own?: Partial<Automation>,
) {
  const { key: templateKey, title: name, startsOff } = template
  const usual = { name, description: null, isEnabled: !startsOff, config: {} }
  return store.put(automations, { ...usual, ...own, workspaceId, templateKey, settledUntil: now })
}

/** Gives messages that went out all along a place in the list, and with it a switch. */
export function listBuiltIns(store: Store, workspaceId: string, now: number, feature: Template['builtIn']) {
  for (const template of TEMPLATES) {
    // The panel stops naming the messages of a visit by itself once the list has any row.
    const belongs = template.builtIn === 'visits' || template.builtIn === feature
    if (belongs && !automationOf(store, workspaceId, template.key)) addAutomation(store, workspaceId, now, template)
  }
}

/** Without the settings that its template does not have: a stray percentage would turn any rule into cashback. */
const ownSettings = ({ defaultConfig = {} }: Template, config: RecipeConfig): RecipeConfig =>
  Object.fromEntries(Object.entries(config).filter(([field]) => field in defaultConfig))

/** Adds a template at the business's wish. */
export function installAutomation(
  store: Store,
  workspaceId: string,
  now: number,
  template: Template,
  { config = {}, ...own }: Partial<Automation>,
) {
  if (automationOf(store, workspaceId, template.key))
    refuse(409, 'AUTOMATION_ALREADY_ADDED', AUTOMATIONS_COPY.alreadyAdded)
  const added = addAutomation(store, workspaceId, now, template, { ...own, config: ownSettings(template, config) })
  // Credit rules have a list of their own.
  if (!template.defaultConfig) listBuiltIns(store, workspaceId, now, 'visits')
  return added
}

export function changeAutomation(
  store: Store,
  automation: Stored<Automation>,
  now: number,
  { isEnabled = automation.isEnabled, config = automation.config }: Partial<Automation>,
) {
  return store.put(automations, {
    ...automation,
    isEnabled,
    config: ownSettings(templateOf(automation.templateKey), config),
    // What fell due while it was off is not made up for.
    settledUntil: automation.isEnabled ? automation.settledUntil : Math.max(automation.settledUntil, now),
  })
}

/** Greets the customer, or without a name the owner, and is signed by the business. */
function wordSms(store: Store, workspaceId: string, firstName: string | undefined, says: string, remark?: string) {
  const greeting = firstName ? `${firstName} عزیز، ` : ''
  return [greeting + says, remark, store.linked(workspaces, workspaceId).name].filter(Boolean).join('\n')
}

export function composeText(store: Store, sender: Sender, firstName: string | undefined, facts: Facts) {
  const says = templateOf(sender.templateKey).says({ ...configOf(sender), ...facts })
  return wordSms(store, sender.workspaceId, firstName, says, facts.remark)
}

export const textOf = (store: Store, sender: Sender, message: Message) =>
  composeText(store, sender, store.get(customers, message.customerId)?.firstName, message)

export function isQuietHour(at: number) {
  const time = instantToWire(at).slice(11, 16)
  return time >= QUIET_HOURS.from || time < QUIET_HOURS.until
}

function noteRun({ store, now }: Act, sender: Sender, { customerId, reward }: Message, skipReason: SkipReason | null) {
  const { workspaceId, templateKey } = sender
  const status = skipReason ? 'skipped' : 'completed'
  store.put(automationRuns, { workspaceId, templateKey, customerId, reward, status, skipReason, createdAt: now })
  return skipReason === null
}

type Sms = Pick<SentNotification, 'workspaceId' | 'customerId' | 'title' | 'content'>

/** To the customer, or without one to the owner. False when the wallet cannot pay for it. */
function deliverSms({ store, now }: Act, sms: Sms) {
  const { workspaceId, customerId, content } = sms
  if (!chargeSms(store, workspaceId, content, now).isPaid) return false
  const memberId = customerId ? null : (store.list(members, { workspaceId, role: 'owner' })[0]?.id ?? null)
  store.put(sentNotifications, { ...sms, memberId, channel: 'sms', status: 'success', createdAt: now })
  return true
}

/** A message that no automation stands for. Says whether it went out. */
export function writeTo(act: Act, customer: Stored<Customer>, title: string, says: string) {
  const { id: customerId, workspaceId, firstName } = customer
  return deliverSms(act, { workspaceId, customerId, title, content: wordSms(act.store, workspaceId, firstName, says) })
}

/** Says whether the message went out. */
export function send(act: Act, sender: Sender, message: Message) {
  const { workspaceId } = sender
  const { customerId } = message
  const { title, builtIn } = templateOf(sender.templateKey)
  if (!builtIn && isQuietHour(act.now)) return noteRun(act, sender, message, 'QUIET_HOURS')

  const isSent = deliverSms(act, { workspaceId, customerId, title, content: textOf(act.store, sender, message) })
  return noteRun(act, sender, message, isSent ? null : 'INSUFFICIENT_WALLET_BALANCE')
}

/** Sends the message of an occasion if the business wants it, and says whether it went out. */
export function fire(act: Act, workspaceId: string, templateKey: TemplateKey, message: Message) {
  if (act.isQuiet || act.store.get(customers, message.customerId)?.deletedAt) return false
  const automation = automationOf(act.store, workspaceId, templateKey)
  if (automation?.isEnabled) return send(act, automation, message)
  if (!templateOf(templateKey).builtIn) return false
  // Whoever booked the visit expects its message, so the history says why there was none.
  if (automation) return noteRun(act, automation, message, 'AUTOMATION_DISABLED')
  return send(act, { workspaceId, templateKey, config: {} }, message)
}
