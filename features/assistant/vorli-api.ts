/*
 * Gathers the assistant's requests to the server in one object. Paths grow from the workspace,
 * session and plan ids, and answers that carry records pass through parsers, so that screens work
 * with the app's own shapes. Plan writes share one route: a POST under a fresh key, then a parse,
 * then, except for cancelling, word to the rest of the app about what the plan changed. Messages,
 * continuations and plan events are streams: their content reaches the listener, not the return
 * value.
 */
import { apiClient, SILENT } from '@/core/api/api-client'
import { deleteRecord } from '@/core/api/delete-record'
import { createIdempotencyKey, IDEMPOTENCY_HEADER, withIdempotencyKey } from '@/core/api/idempotency'
import { readFields, readList } from '@/core/api/read-answer'
import { reported } from '@/core/api/reported'
import { restPath } from '@/core/api/rest-path'
import { AppError } from '@/core/errors/app-error'
import { isRecord } from '@/core/is-record'
import { getChips } from './chips/get-chips'
import { toAgentCredits } from './model/credits'
import { type AgentFeedback, feedbackBody, parseFeedback } from './model/feedback'
import type { LocationAnswer } from './model/location-request'
import { parsePlanView } from './model/plan-view'
import type { QuestionnaireAnswer } from './model/question-answers'
import { toAgentSession, toAgentSessionDetail, toKnowledgeDocument } from './model/records'
import { notifyPlanChanges } from './plans/plan-changes'
import { getCapabilities } from './vorli-capabilities'
import { AGENT_CLIENT_COPY } from './vorli-client-copy'
import { AGENT_MESSAGE_MAX_LENGTH } from './vorli-href'
import { readPlanActivityPage, readSuggestions } from './vorli-lists'
import { type PageContext, sendablePage } from './vorli-page'
import type { VorliSettings } from './vorli-settings'
import { type AgentEventListener, requestAgentStream } from './vorli-stream'

/**
 * `idempotencyKey` leaves as a header and `page` is narrowed first. Every other field goes into
 * the request body under its own name, so renaming one here changes what the server receives.
 */
export interface StreamMessageOptions {
  idempotencyKey?: string
  answerLength?: VorliSettings['answerLength']
  /** Both are data addresses. */
  image?: { data: string; thumbnail: string }
  answers?: QuestionnaireAnswer
  location?: LocationAnswer
  page?: PageContext | null
}

export interface PlanApproval {
  hash: string
  stepIds?: string[]
  skipStepIds?: string[]
}

/**
 * Sessions, plans and suggestions hang below this path. Documents and credits do not: they sit
 * directly under the workspace.
 */
const agentPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/agent`
const sessionsPath = (workspaceId: string) => `${agentPath(workspaceId)}/sessions`
const sessionPath = (workspaceId: string, sessionId: string) => sessionsPath(workspaceId) + restPath`/${sessionId}`
const planPath = (workspaceId: string, planId: string) => agentPath(workspaceId) + restPath`/plans/${planId}`
const documentsPath = (workspaceId: string) => restPath`/workspace/${workspaceId}/knowledge/documents`

/** The server sends a record or a list either bare or under its name. */
const named = (answer: unknown, name: string) => readFields(answer)[name] ?? answer

/**
 * An undefined field is left out of the JSON body, so approving with two empty lists sends the
 * hash alone and never an explicit "no steps".
 */
const nonEmpty = (ids?: string[]) => (ids?.length ? ids : undefined)

/** Every request takes a new key: the plan's own hash and state keep it from running twice. */
async function writePlan(workspaceId: string, planId: string, action: string, body = {}) {
  const config = withIdempotencyKey({}, createIdempotencyKey())
  return parsePlanView(named(await apiClient.post(planPath(workspaceId, planId) + action, body, config), 'plan'))
}

/**
 * Takes exactly the arguments of `writePlan`, so `write[0]` is the workspace id only as long as
 * that stays its first parameter. An answer that holds no readable plan announces nothing and is
 * returned as it is, so callers must expect to get no plan.
 */
async function runPlan(...write: Parameters<typeof writePlan>) {
  const plan = await writePlan(...write)
  if (plan) notifyPlanChanges(write[0], plan)
  return plan
}

/** Sessions, documents and credits are reported like any resource. All other failures are the screen's to tell. */
export const agentApi = {
  getCapabilities,

  getCredits: (workspaceId: string) =>
    reported(async () => toAgentCredits(await apiClient.get(restPath`/workspace/${workspaceId}/agent-credits`))),

  listSessions: (workspaceId: string) =>
    reported(async () => {
      const sessions = readList(named(await apiClient.get(sessionsPath(workspaceId)), 'sessions'))
      // An entry without an id could not be opened, renamed or deleted, so it never reaches the
      // list.
      return sessions.map(toAgentSession).filter(({ id }) => id)
    }),

  createSession: (workspaceId: string, title?: string) =>
    reported(async () => {
      const session = toAgentSession(await apiClient.post(sessionsPath(workspaceId), title ? { title } : {}))
      // Later calls build their paths from this id. Failing here stops a conversation that could
      // not be addressed, and inside `reported` the failure is handled like that of the request
      // itself.
      if (!session.id) throw new AppError(AGENT_CLIENT_COPY.sessionNotStarted, { code: 'UNKNOWN_ERROR' })
      return session
    }),

  getSession: (workspaceId: string, sessionId: string, { timeout }: { timeout?: number } = {}) =>
    reported(async () => toAgentSessionDetail(await apiClient.get(sessionPath(workspaceId, sessionId), { timeout }))),

  renameSession: (workspaceId: string, sessionId: string, title: string) =>
    reported(async () => toAgentSession(await apiClient.patch(sessionPath(workspaceId, sessionId), { title }))),

  /** `key` is the idempotency key of the message that is being answered. */
  stopTurn: (workspaceId: string, sessionId: string, key: string) =>
    reported(async () => {
      const answer = await apiClient.post(`${sessionPath(workspaceId, sessionId)}/stop`, { key })
      // Anything but a literal true, such as an empty answer, counts as not stopped.
      return readFields(answer).stopped === true
    }),

  deleteSession: (workspaceId: string, sessionId: string) =>
    reported(() => apiClient.delete(sessionPath(workspaceId, sessionId))),

  // Unlike sessions, documents are not filtered by id here.
  listDocuments: (workspaceId: string) =>
    reported(async () =>
      readList(named(await apiClient.get(documentsPath(workspaceId)), 'documents')).map(toKnowledgeDocument),
    ),

  createDocument: (workspaceId: string, { title, body }: { title: string; body: string }) =>
    reported(async () =>
      toKnowledgeDocument(named(await apiClient.post(documentsPath(workspaceId), { title, body }), 'document')),
    ),

  deleteDocument: (workspaceId: string, documentId: string) =>
    reported(() => deleteRecord(documentsPath(workspaceId) + restPath`/${documentId}`, 'KNOWLEDGE_DOCUMENT_NOT_FOUND')),

  // Unlike the writes below, which may come back without a plan, this gives either a plan or an
  // error.
  async getPlan(workspaceId: string, planId: string) {
    const plan = parsePlanView(named(await apiClient.get(planPath(workspaceId, planId)), 'plan'))
    if (!plan) throw new AppError(AGENT_CLIENT_COPY.planNotRead, { code: 'UNKNOWN_ERROR' })
    return plan
  },

  approvePlan: (workspaceId: string, planId: string, { hash, stepIds, skipStepIds }: PlanApproval) =>
    runPlan(workspaceId, planId, '/approve', { hash, stepIds: nonEmpty(stepIds), skipStepIds: nonEmpty(skipStepIds) }),

  // Goes to `writePlan` directly: with `runPlan`, cancelling would announce changes for steps that
  // the cancelled plan lists.
  cancelPlan: (workspaceId: string, planId: string) => writePlan(workspaceId, planId, '/cancel'),

  undoPlan: (workspaceId: string, planId: string) => runPlan(workspaceId, planId, '/undo'),

  // Retrying or skipping one step answers with the whole plan, so the caller can replace its copy,
  // and the changes are announced as they are after an approval.
  retryPlanStep: (workspaceId: string, planId: string, stepId: string) =>
    runPlan(workspaceId, planId, restPath`/steps/${stepId}/retry`),

  skipPlanStep: (workspaceId: string, planId: string, stepId: string) =>
    runPlan(workspaceId, planId, restPath`/steps/${stepId}/skip`),

  // Asks for 20 entries at a time; `before` is handed on as given, to reach further pages.
  listPlanActivity: async (workspaceId: string, before?: string) =>
    readPlanActivityPage(
      await apiClient.get(`${agentPath(workspaceId)}/plans`, { ...SILENT, params: { limit: 20, before } }),
    ),

  getSuggestions: async (workspaceId: string) =>
    readSuggestions(await apiClient.get(`${agentPath(workspaceId)}/suggestions`)),

  // Null is a valid value here and takes the feedback back.
  async setFeedback(workspaceId: string, sessionId: string, messageId: string, feedback: AgentFeedback | null) {
    const path = sessionPath(workspaceId, sessionId) + restPath`/messages/${messageId}/feedback`
    const answer = await apiClient.put(path, feedbackBody(feedback))
    // The server's word wins when it names the field, even with null. An answer without the field
    // counts as agreement, and what was sent is returned.
    return isRecord(answer) && 'feedback' in answer ? parseFeedback(answer.feedback) : feedback
  },

  getChips,

  // Settles when the stream request does; until then the events go to `onEvent`, and `signal` lets
  // the caller break off.
  streamPlanEvents: (workspaceId: string, planId: string, onEvent: AgentEventListener, signal?: AbortSignal) =>
    requestAgentStream(`${planPath(workspaceId, planId)}/events`, { signal }, onEvent),

  async streamMessage(
    workspaceId: string,
    sessionId: string,
    content: string,
    onEvent: AgentEventListener,
    signal?: AbortSignal,
    { idempotencyKey, page, ...attached }: StreamMessageOptions = {},
  ) {
    // Checked before anything is sent, so the status 400 is set here and not by a server. `length`
    // counts UTF-16 units: an emoji such as 👍 takes two of them.
    if (content.length > AGENT_MESSAGE_MAX_LENGTH) {
      throw new AppError(AGENT_CLIENT_COPY.tooLong, { code: 'VALIDATION_ERROR', statusCode: 400 })
    }
    // A missing page and one that `sendablePage` refuses both become undefined, which keeps the
    // field out of the JSON. The message itself is still sent: the page is only an extra.
    const body = { content, ...attached, page: (page && sendablePage(page)) ?? undefined }
    // `||` replaces an empty key as well as a missing one. A key made here is not handed back, so
    // a caller that may want `stopTurn` for this message has to pass its own.
    const headers = { [IDEMPOTENCY_HEADER]: idempotencyKey || createIdempotencyKey() }
    await requestAgentStream(`${sessionPath(workspaceId, sessionId)}/messages`, { body, headers, signal }, onEvent)
  },

  // Goes on with the conversation after a plan without a new user message: the body holds only the
  // plan's id, and the events arrive as they do for a message.
  streamContinue: (
    workspaceId: string,
    sessionId: string,
    afterPlanId: string,
    onEvent: AgentEventListener,
    signal?: AbortSignal,
  ) =>
    requestAgentStream(`${sessionPath(workspaceId, sessionId)}/continue`, { body: { afterPlanId }, signal }, onEvent),
}
