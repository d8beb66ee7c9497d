/*
 * Holds the Persian texts of the service screens, grouped by where they appear: the list, its
 * chips and cards, the dialogs and the forms. Texts that need a value are functions, and those
 * given a number turn its digits to Persian themselves.
 */
import { toPersianDigits } from '@/core/digits'
import type { PriceType } from './service'

/**
 * `satisfies` makes a price type without a label a type error. The label of `starting_at` is just
 * the word "from", so it needs an amount beside it.
 */
export const PRICE_TYPE_LABELS = {
  fixed: 'قیمت ثابت',
  starting_at: 'از',
  in_person: 'قیمت حضوری',
} satisfies Record<PriceType, string>

/**
 * Told from the owner's side: what the customer will see, or, for `in_person`, that the price is
 * told at the salon.
 */
export const PRICE_TYPE_HINTS = {
  fixed: 'مشتری مبلغ دقیق را می‌بیند.',
  starting_at: 'مشتری «از» و مبلغ را می‌بیند.',
  in_person: 'قیمت را در سالن می‌گویید.',
} satisfies Record<PriceType, string>

/**
 * There are two empty states: one for no services at all, and one for a category without any,
 * which points to `showAll`.
 */
export const SERVICES_COPY = {
  title: 'خدمات',
  add: 'افزودن خدمت',
  chooseStaff: 'انتخاب همکاران',
  saving: 'در حال ذخیره…',
  loading: 'در حال بارگذاری خدمات…',
  loadFailed: 'خدمات بارگذاری نشد.',
  emptyTitle: 'هنوز خدمتی اینجا نیست',
  emptyBody: 'خدماتی که تعریف می‌کنید اینجا با مدت و قیمت فهرست می‌شوند.',
  emptyCategoryTitle: 'در این دسته خدمتی نیست',
  emptyCategoryBody: 'دستهٔ دیگری انتخاب کنید یا همهٔ خدمات را ببینید.',
  showAll: 'نمایش همهٔ خدمات',
}

export const CATEGORY_CHIPS_COPY = {
  label: 'دستهٔ خدمات',
  loading: 'در حال بارگذاری دسته‌ها…',
  all: 'همه',
  // A name "Hair" with 12 services gives "Hair (۱۲)".
  chip: (name: string, count: number) => `${name} (${toPersianDigits(count)})`,
}

export const NO_STAFF_HINT_COPY = {
  // The count is of services without staff, not of people.
  title: (count: number) => `${toPersianDigits(count)} خدمت همکار ندارد`,
  body: 'تا همکاری انتخاب نشود، کسی برای این خدمت‌ها نوبت نمی‌گیرد.',
  later: 'بعداً',
}

export const SERVICE_CARD_COPY = {
  featured: 'محبوب',
  // Zero has its own text in `noStaff`, so the caller has to choose between the two.
  staffCount: (count: number) => `${toPersianDigits(count)} همکار`,
  noStaff: 'همکار ندارد',
  notOnline: 'بدون نوبت آنلاین',
  hidden: 'در صفحه نیست',
  // The name tells one card's menu from the next when the label is heard on its own.
  menu: (name: string) => `کارهای بیشتر برای خدمت ${name}`,
  firstVisitDeposit: 'بیعانه برای اولین نوبت',
  // Takes the bare number: 20 is shown as ۲۰٪.
  percentDeposit: (percent: number) => `بیعانه ${toPersianDigits(percent)}٪`,
  // Unlike the percentage, the amount is put in as it comes, so its digits and currency must
  // already be formatted.
  deposit: (amount: string) => `بیعانه ${amount}`,
}

/**
 * The body tells the user that earlier bookings stay and that the deletion cannot be undone.
 */
export const DELETE_SERVICE_COPY = {
  action: 'حذف خدمت',
  question: (name: string) => `خدمت «${name}» حذف شود؟`,
  body: 'نوبت‌های قبلی می‌مانند؛ این خدمت دیگر در صفحهٔ اختصاصی نیست. این کار برگشت ندارد.',
  failed: 'خدمت حذف نشد. دوباره امتحان کنید.',
}

/**
 * Shared by the picker, which uses the search and empty texts, and by `useServiceStaff`, which
 * uses the failure texts.
 */
