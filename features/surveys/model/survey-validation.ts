/*
 * Lists what is wrong with a survey definition, as ready Persian messages tied to the question at
 * fault. Generators yield messages in a fixed order: the survey as a whole first, then the
 * questions one after another, each compared only with those before it. The outermost step
 * collects them and attaches the question ids. Problems are gathered rather than thrown, so one
 * pass reports many at once.
 */
import { formatNumberFa as fa } from '@/kit/format/numbers'
import {
  CHOICE_ID_RE,
  hasChoices,
  isQuestionType,
  isScorable,
  SURVEY_LIMITS as LIMITS,
  mayAllowNa,
  mayAllowOther,
  OVERALL_ID,
  QUESTION_ID_RE,
  ROW_ID_RE,
  type SurveyAudience,
  type SurveyChoice,
  type SurveyDefinition,
  type SurveyQuestion,
  type SurveyRow,
} from './survey-definition'

export interface SurveyIssue {
  message: string
  /** Absent for a problem of the survey as a whole. */
  questionId?: string
}

/**
 * Without an audience the survey is checked as one for customers, which skips the limits on owner
 * surveys.
 */
interface ValidationOptions {
  audience?: SurveyAudience
}

/**
 * Entries that quote a limit or a count are functions and take the limits from the definition's
 * own constants, so text and check cannot drift apart.
 */
export const SURVEY_ISSUE_COPY = {
  overallBlank: 'متن امتیاز کلی را بنویسید.',
  overallLong: () => `متن امتیاز کلی تا ${fa(LIMITS.title)} حرف است.`,
  tooMany: (surplus: number) => `نظرسنجی تا ${fa(LIMITS.questions)} سؤال دارد. ${fa(surplus)} سؤال را حذف کنید.`,
  empty: 'دست‌کم یک سؤال بگذارید یا امتیاز کلی را روشن کنید.',
  idRepeated: 'دو سؤال یک شناسه دارند؛ یکی را حذف کنید.',
  idMalformed: 'شناسهٔ سؤال درست نیست؛ سؤال را حذف کنید و دوباره بسازید.',
  unknownType: 'نوع این سؤال شناخته نیست.',
  titleBlank: 'متن سؤال را بنویسید.',
  titleLong: (count: number) => `متن سؤال تا ${fa(LIMITS.title)} حرف است؛ این ${fa(count)} حرف است.`,
  helpLong: (count: number) => `توضیح تا ${fa(LIMITS.help)} حرف است؛ این ${fa(count)} حرف است.`,
  weight: () => `وزن، عددی بیشتر از ۰ و تا ${fa(LIMITS.weight.max)} است.`,
  notScorable: 'سؤال متنی و تاریخ امتیاز نمی‌گیرند؛ «امتیازی» را خاموش کنید.',
  strayNa: '«نظری ندارم» برای سؤال امتیاز ۱ تا ۵ و جدول امتیاز است.',
  strayOther: '«سایر» برای سؤال یک‌گزینه‌ای و چندگزینه‌ای است.',
  rowCount: (count: number) =>
    `جدول امتیاز ${fa(LIMITS.rows.min)} تا ${fa(LIMITS.rows.max)} ردیف دارد؛ این ${fa(count)} ردیف دارد.`,
  rowId: 'شناسهٔ یکی از ردیف‌ها درست نیست؛ آن ردیف را حذف کنید و دوباره بسازید.',
  rowBlank: 'نام همهٔ ردیف‌ها را بنویسید.',
  choiceCount: (count: number) =>
    `این سؤال ${fa(LIMITS.choices.min)} تا ${fa(LIMITS.choices.max)} گزینه دارد؛ الان ${fa(count)} گزینه دارد.`,
  choiceId: 'شناسهٔ یکی از گزینه‌ها درست نیست؛ آن گزینه را حذف کنید و دوباره بسازید.',
  choicePoints: 'امتیاز گزینه عدد است.',
  choiceBlank: 'متن همهٔ گزینه‌ها را بنویسید.',
  rangeReversed: 'کمینه را کمتر از بیشینه بنویسید.',
  rangeMissing: 'برای امتیاز، کمینه و بیشینه را بنویسید.',
  maxLength: () => `بیشترین طول پاسخ ${fa(LIMITS.maxLength)} حرف است.`,
  publicNotText: 'نظر روی صفحه یک سؤال متنی است.',
  publicForOwner: 'نظر روی صفحه مخصوص نظرسنجی مشتری‌هاست.',
  publicTwice: 'یک سؤال متنی نظر روی صفحه است، نه بیشتر؛ این یکی را خاموش کنید.',
  perStaffForOwner: 'پرسیدن برای هر همکار مخصوص نظرسنجی مشتری‌هاست.',
  ruleSource: 'شرط نمایش به سؤالی اشاره دارد که پیش از این سؤال نیست.',
}
const COPY = SURVEY_ISSUE_COPY

/**
 * Spaces alone count as blank.
 */
const isBlank = (text: string) => text.trim() === ''
/**
 * Both bounds are allowed values.
 */
const isOutside = (count: number, { min, max }: { min: number; max: number }) => count < min || count > max
/**
 * An absent value passes. The comparison is negated as a whole so that NaN fails too; 0 fails, and
 * `most` itself passes.
 */
const isBeyond = (value: number | undefined, most: number) => value !== undefined && !(value > 0 && value <= most)

/**
 * A repeated id is blamed on the later item: for two items "c_a", the second finds its id at index
 * 0, below its own 1, while the first finds itself.
 */
const hasBadId = (item: SurveyRow, siblings: SurveyRow[], shape: RegExp, index: number) =>
  !shape.test(item.id) || siblings.findIndex(({ id }) => id === item.id) < index

