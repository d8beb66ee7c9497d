/*
 * Draws one answer of the assistant with its reaction badge, and opens the overlay for picking a
 * reaction. A long press on the content or a click on the side button takes a snapshot of the
 * bubble's place, and that snapshot opens the overlay. A pick closes the overlay and goes up
 * through onPick. The verdict itself is not kept here: it comes back down as feedback.
 */
import { useRef, useState } from 'react'
import { cn } from '@/kit/foundation/cn'
import type { ChatTurn } from '../../model/chat-turn'
import { type AgentFeedback, type TapbackEmoji, tapbackLabel } from '../../model/feedback'
import { LazyAssistantMarkdown } from '../markdown/lazy-assistant-markdown'
import { REACTION_COPY } from '../thread-copy'
import { Bubble, BubbleContent } from './bubble'
import { ReactionBadge } from './reaction-badge'
import { ReactionButton } from './reaction-button'
import { anchorSnapshot, type OverlayAnchor } from './tapback-layout'
import { TapbackOverlay } from './tapback-overlay'
import { TypingDots } from './typing-dots'
import { useLongPress } from './use-long-press'

interface AssistantBubbleProps {
  turn: ChatTurn
  tail: boolean
  /**
   * Shows the dots in place of the turn's content.
   */
  typing?: boolean
  /**
   * Turns on the long press and the side button, and on touch screens stops text selection, which
   * would compete with the press.
   */
  reactable: boolean
  feedback: AgentFeedback | null
  onPick: (emoji: TapbackEmoji) => void
}

export function AssistantBubble({ turn, tail, typing = false, reactable, feedback, onPick }: AssistantBubbleProps) {
  const bubble = useRef<HTMLDivElement>(null)
  // Position and open state in one: null means closed. While it is set the side button stays
  // visible, even when the mouse has left the bubble.
  const [anchor, setAnchor] = useState<OverlayAnchor | null>(null)
  // True for a mouse only, as a finger or a pen also fires pointerenter.
  const [isHovered, setHovered] = useState(false)

  // The side button passes itself along as the element for the focus to return to; without an
  // argument there is none.
  const open = (returnFocus: HTMLElement | null = null) => setAnchor(anchorSnapshot(bubble.current, returnFocus))
  // Called in any case, as hooks must be; its handlers are attached only where the bubble can be
  // reacted to.
  const longPress = useLongPress(open)
  const reaction = feedback && {
    emoji: feedback.reaction,
    labelFa: REACTION_COPY.yours(tapbackLabel(feedback.reaction)),
  }

  return (
    <>
      <Bubble
        ref={bubble}
        variant="muted"
        align="end"
        tail={tail}
        onPointerEnter={({ pointerType }) => setHovered(pointerType === 'mouse')}
        onPointerLeave={() => setHovered(false)}
        className={cn(
          feedback && 'mt-3.5',
          reactable && '[-webkit-touch-callout:none] [@media(hover:none)]:select-none',
        )}
      >
        <BubbleContent className="overflow-clip" {...(reactable && longPress)}>
          {typing ? <TypingDots /> : <LazyAssistantMarkdown content={turn.content} streaming={turn.pending} />}
        </BubbleContent>
        <ReactionBadge reaction={reaction} corner="start" />
        {reactable && <ReactionButton visible={isHovered || anchor !== null} onOpen={open} />}
      </Bubble>
      {/* Beside the bubble, not in it: React would hand the overlay's events up to the bubble's handlers. */}
      <TapbackOverlay
        anchor={anchor}
        content={turn.content}
        current={feedback?.reaction ?? null}
        onPick={(emoji) => {
          setAnchor(null)
          onPick(emoji)
        }}
        onClose={() => setAnchor(null)}
      />
    </>
  )
}
