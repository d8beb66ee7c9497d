/*
 * Holds the Persian wording of the review inbox: the list, its filters, the cards and the
 * moderation dialog. Texts with a name, a day or a number in them are functions, and the others
 * are plain strings.
 */
import type { ModerationRequest } from '../../model/review'
import { faNumber } from '../../model/survey-numbers'

export const INBOX_COPY = {
  reviews: 'نظرها',
  emptyTitle: 'هنوز نظری اینجا نیست',
  emptyDescription: 'نظر مشتری‌ها بعد از اولین نظرسنجی بعد از نوبت اینجا می‌آید.',
  noMatch: 'با این فیلتر نظری نیست. «همه» را انتخاب کنید.',
  more: 'نظرهای بیشتر',
}

export const FILTER_COPY = {
  filter: 'فیلتر',
  filterBy: (label: string) => `فیلتر · ${label}`,
  score: 'امتیاز کلی',
  allScores: 'همهٔ امتیازها',
  // The number goes through faNumber, so it is written in Persian digits.
  stars: (stars: number) => `امتیاز ${faNumber(stars)}`,
  state: 'وضعیت',
  stateOfReview: 'وضعیت نظر',
}

/**
 * The keys publish, hide and unhide must stay equal to the names of the moderation actions,
 * because the card looks up a button's label by its action.
 */
export const CARD_COPY = {
  reply: 'ثبت پاسخ',
  editReply: 'ویرایش پاسخ',
  more: 'بیشتر',
  publishesOn: (day: string) => `انتشار ${day}`,
  followupIs: (label: string) => `پیگیری: ${label}`,
  staff: 'همکار: ',
  privateReply: 'پاسخ خصوصی: ',
  note: 'یادداشت: ',
  showAnswers: 'همهٔ پاسخ‌ها',
  hideAnswers: 'بستن پاسخ‌ها',
  publish: 'منتشر کردن',
  hide: 'پنهان کردن',
  unhide: 'نمایش دوباره',
  followup: 'پیگیری',
}

/**
 * Keyed by action, so the dialog can take all its wording with one lookup. The `satisfies` turns
 * an action without an entry into a type error, yet keeps the exact shape of each entry, so
 * `title` can still be called.
 */
export const MODERATION_COPY = {
  publish: {
    title: (name: string) => `نظر ${name} منتشر شود؟`,
    description: 'نظر روی صفحهٔ اختصاصی برای همه دیده می‌شود.',
    button: 'منتشر کردن نظر',
    done: 'نظر منتشر شد',
  },
  hide: {
    title: (name: string) => `نظر ${name} پنهان شود؟`,
    description: 'نظر از صفحه برداشته می‌شود و بعداً هم می‌توانید نشانش دهید.',
    button: 'پنهان کردن نظر',
    done: 'نظر پنهان شد',
  },
  unhide: {
    title: (name: string) => `نظر ${name} دوباره نشان داده شود؟`,
    description: 'نظر از پنهان بیرون می‌آید و طبق قانون انتشار روی صفحه می‌رود.',
    button: CARD_COPY.unhide,
    done: 'نظر از پنهان درآمد',
  },
} satisfies Record<ModerationRequest['action'], object>

/**
 * `noReason` appears before anything is sent, when hiding is tried without a reason; `failed` is
 * for a write that did not go through.
 */
export const MODERATION_FORM_COPY = {
  reason: 'دلیل پنهان کردن',
  noReason: 'دلیل پنهان کردن را انتخاب کنید.',
  failed: 'تغییر ذخیره نشد. دوباره امتحان کنید.',
}
