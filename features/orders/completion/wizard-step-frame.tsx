import { type ReactNode, useEffect, useRef } from 'react'
import { Spinner } from '@/kit/feedback/spinner'
import { FlowFooter } from '@/shell/base/flow-page'
import { WIZARD_COPY, WIZARD_STEP_LABELS } from './completion-copy'
import type { CompletionWizard } from './use-order-completion-wizard'

export function WizardStepHeading({ wizard, hint }: { wizard: CompletionWizard; hint: string }) {
  const heading = useRef<HTMLHeadingElement>(null)
  // A step replaces the whole page, and with it whatever had the focus.
  useEffect(() => {
    window.scrollTo(0, 0)
    heading.current?.focus({ preventScroll: true })
  }, [])

  return (
    <div>
      <p className="text-caption text-ink-2">{WIZARD_COPY.step(wizard.currentStep, wizard.steps.length)}</p>
      <h2 ref={heading} tabIndex={-1} className="text-title-1 outline-none">
        {WIZARD_STEP_LABELS[wizard.currentStepKey]}
      </h2>
      <p className="text-body-sm text-ink-2">{hint}</p>
    </div>
  )
}

export function WizardWaiting({ text }: { text: string }) {
  return (
    <p role="status" className="flex items-center justify-center gap-2 py-12 text-body-sm text-ink-2">
      <Spinner aria-hidden />
      {text}
    </p>
  )
}

/** The way back, then the way on, which takes the rest of the row. Large letters have no room for both in one. */
export function WizardFooter({ children }: { children: ReactNode }) {
  return (
    <FlowFooter>
      <div className="flex gap-2 large-text:flex-col-reverse *:last:flex-1">{children}</div>
    </FlowFooter>
  )
}
