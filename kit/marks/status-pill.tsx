/*
 * Draws a disc and its label as a filled pill. The tone picks the background and the text colour
 * together, and the disc follows the text. `labelHidden` is not accepted, since the label is shown
 * here.
 */
import { cn } from '@/kit/foundation/cn'
import { StatusDisc, type StatusDotProps } from './status-dot'
import { SOFT_TONE_CLASSES } from './status-tone'

export function StatusPill({ tone = 'neutral', label, className, ...props }: Omit<StatusDotProps, 'labelHidden'>) {
  return (
    <span
      data-slot="status-pill"
      className={cn(
        'inline-flex min-h-6.5 w-fit shrink-0 items-center gap-1.5 whitespace-nowrap rounded-full px-2.5 font-semibold text-caption large-text:max-w-full large-text:whitespace-normal',
        SOFT_TONE_CLASSES[tone],
        className,
      )}
      {...props}
    >
      <StatusDisc />
      {label}
    </span>
  )
}
