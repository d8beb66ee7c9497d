/**
 * Holds the Persian wording of the screens that close, edit and reopen a member's hours, grouped
 * by where it appears. The first group is shared by the new and edit pages and their common form,
 * so a change there shows on both.
 */
export const BLOCK_COPY = {
  title: 'ساعت بسته',
  close: 'بستن ساعت',
  date: 'تاریخ',
  start: 'زمان شروع',
  startPlaceholder: 'انتخاب زمان شروع',
  end: 'زمان پایان',
  endPlaceholder: 'انتخاب زمان پایان',
  saving: 'در حال ذخیره…',
}

/**
 * After a save either "closed" or "conflicts" is shown, not both: the second also means the hours
 * were stored, but appointments remain inside them.
 */
export const NEW_BLOCK_COPY = {
  member: 'همکار',
  memberHint: 'در این زمان کسی با این همکار نوبت آنلاین نمی‌گیرد.',
  chooseMember: 'انتخاب',
  whichMember: 'برای کدام همکار',
  yourself: (name: string) => `${name} (خودتان)`,
  noMembership: 'عضویت شما در این مجموعه پیدا نشد. صفحه را تازه کنید.',
  closed: 'ساعت بسته شد',
  conflicts: 'زمان بسته ثبت شد ولی این نوبت‌ها سر جایشان مانده‌اند. در تقویم جابه‌جایشان کنید.',
  failed: 'ساعت بسته نشد. دوباره امتحان کنید.',
}

/**
 * "badAddress" answers a wrong path, "incompleteAddress" a missing query value, and "gone" a day
 * that loaded without the block.
 */
export const EDIT_BLOCK_COPY = {
  errorTitle: 'خطا',
  notFoundTitle: 'صفحه پیدا نشد',
  badAddress: 'این ساعت بسته پیدا نشد. آن را از تقویم دوباره باز کنید.',
  toCalendar: 'بازگشت به تقویم',
  incompleteAddress: 'این ساعت بسته باز نشد. آن را از تقویم دوباره باز کنید.',
  gone: 'این ساعت بسته پیدا نشد. شاید حذف شده باشد.',
  loadFailed: 'ساعت بسته باز نشد. دوباره امتحان کنید.',
  save: 'ذخیرهٔ تغییرات',
  saved: 'ساعت بسته ذخیره شد',
  saveFailed: 'تغییرات ذخیره نشد. دوباره امتحان کنید.',
  reopenHint: 'ساعت بسته برداشته می‌شود و مشتری‌ها دوباره می‌توانند در این زمان نوبت بگیرند.',
}

export const BLOCK_DRAWER_COPY = {
  time: 'ساعت',
  range: (start: string, end: string) => `${start} تا ${end}`,
  note: 'این بازه فقط همین روز برای این همکار بسته است.',
  noBlock: 'جزئیات این ساعت بسته باز نشد. صفحه را دوباره باز کنید.',
  edit: 'ویرایش ساعت',
  reopenHint: 'این بازه دوباره برای نوبت باز می‌شود. این کار برگشت ندارد.',
}

/**
 * Used by the edit page and by reopenHours, which shows "done" itself.
 */
export const REOPEN_COPY = {
  action: 'باز کردن ساعت',
  question: 'این ساعت باز شود؟',
  done: 'ساعت باز شد',
  failed: 'ساعت باز نشد. دوباره امتحان کنید.',
}
