// Apart from `ONBOARDING_COPY`, which the sign-in page carries.
import { toPersianDigits } from '@/core/digits'

/**
 * The two step suffixes begin with a space because they are read straight after the step's label.
 */
export const ONBOARDING_VIEW_COPY = {
  title: 'راه‌اندازی مجموعه',
  signOut: 'خروج از حساب',
  backToPanel: 'بازگشت به پنل',
  creating: 'در حال ساختن مجموعه…',
  writing: 'در حال نوشتن…',
  openingPanel: 'در حال باز کردن پنل',
  steps: 'مراحل راه‌اندازی',
  stepDone: ' (انجام شد)',
  stepCurrent: ' (مرحلهٔ فعلی)',
  // With 2 of 4 done, both counts appear in Persian digits after the label.
  progress: (label: string, done: number, total: number) =>
    `${label} · ${toPersianDigits(done)} از ${toPersianDigits(total)}`,
  allReady: 'همه‌چیز آماده است',
}
