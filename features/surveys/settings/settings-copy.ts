/*
 * Keeps the Persian wording of the settings page and of the map links form apart from the
 * components that draw it. Fixed texts are plain strings, while those that depend on a count or a
 * label are functions called during drawing.
 */
import { faNumber } from '../model/survey-numbers'

/**
 * The entries ending in About are descriptions inside the choice sheets. Several of the others are
 * alternatives for one place: the help under the after-visit switch shows one at a time, as the
 * page's sendingHelp decides.
 */
export const SETTINGS_COPY = {
  surveys: 'نظرسنجی‌ها',
  saved: 'ذخیره شد',

  afterVisitGroup: 'بعد از نوبت',
  afterVisit: 'نظرسنجی بعد از نوبت',
  listLoading: 'نظرسنجی‌ها در حال دریافت است.',
  listFailed: 'فهرست نظرسنجی‌ها دریافت نشد؛ بالا دوباره امتحان کنید.',
  nonePublished: 'اول یک نظرسنجی منتشر کنید تا این کلید روشن شود.',
  afterVisitOff: 'خاموش است؛ بعد از نوبت چیزی از مشتری پرسیده نمی‌شود.',
  chosenIsOff: 'چیزی فرستاده نمی‌شود؛ نظرسنجی انتخاب‌شده فعال نیست.',
  whichSurvey: 'کدام نظرسنجی',
  notChosen: 'انتخاب نشده',
  whichSurveyAbout: 'همین نظرسنجی برای مشتری فرستاده می‌شود.',
  delay: 'زمان ارسال',
  delayAbout: 'پیامک نظرسنجی چه وقت بعد از بستن نوبت برسد.',
  cooldown: 'هر مشتری',
  cooldownTitle: 'هر مشتری چند وقت یک بار',
  cooldownAbout: 'بین دو نظرسنجی یک مشتری دست‌کم این فاصله می‌ماند.',

  pageGroup: 'صفحهٔ اختصاصی',
  showSection: 'نظر مشتری‌ها روی صفحه',
  sectionOn: 'با سه نظر منتشرشده، بخش نظرها روی صفحه دیده می‌شود.',
  sectionOff: 'خاموش است؛ صفحه بخش نظر ندارد.',
  publishMode: 'انتشار نظرها',
  autoPublishDays: 'مهلت پیش از انتشار',
  autoPublishDaysAbout: 'در این مدت نظر را می‌بینید و اگر لازم بود پنهانش می‌کنید.',
  pageSurvey: 'ریزامتیاز روی صفحه',
  pageSurveyAbout: 'ریزامتیازهای این نظرسنجی زیر امتیاز کلی صفحه می‌آید.',
  noPageSurvey: 'هیچ‌کدام',

  afterReviewGroup: 'بعد از ثبت نظر',
  // A count of 0 reads as a word for having none, not as a zero before the word for link.
  links: (count: number) => (count > 0 ? `${faNumber(count)} لینک` : 'ندارد'),
}

export const MAP_LINKS_COPY = {
  lead: 'بعد از ثبت نظر، مشتری این لینک‌ها را می‌بیند. لینک صفحهٔ مجموعه را از اپ نقشه کپی کنید.',
  // The form words each field's label through this, so each one is marked as optional.
  optional: (label: string) => `${label} (اختیاری)`,
  note: 'خالی بگذارید تا آن نقشه نشان داده نشود.',
  invalid: 'لینک باید با https:// شروع شود.',
  save: 'ذخیرهٔ لینک‌ها',
}
