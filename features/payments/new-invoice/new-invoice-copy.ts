/**
 * Persian wording for the new invoice form and, kept apart, for the rules its draft must pass.
 */
export const NEW_INVOICE_COPY = {
  customer: 'مشتری',
  search: 'جست‌وجوی مشتری',
  searchPlaceholder: 'نام یا شمارهٔ موبایل مشتری',
  searching: 'در حال جست‌وجو…',
  notFound: 'مشتری‌ای با این مشخصات پیدا نشد.',
  changeCustomer: 'تغییر مشتری',
  subtotal: 'جمع خدمات',
  issued: 'فاکتور صادر شد',
}

/**
 * Each amount needs both `notNumber` and `negative`, the two keys that the schema's `amount`
 * helper takes apart.
 */
export const INVOICE_RULE_COPY = {
  customer: 'مشتری پیدا نشد.',
  total: { notNumber: 'مبلغ باید عدد باشد', negative: 'مبلغ نمی‌تواند منفی باشد' },
  subtotal: { notNumber: 'جمع جزء باید عدد باشد', negative: 'جمع جزء نمی‌تواند منفی باشد' },
  discount: { notNumber: 'تخفیف باید عدد باشد', negative: 'تخفیف نمی‌تواند منفی باشد' },
  tax: { notNumber: 'مالیات باید عدد باشد', negative: 'مالیات نمی‌تواند منفی باشد' },
}
