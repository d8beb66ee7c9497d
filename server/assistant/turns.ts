// A turn is an answer spread over time. It runs by the server's clock, whoever listens.

import type { MessagePart } from '@/features/assistant/model/message-parts'
import { refuse, refuseTooMany, stream } from '../platform/answers'
import { MINUTE, SECOND } from '../platform/clock'
import { newId } from '../platform/ids'
import type { Store, Stored } from '../platform/store'
import {
  type AgentMessage,
  type AgentSession,
  type AgentTurn,
  agentMessages,
  agentSessions,
  agentTurns,
  type PreparedReply,
  type TurnEvent,
} from '../records/assistant'
import { chargeTurn } from './allowance'
import { planView, proposePlan } from './plans'
import type { Scope } from './scope'
import { isModelDown, takeFault } from './switches'

const THINKING_TIME = 300
const TOOL_TIME = 450
const PIECE_TIME = 45
const STALL_TIME = 10 * MINUTE
const QUEUE_TIME = 20 * SECOND
const TURNS_PER_MINUTE = 20

const TURNS_COPY = {
  busy: 'راهنما هنوز در حال جواب دادن به پیام قبلی است.',
  broken: 'جواب راهنما نیمه ماند. دوباره بفرستید.',
  modelDown: 'راهنما الان در دسترس نیست. کمی بعد دوباره امتحان کنید.',
  queued: 'پیامتان رسید. الان سرم شلوغ است و جواب را کمی بعد همین‌جا می‌نویسم.',
}

type Turn = Stored<AgentTurn>
type Untimed = Omit<TurnEvent, 'at'>

/** Refuses a turn that may not begin now. */
export function admitTurn({ store, now, member }: Scope, sessionId: string) {
  // Looks at this conversation only, and a queued turn does not count, so a member can go on
  // writing while an answer waits. The limit below counts the member's turns in all conversations.
  if (store.list(agentTurns, { sessionId, status: 'running' }).length > 0)
    refuse(409, 'AGENT_TURN_IN_PROGRESS', TURNS_COPY.busy)
  // A sliding minute: with 20 turns begun in the last 60 seconds the next is refused, until the
  // oldest of them is a minute old.
  const recent = store.list(agentTurns, { memberId: member.id }).filter(({ createdAt }) => createdAt > now - MINUTE)
  if (recent.length >= TURNS_PER_MINUTE) refuseTooMany(60)
}

export interface Opening {
  reply: PreparedReply
  tools: string[]
  /** Sent at once, before the assistant has thought. */
  first?: Untimed[]
  key?: string
  questionId?: string
}

/**
 * Writes the whole course of the turn at once, with a time on each event, and stores it. Nothing
 * runs in the background: turnStream shows the events whose time has come, and advanceTurns
 * finishes the turn at dueAt. Plan, reply and charge wait until then.
 */
export function startTurn({ store, now }: Scope, session: Stored<AgentSession>, opening: Opening) {
  const { reply, tools, first = [], key = null, questionId = null } = opening
  const { workspaceId, memberId } = session
  // Taken even when the model is down, so the fault is used up by this turn either way.
  const fault = takeFault(store, workspaceId, 'nextTurn')
  // An outage goes before a fault. A stall is no ending of its own: the turn is answered, only
  // later.
  const ending = isModelDown(store) ? 'model_down' : fault === 'error' || fault === 'queue' ? fault : 'answer'

  const events = first.map((event) => ({ ...event, at: now }))
  let at = now + THINKING_TIME
  // The pause comes after the event. With one tool and five words, the tool shows at 300,
  // tool_done and the first piece at 750, the second piece at 795, and the turn is due at 840.
  const tell = (event: string, data: object, pause = 0) => {
    events.push({ at, event, data })
    at += pause
  }
  // A turn that is queued or meets an outage tells nothing but the first events, and is due after
  // the thinking time.
  if (ending === 'answer' || ending === 'error') {
    for (const name of tools) {
      tell('tool', { name }, TOOL_TIME)
      tell('tool_done', { name })
    }
    for (const citation of reply.citations ?? []) tell('citation', citation)
    // Pieces of up to three words that keep their white space, so that joined they give the
    // content again. Seven words make 3, 3 and 1; empty content gives no match, and so no pieces.
    const pieces = reply.content.match(/\s*(?:\S+\s*){1,3}/g) ?? []
    // Rounded up, so of three pieces a failing turn tells two, and of a single piece that one.
    const half = Math.ceil(pieces.length / 2)
    for (const text of pieces.slice(0, half)) tell('delta', { text }, PIECE_TIME)
    if (fault === 'stall') at += STALL_TIME
    if (ending === 'answer') for (const text of pieces.slice(half)) tell('delta', { text }, PIECE_TIME)
  }
  // The reply's id is fixed here, so a waiting message and the answer that follows it share one
  // place in the conversation.
  const turn = { key, questionId, replyId: newId(), status: 'running', events, dueAt: at, ending, reply } as const
  return store.put(agentTurns, { ...turn, workspaceId, memberId, sessionId: session.id })
}

