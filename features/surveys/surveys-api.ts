/*
 * Turns the calls of the survey screens into requests and their answers into typed records. Calls
 * about a business build their path with under, then go through read or readItems for reads and
 * through written for changes. The calls on the owner's own survey use the /me paths and name the
 * business as a parameter. Nothing is cached here: the hooks and storeSettings do that with what
 * these calls return.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { withIdempotencyKey } from '@/core/api/idempotency'
import { readFields, readList, readText, required } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import type { ModerationRequest, ReplyVisibility, Review, ReviewPage, ReviewQuery, ReviewSummary } from './model/review'
import type {
  PendingOwnerSurvey,
  SurveyCreateBody,
  SurveyRecord,
  SurveyReport,
  SurveySettings,
  SurveySettingsPatch,
  SurveyStatus,
  SurveyTemplate,
} from './model/survey'
import type { SurveyAnswers } from './model/survey-answers'
import type { SurveyValue } from './model/survey-definition'

/**
 * Used when the caller gives no limit; findReview, for one, asks for larger pages.
 */
const REVIEWS_PER_PAGE = 20

/**
 * The messages for an answer that arrives without a record, as opposed to a request that fails.
 */
const NO_RECORD_COPY = { read: 'اطلاعات دریافت نشد.', write: 'تغییر ذخیره نشد.' }

/**
 * Each segment goes through restPath by itself, so pass them apart and not joined by a slash:
 * 'w1', 'surveys' and 's1' give /workspace/w1/surveys/s1.
 */
const under = (workspaceId: string, ...segments: string[]) =>
  restPath`/workspace/${workspaceId}` + segments.map((segment) => restPath`/${segment}`).join('')

/** The owner's own surveys belong to her account; the business is only named in the query. */
const askedFor = (workspaceId: string) => ({ ...SILENT, params: { workspaceId } })

/**
 * The server may answer null, which the callers' types do not allow for, so the answer passes
 * through required before it is returned.
 */
async function read<Answer>(path: string, params?: object) {
  return required(await apiClient.get<Answer | null>(path, { ...SILENT, params }), NO_RECORD_COPY.read)
}

/**
 * The answer is taken apart by readFields and readList instead of being cast as a whole, and just
 * the items are kept. Callers get an object, so the list is under items.
 */
async function readItems<Item>(path: string, params?: object) {
  return { items: readList<Item>(readFields(await apiClient.get(path, { ...SILENT, params })).items) }
}

/**
 * Takes a function and not a promise, so that the request starts inside reported. The check for a
 * missing record runs there too, and a failure of either kind takes the same way.
 */
const written = <Answer>(request: () => Promise<Answer | null>) =>
  reported(async () => required(await request(), NO_RECORD_COPY.write))

