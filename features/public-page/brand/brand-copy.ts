/*
 * Keeps the Persian texts of the brand page in one place: those for the main image, the logo and
 * the tagline, and one shared by both pictures. Most are fixed strings; the tagline counters are
 * functions, because they need the current length.
 */
import { toPersianDigits } from '@/core/digits'
import { TAGLINE_MAX } from '../workspace-online'

/**
 * Shared by the crop rules of the main image and of the logo, so the size named here has to suit
 * both.
 */
export const BRAND_COPY = {
  tooLarge: 'حجم فایل بیشتر از ۱۰ مگابایت است. فایل کوچک‌تری انتخاب کنید.',
}

export const HERO_COPY = {
  title: 'عکس اصلی',
  help: 'عکس افقی بالای صفحه؛ JPEG، PNG یا WebP تا ۱۰ مگابایت.',
  picker: 'انتخاب عکس اصلی',
  pickerAgain: 'انتخاب عکس اصلی جدید',
  alt: 'عکس اصلی صفحه',
  upload: 'آپلود عکس اصلی',
  uploading: 'در حال آپلود…',
  placeholder: 'تا عکس نگذارید، این طرح با رنگ‌های تم صفحه نمایش داده می‌شود.',
  saved: 'عکس اصلی ذخیره شد',
  notSaved: 'عکس اصلی آپلود نشد. دوباره امتحان کنید.',
  deleteTitle: 'عکس اصلی حذف شود؟',
  deleteText: 'به‌جای عکس، طرحی با رنگ‌های تم صفحه نمایش داده می‌شود.',
  deleted: 'عکس اصلی حذف شد',
  notDeleted: 'عکس اصلی حذف نشد. دوباره امتحان کنید.',
}

/**
 * The editor hands this whole object to the picture buttons as their copy, so its keys matter
 * beyond this folder's own uses. The two theme link texts enclose a link, and their inner spaces
 * keep the words apart.
 */
export const LOGO_COPY = {
  title: 'لوگو',
  help: 'تصویر مربع؛ PNG با زمینهٔ شفاف بهترین نتیجه را می‌دهد. حداکثر ۱۰ مگابایت.',
  wrongType: 'این فایل تصویر نیست. یک فایل PNG، JPEG یا WebP انتخاب کنید.',
  picker: 'انتخاب لوگو',
  pickerAgain: 'انتخاب لوگوی جدید',
  alt: 'لوگوی مجموعه',
  upload: 'آپلود لوگو',
  uploading: 'در حال آپلود لوگو…',
  replace: 'جایگزینی لوگو',
  saved: 'لوگو ذخیره شد',
  notSaved: 'لوگو آپلود نشد. دوباره امتحان کنید.',
  delete: 'حذف لوگو',
  deleteTitle: 'لوگو حذف شود؟',
  deleteText: 'لوگو از صفحهٔ اختصاصی برداشته می‌شود و رنگ‌های لوگو هم پاک می‌شوند.',
  deleted: 'لوگو حذف شد',
  notDeleted: 'لوگو حذف نشد. دوباره امتحان کنید.',
  colors: 'رنگ‌های لوگو',
  beforeThemeLink: 'در صفحهٔ ',
  afterThemeLink: ' می‌توانید از این رنگ‌ها پالت بسازید.',
}

export const TAGLINE_COPY = {
  label: 'شعار',
  help: 'یک جمله دربارهٔ کارتان؛ زیر نام مجموعه می‌آید.',
  // The digits are converted after joining, so the limit turns Persian along with the length: a
  // length of 12 starts the text with ۱۲ and a slash.
  counter: (length: number) => toPersianDigits(`${length}/${TAGLINE_MAX}`),
  // The same two numbers as in the counter, with words in place of the slash.
  counterLabel: (length: number) => toPersianDigits(`${length} از ${TAGLINE_MAX} نویسه`),
  save: 'ذخیره شعار',
  saving: 'در حال ذخیره…',
  saved: 'شعار ذخیره شد',
  deleted: 'شعار حذف شد',
  notSaved: 'شعار ذخیره نشد. دوباره امتحان کنید.',
}
