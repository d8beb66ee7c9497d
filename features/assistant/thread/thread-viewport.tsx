import type { ReactNode } from 'react'
import {
  MessageScroller,
  MessageScrollerContent,
  MessageScrollerRoot,
  MessageScrollerViewport,
} from './scroller/message-scroller'
import { MessageScrollerButton } from './scroller/message-scroller-button'
import { THREAD_COPY } from './thread-copy'
import { usePinnedScroll } from './use-pinned-scroll'

export function ThreadViewport({ userTurns, children }: { userTurns: number; children: ReactNode }) {
  const { viewportProps, contentRef, pin } = usePinnedScroll(userTurns)
  return (
    <MessageScroller>
      <MessageScrollerRoot className="h-auto flex-1">
        <MessageScrollerViewport
          aria-label={THREAD_COPY.messages}
          className="not-focus-visible:mask-y-from-[calc(100%-0.75rem)]"
          {...viewportProps}
        >
          {/* Clipped, or a row that rises from below would count as more to scroll to. */}
          <MessageScrollerContent ref={contentRef} className="gap-0 overflow-y-clip p-4">
            {children}
          </MessageScrollerContent>
        </MessageScrollerViewport>
        {/* The end may have moved on by the time a smooth scroll arrives, so the press itself pins. */}
        <MessageScrollerButton onClick={pin} />
      </MessageScrollerRoot>
    </MessageScroller>
  )
}
