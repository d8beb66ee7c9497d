/**
 * Persian messages for calendar loads that fail, shared by the loaders and their tests.
 */
export const CALENDAR_LOAD_COPY = {
  windowFailed: 'تقویم باز نشد. دوباره امتحان کنید.',
  quietFailed: 'نوبت‌ها تازه نشد. با کشیدن صفحه دوباره امتحان کنید.',
  appointmentsFailed: 'فهرست نوبت‌ها باز نشد.',
  noAccess: 'به این مجموعه دسترسی ندارید.',
  pendingFailed: 'نوبت‌های منتظر تأیید باز نشد.',
}
