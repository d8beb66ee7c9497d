/**
 * Persian field labels and messages about customers, kept in one place for sharing.
 */
export const CUSTOMERS_COPY = {
  phone: 'شمارهٔ موبایل',
  email: 'ایمیل',
  birthDate: 'تاریخ تولد',
  notes: 'یادداشت',
  inactive: 'غیرفعال',
  loadFailed: 'اطلاعات مشتری باز نشد.',
  pickAgain: 'این مشتری پیدا نشد. از فهرست مشتری‌ها دوباره انتخابش کنید.',
}
