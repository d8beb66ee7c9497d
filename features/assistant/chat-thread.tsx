/*
 * Draws the turns in a scrolling viewport with a row of suggestion chips beneath it. The same
 * props go to threadChips, which works out the chips, and to TurnRows, which draws the turns;
 * whether the row of chips shows is decided here. While the conversation loads, placeholders stand
 * for all of this, and a conversation without turns gets a greeting.
 */
import { Skeleton } from '@/kit/feedback/skeleton'
import type { ChatThreadProps } from './thread/chat-thread-props'
import { FollowUpChips } from './thread/follow-up-chips'
import { MessageScrollerItem } from './thread/scroller/message-scroller'
import { threadChips } from './thread/thread-chips'
import { THREAD_COPY } from './thread/thread-copy'
import { ThreadViewport } from './thread/thread-viewport'
import { Greeting } from './thread/turns/greeting'
import { TurnRows } from './thread/turns/turn-rows'

/** One conversation, pinned to its newest message. It owns no data, and fills the flex column that it stands in. */
export function ChatThread(props: ChatThreadProps) {
  const { turns, isLoading, actionsEnabled = false, offline = false, isSending = false, footer } = props
  const { chipsLoading = false, composerHasText, dockOpen } = props

  if (isLoading) {
    return (
      <div role="status" aria-label={THREAD_COPY.loading} className="flex min-h-0 flex-1 flex-col gap-3 p-4">
        <Skeleton className="h-10 w-2/5 self-end rounded-card" />
        <Skeleton className="h-24 rounded-card" />
      </div>
    )
  }

  const isEmpty = turns.length === 0
  const chips = threadChips(props)
  // Only an empty thread shows chips as loading; once there are turns, chipsLoading has no effect.
  const areChipsLoading = isEmpty && chipsLoading
  // Typed text or an open dock hides the row even when there are chips. With neither chips nor
  // loading the row is left out, not drawn empty.
  const showsChips = !composerHasText && !dockOpen && (areChipsLoading || chips.length > 0)
  return (
    <div data-slot="chat-thread" className="flex min-h-0 min-w-0 flex-1 flex-col">
      <ThreadViewport
        // Keeps the room of the chips, so that the messages stand still when those come and go.
        contentClassName={showsChips || dockOpen ? undefined : 'pb-15'}
        userTurns={turns.filter(({ role }) => role === 'user').length}
      >
        {isEmpty && (
          <MessageScrollerItem messageId="empty">
            <Greeting actionsEnabled={actionsEnabled} offline={offline} />
          </MessageScrollerItem>
        )}
        <TurnRows {...props} />
        {footer && (
          <MessageScrollerItem messageId="footer" className="pt-3">
            {footer}
          </MessageScrollerItem>
        )}
      </ThreadViewport>
      {showsChips && <FollowUpChips chips={chips} loading={areChipsLoading} disabled={isSending} />}
    </div>
  )
}
