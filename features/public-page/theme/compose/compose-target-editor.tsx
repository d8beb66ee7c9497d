/*
 * Frames the choices of one target with a heading, a line for the hint or status, step buttons and
 * a way to close. The parent owns the target: a step asks for a neighbour through onTargetChange,
 * and the new target returns as a prop that changes the heading and choices together. As a panel
 * it opens with a focused back button; as a tray it ends with a done button.
 */
import { ArrowRight, ChevronLeft, ChevronRight } from 'lucide-react'
import { type ReactNode, useEffect, useRef } from 'react'
import { PRESSED_IN_A_ROW } from '@/core/second-press'
import { themeFontVariables } from '@/features/page-look/theme-font-variables'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import { COMPOSE_COPY } from '../theme-copy'
import { ComposeTargetChoices } from './compose-target-choices'
import { COMPOSE_EDIT_TARGETS, type ComposeTarget, composeTargetText } from './compose-targets'
import type { ComposeProps } from './use-compose-summary'

interface ComposeTargetEditorProps extends ComposeProps {
  target: ComposeTarget
  onTargetChange: (target: ComposeTarget) => void
  onClose: () => void
  /** A panel stands in place of a wide screen's controls; a tray lies under a phone's preview. */
  variant: 'panel' | 'tray'
  /** Shown in place of the hint, where the status bar is out of sight. */
  status?: string
}

export function ComposeTargetEditor({
  target,
  onTargetChange,
  onClose,
  variant,
  status,
  ...compose
}: ComposeTargetEditorProps) {
  const sectionRef = useRef<HTMLElement>(null)
  const inTray = variant === 'tray'
  const { label, hint } = composeTargetText(target)

  // The tray's chips run off the side, so the pressed one is brought to the middle once the new
  // target's chips are in the DOM. Picks are left out of the dependencies, so pressing a chip does
  // not move the row. Nothing happens when no chip is pressed.
  useEffect(() => {
    if (!inTray) return
    sectionRef.current?.querySelector('[data-pressed]')?.scrollIntoView({ block: 'nearest', inline: 'center' })
  }, [inTray, target])

  // Called as a plain function: a component defined in here would be a new type on each render,
  // and its button would be remounted and lose focus. Previous points right and next points left,
  // to suit right-to-left reading.
  function stepButton(delta: number, word: string, icon: ReactNode) {
    // Past either end the lookup gives undefined: 'preset' is at 0, so a step of -1 reads index
    // -1. The button is then disabled and its label is the bare word.
    const to = COMPOSE_EDIT_TARGETS[COMPOSE_EDIT_TARGETS.indexOf(target) + delta]
    return (
      <Button
        {...PRESSED_IN_A_ROW}
        variant="ghost"
        size="icon"
        aria-label={to ? `${word}: ${composeTargetText(to).label}` : word}
        disabled={!to}
        onClick={() => to && onTargetChange(to)}
      >
        {icon}
      </Button>
    )
  }

  return (
    <section
      ref={sectionRef}
      aria-label={label}
      className={cn('flex flex-col', inTray ? 'min-h-40 gap-2 py-3' : 'gap-4', themeFontVariables)}
    >
      <div className={cn('flex items-center', inTray && 'px-4')}>
        {!inTray && (
          <Button
            autoFocus
            variant="neutral"
            size="icon"
            className="me-3"
            aria-label={COMPOSE_COPY.back}
            title={COMPOSE_COPY.backTip}
            onClick={onClose}
          >
            <ArrowRight />
          </Button>
        )}
        <div className="min-w-0 flex-1">
          <h2 className="text-headline">{label}</h2>
          <p aria-live="polite" className="truncate text-ink-2 text-micro">
            {status ?? hint}
          </p>
        </div>
        {stepButton(-1, COMPOSE_COPY.previous, <ChevronRight />)}
        {stepButton(1, COMPOSE_COPY.next, <ChevronLeft />)}
        {inTray && (
          <Button variant="neutral" className="ms-1 px-4" onClick={onClose}>
            {COMPOSE_COPY.done}
          </Button>
        )}
      </div>
      <ComposeTargetChoices {...compose} target={target} inTray={inTray} />
    </section>
  )
}
