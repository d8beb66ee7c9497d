// The question and the answer on screen while the server has not stored them, and how a stream makes the answer grow.
import type { ImageAttachment } from '@/features/support/image-attachment'
import { type ChatTurn, LIVE_ASSISTANT_ID, type ToolActivity } from '../model/chat-turn'
import { type LocationAnswer, storedLocationOf } from '../model/location-request'
import type { ToolPart } from '../model/message-parts'
import type { QuestionnaireAnswer } from '../model/question-answers'
import { unlessEmpty, withoutAbsent } from '../model/read-values'
import type { AgentSessionDetail } from '../model/records'
import { agentToolLabel } from '../vorli-copy'
import type { AgentStreamEvent } from '../vorli-stream'
import { CHAT_COPY } from './chat-copy'
import type { TurnFailure } from './turn-failure'

/** Kept whole after a failure, so that it can be sent again under the same key. */
export interface PendingRetry {
  text: string
  key: string
  image?: ImageAttachment
  answers?: QuestionnaireAnswer
  location?: LocationAnswer
}

export type StoredHistory = Pick<AgentSessionDetail, 'messages' | 'fetchedAt'>

export interface LiveTurn {
  /**
   * The stored messages as the turn began; null when they could not be read. The thread draws these and no later read,
   * which would already hold the question.
   */
  history: StoredHistory | null
  /** Turns that have arrived whole since then, but could not be read back yet. */
  earlier: ChatTurn[]
  /** Null when the assistant goes on by itself after a plan. */
  question: ChatTurn | null
  reply: ChatTurn
  toolLabel: string | null
  /** What `question` draws, as it was sent. */
  message?: PendingRetry
  /** Why there is no answer. After a lost connection the server may have finished it all the same. */
  failure?: TurnFailure['reason']
}

const LIVE_USER_ID = 'live-user'

export function startLiveTurn(
  history: StoredHistory | null,
  message?: PendingRetry,
  earlier: ChatTurn[] = [],
): LiveTurn {
  const now = Date.now()
  const createdAt = new Date(now).toISOString()
  const blank = (id: string) => ({ id, clientKey: `${id}-${createdAt}`, content: '', citations: [], createdAt })
  const { image, location } = message ?? {}
  return {
    history,
    earlier,
    question: message
      ? withoutAbsent<ChatTurn>({
          ...blank(LIVE_USER_ID),
          role: 'user',
          content: message.text,
          image: image && { thumbnail: image.thumbnailDataUrl, width: image.width, height: image.height },
          location: location && storedLocationOf(location),
        })
      : null,
    reply: { ...blank(LIVE_ASSISTANT_ID), role: 'assistant', pending: true, startedAt: now },
    toolLabel: CHAT_COPY.writing,
    message,
  }
}

/** For a question whose answer is being written while this tab has no stream of it. */
export const awaitedReply = (startedAt: number): ChatTurn => ({
  id: LIVE_ASSISTANT_ID,
  role: 'assistant',
  content: '',
  citations: [],
  pending: true,
  startedAt,
})

export const allDone = (tools: ToolActivity[] = []) => tools.map((tool) => ({ ...tool, done: true }))

function withToolDone(tools: ToolActivity[], { name, summaryFa }: Omit<ToolActivity, 'done'>) {
  const named = tools.filter((tool) => tool.name === name)
  const ended = named.findLast(({ done }) => !done) ?? named.at(-1)
  return tools.map((tool) => (tool === ended ? { ...tool, done: true, ...(summaryFa && { summaryFa }) } : tool))
}

function appended<Part>(parts: Part[] | undefined, { type: _, ...part }: Part & { type: string }) {
  return [...(parts ?? []), part as Part]
}

/** A part that is sent again replaces its earlier copy, and moves to the end. */
function renewed<Part extends { id: string }>(parts: Part[] | undefined, part: Part & { type: string }) {
  return appended(
    parts?.filter(({ id }) => id !== part.id),
    part,
  )
}

