/*
 * Arranges the Empty parts into a ready-made placeholder with a visual, a title, a description and
 * an action. Only the title is always drawn; the other parts leave no wrapper behind when absent.
 */
import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { Empty, EmptyContent, EmptyDescription, EmptyHeader, EmptyMedia, EmptyTitle } from './empty'

/**
 * Empty sets a dashed style but no border width, so only outline, which adds one, shows a frame.
 */
const VARIANTS = {
  default: 'border-transparent',
  outline: 'border bg-sunken/30',
  muted: 'border-transparent bg-sunken/30',
}

/**
 * The full size fills the viewport height less 9rem; className is merged after both maps and can
 * override them.
 */
const SIZES = { default: '', compact: 'p-8', full: 'min-h-[calc(100dvh-9rem)]' }

export interface AppEmptyStateProps {
  variant?: keyof typeof VARIANTS
  size?: keyof typeof SIZES
  /**
   * Ignored when media is given.
   */
  icon?: LucideIcon
  /** Shown in place of the icon. */
  media?: ReactNode
  title: ReactNode
  description?: ReactNode
  action?: ReactNode
  className?: string
}

export function AppEmptyState({
  variant = 'default',
  size = 'default',
  icon: Icon,
  media,
  title,
  description,
  action,
  className,
}: AppEmptyStateProps) {
  return (
    <Empty className={cn(VARIANTS[variant], SIZES[size], className)}>
      <EmptyHeader>
        {media && <EmptyMedia>{media}</EmptyMedia>}
        {!media && Icon && (
          <EmptyMedia variant="icon">
            <Icon className="stroke-2" />
          </EmptyMedia>
        )}
        <EmptyTitle>{title}</EmptyTitle>
        {description && <EmptyDescription>{description}</EmptyDescription>}
      </EmptyHeader>
      {action && <EmptyContent>{action}</EmptyContent>}
    </Empty>
  )
}
