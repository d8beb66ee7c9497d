// A survey's way to a customer: published, planned when her visit is closed, sent when it is due, and answered.

import { isDeepStrictEqual } from 'node:util'
import { instantToWireDay, wireToInstant } from '@/core/dates/tehran'
import type { AfterVisitDelay } from '@/features/surveys/model/survey'
import {
  requiredMissing,
  type SurveyAnswers,
  shownQuestions,
  staffKeysOf,
} from '@/features/surveys/model/survey-answers'
import type { SurveyDefinition } from '@/features/surveys/model/survey-definition'
import { scoreResponse } from '@/features/surveys/model/survey-score'
import { validateDefinition } from '@/features/surveys/model/survey-validation'
import { DEFAULT_AFTER_VISIT_DELAY } from '@/features/surveys/model/survey-vocabulary'
import { refuse } from '../platform/answers'
import { DAY, MINUTE } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { customers } from '../records/customers'
import { members, personOf } from '../records/members'
import type { Order } from '../records/orders'
import { isLow, reviews } from '../records/reviews'
import { OWNER_SURVEY } from '../records/survey-templates'
import {
  definitionOf,
  ownerInvitations,
  plannedInvitations,
  type Survey,
  type SurveyedVisit,
  type SurveyInvitation,
  surveyInvitations,
  surveySettingsOf,
  surveys,
} from '../records/surveys'
import { type Act, systemAct } from './act'
import { isQuietHour, writeTo } from './automations'
import { publishIfDue } from './reviews'
import { announceLowRating } from './team-notices'

const SURVEYS_COPY = {
  titleBlank: 'نام نظرسنجی را بنویسید.',
  smsTitle: 'نظرسنجی بعد از نوبت',
  smsText: 'نوبتتان چطور بود؟ نظرتان را برای ما بنویسید.',
  incomplete: 'به همهٔ سؤال‌های لازم پاسخ بدهید.',
  answeredAlready: 'به این نظرسنجی قبلاً پاسخ داده شده است.',
}

/**
 * Stores the draft as the newest version and makes a survey active if it was a draft. A survey in
 * another status keeps it, so publishing new content does not switch it on.
 */
export function publishSurvey(store: Store, survey: Stored<Survey>) {
  const { draft, status, versions } = survey
  // The draft is checked only when there is a title; until then the blank title is the one problem
  // reported.
  const problems = survey.title ? validateDefinition(draft) : [SURVEYS_COPY.titleBlank]
  if (problems[0]) refuse(400, 'SURVEY_INVALID', problems[0], problems)
  return store.put(surveys, {
    ...survey,
    status: status === 'draft' ? 'active' : status,
    // Publishing again, as after a lost answer, makes no version.
    versions: isDeepStrictEqual(versions.at(-1), draft) ? versions : [...versions, draft],
  })
}

/** The survey that customers are sent at present, if any. */
function surveyInUse(store: Store, workspaceId: string) {
  const { enabled, surveyId } = surveySettingsOf(store, workspaceId).afterVisit
  const survey = store.get(surveys, surveyId)
  // The workspace's switch and the survey's own status must both allow it.
  return enabled && survey?.status === 'active' ? survey : undefined
}

/**
 * Ten o'clock on the Tehran day that contains `at`, which can be earlier than `at` itself.
 */
const morningOf = (at: number) => wireToInstant(`${instantToWireDay(at)}T10:00`) ?? at

/** What would fall into the night waits for the morning. */
function dueAfter(closedAt: number, delay: AfterVisitDelay) {
  // A day is added before the hour is set, so visits closed at 09:00 and at 23:00 on the 5th are
  // both due on the 6th at 10:00.
  if (delay === 'next_morning') return morningOf(closedAt + DAY)
  const at = closedAt + Number(delay) * MINUTE
  if (!isQuietHour(at)) return at
  // A quiet 02:00 on the 6th still has that day's 10:00 ahead and waits for it. For a quiet 23:30
  // on the 5th that hour has gone by, so a day is added and it waits for the 6th.
  return morningOf(morningOf(at) > at ? at : at + DAY)
}

export function surveyedVisitOf(store: Store, { workspaceId, items }: Order, customerId: string): SurveyedVisit {
  // Items without a staff member drop out through the empty array, and the set keeps one entry for
  // somebody who served several items.
  const staffIds = new Set(items.flatMap(({ staffId }) => staffId ?? []))
  return {
    workspaceId,
    customerId,
    services: [...new Set(items.map(({ serviceName }) => serviceName))],
    staff: [...staffIds].map((id) => ({ id, name: personOf(store, store.linked(members, id)).fullName })),
  }
}

export function planInvitation({ store, now, isQuiet }: Act, order: Order) {
  const { workspaceId, customerId } = order
  // The survey in use is looked up here and again in `invite`. The planned row does not name a
  // survey, so one that is switched off or replaced in the meantime is respected at sending.
  if (isQuiet || !customerId || !surveyInUse(store, workspaceId)) return
  const delay = surveySettingsOf(store, workspaceId).afterVisit.delay ?? DEFAULT_AFTER_VISIT_DELAY
  store.put(plannedInvitations, { ...surveyedVisitOf(store, order, customerId), dueAt: dueAfter(now, delay) })
}

