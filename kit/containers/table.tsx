/*
 * Styles the native table elements one by one and keeps a wide table inside its own scrolling box.
 * Heads and cells do not wrap, so long content widens the table and the container scrolls
 * sideways. Each TableRow draws its bottom line, and the body and footer remove it from their last
 * row.
 */
import type { ComponentProps } from 'react'
import { cn } from '@/kit/foundation/cn'

/**
 * className and the other props, ref included, reach the table element; the scrolling container
 * around it takes none of them.
 */
export function Table({ className, ...props }: ComponentProps<'table'>) {
  return (
    <div data-slot="table-container" className="focus-inset relative w-full overflow-x-auto">
      <table data-slot="table" className={cn('w-full caption-bottom text-sm', className)} {...props} />
    </div>
  )
}

export function TableHeader({ className, ...props }: ComponentProps<'thead'>) {
  return <thead data-slot="table-header" className={cn('[&_tr]:border-b', className)} {...props} />
}

/**
 * The descendant selector is more specific than the row's plain `border-b`, so it wins whatever
 * the order of the stylesheet.
 */
export function TableBody({ className, ...props }: ComponentProps<'tbody'>) {
  return <tbody data-slot="table-body" className={cn('[&_tr:last-child]:border-0', className)} {...props} />
}

export function TableFooter({ className, ...props }: ComponentProps<'tfoot'>) {
  return (
    <tfoot
      data-slot="table-footer"
      className={cn('border-t bg-sunken/50 font-medium [&>tr:last-child]:border-b-0', className)}
      {...props}
    />
  )
}

/**
 * The row stays tinted while a control inside it has `aria-expanded="true"`, such as an open
 * menu's button. The stronger tint needs the caller to set `data-state="selected"`.
 */
export function TableRow({ className, ...props }: ComponentProps<'tr'>) {
  return (
    <tr
      data-slot="table-row"
      className={cn(
        'border-b transition-colors hover:bg-sunken/50 has-aria-expanded:bg-sunken/50 data-[state=selected]:bg-sunken',
        className,
      )}
      {...props}
    />
  )
}

export function TableHead({ className, ...props }: ComponentProps<'th'>) {
  return (
    <th
      data-slot="table-head"
      className={cn('h-12 whitespace-nowrap px-4 text-start align-middle font-medium text-ink', className)}
      {...props}
    />
  )
}

export function TableCell({ className, ...props }: ComponentProps<'td'>) {
  return <td data-slot="table-cell" className={cn('whitespace-nowrap px-4 py-3 align-middle', className)} {...props} />
}

export function TableCaption({ className, ...props }: ComponentProps<'caption'>) {
  return <caption data-slot="table-caption" className={cn('py-3 text-ink-2 text-sm', className)} {...props} />
}
