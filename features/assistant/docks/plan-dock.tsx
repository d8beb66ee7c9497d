/*
 * Frames the card of a plan, lets the owner fold it while the plan runs, and hands the focus on
 * when the dock leaves. The mode from `planDockMode` decides the label and whether the fold button
 * exists; folding is local state. The outer animation depends on an `AnimatePresence` above, which
 * keeps the dock mounted while it leaves, and the focus logic needs that interval to notice the
 * exit.
 */
import { ChevronDown, ChevronUp } from 'lucide-react'
import { AnimatePresence, useIsPresent } from 'motion/react'
import { type FocusEvent, type ReactNode, useEffect, useEffectEvent, useRef, useState } from 'react'
import { cn } from '@/kit/foundation/cn'
import { planDockMode } from '../model/plan-rules'
import type { PlanView } from '../model/plan-view'
import { vorliExecutingStatusText } from '../model/status'
import { plainFade, useLessMotion } from '../thread/conversation-motion'
import { calmSpring, Fading, isFocusLost } from '../thread/swap'
import { VorliMark } from '../vorli-mark'
import { PLAN_DOCK_COPY } from './dock-copy'
import { DOCK_SURFACE } from './dock-frame'

const SPRING = calmSpring(0.35)
const BELOW = { opacity: 0, y: 12 }
const FOLDED = { opacity: 0, height: 0 }
const RISE = { initial: BELOW, animate: { opacity: 1, y: 0 }, exit: BELOW, transition: SPRING }
/**
 * The height is animated as well as the opacity, so the dock shrinks with its card.
 */
const UNFOLD = { initial: FOLDED, animate: { opacity: 1, height: 'auto' }, exit: FOLDED, transition: SPRING }

/** Handlers for the dock's root. Calls `onFocusLost` when the dock leaves and takes the focus with it. */
function useFocusHandOver(onFocusLost: () => void) {
  // Turns false when the exit begins, while the dock is still mounted and fading.
  const isPresent = useIsPresent()
  // A ref, since it is only read in handlers and effects and a change needs no new render.
  const hasFocus = useRef(false)

  // Calls back only if the focus was in the dock and is now nowhere; if the owner has already
  // moved elsewhere, it is left there. As an effect event it sees the newest `onFocusLost` without
  // making the effect run again.
  const handOver = useEffectEvent(() => hasFocus.current && isFocusLost() && onFocusLost())
  useEffect(() => {
    if (!isPresent) handOver()
  }, [isPresent])

  return {
    onFocus() {
      // React's focus events bubble, so this also hears the controls inside the card.
      hasFocus.current = true
    },
    onBlur({ target, relatedTarget }: FocusEvent) {
      // A move within the dock sets the flag again at once.
      if (relatedTarget) hasFocus.current = false
      // A control that is removed, or fades out, has not been left by the user.
      else {
        // Waits until the current event is over, because only then can one tell whether the
        // control was removed or made inert.
        setTimeout(() => {
          // The flag is cleared only if the control is still usable and the focus has truly gone.
          // Otherwise it stays set, so a later exit can still hand the focus over.
          if (target.isConnected && !target.closest('[inert]') && isFocusLost()) hasFocus.current = false
        })
      }
    },
  }
}

/**
 * One button element serves both states, so pressing it does not lose the focus. Folded, it is the
 * whole row with the title; unfolded, it is a small round button over the card's corner.
 */
function FoldToggle({ plan, isCollapsed, onToggle }: { plan: PlanView; isCollapsed: boolean; onToggle: () => void }) {
  const title = vorliExecutingStatusText(plan)
  // Skipped steps count as over: two succeeded, one skipped and one running give 3 of 4.
  const over = plan.steps.filter(({ status }) => status === 'succeeded' || status === 'skipped').length
  return (
    <button
      type="button"
      aria-expanded={!isCollapsed}
      aria-label={isCollapsed ? PLAN_DOCK_COPY.expand(title, over, plan.steps.length) : PLAN_DOCK_COPY.collapse}
      className={cn(
        'focus-inset flex items-center text-ink-2 hover:text-ink',
        isCollapsed
          ? 'min-h-11 w-full gap-3 rounded-card px-4 text-start'
          : 'absolute end-1.5 top-2 z-1 size-11 justify-center rounded-full',
      )}
      onClick={onToggle}
    >
      {isCollapsed ? (
        <>
          <VorliMark state="executing" size={16} className="shrink-0" />
          <span className="flex-1 truncate font-medium text-body-sm text-ink">{title}</span>
          <ChevronUp aria-hidden />
        </>
      ) : (
        <ChevronDown aria-hidden />
      )}
    </button>
  )
}

interface PlanDockProps {
  plan: PlanView
  card: ReactNode
  onFocusLost: () => void
  className?: string
}

/** Holds the card of the plan that waits or runs. Draw it inside `AnimatePresence`, keyed by the plan's id. */
export function PlanDock({ plan, card, onFocusLost, className }: PlanDockProps) {
  const lessMotion = useLessMotion()
  const focusHandlers = useFocusHandOver(onFocusLost)
  const phase = planDockMode(plan)
  const [isCollapsed, setIsCollapsed] = useState(false)
  // A pending plan has no fold button, so a card left folded could not be opened again. Setting
  // state during render makes React start over with the new value before it draws the children,
  // and the `isCollapsed` test keeps this from looping.
  if (isCollapsed && phase === 'pending') setIsCollapsed(false)

  return (
    <Fading {...(lessMotion ? plainFade(0.15) : RISE)} className={cn('flex min-h-0 flex-col', className)}>
      <section
        aria-label={PLAN_DOCK_COPY.region[phase]}
        data-phase={phase}
        className={cn(
          DOCK_SURFACE,
          'relative flex min-h-0 flex-col overflow-clip',
          phase === 'running' && '**:data-[slot=plan-heading]:pe-9',
        )}
        {...focusHandlers}
      >
        {phase === 'running' && (
          <FoldToggle plan={plan} isCollapsed={isCollapsed} onToggle={() => setIsCollapsed(!isCollapsed)} />
        )}
        <AnimatePresence initial={false}>
          {!isCollapsed && (
            <Fading
              {...(lessMotion ? plainFade(0.12) : UNFOLD)}
              className="max-h-[min(55dvh,30rem)] min-h-0 overflow-y-auto overscroll-contain"
            >
              {card}
            </Fading>
          )}
        </AnimatePresence>
      </section>
    </Fading>
  )
}
