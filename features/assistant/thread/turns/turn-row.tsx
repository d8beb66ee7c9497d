import { type MotionProps, m } from 'motion/react'
import { memo, type ReactNode } from 'react'
import { sameJson } from '@/core/same-json'
import { formatMessageTime } from '../../agent-time'
import type { ChatTurn } from '../../chat-turn'
import { Message, MessageContent } from '../bubbles/message'
import { plainFade, SPRINGS, useLessMotion } from '../conversation-motion'
import { MessageScrollerItem } from '../scroller/message-scroller'
import { AssistantTurn, type ReplyView, type TurnActions } from './assistant-turn'
import { UserTurn } from './user-turn'

export const rowKeyOf = ({ clientKey, id }: ChatTurn) => clientKey ?? id

const RISE: MotionProps = {
  initial: { opacity: 0, y: 45, scale: 0.96 },
  animate: { opacity: 1, y: 0, scale: 1 },
  transition: SPRINGS.ownMessage,
}

function Entrance({ rises, children }: { rises: boolean; children: ReactNode }) {
  const lessMotion = useLessMotion()
  return (
    <m.div
      className="ltr:origin-bottom-left rtl:origin-bottom-right"
      {...(rises && !lessMotion ? RISE : plainFade(0.15))}
    >
      {children}
    </m.div>
  )
}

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
  const message = (
    // Busy, so that a screen reader waits for the whole answer instead of reading each new word.
    <Message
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
  )
  return (
    <MessageScrollerItem messageId={key} className={continuesRun ? 'pt-0.5' : 'not-first:pt-3'}>
      {isLive ? <Entrance rises={!reply}>{message}</Entrance> : message}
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
