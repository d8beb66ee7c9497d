/*
 * Shows who does the service and lets another person be chosen in a dialog. Only the dialog's open
 * state is held here; the choice itself goes into the shared draft through change, and the name
 * shown comes back from the form.
 */
import { Check, UserRound } from 'lucide-react'
import { useState } from 'react'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { ITEM_EDITOR_COPY as COPY } from './item-editor-copy'
import type { ItemForm } from './use-item-form'

/** Who does the service, with the sheet in which another is chosen. */
export function StaffRow({ form: { draft, staffName, staffOptions, busy, change } }: { form: ItemForm }) {
  const [isOpen, setOpen] = useState(false)
  // A single option is a choice too while the line names nobody, or somebody who no longer does the service.
  const hasChoice = staffOptions.some(({ id }) => id !== draft.staffId)

  function pick(staffId: string) {
    // Only the staff id is passed, and change merges it into the rest of the draft.
    change({ staffId })
    setOpen(false)
  }

  // With the single option a and a draft that names a, hasChoice is false and the row has neither
  // chevron nor click handler. With an empty staffId the same option makes it true. An empty list
  // of options leaves nothing to open.
  return (
    <>
      <ListRow
        leading={<UserRound aria-hidden />}
        title={COPY.staff}
        description={staffName || COPY.pickStaff}
        chevron={hasChoice}
        disabled={busy}
        onClick={hasChoice ? () => setOpen(true) : undefined}
      />
      <ResponsiveDialog open={isOpen} onOpenChange={setOpen}>
        <ResponsiveDialogContent>
          <ResponsiveDialogHeader onClose={() => setOpen(false)}>
            <ResponsiveDialogTitle>{COPY.staff}</ResponsiveDialogTitle>
          </ResponsiveDialogHeader>
          <ListGroup variant="plain">
            {staffOptions.map(({ id, name }) => (
              <ListRow
                key={id}
                title={name}
                aria-current={id === draft.staffId || undefined}
                trailing={id === draft.staffId && <Check aria-hidden className="size-5 text-ink" />}
                onClick={() => pick(id)}
              />
            ))}
          </ListGroup>
        </ResponsiveDialogContent>
      </ResponsiveDialog>
    </>
  )
}
