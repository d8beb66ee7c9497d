// What every phase of a plan's card is drawn from.
import { CircleAlert } from 'lucide-react'
import type { ReactNode } from 'react'
import { Button, type ButtonProps } from '@/kit/actions/button'
import { bringIntoView } from '@/kit/foundation/bring-into-view'
import { cn } from '@/kit/foundation/cn'
import type { PlanView } from '../model/plan-view'
import type { CardAction } from './use-card-action'

export interface PhaseProps {
  plan: PlanView
  headingId: string
  action: CardAction
}

interface CardHeadingProps {
  id: string
  mark?: ReactNode
  className?: string
  children: ReactNode
}

export function CardHeading({ id, mark, className, children }: CardHeadingProps) {
  return (
    <div data-slot="plan-heading" className="flex min-w-0 items-start gap-3">
      {mark && <span className="mt-px grid size-6 shrink-0 place-items-center">{mark}</span>}
      <h2 id={id} tabIndex={-1} className={cn('min-w-0 flex-1 font-semibold text-body outline-none', className)}>
        {children}
      </h2>
    </div>
  )
}

export function ActionError({ action }: { action: CardAction }) {
  return (
    action.error && (
      // In the dock the card scrolls, and its buttons stand outside: a line about them may lie below the fold.
      <p ref={bringIntoView} role="alert" className="scroll-my-3 flex gap-1.5 text-body-sm text-danger">
        <CircleAlert aria-hidden className="mt-1 size-4" />
        {action.error}
      </p>
    )
  )
}

/** Its label comes from the server and may be long, so it wraps. */
export function CardButton({ className, ...props }: ButtonProps) {
  return (
    <Button
      type="button"
      className={cn(
        'icons-4 wrap-anywhere h-auto min-h-11 shrink whitespace-normal px-4 py-1 text-sm aria-disabled:opacity-45 md:min-h-10',
        className,
      )}
      {...props}
    />
  )
}
