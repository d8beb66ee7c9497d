/*
 * Draws the top bar of the onboarding: the assistant's mark and name, the progress steps and one
 * optional action button. The steps are a single list whose classes change its look with the
 * screen width, and the summary line for narrow screens is worked out from the same array. Nothing
 * here holds state; the done and current flags arrive ready made.
 */
import { Check } from 'lucide-react'
import { VORLI_NAME } from '@/features/assistant/vorli-copy'
import { VorliMark } from '@/features/assistant/vorli-mark'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'
import type { OnboardingProgressStep } from '../onboarding-progress'
import { ONBOARDING_VIEW_COPY } from './onboarding-view-copy'

interface OnboardingStepsHeaderProps {
  steps: OnboardingProgressStep[]
  /**
   * Without an action the button's wrapper stays in the row. It is hidden below the md width, and
   * from there up it grows like the brand block on the other side, which keeps the steps centred.
   */
  action?: { labelFa: string; onClick: () => void; pending?: boolean }
}

export function OnboardingStepsHeader({ steps, action }: OnboardingStepsHeaderProps) {
  return (
    <header className="flex min-h-16 shrink-0 flex-wrap items-center gap-x-4 gap-y-2 border-line border-b px-4 py-2">
      <div className="flex items-center gap-2 md:flex-1">
        <VorliMark size={26} />
        <span className="font-bold text-headline max-md:sr-only">{VORLI_NAME}</span>
      </div>
      <OnboardingSteps steps={steps} />
      <div className="flex justify-end empty:max-md:hidden md:flex-1">
        {action && (
          <Button type="button" variant="neutral" size="sm" busy={action.pending} onClick={action.onClick}>
            {action.labelFa}
          </Button>
        )}
      </div>
    </header>
  )
}

/** Bars with one line under them on a phone, labelled circles where there is room. */
function OnboardingSteps({ steps }: { steps: OnboardingProgressStep[] }) {
  // The first step flagged as current names the summary line; when none is, the line says that all
  // is ready, without looking at doneCount.
  const current = steps.find((step) => step.current)
  // Counts finished steps, not the position of the current one: with 2 of 4 done and the third
  // current, the line says 2 of 4.
  const doneCount = steps.filter(({ done }) => done).length
  // The summary is hidden from screen readers because the list already tells them each step's
  // state, through aria-current and the visually hidden words after the label. A step that is both
  // done and current gets the words for done, which are tested first.
  return (
    <div className="flex min-w-0 flex-col gap-1 max-md:grow max-md:basis-24 max-sm:pt-2">
      <ol aria-label={ONBOARDING_VIEW_COPY.steps} className="flex gap-1 sm:justify-center sm:gap-5">
        {steps.map(({ key, labelFa, done, current: isCurrent }) => (
          <li
            key={key}
            aria-current={isCurrent ? 'step' : undefined}
            className="flex items-center gap-1.5 max-sm:flex-1"
          >
            <span
              aria-hidden
              className={cn(
                'grid h-1 w-full place-items-center rounded-full transition-colors sm:size-4',
                done && 'bg-ink text-on-ink',
                isCurrent && 'max-sm:bg-ink/35 sm:border-[3px] sm:border-ink',
                !done && !isCurrent && 'max-sm:bg-sunken sm:border sm:border-line-strong',
              )}
            >
              {done && <Check strokeWidth={3} className="size-2.5 max-sm:hidden" />}
            </span>
            <span
              className={cn('whitespace-nowrap text-caption max-sm:sr-only', isCurrent ? 'font-bold' : 'text-ink-2')}
            >
              {labelFa}
              <span className="sr-only">
                {(done && ONBOARDING_VIEW_COPY.stepDone) || (isCurrent && ONBOARDING_VIEW_COPY.stepCurrent)}
              </span>
            </span>
          </li>
        ))}
      </ol>
      <p aria-hidden className="text-ink-2 text-micro sm:hidden">
        {current
          ? ONBOARDING_VIEW_COPY.progress(current.labelFa, doneCount, steps.length)
          : ONBOARDING_VIEW_COPY.allReady}
      </p>
    </div>
  )
}
