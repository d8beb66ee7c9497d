// What is offered around an answer: tapbacks, the question after a plan, follow-ups, and the wait for a queued reply.
import type { AgentFeedback } from './agent-feedback'
import type { AgentFollowUp, AgentMessage, AgentSessionDetail } from './agent-records'
import type { ChatTurn } from './chat-turn'
import { settledReply } from './open-part'
import type { PlanView } from './plan-view'

export const PENDING_REPLY_LABEL = 'منتظر جواب'

const PENDING_REPLY_REFRESH_MS = 30_000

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

export const pendingReplyRefreshInterval = (detail: AgentSessionDetail | null | undefined) =>
  detail?.messages.some(({ role, queued }) => role === 'assistant' && queued) ? PENDING_REPLY_REFRESH_MS : 0

export const endsWithUnansweredUserMessage = (messages: readonly AgentMessage[]) => messages.at(-1)?.role === 'user'
