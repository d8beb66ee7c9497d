/*
 * Shows a spinner with the map's loading text as a status region, in which assistive technology
 * meets the text but not the spinner.
 */
import type { ComponentProps } from 'react'
import { Spinner, type SpinnerProps } from '@/kit/feedback/spinner'
import { cn } from '@/kit/foundation/cn'
import { MAP_COPY } from './map-copy'

/**
 * className is merged with the defaults, whereas the other props are spread last and can replace
 * the role.
 */
export function MapLoading({ size, className, ...props }: ComponentProps<'div'> & Pick<SpinnerProps, 'size'>) {
  return (
    <div
      role="status"
      className={cn('flex flex-col items-center justify-center gap-2 text-body-sm text-ink-2', className)}
      {...props}
    >
      <Spinner size={size} aria-hidden />
      {MAP_COPY.loading}
    </div>
  )
}
