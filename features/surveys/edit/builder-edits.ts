import { sameJson } from '@/core/same-json'
import { idsOf } from '../builder/question-edits'
import type { SurveyOverall, SurveyValue } from '../model/survey-definition'

/**
 * What the builder page changes by itself. The questions are edited and stored one by one, perhaps on another device,
 * so the page keeps no copy of them that a save could put back.
 */
export interface BuilderEdits {
  title?: string
  overall?: SurveyOverall
  /** The questions' ids. */
  order?: string[]
}

const partsOf = ({ title, definition }: SurveyValue): Required<BuilderEdits> => ({
  title,
  overall: definition.overall,
  order: idsOf(definition.questions),
})

/** What has been changed between two states of the page. */
export function editsBetween(shown: SurveyValue, next: SurveyValue): BuilderEdits {
  const before = partsOf(shown)
  const after = Object.entries(partsOf(next))
  return Object.fromEntries(after.filter(([part, value]) => !sameJson(value, before[part as keyof BuilderEdits])))
}

/** Questions that are newer than the edits come last. */
export function withEdits({ title, definition }: SurveyValue, edits: BuilderEdits): SurveyValue {
  const { overall = definition.overall, order = [] } = edits
  const placeOf = ({ id }: { id: string }) => (order.includes(id) ? order.indexOf(id) : order.length)
  const questions = [...definition.questions].sort((a, b) => placeOf(a) - placeOf(b))
  return { title: edits.title ?? title, definition: { ...definition, overall, questions } }
}
