/*
 * Offers something to add, with a tile, a title and a plus button, and has a matching placeholder
 * for loading. A tap runs `add`, which awaits the caller's `onAdd` and keeps the button busy
 * meanwhile. The ref blocks repeated calls at once, while the state only drives what is drawn.
 */
import { Plus } from 'lucide-react'
import { type ComponentProps, type ReactNode, useRef, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { Skeleton } from '@/kit/feedback/skeleton'
import { cn } from '@/kit/foundation/cn'
import { ServiceTile } from './service-tile'

/**
 * Shared with the skeleton so that loading does not change the row's height; the end padding is
 * left to each.
 */
const ROW_CLASS = 'flex min-h-16 items-center gap-3 rounded-card bg-surface py-1.5 ps-2.5 shadow-card'

interface SuggestionRowProps extends Omit<ComponentProps<'div'>, 'title' | 'color'> {
  /**
   * Only a string can supply the tile's initial; for other content the tile gets an empty name and
   * shows its fallback sign.
   */
  title: ReactNode
  meta?: ReactNode
  color?: string | null
  addLabel: string
  /** The row is busy until the returned promise settles. Reporting a failure is the caller's business. */
  onAdd: () => unknown
  pending?: boolean
}

export function SuggestionRow({
  title,
  meta,
  color,
  addLabel,
  onAdd,
  pending = false,
  className,
  ...props
}: SuggestionRowProps) {
  const [adding, setAdding] = useState(false)
  // A second tap can arrive before the button has been drawn busy.
  const addStarted = useRef(false)
  // `pending` lets the caller show the button busy for work that did not start here.
  const busy = pending || adding

  async function add() {
    if (addStarted.current) return
    // Must be set before the `await`: a ref changes immediately, whereas `adding` keeps its old
    // value until the next render.
    addStarted.current = true
    setAdding(true)
    try {
      // Inside the `try`, a synchronous throw is handled like a rejection, and a plain return
      // value simply settles at once.
      await onAdd()
    } catch {
      // The caller has reported it; the row only offers the button again.
    }
    // Reached after success and failure alike, because the `catch` swallows the error; otherwise a
    // failed add would lock the row.
    addStarted.current = false
    setAdding(false)
  }

  return (
    <div data-slot="suggestion-row" className={cn(ROW_CLASS, 'pe-1.5', className)} {...props}>
      <ServiceTile size="sm" color={color} name={typeof title === 'string' ? title : ''} />
      <div className="flex min-w-0 flex-1 flex-col items-start">
        <span dir="auto" className="max-w-full truncate font-medium text-body text-ink">
          {title}
        </span>
        {meta && <span className="nums-tabular max-w-full truncate text-body-sm text-ink-2">{meta}</span>}
      </div>
      <Button
        type="button"
        variant="ghost"
        size="icon"
        aria-label={addLabel}
        busy={busy}
        onClick={add}
        className="[--icon-stroke:2] [--press-scale:0.94] aria-busy:opacity-60"
      >
        <Plus aria-hidden />
      </Button>
    </div>
  )
}

export function SuggestionRowSkeleton({ className }: { className?: string }) {
  return (
    <div data-slot="suggestion-row-skeleton" aria-hidden className={cn(ROW_CLASS, 'pe-4', className)}>
      <Skeleton className="size-11 shrink-0 rounded-xl" />
      <div className="flex flex-1 flex-col gap-2">
        <Skeleton className="h-4 w-2/5" />
        <Skeleton className="h-3 w-1/3" />
      </div>
      <Skeleton className="size-6 shrink-0 rounded-full" />
    </div>
  )
}
