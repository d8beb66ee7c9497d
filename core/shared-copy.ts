export const PERMISSION_COPY = {
  ownerOrAdminOnly: 'این تنظیم را فقط مالک یا ادمین تغییر می‌دهد.',
  ownerOnlySetting: 'این تنظیم را فقط مالک مجموعه تغییر می‌دهد.',
  businessTypeByOwner: 'نوع کسب‌وکار را مالک مجموعه انتخاب می‌کند.',
  manualPaymentsByOwner: 'پرداخت نقدی، کارتخوان و کارت‌به‌کارت را مالک مجموعه ثبت می‌کند.',
  depositReviewByOwner: 'رسید بیعانه را مالک مجموعه بررسی می‌کند.',
  depositRefundByOwner: 'برگرداندن بیعانه را مالک مجموعه ثبت می‌کند.',
}

/** The deposit refusals that both the global toast and the deposit screens word, by error code. */
export const SHARED_DEPOSIT_ERROR_COPY = {
  DEPOSIT_ACTIVE: 'این نوبت بیعانهٔ باز دارد؛ اول وضعیت بیعانه را روشن کنید.',
  DEPOSIT_OWNER_ONLY: PERMISSION_COPY.depositReviewByOwner,
  BANK_TRANSFER_DETAILS_REQUIRED: 'نام صاحب حساب و شمارهٔ کارت یا شبا را بنویسید.',
}

export const SAVE_CHANGES = 'ذخیرهٔ تغییرات'

export const ON_OFF_LABELS = { on: 'روشن', off: 'خاموش' }

export const QUEUED_SUBSCRIPTION = 'یک اشتراک در صف دارید. اول آن را لغو کنید.'

/** A customer's number that somebody else holds. */
export const TAKEN_PHONE_COPY = {
  unnamed: 'این شماره قبلاً ثبت شده است.',
  deleted: 'این شماره برای مشتری حذف‌شده‌ای ثبت شده است.',
}
