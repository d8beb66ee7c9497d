/** Apart from those of the other pages, which the list of customers does without. */
export const CUSTOMERS_CHIPS = {
  placeholder: 'از مشتری‌ها بپرسید…',
  suggestions: [
    'کدام مشتری‌های همیشگی بیش از ۴۵ روز است نیامده‌اند؟',
    'مشتری‌های تازهٔ این ماه چند نفرند؟',
    'کدام مشتری‌ها بیشتر از همه آمده‌اند؟',
  ],
}
