/*
 * Pins down the rules by which a survey decides what to ask and what counts as answered, along
 * with placeholder filling and id drawing. Tables of cases feed small builders that make a
 * question or a definition with only the fields that matter. Visibility is tested first on single
 * rules, then through `requiredMissing`, where hidden questions and incomplete answers come
 * together.
 */
import { expect, test, vi } from 'vitest'
import { answerIsComplete, isVisible, requiredMissing, type SurveyAnswers } from './survey-answers'
import { newSurveyId, type SurveyDefinition, type SurveyQuestion, type VisibilityRule } from './survey-definition'
import { fillSurveyText } from './survey-text'

const question = (fields: Partial<SurveyQuestion>): SurveyQuestion => ({
  id: 'q_a',
  type: 'text',
  title: '؟',
  ...fields,
})
/**
 * The overall question is enabled, so `q_overall` is asked first and is required in each
 * definition built here.
 */
const surveyOf = (...questions: SurveyQuestion[]): SurveyDefinition => ({
  overall: { enabled: true, title: '؟' },
  questions,
})
/**
 * Serves as matrix rows and also as choices, since both need only an id and a label.
 */
const rows = [
  { id: 'r_a', label: 'الف' },
  { id: 'r_b', label: 'ب' },
]

// A missing answer or "na" fails before the operator is looked at, so even `neq` is false. Lists
// are compared with the rule's value as a string, which is why 3 matches `['3']`, while single
// answers are compared strictly and 3 does not match `'3'`.
test.each<[VisibilityRule['op'], VisibilityRule['value'], unknown, boolean]>([
  ['neq', 3, undefined, false],
  ['neq', 3, 'na', false],
  ['neq', 3, 4, true],
  ['neq', 'c_a', ['c_a', 'c_b'], false],
  ['eq', 3, ['3'], true],
  ['eq', 3, '3', false],
  ['eq', 'other', { choice: 'other', other: '' }, true],
  ['lte', 3, 3, true],
  ['lte', '3', 2, false],
  ['gte', 0, 0, true],
  ['in', ['c_a', 'c_b'], ['c_c', 'c_b'], true],
  ['in', 4, 4, true],
  ['in', ['true'], true, false],
])('a rule %s %j on the answer %j shows its question: %s', (op, value, answer, shown) => {
  const answers = { q_source: answer } as SurveyAnswers
  expect(isVisible(question({ visibleIf: { q: 'q_source', op, value } }), answers)).toBe(shown)
})

// With an overall 2, `q_why` is shown and answered, so only `q_more` is missing. With 5, `q_why`
// is hidden and takes `q_more` with it, although its stored text alone would meet the rule.
test('a hidden question hides its dependants although it holds an answer, and a circle of rules ends', () => {
  const why = question({ id: 'q_why', required: true, visibleIf: { q: 'q_overall', op: 'lte', value: 3 } })
  const more = question({ id: 'q_more', required: true, visibleIf: { q: 'q_why', op: 'neq', value: '' } })
  expect(requiredMissing(surveyOf(why, more), { q_overall: 2, q_why: 'دیر' })).toEqual(['q_more'])
  expect(requiredMissing(surveyOf(why, more), { q_overall: 5, q_why: 'دیر' })).toEqual([])

  // The question depends on itself. At depth 16 the source is no longer looked up, the rule is
  // tested on the answer 'x' alone, and the true result passes back up.
  const loop = question({ visibleIf: { q: 'q_a', op: 'eq', value: 'x' } })
  expect(isVisible(loop, { q_a: 'x' }, surveyOf(loop))).toBe(true)
})

// A rating must be whole, but a matrix row may hold 4.5. A matrix without rows is never complete,
// and a chosen "other" needs text that is more than spaces.
test.each<[Partial<SurveyQuestion>, unknown, boolean]>([
  [{ type: 'rating' }, 4.5, false],
  [{ type: 'rating' }, 'na', false],
  [{ type: 'rating', allowNa: true }, 'na', true],
  [{ type: 'nps' }, 0, true],
  [{ type: 'nps' }, '7', false],
  [{ type: 'rating_matrix', rows }, { r_a: 4.5, r_b: 1 }, true],
  [{ type: 'rating_matrix', rows }, { r_a: 4 }, false],
  [{ type: 'rating_matrix' }, {}, false],
  [{ type: 'boolean' }, false, true],
  [{ type: 'single', choices: rows }, 'r_gone', false],
  [{ type: 'single' }, { choice: 'other', other: ' ' }, false],
  [{ type: 'single' }, { choice: 'other', other: 7 }, false],
  [{ type: 'multi' }, [], false],
  [{ type: 'multi' }, ['c_a', 'other: '], false],
  [{ type: 'multi' }, ['c_a', 'other:ب'], true],
  [{ type: 'text' }, '  ', false],
  [{ type: 'date' }, 20260101, false],
  [{ type: 'date' }, '2026-01-01', true],
])('%j is answered by %j: %s', (fields, answer, complete) => {
  expect(answerIsComplete(question(fields), answer)).toBe(complete)
})

// Without any key for a member the question is missing. Each `q_a@…` key has to be complete, so
// the "na" for m2 fails without `allowNa`; a plain `q_a` answer settles the question by itself.
test.each<[SurveyAnswers, string[]]>([
  [{}, ['q_overall', 'q_a']],
  [{ q_overall: 5, 'q_a@m1': 4, 'q_a@m2': 'na' }, ['q_a']],
  [{ q_overall: 5, 'q_a@m1': 4, 'q_a@m2': 2 }, []],
  [{ q_overall: 5, q_a: 3 }, []],
])('a question about each member, answered %j, leaves %j', (answers, missing) => {
  const definition = surveyOf(question({ type: 'rating', required: true, perStaff: true }))
  expect(requiredMissing(definition, answers)).toEqual(missing)
})

// The names contain `$'` and `$&`, which a string replacement would read as patterns; they have to
// come out unchanged.
test('placeholders take names as they are written, and close their gap without one', () => {
  const text = '{first_name} عزیز، {service} با {staff} در {workspace} خوب بود {first_name}؟'
  expect(fillSurveyText(text)).toBe('عزیز، خدمت با همکار ما در ما خوب بود؟')
  expect(fillSurveyText('{first_name}، {workspace} ؟', { firstName: "$'", workspace: 'A$&B' })).toBe("$'، A$&B؟")
})

// In base 36, 0.5 is "0.i", padded to the taken `i00000`; the second draw, 0.25, is "0.9" and
// gives `900000`.
test('an id that is taken is drawn again', () => {
  vi.spyOn(Math, 'random').mockReturnValueOnce(0.5).mockReturnValueOnce(0.25)
  expect(newSurveyId('q_', ['q_i00000'])).toBe('q_900000')
})
