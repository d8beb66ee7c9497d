/**
 * Texts of the account screens: one object for the list of signed-in devices, one for the profile
 * form. The tests of the session labels repeat some of them letter for letter, so both must change
 * together.
 */
export const SESSIONS_COPY = {
  loadFailedTitle: 'فهرست دستگاه‌ها دریافت نشد',
  loadFailedBody: 'اینترنت را بررسی کنید.',
  emptyTitle: 'دستگاهی اینجا نیست',
  emptyDescription: 'هر دستگاهی که وارد حسابتان شود، اینجا می‌آید.',
  signedIn: 'واردشده',
  limits: 'وب تا ۳ دستگاه، اپ اندروید تا ۵ دستگاه.',
  androidApp: 'اپ اندروید',
  someBrowser: 'مرورگر',
  thisDevice: 'این دستگاه',
  support: 'پشتیبانی ورلا',
  // The argument is a finished text, either a date or one of the words for now and unknown below.
  lastUse: (when: string) => `آخرین استفاده: ${when}`,
  now: 'الان',
  unknown: 'نامشخص',
  signOut: 'خروج دستگاه',
  signedOut: 'دستگاه خارج شد',
  signOutFailed: 'دستگاه خارج نشد. دوباره امتحان کنید.',
  signOutAll: 'خروج از همهٔ دستگاه‌ها',
  signOutAllHint: 'همهٔ دستگاه‌ها، از جمله همین دستگاه، خارج می‌شوند.',
  signOutAllTitle: 'از همهٔ دستگاه‌ها خارج شوید؟',
  signOutAllDescription: 'برای ورود دوباره کد پیامکی لازم است.',
  signOutAllConfirm: 'خروج از همه',
  signOutAllFailed: 'خروج از دستگاه‌ها انجام نشد. دوباره امتحان کنید.',
}

/**
 * Shared by the placeholder and the error, so both show the same example.
 */
const SAMPLE_EMAIL = 'name@example.com'

export const PROFILE_COPY = {
  firstName: 'نام (اختیاری)',
  lastName: 'نام خانوادگی (اختیاری)',
  email: 'ایمیل (اختیاری)',
  emailPlaceholder: SAMPLE_EMAIL,
  badEmail: `ایمیل را کامل بنویسید؛ مثلاً ${SAMPLE_EMAIL}`,
  phone: 'شمارهٔ موبایل',
  save: 'ذخیرهٔ تغییرات',
  saving: 'در حال ذخیره…',
  saved: 'تغییرات ذخیره شد',
  failed: 'تغییرات ذخیره نشد. دوباره امتحان کنید.',
}
