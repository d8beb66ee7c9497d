/*
 * Provides the dialog frame for editing one setting, and the save and cancel buttons for its
 * footer. The parent owns the open and saving flags; the frame adds the question about unsaved
 * changes and the return of focus. Its guarded close reaches the footer buttons through a context,
 * so they need no close handler of their own.
 */
import { createContext, type ReactNode, use, useEffect, useRef } from 'react'
import { Button } from '@/kit/actions/button'
import { Spinner } from '@/kit/feedback/spinner'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useUnsavedLeave } from '@/shell/base/use-unsaved-leave'
import { RULE_SHEET_COPY } from './booking-rules-copy'

/**
 * Null means there is no frame around the component. The provider wraps only the footer, so
 * buttons placed among the children would not get the guarded close.
 */
const GuardedCloseContext = createContext<(() => void) | null>(null)

export interface SheetState {
  open: boolean
  saving: boolean
  onClose: () => void
}

interface RuleSheetProps extends SheetState {
  title: string
  description?: string
  dirty?: boolean
  footer?: ReactNode
  children: ReactNode
}

/** The frame of a sheet that changes one setting. It asks before unsaved changes are dropped. */
export function RuleSheet({
  open,
  title,
  description,
  saving,
  dirty = false,
  footer,
  onClose,
  children,
}: RuleSheetProps) {
  // Changes need guarding only while the sheet is open and idle; during a save the dialog cannot
  // be dismissed and both close controls are off.
  const guarded = open && dirty && !saving
  const leave = useUnsavedLeave(guarded, onClose)
  // The header, the dialog's own dismissal and the footer's cancel button all come through here,
  // so none of them calls onClose past the question.
  const close = () => leave.ask()

  // A control loses the focus when a save disables it; after a failed one the keyboard goes on from there.
  const lastControl = useRef<HTMLElement>(null)
  // Runs when saving flips back to false with the sheet still open, and focuses the control used
  // last. Closing clears the reference, so the next opening does not reach for an element of the
  // previous one.
  useEffect(() => {
    if (!open) lastControl.current = null
    else if (!saving) lastControl.current?.focus({ preventScroll: true })
  }, [open, saving])

  // Only a request to close is acted on in onOpenChange; opening is up to the parent's open flag.
  return (
    <>
      <ResponsiveDialog open={open} dismissible={!saving && !guarded} onOpenChange={(next) => next || close()}>
        <ResponsiveDialogContent
          aria-busy={saving}
          onFocus={({ target }) => {
            // Focus that moves during a save is ignored, or it would overwrite the control to
            // return to.
            if (!saving) lastControl.current = target
          }}
        >
          <ResponsiveDialogHeader onClose={saving ? undefined : close}>
            <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
            {description && <ResponsiveDialogDescription>{description}</ResponsiveDialogDescription>}
          </ResponsiveDialogHeader>
          <div className="flex flex-col gap-5">{children}</div>
          {footer && (
            <ResponsiveDialogFooter>
              <GuardedCloseContext value={close}>{footer}</GuardedCloseContext>
            </ResponsiveDialogFooter>
          )}
        </ResponsiveDialogContent>
      </ResponsiveDialog>
      {leave.sheet}
    </>
  )
}

interface RuleSheetActionsProps {
  saving: boolean
  disabled?: boolean
  label?: string
  onSave: () => void
  /** Used outside a `RuleSheet`; inside one, cancelling goes through the frame's guard. */
  onClose?: () => void
}

export function RuleSheetActions({
  saving,
  disabled,
  label = RULE_SHEET_COPY.save,
  onSave,
  onClose,
}: RuleSheetActionsProps) {
  // The frame's guarded close takes precedence, so an onClose passed inside a sheet's footer has
  // no effect.
  const close = use(GuardedCloseContext) ?? onClose
  return (
    <>
      <Button type="button" disabled={saving || disabled} aria-busy={saving} onClick={() => onSave()}>
        {saving && <Spinner size="sm" data-icon="inline-start" aria-hidden />}
        {label}
      </Button>
      <Button type="button" variant="neutral" disabled={saving} onClick={() => close?.()}>
        {RULE_SHEET_COPY.cancel}
      </Button>
    </>
  )
}
