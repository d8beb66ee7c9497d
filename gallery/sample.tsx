/*
 * Frames gallery examples with a small heading over a wrapping row; a caller's classes go to that
 * row, not to the outer frame.
 */
import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'

/** One titled group of examples. */
export function Sample({ title, className, children }: { title: string; className?: string; children: ReactNode }) {
  return (
    <div className="flex flex-col gap-3">
      <h3 className="font-semibold text-caption text-ink-2">{title}</h3>
      <div className={cn('flex flex-wrap items-center gap-3', className)}>{children}</div>
    </div>
  )
}