/** Reads, moderation and the owner's survey are silent: their screens word a failure. Other writes toast a refusal. */
export const surveysApi = {
  list: (workspaceId: string) => readItems<SurveyRecord>(under(workspaceId, 'surveys')),

  templates: (workspaceId: string) => readItems<SurveyTemplate>(under(workspaceId, 'survey-templates')),

  // The key comes from the caller, because a repeated attempt at the same creation must carry the
  // same key to be recognised as one. A key made in here would differ with each call.
  create: (workspaceId: string, body: SurveyCreateBody, idempotencyKey: string) =>
    written<SurveyRecord>(() =>
      apiClient.post(under(workspaceId, 'surveys'), body, withIdempotencyKey({}, idempotencyKey)),
    ),

  get: (workspaceId: string, surveyId: string) => read<SurveyRecord>(under(workspaceId, 'surveys', surveyId)),

  saveDraft: (workspaceId: string, surveyId: string, body: SurveyValue) =>
    written<SurveyRecord>(() => apiClient.put(under(workspaceId, 'surveys', surveyId, 'draft'), body)),

  publish: (workspaceId: string, surveyId: string) =>
    written<SurveyRecord>(() => apiClient.post(under(workspaceId, 'surveys', surveyId, 'publish'))),

  setStatus: (workspaceId: string, surveyId: string, status: SurveyStatus) =>
    written<SurveyRecord>(() => apiClient.patch(under(workspaceId, 'surveys', surveyId), { status })),

  report: (workspaceId: string, surveyId: string, params?: object) =>
    read<SurveyReport>(under(workspaceId, 'surveys', surveyId, 'report'), params),

  getSettings: (workspaceId: string) => read<SurveySettings>(under(workspaceId, 'survey-settings')),

  // Takes a patch although the method is PUT. The settings page sends a single field, such as
  // showSection, and counts on the others being left as they are.
  saveSettings: (workspaceId: string, patch: SurveySettingsPatch) =>
    written<SurveySettings>(() => apiClient.put(under(workspaceId, 'survey-settings'), patch)),

  // Filters that mean no restriction are sent as undefined: the state 'all', null stars, and a
  // cursor that is null or empty. The first page therefore needs no special call.
  async reviews(workspaceId: string, { state, stars, cursor, limit }: ReviewQuery = {}): Promise<ReviewPage> {
    const page = await read<Partial<ReviewPage>>(under(workspaceId, 'reviews'), {
      state: state === 'all' ? undefined : state,
      stars: stars ?? undefined,
      cursor: cursor || undefined,
      limit: limit ?? REVIEWS_PER_PAGE,
    })
    // The parts of a page may be missing, so each is brought to a fixed shape here. A nextCursor
    // that is null or empty is what ends the loop in findReview before its page limit.
    return { items: readList(page.items), nextCursor: readText(page.nextCursor), counts: page.counts ?? {} }
  },

  reviewSummary: (workspaceId: string) => read<ReviewSummary>(under(workspaceId, 'reviews', 'summary')),

  moderate: (workspaceId: string, reviewId: string, body: ModerationRequest) =>
    written<Review>(() => apiClient.post(under(workspaceId, 'reviews', reviewId, 'moderate'), body, SILENT)),

  reply: (workspaceId: string, reviewId: string, body: { visibility: ReplyVisibility; text: string }) =>
    written<Review>(() => apiClient.put(under(workspaceId, 'reviews', reviewId, 'reply'), body)),

  // The visibility is part of the path, so a call removes the reply of that one visibility.
  deleteReply: (workspaceId: string, reviewId: string, visibility: ReplyVisibility) =>
    written<Review>(() => apiClient.delete(under(workspaceId, 'reviews', reviewId, 'reply', visibility))),

  // The type admits just these two fields, so the rest of a review cannot be changed through this
  // call.
  updateReview: (
    workspaceId: string,
    reviewId: string,
    patch: Partial<Pick<Review, 'followupState' | 'internalNote'>>,
  ) => written<Review>(() => apiClient.patch(under(workspaceId, 'reviews', reviewId), patch)),

  pending: (workspaceId: string) => readItems<PendingOwnerSurvey>('/me/surveys/pending', { workspaceId }),

  // This call and the two after saveAnswers' pattern return nothing and skip written: an empty
  // answer is no failure for them, and a request that fails rejects to the caller.
  async opened(workspaceId: string, invitationId: string) {
    await apiClient.post(restPath`/me/surveys/${invitationId}/opened`, undefined, askedFor(workspaceId))
  },

  // The answers and the finish flag travel in one request, so a survey is not finished apart from
  // its last answers.
  async saveAnswers(workspaceId: string, invitationId: string, answers: SurveyAnswers, finish: boolean) {
    await apiClient.put(restPath`/me/surveys/${invitationId}/answers`, { answers, finish }, askedFor(workspaceId))
  },

  async later(workspaceId: string, invitationId: string) {
    await apiClient.post(restPath`/me/surveys/${invitationId}/later`, undefined, askedFor(workspaceId))
  },
}
