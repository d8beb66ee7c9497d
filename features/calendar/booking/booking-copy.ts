/*
 * Holds the Persian texts of the booking form, grouped by the place that shows them, together with
 * the step numbers that the form and its titles share. Texts that depend on a value are functions,
 * and those that insert a bare number turn its digits into Persian ones.
 */
import { toPersianDigits } from '@/core/digits'

/**
 * A new step also needs a title here, a screen in the form and a higher LAST_STEP.
 */
export type BookingStep = 1 | 2 | 3

/**
 * The form submits only on this step, and the step counter shows it as the total.
 */
export const LAST_STEP = 3

/**
 * The check against Record makes a step without a title a compile error.
 */
export const APPOINTMENT_STEP_TITLES = {
  1: 'خدمت و زمان',
  2: 'مشتری',
  3: 'بازبینی و ثبت',
} satisfies Record<BookingStep, string>

/**
 * Partial because a step may do without a hint; the form then leaves the paragraph out.
 */
export const APPOINTMENT_STEP_HINTS: Partial<Record<BookingStep, string>> = {
  2: 'نام یا شمارهٔ مشتری را بنویسید و از فهرست انتخاب کنید.',
}

/**
 * Of the notices here, filteredOut tells of a success: the visit is booked, but the calendar's
 * filter hides its staff member.
 */
export const BOOKING_COPY = {
  title: 'نوبت جدید',
  // Both numbers are converted, so step 2 reads «قدم ۲ از ۳».
  step: (step: BookingStep) => toPersianDigits(`قدم ${step} از ${LAST_STEP}`),
  next: 'ادامه',
  failed: 'نوبت ثبت نشد. دوباره امتحان کنید.',
  gone: 'نوبت ثبت نشد. خدمت، همکار یا مشتری آن دیگر در مجموعه پیدا نشد.',
  filteredOut: 'نوبت ثبت شد. همکار آن در فیلتر تقویم انتخاب نشده است.',
  // Names the customer who already has the number, so that the user can go back and select them.
  phoneTaken: (name: string) =>
    `نوبت ثبت نشد. این شماره برای مشتری ${name} ثبت شده است؛ او را در قدم قبل پیدا و انتخاب کنید.`,
}

export const BOOKING_ERROR_PAGE_COPY = {
  header: 'خطا',
  title: 'مشکلی پیش آمد',
  fallback: 'صفحه باز نشد. دوباره امتحان کنید.',
  back: 'بازگشت',
}

/**
 * Shown by the schema's checks. The limits of 500 letters, 10 services and 1 toman are typed into
 * the texts and do not follow the schema by themselves.
 */
export const RULE_COPY = {
  customer: 'مشتری را پیدا و انتخاب کنید، یا مشتری تازه تعریف کنید.',
  newCustomer: 'برای مشتری تازه، شمارهٔ موبایل، نام و نام خانوادگی را بنویسید.',
  start: 'تاریخ و ساعت شروع را انتخاب کنید.',
  end: 'ساعت پایان از مدت خدمت حساب می‌شود؛ خدمت و مدتش را انتخاب کنید.',
  endBeforeStart: 'ساعت پایان باید بعد از ساعت شروع باشد.',
  longNote: 'یادداشت تا ۵۰۰ حرف جا دارد؛ کوتاه‌ترش کنید.',
  noServices: 'دست‌کم یک خدمت انتخاب کنید.',
  manyServices: 'هر نوبت تا ۱۰ خدمت دارد.',
  service: 'خدمت را انتخاب کنید.',
  priceNotNumber: 'قیمت را با عدد بنویسید.',
  price: 'قیمت را بنویسید؛ دست‌کم ۱ تومان.',
  duration: 'مدت را انتخاب کنید.',
}

/**
 * Wordings for the summary on the last step. Where a rule's own text serves there as well, such as
 * the one for the start, the summary takes it from RULE_COPY.
 */
