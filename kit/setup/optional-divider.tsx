import { cn } from '@/kit/foundation/cn'
import { SETUP_COPY } from './setup-copy'

/** Marks where the optional part of a form begins. */
export function OptionalDivider({ label = SETUP_COPY.optional, className }: { label?: string; className?: string }) {
  return (
    // biome-ignore lint/a11y/useSemanticElements: an hr cannot hold the label
    <div
      data-slot="optional-divider"
      role="separator"
      aria-label={label}
      className={cn('flex items-center gap-3', className)}
    >
      <span aria-hidden className="h-px flex-1 bg-line" />
      <span aria-hidden className="text-caption text-ink-3">
        {label}
      </span>
      <span aria-hidden className="h-px flex-1 bg-line" />
    </div>
  )
}