/**
 * Events after the given time were never heard and are dropped, which is how a stopped turn loses
 * its rest. The closing events are added at that time.
 */
function end(store: Store, turn: Turn, status: AgentTurn['status'], at: number, last: Untimed[]) {
  const events = [...turn.events.filter((event) => event.at <= at), ...last.map((event) => ({ ...event, at }))]
  return store.put(agentTurns, { ...turn, status, events })
}

/**
 * Stored under the turn's replyId, so a second call for the same turn replaces the first message.
 */
function storeReply(store: Store, turn: Turn, at: number, fields: Omit<AgentMessage, keyof AgentTurn | 'role'>) {
  const { workspaceId, sessionId, replyId: id } = turn
  store.put(agentMessages, { ...fields, id, workspaceId, sessionId, role: 'assistant', createdAt: at })
}

function answer(store: Store, turn: Turn, at: number) {
  const { plan: proposed, topic, reason, parts: told, ...message } = turn.reply
  // Comes first because the stored message, the choices and the events below need the plan's id.
  const plan = proposed && proposePlan(store, turn, proposed, at)
  // A copy, since the push below would otherwise change the prepared reply that the turn holds.
  const parts = [...told]
  if (plan?.draft.nextChoices) {
    const options = plan.draft.nextChoices.map((labelFa) => ({ labelFa, value: labelFa }))
    parts.push({ type: 'choices', options, afterPlanId: plan.id })
  }
  // The message keeps only the plan's id, while the plan event below carries its view as of now.
  const planParts: MessagePart[] = plan ? [{ type: 'plan', planId: plan.id, plan: null }] : []
  storeReply(store, turn, at, { ...message, parts: [...planParts, ...parts] })
  // Written even when undefined, so that an old topic does not read the next message.
  store.put(agentSessions, { ...store.linked(agentSessions, turn.sessionId), topic })

  const messageId = turn.replyId
  const billing = chargeTurn(store, turn.workspaceId, at, reason)
  // The done event must stay last, because turnStream closes the stream after the final event of a
  // turn that is over.
  const last = [
    plan && { event: 'plan', data: { messageId, plan: planView(plan, at) } },
    ...parts.map((part) =>
      part.type === 'notice' ? { event: 'notice', data: part } : { event: 'part', data: { messageId, part } },
    ),
    message.suggestions && { event: 'suggestions', data: { messageId, items: message.suggestions } },
    message.handoff && { event: 'handoff', data: { messageId, ...message.handoff } },
    { event: 'done', data: { content: message.content, planId: plan?.id, billing } },
  ].filter((event) => event !== undefined)
  // Whoever listened to a queued turn was sent off with its error event, so nothing more is told
  // there.
  end(store, turn, 'answered', at, turn.status === 'queued' ? [] : last)
}