export const SUMMARY_COPY = {
  heading: 'نوبت ثبت نشد. اینها را کامل کنید:',
  withoutLines: 'نوبت ثبت نشد. مرحله‌های قبل را بررسی کنید.',
  customer: 'مشتری را انتخاب کنید.',
  end: 'مدت خدمت را انتخاب کنید تا ساعت پایان حساب شود.',
  price: 'قیمت را بنویسید.',
  // The place counts from 1, so callers add one to the index: the second row reads «خدمت ۲».
  row: (place: number, problem: string) => `خدمت ${toPersianDigits(place)}: ${problem}`,
}

/**
 * noServices is for a business that has registered no service yet, noStaff for one whose services
 * cannot be selected until an active staff member is assigned.
 */
export const SERVICE_STEP_COPY = {
  date: 'تاریخ نوبت',
  time: 'ساعت شروع',
  timePlaceholder: 'انتخاب ساعت شروع',
  noStaff: 'خدمت قابل انتخابی نیست',
  noStaffHint: 'برای خدمات ثبت‌شده دست‌کم یک همکار فعال تعیین کنید.',
  manageServices: 'مدیریت خدمات',
  noServices: 'هنوز خدمتی ثبت نشده',
  noServicesHint: 'برای ثبت نوبت، اول خدمات مجموعه را ثبت کنید.',
  createService: 'ثبت خدمت',
  service: 'خدمت',
  servicePlaceholder: 'انتخاب خدمت',
  change: 'تغییر',
  remove: 'حذف خدمت',
  price: 'قیمت',
  duration: 'مدت',
  durationPlaceholder: 'انتخاب مدت',
  staff: 'همکار',
  anyStaff: 'فرقی نمی‌کند',
  anyStaffHint: 'اولین همکاری که در این ساعت آزاد است نوبت را می‌گیرد.',
  note: 'یادداشت خدمت (اختیاری)',
  nextService: 'خدمت بعدی',
  add: 'افزودن خدمت دیگر',
  until: 'تا',
}

export const CUSTOMER_STEP_COPY = {
  change: 'تغییر مشتری',
  creating: 'مشتری تازه تعریف می‌شود.',
  backToSearch: 'جست‌وجوی مشتری',
  phone: 'شمارهٔ موبایل',
  firstName: 'نام',
  lastName: 'نام خانوادگی',
  search: 'نام یا شمارهٔ موبایل',
  searchPlaceholder: 'جست‌وجو',
  searching: 'در حال جست‌وجو',
  found: 'مشتری‌های پیداشده',
  notFound: 'مشتری‌ای با این مشخصات پیدا نشد.',
  create: 'مشتری جدید',
}

export const REVIEW_COPY = {
  customer: 'مشتری',
  noCustomer: 'مشتری انتخاب نشده',
  services: 'خدمات',
  unknownService: 'خدمت نامشخص',
  range: (start: string, end: string) => `${start} تا ${end}`,
  firstFreeStaff: 'اولین همکار آزاد',
  time: 'زمان نوبت',
  start: 'شروع',
  end: 'پایان',
  noTime: 'تعیین نشده',
  note: 'یادداشت نوبت',
  subtotal: 'جمع خدمات',
  payable: 'قابل پرداخت',
  total: 'جمع کل',
  submit: 'ثبت نوبت',
  submitting: 'در حال ثبت نوبت…',
}

export const BOOKING_CREDIT_COPY = {
  // An empty name, like a missing one, falls back to "this service".
  noStaff: (name?: string | null) =>
    `${name || 'این خدمت'} همکار فعالی ندارد. اول در تنظیمات خدمات برایش همکار تعیین کنید.`,
  added: (name: string) => `${name} به نوبت اضافه شد`,
  addedHint: 'زمان پایان نوبت به‌روز شد؛ آن را بررسی کنید.',
  // Both amounts arrive already formatted. The text also promises that the credit is set aside
  // until the first payment and returned if the visit is cancelled.
  held: (discount: string, total: string) =>
    `${discount} از ${total} کم می‌شود. اعتبار تا اولین پرداخت برای این نوبت کنار گذاشته می‌شود و اگر نوبت لغو شود، به مشتری پس داده می‌شود.`,
}
