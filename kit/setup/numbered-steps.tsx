/*
 * Turns its children into a numbered list, with drawn Persian digits in place of the browser's
 * markers.
 */
import { Children, type ComponentProps } from 'react'
import { toPersianDigits } from '@/core/digits'
import { cn } from '@/kit/foundation/cn'

/** Instructions to follow in order; each child is one step. */
export function NumberedSteps({ children, className, ...props }: ComponentProps<'ol'>) {
  // `Children.map` counts a fragment as one step, and an empty child such as `false` still takes a
  // number.
  return (
    <ol data-slot="numbered-steps" className={cn('flex flex-col gap-3 text-body', className)} {...props}>
      {Children.map(children, (step, index) => (
        <li className="flex gap-3">
          <span
            aria-hidden
            className="grid size-6.5 shrink-0 place-items-center rounded-full bg-identity-soft font-bold text-caption text-identity-ink"
          >
            {toPersianDigits(index + 1)}
          </span>
          <p>{step}</p>
        </li>
      ))}
    </ol>
  )
}
