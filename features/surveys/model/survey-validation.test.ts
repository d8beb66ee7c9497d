/*
 * Checks which messages a faulty survey definition yields, in what order, and on which question
 * they fall. Surveys are built from partial questions, and results are compared with the shared
 * copy, so rewording a message breaks no test while reordering the checks does.
 */
import { expect, test } from 'vitest'
import type { SurveyDefinition, SurveyQuestion } from './survey-definition'
import { SURVEY_ISSUE_COPY as COPY, validateDefinition, validateDefinitionDetailed } from './survey-validation'

/**
 * Ids follow the position, "q_0", "q_1" and so on, unless a case sets its own to provoke a clash.
 */
const surveyOf = (questions: Partial<SurveyQuestion>[], enabled = true): SurveyDefinition => ({
  overall: { enabled, title: '؟' },
  questions: questions.map((fields, at) => ({ id: `q_${at}`, type: 'text', title: '؟', ...fields })),
})

// Lists are compared in full, so a case also proves that nothing else is reported. In the
// dropdown, the first choice has bad points and the second repeats its id, hence points before id.
test.each<[Partial<SurveyQuestion>, string[]]>([
  [{ type: 'rating', scored: true, weight: 5, allowNa: true }, []],
  [{ type: 'rating', weight: 0 }, [COPY.weight()]],
  [{ id: 'q_overall', title: ' ', scored: true }, [COPY.idMalformed, COPY.titleBlank, COPY.notScorable]],
  [{ allowNa: true, maxLength: 1001 }, [COPY.strayNa, COPY.maxLength()]],
  [{ type: 'number', scored: true, min: 0 }, [COPY.rangeMissing]],
  [{ type: 'number', min: 3, max: 3 }, [COPY.rangeReversed]],
  [{ type: 'rating_matrix', rows: [{ id: 'c_a', label: '' }] }, [COPY.rowCount(1), COPY.rowId, COPY.rowBlank]],
  [
    {
      type: 'dropdown',
      allowOther: true,
      choices: [
        { id: 'c_a', label: '', points: Number.NaN },
        { id: 'c_a', label: '' },
      ],
    },
    [COPY.strayOther, COPY.choicePoints, COPY.choiceId, COPY.choiceBlank],
  ],
  [{ visibleIf: { q: 'q_0', op: 'eq', value: 1 } }, [COPY.ruleSource]],
])('%j has its problems in order', (question, problems) => {
  expect(validateDefinition(surveyOf([question]))).toEqual(problems)
})

test('problems between questions fall on the later one', () => {
  const shared = { publicComment: true }
  // The third public comment adds no message: only the one that finds exactly one before it is
  // reported.
  expect(validateDefinitionDetailed(surveyOf([shared, shared, shared, { id: 'q_0' }]))).toEqual([
    { questionId: 'q_1', message: COPY.publicTwice },
    { questionId: 'q_0', message: COPY.idRepeated },
  ])
})

test('the survey as a whole, its overall question and its audience', () => {
  const low: Partial<SurveyQuestion> = { visibleIf: { q: 'q_overall', op: 'lte', value: 3 } }
  expect(validateDefinition(surveyOf([low]))).toEqual([])
  // With the overall rating off, nobody can answer it, so a rule may no longer depend on it.
  expect(validateDefinition(surveyOf([low], false))).toEqual([COPY.ruleSource])
  expect(validateDefinitionDetailed(surveyOf([], false))).toEqual([{ message: COPY.empty }])
  expect(validateDefinition(surveyOf(Array(15).fill({})))).toEqual([])
  // One shared empty object is enough, since the builder copies it into sixteen questions with
  // their own ids.
  expect(validateDefinition(surveyOf(Array(16).fill({})))).toEqual([COPY.tooMany(1)])
  expect(validateDefinition(surveyOf([{ publicComment: true, perStaff: true }]), { audience: 'owner' })).toEqual([
    COPY.publicForOwner,
    COPY.perStaffForOwner,
  ])
})
