/*
 * Draws one message of a thread as a list item. Messages from two of the author values become
 * centred notes without a bubble or images; the others get a side, a bubble and their attachments.
 * The attachments fetch their own pictures, which is why the workspace and ticket ids are passed
 * through.
 */
import { formatMessageTime } from '@/features/assistant/model/message-time'
import { cn } from '@/kit/foundation/cn'
import { ticketAuthorLabel } from '../support-copy'
import type { SupportTicketMessage } from '../support-ticket'
import { TicketAttachmentImage } from './ticket-attachment-image'

/**
 * Keyed by the author values that get a bubble. Alignment and corners use logical directions, so
 * they mirror with the direction of the page.
 */
const SIDES = {
  owner: {
    column: 'items-end',
    author: 'text-ink-2',
    bubble: 'rounded-se-sm bg-ink text-on-ink',
    images: 'justify-end',
  },
  team: { column: 'items-start', author: 'text-ink', bubble: 'rounded-ss-sm bg-surface shadow-card', images: '' },
}

interface TicketMessageItemProps {
  message: SupportTicketMessage
  workspaceId: string
  ticketId: string
  /** The viewer filed the request. */
  isMine: boolean
}

export function TicketMessageItem({ message, workspaceId, ticketId, isMine }: TicketMessageItemProps) {
  const { author, body, attachments } = message
  const name = ticketAuthorLabel(message, isMine)
  const time = formatMessageTime(message.createdAt)

  // Must come before the SIDES lookup, which has no entry for these two authors. A note leaves out
  // its name or time when that text is empty.
  if (author === 'system' || author === 'vorli') {
    return (
      <li className="px-4 text-center font-normal text-caption text-ink-2">
        {name && <p className="font-medium">{name}</p>}
        <p className="wrap-anywhere whitespace-pre-wrap">{body}</p>
        {time && <p className="text-ink-3">{time}</p>}
      </li>
    )
  }

  // A body of nothing but white space draws no bubble, so a message made of pictures alone shows
  // just its pictures between the name and the time.
  const side = SIDES[author]
  return (
    <li className={cn('flex flex-col gap-1', side.column)}>
      <p className={cn('px-1 text-caption', side.author)}>{name}</p>
      {body.trim() && (
        // Not `dir="auto"`: a text that begins in Latin letters would take the bubble's corner to the other side.
        <p
          className={cn(
            'wrap-anywhere max-w-[85%] whitespace-pre-wrap rounded-card px-4 py-2.5 text-body [unicode-bidi:plaintext]',
            side.bubble,
          )}
        >
          {body}
        </p>
      )}
      {attachments.length > 0 && (
        <div className={cn('mt-1 flex flex-wrap items-start gap-2', side.images)}>
          {attachments.map((attachment) => (
            <TicketAttachmentImage
              key={attachment.id}
              workspaceId={workspaceId}
              ticketId={ticketId}
              attachment={attachment}
            />
          ))}
        </div>
      )}
      {time && <p className="px-1 font-normal text-caption text-ink-3">{time}</p>}
    </li>
  )
}
