import { domAnimation, LazyMotion, type MotionProps, type Transition } from 'motion/react'
import type { ReactNode } from 'react'
import { useMediaQuery } from '@/kit/foundation/breakpoints'

export const SPRINGS = {
  badge: { type: 'spring', stiffness: 520, damping: 17, mass: 0.7 },
  overlay: { type: 'spring', stiffness: 420, damping: 30 },
  pill: { type: 'spring', stiffness: 560, damping: 20, mass: 0.6 },
} satisfies Record<string, Transition>

/** What stands in for every movement when the system asks for less of it. */
export const plainFade = (duration: number, delay = 0) =>
  ({
    initial: { opacity: 0 },
    animate: { opacity: 1 },
    exit: { opacity: 0 },
    transition: { duration, delay },
  }) satisfies MotionProps

export const useLessMotion = () => useMediaQuery('(prefers-reduced-motion: reduce)')

/**
 * Lets the `m` elements inside it move. Keep it close around them: each time it is drawn its context is a new one,
 * and React searches everything below for its readers.
 */
export function ConversationMotion({ children }: { children: ReactNode }) {
  return <LazyMotion features={domAnimation}>{children}</LazyMotion>
}
