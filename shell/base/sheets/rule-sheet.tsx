import { createContext, type ReactNode, use, useEffect, useRef } from 'react'
import { SAVE_CHANGES } from '@/core/shared-copy'
import { Button } from '@/kit/actions/button'
import { FieldError } from '@/kit/forms/field'
import { OVERLAY_COPY } from '@/kit/overlays/overlay-copy'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
import { useUnsavedLeave } from '../use-unsaved-leave'

const GuardedCloseContext = createContext<(() => void) | null>(null)

export interface SheetState {
  open: boolean
  saving: boolean
  onClose: () => void
}

interface RuleSheetProps extends SheetState {
  title: ReactNode
  description?: ReactNode
  dirty?: boolean
  /**
   * Stands above the footer's buttons; null while there is none. A sheet that tells its failures here outlasts
   * the back action during a save, or a failure would go unseen.
   */
  error?: ReactNode
  footer?: ReactNode
  children: ReactNode
}

/** The frame of a sheet with a draft. It asks before unsaved changes are dropped. */
export function RuleSheet({
  open,
  title,
  description,
  saving,
  dirty = false,
  error,
  footer,
  onClose,
  children,
}: RuleSheetProps) {
  const guarded = open && dirty && !saving
  const leave = useUnsavedLeave(guarded, onClose)
  const awaitsOutcome = saving && error !== undefined
  const close = () => {
    if (!awaitsOutcome) leave.ask()
  }

  // A control loses the focus when a save disables it; after a failed one the keyboard goes on from there.
  const lastControl = useRef<HTMLElement>(null)
  useEffect(() => {
    if (!open) lastControl.current = null
    else if (!saving) lastControl.current?.focus({ preventScroll: true })
  }, [open, saving])

  return (
    <>
      <ResponsiveDialog open={open} dismissible={!saving && !guarded} onOpenChange={(next) => next || close()}>
        <ResponsiveDialogContent
          aria-busy={saving}
          onFocus={({ target }) => {
            if (!saving) lastControl.current = target
          }}
        >
          <ResponsiveDialogHeader onClose={saving ? undefined : close}>
            <ResponsiveDialogTitle>{title}</ResponsiveDialogTitle>
            {description && <ResponsiveDialogDescription>{description}</ResponsiveDialogDescription>}
          </ResponsiveDialogHeader>
          <div className="flex flex-col gap-5">{children}</div>
          {footer && (
            <ResponsiveDialogFooter className="md:flex-wrap">
              <FieldError className="order-first w-full pb-1">{error}</FieldError>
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

export function RuleSheetActions({ saving, disabled, label = SAVE_CHANGES, onSave, onClose }: RuleSheetActionsProps) {
  const close = use(GuardedCloseContext) ?? onClose
  return (
    <>
      <Button type="button" busy={saving} disabled={disabled} onClick={() => onSave()}>
        {label}
      </Button>
      <Button type="button" variant="neutral" disabled={saving} onClick={() => close?.()}>
        {OVERLAY_COPY.cancel}
      </Button>
    </>
  )
}
