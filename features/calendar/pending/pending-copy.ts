/**
 * Holds the Persian texts for answering a request and for the page of waiting requests, all fixed
 * except the line built from two counts.
 */
export const DECISION_COPY = {
  confirm: 'تأیید نوبت',
  reject: 'رد نوبت',
  reviewReceipt: 'بررسی رسید بیعانه',
  noCustomer: 'مشتری',
}

export const PENDING_COPY = {
  noAccess: 'به این مجموعه دسترسی ندارید. مجموعهٔ دیگری را انتخاب کنید.',
  loadFailed: 'نوبت‌ها باز نشد. صفحه را پایین بکشید تا دوباره امتحان شود.',
  empty: 'نوبتی منتظر تأیید نیست',
  emptyHint: 'درخواست‌های نوبتی که تأیید شما را لازم دارند اینجا می‌آیند.',
  toCalendar: 'رفتن به تقویم',
  shown: (shown: number, total: number) => `نمایش ${shown} از ${total} نوبت`,
  pages: 'صفحه‌های درخواست‌ها',
}
