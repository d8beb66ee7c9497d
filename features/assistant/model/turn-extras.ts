// What is offered around an answer: tapbacks, the question after a plan, follow-ups, and the wait for a queued reply.

import type { ChatTurn } from './chat-turn'
import type { AgentFeedback } from './feedback'
import { agentInstant } from './message-time'
import { settledReply } from './open-part'
import type { PlanView } from './plan-view'
import type { AgentFollowUp, AgentMessage, AgentSessionDetail } from './records'

export const PENDING_REPLY_LABEL = 'منتظر جواب'

const PENDING_REPLY_REFRESH_MS = 30_000
const AWAITED_REPLY_REFRESH_MS = 3000
/** A question without an answer counts as being answered for so long. */
const ANSWER_PATIENCE_MS = 90_000

/** Ids that the panel made up itself, and the server would not know. */
const UNSTORED_ID = /^(?:live-|message-\d+$)/

const asksTheOwner = ({ questions, locationRequests, deviceSetups, photoRequests }: ChatTurn) =>
  [questions, locationRequests, deviceSetups, photoRequests].some((parts) => parts?.length)

const isPlainReply = (turn: ChatTurn) => settledReply([turn]) !== null && !asksTheOwner(turn)

export const canReactTo = (turn: ChatTurn) =>
  isPlainReply(turn) &&
  turn.content.trim() !== '' &&
  !UNSTORED_ID.test(turn.id) &&
  !turn.choices?.length &&
  !turn.setupCheck

interface PlanCheckFacts {
  canReact: boolean
  feedback: AgentFeedback | null | undefined
  plans: readonly (PlanView | null | undefined)[]
}

/** Whether to ask if the change was done right. */
export const showsPlanCheck = ({ canReact, feedback, plans }: PlanCheckFacts) =>
  canReact &&
  !feedback &&
  plans.some((plan) => plan && !plan.autoApproved && ['succeeded', 'partially_failed'].includes(plan.status))

interface FollowUpFacts {
  turn: ChatTurn
  isLast: boolean
  isSending: boolean
  dockOpen: boolean
}

export const visibleFollowUps = ({ turn, isLast, isSending, dockOpen }: FollowUpFacts): AgentFollowUp[] =>
  isLast && !isSending && !dockOpen && isPlainReply(turn) ? (turn.followUps ?? []) : []

export const endsWithUnansweredUserMessage = (messages: readonly AgentMessage[]) => messages.at(-1)?.role === 'user'

/** When the last question was asked, while the server may still be writing its answer; else null. */
export function awaitedSince({ messages, fetchedAt }: Pick<AgentSessionDetail, 'messages' | 'fetchedAt'>) {
  const askedAt = endsWithUnansweredUserMessage(messages) && agentInstant(messages.at(-1)?.createdAt)
  return askedAt && Math.abs(fetchedAt - askedAt) < ANSWER_PATIENCE_MS ? askedAt : null
}

export function pendingReplyRefreshInterval(detail: AgentSessionDetail | null | undefined) {
  if (detail?.messages.some(({ role, queued }) => role === 'assistant' && queued)) return PENDING_REPLY_REFRESH_MS
  return detail && awaitedSince(detail) ? AWAITED_REPLY_REFRESH_MS : 0
}
