/*
 * Shows the logo, two lines of text and a spinner, whose entrances start one after another, inside
 * a status region that screen readers announce politely. It holds no timer and no navigation, so
 * whoever renders it decides how long it stays.
 */
import { domAnimation, LazyMotion, type MotionProps, m } from 'motion/react'
import { Logo } from '@/kit/brand/logo'
import { Spinner } from '@/kit/feedback/spinner'
import { useMediaQuery } from '@/kit/foundation/breakpoints'
import { ONBOARDING_COPY } from '../onboarding-copy'

/**
 * The texts start at 0.25 s, while the mark's spring still runs, and the spinner at 0.6 s, just as
 * the texts' 0.35 s end.
 */
const ENTRANCES = {
  mark: {
    initial: { opacity: 0, scale: 0.9 },
    animate: { opacity: 1, scale: 1 },
    transition: { type: 'spring', bounce: 0.2, duration: 0.55 },
  },
  texts: {
    initial: { opacity: 0, y: 6 },
    animate: { opacity: 1, y: 0 },
    transition: { delay: 0.25, duration: 0.35, ease: [0.23, 1, 0.32, 1] },
  },
  spinner: { initial: { opacity: 0 }, animate: { opacity: 1 }, transition: { delay: 0.6, duration: 0.3 } },
} satisfies Record<string, MotionProps>

/** The few seconds between an assistant that is not there and the panel. */
export function OnboardingHandoff() {
  // When reduced motion is asked for, the spreads below add no props, so the blocks appear at once
  // in their final look.
  const entrances = useMediaQuery('(prefers-reduced-motion: reduce)') ? undefined : ENTRANCES
  return (
    <LazyMotion features={domAnimation}>
      <div role="status" aria-live="polite" className="m-auto flex flex-col items-center gap-6 px-6 pb-16 text-center">
        <m.div {...entrances?.mark}>
          <Logo type="logomark" aria-hidden className="size-20" />
        </m.div>
        <m.div {...entrances?.texts} className="flex flex-col gap-1">
          <h2 className="text-title-1">{ONBOARDING_COPY.handoffTitle}</h2>
          <p className="text-body text-ink-2">{ONBOARDING_COPY.handoffHint}</p>
        </m.div>
        <m.div {...entrances?.spinner} aria-hidden>
          <Spinner />
        </m.div>
      </div>
    </LazyMotion>
  )
}
