import type { ReactNode } from 'react'
import type { ChatTurn, TurnPlanEntry } from '../model/chat-turn'
import type { AgentChip } from '../model/chips'
import type { AgentFeedback, TapbackEmoji } from '../model/feedback'
import type { ChoicesPart } from '../model/message-parts'
import type { DockedCta } from './turns/assistant-turn'

export interface ChatThreadProps {
  /** Oldest first. While an answer streams, keep the others the same objects: that is the quick comparison. */
  turns: readonly ChatTurn[]
  isLoading: boolean
  isSending?: boolean
  /** The assistant may change data: plans are drawn, and the greeting says so. */
  actionsEnabled?: boolean
  offline?: boolean
  /** What the pending turn says it is doing while no tool is open. */
  toolLabel?: string | null
  footer?: ReactNode

  /** Offered before the first message when there are no `chips`. */
  suggestions: readonly string[]
  onSuggest: (text: string) => void
  chips?: readonly AgentChip[]
  onChip?: (chip: AgentChip) => void
  chipsLoading?: boolean
  composerHasText?: boolean
  dockOpen?: boolean
  dockedCta?: DockedCta | null

  /** Every row with a plan is drawn again when this is another function. */
  renderPlan?: (entry: TurnPlanEntry, turn: ChatTurn) => ReactNode
  choiceVisible?: (choices: ChoicesPart, turn: ChatTurn, isLatestAssistantTurn: boolean) => boolean
  onChoose?: (text: string) => void
  onRetry?: () => void

  canReact?: (turn: ChatTurn) => boolean
  feedbackOf?: (turn: ChatTurn) => AgentFeedback | null
  onTapback?: (turn: ChatTurn, emoji: TapbackEmoji) => void
  planCheckVisible?: (turn: ChatTurn) => boolean
  onPlanCheck?: (turn: ChatTurn, ok: boolean) => void
  onFollowUp?: (text: string) => void
  /** Gets the owner's last message. */
  onHandoff?: (text: string) => void
  /** Support is also offered under a failed reply. */
  errorHandoff?: boolean
}
