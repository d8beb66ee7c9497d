/*
 * Serves the assistant's conversations: sessions, messages, feedback, chips, suggestions and the
 * state of credits and switches. Input is checked and shaped here, and the answering itself is
 * handed to the conversation functions, with the session and the request's context joined in one
 * object. Stored messages refer to plans by id, and their present state is filled in when a
 * session is read. A running answer is found again by the key it was sent with, which is how it
 * can be stopped. Settling due work advances the turns and then the plans.
 */
import { z } from 'zod'
import { instantToWire } from '@/core/dates/tehran'
import { FEEDBACK_NOTE_MAX, feedbackFor, OWNER_TAPBACK_EMOJI } from '@/features/assistant/model/feedback'
import type { MessagePart } from '@/features/assistant/model/message-parts'
import type { AgentSession as SessionAnswer } from '@/features/assistant/model/records'
import { AGENT_MESSAGE_MAX_LENGTH } from '@/features/assistant/vorli-href'
import { creditsOf } from '../assistant/allowance'
import { answerMessage, continueAfter, deleteConversation, kickOff } from '../assistant/conversation'
import { advancePlans, planView } from '../assistant/plans'
import { chipsFor, suggestionsFor } from '../assistant/prompts'
import { own } from '../assistant/scope'
import { isModelDown, setAssistantCommand, switchesOf } from '../assistant/switches'
import { advanceTurns, stopTurn } from '../assistant/turns'
import { ok, PLATFORM_COPY, refuse } from '../platform/answers'
import { newId } from '../platform/ids'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import type { Stored } from '../platform/store'
import {
  type AgentMessage,
  type AgentSession,
  agentMessages,
  agentPlans,
  agentSessions,
  agentTurns,
} from '../records/assistant'

const AGENT = '/workspace/:workspaceId/agent'
const SESSION = `${AGENT}/sessions/:id` as const
const inSession = { need: 'member', record: agentSessions } as const

/**
 * Used on both sides of a key: a message's header is cut to this length and a stop request may not
 * exceed it. The two must agree, or a turn started under a long key couldn't be found by it.
 */
const KEY_MAX = 200

/**
 * Trimmed before the length is checked, so a title of blanks is refused.
 */
const titleField = z.string().trim().min(1).max(200)
const answerLengthField = z.enum(['short', 'detailed']).optional()
const shortText = z.string().max(200)

/**
 * Accepts embedded JPEG, PNG or WebP data only, never an address. The pattern allows exactly one
 * comma, on which imagePartOf relies when it splits the text.
 */
const pictureField = z.string().regex(/^data:image\/(jpeg|png|webp);base64,[A-Za-z0-9+/]+={0,2}$/)

/**
 * The content may be empty only beside an image. Answers or a location don't make up for missing
 * text. The limit on a thumbnail counts the characters of the whole data text and not the bytes of
 * the picture.
 */
const messageBody = z
  .object({
    content: z.string().trim().max(AGENT_MESSAGE_MAX_LENGTH),
    answerLength: answerLengthField,
    image: z.object({ data: pictureField, thumbnail: pictureField.max(150_000).nullish() }).optional(),
    answers: z
      .object({
        partId: shortText,
        items: z
          .array(z.object({ questionId: shortText, values: z.array(shortText).max(6), other: shortText.optional() }))
          .max(4),
      })
      .optional(),
    location: z
      .object({
        requestId: shortText,
        latitude: z.number().min(-90).max(90),
        longitude: z.number().min(-180).max(180),
        source: z.enum(['gps', 'pin']),
        accuracyM: z.number().positive().optional(),
      })
      .optional(),
  })
  .refine(({ content, image }) => content || image)

/**
 * The reaction has to be sent but may be null, while the reason and the note may be left out.
 */
