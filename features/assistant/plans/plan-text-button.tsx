import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

export const TEXT_LINK =
  'icons-4 touch-target inline-flex min-h-8 items-center gap-1 rounded-sm text-start text-caption text-ink-2 underline underline-offset-4 hover:text-ink disabled:opacity-45 aria-disabled:opacity-45'

/** A quiet way on, beside the main button of a card or a dock. */
export function PlanTextButton({ className, ...props }: ComponentProps<'button'>) {
  return <button type="button" className={cn(TEXT_LINK, className)} {...props} />
}
