/*
 * Draws a turning icon that is announced as a loading status.
 */
import { LoaderCircle, type LucideProps } from 'lucide-react'
import { cn } from '@/kit/foundation/cn'

const SIZES = { sm: 'size-4', md: 'size-5', lg: 'size-6', xl: 'size-8' }

/**
 * Lucide's own `size` is dropped, since here it names a key of the class table.
 */
export interface SpinnerProps extends Omit<LucideProps, 'size'> {
  size?: keyof typeof SIZES
}

export function Spinner({ size = 'md', className, ...props }: SpinnerProps) {
  return (
    <LoaderCircle
      role="status"
      aria-label="Loading"
      className={cn('animate-spin stroke-2', SIZES[size], className)}
      {...props}
    />
  )
}
