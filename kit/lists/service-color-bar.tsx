/*
 * Draws a thin decorative bar as tall as its row; without a colour, the line colour from its
 * classes shows.
 */
import { cn } from '@/kit/foundation/cn'

export function ServiceColorBar({ color, className }: { color?: string | null; className?: string }) {
  return (
    <span
      data-slot="service-color-bar"
      aria-hidden
      className={cn('w-[3px] shrink-0 self-stretch rounded-full bg-line-strong', className)}
      style={color ? { backgroundColor: color } : undefined}
    />
  )
}
