/*
 * Stacks a picture, a name, some details and a row of actions in a centred column. The name's
 * heading is drawn in any case; the other parts drop their wrapper when absent, so that the
 * column's gap leaves no hole.
 */
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { DetailActions } from './detail-action'

export interface ProfileHeaderProps extends Omit<ComponentProps<'div'>, 'children'> {
  media?: ReactNode
  /**
   * With `dir="auto"` the name takes its direction from its own letters, so a Latin name reads
   * correctly on a right-to-left page.
   */
  name: ReactNode
  meta?: ReactNode
  actions?: ReactNode
}

export function ProfileHeader({ media, name, meta, actions, className, ...props }: ProfileHeaderProps) {
  return (
    <div
      data-slot="profile-header"
      className={cn('flex flex-col items-center gap-2 pt-2 text-center', className)}
      {...props}
    >
      {media && <div className="flex min-h-16 min-w-16 items-center justify-center">{media}</div>}
      <h2 dir="auto" className="max-w-full text-ink text-name">
        {name}
      </h2>
      {meta && <div className="flex flex-wrap items-center justify-center gap-2 text-body-sm text-ink-2">{meta}</div>}
      {actions && <DetailActions className="pt-3">{actions}</DetailActions>}
    </div>
  )
}
