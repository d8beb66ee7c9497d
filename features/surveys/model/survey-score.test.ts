/*
 * Pins down how answers become a score from 100 to 500 and how much of the possible weight they
 * cover. Small surveys are built from partial questions, scored in one call and compared with
 * totals worked out by hand. The cases go from the scale of one question to weights, hidden
 * questions, and weight shared among rows or members.
 */
import { expect, test } from 'vitest'
import type { SurveyAnswer } from './survey-answers'
import type { SurveyDefinition, SurveyQuestion } from './survey-definition'
import { scoreResponse } from './survey-score'

/**
 * The given fields are spread last and win over the defaults. A question without its own id is
 * "q_a", so a second question needs an id.
 */
const surveyOf = (...questions: Partial<SurveyQuestion>[]): SurveyDefinition => ({
  overall: { enabled: true, title: '؟' },
  questions: questions.map((fields) => ({ id: 'q_a', type: 'rating', title: '؟', scored: true, ...fields })),
})
const choicesWorth = (...points: number[]) => points.map((worth, at) => ({ id: `c_${at}`, label: '؟', points: worth }))

// The "multi" rows have a best sum of 3 + 1 = 4. Choosing "c_0" gives 3/4, so 1 + 4 × 0.75 = 4, or
// 400; adding "c_2" gives -2, held at 0, so 100.
test.each<[Partial<SurveyQuestion>, SurveyAnswer, number]>([
  [{ type: 'boolean', good: 'no' }, false, 500],
  [{ type: 'boolean' }, false, 100],
  [{ type: 'single', choices: choicesWorth(-2, 0, 6) }, 'c_1', 200],
  [{ type: 'multi', choices: choicesWorth(3, 1, -5) }, ['c_0', 'other:؟'], 400],
  [{ type: 'multi', choices: choicesWorth(3, 1, -5) }, ['c_0', 'c_2'], 100],
  [{ type: 'number', min: 0, max: 60, invert: true }, 15, 400],
  [{ type: 'number', min: 0, max: 60 }, 90, 500],
])('%j answered %j scores %i', (fields, answer, score) => {
  expect(scoreResponse(surveyOf(fields), { q_a: answer }).computedX100).toBe(score)
})

test('weights make the mean, and the overall rating makes the headline without entering it', () => {
  const definition = surveyOf({ weight: 2 }, { id: 'q_b', type: 'nps' })
  // (2 × 1 + 1 × 0.5) / 3 = 0.8333, and 1 + 4 × 0.8333 rounds to 433.
  expect(scoreResponse(definition, { q_a: 5, q_b: 5 })).toMatchObject({ headlineX100: 433, coverage: 1 })
  expect(scoreResponse(definition, { q_a: 5, q_overall: 2 })).toMatchObject({ computedX100: 500, headlineX100: 200 })
  // "na" earns nothing but keeps its weight of 2 in the possible 3, and a third is too little for
  // a computed score.
  expect(scoreResponse(definition, { q_a: 'na', q_b: 5 })).toMatchObject({ headlineX100: null, coverage: 1 / 3 })
})

test('what is hidden or cannot score is not even possible weight', () => {
  const definition = surveyOf(
    {},
    { id: 'q_hidden', visibleIf: { q: 'q_overall', op: 'lte', value: 3 } },
    { id: 'q_flat', type: 'single', choices: choicesWorth(1, 1) },
    { id: 'q_open', type: 'number', min: 0 },
    { id: 'q_text', type: 'text' },
  )
  expect(scoreResponse(definition, { q_a: 3, q_hidden: 1 })).toMatchObject({ coverage: 1, computedX100: 300 })
})

test('rows and members share their question’s weight, and the unanswered ones lower the coverage', () => {
  const rows = ['r_a', 'r_b', 'r_c', 'r_d', 'r_e', 'r_f'].map((id) => ({ id, label: id }))
  // Three of six rows are answered, worth 1, 1 and 0.25: a mean of 0.75, so 400.
  const matrix = scoreResponse(surveyOf({ type: 'rating_matrix', rows, weight: 0.7 }), {
    q_a: { r_a: 5, r_b: 5, r_c: 2, r_d: 'na' },
  })
  expect(matrix.items.map(({ itemId }) => itemId)).toEqual(['q_a#r_a', 'q_a#r_b', 'q_a#r_c'])
  expect(matrix.computedX100).toBe(400)

  const perStaff = surveyOf({ perStaff: true })
  expect(scoreResponse(perStaff, { 'q_a@m1': 5, 'q_a@m2': 3 })).toMatchObject({ coverage: 1, computedX100: 400 })
  // One of four members answered, so the other three add their quarters to the possible weight.
  expect(scoreResponse(perStaff, { 'q_a@m1': 5 }, { staffCount: { q_a: 4 } }).coverage).toBe(0.25)

  const expanded = surveyOf({ id: 'q_a@m1' }, { id: 'q_a@m2' }, { id: 'q_b' })
  // The two copies weigh 0.5 each beside 1 for "q_b": 1.5 of 2 is answered, and 0.75 / 1.5 gives
  // 300.
  expect(scoreResponse(expanded, { 'q_a@m1': 1, q_b: 4 })).toMatchObject({ coverage: 0.75, computedX100: 300 })
})
