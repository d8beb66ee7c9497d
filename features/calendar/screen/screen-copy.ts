/**
 * Holds the Persian texts of the calendar screen and, apart from them, those for a page that was
 * not found.
 */
export const CALENDAR_COPY = {
  newAppointment: 'ثبت نوبت',
  details: 'جزئیات نوبت',
  waitsForSync: 'این نوبت در انتظار همگام‌سازی است و بعد از آن باز می‌شود.',
  emptyTitle: 'برای این روز نوبتی ثبت نشده',
  emptyDescription: 'نوبت‌های این روز اینجا می‌آیند.',
}

export const FORWARD_COPY = {
  notFoundTitle: 'صفحه پیدا نشد',
  notFound: 'این صفحه پیدا نشد. نوبت را از تقویم دوباره باز کنید.',
  toCalendar: 'بازگشت به تقویم',
}
