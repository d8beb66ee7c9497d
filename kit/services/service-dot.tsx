/*
 * Draws a small round colour mark, hidden from screen readers, with a neutral colour for a null or
 * empty one.
 */
import { cn } from '@/kit/foundation/cn'

export function ServiceDot({ color, className }: { color?: string | null; className?: string }) {
  return (
    <span
      data-slot="service-dot"
      aria-hidden
      className={cn('inline-block size-2 shrink-0 rounded-full', className)}
      style={{ backgroundColor: color || 'var(--color-line-strong)' }}
    />
  )
}
