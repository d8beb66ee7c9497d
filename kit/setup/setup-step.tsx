/*
 * Lays out one page of a guided setup, with progress on top, then the heading, the content and an
 * optional footer. The content area takes the spare height, which pushes the footer to the bottom
 * of a short page. On a long page the footer sticks to the lower edge, clear of the device's safe
 * area.
 */
import type { ComponentProps, ReactNode } from 'react'
import { measureBottomBar } from '@/kit/chrome/bottom-bars'
import { cn } from '@/kit/foundation/cn'
import { StepProgress } from './step-progress'

interface SetupStepProps extends Omit<ComponentProps<'section'>, 'title'> {
  step: number
  total: number
  title: ReactNode
  description?: ReactNode
  /**
   * Its wrapper, and with it the `measureBottomBar` ref, exists only while a footer is given.
   */
  footer?: ReactNode
}

/** One whole page of a guided setup. */
export function SetupStep({ step, total, title, description, footer, className, children, ...props }: SetupStepProps) {
  return (
    <section data-slot="setup-step" className={cn('flex min-h-full flex-col gap-6', className)} {...props}>
      <StepProgress step={step} total={total} />
      <div className="flex flex-col gap-2">
        <h1 className="text-ink text-title-1">{title}</h1>
        {description && <p className="text-body text-ink-2">{description}</p>}
      </div>
      <div className="flex-1">{children}</div>
      {footer && (
        <div
          ref={measureBottomBar}
          className="sticky bottom-0 flex flex-col gap-2 bg-canvas pt-3 pb-[max(1rem,env(safe-area-inset-bottom))]"
        >
          {footer}
        </div>
      )}
    </section>
  )
}
