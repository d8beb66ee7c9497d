/*
 * Shows the two notes of an order: what the customer wrote, and the staff's own note, a text field
 * while the order is editable and plain text afterwards. `StaffNotes` keeps no state itself;
 * `useOrderNotes` supplies the text, the save status and the functions. Each change goes to
 * `type`, leaving the field calls `save`, and the retry button after a failure calls the same
 * `save`.
 */
import { Button } from '@/kit/actions/button'
import { Textarea } from '@/kit/forms/textarea'
import { SectionHeader } from '@/kit/lists/section-header'
import { ORDER_NOTE_MAX, type Order } from '../order'
import { NOTES_COPY, VIEW_COPY } from './order-view-copy'
import { useOrderNotes } from './use-order-notes'

const FIELD_ID = 'order-notes'
/**
 * Shared by both notes: `pre-wrap` keeps the writer's line breaks, `wrap-anywhere` stops a long
 * unbroken word from widening the page.
 */
const NOTE_TEXT = 'wrap-anywhere whitespace-pre-wrap text-body'

/** What the customer wrote when booking, unless the staff's note says the same. */
export function CustomerNote({ order }: { order: Order }) {
  const note = order.appointment?.notes
  // The comparison is exact, so notes that differ by a single space are both shown.
  if (!note || note === order.notes) return null
  return (
    <div className="rounded-xl bg-sunken px-4 py-3">
      <p className="text-caption text-ink-2">{VIEW_COPY.customerNote}</p>
      <p dir="auto" className={NOTE_TEXT}>
        «{note}»
      </p>
    </div>
  )
}

interface StaffNotesProps {
  order: Order
  workspaceId: string
  isEditable: boolean
}

export function StaffNotes({ order, workspaceId, isEditable }: StaffNotesProps) {
  const { text, status, type, save } = useOrderNotes(order, workspaceId)
  // Must stay below the hook, which React needs to run on every render.
  if (!isEditable && !text) return null

  // Also under a note that can no longer be edited: the order may have closed before its last save.
  const retry = status === 'failed' && (
    <Button type="button" variant="link" className="touch-target self-start text-caption text-danger" onClick={save}>
      {NOTES_COPY.retry}
    </Button>
  )

  if (!isEditable) {
    return (
      <section className="flex flex-col gap-2">
        <SectionHeader size="lg" title={NOTES_COPY.title} />
        <div className="rounded-card bg-surface px-4 py-3 shadow-card">
          <p dir="auto" className={NOTE_TEXT}>
            {text}
          </p>
        </div>
        {retry}
      </section>
    )
  }
  // An empty field inherits the page's direction; with text in it, `auto` follows the first
  // strongly directional letter. The live region announces saving, saved and the retry alike.
  return (
    <section className="flex flex-col gap-2">
      <SectionHeader size="lg" title={<label htmlFor={FIELD_ID}>{NOTES_COPY.title}</label>} />
      <Textarea
        id={FIELD_ID}
        rows={2}
        maxLength={ORDER_NOTE_MAX}
        dir={text ? 'auto' : undefined}
        aria-describedby={`${FIELD_ID}-audience`}
        className="min-h-20"
        value={text}
        onChange={(event) => type(event.target.value)}
        onBlur={save}
      />
      <div className="flex flex-wrap justify-between gap-x-3 gap-y-1 text-caption text-ink-2">
        <p id={`${FIELD_ID}-audience`}>{NOTES_COPY.audience}</p>
        <p aria-live="polite">{status === 'saving' || status === 'saved' ? NOTES_COPY[status] : retry}</p>
      </div>
    </section>
  )
}
