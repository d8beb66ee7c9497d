/*
 * Describes the platform's invoices and derives from them what the screens show: a tone for the
 * status, a label for the type, a description, a number and the checkout flow. The label and the
 * flow both rest on one reading of the invoice's type, so they cannot disagree about it. The
 * helpers are pure and put a fallback in place of missing text, so callers need not test the
 * optional fields first.
 */
import { readText } from '@/core/api/read-answer'
import { toPersianDigits } from '@/core/digits'
import {
  PLATFORM_INVOICE_ITEM_TYPE_LABELS,
  type PLATFORM_INVOICE_STATUS_LABELS,
} from '@/features/payments/invoice-labels'
import type { AmountValue } from '@/kit/format/numbers'
import type { StatusTone } from '@/kit/marks/status-tone'

/** PAID and SETTLED both mean paid. */
export type PlatformInvoiceStatus = keyof typeof PLATFORM_INVOICE_STATUS_LABELS
export type PlatformInvoiceItemType = keyof typeof PLATFORM_INVOICE_ITEM_TYPE_LABELS

export interface PlatformInvoiceItem {
  id: string
  itemType?: PlatformInvoiceItemType
  title?: string | null
  description?: string | null
  totalAmount: AmountValue
}

/** The platform's invoice to the workspace, for a subscription or a top-up of the SMS wallet. Dates are wire texts. */
export interface PlatformInvoice {
  id: string
  invoiceNumber?: string | null
  status: PlatformInvoiceStatus
  /** Counts only when the first item names no type. */
  itemType?: PlatformInvoiceItemType
  items?: PlatformInvoiceItem[]
  description?: string | null
  subtotalAmount?: AmountValue
  discountAmount?: AmountValue
  taxAmount?: AmountValue
  totalAmount?: AmountValue
  paidAmount?: AmountValue
  remainingAmount?: AmountValue
  issuedAt?: string | null
  createdAt?: string | null
  paidAt?: string | null
  settledAt?: string | null
}

export interface PlatformInvoiceList {
  invoices: PlatformInvoice[]
  pagination: { page: number; limit: number; pages: number; total: number; hasNext: boolean; hasPrev: boolean } | null
}

/**
 * The satisfies clause makes a status without a tone a type error, while the constant keeps its
 * exact values. A status added to the labels therefore has to be added here too.
 */
export const PLATFORM_INVOICE_STATUS_TONES = {
  ISSUED: 'warning',
  PARTIAL_PAID: 'info',
  PAID: 'success',
  SETTLED: 'success',
  CANCELLED: 'danger',
} satisfies Record<PlatformInvoiceStatus, StatusTone>

export const isPlatformInvoicePaid = ({ status }: PlatformInvoice) => status === 'PAID' || status === 'SETTLED'

export const PLATFORM_INVOICE_COPY = { noType: 'نامشخص', noDescription: 'بدون توضیح' }

/**
 * Only the first item is looked at. The || lets an empty type, as well as a missing one, fall back
 * to the type on the invoice.
 */
const itemTypeOf = ({ items, itemType }: PlatformInvoice) => items?.[0]?.itemType || itemType

export function getPlatformInvoiceItemTypeLabel(invoice: PlatformInvoice): string {
  const type = itemTypeOf(invoice)
  // A type that has no label is shown as it came from the server, and only an invoice with no type
  // at all gets the noType text.
  return type ? (PLATFORM_INVOICE_ITEM_TYPE_LABELS[type] ?? type) : PLATFORM_INVOICE_COPY.noType
}

export function getPlatformInvoiceDisplayDescription({ items, description }: PlatformInvoice): string {
  // The item's own description wins over its title, and both win over the invoice's description.
  // Texts for which readText finds nothing are passed over, so a later one can still be shown.
  const text = [items?.[0]?.description, items?.[0]?.title, description].find(readText)
  return text?.trim() ?? PLATFORM_INVOICE_COPY.noDescription
}

/**
 * A missing number gives an empty string rather than a placeholder.
 */
export const getPlatformInvoiceDisplayNumber = ({ invoiceNumber }: PlatformInvoice) =>
  toPersianDigits(invoiceNumber?.trim() ?? '')

/**
 * An invoice without a type, or with any type other than a wallet top-up, goes through the
 * subscription flow.
 */
export const getPlatformInvoiceCheckoutFlow = (invoice: PlatformInvoice) =>
  itemTypeOf(invoice) === 'WALLET_TOP_UP' ? 'wallet' : 'subscription'
