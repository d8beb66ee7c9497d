/*
 * Turns a stored review into the answer that the panel shows, with each reply to the survey
 * rendered as Persian text. The definition that belongs to the review decides which questions were
 * asked; each is then paired with its answers, by member where needed, and formatted by its type.
 * The public comment is picked by its own function, which the public page uses too, so both show
 * the same text. What only the owner may read is withheld here according to the caller's role.
 */
import type { Review } from '@/features/surveys/model/review'
import {
  isMatrixAnswer,
  isOtherAnswer,
  isOtherEntry,
  NO_OPINION,
  otherFromMulti,
  STAFF_MARK,
  shownQuestions,
} from '@/features/surveys/model/survey-answers'
import type { SurveyQuestion } from '@/features/surveys/model/survey-definition'
import { fillSurveyText } from '@/features/surveys/model/survey-text'
import { formatJalaliDay } from '@/kit/format/day-and-time'
import { formatNumberFa } from '@/kit/format/numbers'
import type { WorkspaceContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { customers } from '../records/customers'
import { autoPublishAt, type StoredReview } from '../records/reviews'
import { definitionOf, surveySettingsOf } from '../records/surveys'

const ANSWER_COPY = {
  noOpinion: 'نظری ندارم',
  yes: 'بله',
  no: 'خیر',
  other: 'سایر',
  outOf: (score: number, most: number) => `${formatNumberFa(score)} از ${formatNumberFa(most)}`,
}

export const toIso = (at: number) => new Date(at).toISOString()

/** The labels of what was picked, in a question that is answered by picking. */
export function pickedLabels({ choices = [], labels }: SurveyQuestion, answer: unknown): string[] {
  // The owner's own labels for yes and no win; an empty one falls back to the standard word, which
  // is why this is `||` and not `??`.
  if (typeof answer === 'boolean') return [answer ? labels?.high || ANSWER_COPY.yes : labels?.low || ANSWER_COPY.no]
  // Wrapping and flattening lets a single choice and a list take the same path. An entry that
  // matches no choice is dropped without a label.
  return [answer].flat().flatMap((entry) => {
    if (isOtherAnswer(entry) || isOtherEntry(entry)) return ANSWER_COPY.other
    return choices.find(({ id }) => id === entry)?.label ?? []
  })
}

/**
 * A score of 4 reads as 4 out of 5, or out of 10 when `most` says so. Anything that is neither a
 * number nor the no-opinion mark gives an empty text.
 */
function ratingText(answer: unknown, most = 5) {
  if (typeof answer === 'number') return ANSWER_COPY.outOf(answer, most)
  return answer === NO_OPINION ? ANSWER_COPY.noOpinion : ''
}

/**
 * The answer is of unknown shape, so each case checks it before use and mostly falls back to an
 * empty text instead of failing.
 */
function displayOf(question: SurveyQuestion, answer: unknown, now: number): string {
  switch (question.type) {
    case 'rating':
      return ratingText(answer)
    case 'nps':
      return ratingText(answer, 10)
    case 'rating_matrix':
      // Follows the order of the question's rows, not that of the answer, and leaves out rows that
      // were not answered.
      return (question.rows ?? [])
        .flatMap(({ id, label }) => (isMatrixAnswer(answer) && answer[id] ? `${label}: ${ratingText(answer[id])}` : []))
        .join('، ')
    case 'number':
      return typeof answer === 'number' ? `${formatNumberFa(answer)} ${question.unit ?? ''}`.trim() : ''
    case 'text':
      return typeof answer === 'string' ? answer : ''
    case 'date':
      // Noon UTC is afternoon of the same date in Tehran, so the conversion cannot move the day.
      return answer ? formatJalaliDay(`${answer}T12:00:00Z`, { now, relative: false, weekday: false }) : ''
    default: {
      // What the customer typed comes either from a single answer or from within a list, and is
      // put behind the label for "other". Without typed text that label stands alone.
      const typed = isOtherAnswer(answer) ? answer.other : otherFromMulti(answer)
      return pickedLabels(question, answer)
        .map((label) => (label === ANSWER_COPY.other && typed ? `${label}: ${typed}` : label))
        .join('، ')
    }
  }
}

/** The one text of a review that may stand on the public page. */
export function commentOf(store: Store, review: Stored<StoredReview>) {
  // Goes through the questions shown for these answers, so a comment left under a question that is
  // not among them stays out. The first one marked as public comment is taken, and an answer that
  // is not text gives null.
  const asked = shownQuestions(definitionOf(store, review), review.answers)
  const comment = review.answers[asked.find(({ publicComment }) => publicComment)?.id ?? '']
  return typeof comment === 'string' ? comment : null
}

export function reviewAnswer(
  { store, now, workspace, member }: WorkspaceContext,
  review: Stored<StoredReview>,
): Review {
  const { answers, services, staff, replies } = review
  const customer = store.linked(customers, review.customerId)
  const asked = shownQuestions(definitionOf(store, review), answers)
  // The moment at which the review would publish itself under the workspace's current settings, or
  // null if there is none.
  const pendingUntil = autoPublishAt(review, surveySettingsOf(store, workspace.id))
  // Every member reads the reviews, and what the owner notes or tells the customer alone may well be about one of them.
  const isOwner = member.role === 'owner'

  // One question may have been answered as a whole, for each member, or both. With members A and B
  // three keys are tried: the question's id, titled with both names, and one key each for A and B.
  // Keys absent from the answers yield no line.
  const linesOf = (question: SurveyQuestion) => {
    const perMember = staff.map(({ id, name }) => ({ key: question.id + STAFF_MARK + id, name }))
    const whole = { key: question.id, name: staff.map(({ name }) => name).join(' و ') }
    const names = { firstName: customer.firstName, workspace: workspace.name, service: services.join(' و ') }
    return [whole, ...perMember]
      .filter(({ key }) => key in answers)
      .map(({ key, name }) => ({
        questionId: key,
        title: fillSurveyText(question.title, { ...names, staff: name }),
        display: displayOf(question, answers[key], now),
      }))
  }

  // For members other than the owner the internal note becomes null and the private reply
  // undefined, which JSON leaves out. A deleted customer's full name is omitted, while the first
  // name stays as display name.
  return {
    id: review.id,
    ...(!customer.deletedAt && { customer: { name: fullNameOf(customer) } }),
    displayName: customer.firstName,
    at: toIso(review.createdAt),
    headline: review.headline,
    comment: commentOf(store, review),
    services,
    verified: true,
    publicConsent: review.publicConsent,
    publishState: review.publishState,
    pendingUntil: pendingUntil === null ? null : toIso(pendingUntil),
    hideReason: review.hideReason,
    followupState: review.followupState,
    internalNote: isOwner ? review.internalNote : null,
    staff: staff.map(({ name }) => ({ name })),
    answers: asked.flatMap(linesOf),
    replies: {
      public: replies.public && { text: replies.public.text, at: toIso(replies.public.at) },
      private: isOwner ? replies.private && { text: replies.private.text } : undefined,
    },
  }
}
