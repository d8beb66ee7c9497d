import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import {
  MessageScroller,
  MessageScrollerContent,
  MessageScrollerRoot,
  MessageScrollerViewport,
} from './scroller/message-scroller'
import { MessageScrollerButton } from './scroller/message-scroller-button'
import { THREAD_COPY } from './thread-copy'
import { usePinnedScroll } from './use-pinned-scroll'

interface ThreadViewportProps {
  userTurns: number
  contentClassName?: string
  children: ReactNode
}

export function ThreadViewport({ userTurns, contentClassName, children }: ThreadViewportProps) {
  const { viewportProps, contentRef, pin, catchUp } = usePinnedScroll(userTurns)
  return (
    // Or the jump button would blink at each new line of an answer.
    <MessageScroller onBeforeMeasure={catchUp}>
      <MessageScrollerRoot className="h-auto flex-1">
        <MessageScrollerViewport
          aria-label={THREAD_COPY.messages}
          className="not-focus-visible:mask-b-from-[calc(100%-0.75rem)]"
          {...viewportProps}
        >
          {/* Clipped, or a row that rises from below would count as more to scroll to. */}
          <MessageScrollerContent ref={contentRef} className={cn('gap-0 overflow-y-clip p-4', contentClassName)}>
            {children}
          </MessageScrollerContent>
        </MessageScrollerViewport>
        {/* The end may have moved on by the time a smooth scroll arrives, so the press itself pins. */}
        <MessageScrollerButton onClick={pin} />
      </MessageScrollerRoot>
    </MessageScroller>
  )
}
