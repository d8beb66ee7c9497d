import { DAY } from '../platform/clock'
import { defineKind, type Store } from '../platform/store'

export const SMS_WALLET_STATUSES = ['active', 'inactive', 'suspended'] as const

/** What the platform takes the cost of a workspace's messages from. It has nothing to do with a customer's credit. */
export interface SmsWallet {
  workspaceId: string
  currency: 'IRT'
  /** Whole toman, never below 0. */
  balance: number
  /** Only an active wallet pays for messages; any can be topped up. */
  status: (typeof SMS_WALLET_STATUSES)[number]
}

export const smsWallets = defineKind<SmsWallet>('smsWallet', {
  unique: ({ currency }) => currency,
  missing: ['WALLET_NOT_FOUND', 'کیف پول پیامک پیدا نشد.'],
})

/** One message that the wallet was asked to pay for. */
export interface SmsCharge {
  workspaceId: string
  parts: number
  costToman: number
  /** False when the wallet could not pay, and the message was not sent. */
  isPaid: boolean
}

export const smsCharges = defineKind<SmsCharge>('smsCharge')

const PART_PRICE = 150
/** Persian travels as UTF-16. Each part of a longer message gives three characters to the header that joins them. */
const SINGLE_LENGTH = 70
const JOINED_LENGTH = 67

const PACE_DAYS = 30
const LOW_DAYS = 7
const LOW_BALANCE = 20_000

export function smsCostOf(text: string) {
  const parts = text.length <= SINGLE_LENGTH ? 1 : Math.ceil(text.length / JOINED_LENGTH)
  return { parts, costToman: parts * PART_PRICE }
}

/** Made, empty, at the first read. */
export const smsWalletOf = (store: Store, workspaceId: string) =>
  store.findUnique(smsWallets, 'IRT', workspaceId) ??
  store.put(smsWallets, { workspaceId, currency: 'IRT', balance: 0, status: 'active' })

const spendableOf = ({ status, balance }: SmsWallet) => (status === 'active' ? balance : 0)

export function topUpSmsWallet(store: Store, workspaceId: string, amount: number) {
  const wallet = smsWalletOf(store, workspaceId)
  return store.put(smsWallets, { ...wallet, balance: wallet.balance + amount })
}

/**
 * Pays for a whole message or for none of it; send it only when the result `isPaid`. `at` is when the message was due,
 * which in `settleDue` may lie before now.
 */
export function chargeSms(store: Store, workspaceId: string, text: string, at: number) {
  const wallet = smsWalletOf(store, workspaceId)
  const cost = smsCostOf(text)
  const isPaid = cost.costToman <= spendableOf(wallet)
  if (isPaid) store.put(smsWallets, { ...wallet, balance: wallet.balance - cost.costToman })
  return store.put(smsCharges, { workspaceId, ...cost, isPaid, createdAt: at })
}

/** At the pace since the oldest of the charges. Unpaid ones count too: they show what the workspace needs. */
function daysLeftOf(spendable: number, charges: (SmsCharge & { createdAt: number })[], now: number) {
  const [oldest] = charges
  if (!oldest) return null
  const days = Math.max(1, Math.ceil((now - oldest.createdAt) / DAY))
  return Math.floor((spendable * days) / charges.reduce((sum, { costToman }) => sum + costToman, 0))
}

function stateOf(spendable: number, daysLeft: number | null, last: SmsCharge | undefined): 'ok' | 'low' | 'empty' {
  // A remainder that was too small for the last message is as good as nothing.
  if (spendable < (last?.isPaid === false ? last.costToman : PART_PRICE)) return 'empty'
  return spendable < LOW_BALANCE || (daysLeft !== null && daysLeft < LOW_DAYS) ? 'low' : 'ok'
}

export interface PlannedSms {
  recipientId: string
  text: string
  /** Goes out, or not, before tomorrow. */
  isToday?: boolean
}

function countAtRisk(spendable: number, planned: PlannedSms[]) {
  const unreached = new Set<string>()
  let left = spendable
  for (const { recipientId, text, isToday } of planned) {
    const { costToman } = smsCostOf(text)
    if (costToman <= left) left -= costToman
    else if (!isToday) unreached.add(recipientId)
  }
  return unreached.size
}

/** `planned` holds the messages until tomorrow's end in the order of sending. */
export function smsWalletSummary(store: Store, workspaceId: string, now: number, planned: PlannedSms[] = []) {
  const wallet = smsWalletOf(store, workspaceId)
  const spendable = spendableOf(wallet)
  const recent = store.list(smsCharges, { workspaceId }).filter(({ createdAt }) => createdAt > now - PACE_DAYS * DAY)
  const daysLeft = daysLeftOf(spendable, recent, now)
  return {
    balanceToman: wallet.balance,
    state: stateOf(spendable, daysLeft, recent.at(-1)),
    daysLeft,
    blockedCount7d: recent.filter(({ isPaid, createdAt }) => !isPaid && createdAt > now - 7 * DAY).length,
    atRiskTomorrow: countAtRisk(spendable, planned),
  }
}
