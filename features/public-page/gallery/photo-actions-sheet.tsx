/*
 * Offers replacing or deleting for the photo that the parent has selected. The sheet never learns
 * which photo that is; it just closes itself through onClose and then starts the chosen action.
 */
import { Trash2Icon, UploadIcon } from 'lucide-react'
import { Button } from '@/kit/actions/button'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { PICTURE_COPY } from '../pictures/picture-copy'
import { GALLERY_COPY } from './gallery-copy'

interface PhotoActionsSheetProps {
  open: boolean
  onClose: () => void
  onReplace: () => void
  onDelete: () => void
}

export function PhotoActionsSheet({ open, onClose, onReplace, onDelete }: PhotoActionsSheetProps) {
  const closingWith = (action: () => void) => () => {
    // A second tap while the sheet is closing does nothing, so an action can't start twice.
    if (!open) return
    // Closing comes first, which clears the parent's selection. The actions must therefore read
    // the selected key from their own render's closure, as those in GalleryEditor do.
    onClose()
    action()
  }
  return (
    <ResponsiveDialog open={open} onOpenChange={onClose}>
      <ResponsiveDialogContent className="md:max-w-sm">
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{GALLERY_COPY.actionsTitle}</ResponsiveDialogTitle>
        </ResponsiveDialogHeader>
        <div className="flex flex-col gap-2">
          <Button type="button" variant="neutral" onClick={closingWith(onReplace)}>
            <UploadIcon data-icon="inline-start" />
            {PICTURE_COPY.replace}
          </Button>
          <Button type="button" variant="destructive" onClick={closingWith(onDelete)}>
            <Trash2Icon data-icon="inline-start" />
            {PICTURE_COPY.delete}
          </Button>
        </div>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
