/*
 * Holds the Persian texts of the working hours screens, grouped by the place that shows them.
 * Texts that depend on a value are functions, and those that take a number turn its digits into
 * Persian ones themselves. Names, reasons and most times arrive as finished text and are put in
 * unchanged. Some groups are also passed on whole, as planTimeOff takes its error texts from the
 * copy it is given.
 */
import { toPersianDigits } from '@/core/digits'
import type { StaffDayMode } from './working-hours'

export const HOURS_COPY = {
  title: 'ساعات کاری',
  // Leaves the digits alone, so the times must be formatted before they get here.
  span: (start: string, end: string) => `${start} تا ${end}`,
  addRange: 'افزودن بازه',
  save: 'ذخیرهٔ ساعات کاری',
  saveFailed: 'ساعات کاری ذخیره نشد. دوباره امتحان کنید.',
  cancel: 'انصراف',
}

export const OPENING_COPY = {
  noWorkspace: 'اول یک مجموعه انتخاب کنید.',
  loadFailed: 'ساعات کاری دریافت نشد.',
  week: 'روزهای هفته',
  unknownDay: 'این روز پیدا نشد. از فهرست ساعات کاری دوباره انتخابش کنید.',
  state: 'وضعیت روز',
  open: 'باز',
  closed: 'تعطیل',
  closedNote: 'این روز تعطیل است و مشتری برایش نوبت نمی‌گیرد.',
  start: 'شروع',
  end: 'پایان',
  removeRange: 'حذف',
  endBeforeStart: 'پایان باید بعد از شروع باشد.',
  overlap: 'این بازه با بازهٔ دیگر روز هم‌پوشانی دارد.',
  saved: 'ساعات کاری ذخیره شد',
}

export const COPY_HOURS_COPY = {
  action: 'همین ساعت‌ها برای روزهای دیگر',
  title: 'همین ساعت‌ها برای کدام روزها؟',
  days: 'روزهای دیگر',
  apply: 'اعمال',
  failed: 'ساعات ذخیره نشد. دوباره امتحان کنید.',
  partlyFailed: 'ساعات بعضی روزها ذخیره نشد. دوباره امتحان کنید.',
  saved: 'ساعات روزهای دیگر ذخیره شد',
  // Names the days that were skipped, joined with the Persian comma. The list must not be empty,
  // or the second sentence would have no subject.
  savedExcept: (weekdays: string[]) => `ساعات ذخیره شد. ${weekdays.join('، ')} چند بازه دارد و تغییر نکرد.`,
  // For the case where each chosen day was skipped; only the first sentence differs from
  // `savedExcept`.
  nothingSaved: (weekdays: string[]) => `ساعتی عوض نشد. ${weekdays.join('، ')} چند بازه دارد و تغییر نکرد.`,
}

/**
 * `satisfies` ties the keys to StaffDayMode: a mode without a label, or a label without a mode,
 * fails the type check.
 */
export const STAFF_DAY_MODE_LABELS = {
  salon: 'مثل مجموعه',
  custom: 'ساعت دیگر',
  off: 'تعطیل',
} satisfies Record<StaffDayMode, string>

export const MEMBER_WEEK_COPY = {
  description: 'ساعتی که این همکار نوبت می‌گیرد. بیرون از ساعات کاری مجموعه حساب نمی‌شود.',
  loadFailed: 'ساعات کاری خوانده نشد.',
  dayTitle: (weekday: string) => `ساعات کاری ${weekday}`,
  mode: 'ساعات کاری این روز',
  offNote: 'این روز کسی با این همکار نوبت نمی‌گیرد. نوبت‌هایی که از قبل ثبت شده‌اند می‌مانند.',
  // Takes all ranges as one text, already joined and formatted.
  salonNote: (ranges: string) => `ساعات کاری مجموعه در این روز: ${ranges}`,
  from: 'از',
  to: 'تا',
  // Shows the number as given, so callers count from 1: an index of 0 would be read out as range
  // zero.
  removeRange: (position: number) => `حذف بازهٔ ${toPersianDigits(position)}`,
  twoRanges: 'هر روز دو بازه می‌گیرد؛ مثلاً صبح و عصر.',
  outsideSalon: 'بخشی از این ساعت بیرون از ساعات کاری مجموعه است و برای نوبت حساب نمی‌شود.',
  saved: (weekday: string) => `ساعات کاری ${weekday} ذخیره شد`,
}

/** What a member's leave and the workspace's days off say alike. */
export const CLOSURE_COPY = {
  firstDay: 'از روز',
  lastDay: 'تا روز (اختیاری)',
  checkConnection: 'اینترنت را بررسی کنید و دوباره امتحان کنید.',
  // The reason follows a full stop, so it must be a sentence of its own. With 2 days it starts
  // with «۲ روز ثبت شد».
  partlyRecorded: (days: number, reason: string) => `${toPersianDigits(days)} روز ثبت شد و بقیه ثبت نشد. ${reason}`,
}

