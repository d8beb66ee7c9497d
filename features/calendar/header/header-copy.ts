/**
 * Holds the header's wording in one place, with functions where a name or number goes into the
 * sentence.
 */
export const CALENDAR_HEADER_COPY = {
  title: 'تقویم',
  pickDate: (month: string) => `${month}، انتخاب تاریخ`,
  previousWeek: 'هفتهٔ قبل',
  nextWeek: 'هفتهٔ بعد',
  today: 'امروز',
  span: 'بازهٔ تقویم',
  day: 'روز',
  week: 'هفته',
  newBlock: 'بستن ساعت',
  listView: 'نمای فهرست',
  gridView: 'نمای تقویم',
  pending: 'منتظر تأیید',
  pendingName: (count: string) => `نوبت‌های منتظر تأیید، ${count} مورد`,
  unknownDay: '، نوبت‌ها خوانده نشد',
  // Begins with a comma and a space because it is appended to the day's date in the strip's label.
  pendingOnDay: (count: string) => `، ${count} نوبت منتظر تأیید`,
}

export const FILTER_COPY = {
  selectAll: 'انتخاب همه',
  reset: 'بازنشانی پیش‌فرض',
  done: 'تمام',
  status: 'وضعیت نوبت',
  staff: 'همکار',
  viewer: (name: string) => `${name} (من)`,
}
