/*
 * Holds the wording of the profile's credit section, with functions where a count, name or number
 * goes into the sentence.
 */
import { toPersianDigits } from '@/core/digits'

export const PROFILE_CREDITS_COPY = {
  vouchers: (count: number) => `${toPersianDigits(count)} کارت`,
  // Takes money already formatted, so the digits aren't converted here.
  wallet: (money: string) => `کیف ${money}`,
  invitation: 'کارت اعتبار یا کیف اعتبار بدهید تا در نوبت بعدی از مبلغ سفارش کم شود.',
  ownerIssues: 'مالک مجموعه می‌تواند برای این مشتری اعتبار صادر کند.',
  loading: 'در حال بارگذاری…',
  loadFailed: 'اعتبار مشتری باز نشد',
  loadFailedBody: 'تا باز نشود، چیزی صادر نکنید؛ شاید این مشتری از قبل اعتبار دارد.',
  // Without a number the empty string is used, so the words stand alone and "null" is never
  // printed.
  heldOn: (orderNumber?: string | null) => `نگه‌داشته روی سفارش ${toPersianDigits(orderNumber ?? '')}`,
  // Starts with a semicolon because it is appended directly to the heldOn text.
  autoUse: (day: string) => `؛ اگر لغو نشود ${day} مصرف می‌شود`,
  history: (count: number) => `کارت‌های استفاده‌شده و باطل (${toPersianDigits(count)})`,
  ledger: 'گردش اعتبار',
  order: (orderNumber?: string | null) => `سفارش ${toPersianDigits(orderNumber ?? '')}`,
  void: 'ابطال اعتبار',
  voidQuestion: (title: string) => `اعتبار «${title}» باطل شود؟`,
  voidWarning: 'مشتری دیگر نمی‌تواند از این اعتبار استفاده کند. این کار برگشت ندارد.',
  voided: 'اعتبار باطل شد',
  voidFailed: 'اعتبار باطل نشد. دوباره امتحان کنید.',
}
