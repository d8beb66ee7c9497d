/*
 * Holds the Persian wording of the theme editor, grouped by the part of the screen that shows it.
 * Fixed texts are plain strings, and texts that depend on a name or a number are functions that
 * return the whole sentence, so that word order stays here and not in the components. Counts pass
 * through toPersianDigits to match the script around them.
 */
import { toPersianDigits } from '@/core/digits'

export const THEME_COPY = {
  notSetUp: 'اول صفحهٔ اختصاصی را فعال کنید.',
  loadFailed: 'تنظیمات ظاهر صفحه بارگذاری نشد. صفحه را دوباره باز کنید.',
  kind: 'نوع ظاهر',
  composeTab: 'ترکیب دلخواه',
  proThemes: 'تم‌های حرفه‌ای',
  tryThemes: 'هر تم را با عکس‌های خودتان امتحان کنید.',
  recommended: 'پیشنهاد برای شما',
  // Serves as the accessible name of a recommended tile, so the theme's name comes first and the
  // recommendation follows.
  recommendedTheme: (name: string) => `${name}، پیشنهاد برای شما`,
  themeSettings: (name: string) => `تنظیمات تم ${name}`,
  unnamedBusiness: 'نام مجموعه',
  openSign: 'باز است',
  retry: 'دوباره امتحان کنید',
}

export const SAVE_COPY = {
  unpublished: 'تغییرات منتشرنشده',
  unchanged: 'بدون تغییر',
  saving: 'در حال ذخیره…',
  saved: 'ذخیره شد',
  failed: 'ذخیره نشد.',
  failedShort: 'ذخیره نشد',
  // The default steps in only for undefined; a null name would be printed as the word null.
  live: (name = 'ظاهر پیشنهادی') => `روی صفحه: ${name}`,
  publish: 'انتشار',
  publishing: 'در حال انتشار…',
  published: 'منتشر شد',
  publishFailed: 'انتشار انجام نشد. دوباره امتحان کنید.',
  discard: 'حذف تغییرات',
  discardQuestion: 'تغییرات حذف شود؟',
  backToLive: 'ظاهر به همان چیزی برمی‌گردد که الان روی صفحه است.',
  backToRecommended: 'ظاهر به حالت پیشنهادی ورلا برمی‌گردد.',
  discarded: 'تغییرات حذف شد',
  discardFailed: 'تغییرات حذف نشد. دوباره امتحان کنید.',
}

/**
 * The two failures differ in cause: tokenFailed means that no address could be fetched, timedOut
 * that the page in the frame did not report ready in time.
 */
export const PREVIEW_COPY = {
  title: 'پیش‌نمایش',
  private: 'فقط شما می‌بینید.',
  frame: 'پیش‌نمایش صفحهٔ اختصاصی',
  size: 'اندازه پیش‌نمایش',
  mobile: 'موبایل',
  desktop: 'دسکتاپ',
  reload: 'بارگذاری دوباره پیش‌نمایش',
  reloadTip: 'بارگذاری دوباره',
  newTab: 'باز کردن پیش‌نمایش در برگه جدید',
  newTabTip: 'باز کردن در برگه جدید',
  close: 'بستن پیش‌نمایش',
  loading: 'در حال بارگذاری پیش‌نمایش…',
  tokenFailed: 'پیش‌نمایش باز نشد. اتصال اینترنت را بررسی کنید و دوباره امتحان کنید.',
  timedOut: 'پیش‌نمایش بارگذاری نشد. دوباره امتحان کنید.',
}

export const COMPOSE_COPY = {
  preset: { label: 'ترکیب آماده', hint: 'نقطهٔ شروع؛ بعد هر چیزی را عوض کنید' },
  ownMix: 'ترکیب خودتان',
  shuffle: 'ترکیب تازه',
  shuffleHelp: 'چیدمان، رنگ و فونت را با هم عوض می‌کند.',
  undo: 'برگرداندن ترکیب قبلی',
  undoTip: 'برگرداندن',
  unique: (city: string) => `در ${city} فقط شما این ترکیب را دارید.`,
  // The sentence speaks of other businesses, so the count must leave out the user's own. For a
  // count of zero there is the separate text in unique.
  shared: (count: number, city: string) => `${toPersianDigits(count)} مجموعهٔ دیگر در ${city} همین ترکیب را دارند.`,
  back: 'بازگشت به همهٔ تنظیمات',
  backTip: 'همهٔ تنظیمات',
  previous: 'قبلی',
  next: 'بعدی',
  done: 'تمام',
  blocked: (label: string, reason: string) => `«${label}»: ${reason}`,
}

/**
 * The noLogo text is one sentence in two halves, with something to be set between them; the spaces
 * at the inner ends belong to it.
 */
export const PALETTE_COPY = {
  label: 'رنگ',
  hint: 'رنگ متن و دکمه‌ها خودکار تنظیم می‌شود',
  palettes: 'پالت رنگ',
  custom: 'رنگ دلخواه',
  pick: (slot: string) => `انتخاب ${slot}`,
  composeFromLogo: 'رنگ از روی لوگو',
  buildFromLogo: 'ساخت رنگ از لوگو',
  noLogo: { before: 'اول در ', after: ' لوگو را آپلود کنید.' },
}

export const FEATURED_COPY = {
  title: 'محبوب‌ها',
  // The limit is a parameter, so the text follows whatever maximum the caller applies.
  help: (max: number) => `تا ${toPersianDigits(max)} خدمت را انتخاب کنید؛ بالای فهرست خدمات با برچسب «محبوب» می‌آیند.`,
  empty: 'هنوز خدمتی ثبت نکرده‌اید.',
  loadFailed: 'فهرست خدمات بارگذاری نشد. صفحه را دوباره باز کنید.',
}

export const SECTIONS_COPY = {
  title: 'بخش‌های صفحه',
  description: 'بخش خاموش پنهان می‌شود؛ با فلش‌ها جایش را عوض کنید.',
  hidden: 'پنهان برای مشتری‌ها',
  show: (label: string) => `نمایش ${label}`,
  // The label names the section being moved, which tells apart buttons that would otherwise all
  // read the same.
  moveUp: (label: string) => `انتقال ${label} به بالا`,
  moveDown: (label: string) => `انتقال ${label} به پایین`,
}

/**
 * Both extras have one text for the on state and one for the off state, each saying what customers
 * will see.
 */
export const EXTRAS_COPY = {
  title: 'امکانات بیشتر',
  seasonal: 'تزئین مناسبتی',
  seasonalOn: 'صفحه در مناسبت‌های ایرانی تزئین می‌شود.',
  seasonalOff: 'صفحه در مناسبت‌ها همان شکل همیشگی را دارد.',
  seasonNow: (name: string) => `الان: ${name}`,
  // The days are counted from today: 3 reads as starting in three days.
  seasonNext: (name: string, days: number) => `بعدی: ${name}، از ${toPersianDigits(days)} روز دیگر`,
  hideBranding: 'حذف «ساخته‌شده با ورلا»',
  brandingHidden: 'مشتری‌ها پایین صفحه «ساخته‌شده با ورلا» را نمی‌بینند.',
  brandingShown: 'پایین صفحه «ساخته‌شده با ورلا» برای مشتری‌ها دیده می‌شود.',
}