function wasAskedLately({ store, now }: Act, { workspaceId, customerId }: SurveyedVisit) {
  // Takes the last row of the list as the latest, so it relies on the store listing invitations in
  // order of creation. With a cooldown of 30 days, a customer asked on day 0 is held back on day
  // 29 and can be asked again on day 30.
  const last = store.list(surveyInvitations, { workspaceId, customerId }).at(-1)
  return last !== undefined && now < last.createdAt + surveySettingsOf(store, workspaceId).customerCooldownDays * DAY
}

/** Null when nothing went out. Only a message that was paid for counts as an invitation. */
export function invite(act: Act, visit: SurveyedVisit) {
  const { store, now } = act
  const survey = surveyInUse(store, visit.workspaceId)
  const customer = store.linked(customers, visit.customerId)
  // These checks come before `writeTo`, so a customer who is not to be asked costs no message.
  if (!survey || customer.deletedAt || wasAskedLately(act, visit)) return null

  // A quiet act skips the message but still records the invitation below.
  if (!act.isQuiet && !writeTo(act, customer, SURVEYS_COPY.smsTitle, SURVEYS_COPY.smsText)) return null
  // The version is a count that starts at 1: with three versions published, 3 is stored.
  // Publishing a fourth later does not change what this invitation points to.
  const version = { surveyId: survey.id, version: survey.versions.length }
  return store.put(surveyInvitations, { ...visit, ...version, progress: 'sent', createdAt: now })
}

export function sendDueInvitations(store: Store, workspaceId: string, now: number) {
  const due = store.list(plannedInvitations, { workspaceId }).filter(({ dueAt }) => dueAt <= now)
  // The earliest goes first. When two visits of one customer are due together, the first
  // invitation starts the cooldown that the second is then checked against.
  for (const { id, dueAt, customerId, services, staff } of due.sort((a, b) => a.dueAt - b.dueAt)) {
    // Removed before the attempt, so a planned invitation is tried once, whether or not `invite`
    // sends it.
    store.remove(plannedInvitations, id)
    // The act is dated to when the message was due, so the cooldown counts from then and not from
    // a late run.
    invite(systemAct(store, dueAt), { workspaceId, customerId, services, staff })
  }
}

/**
 * Only `sent` moves on to `opened`; opening a finished invitation again does not take it back,
 * which would let it be answered twice.
 */
export function openInvitation(store: Store, invitation: Stored<SurveyInvitation>) {
  return invitation.progress === 'sent'
    ? store.put(surveyInvitations, { ...invitation, progress: 'opened' })
    : invitation
}

/** The answers to the questions that were shown in the end. Refuses while a required one is missing. */
export function finishedAnswers(definition: SurveyDefinition, given: SurveyAnswers): SurveyAnswers {
  const missing = requiredMissing(definition, given)
  if (missing.length > 0) refuse(400, 'SURVEY_INCOMPLETE', SURVEYS_COPY.incomplete, missing)
  // Answers lie in one flat record under question ids and per-staff keys, so both kinds are
  // gathered before filtering. An answer to a question that a later answer hid is dropped.
  const asked = shownQuestions(definition, given).flatMap(({ id }) => [id, ...staffKeysOf(id, given)])
  return Object.fromEntries(Object.entries(given).filter(([key]) => asked.includes(key)))
}

export function answerInvitation(
  act: Act,
  invitation: Stored<SurveyInvitation>,
  given: SurveyAnswers,
  consents: boolean,
) {
  const { store, now } = act
  // `id` and `progress` belong to the invitation. Left in `asked`, they would be spread into the
  // review below and give it the invitation's id.
  const { id: _, progress, ...asked } = invitation
  if (progress === 'finished') refuse(409, 'SURVEY_ALREADY_ANSWERED', SURVEYS_COPY.answeredAlready)
  const definition = definitionOf(store, invitation)
  const answers = finishedAnswers(definition, given)
  // Each question gets the same number, the count of staff in the visit, keyed by question id as
  // the scoring takes it.
  const staffCount = Object.fromEntries(definition.questions.map(({ id }) => [id, invitation.staff.length]))
  // The score comes in hundredths: 425 is stored as a headline of 4.25. Null stays null and does
  // not become 0, which would read as a real score.
  const { headlineX100 } = scoreResponse(definition, answers, { staffCount })
  // Who was not asked has not agreed.
  const publicConsent = consents && definition.public?.consentQuestion === true

  store.put(surveyInvitations, { ...invitation, progress: 'finished' })
  const review = store.put(reviews, {
    ...asked,
    createdAt: now,
    serial: store.next(`reviews/${asked.workspaceId}`),
    answers,
    headline: headlineX100 === null ? null : headlineX100 / 100,
    publicConsent,
    publishState: publicConsent ? 'pending' : 'not_public',
    hideReason: null,
    followupState: 'none',
    internalNote: null,
    replies: {},
  })
  if (isLow(review)) announceLowRating(act, review)
  return publishIfDue(store, review, now)
}

export function askOwner(store: Store, workspaceId: string) {
  const accountId = store.list(members, { workspaceId, role: 'owner' })[0]?.accountId ?? ''
  const unanswered = { answers: {}, progress: 'sent', hiddenUntil: 0 } as const
  // The unanswered state is spread last, so it wins over a key of the same name in `OWNER_SURVEY`.
  return store.put(ownerInvitations, { workspaceId, accountId, ...OWNER_SURVEY, ...unanswered })
}
