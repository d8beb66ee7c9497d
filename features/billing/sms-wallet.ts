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
