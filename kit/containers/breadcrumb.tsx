/*
 * Gives the parts of a breadcrumb trail as separate elements for the caller to put together: a nav
 * around an ordered list, in which items alternate with separators. The parts share no state, so
 * the order, the separators and the choice of the current page are up to the caller.
 */
import { ChevronRight, CircleEllipsis } from 'lucide-react'
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'
import { type AsChildProps, Slot } from '@/kit/foundation/slot'

export function Breadcrumb(props: ComponentProps<'nav'>) {
  return <nav data-slot="breadcrumb" aria-label="breadcrumb" {...props} />
}

export function BreadcrumbList({ className, ...props }: ComponentProps<'ol'>) {
  return (
    <ol
      data-slot="breadcrumb-list"
      className={cn('wrap-anywhere flex flex-wrap items-center gap-x-2 text-ink-2 text-sm', className)}
      {...props}
    />
  )
}

export function BreadcrumbItem({ className, ...props }: ComponentProps<'li'>) {
  return <li data-slot="breadcrumb-item" className={cn('inline-flex items-center gap-1.5', className)} {...props} />
}

/**
 * With `asChild` the look goes on the caller's own element, such as a router's link, instead of a
 * plain `a`.
 */
export function BreadcrumbLink({ asChild, className, ...props }: ComponentProps<'a'> & AsChildProps) {
  const Root = asChild ? Slot : 'a'
  return (
    <Root
      data-slot="breadcrumb-link"
      className={cn('rounded-sm transition-colors hover:text-ink', className)}
      {...props}
    />
  )
}

export function BreadcrumbPage({ className, ...props }: ComponentProps<'span'>) {
  return (
    // biome-ignore lint/a11y/useSemanticElements lint/a11y/useFocusableInteractive: the current page is announced as a link that leads nowhere
    <span
      data-slot="breadcrumb-page"
      role="link"
      aria-disabled
      aria-current="page"
      className={cn('font-normal text-ink', className)}
      {...props}
    />
  )
}

/**
 * A list item of its own, so it goes between two items and not inside one. Children replace the
 * chevron, which otherwise turns round on right-to-left pages to keep pointing along the trail.
 */
export function BreadcrumbSeparator({ className, children, ...props }: ComponentProps<'li'>) {
  return (
    <li
      data-slot="breadcrumb-separator"
      role="presentation"
      aria-hidden
      className={cn('icons-3.5 text-ink-3', className)}
      {...props}
    >
      {children ?? <ChevronRight className="rtl:rotate-180" />}
    </li>
  )
}

/**
 * Hidden from screen readers, so a button or link around it needs a name of its own.
 */
export function BreadcrumbEllipsis({ className, ...props }: ComponentProps<'span'>) {
  return (
    <span
      data-slot="breadcrumb-ellipsis"
      role="presentation"
      aria-hidden
      className={cn('icons-4 flex size-5 items-center justify-center', className)}
      {...props}
    >
      <CircleEllipsis />
    </span>
  )
}
