/*
 * Holds the Persian texts of the invoice list; those that carry a number are functions that format
 * it.
 */
import { toPersianDigits } from '@/core/digits'
import { formatToman } from '@/kit/format/numbers'
import type { InvoiceStatus } from '../invoice'

export const LIST_COPY = {
  description: 'فاکتورهای صادرشده برای مشتری‌های مجموعه.',
  paymentMethods: 'روش‌های پرداخت',
  search: 'جست‌وجوی فاکتور',
  searchPlaceholder: 'شمارهٔ فاکتور یا موبایل',
  chips: 'نوع فاکتور',
  loading: 'در حال بارگذاری فاکتورها…',
  failed: 'فاکتورها باز نشد',
  empty: 'فاکتوری پیدا نشد',
  emptyHint: 'هنوز فاکتوری صادر نشده، یا با این جست‌وجو فاکتوری نیست.',
  pages: 'صفحه‌های فاکتورها',
  page: (page: number, pages: number) => `صفحه ${toPersianDigits(page)} از ${toPersianDigits(pages)}`,
  remaining: (amount: number) => `مانده ${formatToman(amount)}`,
}

export const ROW_STATUS_LABELS = {
  ISSUED: 'منتظر پرداخت',
  PARTIAL_PAID: 'بخشی پرداخت شده',
  PAID: 'پرداخت شد',
  VOID: 'باطل شد',
} satisfies Record<InvoiceStatus, string>

/**
 * The keys are also the chip values: InvoiceChip is derived from them, so a new key needs its
 * filter in CHIP_FILTERS. Their order here is the order on screen.
 */
export const CHIP_LABELS = { all: 'همه', unpaid: 'پرداخت‌نشده', paid: 'پرداخت‌شده', deposit: 'بیعانه' }
