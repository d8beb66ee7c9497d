/*
 * Gives the owner the endpoints for survey templates, surveys, their reports and the settings for
 * sending. A survey holds one editable draft and a list of published versions: the routes for
 * draft and status leave the versions alone, and publishing goes through `publishSurvey`. Every
 * route that returns surveys shapes them with `surveyAnswer`, so a change comes back in the same
 * form as a read. The area also registers the two customer commands, and `sendDueInvitations` as
 * its work for what has come due.
 */
import { z } from 'zod'
import type { SurveyRecord, SurveySettings, SurveyTemplate } from '@/features/surveys/model/survey'
import { SURVEY_LIMITS } from '@/features/surveys/model/survey-definition'
import { AFTER_VISIT_DELAYS, PUBLISH_MODES } from '@/features/surveys/model/survey-vocabulary'
import { publishSurvey, sendDueInvitations } from '../books/surveys'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { averageHeadlineOf, reviews } from '../records/reviews'
import { SURVEY_TEMPLATES, type SurveyTemplateKey } from '../records/survey-templates'
import { putSurveySettings, type Survey, surveySettingsOf, surveys } from '../records/surveys'
import { answerSurveyCommand, openSurveyCommand } from './survey-commands'
import { definitionField, optionField } from './survey-input'
import { reportOf } from './survey-report'

const SURVEYS_COPY = {
  notPublished: 'اول نظرسنجی را منتشر کنید.',
  notActive: 'برای ارسال بعد از نوبت، یک نظرسنجی فعال انتخاب کنید.',
}

/**
 * The last version is the published one and the number of versions is its number, so two versions
 * read as `currentVersion: 2` and none as null. The stats take in the reviews of the survey across
 * its versions.
 */
function surveyAnswer(store: Store, { id, title, status, draft, versions }: Stored<Survey>): SurveyRecord {
  const published = versions.at(-1)
  const responses = store.list(reviews, { surveyId: id })
  return {
    id,
    title,
    status,
    draft: { definition: draft },
    published: published ? { definition: published } : null,
    currentVersion: versions.length || null,
    stats: { answered: responses.length, headlineAvg: averageHeadlineOf(responses) },
  }
}

/**
 * Trimmed before it is measured, and allowed to be empty: a draft may lack a title, which
 * publishing then refuses.
 */
const title = z.string().trim().max(SURVEY_LIMITS.title)

const createBody = z.object({
  title,
  templateKey: z.enum(Object.keys(SURVEY_TEMPLATES) as SurveyTemplateKey[]).optional(),
  definition: definitionField.optional(),
})

/**
 * Null means that no survey is chosen; an empty string is refused so that there is only one way to
 * say it.
 */
const surveyId = z.string().min(1).nullable()
const days = z.int().min(0).max(365)
/**
 * The pattern is matched against the protocol alone, so http and javascript links fail validation.
 */
const mapLink = z.url({ protocol: /^https$/ }).max(2000)

/**
 * Everything is optional, also inside `afterVisit`, so that a request can carry a single change.
 * Leaving a field out keeps the stored value, while null, where allowed, clears it.
 */
const settingsBody = z
  .object({
    afterVisit: z
      .object({ enabled: z.boolean(), surveyId, delay: optionField(AFTER_VISIT_DELAYS).nullable() })
      .partial(),
    customerCooldownDays: days,
    showSection: z.boolean(),
    publishMode: optionField(PUBLISH_MODES),
    autoPublishAfterDays: days.nullable(),
    pageSurveyId: surveyId,
    mapLinks: z.object({ balad: mapLink, neshan: mapLink, google: mapLink }).partial().nullable(),
  })
  .partial()

const OWNER = { need: 'owner' } as const
/**
 * Naming the `record` has the route look the survey up by its id, and the handlers receive it as
 * `record`.
 */
const ONE_SURVEY = { ...OWNER, record: surveys } as const

