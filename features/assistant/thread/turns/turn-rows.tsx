/*
 * Draws a thread as one row per turn, with a day separator in front of a turn where one is due.
 * Each assistant turn gets a view worked out from the thread's props, while the callbacks travel
 * apart from it, through functions that keep their identity between renders. A user turn gets null
 * for its view.
 */
import { Fragment } from 'react'
import type { ChatTurn } from '../../model/chat-turn'
import { useSteadyHandlers } from '../../use-steady-handlers'
import type { ChatThreadProps } from '../chat-thread-props'
import { MessageScrollerItem } from '../scroller/message-scroller'
import type { ReplyView, TurnActions } from './assistant-turn'
import { DaySeparator } from './thread-lines'
import { rowKeyOf, TurnRow } from './turn-row'
import { useDaySeparators } from './use-day-separators'

/** A value reaches only the replies that draw it, so that its change leaves the other rows alone. */
function replyViewOf(thread: ChatThreadProps, turn: ChatTurn, isLatest: boolean): ReplyView {
  const { actionsEnabled = false, onTapback, canReact, feedbackOf, choiceVisible } = thread
  // Both a tapback handler and a `canReact` that accepts the turn are needed. Without them the
  // feedback is null too, even if the turn carries some.
  const allowsReactions = Boolean(onTapback && canReact?.(turn))
  // Without a `choiceVisible` the filter drops every choice and leaves an empty list; a turn that
  // has no choices stays undefined.
  const choices = turn.choices?.filter((part) => choiceVisible?.(part, turn, isLatest))
  return {
    actionsEnabled,
    reactable: allowsReactions && turn.content !== '',
    feedback: allowsReactions ? ((feedbackOf ? feedbackOf(turn) : turn.feedback) ?? null) : null,
    canRetry: Boolean(turn.canRetry && thread.onRetry),
    toolLabel: turn.pending ? thread.toolLabel : null,
    renderPlan: actionsEnabled && turn.plans ? thread.renderPlan : undefined,
    dockedCta: isLatest ? thread.dockedCta : null,
    choices,
    choicesDisabled: Boolean(choices?.length && thread.isSending),
  }
}

export function TurnRows(thread: ChatThreadProps) {
  const { turns } = thread
  const actions = useSteadyHandlers<TurnActions>({
    tapback: (turn, emoji) => thread.onTapback?.(turn, emoji),
    choose: (text) => thread.onChoose?.(text),
    retry: () => thread.onRetry?.(),
  })
  const separators = useDaySeparators(turns.map(({ createdAt }) => createdAt))
  // Matched by identity below, so a reply stays the latest even when a user turn follows it.
  const latestReply = turns.findLast(({ role }) => role === 'assistant')

  return turns.map((turn, index) => {
    // Separators share the turns' order, so one index serves both. A separator also breaks a run:
    // the turn after it starts afresh, even if the same side spoke before.
    const separator = separators[index]
    return (
      <Fragment key={rowKeyOf(turn)}>
        {separator && (
          <MessageScrollerItem messageId={separator.id} className="not-first:pt-5">
            <DaySeparator label={separator.label} />
          </MessageScrollerItem>
        )}
        <TurnRow
          turn={turn}
          continuesRun={!separator && turns[index - 1]?.role === turn.role}
          endsRun={turns[index + 1]?.role !== turn.role}
          reply={turn.role === 'assistant' ? replyViewOf(thread, turn, turn === latestReply) : null}
          actions={actions}
        />
      </Fragment>
    )
  })
}
