/*
 * Turns the status, kind and dates of an invoice into the Persian texts and badge variants for the
 * screens. The tables with satisfies fail to compile when an InvoiceStatus has no entry. Dates are
 * matched as text and not converted, so their parts must already be Jalali.
 */
import { PERSIAN_MONTHS, toJalali } from '@/core/dates/jalali'
import { tehranNow } from '@/core/dates/tehran'
import { toPersianDigits } from '@/core/digits'
import type { BadgeVariant } from '@/kit/marks/badge'
import type { Invoice, InvoiceStatus } from './invoice'

export const INVOICE_STATUS_LABELS = {
  ISSUED: 'صادر شده',
  PARTIAL_PAID: 'پرداخت جزئی',
  PAID: 'پرداخت کامل',
  VOID: 'باطل‌شده',
} satisfies Record<InvoiceStatus, string>

const INVOICE_STATUS_BADGES = {
  ISSUED: 'status-pending',
  PARTIAL_PAID: 'status-in-progress',
  PAID: 'status-completed',
  VOID: 'status-cancelled',
} satisfies Record<InvoiceStatus, BadgeVariant>

/**
 * The fallback serves a status that arrives at run time without being in the type.
 */
export const getInvoiceStatusBadgeVariant = (status: InvoiceStatus): BadgeVariant =>
  INVOICE_STATUS_BADGES[status] ?? 'status-pending'

const INVOICE_KIND_LABELS = { cancellationFee: 'حق لغو', deposit: 'بیعانه' }

/**
 * A cancellation fee wins over issuedFor; an invoice of neither kind gives null.
 */
export function getInvoiceKindLabel({ kind, issuedFor }: Pick<Invoice, 'kind' | 'issuedFor'>): string | null {
  if (kind === 'cancellation_fee') return INVOICE_KIND_LABELS.cancellationFee
  return issuedFor === 'deposit' ? INVOICE_KIND_LABELS.deposit : null
}

export const PLATFORM_INVOICE_STATUS_LABELS = {
  ISSUED: 'منتظر پرداخت',
  PARTIAL_PAID: 'پرداخت بخشی',
  PAID: 'پرداخت شد',
  SETTLED: 'پرداخت شد',
  CANCELLED: 'لغوشده',
}

export const PLATFORM_INVOICE_ITEM_TYPE_LABELS = { SUBSCRIPTION: 'اشتراک', WALLET_TOP_UP: 'شارژ کیف پول پیامک' }

export const UNKNOWN_INVOICE_DATE = 'نامشخص'

/**
 * The time is optional and the end is open, so "1403-01-05T09:30:59" gives 09:30 without its
 * seconds. Persian digits do not match \d.
 */
const INVOICE_DATE = /^(\d{4})-(\d{2})-(\d{2})(?:[T ](\d{2}:\d{2}))?/
const TIME_SEPARATOR = ' · '

/** "۵ فروردین · ۰۹:۳۰"; the year is written only when it is not this one. */
export function formatInvoiceDateTime(text: string | null | undefined): string {
  // Without a match every part is undefined and the month index is NaN; month 13 gives index 12.
  // Neither finds a name, so both end as the unknown text.
  const [, year, month, day, time] = INVOICE_DATE.exec(text?.trim() ?? '') ?? []
  const monthName = PERSIAN_MONTHS[Number(month) - 1]
  if (!monthName) return UNKNOWN_INVOICE_DATE
  const isThisYear = Number(year) === toJalali(tehranNow()).year
  const date = `${Number(day)} ${monthName}${isThisYear ? '' : ` ${year}`}`
  return toPersianDigits(time ? date + TIME_SEPARATOR + time : date)
}

/**
 * Cuts at the separator that the function above puts in, so the year, when written, stays with the
 * date.
 */
export const formatInvoiceDate = (text: string | null | undefined) =>
  formatInvoiceDateTime(text).split(TIME_SEPARATOR)[0] ?? UNKNOWN_INVOICE_DATE
