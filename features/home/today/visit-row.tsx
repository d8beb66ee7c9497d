/*
 * Draws one visit as a list row that works as a link, plus the link placed after a shortened list.
 * ListRow does the layout; this code fills its slots and passes the remaining props through, and
 * they come last so that they win over the ones set here.
 */
import type { ReactNode } from 'react'
import { formatPersianTime } from '@/core/dates/display'
import { Link } from '@/core/router'
import { ListRow, type ListRowProps } from '@/kit/lists/list-row'
import { TimeBlock } from '@/kit/lists/time-block'

interface VisitRowProps extends Pick<ListRowProps, 'description' | 'chevron' | 'className'> {
  href: string
  name: string
  /**
   * Without it the row has no time block, so underTime is not drawn either, and the divider loses
   * its time inset.
   */
  startTime: string | undefined
  underTime: ReactNode
}

export function VisitRow({ href, name, startTime, underTime, ...props }: VisitRowProps) {
  return (
    <ListRow
      asChild
      size="avatar"
      dividerInset={startTime ? 'time' : 'none'}
      leading={startTime && <TimeBlock time={formatPersianTime(startTime)} duration={underTime} className="w-18" />}
      title={<bdi>{name}</bdi>}
      {...props}
    >
      <Link href={href} />
    </ListRow>
  )
}

/** Under a list, to the rest of it. */
export function MoreLink({ href, children }: { href: string; children: string }) {
  return (
    <Link
      href={href}
      className="flex min-h-11 items-center justify-center rounded-full font-semibold text-body-sm text-ink-2 hover:bg-sunken"
    >
      {children}
    </Link>
  )
}
