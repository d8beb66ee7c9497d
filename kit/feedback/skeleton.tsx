/*
 * Draws a pulsing placeholder whose size comes from the caller's classes; reduced motion stills
 * it.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

export function Skeleton({ className, ...props }: ComponentProps<'div'>) {
  return (
    <div data-slot="skeleton" className={cn('rounded-lg bg-sunken motion-safe:animate-pulse', className)} {...props} />
  )
}
