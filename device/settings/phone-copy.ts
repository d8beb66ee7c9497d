/*
 * Holds the texts of the phone settings, with the labels of the widgets and text sizes. Several
 * rows have one help text for each state, as the lock has for on, off and unusable, so a change to
 * one usually concerns its siblings too.
 */
import { toPersianDigits } from '@/core/digits'
import { bundleDayOf } from '../bundle-id'
import type { TextSize, WidgetKind } from '../native-plugins'

/**
 * After the first entry, each block opens with the title of its section and goes on with that
 * section's rows. Watch the near pairs: granted names a state, grant is the action that leads to
 * it.
 */
export const PHONE_COPY = {
  on: 'روشن',

  notifications: 'اعلان‌ها',
  push: 'اعلان‌های ورلا روی گوشی',
  pushOnHelp: 'نوع اعلان‌ها را در «اعلان‌های ورلا» انتخاب کنید.',
  pushHelp: 'نوبت تازه و لغو را همان لحظه خبر می‌گیرید.',
  turnPushOn: 'روشن کردن اعلان‌ها',
  pushDeniedHelp: 'در تنظیمات گوشی خاموش است. برای روشن کردن، تنظیمات گوشی باز می‌شود.',
  pushTurnedOn: 'اعلان‌ها روشن شد.',
  workday: 'نوبت بعدی روی صفحهٔ قفل',
  workdayOnHelp: 'نوبت بعدی بالای اعلان‌ها می‌ماند؛ روی صفحهٔ قفل بدون نام مشتری.',
  workdayOffHelp: 'نوبت بعدی همیشه بالای اعلان‌های گوشی می‌ماند.',
  late: 'اعلان‌ها دیر می‌رسد',
  lateHelp: 'دو قدم یکباره برای گوشی‌های شیائومی، سامسونگ و…',

  screen: 'صفحهٔ گوشی',
  widget: 'ویجت صفحهٔ اصلی',
  widgetHelp: '«امروز» یا «نوبت بعدی» را روی صفحهٔ اصلی گوشی بگذارید.',
  textSize: 'اندازهٔ متن',
  systemTextSizeHelp: 'مثل تنظیم گوشی، حداکثر ۱۳۰٪.',
  textSizeHelp: 'اندازهٔ نوشته‌های ورلا، جدا از تنظیم گوشی.',

  security: 'امنیت و دسترسی',
  lock: 'قفل با اثر انگشت یا چهره',
  lockUnusableHelp: 'اول قفل صفحه یا اثر انگشت را در تنظیمات گوشی روشن کنید.',
  lockOnHelp: 'ورلا با اثر انگشت، چهره یا قفل گوشی باز می‌شود.',
  lockOffHelp: 'ورلا روی این گوشی بدون قفل باز می‌شود.',
  lockFailed: 'قفل روشن نشد؛ دوباره امتحان کنید.',
  contacts: 'دسترسی به مخاطبین',
  contactsGrantedHelp: 'مشتری‌ها را مستقیم از مخاطبین گوشی وارد کنید. چیزی بی‌اجازه فرستاده نمی‌شود.',
  contactsHelp: 'برای «ورود از مخاطبین»، بدون فایل خروجی.',
  granted: 'داده شده',
  grant: 'اجازه دادن',
  offline: 'کار بدون اینترنت',
  offlineHelp: 'تقویم ۷ روز آینده روی گوشی می‌ماند و بی‌اینترنت هم باز می‌شود.',

  versionAndSupport: 'نسخه و پشتیبانی',
  version: 'نسخهٔ ورلا',
  // Without a bundle id only the app's version is shown; with one, the day taken from it is added.
  // The conversion wraps the finished text, so the digits of both parts become Persian: '2.1.0'
  // alone reads as the word for "app" and ۲.۱.۰.
  versionHelp: (versionName: string, bundleId?: string) =>
    toPersianDigits(`اپ ${versionName}${bundleId ? ` · به‌روزشده ${bundleDayOf(bundleId)}` : ''}`),
  check: 'بررسی نسخهٔ تازه',
  checking: 'در حال بررسی…',
  upToDate: 'ورلا به‌روز است.',
  checkFailed: 'به‌روزرسانی بررسی نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
  report: 'فرستادن گزارش به پشتیبانی',
  reportHelp: 'نسخه و خطاهای اخیر اپ هم همراهش می‌رود.',
}

/**
 * A new kind of widget stops the build here until it has a label.
 */
export const WIDGET_LABELS = { today: 'ویجت امروز', next: 'ویجت نوبت بعدی' } satisfies Record<WidgetKind, string>

/**
 * As with the widgets, each text size of the plugin's type must have a label, and a key outside
 * that type is refused.
 */
export const TEXT_SIZE_LABELS = {
  normal: 'معمولی',
  large: 'بزرگ‌تر',
  system: 'مثل گوشی',
} satisfies Record<TextSize, string>