const feedbackBody = z.object({
  reaction: z.enum(OWNER_TAPBACK_EMOJI).nullable(),
  reason: z.enum(['wrong', 'not_done', 'misunderstood', 'too_long', 'other']).nullish(),
  note: z.string().max(FEEDBACK_NOTE_MAX).nullish(),
})

/** Only the thumbnail is kept. */
function imagePartOf({ data, thumbnail = null }: { data: string; thumbnail?: string | null }): MessagePart {
  // The part before the comma names the type and the part after it holds the picture. The empty
  // defaults satisfy the types, since input that passed the pattern has both parts.
  const [head = '', base64 = ''] = data.split(',')
  // JPEG is the one accepted type not searched for, so it is what remains when neither of the
  // others is named.
  const mime = (['image/png', 'image/webp'] as const).find((type) => head.includes(type)) ?? 'image/jpeg'
  // Works out the decoded size from the length and the padding, without decoding. Eight characters
  // that end in one equals sign come to 5 bytes.
  const bytes = Buffer.byteLength(base64, 'base64')
  // Width and height are not measured and stay 0. The full picture isn't in the part, which is why
  // stored is false.
  return { type: 'image', imageId: newId(), mime, width: 0, height: 0, bytes, stored: false, thumbnail }
}

/**
 * Names the fields that go out one by one, so the member, the kind and the topic of a session stay
 * inside.
 */
const sessionAnswer = ({ id, title, createdAt, updatedAt }: Stored<AgentSession>): SessionAnswer => ({
  id,
  title,
  createdAt: instantToWire(createdAt),
  updatedAt: instantToWire(updatedAt),
})

function messageAnswer({ store, now }: WorkspaceContext, message: Stored<AgentMessage>) {
  // Takes out three internal fields and passes on the rest, so a field added to the message record
  // appears in the answer unless it is taken out here too.
  const { workspaceId: _workspaceId, sessionId: _sessionId, updatedAt: _updatedAt, ...fields } = message
  // The view of a plan is made anew on each reading, so an old message shows how its plan stands
  // now and not how it stood when the message was written.
  const parts = message.parts.map((part) =>
    part.type === 'plan' ? { ...part, plan: planView(store.linked(agentPlans, part.planId), now) } : part,
  )
  return { ...fields, parts, createdAt: instantToWire(message.createdAt) }
}

