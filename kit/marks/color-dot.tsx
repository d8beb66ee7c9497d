/*
 * Draws a small round dot in a colour given at run time.
 */
import { cn } from '@/kit/foundation/cn'

export function ColorDot({ color, className }: { color: string; className?: string }) {
  return (
    <span className={cn('inline-block size-3 shrink-0 rounded-full', className)} style={{ backgroundColor: color }} />
  )
}
