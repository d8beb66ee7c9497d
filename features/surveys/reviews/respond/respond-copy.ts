/*
 * Holds the texts of the two forms that answer a review, the reply and the follow-up, with the
 * length limit they share. The limit feeds both the text field and the counter, so the two cannot
 * drift apart.
 */
import type { ReplyVisibility } from '../../model/review'
import { faNumber } from '../../model/survey-numbers'

/** Of a reply and of a note. */
export const LONGEST_TEXT = 500

export const RESPOND_COPY = { review: 'نظر' }

/**
 * Each entry is spread whole into a choice tile, so a key added here becomes a prop of the tile.
 */
export const REPLY_VISIBILITIES: { value: ReplyVisibility; label: string; description: string }[] = [
  { value: 'public', label: 'پاسخ عمومی', description: 'زیر همین نظر، روی صفحهٔ اختصاصی دیده می‌شود.' },
  { value: 'private', label: 'پاسخ خصوصی', description: 'فقط همین مشتری آن را می‌بیند.' },
]

export const REPLY_COPY = {
  text: 'متن پاسخ',
  // Takes the length as a plain number and formats it itself, unlike the rating copy.
  counter: (length: number) => `${faNumber(length)} از ${faNumber(LONGEST_TEXT)}`,
  kind: 'نوع پاسخ',
  noConsent: 'مشتری اجازهٔ نمایش روی صفحه را نداده است.',
  save: 'ثبت پاسخ',
  saved: 'پاسخ ثبت شد',
  delete: 'حذف پاسخ',
  deleteTitle: { public: 'پاسخ عمومی حذف شود؟', private: 'پاسخ خصوصی حذف شود؟' },
  deleteDescription: 'متن پاسخ پاک می‌شود و برنمی‌گردد.',
  deleted: 'پاسخ حذف شد',
}

export const FOLLOWUP_COPY = {
  state: 'وضعیت پیگیری',
  note: 'یادداشت (اختیاری)',
  noteHelp: 'مشتری این یادداشت را نمی‌بیند.',
  save: 'ذخیرهٔ پیگیری',
  saved: 'پیگیری ذخیره شد',
}
