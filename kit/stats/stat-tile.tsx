import { cva, type VariantProps } from 'class-variance-authority'
import { type ComponentProps, cloneElement, isValidElement, type ReactNode } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'
import { IconCircle } from '@/kit/marks/icon-circle'
import type { SectionKey } from '@/kit/marks/section-key'
import { StatInfoButton } from './stat-info-button'

const statValueVariants = cva('nums-tabular font-extrabold text-title-2', {
  variants: { tone: { default: 'text-ink', brand: 'text-brand-ink', success: 'text-success', danger: 'text-danger' } },
  defaultVariants: { tone: 'default' },
})

interface StatTileProps extends ComponentProps<'div'>, VariantProps<typeof statValueVariants>, AsChildProps {
  label: ReactNode
  value: ReactNode
  note?: ReactNode
  /** What the figure covers, such as its period. */
  scope?: ReactNode
  /** An explanation, opened from a button beside the label. */
  info?: ReactNode
  /** Shown in place of the value and the note. */
  emptyHint?: ReactNode
  icon?: ReactNode
  section?: SectionKey
}

export function StatTile({
  label,
  value,
  note,
  scope,
  info,
  emptyHint,
  tone,
  icon,
  section,
  asChild,
  className,
  children,
  ...props
}: StatTileProps) {
  const content = (
    <>
      {icon && section && (
        <IconCircle size="sm" section={section} className="mb-1.5">
          {icon}
        </IconCircle>
      )}
      <span className={cn('flex items-center gap-1', asChild && !!info && 'pe-9')}>
        <span className="truncate font-normal text-caption text-ink-2 large-text:whitespace-normal">{label}</span>
        {info && !asChild && <StatInfoButton label={label} info={info} className="relative -my-2.75 -ms-2.5 -me-2.5" />}
      </span>
      {scope && <span className="truncate text-ink-3 text-micro">{scope}</span>}
      {emptyHint ? (
        <span className="mt-1 text-body-sm text-ink-2">{emptyHint}</span>
      ) : (
        <>
          <span className={statValueVariants({ tone })}>{value}</span>
          {note && <span className="text-ink-3 text-micro">{note}</span>}
        </>
      )}
    </>
  )
  const tileClass = 'flex min-w-0 flex-col py-2.5'

  if (!asChild || !isValidElement(children)) {
    return (
      <div data-slot="stat-tile" className={cn(tileClass, className)} {...props}>
        {content}
      </div>
    )
  }

  // Rounded only while focused: in a row the tile's start border is the divider, which must stay straight.
  const tile = (
    <Slot
      data-slot={info ? undefined : 'stat-tile'}
      className={cn(tileClass, 'focus-visible:rounded-lg', className)}
      {...props}
    >
      {cloneElement(children, undefined, content)}
    </Slot>
  )
  if (!info) return tile

  // A button may not lie inside a link, so it floats over the corner.
  return (
    <div data-slot="stat-tile" className="relative grid min-w-0">
      {tile}
      <StatInfoButton label={label} info={info} className="absolute end-0 top-0" />
    </div>
  )
}
