import { AnimatePresence, type HTMLMotionProps, m, type Transition, useIsPresent } from 'motion/react'
import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { ConversationMotion, useLessMotion } from './conversation-motion'

export const calmSpring = (duration: number): Transition => ({ type: 'spring', bounce: 0, duration })

const SHORT_FADE: Transition = { duration: 0.12 }

/** Where content comes from, or goes to, while it is transparent. */
export interface Away {
  x?: number
  y?: number
  scale?: number
}

/** What is on its way out takes no tap and is not read out: its handlers are those of a state that is gone. */
export function Fading(props: HTMLMotionProps<'div'>) {
  const isLeaving = !useIsPresent()
  return <m.div inert={isLeaving} aria-hidden={isLeaving || undefined} {...props} />
}

/** Also true of a control that is fading out: the browser takes its focus away a moment later. */
export function isFocusLost() {
  const focused = document.activeElement
  return !focused || focused === document.body || focused.closest('[inert]') !== null
}

interface SwapProps {
  /** A new key exchanges the content. */
  swapKey: string | number
  from: Away
  to?: Away
  seconds: number
  className?: string
  children: ReactNode
}

const FADE_VARIANTS = {
  shown: { opacity: 1, x: 0, y: 0, scale: 1 },
  // The leaving content is not drawn again, so it learns its way out through `custom`.
  gone: (to: Away) => ({ opacity: 0, ...to }),
}

/** The new content takes its place at once, while the old one fades above it. */
export function Swap({ swapKey, from, to = {}, seconds, className, children }: SwapProps) {
  const lessMotion = useLessMotion()
  return (
    <ConversationMotion>
      <div className={cn('relative', className)}>
        <AnimatePresence mode="popLayout" initial={false} custom={lessMotion ? {} : to}>
          <Fading
            key={swapKey}
            variants={FADE_VARIANTS}
            initial={{ opacity: 0, ...(!lessMotion && from) }}
            animate="shown"
            exit="gone"
            transition={lessMotion ? SHORT_FADE : calmSpring(seconds)}
          >
            {children}
          </Fading>
        </AnimatePresence>
      </div>
    </ConversationMotion>
  )
}
