/**
 * Holds the Persian texts of the invoice detail page, from loading and failure to the void button.
 */
export const DETAIL_COPY = {
  loading: 'در حال بارگذاری فاکتور…',
  failed: 'فاکتور باز نشد',
  amounts: 'مبلغ',
  subtotal: 'جمع اقلام',
  paid: 'پرداخت‌شده',
  remaining: 'باقی‌مانده',
  details: 'جزئیات',
  order: 'سفارش',
  issuedAt: 'تاریخ صدور',
  paidAt: 'تاریخ پرداخت کامل',
  voidAt: 'تاریخ ابطال',
  void: 'ابطال فاکتور',
}
