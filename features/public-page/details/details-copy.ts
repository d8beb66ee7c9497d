/*
 * Holds the Persian wording of the detail forms, grouped by form, with the shared button texts in
 * `FORM_COPY`. Two entries are functions, because they put a number into the sentence in Persian
 * digits.
 */
import { toPersianDigits } from '@/core/digits'

export const FORM_COPY = { cancel: 'انصراف', save: 'ذخیره', saving: 'در حال ذخیره…' }

export const ABOUT_COPY = { label: 'دربارهٔ مجموعه', failed: 'متن «درباره» ذخیره نشد. دوباره امتحان کنید.' }

export const ADDRESS_COPY = {
  province: 'استان',
  chooseProvince: 'انتخاب استان',
  provincesFailed: 'فهرست استان‌ها بارگذاری نشد.',
  retry: 'دوباره امتحان کنید',
  city: 'شهر',
  chooseCity: 'انتخاب شهر',
  provinceFirst: 'اول استان را انتخاب کنید',
  citiesFailed: 'فهرست شهرها بارگذاری نشد.',
  citiesLoading: 'در حال بارگذاری شهرها…',
  address: 'آدرس',
  // The total is fixed text, while the textarea takes its limit from `ADDRESS_MAX`, so a new limit
  // has to be written here as well. A length of 420 reads «۴۲۰ از ۵۰۰».
  counter: (length: number) => `${toPersianDigits(length)} از ۵۰۰`,
  point: 'موقعیت روی نقشه',
  pickPoint: 'انتخاب موقعیت روی نقشه',
  movePoint: 'تغییر موقعیت',
  pointHint: 'مشتری‌ها جای مجموعه را روی نقشهٔ صفحهٔ اختصاصی می‌بینند.',
  failed: 'آدرس ذخیره نشد. دوباره امتحان کنید.',
}

export const CONTACT_COPY = {
  empty: 'هنوز اطلاعات تماسی اضافه نشده',
  emptyHint: 'راه‌های ارتباطی مجموعه را اضافه کنید.',
  add: 'افزودن راه تماس',
  kind: 'نوع تماس',
  phonePlaceholder: '۰۹',
  idPlaceholder: '@username',
  // Names an icon button for screen readers. The position, counted from 1, tells apart rows of the
  // same kind.
  remove: (label: string, position: number) => `حذف ${label} ${toPersianDigits(position)}`,
  required: 'این فیلد را پر کنید.',
  save: 'ذخیرهٔ اطلاعات تماس',
  failed: 'اطلاعات تماس ذخیره نشد. دوباره امتحان کنید.',
}

export const SLUG_COPY = {
  label: 'لینک نوبت‌دهی',
  placeholder: 'salon-roz',
  tooShort: 'دست‌کم ۳ حرف بنویسید.',
  checking: 'در حال بررسی…',
  free: 'این آدرس آزاد است',
  taken: 'این آدرس را مجموعهٔ دیگری گرفته است',
  checkFailed: 'نشانی صفحه بررسی نشد. دوباره امتحان کنید.',
  confirmTitle: 'لینک صفحه عوض شود؟',
  confirmBody: 'لینک‌هایی که قبلاً فرستاده‌اید دیگر باز نمی‌شوند.',
  save: 'ذخیرهٔ لینک',
  failed: 'لینک ذخیره نشد. دوباره امتحان کنید.',
}
