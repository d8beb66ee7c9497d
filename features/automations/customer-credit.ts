export type CreditKind = 'voucher' | 'wallet'
export type CreditValueType = 'fixed' | 'percentage'
export type CreditStatus = 'active' | 'held' | 'used' | 'expired' | 'voided'
export type CreditTransactionType = 'issue' | 'hold' | 'release' | 'use' | 'expire' | 'void'

/** What the discount comes off: the total, one unit of a service, or the cheapest service of a category. */
export type CreditApplyTarget = 'order' | 'service' | 'category'

interface Named {
  id: string
  name: string
}

/** A voucher, which is spent once, or one amount added to the credit wallet. Money is toman, dates are wire texts. */
export interface CustomerCredit {
  id: string
  kind: CreditKind
  title: string
  /** A message for the customer. */
  description: string | null
  valueType: CreditValueType
  amount: number | null
  percentage: number | null
  /** The cap of a percentage; null for none. */
  maxDiscount: number | null
  /** Null for a voucher, as is `availableAmount`. */
  remainingAmount: number | null
  heldAmount: number
  availableAmount: number | null

  // The conditions, which must all hold.
  minOrderAmount: number | null
  requiredService: Named | null
  requiredCategory: Named | null
  /** 0 is Saturday; null means every day. */
  allowedWeekdays: number[] | null

  applyTarget: CreditApplyTarget
  applyService: Named | null
  applyCategory: Named | null
  expiresAt: string | null
  status: CreditStatus
  usedAt: string | null
  voidedAt: string | null
  createdAt: string | null
  /** The server's wording, shown as it comes, like `conditionLabels`. */
  benefitLabel: string
  conditionLabels: string[]
  /** The hold of a held credit. */
  activeApplication: { orderId: string; orderNumber: string; autoUseAt: string | null } | null
  /** Known of a credit that was just issued. */
  customerTexted?: boolean
}

export const isCreditUsable = ({ status }: CustomerCredit) => status === 'active' || status === 'held'

/** The order that a held credit waits on. */
export const holdOf = ({ status, activeApplication }: CustomerCredit) => (status === 'held' ? activeApplication : null)

export interface CreditWallet {
  availableAmount: number
  /** Held on open orders. */
  heldAmount: number
  lots: CustomerCredit[]
}

/** One line of the customer's credit ledger. */
export interface CreditTransaction {
  id: string
  type: CreditTransactionType
  amount: number | null
  /** The voucher; null for the wallet. */
  credit: { id?: string; title: string } | null
  order: { id: string; orderNumber: string } | null
  createdAt: string
}

export interface CustomerCreditsView {
  wallet: CreditWallet | null
  vouchers: CustomerCredit[]
  transactions: CreditTransaction[]
}

/** The server's verdict on one credit for one order or booking. */
export interface CreditEvaluation {
  /** What the credit would take off now. */
  discount: number
  conditionsMet: boolean
  blockers: { code: string; message: string }[]
  /** Why the discount is zero although the conditions hold. */
  zeroMessage: string | null
  missingTarget: { type: string; id: string; name?: string | null } | null
}

export interface CreditOptions {
  wallet: { availableAmount: number; selectable: boolean; evaluation: CreditEvaluation } | null
  vouchers: { credit: CustomerCredit; selectable: boolean; evaluation: CreditEvaluation }[]
  /** Present when the order already has a credit. */
  currentApplication: object | null
}

/** For an order, or for an appointment that is being booked, whose start may not be chosen yet. */
export type CreditOptionsBody =
  | { customerId: string; orderId: string }
  | { customerId: string; startTime: string | null; services: { serviceId: string; price: number }[] }

export type CreditAttachBody = { useWallet: true } | { creditId: string }

export interface WalletIssueBody {
  kind: 'wallet'
  title: string
  amount: number
  expiresAt: string | null
  description: string | null
  internalNote: null
}

export interface VoucherIssueBody {
  kind: 'voucher'
  title: string
  description: string | null
  internalNote: null
  valueType: CreditValueType
  amount: number | null
  percentage: number | null
  maxDiscount: number | null
  minOrderAmount: number | null
  requiredServiceId: string | null
  requiredCategoryId: string | null
  allowedWeekdays: number[] | null
  applyTarget: CreditApplyTarget
  applyServiceId: string | null
  applyCategoryId: string | null
  expiresAt: string | null
}

export type CreditIssueBody = WalletIssueBody | VoucherIssueBody
