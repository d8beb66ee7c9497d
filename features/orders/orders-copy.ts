/*
 * Holds the Persian texts of the order screens and the messages that ordersApi puts on its errors.
 * Texts with a variable part are functions.
 */
import { toPersianDigits } from '@/core/digits'

export const ORDERS_COPY = {
  noName: 'بدون نام',
  paid: 'پرداخت شده',
  unpaid: 'پرداخت نشده',
  recordPayment: 'ثبت پرداخت',
  close: 'بستن نوبت',
  noShow: 'مشتری نیامد',
  depositRefunded: 'بیعانه برگردانده شد',
  // The time is inserted as it comes, so the caller formats it, digits included.
  until: (time: string) => `تا ${time}`,
}

export const ORDER_ITEM_COPY = {
  add: 'افزودن خدمت',
  edit: 'ویرایش خدمت',
  // Takes the plain number and converts the digits itself.
  quantity: (count: number) => `${toPersianDigits(count)} عدد`,
  belowPaid: 'جمع جدید نوبت از پرداخت‌شدهٔ فاکتور کمتر می‌شود.',
  remove: 'حذف خدمت',
  removeQuestion: (serviceName: string) => `«${serviceName}» از این نوبت حذف شود؟`,
  removeHint: 'جمع نوبت دوباره حساب می‌شود.',
  removing: 'در حال حذف…',
  removed: 'خدمت حذف شد',
  removeFailed: 'خدمت حذف نشد. دوباره امتحان کنید.',
}

/**
 * Fallback words: where a server message is at hand, quickComplete with keepalive prefers that
 * one.
 */
export const ORDER_FAILURE_COPY = {
  list: 'سفارش‌ها باز نشد.',
  read: 'سفارش پیدا نشد.',
  open: 'نوبت باز نشد. دوباره امتحان کنید.',
  create: 'سفارش ثبت نشد.',
  update: 'سفارش ذخیره نشد.',
  close: 'سفارش بسته نشد.',
  addItem: 'خدمت به سفارش اضافه نشد.',
  updateItem: 'خدمت ذخیره نشد.',
  summary: 'آمار سفارش‌ها باز نشد.',
  quickComplete: 'نوبت بسته نشد.',
  unreadableAnswer: 'پاسخ سرور خوانده نشد',
}