function* surveyIssues({ overall, questions }: SurveyDefinition): Generator<SurveyIssue> {
  // Blankness matters only while the overall rating is on, but the length is checked even when it
  // is off. Both carry the overall id, so they can be shown at that question.
  if (overall.enabled && isBlank(overall.title)) yield { message: COPY.overallBlank, questionId: OVERALL_ID }
  if (overall.title.length > LIMITS.title) yield { message: COPY.overallLong(), questionId: OVERALL_ID }
  if (questions.length > LIMITS.questions) yield { message: COPY.tooMany(questions.length - LIMITS.questions) }
  if (questions.length === 0 && !overall.enabled) yield { message: COPY.empty }
}

/**
 * A bad id is reported once per row, so the same message can come twice; blank labels give one
 * message however many there are.
 */
function* rowProblems(rows: SurveyRow[]) {
  if (isOutside(rows.length, LIMITS.rows)) yield COPY.rowCount(rows.length)
  for (const [index, row] of rows.entries()) if (hasBadId(row, rows, ROW_ID_RE, index)) yield COPY.rowId
  if (rows.some(({ label }) => isBlank(label))) yield COPY.rowBlank
}

function* choiceProblems(choices: SurveyChoice[]) {
  if (isOutside(choices.length, LIMITS.choices)) yield COPY.choiceCount(choices.length)
  for (const [index, choice] of choices.entries()) {
    if (hasBadId(choice, choices, CHOICE_ID_RE, index)) yield COPY.choiceId
    // Points may be left out, and scoring then takes them as 0. NaN or an infinite number would
    // spoil the sums and is refused.
    if (choice.points !== undefined && !Number.isFinite(choice.points)) yield COPY.choicePoints
  }
  if (choices.some(({ label }) => isBlank(label))) yield COPY.choiceBlank
}

/**
 * Looks at one question without its neighbours. The general checks come first, then those that
 * belong to its type; fields left over from another type, such as a `maxLength` on a number
 * question, are ignored.
 */
function* ownProblems(question: SurveyQuestion) {
  const { type, title, help = '', scored, min, max } = question
  if (!isQuestionType(type)) yield COPY.unknownType
  if (isBlank(title)) yield COPY.titleBlank
  else if (title.length > LIMITS.title) yield COPY.titleLong(title.length)
  if (help.length > LIMITS.help) yield COPY.helpLong(help.length)
  if (isBeyond(question.weight, LIMITS.weight.max)) yield COPY.weight()
  if (scored && !isScorable(type)) yield COPY.notScorable
  if (question.allowNa && !mayAllowNa(type)) yield COPY.strayNa
  if (question.allowOther && !mayAllowOther(type)) yield COPY.strayOther

  // Missing rows or choices are treated as an empty list, so the count check still sees them.
  if (type === 'rating_matrix') yield* rowProblems(question.rows ?? [])
  if (hasChoices(type)) yield* choiceProblems(question.choices ?? [])
  if (type === 'number') {
    const hasRange = min !== undefined && max !== undefined
    // Equal bounds are refused as well: 3 to 3 leaves no span to place an answer in. This holds
    // for unscored questions too.
    if (hasRange && !(min < max)) yield COPY.rangeReversed
    // A number is scored by its place between the bounds; lacking one, the question would silently
    // drop out of the score.
    if (scored && !hasRange) yield COPY.rangeMissing
  }
  if (type === 'text' && isBeyond(question.maxLength, LIMITS.maxLength)) yield COPY.maxLength()
}

/**
 * Yields bare messages; the caller adds the id. `earlier` must hold just the questions before this
 * one, in survey order.
 */
function* questionProblems(
  question: SurveyQuestion,
  earlier: SurveyQuestion[],
  overallEnabled: boolean,
  audience: SurveyAudience,
) {
  const { id, type, publicComment, perStaff, visibleIf: rule } = question
  const cameEarlier = (questionId: string) => earlier.some((other) => other.id === questionId)

  // The overall id is reserved because its answer lies under that key among the other answers. A
  // malformed id is not also reported as repeated.
  if (!QUESTION_ID_RE.test(id) || id === OVERALL_ID) yield COPY.idMalformed
  else if (cameEarlier(id)) yield COPY.idRepeated
  yield* ownProblems(question)

  if (publicComment) {
    if (type !== 'text') yield COPY.publicNotText
    else if (audience === 'owner') yield COPY.publicForOwner
    // Exactly one, not at least one: with three public comments only the second is reported, and
    // the third turns up if two are still left.
    if (earlier.filter((other) => other.publicComment).length === 1) yield COPY.publicTwice
  }
  if (perStaff && audience === 'owner') yield COPY.perStaffForOwner
  // A rule may look back only, so a question naming itself fails. The overall rating is not in the
  // list and is accepted separately, while it is on.
  if (rule && !cameEarlier(rule.q) && !(rule.q === OVERALL_ID && overallEnabled)) yield COPY.ruleSource
}

/** Everything that keeps a definition from being published: the survey's own problems, then each question's. */
export function validateDefinitionDetailed(
  definition: SurveyDefinition,
  { audience = 'customer' }: ValidationOptions = {},
): SurveyIssue[] {
  const { overall, questions } = definition
  // The slice ends before the question itself, which keeps it from counting as its own
  // predecessor.
  const questionIssues = questions.flatMap((question, index) =>
    Array.from(questionProblems(question, questions.slice(0, index), overall.enabled, audience), (message) => ({
      message,
      questionId: question.id,
    })),
  )
  return [...surveyIssues(definition), ...questionIssues]
}

/**
 * Same messages in the same order, without the question they belong to.
 */
export function validateDefinition(definition: SurveyDefinition, options?: ValidationOptions): string[] {
  return validateDefinitionDetailed(definition, options).map(({ message }) => message)
}
