import { memo } from 'react'
import { sameJson } from '@/core/same-json'
import type { ChatTurn } from '../../model/chat-turn'
import { formatMessageTime } from '../../model/message-time'
import { Message, MessageContent } from '../bubbles/message'
import { MessageScrollerItem } from '../scroller/message-scroller'
import { AssistantTurn, type ReplyView, type TurnActions } from './assistant-turn'
import { UserTurn } from './user-turn'
import './turn-entrance.css'

export const rowKeyOf = ({ clientKey, id }: ChatTurn) => clientKey ?? id

interface TurnRowProps {
  turn: ChatTurn
  /** The turn before it has the same role. */
  continuesRun: boolean
  endsRun: boolean
  /** Null for the owner's own turns. */
  reply: ReplyView | null
  actions: TurnActions
}

function Row({ turn, continuesRun, endsRun, reply, actions }: TurnRowProps) {
  const key = rowKeyOf(turn)
  const isLive = key.startsWith('live-')
  return (
    <MessageScrollerItem messageId={key} className={continuesRun ? 'pt-0.5' : 'not-first:pt-3'}>
      {/* Busy, so that a screen reader waits for the whole answer instead of reading each new word. */}
      <Message
        data-entrance={isLive ? turn.role : undefined}
        align={reply ? 'end' : 'start'}
        title={formatMessageTime(turn.createdAt) || undefined}
        aria-busy={turn.pending}
      >
        <MessageContent>
          {reply ? (
            <AssistantTurn turn={turn} endsRun={endsRun} view={reply} actions={actions} />
          ) : (
            <UserTurn turn={turn} endsRun={endsRun} isLive={isLive} />
          )}
        </MessageContent>
      </Message>
    </MessageScrollerItem>
  )
}

/** By hand: Zustand's `shallow` builds two maps a call, and took most of each redraw of 200 rows. */
function isSameReply(one: ReplyView | null, other: ReplyView | null) {
  if (!one || !other) return one === other
  const fields = Object.keys(one) as (keyof ReplyView)[]
  return fields.every((field) =>
    field === 'choices' ? sameJson(one[field], other[field]) : one[field] === other[field],
  )
}

/** The thread is drawn for every few letters of an answer; only that answer's row follows it (see `npm run bench`). */
export const TurnRow = memo(
  Row,
  (before, after) =>
    before.continuesRun === after.continuesRun &&
    before.endsRun === after.endsRun &&
    before.actions === after.actions &&
    isSameReply(before.reply, after.reply) &&
    // By value: when a turn ends, the whole conversation is read again.
    sameJson(before.turn, after.turn),
)
