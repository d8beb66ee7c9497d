/*
 * Holds the Persian wording of the docks for plans, replies, questions and device setup. Most
 * entries are fixed strings; the one line with numbers is a function that passes them through
 * `faCount`.
 */
import { faCount } from '../model/fa-count'

export const PLAN_DOCK_COPY = {
  region: { pending: 'پیشنهاد راهنما، منتظر تأیید شما', running: 'کارهای در حال انجام' },
  pointer: { pending: 'پیشنهاد پایین صفحه منتظر تأیید شماست.', running: 'کارها پایین صفحه در حال انجام است.' },
  collapse: 'جمع کردن',
  // For `over` 2 and `total` 5 it gives the title, then "2 of 5" in Persian, then the word for
  // opening.
  expand: (title: string, over: number, total: number) => `${title}، ${faCount(over)} از ${faCount(total)}. باز کردن`,
}

export const REPLY_DOCK_COPY = { back: 'بازگشت', backToApproval: 'بازگشت به تأیید' }

export const QUESTION_COPY = {
  question: 'سؤال',
  previous: 'سؤال قبلی',
  options: 'گزینه‌ها',
  other: 'چیز دیگری…',
  ownAnswer: 'جواب خودتان',
  write: 'بنویسید…',
  next: 'بعدی',
  send: 'ارسال',
  skip: 'رد شو، خودم می‌نویسم',
}

export const INSTALLED_LABEL = 'نصب کردم'

/**
 * Some keys here are step states that the dock looks up directly: `native` and `android-app` under
 * `install`, `ios-needs-install` and `denied` under `notifications`. They have to be renamed
 * together with the states.
 */
export const DEVICE_SETUP_COPY = {
  caption: 'اپ و اعلان‌ها',
  inApp: 'پس از راه‌اندازی، ورلا را از «خانه» در مرورگر گوشی باز کنید.',
  install: {
    title: 'نصب اپ ورلا',
    done: 'نصب شد',
    native: 'نصب اپ',
    'android-app': 'نصب اپ اندروید',
    manual: 'از منوی مرورگر «نصب برنامه» را بزنید.',
  },
  notifications: {
    title: 'روشن کردن اعلان‌ها',
    done: 'روشن شد',
    enable: 'روشن کردن اعلان',
    'ios-needs-install': 'اول اپ را از صفحهٔ اصلی گوشی باز کنید، بعد اعلان‌ها را روشن کنید.',
    denied: 'اعلان در مرورگر بسته است. از آیکون قفل کنار آدرس، «اعلان‌ها» را مجاز کنید.',
    unsupported: 'این مرورگر اعلان نمی‌دهد؛ از این مرحله بگذرید.',
    failed: 'اعلان‌ها روشن نشد. دوباره امتحان کنید.',
  },
  proceed: 'ادامه',
}
