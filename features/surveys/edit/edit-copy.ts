/**
 * Persian texts for the pages that edit, publish and preview a survey, grouped by page. The
 * builder page's tests find controls and check messages by the literal wording, so a changed text
 * has to be changed there too.
 */
export const SURVEY_SUBJECT = 'نظرسنجی'

/**
 * Some entries are alternatives for one place: `receivingOn` and `receivingUnused` both belong to
 * an active survey and differ in whether it is sent, while `publish` gives way to `publishChanges`
 * once a survey has been published.
 */
export const BUILDER_PAGE_COPY = {
  status: 'وضعیت',
  receiving: 'دریافت پاسخ',
  receivingOn: 'مشتری‌ها این نظرسنجی را دریافت می‌کنند.',
  receivingUnused: 'روشن است، اما بعد از نوبت فرستاده نمی‌شود. آن را در «تنظیمات نظرسنجی» انتخاب کنید.',
  receivingOff: 'خاموش است؛ پیامک این نظرسنجی نمی‌رود.',
  switchedOn: 'نظرسنجی روشن شد',
  switchedOff: 'نظرسنجی خاموش شد',
  isArchived: 'بایگانی شده',
  isArchivedHelp: 'این نظرسنجی برای هیچ مشتری فرستاده نمی‌شود.',
  unarchive: 'خروج از بایگانی',
  more: 'بیشتر',
  archive: 'بایگانی نظرسنجی',
  archiveHelp: 'دیگر برای مشتری فرستاده نمی‌شود. نظرهای ثبت‌شده می‌مانند.',
  archived: 'نظرسنجی بایگانی شد',
  undo: 'برگرداندن',
  nameMissing: 'نام نظرسنجی را بنویسید.',
  incomplete: 'نظرسنجی هنوز کامل نیست. موردهای بالا را درست کنید.',
  unpublished: 'تغییرهای این نظرسنجی هنوز منتشر نشده است.',
  publish: 'انتشار نظرسنجی',
  publishChanges: 'انتشار تغییرها',
  published: 'نظرسنجی منتشر شد',
  saveDraft: 'ذخیرهٔ پیش‌نویس',
  draftSaved: 'پیش‌نویس ذخیره شد',
}

export const QUESTION_PAGE_COPY = {
  added: 'سؤال اضافه شد',
  saved: 'سؤال ذخیره شد',
  removed: 'سؤال حذف شد',
  removeTitle: 'این سؤال حذف شود؟',
  removeDescription: 'سؤال از پیش‌نویس برداشته می‌شود. تا منتشر نکنید، مشتری‌ها همان نظرسنجی قبلی را می‌بینند.',
}

export const PREVIEW_PAGE_COPY = {
  note: 'مشتری نظرسنجی را این‌طور می‌بیند. پاسخ‌های اینجا ذخیره نمی‌شود.',
}
