/*
 * Holds the Persian texts of the report, its figures and the chart. Sentences that take a word or
 * a number are functions, and their callers pass numbers already formatted as text. Words that
 * depend on week or month are kept apart in `PERIOD_WORDS`, from which the components take what
 * they put into those sentences.
 */
import type { PeriodKind } from '../period'

interface PeriodWords {
  /**
   * The bare noun, put into the sentences of an empty period.
   */
  unit: string
  current: string
  /**
   * Titles the period just before the current one, while `before` is relative to whichever period
   * is on show.
   */
  last: string
  /**
   * Used twice: as the label of the button that steps back, and as the end of each comparison
   * under a figure.
   */
  before: string
  after: string
  /** As the explanations name the current period, and any other. */
  thisOne: string
  chosenOne: string
}

/**
 * Typed by `PeriodKind`, so a new kind without its words does not compile.
 */
export const PERIOD_WORDS: Record<PeriodKind, PeriodWords> = {
  week: {
    unit: 'هفته',
    current: 'این هفته',
    last: 'هفتهٔ پیش',
    before: 'هفتهٔ قبل',
    after: 'هفتهٔ بعد',
    thisOne: 'همین هفته (شنبه تا جمعه)',
    chosenOne: 'هفتهٔ انتخاب‌شده (شنبه تا جمعه)',
  },
  month: {
    unit: 'ماه',
    current: 'این ماه',
    last: 'ماه پیش',
    before: 'ماه قبل',
    after: 'ماه بعد',
    thisOne: 'همین ماه',
    chosenOne: 'ماه انتخاب‌شده',
  },
}

export const REPORT_COPY = {
  title: 'گزارش',
  kind: 'بازهٔ گزارش',
  kinds: { week: 'هفتگی', month: 'ماهانه' } satisfies Record<PeriodKind, string>,
  periods: 'جابه‌جایی بین دوره‌ها',
  range: (start: string, end: string) => `${start} تا ${end}`,
  everybody: 'همهٔ همکاران',
  loading: 'در حال بارگذاری گزارش…',
  failed: 'گزارش بارگذاری نشد',
  failedBody: 'گزارش دریافت نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
  missing: 'گزارشی برای این دوره نرسید',
  missingBody: 'کمی بعد دوباره سر بزنید.',
}

/**
 * Some of these are fragments joined by `PeriodStats`. The spaces at the edges of `same`,
 * `percent`, `comparedTo` and the first part of `saved` separate the words; trimming them would
 * run the text together.
 */
export const STATS_COPY = {
  noneYet: (unit: string) => `هنوز در این ${unit} نوبتی ثبت نشده`,
  noneThen: (unit: string) => `در این ${unit} نوبتی ثبت نشده بود`,
  // `before` opens the sentence and `count` follows it, so both must arrive ready to print.
  hadBefore: (before: string, count: string) => `${before} ${count} نوبت داشتید.`,
  willCome: 'وقتی نوبتی ثبت شود، خلاصه‌اش اینجا می‌آید.',
  labels: {
    bookings: 'نوبت‌ها',
    online: 'نوبت آنلاین',
    newCustomers: 'مشتری تازه',
    cancellations: 'لغوشده',
    remindersSent: 'یادآورهای فرستاده‌شده',
  },
  // The keys match those of `labels`, since a tile looks up both by the same name. `period` is
  // `thisOne` or `chosenOne` and must read well in the middle of a sentence.
  explanations: (period: string) => ({
    bookings: `نوبت‌هایی که زمانشان در ${period} است، بدون نوبت‌های لغوشده.`,
    online: `سهم نوبت‌هایی که مشتری خودش از صفحهٔ اختصاصی گرفته، از همهٔ نوبت‌های لغونشدهٔ ${period}.`,
    newCustomers: `مشتری‌هایی که اولین نوبت لغونشده‌شان در ${period} است.`,
    cancellations: `نوبت‌هایی که زمانشان در ${period} بود و لغو شدند.`,
    remindersSent: `پیامک‌های یادآوری نوبت که در ${period} برای مشتری‌ها فرستاده شد.`,
  }),
  fromPage: (count: string) => `${count} نوبت از صفحهٔ اختصاصی`,
  reminders: 'یادآورها',
  saved: ['یادآورها حدود ', 'نوبت را از غیبت نجات دادند.'],
  topServices: 'خدمت‌های پرطرفدار',
  same: 'مثل ',
  more: 'بیشتر:',
  fewer: 'کمتر:',
  percent: ' درصد',
  comparedTo: 'نسبت به ',
}

/**
 * The keys of `description` are the variants of the chart section, which indexes it directly.
 */
export const CHART_COPY = {
  title: 'روند نوبت‌ها',
  description: {
    home: '۶ ماه اخیر، بدون نوبت‌های لغوشده',
    report: 'همهٔ همکاران · ۶ ماه اخیر، بدون نوبت‌های لغوشده',
  },
  series: 'نوبت',
  refresh: 'به‌روزرسانی نمودار',
  failed: 'نمودار بارگذاری نشد',
  failedBody: 'روند ماهانه دریافت نشد. اینترنت را بررسی کنید و دوباره امتحان کنید.',
}
