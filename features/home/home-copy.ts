/*
 * Holds the Persian wording of the home page; appointment counts get Persian digits before they
 * join their noun.
 */
import { toPersianDigits } from '@/core/digits'

export const HOME_COPY = {
  greetings: { morning: 'صبح‌بخیر', noon: 'ظهربخیر', evening: 'عصربخیر', night: 'شب‌بخیر' },
  loadFailed: 'بارگذاری صفحه کامل نشد',
  loadFailedBody: 'اطلاعات خانه دریافت نشد. دوباره امتحان کنید.',
  customer: 'مشتری',
  service: 'خدمت',
  later: 'بعداً',
  appointments: (count: string | number) => `${toPersianDigits(count)} نوبت`,
}
