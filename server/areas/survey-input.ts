// The shapes of a definition and of answers. A draft may be unfinished: the rules of content are asked at publishing.

import { z } from 'zod'
import type { SurveyAnswers } from '@/features/surveys/model/survey-answers'
import { QUESTION_TYPES, SURVEY_LIMITS, type SurveyDefinition } from '@/features/surveys/model/survey-definition'

/**
 * One cap for every list that is made with `listOf`: questions, rows, choices, the values of a
 * rule and a list given as an answer. The 51st entry fails validation.
 */
const MOST_ENTRIES = 50

const key = z.string().max(100)
/**
 * An upper bound only: the empty string passes, which lets a draft be saved with a question that
 * has no title yet.
 */
const text = z.string().max(SURVEY_LIMITS.maxLength)
const listOf = <Entry extends z.ZodType>(entry: Entry) => z.array(entry).max(MOST_ENTRIES)

const labels = z.object({ low: text, high: text }).partial()
const row = z.object({ id: key, label: text })
const ruleValue = z.union([key, z.number()])
const flag = z.boolean()

/**
 * The options of all question types in one object. `definitionField` makes each of them optional
 * and adds id, type and title, so an option is accepted whatever the type of the question.
 */
const questionOptions = z.object({
  help: text,
  required: flag,
  scored: flag,
  weight: z.number(),
  labels,
  allowNa: flag,
  rows: listOf(row),
  choices: listOf(row.extend({ points: z.number().optional() })),
  allowOther: flag,
  min: z.number(),
  max: z.number(),
  unit: text,
  invert: flag,
  good: z.enum(['yes', 'no']),
  maxLength: z.number(),
  long: flag,
  publicComment: flag,
  perStaff: flag,
  visibleIf: z.object({
    q: key,
    op: z.enum(['eq', 'neq', 'lte', 'gte', 'in']),
    value: z.union([ruleValue, listOf(ruleValue)]),
  }),
})

/**
 * `satisfies` compares the schema with the model's type at compile time and still keeps the exact
 * inferred type for the routes.
 */
export const definitionField = z.object({
  overall: z.object({ enabled: flag, title: text, labels: labels.optional() }),
  questions: listOf(questionOptions.partial().extend({ id: key, type: z.enum(QUESTION_TYPES), title: text })),
  scoring: z.object({ minCoverage: z.number().min(0).max(1).optional() }).optional(),
  public: z.object({ consentQuestion: flag.optional() }).optional(),
  ending: z.object({ text: text.optional() }).optional(),
}) satisfies z.ZodType<SurveyDefinition>

/**
 * Keys are question ids, and the union knows nothing of the question behind a key: a number has a
 * valid shape here even for a text question. The object with `choice: 'other'` carries a free
 * text, whereas the last record, from key to number or 'na', takes no other string.
 */
export const answersField = z.record(
  key,
  z.union([
    z.number(),
    text,
    flag,
    listOf(text),
    z.object({ choice: z.literal('other'), other: text }),
    z.record(key, z.union([z.number(), z.literal('na')])),
  ]),
) satisfies z.ZodType<SurveyAnswers>

/** One of the values that the panel offers. */
export const optionField = <Value extends string>(options: { value: Value }[]) =>
  z.enum(options.map(({ value }) => value))
