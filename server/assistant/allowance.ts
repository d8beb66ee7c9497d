// How many requests a business may still make of the assistant.

import { instantToWireDay } from '@/core/dates/tehran'
import type { AgentCredits } from '@/features/assistant/model/credits'
import type { TurnBilling } from '@/features/assistant/model/turn-facts'
import { defineKind, type Store } from '../platform/store'

const MONTHLY_REQUESTS = 200
const FREE_SETUP_TURNS = 30

interface Allowance {
  workspaceId: string
  /** The Jalali month that `grantBalance` belongs to, "1405-10". */
  period: string
  grantBalance: number
  purchasedBalance: number
  setupFreeTurnsLeft: number
}

/**
 * The unique key allows one allowance per business, so a new month replaces the old record and
 * adds none.
 */
const allowances = defineKind<Allowance>('agentAllowance', { unique: ({ workspaceId }) => workspaceId })

/**
 * Gives the allowance as it stands now without storing it; a new month reaches the store with the
 * next change or counted turn.
 */
function allowanceOf(store: Store, workspaceId: string, now: number): Allowance {
  const period = instantToWireDay(now).slice(0, 7)
  const kept = store.findUnique(allowances, workspaceId, workspaceId)
  if (kept?.period === period) return kept
  const first = { workspaceId, purchasedBalance: 0, setupFreeTurnsLeft: FREE_SETUP_TURNS }
  // The order of the spreads matters: defaults, then what was kept, then the new month. A record
  // of 1405-09 with 12 granted and 50 bought reads in 1405-10 as 200 and 50, so unused grants
  // lapse.
  return { ...first, ...kept, period, grantBalance: MONTHLY_REQUESTS }
}

export function changeAllowance(store: Store, workspaceId: string, now: number, changes: Partial<Allowance>) {
  store.put(allowances, { ...allowanceOf(store, workspaceId, now), ...changes })
}

/**
 * Free setup turns are reported beside the total, not in it.
 */
export function creditsOf(store: Store, workspaceId: string, now: number) {
  const { period, grantBalance, purchasedBalance, setupFreeTurnsLeft } = allowanceOf(store, workspaceId, now)
  return {
    total: grantBalance + purchasedBalance,
    grantBalance,
    purchasedBalance,
    entitlement: MONTHLY_REQUESTS,
    jalaliPeriod: period,
    setupFreeTurnsLeft,
  } satisfies AgentCredits
}

type Reason = NonNullable<TurnBilling['reason']>

/**
 * A setup turn costs a request once the free ones are used up; an answer costs one from the start.
 */
export const isCharged = (reason: Reason, { setupFreeTurnsLeft }: { setupFreeTurnsLeft: number }) =>
  reason === 'answer' || (reason === 'setup' && setupFreeTurnsLeft === 0)

/** The month's requests go before the bought ones, which do not expire. */
export function chargeTurn(store: Store, workspaceId: string, now: number, reason: Reason): TurnBilling {
  const allowance = allowanceOf(store, workspaceId, now)
  const charged = isCharged(reason, allowance)
  const paidFrom = allowance.grantBalance > 0 ? 'grantBalance' : 'purchasedBalance'
  // A free setup turn uses up its own counter. For any other uncharged reason this is false and
  // nothing is stored.
  const counter = charged ? paidFrom : reason === 'setup' && 'setupFreeTurnsLeft'
  // The floor keeps an empty balance at 0. With 1 granted and 5 bought, a first charge leaves 0
  // and 5, the next 0 and 4.
  if (counter) store.put(allowances, { ...allowance, [counter]: Math.max(0, allowance[counter] - 1) })
  // Read after the write, so the total already reflects this turn.
  return { charged, reason, creditsLeft: creditsOf(store, workspaceId, now).total }
}