export const SERVICE_STAFF_COPY = {
  title: 'همکاران این خدمت',
  description: 'همکارانی را که این خدمت را انجام می‌دهند انتخاب کنید.',
  loading: 'در حال بارگذاری همکاران…',
  loadFailed: 'فهرست همکاران بارگذاری نشد.',
  search: 'جست‌وجوی همکار',
  searchPlaceholder: 'جست‌وجوی نام یا شماره',
  // The query is quoted as given, without changing its digits.
  noMatchTitle: (query: string) => `همکاری با «${query}» پیدا نشد`,
  noMatchBody: 'بخشی از نام یا شماره را جست‌وجو کنید.',
  emptyTitle: 'هنوز همکاری اینجا نیست',
  emptyBody: 'همکارانی که به مجموعه اضافه می‌کنید اینجا برای انتخاب می‌آیند.',
  save: 'ذخیرهٔ همکاران',
  // Set by `saveSelection` when some writes failed; 2 gives a text starting with ۲ that asks the
  // user to save again.
  partlySaved: (failed: number) => `${toPersianDigits(failed)} همکار ذخیره نشد. دوباره ذخیره را بزنید.`,
  saveFailed: 'همکاران ذخیره نشد. دوباره امتحان کنید.',
}

/**
 * The help texts set two switches apart: with online booking off the service is still seen on the
 * public page, while with `shown` off it is not there at all.
 */
export const SERVICE_FORM_COPY = {
  loading: 'در حال بارگذاری…',
  name: 'نام خدمت',
  category: 'دسته',
  duration: 'مدت',
  durationQuestion: 'خدمت چقدر طول می‌کشد؟',
  priceType: 'نوع قیمت',
  choose: 'انتخاب کنید',
  price: 'قیمت',
  startingPrice: 'قیمت شروع',
  startingPriceHelp: 'مشتری «از» و این مبلغ را می‌بیند؛ قیمت نهایی ممکن است فرق کند.',
  inPersonHelp: 'قیمت بعد از دیدن مشتری در سالن گفته می‌شود.',
  description: 'توضیحات',
  publicPage: 'صفحهٔ اختصاصی',
  online: 'نوبت آنلاین',
  onlineOnHelp: 'مشتری این خدمت را در صفحهٔ اختصاصی شما می‌بیند و آنلاین برایش نوبت می‌گیرد.',
  onlineOffHelp: 'در صفحهٔ اختصاصی دیده می‌شود؛ نوبتش حضوری یا تلفنی است.',
  notice: 'حداقل فاصلهٔ این خدمت',
  noticeHelp: 'مشتری نمی‌تواند این خدمت را زودتر از این برای خودش نوبت بگیرد.',
  buffer: 'فاصله بعد از این خدمت',
  bufferHelp: 'بعد از این خدمت، این مدت برای نوبت آنلاین بعدی خالی می‌ماند.',
  shown: 'نمایش در صفحهٔ اختصاصی',
  shownOnHelp: 'مشتری این خدمت را در صفحهٔ اختصاصی شما می‌بیند.',
  shownOffHelp: 'این خدمت در صفحهٔ اختصاصی نیست و مشتری آن را نمی‌بیند.',
}

/**
 * Categories have a failure text of their own, because `serviceSchema` accepts no service without
 * one.
 */
export const NEW_SERVICE_COPY = {
  title: 'خدمت جدید',
  submit: 'ثبت خدمت',
  saved: 'خدمت ثبت شد',
  saveFailed: 'خدمت ثبت نشد. دوباره امتحان کنید.',
  categoriesFailed: 'دسته‌ها بارگذاری نشد.',
}

/**
 * A failed load and a service that does not exist are told apart; the second advises opening it
 * again from the list.
 */
export const EDIT_SERVICE_COPY = {
  title: 'ویرایش خدمت',
  submit: 'ذخیرهٔ تغییرات',
  saved: 'تغییرات ذخیره شد',
  saveFailed: 'تغییرات خدمت ذخیره نشد. دوباره امتحان کنید.',
  loadFailed: 'خدمت بارگذاری نشد.',
  notFoundTitle: 'این خدمت پیدا نشد.',
  notFoundBody: 'از فهرست خدمات دوباره بازش کنید.',
}
