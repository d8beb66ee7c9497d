/*
 * Holds the Persian texts of the survey builder: its frame, the question form, the switches and
 * the lists of rows and choices. Fixed texts are plain strings, while those that depend on a
 * number or a name are functions. Limits are read from SURVEY_LIMITS, so the wording follows the
 * limits when they change. Numbers passed in as numbers go through fa; names and ready-made scores
 * are inserted as they come.
 */
import { formatNumberFa as fa } from '@/kit/format/numbers'
import { SURVEY_LIMITS, type SurveyAudience } from '../model/survey-definition'

/**
 * One title for each audience; `satisfies` turns a missing audience into a type error while
 * keeping the exact keys.
 */
export const DEFAULT_OVERALL_TITLES = {
  customer: 'از این نوبت چقدر راضی بودید؟',
  owner: 'از ورلا چقدر راضی هستید؟',
} satisfies Record<SurveyAudience, string>

export const BUILDER_COPY = {
  name: 'عنوان نظرسنجی',
  overall: 'امتیاز کلی',
  overallOn: 'اولین سؤال: یک امتیاز ۱ تا ۵ به کل تجربه.',
  overallOff: 'بدون امتیاز کلی، امتیاز از سؤال‌های امتیازی حساب می‌شود.',
  overallText: 'متن امتیاز کلی',
  saveOverall: 'ذخیرهٔ امتیاز کلی',
  untitled: 'بدون متن',
  questions: 'سؤال‌ها',
  conditional: 'شرطی',
  // Adds no offset, so the caller passes a position counted from 1, not an array index.
  nthQuestion: (position: number) => `سؤال ${fa(position)}`,
  moveUp: (name: string) => `بالا بردن ${name}`,
  moveDown: (name: string) => `پایین بردن ${name}`,
  // The actual count comes first and the recommended one second: tooLong(12, 10) says that there
  // are 12 questions and that up to 10 is better. Swapped arguments would still compile.
  tooLong: (count: number, recommended: number) =>
    `${fa(count)} سؤال دارد؛ نظرسنجی بلند کمتر تمام می‌شود. تا ${fa(recommended)} سؤال بهتر است.`,
  full: `نظرسنجی تا ${fa(SURVEY_LIMITS.questions)} سؤال دارد. برای سؤال تازه، یکی را حذف کنید.`,
  pickType: 'نوع سؤال',
  editQuestion: 'ویرایش سؤال',
  newQuestion: 'سؤال تازه',
  preview: 'پیش‌نمایش',
  clearAnswers: 'پاک کردن پاسخ‌ها',
  // Takes text, not a number, so rounding and digits are up to the caller.
  previewScore: (score: string) => `امتیاز این پاسخ‌ها: ${score} از ۵`,
}

/**
 * The braces in the placeholders are literal text shown to the person writing a question, not
 * interpolation. Turning these strings into templates, or translating the names inside the braces,
 * would change the tokens they teach.
 */
export const QUESTION_FORM_COPY = {
  add: 'افزودن سؤال',
  save: 'ذخیرهٔ سؤال',
  remove: 'حذف سؤال',
  title: 'متن سؤال',
  placeholders: {
    customer: '{staff}، {service} و {first_name} با نام واقعی پر می‌شوند.',
    owner: '{workspace} با نام مجموعه پر می‌شود.',
  } satisfies Record<SurveyAudience, string>,
  help: 'توضیح (اختیاری)',
  // Labels the meaning of a single mark, so meaningOf(5) names the field for mark 5.
  meaningOf: (mark: number) => `معنی ${fa(mark)}`,
  firstAnswer: 'پاسخ اول',
  secondAnswer: 'پاسخ دوم',
  goodAnswer: 'پاسخ خوب',
  min: 'کمینه',
  max: 'بیشینه',
  unit: 'واحد (اختیاری)',
  maxLength: 'بیشترین طول پاسخ',
  weight: 'وزن',
  weightHelp: `بین ۰ و ${fa(SURVEY_LIMITS.weight.max)}؛ وزن ۲ دو برابر وزن ۱ حساب می‌شود.`,
  lowOverallLimit: 'امتیاز کلی تا',
  otherRule: 'شرط نمایش',
  otherRuleHelp: 'این سؤال شرط نمایش دیگری دارد.',
}

/**
 * `help` describes the switch when it is on, or in both states when `helpOff` is left out.
 */
export interface SwitchCopy {
  title: string
  help: string
  /** Where the help changes with the switch. */
  helpOff?: string
}

/**
 * `required` has a text for each state, while `allowNa` has one for both. `satisfies` checks each
 * entry against SwitchCopy and still keeps the keys exact, so a misspelt switch name is a type
 * error.
 */
export const QUESTION_SWITCH_COPY = {
  required: {
    title: 'پاسخ لازم',
    help: 'بدون پاسخ، دکمهٔ ادامه کار نمی‌کند.',
    helpOff: 'می‌شود بدون پاسخ از این سؤال گذشت.',
  },
  scored: {
    title: 'امتیازی',
    help: 'پاسخ این سؤال در امتیاز نظرسنجی حساب می‌شود.',
    helpOff: 'پاسخ این سؤال در امتیاز حساب نمی‌شود.',
  },
  allowNa: { title: '«نظری ندارم»', help: 'مشتری می‌تواند به‌جای عدد، «نظری ندارم» بزند.' },
  allowOther: { title: 'گزینهٔ «سایر»', help: 'با «سایر» یک جای نوشتن باز می‌شود.' },
  invert: { title: 'عدد کمتر بهتر است', help: 'مثل دقیقه‌های انتظار: عدد کمتر امتیاز بیشتری می‌گیرد.' },
  long: { title: 'پاسخ بلند', help: 'جای نوشتن چند خط است.' },
  publicComment: { title: 'نظر روی صفحه', help: 'با رضایت مشتری، این پاسخ در صفحهٔ اختصاصی نشان داده می‌شود.' },
  perStaff: { title: 'برای هر همکار جدا', help: 'اگر نوبت چند همکار داشت، این سؤال برای هر کدام پرسیده می‌شود.' },
  visibleIf: {
    title: 'فقط برای امتیاز کلی کم',
    help: 'این سؤال وقتی دیده می‌شود که امتیاز کلی کم باشد.',
    helpOff: 'این سؤال برای همه دیده می‌شود.',
  },
} satisfies Record<string, SwitchCopy>

/**
 * Rows and choices share these builders and differ in the noun passed in.
 */
export const ITEM_LIST_COPY = {
  rows: { header: 'ردیف‌ها', noun: 'ردیف' },
  choices: { header: 'گزینه‌ها', noun: 'گزینه' },
  // Builds a name that the functions below can wrap: nth with the noun for a choice and position 2
  // names the second choice, and label then turns that into the caption of its text field.
  nth: (noun: string, position: number) => `${noun} ${fa(position)}`,
  label: (nth: string) => `متن ${nth}`,
  points: (name: string) => `امتیاز ${name}`,
  // Takes the noun and the name apart, so an item can be called by its own text; a name made by
  // nth already holds the noun and would repeat it.
  remove: (noun: string, name: string) => `حذف ${noun} ${name}`,
  add: (noun: string) => `افزودن ${noun}`,
  pointsHelp: 'گزینهٔ بهتر امتیاز بیشتری می‌گیرد.',
}
