/*
 * Offers a list of actions in a sheet, one row for each. A choice first asks the caller to close
 * the sheet and leaves the action to `afterSheetClosed`. The caller owns `open`, so it has to
 * answer `onOpenChange(false)` by closing.
 */
import type { ReactNode } from 'react'
import { ListGroup } from '@/kit/lists/list-group'
import { ListRow } from '@/kit/lists/list-row'
import { afterSheetClosed } from './overlay-history'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from './responsive-dialog'

export interface SheetAction {
  /**
   * The React key of the row, so it must be unique among the actions.
   */
  key: string
  label: ReactNode
  help?: ReactNode
  /** Runs when the sheet has left the history, so it may navigate or open another sheet. */
  onSelect: () => void
}

interface ActionSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  title: ReactNode
  actions: SheetAction[]
}

export function ActionSheet({ open, onOpenChange, title, actions }: ActionSheetProps) {
  const choose = ({ onSelect }: SheetAction) => {
    // The rows can still be tapped while the sheet slides away.
    if (!open) return
    // Comes before the next call, because the action is meant to follow the closing that is asked
    // for here.
    onOpenChange(false)
    afterSheetClosed(onSelect)
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={onOpenChange}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader onClose={() => onOpenChange(false)}>
          <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <ListGroup>
          {actions.map((action) => (
            <ListRow key={action.key} asChild chevron={false} title={action.label} help={action.help}>
              <button type="button" onClick={() => choose(action)} />
            </ListRow>
          ))}
        </ListGroup>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
