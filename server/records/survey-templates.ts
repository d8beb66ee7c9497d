/*
 * Holds the ready-made surveys for businesses and the one that the platform puts to owners. The
 * four templates go through `afterVisit`, which gives them the same overall question, consent
 * question and ending, so they differ only in the questions between. `satisfies` checks the
 * entries and still keeps their literal keys, from which the key type is derived. The owners'
 * survey is written out whole and has no consent question.
 */
import type { SurveyTemplate } from '@/features/surveys/model/survey'
import {
  OVERALL_ID,
  type SurveyDefinition,
  type SurveyQuestion,
  type SurveyValue,
} from '@/features/surveys/model/survey-definition'

/**
 * One object shared by the overall questions and the aspects matrix; a new wording here changes
 * them together.
 */
const POOR_TO_GREAT = { low: 'ضعیف', high: 'عالی' }

/**
 * The same object closes all four templates, so an edit here reaches each of them.
 */
const COMMENT: SurveyQuestion = {
  id: 'q_comment',
  type: 'text',
  title: 'تجربه‌تان را در چند جمله بنویسید',
  long: true,
  publicComment: true,
}

/**
 * Depends on the overall score: with `lte` and 3, a score of 2 meets the condition and a 4 does
 * not. It therefore belongs in a definition whose overall question is enabled, as `afterVisit`
 * makes it.
 */
const WHAT_WENT_WRONG: SurveyQuestion = {
  id: 'q_wrong',
  type: 'multi',
  title: 'چه چیزی باید بهتر می‌بود؟',
  choices: [
    { id: 'c_result', label: 'نتیجهٔ کار' },
    { id: 'c_wait', label: 'زمان انتظار' },
    { id: 'c_manner', label: 'برخورد' },
    { id: 'c_price', label: 'قیمت' },
  ],
  allowOther: true,
  visibleIf: { q: OVERALL_ID, op: 'lte', value: 3 },
}

/**
 * `full_visit` uses this as it is, while `loyalty` spreads it into a copy that is required and
 * scored. Changing the object itself would change both.
 */
const RECOMMEND: SurveyQuestion = {
  id: 'q_recommend',
  type: 'nps',
  title: 'چقدر احتمال دارد {workspace} را به دوستانتان معرفی کنید؟',
  labels: { low: 'اصلاً', high: 'حتماً' },
}

/**
 * `{workspace}` stands in an ordinary string, so it is stored as written and has to be filled in
 * when the question is shown. The same goes for `{staff}` and `{service}` in the templates below.
 */
const afterVisit = (...questions: SurveyQuestion[]): SurveyDefinition => ({
  overall: { enabled: true, title: 'از نوبتتان در {workspace} چقدر راضی بودید؟', labels: POOR_TO_GREAT },
  questions,
  public: { consentQuestion: true },
  ending: { text: 'ممنون که وقت گذاشتید. نظرتان را می‌خوانیم.' },
})

/**
 * Question ids such as `q_comment` recur from template to template, but none appears twice within
 * one definition. Keep it so when adding a question, because `visibleIf` points to another
 * question by its id.
 */
export const SURVEY_TEMPLATES = {
  quick: {
    title: 'نظر کوتاه',
    description: 'یک امتیاز و چند جمله؛ کمتر از یک دقیقه.',
    definition: afterVisit(WHAT_WENT_WRONG, COMMENT),
  },
  full_visit: {
    title: 'رضایت از نوبت',
    description: 'کیفیت کار، وقت‌شناسی، نظافت و برخورد هر همکار.',
    definition: afterVisit(
      {
        id: 'q_aspects',
        type: 'rating_matrix',
        title: 'به هر کدام چه امتیازی می‌دهید؟',
        rows: [
          { id: 'r_quality', label: 'کیفیت کار' },
          { id: 'r_time', label: 'وقت‌شناسی' },
          { id: 'r_clean', label: 'نظافت' },
        ],
        labels: POOR_TO_GREAT,
        allowNa: true,
        scored: true,
      },
      { id: 'q_staff', type: 'rating', title: 'برخورد {staff} چطور بود؟', perStaff: true, scored: true },
      WHAT_WENT_WRONG,
      RECOMMEND,
      COMMENT,
    ),
  },
  loyalty: {
    title: 'معرفی به دوستان',
    description: 'ببینید چند نفر برمی‌گردند و شما را معرفی می‌کنند.',
    definition: afterVisit(
      { ...RECOMMEND, required: true, scored: true },
      { id: 'q_return', type: 'boolean', title: 'برای {service} دوباره پیش ما می‌آیید؟', scored: true },
      COMMENT,
    ),
  },
  first_visit: {
    title: 'اولین مراجعه',
    description: 'مشتری تازه از کجا آمده و نوبت گرفتن چقدر راحت بوده.',
    definition: afterVisit(
      {
        id: 'q_source',
        type: 'single',
        title: 'از کجا با {workspace} آشنا شدید؟',
        choices: [
          { id: 'c_friend', label: 'معرفی دوستان' },
          { id: 'c_social', label: 'شبکه‌های اجتماعی' },
          { id: 'c_search', label: 'جست‌وجو یا نقشه' },
          { id: 'c_sign', label: 'تابلوی مجموعه' },
        ],
        allowOther: true,
      },
      { id: 'q_booking', type: 'rating', title: 'نوبت گرفتن چقدر راحت بود؟', labels: { low: 'سخت', high: 'راحت' } },
      COMMENT,
    ),
  },
} satisfies Record<string, Omit<SurveyTemplate, 'key'> & SurveyValue>

/**
 * Follows the object above: a new entry there widens this type with no edit here.
 */
export type SurveyTemplateKey = keyof typeof SURVEY_TEMPLATES

/** What the platform asks the owners. */
export const OWNER_SURVEY: SurveyValue = {
  title: 'کار با ورلا چطور است؟',
  definition: {
    overall: { enabled: true, title: 'در کل از ورلا چقدر راضی هستید؟', labels: POOR_TO_GREAT },
    questions: [
      {
        id: 'q_most_used',
        type: 'single',
        title: 'کدام بخش بیشتر به کارتان می‌آید؟',
        choices: [
          { id: 'c_calendar', label: 'تقویم و نوبت‌ها' },
          { id: 'c_page', label: 'صفحهٔ اختصاصی' },
          { id: 'c_sms', label: 'پیامک‌های خودکار' },
          { id: 'c_money', label: 'فاکتور و بیعانه' },
        ],
        allowOther: true,
      },
      { id: 'q_wish', type: 'text', title: 'جای چه چیزی در ورلا خالی است؟', long: true },
    ],
    ending: { text: 'ممنون. همهٔ پاسخ‌ها را می‌خوانیم.' },
  },
}
