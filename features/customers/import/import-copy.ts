/**
 * Holds the Persian wording of the contacts import: plain strings where the text is fixed, and
 * functions where a number or a search query belongs inside the sentence. The functions put their
 * arguments in as given, so a caller does any rounding or adding up first. Messages about reading
 * a file or phone form a group of their own below.
 */
export const IMPORT_COPY = {
  title: 'ورود از مخاطبین',

  phoneIntro: 'مخاطبین این گوشی را بخوانید و هر کدام را که مشتری است انتخاب کنید.',
  phonePrivacy: 'مخاطبین روی گوشی خوانده می‌شوند و فقط آنهایی که انتخاب کنید به ورلا فرستاده می‌شوند.',
  fileIntro: 'فایل خروجی مخاطبین گوشی را اینجا انتخاب کنید.',
  filePrivacy: 'فقط مخاطبینی که انتخاب کنید به ورلا فرستاده می‌شوند.',
  yourPhone: 'گوشی شما',
  readPhone: 'خواندن مخاطبین گوشی',
  readingPhone: 'در حال خواندن مخاطبین…',
  pickFile: 'انتخاب فایل مخاطبین',
  readingFile: 'در حال خواندن فایل…',
  openSettings: 'باز کردن تنظیمات گوشی',

  found: (count: number) => `${count} مخاطب با شمارهٔ موبایل پیدا شد.`,
  // The leading space lets this sentence be appended directly to another one, such as the result
  // of `found`.
  skipped: (skipped: number) => ` ${skipped} مخاطب بدون نام یا بدون موبایل کنار گذاشته شد.`,
  searchLabel: 'جست‌وجوی مخاطب',
  searchPlaceholder: 'جست‌وجوی نام یا شماره',
  noMatch: (query: string) => `مخاطبی با «${query}» پیدا نشد. بخشی از نام یا شماره را جست‌وجو کنید.`,
  selectAll: 'انتخاب همه',
  selectAllMatches: 'انتخاب همهٔ نتیجه‌ها',
  contactCount: (count: number) => `${count} مخاطب`,
  showMore: (count: number) => `نمایش ${count} مخاطب بعدی`,
  marks: { existing: 'از قبل مشتری شماست', deleted: 'قبلاً حذف شده است' },

  noSms: 'با افزودن، پیامکی برای این افراد فرستاده نمی‌شود.',
  back: 'بازگشت',
  otherFile: 'فایل دیگر',
  addNobody: 'افزودن مشتری',
  add: (count: number) => `افزودن ${count} مشتری`,
  adding: 'در حال افزودن مشتری‌ها…',

  added: (created: number) => `${created} مشتری اضافه شد`,
  // `existing` also covers deleted customers: with 3 created, 1 existing and 1 deleted,
  // `sendImport` passes 3 and 2.
  addedSome: (created: number, existing: number) => `${created} مشتری اضافه شد؛ ${existing} نفر از قبل بودند`,
  allExisted: 'مشتری تازه‌ای اضافه نشد؛ همه از قبل در فهرست بودند',
  notAccepted: (invalid: number) => `${invalid} مخاطب پذیرفته نشد؛ نام و شماره را بررسی کنید.`,
  // The two numbers need not add up to the selection. Of 120 people with 100 sent and 90 of those
  // created, this says 90 and 20.
  interrupted: (created: number, left: number) =>
    `${created} مشتری اضافه شد و ${left} نفر ماندند. دوباره «افزودن» را بزنید.`,

  leaveTitle: 'از این صفحه خارج می‌شوید؟',
  leaveDescription: (count: number) => `${count} مخاطبی که انتخاب کرده‌اید به مشتری‌ها اضافه نمی‌شوند.`,
  leave: 'خروج از صفحه',
}

export const READING_FAILURE_COPY = {
  // `size` comes in whole megabytes, rounded up, so it is always above `limit` when this is shown.
  fileTooLarge: (size: number, limit: number) => `این فایل ${size} مگابایت است. فایلی تا ${limit} مگابایت انتخاب کنید.`,
  notContacts: 'این فایل مخاطبین نیست. فایلی با پسوند vcf انتخاب کنید.',
  nobodyInFile: 'در این فایل مخاطبی با نام و شمارهٔ موبایل پیدا نشد.',
  fileUnreadable: 'فایل خوانده نشد. دوباره انتخابش کنید.',
  noPermission: 'ورلا اجازهٔ دیدن مخاطبین را ندارد. در تنظیمات گوشی اجازه دهید یا فایل مخاطبین را انتخاب کنید.',
  nobodyInPhone: 'در مخاطبین این گوشی نام و شمارهٔ موبایلی پیدا نشد.',
  phoneUnreadable: 'مخاطبین خوانده نشد. دوباره امتحان کنید.',
  nobodyShared: 'در مخاطبینی که فرستادید نام و شمارهٔ موبایلی پیدا نشد.',
}