function partChange(reply: ChatTurn, part: ToolPart): Partial<ChatTurn> {
  switch (part.type) {
    case 'choices':
      return { choices: appended(reply.choices, part) }
    case 'questions':
      return { questions: appended(reply.questions, part) }
    case 'location_request':
      return { locationRequests: appended(reply.locationRequests, part) }
    case 'page_preview':
      return { pagePreviews: renewed(reply.pagePreviews, part) }
    case 'cta':
      return { ctas: renewed(reply.ctas, part) }
    case 'device_setup':
      return { deviceSetups: renewed(reply.deviceSetups, part) }
    case 'photo_request':
      return { photoRequests: renewed(reply.photoRequests, part) }
    case 'support_ticket':
      return { supportTickets: renewed(reply.supportTickets, part) }
    case 'copy_blocks':
      return { copyBlocks: renewed(reply.copyBlocks, part) }
    case 'setup_check': {
      const { type: _, ...setupCheck } = part
      return { setupCheck }
    }
  }
}

function withReaction(live: LiveTurn, { messageId, reaction }: Extract<AgentStreamEvent, { type: 'reaction' }>) {
  const { question, history } = live
  if (!question) return live
  const isNamed = messageId && question.id === LIVE_USER_ID && !history?.messages.some(({ id }) => id === messageId)
  const id = isNamed ? messageId : question.id
  return { ...live, question: withoutAbsent({ ...question, id, reaction: reaction ?? undefined }) }
}

/** Whatever an event does not change stays the same object, so that its row is not drawn again. */
export function foldEvent(live: LiveTurn, event: AgentStreamEvent): LiveTurn {
  const { reply } = live
  const changed = (change: Partial<ChatTurn>, toolLabel = live.toolLabel) => ({
    ...live,
    reply: withoutAbsent({ ...reply, ...change }),
    toolLabel,
  })

  switch (event.type) {
    case 'delta': {
      const activity = reply.activity?.some(({ done }) => !done) ? allDone(reply.activity) : reply.activity
      const toolLabel = live.toolLabel === CHAT_COPY.writing ? null : live.toolLabel
      return changed({ content: reply.content + event.text, activity }, toolLabel)
    }
    case 'tool':
      return changed(
        { activity: [...allDone(reply.activity), { name: event.name, done: false }] },
        agentToolLabel(event.name),
      )
    case 'tool_done':
      return changed({ activity: reply.activity && withToolDone(reply.activity, event) })
    case 'citation':
      return changed({ citations: [...reply.citations, event.citation] })
    case 'plan':
      return changed({ plans: [{ planId: event.plan.id, plan: event.plan, at: Date.now() }] })
    case 'notice':
      return changed({ notices: [...(reply.notices ?? []), event.notice] })
    case 'part':
      return changed(partChange(reply, event.part))
    case 'reaction':
      return withReaction(live, event)
    case 'suggestions':
      return changed({ followUps: unlessEmpty(event.items) })
    case 'handoff':
      return changed({ handoff: { reason: event.reason } })
    case 'done':
      return changed({ content: event.content }, null)
    case 'error':
      return { ...live, toolLabel: null }
    default:
      return live
  }
}

/** The stream is gone, so no tool will report its end; an open one would hide the label. */
export const lookingForReply = (live: LiveTurn): LiveTurn => ({
  ...live,
  reply: withoutAbsent({ ...live.reply, activity: unlessEmpty(allDone(live.reply.activity)) }),
  toolLabel: CHAT_COPY.lookingForReply,
})

/** With nothing more to wait for. */
export const settled = (live: LiveTurn): LiveTurn => ({
  ...live,
  reply: withoutAbsent({ ...live.reply, pending: false, activity: unlessEmpty(allDone(live.reply.activity)) }),
  toolLabel: null,
})

export function arrivedTurns(live: LiveTurn | null): ChatTurn[] {
  if (!live) return []
  const { earlier, question, reply } = live
  if (reply.pending || reply.error || !reply.content) return earlier
  // Their live ids are those of the next question and its answer.
  const arrived = [question, reply].flatMap((turn) => (turn ? { ...turn, id: turn.clientKey ?? turn.id } : []))
  return [...earlier, ...arrived]
}

export const failedWith = (live: LiveTurn, error: string, failure: TurnFailure['reason']): LiveTurn => ({
  ...live,
  reply: { ...live.reply, pending: false, error, canRetry: true },
  toolLabel: null,
  failure,
})
