/*
 * Draws a card around a title, with optional parts that leave no wrapper behind when they are not
 * given. It keeps no dismissed state: the close button only calls onDismiss, and the owner must
 * then stop rendering the card.
 */
import { X } from 'lucide-react'
import type { ComponentProps, ReactNode } from 'react'
import { Button } from '@/kit/actions/button'
import { cn } from '@/kit/foundation/cn'

const INSIGHT_COPY = { dismiss: 'بستن' }

/**
 * The native title attribute takes only a string, so it is left out to let title be any node.
 */
interface InsightCardProps extends Omit<ComponentProps<'div'>, 'title'> {
  eyebrow?: ReactNode
  title: ReactNode
  description?: ReactNode
  action?: ReactNode
  /**
   * Its presence both draws the close button and reserves end padding, so the heading does not run
   * beneath it.
   */
  onDismiss?: () => void
  dismissLabel?: string
}

export function InsightCard({
  eyebrow,
  title,
  description,
  action,
  onDismiss,
  dismissLabel = INSIGHT_COPY.dismiss,
  className,
  ...props
}: InsightCardProps) {
  return (
    <div
      data-slot="insight-card"
      className={cn('relative flex flex-col gap-1 rounded-xl bg-surface p-4 shadow-card', className)}
      {...props}
    >
      <div className={cn('flex flex-col gap-1', onDismiss && 'pe-8')}>
        {eyebrow && <p className="font-semibold text-brand-ink text-caption">{eyebrow}</p>}
        <p className="text-balance text-headline text-ink">{title}</p>
      </div>
      {description && <div className="text-body-sm text-ink-2">{description}</div>}
      {action && <div className="mt-2 flex flex-wrap items-center gap-2">{action}</div>}
      {onDismiss && (
        <Button
          type="button"
          variant="ghost"
          size="icon-sm"
          aria-label={dismissLabel}
          onClick={() => onDismiss()}
          className="absolute end-2 top-2 text-ink-3 hover:bg-line"
        >
          <X aria-hidden />
        </Button>
      )}
    </div>
  )
}
