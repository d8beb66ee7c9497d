/**
 * Holds the Persian texts of the step that asks for the business type.
 */
export const BUSINESS_TYPE_COPY = {
  title: 'کار مجموعهٔ شما چیست؟',
  description: 'خدمت‌های پیشنهادی و متن صفحه از روی همین انتخاب ساخته می‌شود.',
  choices: 'نوع کسب‌وکار',
  ownWords: 'نوع کسب‌وکار به زبان خودتان',
  save: 'ثبت و ادامه',
  loadFailed: 'گزینه‌ها دریافت نشد.',
}