export const assistantArea: Area = {
  routes: [
    route('GET /workspace/agent/llm-status', { need: 'account' }, ({ store }) =>
      ok({ available: !isModelDown(store) }),
    ),

    route('GET /workspace/:workspaceId/agent-credits', { need: 'member' }, ({ store, now, workspace }) =>
      ok(creditsOf(store, workspace.id, now)),
    ),

    route(`GET ${AGENT}/capabilities`, { need: 'member' }, ({ store, workspace }) =>
      ok({ actionsEnabled: switchesOf(store, workspace.id).actionsEnabled }),
    ),

    route(`GET ${AGENT}/chips`, { need: 'member', query: z.object({ path: shortText }) }, (context) =>
      ok(chipsFor(context, context.query.path)),
    ),

    route(`GET ${AGENT}/suggestions`, { need: 'member' }, (context) => ok({ items: suggestionsFor(context) })),

    route(
      `POST ${AGENT}/onboarding/kickoff`,
      { need: 'owner', body: z.object({ answerLength: answerLengthField }) },
      kickOff,
    ),

    route(`GET ${AGENT}/sessions`, { need: 'member' }, ({ store, member }) => {
      // The conversation changed most recently comes first.
      const sessions = store.list(agentSessions, { memberId: member.id }).sort((a, b) => b.updatedAt - a.updatedAt)
      return ok({ sessions: sessions.map(sessionAnswer) })
    }),

    route(
      `POST ${AGENT}/sessions`,
      { need: 'member', body: z.object({ title: titleField.optional() }) },
      ({ store, workspace, member, body: { title = null } }) => {
        // A session opened here is a plain chat without a topic, and its title stays null when
        // none was given.
        const fields = { workspaceId: workspace.id, memberId: member.id, title, topic: null }
        return ok({ session: sessionAnswer(store.put(agentSessions, { ...fields, kind: 'chat' })) })
      },
    ),

    route(`GET ${SESSION}`, inSession, (context) => {
      const { store, workspace } = context
      const session = own(context)
      return ok({
        session: sessionAnswer(session),
        messages: store.list(agentMessages, { sessionId: session.id }).map((one) => messageAnswer(context, one)),
        actionsEnabled: switchesOf(store, workspace.id).actionsEnabled,
      })
    }),

    route(`PATCH ${SESSION}`, { ...inSession, body: z.object({ title: titleField }) }, (context) =>
      ok({ session: sessionAnswer(context.store.put(agentSessions, { ...own(context), ...context.body })) }),
    ),

    route(`DELETE ${SESSION}`, inSession, (context) => {
      // Hands the session's id to the conversation code rather than removing the row here, because
      // messages and turns refer to the session by that id.
      deleteConversation(context.store, own(context).id)
      return ok()
    }),

    route(`POST ${SESSION}/messages`, { ...inSession, body: messageBody }, (context) => {
      const { content, answerLength, image, answers, location } = context.body
      // The list of answers becomes an object keyed by question, so if a question appears twice
      // the later answer wins. Without answers the field stays undefined. The picture itself isn't
      // part of this object, only the fact that there is one.
      const asking = {
        ...context,
        session: own(context),
        text: content,
        answers: answers && Object.fromEntries(answers.items.map((item) => [item.questionId, item])),
        location,
        hasImage: Boolean(image),
        isDetailed: answerLength === 'detailed',
      }
      // The key is optional and cut to the length that a stop request can name. The image travels
      // as a message part that holds at most its thumbnail.
      return answerMessage(
        asking,
        context.header('Idempotency-Key')?.slice(0, KEY_MAX),
        image ? [imagePartOf(image)] : [],
      )
    }),

    route(`POST ${SESSION}/continue`, { ...inSession, body: z.object({ afterPlanId: z.string() }) }, (context) =>
      continueAfter(
        { ...context, session: own(context), text: '' },
        context.find(agentPlans, context.body.afterPlanId),
      ),
    ),

    route(`POST ${SESSION}/stop`, { ...inSession, body: z.object({ key: z.string().max(KEY_MAX) }) }, (context) => {
      // Looks only for a turn of this session that still runs under the key. An answer that
      // finished in the meantime isn't an error: nothing is stopped and the reply says false.
      const [turn] = context.store.list(agentTurns, { ...context.body, sessionId: own(context).id, status: 'running' })
      if (turn) stopTurn(context, turn)
      return ok({ stopped: Boolean(turn) })
    }),

    route(`PUT ${SESSION}/messages/:messageId/feedback`, { ...inSession, body: feedbackBody }, (context) => {
      const { store, params, body, find } = context
      const message = find(agentMessages, params.messageId)
      // The message is looked up by its own id, so its session has to be compared with the one in
      // the path. A message of another session and one not written by the assistant get the same
      // 404. The write below relies on refuse ending the request.
      if (message.sessionId !== own(context).id || message.role !== 'assistant')
        refuse(404, 'AGENT_MESSAGE_NOT_FOUND', PLATFORM_COPY.notFound)
      const feedback = feedbackFor(body.reaction, body.reason, body.note)
      // Replaces the earlier feedback on the message and leaves its other fields as they were.
      store.put(agentMessages, { ...message, feedback })
      return ok({ feedback })
    }),
  ],
  commands: [setAssistantCommand],
  settleDue(store, workspaceId, now) {
    // Turns and plans are advanced with the same moment, so both are judged by one clock reading.
    advanceTurns(store, workspaceId, now)
    advancePlans(store, workspaceId, now)
  },
}
