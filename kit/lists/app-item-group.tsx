/*
 * Turns plain item data into the rows of one list. For each item, helpers build the leading icon,
 * the trailing cluster and a control, and the control decides what the row is: a link, a button
 * or, when null, static. It is made without children, since `ListRow` clones it and puts the row's
 * content inside.
 */
import type { LucideIcon } from 'lucide-react'
import type { ReactNode } from 'react'
import { Link } from '@/core/router'
import { cn } from '@/kit/foundation/cn'
import { Badge } from '@/kit/marks/badge'
import { IconCircle } from '@/kit/marks/icon-circle'
import type { SectionKey } from '@/kit/marks/section-key'
import { ListRow } from './list-row'

export interface AppItem {
  id: string | number
  title: ReactNode
  description?: ReactNode
  href?: string
  /** Makes the row a button; a row with `href` ignores it. */
  onClick?: () => void
  /** Called when a link row is followed. */
  onNavigate?: () => void
  icon?: LucideIcon
  /**
   * Tints the icon's circle, so it shows only with `rowSize` "icon" and on items that are not
   * disabled.
   */
  section?: SectionKey
  value?: ReactNode
  caption?: ReactNode
  action?: ReactNode
  /**
   * Goes to `ListRow` as `help`, which stands below the link or button and not inside it.
   */
  footer?: ReactNode
  disabled?: boolean
  /**
   * Left unset, a chevron appears only on an item with `href` that is not disabled; false hides it
   * there too.
   */
  showChevron?: boolean
  /** Lit, as under the finger: what it opens is still to be drawn. */
  isLit?: boolean
}

export interface AppItemGroupProps {
  items: readonly AppItem[]
  itemSize?: 'default' | 'sm'
  rowSize?: 'default' | 'icon'
  className?: string
}

function leadingOf({ icon: Icon, section, disabled }: AppItem, inCircle: boolean) {
  if (!Icon) return null
  const ink = disabled ? 'text-ink-3' : 'text-ink-2'
  if (!inCircle) return <Icon className={ink} />

  const area = disabled ? undefined : section
  return (
    <IconCircle section={area} className={area ? 'bg-(--sec-soft) text-(--sec-ink)' : cn('bg-sunken', ink)}>
      <Icon />
    </IconCircle>
  )
}

function trailingOf({ value, caption, action }: AppItem) {
  // Zero is falsy but a real value: 0 is drawn as "0", while an empty string or null is left out.
  const hasValue = Boolean(value) || value === 0
  // Null, not an empty span, because `ListRow` would draw its padded trailing box around any
  // element.
  if (!hasValue && !caption && !action) return null
  return (
    <span className="flex items-center gap-2">
      {hasValue && <span className="nums-tabular truncate">{value}</span>}
      {caption && <Badge variant="secondary">{caption}</Badge>}
      {action}
    </span>
  )
}

function controlOf({ href, onClick, onNavigate, disabled }: AppItem) {
  // The order ranks the cases: a disabled item stays static even with `href`, and `href` wins over
  // `onClick`.
  if (disabled) return null
  if (href) return <Link href={href} onClick={onNavigate} />
  return onClick ? <button type="button" onClick={onClick} /> : null
}

export function AppItemGroup({ items, itemSize = 'default', rowSize = 'default', className }: AppItemGroupProps) {
  const inCircle = rowSize === 'icon'
  return (
    // biome-ignore lint/a11y/useSemanticElements: rows are also drawn outside lists, so they are no li elements
    <div data-slot="app-item-group" role="list" className={cn('flex max-w-full flex-col', className)}>
      {items.map((item) => {
        const control = controlOf(item)
        return (
          <ListRow
            key={item.id}
            asChild={control !== null}
            title={item.title}
            description={item.description}
            leading={leadingOf(item, inCircle)}
            trailing={trailingOf(item)}
            chevron={item.showChevron ?? Boolean(item.href && !item.disabled)}
            size={rowSize}
            dense={itemSize === 'sm'}
            dividerInset={inCircle && item.icon ? 'avatar' : undefined}
            disabled={item.disabled}
            help={item.footer}
            className={item.isLit ? 'bg-sunken' : undefined}
          >
            {control}
          </ListRow>
        )
      })}
    </div>
  )
}
