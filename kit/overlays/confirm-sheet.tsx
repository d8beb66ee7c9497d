import { type ReactNode, useRef, useState } from 'react'
import { Button } from '@/kit/actions/button'
import { OVERLAY_COPY } from './overlay-copy'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  type ResponsiveDialogContentProps,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogStep,
  ResponsiveDialogTitle,
  ResponsiveNestedDialog,
  useSheetHost,
} from './responsive-dialog'
import { useFocusAfterRemoval } from './use-focus-after-removal'
import { useHeldWhileClosed } from './use-held-while-closed'

export interface ConfirmSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  title: ReactNode
  description?: ReactNode
  confirmLabel: ReactNode
  /** Awaited. The sheet never closes itself: the caller does, as a rule here, once the action has succeeded. */
  onConfirm: () => unknown
  destructive?: boolean
  pending?: boolean
  confirmDisabled?: boolean
  /** Something must still be read: the confirm button waits with a spinner, but the sheet can be left. */
  preparing?: boolean
  nested?: boolean
  /** Where the focus goes afterwards; by default to the opener, or to what followed it when it was deleted. */
  finalFocus?: ResponsiveDialogContentProps['finalFocus']
  children?: ReactNode
}

/** The question before something is deleted, cancelled or discarded. Inside an open sheet it is a step of it. */
export function ConfirmSheet({
  open,
  onOpenChange,
  confirmLabel,
  onConfirm,
  destructive = false,
  pending = false,
  confirmDisabled = false,
  preparing = false,
  nested = false,
  finalFocus,
  children,
  ...texts
}: ConfirmSheetProps) {
  const host = useSheetHost()
  const { title, description } = useHeldWhileClosed(open, texts)
  const [running, setRunning] = useState(false)
  // A second tap may come before the button is drawn busy.
  const runningNow = useRef(false)
  const busy = running || pending
  const removal = useFocusAfterRemoval(open)

  const requestOpen = (next: boolean) => {
    if (next || !(runningNow.current || pending)) onOpenChange(next)
  }

  const confirm = async () => {
    if (runningNow.current || pending || !open) return
    runningNow.current = true
    setRunning(true)
    if (!host && !finalFocus) removal.notePlace()
    try {
      await onConfirm()
    } finally {
      runningNow.current = false
      setRunning(false)
    }
  }

  const buttons = (
    <div className="flex w-full flex-wrap gap-2 *:min-w-fit *:flex-1">
      <Button
        type="button"
        variant={destructive ? 'destructive' : 'default'}
        busy={busy || preparing}
        disabled={confirmDisabled}
        onClick={confirm}
      >
        {confirmLabel}
      </Button>
      <Button type="button" variant="neutral" disabled={busy} onClick={() => requestOpen(false)}>
        {OVERLAY_COPY.cancel}
      </Button>
    </div>
  )

  if (host) {
    return (
      <ResponsiveDialogStep
        open={open}
        onBack={() => requestOpen(false)}
        canGoBack={!busy}
        title={title}
        description={description}
        footer={buttons}
      >
        {children}
      </ResponsiveDialogStep>
    )
  }

  const Root = nested ? ResponsiveNestedDialog : ResponsiveDialog
  return (
    <Root open={open} onOpenChange={requestOpen} dismissible={!busy}>
      <ResponsiveDialogContent finalFocus={finalFocus ?? removal.finalFocus}>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
          {description && (
            <ResponsiveDialogDescription asChild className="text-body">
              <div>{description}</div>
            </ResponsiveDialogDescription>
          )}
        </ResponsiveDialogHeader>
        {children}
        <ResponsiveDialogFooter>{buttons}</ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </Root>
  )
}