function finish(store: Store, turn: Turn) {
  const { ending, dueAt } = turn
  const error = (code: string, message: string, queued?: true) => ({ event: 'error', data: { code, message, queued } })
  // The status has to be checked too: a queued turn still has 'queue' as its ending, and would be
  // queued again forever.
  if (ending === 'answer' || turn.status === 'queued') return answer(store, turn, dueAt)
  if (ending === 'error') return end(store, turn, 'failed', dueAt, [error('AGENT_TURN_FAILED', TURNS_COPY.broken)])
  if (ending === 'model_down') {
    const handoff = { event: 'handoff', data: { reason: 'llm_down' } }
    return end(store, turn, 'failed', dueAt, [handoff, error('AGENT_LLM_DOWN', TURNS_COPY.modelDown)])
  }
  storeReply(store, turn, dueAt, { content: TURNS_COPY.queued, parts: [], metadata: { queued: true } })
  // Puts the turn back with a due time 20 seconds later, where advanceTurns finds it among the
  // queued.
  end(store, { ...turn, dueAt: dueAt + QUEUE_TIME }, 'queued', dueAt, [error('AGENT_QUEUED', TURNS_COPY.queued, true)])
}

/**
 * Running turns go first, so if the clock jumps far, one that is queued in the first pass is
 * answered in the second. A turn is finished as of its dueAt and not of now, so a late call stores
 * the same times.
 */
export function advanceTurns(store: Store, workspaceId: string, now: number) {
  for (const status of ['running', 'queued'] as const) {
    for (const turn of store.list(agentTurns, { workspaceId, status })) if (turn.dueAt <= now) finish(store, turn)
  }
}

/** Keeps the words that were told so far. Whatever was to follow them, a plan too, is dropped. */
export function stopTurn({ store, now }: Scope, turn: Turn) {
  const content = turn.events
    .map(({ at, event, data }) => (at <= now && event === 'delta' && 'text' in data ? data.text : ''))
    .join('')
    .trim()
  // Stopped before the first word, the turn leaves no message, counts as failed and is free. With
  // words it is charged like a full answer.
  if (content) storeReply(store, turn, now, { content, parts: [] })
  const billing = content ? chargeTurn(store, turn.workspaceId, now, turn.reply.reason) : { charged: false }
  // With this status the turn is no longer running, so advanceTurns passes it by and its plan is
  // never proposed.
  end(store, turn, content ? 'answered' : 'failed', now, [{ event: 'done', data: { content, billing } }])
}

export const turnStream = (store: Store, { id, workspaceId }: Turn) =>
  stream(
    (lastId, now) => {
      // Read anew each time, since the turn is stored again when it ends.
      const turn = store.get(agentTurns, id)
      // Its conversation was deleted meanwhile.
      if (!turn) return [{ id: 0, event: 'error', data: { message: TURNS_COPY.broken }, last: true }]
      const isOver = turn.status !== 'running'
      // Ids are places in the list, counted before the slice: a listener who returns with lastId 3
      // goes on at 4. This holds because events stand in order of time, and ending a turn only
      // cuts what was not yet told and appends.
      return turn.events
        .filter(({ at }) => isOver || at <= now)
        .map(({ event, data }, index, all) => ({
          id: index + 1,
          event,
          data,
          last: isOver && index === all.length - 1,
        }))
        .slice(lastId ?? 0)
    },
    (now) => advanceTurns(store, workspaceId, now),
  )

/** For a message that was sent again after it had been answered. */
export function replayStream(store: Store, { replyId, status }: Turn) {
  // Needs a turn whose reply was stored; one that failed has none.
  const { content } = store.linked(agentMessages, replyId)
  // A turn still in the queue repeats its waiting message as the same error, so the panel goes on
  // waiting instead of taking it for the answer.
  const event =
    status === 'queued'
      ? { event: 'error', data: { code: 'AGENT_QUEUED', message: content, queued: true } }
      : { event: 'done', data: { content, replayed: true, billing: { charged: false } } }
  return stream(
    () => [{ ...event, id: 1, last: true }],
    () => {},
  )
}
