import type { AmountValue } from '@/kit/format/numbers'

/** What the platform takes the cost of the workspace's messages from. */
export interface SmsWallet {
  id: string
  balance: AmountValue
  /** "IRT" is toman. */
  currency?: string | null
  status: 'active' | 'inactive' | 'suspended'
}

export interface WalletCharge {
  /** The wallet was credited at once. */
  settled: boolean
  /** The platform invoice to pay otherwise. */
  invoiceId?: string | null
}

export const MIN_TOP_UP = 100_000

export const WALLET_STATES = ['ok', 'low', 'empty'] as const

export interface WalletSummary {
  /** Null when the answer does not say. */
  balanceToman: number | null
  state: (typeof WALLET_STATES)[number]
  /** How long the balance is expected to last. */
  daysLeft: number | null
  /** Messages of the last seven days that were not sent for lack of balance. */
  blockedCount7d: number
  /** Recipients whose messages of tomorrow will not go out. */
  atRiskTomorrow: number
}
