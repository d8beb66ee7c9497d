/*
 * Holds the Persian wording of the notification settings: channel names, card texts, captions and
 * toasts. Fixed texts are plain strings, while captions that depend on a user name or a title are
 * small functions. For a notification type, notificationTypeCopy joins the item's own words with a
 * local fallback table.
 */
import type { NotificationChannel, NotificationPreferenceItem } from './notification-preferences'

/**
 * The satisfies check makes a channel without a label a compile error, so a new member of
 * NotificationChannel has to be named here too.
 */
export const CHANNEL_LABELS = {
  sms: 'پیامک',
  bale: 'بله',
  push: 'اعلان اپ',
} satisfies Record<NotificationChannel, string>

export const NOTIFICATIONS_COPY = {
  title: 'اعلان‌های ورلا',
  description: 'هر اعلان از کدام راه به شما برسد.',
  untitled: 'اعلان ورلا',
  loadFailedTitle: 'اعلان‌ها دریافت نشد',
  loadFailedBody: 'اینترنت را بررسی کنید.',
  emptyTitle: 'ورلا در این مجموعه اعلانی برای شما نمی‌فرستد',

  pushCardTitle: 'اعلان روی همین دستگاه',
  pushCardDefault: 'اعلان‌های ورلا روی صفحهٔ گوشی یا کامپیوترتان نشان داده می‌شود.',
  pushCardIos: 'برای اعلان روی آیفون، اول ورلا را به صفحهٔ اصلی اضافه کنید.',
  pushCardDenied: 'اعلان در این مرورگر بسته است. از تنظیمات مرورگر روشنش کنید.',
  pushEnable: 'روشن کردن اعلان',
  pushInstallGuide: 'راهنمای نصب',
  pushEnabledToast: 'اعلان این دستگاه روشن شد',
  pushEnableFailedToast: 'اعلان روی این دستگاه روشن نشد. دوباره امتحان کنید.',
  pushConnectedCaption: 'روشن روی همین دستگاه',
  pushDisable: 'خاموش کردن اعلان',
  pushDisabledToast: 'اعلان این دستگاه خاموش شد',
  pushDisableFailedToast: 'اعلان خاموش نشد. دوباره امتحان کنید.',

  baleCardTitle: 'اعلان در بله',
  baleCardDescription: 'ربات ورلا را در بله باز کنید و «شروع» را بزنید.',
  baleConnect: 'وصل شدن به بله',
  baleConnectedToast: 'به بله وصل شدید',
  baleLinkFailedToast: 'ربات بله باز نشد. دوباره امتحان کنید.',
  // The left-to-right mark keeps the at sign in front of a Latin name.
  baleConnectedCaption: (username: string | null) =>
    username ? `وصل به \u200e@${username.replace(/^@/, '')}` : 'وصل است',
  baleDisconnect: 'قطع اتصال',
  baleDisconnectedToast: 'اتصال بله قطع شد',
  baleDisconnectFailedToast: 'اتصال قطع نشد. دوباره امتحان کنید.',

  // Read out as the name of a row's toggle group, which is why it takes the title that
  // notificationTypeCopy has already settled.
  channelsOf: (title: string) => `راه‌های دریافت ${title}`,
  lockedCaption: 'این اعلان همیشه با پیامک هم می‌آید.',
  allOffCaption: 'ورلا این اعلان را برایتان نمی‌فرستد.',
  baleFirstToast: 'اول بله را وصل کنید',
  pushFirstToast: 'اول اعلان این دستگاه را روشن کنید',
  toggleErrorToast: 'تغییر ذخیره نشد. دوباره امتحان کنید.',
  connectedSection: 'راه‌های دریافت',

  appSettings: 'تنظیمات اپ',
  appSettingsHelp: 'اعلان‌های دیررس، نوبت بعدی روی صفحهٔ قفل و ویجت',
}

const TYPE_COPY: Record<string, { title: string; description: string }> = {
  deposit_receipt: { title: 'رسید بیعانه', description: 'وقتی مشتری رسید واریز بیعانه را ثبت می‌کند' },
}

/**
 * Blank counts as missing, hence || and not ??: a deposit_receipt item titled "  " trims to an
 * empty string and gets its title from TYPE_COPY, while an unlisted type gets the untitled text. A
 * description may end up empty, and the settings row then leaves that paragraph out.
 */
export function notificationTypeCopy({ typeKey, title, description }: NotificationPreferenceItem) {
  const local = TYPE_COPY[typeKey]
  return {
    title: title.trim() || local?.title || NOTIFICATIONS_COPY.untitled,
    description: description.trim() || local?.description || '',
  }
}
