/*
 * Turns a survey's invitations and reviews into the owner's report: a funnel, a headline, an item
 * for each question of the last version, and the free texts. `reportOf` reads both lists once and
 * computes everything from them, writing nothing. For an item the answers are gathered across the
 * responses and passed to the helpers for the average, the choices and the NPS. Texts go the other
 * way, from each response to the definition found for it, so they do not depend on the question
 * still being in the last version.
 */
import type { SurveyReport, SurveyReportItem } from '@/features/surveys/model/survey'
import { isFiniteNumber, type SurveyAnswer, staffKeysOf } from '@/features/surveys/model/survey-answers'
import { hasChoices, mayAllowNa, type SurveyQuestion } from '@/features/surveys/model/survey-definition'
import { scoreResponse } from '@/features/surveys/model/survey-score'
import { fillSurveyText } from '@/features/surveys/model/survey-text'
import type { WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import { averageHeadlineOf, averageOf, reviews, type StoredReview, starsOf } from '../records/reviews'
import { definitionOf, type Survey, surveyInvitations } from '../records/surveys'
import { pickedLabels, toIso } from './review-answers'

const PROMOTERS_FROM = 9
const PASSIVES_FROM = 7

/** One for each member where the question was asked about each. */
const answersTo = ({ id }: SurveyQuestion, { answers }: StoredReview) =>
  [id, ...staffKeysOf(id, answers)].flatMap((key) => (answers[key] === undefined ? [] : [answers[key]]))

/** Out of 5. A rating has a score even where it does not count in the survey's own. */
function scoreOf(question: SurveyQuestion, answer: SurveyAnswer) {
  // `visibleIf` is cleared because its rule may name a question that is absent from this
  // definition of a single question.
  const alone = { ...question, scored: question.scored || mayAllowNa(question.type), visibleIf: undefined }
  const definition = { overall: { enabled: false, title: '' }, questions: [alone], scoring: { minCoverage: 0 } }
  // The answer is filed under the plain question id even if it was given under a staff key, so
  // each member's rating is scored as if it were the only one.
  const { computedX100 } = scoreResponse(definition, { [question.id]: answer })
  // The score comes in hundredths: 350 becomes 3.5. The empty array for null makes the caller's
  // `flatMap` drop the answer, so an 'na' beside a 3 averages 3 and does not pull it down.
  return computedX100 === null ? [] : computedX100 / 100
}

function choicesOf(question: SurveyQuestion, given: SurveyAnswer[]) {
  const offered = question.type === 'boolean' ? [true, false] : (question.choices ?? []).map(({ id }) => id)
  // Starting each offered label at 0 keeps unchosen options in the report, in the order offered.
  // Labels met only in the answers, such as the one for "other", are added behind them. Counting
  // goes by label, so choices with equal labels share a row.
  const counts = new Map(offered.flatMap((answer) => pickedLabels(question, answer)).map((label) => [label, 0]))
  for (const label of given.flatMap((answer) => pickedLabels(question, answer)))
    counts.set(label, (counts.get(label) ?? 0) + 1)
  return Array.from(counts, ([label, count]) => ({ label, count }))
}

/**
 * Scores of 7 and 6 give no promoter, one passive and one detractor: round(100 * (0 - 1) / 2) =
 * -50.
 */
function npsOf(given: SurveyAnswer[]): SurveyReportItem['nps'] {
  const scores = given.filter(isFiniteNumber)
  // Without a numeric answer the division below would yield NaN.
  if (scores.length === 0) return undefined
  const promoters = scores.filter((score) => score >= PROMOTERS_FROM).length
  const detractors = scores.filter((score) => score < PASSIVES_FROM).length
  const passives = scores.length - promoters - detractors
  return { promoters, passives, detractors, score: Math.round((100 * (promoters - detractors)) / scores.length) }
}

/** The lines follow the published version; answers to earlier ones count wherever a question has kept its id. */
export function reportOf(
  { store, workspace }: WorkspaceContext,
  { id: surveyId, versions }: Stored<Survey>,
): SurveyReport {
  const invitations = store.list(surveyInvitations, { surveyId })
  const responses = store.list(reviews, { surveyId })

  function itemOf(question: SurveyQuestion): SurveyReportItem {
    const { id, type, title } = question
    // Still grouped by response, so that `count` is the number of responses and not of answers: a
    // customer who rated two members counts once, though both ratings enter the average.
    const byResponse = responses.map((response) => answersTo(question, response)).filter(({ length }) => length > 0)
    const given = byResponse.flat(1)
    return {
      id,
      title: fillSurveyText(title, { workspace: workspace.name }),
      count: byResponse.length,
      avg: averageOf(given.flatMap((answer) => scoreOf(question, answer))),
      ...((hasChoices(type) || type === 'boolean') && { choices: choicesOf(question, given) }),
      ...(type === 'nps' && { nps: npsOf(given) }),
    }
  }

  // Several answers to one question, as with one for each member, are joined by line breaks into a
  // single entry. Blank ones are left out.
  const textsOf = (response: Stored<StoredReview>) =>
    definitionOf(store, response)
      .questions.filter(({ type }) => type === 'text')
      .map((question) => ({
        responseId: response.id,
        questionId: question.id,
        text: answersTo(question, response).join('\n'),
        at: toIso(response.createdAt),
      }))
      .filter(({ text }) => text.trim() !== '')

  // An invitation counts as opened once it is past 'sent', which includes the finished ones.
  // Histogram position 0 stands for one star, so scores of 2 and 5 give [0, 1, 0, 0, 1]. A survey
  // without versions has no items.
  return {
    funnel: {
      invited: invitations.length,
      opened: invitations.filter(({ progress }) => progress !== 'sent').length,
      finished: responses.length,
    },
    headline: {
      count: responses.length,
      avg: averageHeadlineOf(responses),
      histogram: [1, 2, 3, 4, 5].map((stars) => responses.filter((response) => starsOf(response) === stars).length),
    },
    items: (versions.at(-1)?.questions ?? []).map(itemOf),
    texts: responses.toReversed().flatMap(textsOf),
  }
}
