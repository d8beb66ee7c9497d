/*
 * Shows a reaction as a small disc with two trailing dots, and animates it in and out. The outer
 * component decides whether there is a badge and keeps it mounted until its exit has played; the
 * inner one draws it for the chosen corner. People who want less motion get a plain fade.
 */
import { AnimatePresence, m } from 'motion/react'
import { cn } from '@/kit/foundation/cn'
import { ConversationMotion, plainFade, SPRINGS, useLessMotion } from '../conversation-motion'
import type { MessageAlign } from './message'

// The dots trail into the bubble's padding, clear of its text.
const CORNERS = {
  start: {
    disc: '-start-3.5 ltr:origin-bottom-right rtl:origin-bottom-left',
    dots: ['end-1', 'end-1.5'],
  },
  end: {
    disc: '-end-3.5 ltr:origin-bottom-left rtl:origin-bottom-right',
    dots: ['start-1', 'start-1.5'],
  },
}

/**
 * Shared by the disc and both dots. The disc comes last in the markup, so it covers the dots where
 * they overlap.
 */
const DISC = 'absolute rounded-full bg-surface shadow-card ring-1 ring-line'

interface ReactionBadgeProps {
  /** An empty label hides the badge from assistive technology. */
  reaction: { emoji: string; labelFa: string } | null
  /**
   * The bubble's corner, by reading direction; the badge grows from its own lower inner edge.
   */
  corner: MessageAlign
  /** In seconds. */
  delay?: number
}

/** The emoji over the top corner of a bubble. */
export function ReactionBadge({ reaction, ...props }: ReactionBadgeProps) {
  // Keyed by the emoji, so changing 👍 to 👎 plays the exit of one and the entrance of the other,
  // while a new label alone animates nothing.
  return <AnimatePresence>{reaction && <Disc key={reaction.emoji} {...reaction} {...props} />}</AnimatePresence>
}

function Disc({
  emoji,
  labelFa,
  corner,
  delay = 0,
}: NonNullable<ReactionBadgeProps['reaction']> & Omit<ReactionBadgeProps, 'reaction'>) {
  // The delay holds back the entrance only: leaving takes 0.15 s at once. The plain fade does not
  // use the delay.
  const pop = {
    initial: { opacity: 0, scale: 0.4 },
    animate: { opacity: 1, scale: 1, transition: { ...SPRINGS.badge, delay } },
    exit: { opacity: 0, scale: 0.6, transition: { duration: 0.15 } },
  }
  const { disc, dots } = CORNERS[corner]
  return (
    <ConversationMotion>
      <m.span
        data-slot="reaction-badge"
        role="img"
        aria-label={labelFa || undefined}
        aria-hidden={!labelFa || undefined}
        className={cn('pointer-events-none absolute -top-3.5 z-1 size-7 select-none', disc)}
        {...(useLessMotion() ? plainFade(0.15) : pop)}
      >
        <span className={cn(DISC, '-bottom-0.5 size-2', dots[0])} />
        <span className={cn(DISC, '-bottom-2 size-1', dots[1])} />
        <span className={cn(DISC, 'inset-0 grid place-items-center text-sm leading-none')}>{emoji}</span>
      </m.span>
    </ConversationMotion>
  )
}
