/*
 * Keeps the owner's reactions to answers in a reducer on top of what the server has already stored
 * on each turn. A tapback or a plan check becomes a verdict in judge, which sends it at once and
 * then, for reactions that need a reason, opens the dialog. The dialog's answer goes through
 * sendFeedback again as a second, fuller verdict on the same message. The hook returns two
 * bundles, one for the thread and one for the dialog, which share the pending request.
 */
import { useReducer, useRef, useState } from 'react'
import { tellFailure } from '@/core/api/tell-failure'
import type { ChatTurn } from '../model/chat-turn'
import {
  type AgentFeedback,
  type FeedbackReason,
  feedbackFor,
  feedbackOf,
  feedbackReducer,
  needsReason,
  nextTapback,
  type TapbackEmoji,
} from '../model/feedback'
import { canReactTo, showsPlanCheck } from '../model/turn-extras'
import type { PlanActions } from '../plans/use-plan-actions'
import type { FeedbackRequest } from '../thread/feedback-reason-dialog'
import { agentApi } from '../vorli-api'
import { SHELL_COPY } from './shell-copy'

interface ReplyFeedbackInput {
  workspaceId: string | null
  /** Null where no reactions are offered. */
  sessionId: string | null
  turns: readonly ChatTurn[]
  resolvePlan: PlanActions['resolve']
}

/** The owner's verdicts on answers: shown at once, and taken back when the server refuses one. */
export function useReplyFeedback({ workspaceId, sessionId, turns, resolvePlan }: ReplyFeedbackInput) {
  const [verdicts, dispatch] = useReducer(feedbackReducer, {})
  const [request, setRequest] = useState<FeedbackRequest | null>(null)
  // A ref, because the number must go up at once, even for two writes made within one render.
  const lastSeq = useRef(0)

  const shownFeedback = (turn: ChatTurn) => feedbackOf(verdicts, turn.id, turn.feedback)
  const canReact = (turn: ChatTurn) => sessionId !== null && canReactTo(turn)

  // The previous verdict travels with the optimistic event, since the failed event carries only
  // the message and the number of the write.
  async function sendFeedback(messageId: string, value: AgentFeedback | null, previous: AgentFeedback | null) {
    if (!workspaceId || !sessionId) return
    // The same id and number go into all three events of a write, so an answer that comes late can
    // be matched to the write it belongs to.
    const write = { messageId, seq: ++lastSeq.current }
    dispatch({ ...write, type: 'optimistic', value, previous })
    try {
      dispatch({
        ...write,
        type: 'confirmed',
        value: await agentApi.setFeedback(workspaceId, sessionId, messageId, value),
      })
    } catch (error) {
      dispatch({ ...write, type: 'failed' })
      tellFailure(error, SHELL_COPY.feedbackFailed)
    }
  }

  function judge(turn: ChatTurn, verdict: AgentFeedback | null) {
    // Sent before any reason is asked for, so closing the dialog without an answer still leaves
    // the bare reaction in place.
    void sendFeedback(turn.id, verdict, shownFeedback(turn))
    if (!verdict || !needsReason(verdict.reaction)) return
    const { reaction, reason } = verdict
    setRequest({ messageId: turn.id, reaction, reason, note: null })
  }

  function submitReason(messageId: string, reason: FeedbackReason | null, note: string | null) {
    setRequest(null)
    // Looked up anew, because the first verdict has been given since the dialog opened: a refused
    // reason falls back to that reaction, not to the state before it.
    const shown = feedbackOf(verdicts, messageId, turns.find(({ id }) => id === messageId)?.feedback)
    // Still the request of this render; clearing the state above does not change it here.
    if (request) void sendFeedback(messageId, feedbackFor(request.reaction, reason, note), shown)
  }

  return {
    thread: {
      canReact,
      feedbackOf: shownFeedback,
      onTapback: (turn: ChatTurn, emoji: TapbackEmoji) =>
        judge(turn, feedbackFor(nextTapback(shownFeedback(turn)?.reaction, emoji))),
      planCheckVisible: (turn: ChatTurn) =>
        showsPlanCheck({
          canReact: canReact(turn),
          feedback: shownFeedback(turn),
          plans: turn.plans?.map(resolvePlan) ?? [],
        }),
      // A "no" brings its reason along: it is sent as 👎 with not_done.
      onPlanCheck: (turn: ChatTurn, isRight: boolean) =>
        judge(turn, isRight ? feedbackFor('👍') : feedbackFor('👎', 'not_done')),
    },
    dialog: { request, onSubmit: submitReason, onClose: () => setRequest(null) },
  }
}
