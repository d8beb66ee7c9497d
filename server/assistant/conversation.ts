// The three ways in which a turn begins: a message, the end of a plan, and the start of the onboarding.

import type { MessagePart } from '@/features/assistant/model/message-parts'
import { introLines } from '@/features/onboarding/intro-lines'
import { initialIntroState } from '@/features/onboarding/intro-state'
import { hasKickoffReply } from '@/features/onboarding/kickoff'
import { refuse } from '../platform/answers'
import type { WorkspaceContext } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { type AgentPlan, agentMessages, agentPlans, agentSessions, agentTurns } from '../records/assistant'
import { workspaces } from '../records/workspaces'
import { creditsOf, isCharged } from './allowance'
import { cancelWaitingPlans } from './plans'
import type { Asking } from './reply'
import { requireActions } from './switches'
import { admitTurn, replayStream, startTurn, turnStream } from './turns'
import { openingOf, replyAfter, replyTo } from './understand'
import { kickoffReply } from './wishes/setup'

const TITLE_LENGTH = 60

const CONVERSATION_COPY = {
  exhausted: 'درخواست‌های این ماه تمام شد.',
  imageTitle: 'عکس',
  setupTitle: 'راه‌اندازی مجموعه',
  kickoffDone: 'گفت‌وگوی راه‌اندازی قبلاً شروع شده است.',
  nothingToAdd: 'دربارهٔ این پیشنهاد حرف تازه‌ای نمانده است.',
}

const ANSWERABLE = ['questions', 'location_request', 'device_setup', 'photo_request']

/** Whatever the owner sends next is the answer to what was asked, also when it passes the question by. */
function markAnswered(store: Store, sessionId: string) {
  const asked = store.list(agentMessages, { sessionId, role: 'assistant' }).at(-1)
  if (!asked?.parts.some(({ type }) => ANSWERABLE.includes(type))) return
  const parts = asked.parts.map((part) =>
    ANSWERABLE.includes(part.type) ? { ...part, answered: true as const } : part,
  )
  store.put(agentMessages, { ...asked, parts })
}

export function answerMessage(asking: Asking, key: string | undefined, parts: MessagePart[]) {
  const { store, now, session, text, location } = asking
  const { id: sessionId, workspaceId } = session
  const earlier = key ? store.list(agentTurns, { sessionId, key }).at(-1) : undefined
  if (earlier?.status === 'answered' || earlier?.status === 'queued') return replayStream(store, earlier)
  admitTurn(asking, sessionId)

  const reply = replyTo(asking)
  const opening = openingOf(asking, reply)
  const credits = creditsOf(store, workspaceId, now)
  if (credits.total === 0 && isCharged(opening.reply.reason, credits))
    refuse(402, 'AGENT_CREDITS_EXHAUSTED', CONVERSATION_COPY.exhausted)

  markAnswered(store, sessionId)
  const { reaction } = reply
  const question = { workspaceId, sessionId, content: text, parts, reaction, metadata: location && { location } }
  const questionId = earlier?.questionId ?? store.put(agentMessages, { ...question, role: 'user' }).id
  const title = session.title ?? (text.replace(/\s+/g, ' ').slice(0, TITLE_LENGTH) || CONVERSATION_COPY.imageTitle)
  store.put(agentSessions, { ...session, title })

  const first = reaction && [{ event: 'reaction', data: { messageId: questionId, ...reaction } }]
  return turnStream(store, startTurn(asking, session, { ...opening, first, key, questionId }))
}

/** Once for a plan, however many tabs saw it end. One that failed halfway may be spoken of again when it is finished. */
export function continueAfter(asking: Asking, plan: Stored<AgentPlan>) {
  const { store, session } = asking
  const hasRun = plan.status === 'succeeded' || plan.status === 'partially_failed'
  if (!hasRun || plan.isContinued || plan.sessionId !== session.id)
    refuse(409, 'AGENT_NOTHING_TO_CONTINUE', CONVERSATION_COPY.nothingToAdd)
  admitTurn(asking, session.id)
  store.put(agentPlans, { ...plan, isContinued: plan.status === 'succeeded' })
  return turnStream(store, startTurn(asking, session, openingOf(asking, replyAfter(asking, plan))))
}

/** The conversation opens with the lines that the panel played before the business existed. */
function openOnboarding({ store, workspace, member, account }: WorkspaceContext) {
  const workspaceId = workspace.id
  const own = { workspaceId, memberId: member.id, title: CONVERSATION_COPY.setupTitle, topic: null }
  const session = store.put(agentSessions, { ...own, kind: 'onboarding' })
  for (const { role, text } of introLines(initialIntroState({ ...workspace, workspaceId }), account.firstName)) {
    store.put(agentMessages, { workspaceId, sessionId: session.id, role, content: text, parts: [] })
  }
  return session
}

/** A kickoff that left no reply is begun again in the same conversation. */
export function kickOff(context: WorkspaceContext) {
  const { store, workspace, member } = context
  requireActions(store, workspace.id)
  const [begun] = store.list(agentSessions, { memberId: member.id, kind: 'onboarding' })
  if (begun && hasKickoffReply(store.list(agentMessages, { sessionId: begun.id })))
    refuse(409, 'AGENT_KICKOFF_DONE', CONVERSATION_COPY.kickoffDone, { sessionId: begun.id })

  const session = begun ?? openOnboarding(context)
  const sessionId = session.id
  // A page that was reloaded during the kickoff hears it again from its start.
  const [running] = store.list(agentTurns, { sessionId, status: 'running' })
  if (running) return turnStream(store, running)

  admitTurn(context, sessionId)
  const started = store.put(workspaces, { ...workspace, onboarding: { mode: 'chat', sessionId } })
  const asking = { ...context, workspace: started, session, text: '' }
  const first = [{ event: 'session', data: { sessionId } }]
  return turnStream(store, startTurn(asking, session, { ...openingOf(asking, kickoffReply(asking)), first }))
}

/** Its plans stay, as the record of what the assistant did. */
export function deleteConversation(store: Store, sessionId: string) {
  cancelWaitingPlans(store, sessionId)
  for (const { id } of store.list(agentTurns, { sessionId })) store.remove(agentTurns, id)
  for (const { id } of store.list(agentMessages, { sessionId })) store.remove(agentMessages, id)
  store.remove(agentSessions, sessionId)
}
