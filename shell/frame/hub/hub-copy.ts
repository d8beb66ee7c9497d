/**
 * Texts of the tools hub and the settings index; where a visible mark is too terse, a longer
 * spoken wording stands beside it.
 */
export const TOOLS_COPY = {
  walletEmpty: 'خالی',
  walletEmptySpoken: 'کیف پول پیامک خالی است',
  walletLow: 'کم',
  walletLowSpoken: 'موجودی کیف پول پیامک کم است',
  beta: 'آزمایشی',
  // Takes text, as the count arrives already shortened, for example as ۹+.
  unsettledSpoken: (count: string) => `${count} نوبت بسته‌نشده`,
  unseenNews: 'جدید',
}

export const SETTINGS_INDEX_COPY = {
  freePlan: 'رایگان',
  installApp: 'نصب اپ',
  iphone: 'آیفون',
  android: 'اندروید',
  windows: 'ویندوز',
  mac: 'مک',
}
