import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/** The sheet that a part of an answer lies on. Its border holds it on the side panel's white too. */
export function PartCard({ className, ...props }: ComponentProps<'section'>) {
  return (
    <section
      data-slot="part-card"
      className={cn(
        'flex w-full max-w-sm flex-col gap-3 overflow-hidden rounded-card border bg-surface p-4',
        className,
      )}
      {...props}
    />
  )
}
