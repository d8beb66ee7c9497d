/*
 * Draws what a user sent as up to three pieces: an image, a location and a text bubble. The
 * reaction badge sits inside the bubble, so a turn without text shows no reaction. In a live turn
 * the badge waits 0.3 before it appears.
 */
import { cn } from '@/kit/foundation/cn'
import type { ChatTurn } from '../../model/chat-turn'
import { Bubble, BubbleContent } from '../bubbles/bubble'
import { ReactionBadge } from '../bubbles/reaction-badge'
import { SentImageFigure, SentLocationFigure } from './sent-figures'

export function UserTurn({ turn, endsRun, isLive }: { turn: ChatTurn; endsRun: boolean; isLive: boolean }) {
  const { image, location, content, reaction = null } = turn
  return (
    <>
      {image && <SentImageFigure image={image} />}
      {location && <SentLocationFigure location={location} />}
      {content && (
        <Bubble tail={endsRun} className={cn(reaction && 'mt-3.5')}>
          <BubbleContent dir="auto" className="whitespace-pre-wrap">
            {content}
          </BubbleContent>
          <ReactionBadge reaction={reaction} corner="end" delay={isLive ? 0.3 : 0} />
        </Bubble>
      )}
    </>
  )
}
