/*
 * Draws a section card with an optional eyebrow, a heading, a description and actions, followed by
 * an icon circle. The `section` key goes both to `data-section` and to IconCircle, and the card's
 * tints are read from `--sec-*` variables.
 */
import type { ComponentProps, ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { IconCircle } from '@/kit/marks/icon-circle'
import type { SectionKey } from '@/kit/marks/section-key'

const NEXT_STEP_COPY = { eyebrow: 'قدم بعدی' }

/**
 * The native `title` gives way to one that takes any node, and `children` is left out because the
 * body is built from the named props.
 */
export interface NextStepCardProps extends Omit<ComponentProps<'section'>, 'title' | 'children'> {
  section: SectionKey
  icon?: ReactNode
  /** An empty text hides it. */
  eyebrow?: ReactNode
  title: ReactNode
  description?: ReactNode
  actions?: ReactNode
}

/**
 * The default eyebrow replaces only undefined; null or an empty text stays falsy and leaves the
 * line out.
 */
export function NextStepCard({
  section,
  icon,
  eyebrow = NEXT_STEP_COPY.eyebrow,
  title,
  description,
  actions,
  className,
  ...props
}: NextStepCardProps) {
  return (
    <section
      data-slot="next-step-card"
      data-section={section}
      className={cn('flex items-start gap-3 rounded-card bg-(--sec-soft) p-5', className)}
      {...props}
    >
      <div className="flex min-w-0 flex-1 flex-col gap-0.5">
        {eyebrow && <p className="font-bold text-(--sec-ink) text-caption">{eyebrow}</p>}
        <h2 className="text-balance text-headline text-ink">{title}</h2>
        {description && <div className="text-body-sm text-ink-2">{description}</div>}
        {actions && <div className="mt-2.5 flex flex-wrap items-center gap-2">{actions}</div>}
      </div>
      <IconCircle section={section}>{icon}</IconCircle>
    </section>
  )
}
