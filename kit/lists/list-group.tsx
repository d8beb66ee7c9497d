import { Children, type ComponentProps, isValidElement } from 'react'
import { cn } from '@/kit/foundation/cn'
import { AppItemGroup } from './app-item-group'
import { SectionHeader, type SectionHeading } from './section-header'

export interface ListGroupProps extends Partial<SectionHeading>, Omit<ComponentProps<'section'>, 'title'> {
  variant?: 'inset' | 'plain'
}

/** A heading over a card of rows. Without rows it draws nothing, heading included. */
export function ListGroup({
  title,
  count,
  action,
  description,
  as,
  size,
  variant = 'inset',
  className,
  children,
  ...props
}: ListGroupProps) {
  const rows = Children.toArray(children).filter(Boolean)
  if (rows.length === 0) return null
  // An item group is a list already, and screen readers count no rows in a list that holds only another list.
  const holdsLists = rows.every((row) => isValidElement(row) && row.type === AppItemGroup)

  return (
    <section
      data-slot="list-group"
      data-variant={variant}
      className={cn('flex min-w-0 flex-col gap-2', className)}
      {...props}
    >
      {title && (
        <SectionHeader title={title} count={count} action={action} description={description} as={as} size={size} />
      )}
      <div
        role={holdsLists ? undefined : 'list'}
        className={cn(
          'flex flex-col',
          variant === 'inset' && 'overflow-hidden rounded-card bg-surface px-4 py-1 shadow-card',
        )}
      >
        {rows}
      </div>
    </section>
  )
}
