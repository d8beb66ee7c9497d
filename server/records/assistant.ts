import type { AgentFeedback } from '@/features/assistant/model/feedback'
import type { MessageLocation } from '@/features/assistant/model/location-request'
import type { MessagePart } from '@/features/assistant/model/message-parts'
import type { PlanStep, PlanView } from '@/features/assistant/model/plan-view'
import type { AgentCitation, AgentFollowUp, AgentHandoff, AgentReaction } from '@/features/assistant/model/records'
import type { TurnBilling } from '@/features/assistant/model/turn-facts'
import type { WorkspaceNeed } from '../platform/roles'
import { defineKind } from '../platform/store'

/** A conversation and its plans belong to the member who had it: answers quote sales and customers. */
interface Personal {
  workspaceId: string
  memberId: string
}

export interface AgentSession extends Personal {
  title: string | null
  kind: 'chat' | 'onboarding'
  /** What the last reply asked about, so that a bare "۱۰ تا ۲۰" can be read as its answer. */
  topic: string | null
}

export const agentSessions = defineKind<AgentSession>('agentSession', {
  missing: ['AGENT_SESSION_NOT_FOUND', 'این گفت‌وگو پیدا نشد.'],
})

export interface AgentMessage {
  workspaceId: string
  sessionId: string
  role: 'user' | 'assistant'
  content: string
  /** A plan part is stored without its plan, which goes on changing. */
  parts: MessagePart[]
  citations?: AgentCitation[]
  reaction?: AgentReaction
  feedback?: AgentFeedback | null
  suggestions?: AgentFollowUp[]
  handoff?: AgentHandoff
  metadata?: { location?: MessageLocation; queued?: true }
}

export const agentMessages = defineKind<AgentMessage>('agentMessage', {
  missing: ['AGENT_MESSAGE_NOT_FOUND', 'این پیام پیدا نشد.'],
})

export interface StepRequest {
  op: string
  args: object
  groupFa?: string
}

/** What a reply asks for: the steps, and the words around them. */
export interface PlanDraft
  extends Pick<PlanView, 'goalFa' | 'titleFa' | 'doneFa' | 'primaryActionWithoutOwnFa' | 'receiptLinks'>,
    Partial<Pick<PlanView, 'primaryActionFa' | 'assumptions' | 'warnings' | 'autoApproved'>> {
  steps: StepRequest[]
  /** Said when all of it has run. */
  afterwards?: string
  /** Offered under the plan once it has run, in place of a further reply. */
  nextChoices?: string[]
  /** The conversation goes on with the next step of the setup. */
  isSetup?: boolean
}

export interface AgentPlanStep extends PlanStep {
  args: object
  /** What the step found when it was proposed. A plan whose ground has moved since is stale. */
  basis: string
  /** What running it left for its undo. */
  trace?: unknown
}

export interface ProposedPlan extends Pick<PlanView, 'hash' | 'warnings' | 'effect'> {
  draft: PlanDraft
  steps: AgentPlanStep[]
  need: WorkspaceNeed
}

export interface AgentPlan extends Personal, ProposedPlan, Pick<PlanView, 'version' | 'kind' | 'status' | 'error'> {
  sessionId: string
  expiresAt: number
  approvedAt: number | null
  finishedAt: number | null
  /** While it runs: when its current step ends. */
  nextAt: number | null
  /** The step that is to fail at its first try. */
  doomedStepId: string | null
  isContinued: boolean
}

export const agentPlans = defineKind<AgentPlan>('agentPlan', {
  missing: ['AGENT_PLAN_NOT_FOUND', 'این پیشنهاد پیدا نشد.'],
})

/** An answer that is worked out and not yet told. */
export interface PreparedReply
  extends Pick<AgentMessage, 'content' | 'parts' | 'citations' | 'suggestions' | 'handoff'> {
  plan?: ProposedPlan
  topic: string | null
  reason: NonNullable<TurnBilling['reason']>
}

export interface TurnEvent {
  at: number
  event: string
  data: object
}

/** One answer on its way. It is worked out at once; the clock only decides how much of it has been told. */
export interface AgentTurn extends Personal {
  sessionId: string
  key: string | null
  questionId: string | null
  replyId: string
  status: 'running' | 'queued' | 'answered' | 'failed'
  events: TurnEvent[]
  /** When it ends, or when a queued one is answered. */
  dueAt: number
  ending: 'answer' | 'error' | 'queue' | 'model_down'
  reply: PreparedReply
}

export const agentTurns = defineKind<AgentTurn>('agentTurn')

export interface KnowledgeDocument {
  workspaceId: string
  title: string
  body: string
  status: 'pending' | 'ready' | 'failed'
}

export const knowledgeDocuments = defineKind<KnowledgeDocument>('knowledgeDocument', {
  missing: ['KNOWLEDGE_DOCUMENT_NOT_FOUND', 'این متن پیدا نشد.'],
})
