/*
 * Keeps the Persian texts of the overview, its section rows and the enrolment intro in one place.
 * Texts that depend on a number or a list are functions, and their empty cases have texts of their
 * own.
 */
import { toPersianDigits } from '@/core/digits'
import type { WorkspaceOnlineStatus } from '../workspace-online'

export const OVERVIEW_COPY = {
  title: 'صفحهٔ اختصاصی',
  view: 'دیدن صفحه',
  copy: 'کپی لینک نوبت‌دهی',
  copied: 'لینک کپی شد.',
  copyFailed: 'لینک کپی نشد. دوباره امتحان کنید.',
  status: 'نمایش صفحهٔ اختصاصی',
  statusFailed: 'نمایش صفحه تغییر نکرد. دوباره امتحان کنید.',
  undo: 'برگرداندن',
  lookGroup: 'ظاهر و تصاویر',
  detailsGroup: 'اطلاعات صفحه',
  draft: 'پیش‌نویس منتشرنشده',
}

/**
 * The type check makes a new status fail to compile until it has a text here.
 */
export const STATUS_CHANGED_COPY = {
  active: 'نمایش صفحه روشن شد.',
  inactive: 'نمایش صفحه خاموش شد.',
} satisfies Record<WorkspaceOnlineStatus, string>

/**
 * The test for the section summaries compares some of these word for word, so rewording them means
 * changing it too.
 */
export const SUMMARY_COPY = {
  logo: 'لوگو',
  hero: 'عکس اصلی',
  // Logo and hero together read «لوگو و عکس اصلی ثبت شده». An empty list would leave just the
  // ending, a case that noBrand words instead.
  brandParts: (parts: string[]) => `${parts.join(' و ')} ثبت شده`,
  noBrand: 'هنوز چیزی ثبت نشده',
  pointOnly: 'موقعیت روی نقشه ثبت شده',
  noAddress: 'آدرسی تنظیم نشده است',
  noAbout: 'توضیحاتی تنظیم نشده است',
  contacts: (count: number) => `${toPersianDigits(count)} راه ارتباطی`,
  noContact: 'اطلاعاتی تنظیم نشده است',
  photos: (count: number) => `${toPersianDigits(count)} عکس`,
  noPhotos: 'گالری خالی است',
}

export const ENROLL_COPY = {
  title: 'صفحهٔ اختصاصی بسازید تا مشتری‌ها آنلاین نوبت بگیرند',
  link: 'یک لینک برای اینستاگرام و پیام‌ها؛ مشتری خدمت‌ها و قیمت‌ها را می‌بیند.',
  booking: 'مشتری خودش در ساعات کاری شما آنلاین نوبت می‌گیرد.',
  look: 'ظاهر صفحه، عکس‌ها، آدرس و راه‌های تماس را خودتان تنظیم می‌کنید.',
  enroll: 'فعال‌سازی صفحهٔ اختصاصی',
  enrolling: 'در حال فعال‌سازی…',
  enrolled: 'صفحهٔ اختصاصی فعال شد',
  failed: 'صفحهٔ اختصاصی فعال نشد. دوباره امتحان کنید.',
}

/**
 * Each service is spread into a ListRow, so its field names have to be props of that row.
 */
export const SPECIMEN_COPY = {
  name: 'سالن رز',
  slug: 'salon-roz',
  services: [
    { title: 'کوتاهی مو', description: '۴۵ دقیقه · از ۳۵۰ هزار تومان' },
    { title: 'رنگ و لایت', description: '۳ ساعت · قیمت با مشاوره' },
  ],
}
