/**
 * Holds the Persian texts for the toasts and the drawer of the automation screens. Texts that name
 * an automation are functions, and their callers pass in a display name that is already resolved.
 * `MANAGE_COPY` is also the default `RestoreCopy` of `removeAutomation`: it has `notRestored` but
 * no `restored`, so an undo that works shows no toast.
 */
export const MANAGE_COPY = {
  undo: 'برگرداندن',
  noAccess: 'به این مجموعه دسترسی ندارید.',
  switchedOn: (name: string) => `${name} روشن شد`,
  switchedOff: (name: string) => `${name} خاموش شد`,
  removed: (name: string) => `${name} از فهرست برداشته شد`,
  notRestored: 'برگردانده نشد. از «افزودن پیامک خودکار» دوباره اضافه‌اش کنید.',
  added: (title: string) => `${title} اضافه و روشن شد`,
  // Used when the automation was created but `createSwitched` resolved to false.
  addedButOff: (title: string) => `${title} اضافه شد، ولی هنوز خاموش است.`,
  backToList: 'بازگشت به فهرست',
}

export const DRAWER_COPY = {
  switchLabel: 'ارسال این پیامک',
  runs: 'تاریخچهٔ ارسال',
  smsText: 'متن پیامک',
  smsToOwner: 'پیامکی که شما می‌گیرید',
  smsToCustomer: 'پیامکی که مشتری می‌گیرد',
  remove: 'برداشتن از فهرست',
  add: 'افزودن و روشن کردن',
  adding: 'در حال افزودن…',
  cancel: 'انصراف',
  ownerHelp: {
    on: 'ورلا این پیامک را خودکار برای شما می‌فرستد.',
    off: 'این پیامک برای شما فرستاده نمی‌شود.',
  },
  customerHelp: {
    on: 'ورلا این پیامک را خودکار برای مشتری می‌فرستد؛ هزینه‌اش از کیف پول پیامک کم می‌شود.',
    off: 'این پیامک برای هیچ مشتری‌ای فرستاده نمی‌شود.',
  },
}