export const surveysArea: Area = {
  routes: [
    route('GET /workspace/:workspaceId/survey-templates', OWNER, () => {
      const items = Object.entries(SURVEY_TEMPLATES).map(([key, template]) => ({ key, ...template }))
      return ok({ items: items satisfies SurveyTemplate[] })
    }),

    route('GET /workspace/:workspaceId/surveys', OWNER, ({ store, workspace }) => {
      const newestFirst = store.list(surveys, { workspaceId: workspace.id }).toReversed()
      return ok({ items: newestFirst.map((survey) => surveyAnswer(store, survey)) })
    }),

    route(
      'POST /workspace/:workspaceId/surveys',
      { ...OWNER, keyed: true, body: createBody },
      ({ store, workspace, body }) => {
        // A template key wins over a definition sent along with it. Both are optional in the body,
        // so the case where neither came is refused below.
        const draft = body.templateKey ? SURVEY_TEMPLATES[body.templateKey].definition : body.definition
        if (!draft) refuse(400, 'VALIDATION_ERROR', PLATFORM_COPY.invalid, [{ field: 'definition' }])
        // No versions yet: until the first publishing, the status route refuses any change.
        const survey: Survey = { workspaceId: workspace.id, title: body.title, status: 'draft', draft, versions: [] }
        return ok(surveyAnswer(store, store.put(surveys, survey)))
      },
    ),

    route('GET /workspace/:workspaceId/surveys/:id', ONE_SURVEY, ({ store, record }) =>
      ok(surveyAnswer(store, record)),
    ),

    route(
      'PUT /workspace/:workspaceId/surveys/:id/draft',
      { ...ONE_SURVEY, body: z.object({ title, definition: definitionField }) },
      ({ store, record, body }) =>
        ok(surveyAnswer(store, store.put(surveys, { ...record, title: body.title, draft: body.definition }))),
    ),

    route('POST /workspace/:workspaceId/surveys/:id/publish', ONE_SURVEY, ({ store, record }) =>
      ok(surveyAnswer(store, publishSurvey(store, record))),
    ),

    route(
      'PATCH /workspace/:workspaceId/surveys/:id',
      { ...ONE_SURVEY, body: z.object({ status: z.enum(['active', 'paused', 'archived']) }) },
      ({ store, record, body }) => {
        // Asks for a version and not for a status, so a survey that was published once can move
        // freely between the three statuses. The body does not offer 'draft', so there is no way
        // back to it.
        if (record.versions.length === 0) refuse(409, 'SURVEY_NOT_PUBLISHED', SURVEYS_COPY.notPublished)
        return ok(surveyAnswer(store, store.put(surveys, { ...record, ...body })))
      },
    ),

    route('GET /workspace/:workspaceId/surveys/:id/report', ONE_SURVEY, (context) =>
      ok(reportOf(context, context.record)),
    ),

    route('GET /workspace/:workspaceId/survey-settings', OWNER, ({ store, workspace }) =>
      ok(surveySettingsOf(store, workspace.id)),
    ),

    route(
      'PUT /workspace/:workspaceId/survey-settings',
      { ...OWNER, body: settingsBody },
      ({ store, workspace, body, find }) => {
        const stored = surveySettingsOf(store, workspace.id)
        // The spread is shallow: sent `mapLinks` replace the stored ones whole. `afterVisit` is
        // therefore merged once more by itself, or a body of `{ afterVisit: { delay: '60' } }`
        // would lose `enabled` and `surveyId`.
        const settings: SurveySettings = {
          ...stored,
          ...body,
          afterVisit: { ...stored.afterVisit, ...body.afterVisit },
        }
        // Read from the merged settings, so turning the sending on without naming a survey is
        // judged by the one already stored.
        const { enabled, surveyId } = settings.afterVisit
        const toSend = surveyId ? find(surveys, surveyId) : undefined
        // The survey of the page is looked up, but its status is not asked about here, unlike that
        // of the survey to send.
        if (settings.pageSurveyId) find(surveys, settings.pageSurveyId)
        // A survey that was paused after it had been chosen stands in the way of no other setting.
        const isChoosing = body.afterVisit?.enabled || body.afterVisit?.surveyId !== undefined
        // All three conditions are needed. A new delay passes with a paused survey since nothing
        // is being chosen, and choosing a paused one passes while `enabled` is false. `enabled:
        // true` with a null survey is refused, because `toSend` is then undefined.
        if (enabled && isChoosing && toSend?.status !== 'active')
          refuse(400, 'SURVEY_NOT_ACTIVE', SURVEYS_COPY.notActive)
        return ok(putSurveySettings(store, workspace.id, settings))
      },
    ),
  ],
  commands: [openSurveyCommand, answerSurveyCommand],
  settleDue: sendDueInvitations,
}
