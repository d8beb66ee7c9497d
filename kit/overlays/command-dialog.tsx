/*
 * Wraps the caller's content in a dialog without padding. The title and description are there for
 * screen readers only, so the dialog has a name although no header is seen.
 */
import { cn } from '@/kit/foundation/cn'
import { Dialog, DialogContent, DialogDescription, DialogHeader, DialogTitle } from './dialog'
import type { ModalRootProps } from './use-modal-root'

const COMMAND_DIALOG_COPY = {
  title: 'Command Palette',
  description: 'Search for a command to run...',
}

interface CommandDialogProps extends ModalRootProps {
  title?: string
  description?: string
  showCloseButton?: boolean
  className?: string
}

/** A dialog for a `Command`, which the caller places inside. */
export function CommandDialog({
  title = COMMAND_DIALOG_COPY.title,
  description = COMMAND_DIALOG_COPY.description,
  showCloseButton = false,
  className,
  children,
  ...props
}: CommandDialogProps) {
  // `top-1/3` with no vertical shift fixes the upper edge, so the dialog grows and shrinks at the
  // bottom while results change, and the height limit keeps it on the screen.
  return (
    <Dialog {...props}>
      <DialogContent
        initialFocus
        showCloseButton={showCloseButton}
        className={cn('top-1/3 max-h-[calc(66dvh-1rem)] translate-y-0 rounded-card p-0', className)}
      >
        <DialogHeader className="sr-only">
          <DialogTitle>{title}</DialogTitle>
          <DialogDescription>{description}</DialogDescription>
        </DialogHeader>
        {children}
      </DialogContent>
    </Dialog>
  )
}
