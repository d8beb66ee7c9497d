// What a customer does with the survey that she was sent.

import { z } from 'zod'
import { SURVEY_LIMITS } from '@/features/surveys/model/survey-definition'
import { systemAct } from '../books/act'
import { answerInvitation, openInvitation } from '../books/surveys'
import { answersOf } from '../outside/survey-respondent'
import { refuse } from '../platform/answers'
import { type CommandContext, command } from '../platform/route'
import { definitionOf, surveyInvitations } from '../records/surveys'
import { answersField } from './survey-input'

const COMMANDS_COPY = { noneWaits: 'نظرسنجی‌ای منتظر پاسخ نیست.' }

const whose = z.object({ customerId: z.string().optional() })

/**
 * Both commands look here for their invitation. The last listed one whose progress is not
 * 'finished' wins, so a survey that was opened but never answered is still found, while one
 * already answered is passed over.
 */
function newestUnanswered({ store, workspace, input }: CommandContext<z.output<typeof whose>>) {
  const sent = store.list(surveyInvitations, { workspaceId: workspace.id, customerId: input.customerId })
  const waiting = sent.findLast(({ progress }) => progress !== 'finished')
  // `refuse` has to end the command here: both callers use the result as an invitation without
  // checking it.
  return waiting ?? refuse(409, 'SURVEY_INVITATION_NOT_FOUND', COMMANDS_COPY.noneWaits)
}

export const openSurveyCommand = command(
  'open-survey',
  { about: 'A customer opens her survey without finishing it, by default the newest that waits.', input: whose },
  (context) => ({ invitationId: openInvitation(context.store, newestUnanswered(context)).id }),
)

export const answerSurveyCommand = command(
  'answer-survey',
  {
    about: 'A customer answers her survey, by default the newest that waits. What is not given follows the score.',
    input: whose.extend({
      score: z.int().min(1).max(5).default(5),
      comment: z.string().max(SURVEY_LIMITS.maxLength).optional(),
      consent: z.boolean().default(true),
      answers: answersField.optional(),
    }),
  },
  (context) => {
    // The invitation is found before anything is written, so a customer with nothing waiting
    // leaves the books unchanged.
    const { store, now, input } = context
    const invitation = newestUnanswered(context)
    // Given answers are spread last and so win key by key. With a score of 2 and `answers: {
    // q_nps: 6 }`, q_nps is 6 whatever `answersOf` derived from the score, and keys not given keep
    // the derived value.
    const answers = { ...answersOf(definitionOf(store, invitation), invitation, input, 1), ...input.answers }
    const { id: reviewId, publishState } = answerInvitation(systemAct(store, now), invitation, answers, input.consent)
    return { reviewId, publishState }
  },
)
