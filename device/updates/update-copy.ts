/*
 * Holds the Persian texts of the update screens and of the toast that offers a refresh; the two
 * texts that can carry a version name are functions, and those write its digits in Persian.
 */
import { toPersianDigits } from '@/core/digits'

const READY = 'نسخهٔ تازهٔ ورلا آماده است'

export const UPDATE_COPY = {
  ready: READY,
  refresh: 'تازه‌سازی',

  downloading: 'در حال دریافت نسخهٔ تازهٔ ورلا…',
  applying: 'در حال باز کردن نسخهٔ تازه…',
  critical: 'این نسخه لازم است؛ چند ثانیه صبر کنید.',
  progress: 'پیشرفت دریافت',
  skip: 'ادامه با نسخهٔ فعلی',

  requiredTitle: 'برای ادامه، ورلا را به‌روز کنید',
  // With no name, or an empty one, the brackets and the space after them fall away together, so
  // the sentence still reads whole.
  requiredText: (versionName?: string) =>
    `این نسخه دیگر پشتیبانی نمی‌شود. نسخهٔ تازه ${versionName ? `(${toPersianDigits(versionName)}) ` : ''}چند دقیقه بیشتر طول نمی‌کشد و اطلاعات شما سر جایش می‌ماند.`,
  requiredAction: 'به‌روزرسانی ورلا',

  optionalTitle: (versionName?: string) => (versionName ? `${READY} (${toPersianDigits(versionName)})` : READY),
  optionalText: 'بهبودها و رفع اشکال‌ها. به‌روزرسانی اطلاعات شما را پاک نمی‌کند.',
  optionalAction: 'به‌روزرسانی',
}
