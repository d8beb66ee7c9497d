/*
 * Holds the gallery's Persian texts, with counts put into Persian digits. The limits of 20 photos
 * and 10 megabytes are written out in the sentences, so they don't follow a change to GALLERY_MAX
 * or the crop rules.
 */
import { toPersianDigits } from '@/core/digits'

/**
 * The index counts from zero: index 0 of 5 reads «عکس ۱ از ۵».
 */
const position = (index: number, count: number) => `عکس ${toPersianDigits(index + 1)} از ${toPersianDigits(count)}`

export const GALLERY_COPY = {
  count: (count: number) => `${toPersianDigits(count)} عکس در گالری`,
  position,
  options: (index: number, count: number) => `${position(index, count)}، گزینه‌ها`,
  picker: 'افزودن عکس به گالری',
  add: 'افزودن عکس',
  addFirst: 'افزودن اولین عکس',
  emptyTitle: 'هنوز عکسی در گالری نیست',
  emptyText: 'عکس‌های مجموعه را اضافه کنید تا در صفحهٔ اختصاصی نمایش داده شوند.',
  full: 'گالری پر است (۲۰ عکس). برای عکس تازه، یکی را حذف کنید.',
  tooLarge: 'این عکس بیشتر از ۱۰ مگابایت است. عکسی تا ۱۰ مگابایت انتخاب کنید.',
  processing: 'در حال پردازش تصویر…',
  uploading: 'در حال آپلود عکس…',
  added: 'عکس به گالری اضافه شد',
  replaced: 'عکس جایگزین شد',
  notUploaded: 'عکس آپلود نشد. دوباره امتحان کنید.',
  actionsTitle: 'این عکس',
  deleteTitle: 'این عکس حذف شود؟',
  deleteText: 'عکس از گالری صفحهٔ اختصاصی برداشته می‌شود و برنمی‌گردد.',
  deleted: 'عکس حذف شد',
  notDeleted: 'عکس حذف نشد. دوباره امتحان کنید.',
}
