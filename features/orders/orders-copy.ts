export const ORDERS_COPY = {
  noName: 'بدون نام',
  paid: 'پرداخت شده',
  unpaid: 'پرداخت نشده',
  recordPayment: 'ثبت پرداخت',
  until: (time: string) => `تا ${time}`,
}

export const ORDER_FAILURE_COPY = {
  list: 'سفارش‌ها باز نشد.',
  read: 'سفارش پیدا نشد.',
  create: 'سفارش ثبت نشد.',
  update: 'سفارش ذخیره نشد.',
  close: 'سفارش بسته نشد.',
  addItem: 'خدمت به سفارش اضافه نشد.',
  updateItem: 'خدمت ذخیره نشد.',
  summary: 'آمار سفارش‌ها باز نشد.',
  quickComplete: 'نوبت بسته نشد.',
  unreadableAnswer: 'پاسخ سرور خوانده نشد',
}
