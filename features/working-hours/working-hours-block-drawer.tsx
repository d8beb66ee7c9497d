/*
 * Shows one closed stretch of the calendar and offers to edit it or to open the hours again.
 * Editing only moves to another route, while opening first goes through a ConfirmSheet and then
 * reopenHours. The drawer closes and the caller hears of it only after that call has succeeded; a
 * failure is told and leaves the drawer as it was. The parent owns `open` and the block, and the
 * drawer itself only the state of the question.
 */
import { CalendarDays, CircleAlert, Clock, Pencil, Trash2 } from 'lucide-react'
import { useState } from 'react'
import { reasonOr, tellFailure } from '@/core/api/tell-failure'
import { toPersianDigits } from '@/core/digits'
import { useRouter } from '@/core/router'
import { Button } from '@/kit/actions/button'
import { formatTime } from '@/kit/format/day-and-time'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { ConfirmSheet } from '@/kit/overlays/confirm-sheet'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useHeldWhileClosed } from '@/kit/overlays/use-held-while-closed'
import type { WorkingHoursBlockEvent } from './availability'
import { editBlockPath } from './block-paths'
import { BLOCK_COPY, BLOCK_DRAWER_COPY, REOPEN_COPY } from './blocks/block-copy'
import { reopenHours } from './blocks/reopen-hours'

export interface WorkingHoursBlockDrawerProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  /**
   * With null the drawer shows a short text in place of the details, and both buttons are
   * disabled.
   */
  block: WorkingHoursBlockEvent | null
  /** Gets the id of the row, once the hours are open again. */
  onDeleted?: (workingHoursId: string) => unknown
}

/** What a tap on closed hours in the calendar opens. */
export function WorkingHoursBlockDrawer({ open, onOpenChange, onDeleted, ...props }: WorkingHoursBlockDrawerProps) {
  const router = useRouter()
  // Everything below reads this value and not `props.block`, so the content need not vanish when
  // the parent clears the block on closing.
  const block = useHeldWhileClosed(open, props.block)
  const [isAsking, setIsAsking] = useState(false)
  // Takes the question back when the drawer closes, or it would be there at once for the next
  // block. Setting state during render is allowed here because the condition is false on the next
  // pass, so it can't loop.
  if (isAsking && !open) setIsAsking(false)

  async function reopen({ workingHoursId }: WorkingHoursBlockEvent) {
    try {
      await reopenHours(workingHoursId)
    } catch (error) {
      // Returns early, so that neither the closing nor `onDeleted` follows a failure.
      return tellFailure(error, reasonOr(REOPEN_COPY.failed))
    }
    // Closes before the caller is told, so the drawer doesn't wait for whatever `onDeleted` loads.
    onOpenChange(false)
    // Outside the try on purpose: an error thrown by the caller's own work must not be told as
    // hours that failed to open. The await makes the promise given to ConfirmSheet last until that
    // work is done.
    await onDeleted?.(workingHoursId)
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{BLOCK_COPY.title}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        {block ? <BlockDetails {...block} /> : <p className="text-body text-ink-2">{BLOCK_DRAWER_COPY.noBlock}</p>}
        <ConfirmSheet
          open={isAsking}
          onOpenChange={setIsAsking}
          destructive
          title={REOPEN_COPY.question}
          description={BLOCK_DRAWER_COPY.reopenHint}
          confirmLabel={REOPEN_COPY.action}
          onConfirm={() => block && reopen(block)}
        />
        <ResponsiveDialogFooter>
          <Button
            variant="tonal"
            disabled={!block}
            onClick={() => block && router.push(editBlockPath(block), { scroll: false })}
          >
            <Pencil data-icon="inline-start" aria-hidden />
            {BLOCK_DRAWER_COPY.edit}
          </Button>
          <Button variant="destructive" disabled={!block} onClick={() => setIsAsking(true)}>
            <Trash2 data-icon="inline-start" aria-hidden />
            {REOPEN_COPY.action}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}

/**
 * The date keeps its form and only gets Persian digits. `bdi` with `dir="ltr"` holds year, month
 * and day in their order inside the right-to-left text.
 */
function BlockDetails({ date, startTime, endTime }: WorkingHoursBlockEvent) {
  return (
    <div className="flex flex-col gap-3">
      <ListGroup>
        <ListRow
          leading={<CalendarDays aria-hidden />}
          title={BLOCK_COPY.date}
          trailing={<bdi dir="ltr">{toPersianDigits(date)}</bdi>}
        />
        <ListRow
          leading={<Clock aria-hidden />}
          title={BLOCK_DRAWER_COPY.time}
          trailing={BLOCK_DRAWER_COPY.range(formatTime(startTime), formatTime(endTime))}
        />
      </ListGroup>
      <p className="flex gap-2 text-body-sm text-ink-2">
        <CircleAlert aria-hidden className="mt-1 size-4 shrink-0" />
        {BLOCK_DRAWER_COPY.note}
      </p>
    </div>
  )
}
