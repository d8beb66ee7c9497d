export const CALENDAR_COPY = {
  newAppointment: 'ثبت نوبت',
  details: 'جزئیات نوبت',
  emptyTitle: 'برای این روز نوبتی ثبت نشده',
  emptyDescription: 'نوبت‌های این روز اینجا می‌آیند.',
}

export const FORWARD_COPY = {
  notFoundTitle: 'صفحه پیدا نشد',
  notFound: 'این صفحه پیدا نشد. نوبت را از تقویم دوباره باز کنید.',
  toCalendar: 'بازگشت به تقویم',
}
