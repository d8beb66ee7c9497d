import type { CreditTransaction, CustomerCredit } from '@/features/automations/customer-credit'
import { defineKind } from '../platform/store'

/** What a credit gives, and when. A lot of the wallet is a fixed amount on the whole order without conditions. */
export interface CreditTerms
  extends Pick<
    CustomerCredit,
    | 'kind'
    | 'valueType'
    | 'amount'
    | 'percentage'
    | 'maxDiscount'
    | 'minOrderAmount'
    | 'allowedWeekdays'
    | 'applyTarget'
  > {
  requiredServiceId: string | null
  requiredCategoryId: string | null
  applyServiceId: string | null
  applyCategoryId: string | null
}

export interface Credit extends CreditTerms {
  workspaceId: string
  customerId: string
  title: string
  description: string | null
  /** A lot of the wallet stays active while a part of it is held. */
  status: CustomerCredit['status']
  /** Of a lot: what is not spent yet, the held part included. */
  remainingAmount: number | null
  heldAmount: number
  /** The order that holds a voucher, or that used it. */
  orderId: string | null
  expiresAt: number | null
  usedAt: number | null
  voidedAt: number | null
  voidReason: string | null
}

export const credits = defineKind<Credit>('credit', { missing: ['CREDIT_NOT_FOUND', 'اعتبار پیدا نشد.'] })

export const isPastExpiry = ({ expiresAt }: Credit, now: number) => expiresAt !== null && expiresAt < now

/** What a lot of the wallet can still give to an order. */
export const availableOf = (lot: Credit, now: number) =>
  lot.status === 'active' && !isPastExpiry(lot, now) ? (lot.remainingAmount ?? 0) - lot.heldAmount : 0

/** One line of a customer's credit ledger. */
export interface CreditMove extends Pick<CreditTransaction, 'type' | 'amount'> {
  workspaceId: string
  customerId: string
  /** Null for the wallet. */
  voucherId: string | null
  orderId: string | null
}

export const creditMoves = defineKind<CreditMove>('creditMove')