/**
 * Fits TimeOffErrors, and planTimeOff also reads `endBeforeStart` from here directly, whatever
 * copy it was given.
 */
export const LEAVE_COPY = {
  title: 'مرخصی و زمان بسته',
  description: 'روز یا ساعتی که این همکار نیست. مشتری در این زمان با او نوبت نمی‌گیرد.',
  add: 'افزودن مرخصی',
  loadFailed: 'مرخصی‌ها خوانده نشد.',
  empty: 'مرخصی‌ای در پیش نیست.',
  wholeDays: (days: number) => `${toPersianDigits(days)} روز کامل`,
  wholeDay: 'تمام روز',
  someHours: 'چند ساعت',
  kind: 'نوع مرخصی',
  day: 'روز',
  oneDay: 'همان یک روز',
  fromTime: 'از ساعت',
  toTime: 'تا ساعت',
  note: 'نوبت‌های ثبت‌شدهٔ این زمان لغو نمی‌شوند.',
  submit: 'ثبت مرخصی',
  missingDay: 'تاریخ روز مرخصی را انتخاب کنید.',
  dayTaken: 'این روز از قبل مرخصی است.',
  daysTaken: 'این روزها از قبل مرخصی‌اند.',
  endBeforeStart: 'ساعت پایان باید بعد از ساعت شروع باشد.',
  notRecorded: (reason: string) => `مرخصی ثبت نشد. ${reason}`,
  // The form passes the number of days, but leave is worded the same for one day or several, so
  // the parameter is left out.
  recorded: () => 'مرخصی ثبت شد',
  // Takes a text and not a number, such as the result of `wholeDays`.
  remove: (days: string) => `برداشتن مرخصی ${days}`,
  removed: 'مرخصی برداشته شد',
  notRemoved: 'مرخصی برداشته نشد.',
  conflicts: 'مرخصی ثبت شد. این نوبت‌ها را جابه‌جا کنید یا به همکار دیگری بسپارید.',
  nameless: 'بدون نام',
}

/**
 * Has no `missingDay`, so planTimeOff falls back to the general range error when no day is chosen.
 */
export const DAYS_OFF_COPY = {
  title: 'روزهای تعطیل',
  description: 'روزهایی که مجموعه بسته است و مشتری برایشان نوبت نمی‌گیرد.',
  add: 'افزودن روز تعطیل',
  loadFailed: 'روزهای تعطیل خوانده نشد.',
  empty: 'روز تعطیلی در پیش نیست.',
  days: (days: number) => `${toPersianDigits(days)} روز`,
  // Converts the digits of the whole sentence at once, so plain times will do: 10:00 and 14:00
  // give «از ۱۰:۰۰ تا ۱۴:۰۰».
  hours: (start: string, end: string) => toPersianDigits(`از ${start} تا ${end}`),
  oneDay: 'فقط همان یک روز',
  note: 'نوبت‌هایی که از قبل برای این روزها ثبت شده‌اند لغو نمی‌شوند و پیامکی هم نمی‌رود.',
  submit: 'ثبت روز تعطیل',
  dayTaken: 'این روز از قبل تعطیل است.',
  daysTaken: 'این روزها از قبل تعطیل‌اند.',
  notRecorded: (reason: string) => `روز تعطیل ثبت نشد. ${reason}`,
  // One day is told without a number; 3 gives «۳ روز تعطیل ثبت شد».
  recorded: (days: number) => (days === 1 ? 'روز تعطیل ثبت شد' : `${toPersianDigits(days)} روز تعطیل ثبت شد`),
  remove: (days: string) => `برداشتن تعطیلی ${days}`,
  hoursRemoved: 'تعطیلی برداشته شد',
  // The count only picks between singular and plural here and is not shown.
  removed: (days: number) => (days === 1 ? 'روز تعطیل برداشته شد' : 'روزهای تعطیل برداشته شد'),
  notRemoved: (days: number) => (days === 1 ? 'روز تعطیل برداشته نشد.' : 'روزهای تعطیل برداشته نشد.'),
  // Both counts are shown, first what is gone and then what is still closed: 2 and 1 give «۲ روز»
  // and «۱ روز».
  partlyRemoved: (gone: number, left: number) =>
    `${toPersianDigits(gone)} روز برداشته شد و ${toPersianDigits(left)} روز هنوز تعطیل است.`,
  undo: 'برگرداندن',
  // The reason comes last and must be a full sentence, as in `notRecorded`.
  notRestored: (reason: string) => `روز تعطیل برنگشت. ${reason}`,
  recordAgain: 'دوباره ثبتش کنید.',
}
