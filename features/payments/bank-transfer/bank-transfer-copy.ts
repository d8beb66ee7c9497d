/*
 * Holds the Persian texts for bank transfer details: messages for the checks, and labels, help and
 * notes for the form and the deposit card.
 */
import { SHARED_DEPOSIT_ERROR_COPY } from '@/core/shared-copy'

/**
 * The figures 16, 24, 2 and 60 are written into these sentences, so they must change together with
 * the length constants. A number of full length that fails its checksum gets the "invalid" text,
 * any other wrong length the "incomplete" one.
 */
export const BANK_TRANSFER_MESSAGES = {
  cardInvalid: 'این شماره کارت درست نیست؛ دوباره نگاه کنید.',
  cardIncomplete: 'شماره کارت ۱۶ رقم است.',
  shebaInvalid: 'این شبا درست نیست؛ دوباره نگاه کنید.',
  shebaIncomplete: 'شبا بعد از IR، ۲۴ رقم است.',
  holderName: 'نام صاحب حساب بین ۲ تا ۶۰ حرف باشد.',
  publicNeedsDetails: SHARED_DEPOSIT_ERROR_COPY.BANK_TRANSFER_DETAILS_REQUIRED,
}

export const BANK_TRANSFER_COPY = {
  card: 'شمارهٔ کارت',
  cardPlaceholder: '0000 0000 0000 0000',
  cardHelp: 'اگر کارت شخصی است، شبا را هم بنویسید.',
  sheba: 'شمارهٔ شبا',
  shebaPlaceholder: '00 0000 0000 0000 0000 0000 00',
  holder: 'نام صاحب حساب',
  showToCustomer: 'نمایش به مشتری برای بیعانه',
  shown: 'مشتری وقتی آنلاین نوبت می‌گیرد، این کارت را برای واریز بیعانه می‌بیند.',
  hidden: 'مشتری این کارت را نمی‌بیند؛ فقط شما موقع ثبت پرداخت انتخابش می‌کنید.',
  changedByOwner: 'این کارت را فقط مالک مجموعه عوض می‌کند.',
  // The name is inserted as given, so the caller supplies it trimmed and not empty.
  heldBy: (holderName: string) => `به نام ${holderName}`,
}
