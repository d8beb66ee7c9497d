/*
 * Shows an order's events in a section that starts closed and is toggled by its header button. The
 * events pass through collapseActivity first, so the number in the header matches the rows and not
 * the raw log. While closed, the list stays in the document and is merely hidden, so the button's
 * aria-controls still points at something.
 */
import { ChevronDown } from 'lucide-react'
import { useId, useState } from 'react'
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { toPersianDigits } from '@/core/digits'
import { cn } from '@/kit/foundation/cn'
import type { OrderActivityEvent } from '../order'
import { ACTIVITY_COPY, activityActor, activityLabel, collapseActivity } from './order-activity'

export function OrderActivityHistory({ events }: { events: OrderActivityEvent[] }) {
  const [isOpen, setOpen] = useState(false)
  // Generated, so that two histories on one screen do not share an id.
  const listId = useId()
  const shown = collapseActivity(events)
  // Collapsing leaves at least one event of a list that has some, so this is the case of no
  // events. It must stay below the hooks, which React needs in the same order on each render.
  if (shown.length === 0) return null

  return (
    <section className="rounded-card bg-surface shadow-card">
      <h2>
        <button
          type="button"
          aria-expanded={isOpen}
          aria-controls={listId}
          className="focus-inset flex min-h-14 w-full cursor-pointer items-center gap-2 rounded-card px-4 text-start"
          onClick={() => setOpen(!isOpen)}
        >
          <span className="flex-1 font-semibold text-body">{ACTIVITY_COPY.title}</span>
          <span className="text-body-sm text-ink-2">{toPersianDigits(shown.length)}</span>
          <ChevronDown aria-hidden className={cn('size-4 text-ink-3 transition-transform', isOpen && 'rotate-180')} />
        </button>
      </h2>
      <ol id={listId} hidden={!isOpen} className="px-4 pb-1">
        {shown.map((event) => (
          <li key={event.id} className="flex gap-3 border-t py-2.5 text-body-sm">
            <div className="w-18 shrink-0">
              <p className="font-semibold">{formatPersianTime(event.at)}</p>
              <p className="whitespace-nowrap text-ink-2 text-micro">
                {toPersianDigits(formatPersianDate(event.at, 'd MMMM'))}
              </p>
            </div>
            <div className="wrap-anywhere min-w-0">
              <p className="font-medium">{activityLabel(event)}</p>
              <p className="text-ink-2 text-micro">{activityActor(event)}</p>
            </div>
          </li>
        ))}
      </ol>
    </section>
  )
}
