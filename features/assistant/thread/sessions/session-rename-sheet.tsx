/*
 * Asks for a conversation's new title, either in its own dialog or as a step inside a sheet that
 * is already open. The text and the open state belong to the parent, which gets each edit through
 * `onValueChange` and does the saving in `onSubmit`. The same form and buttons are built once and
 * placed in whichever frame applies. While `saving` is true, the ways to close or go back are held
 * shut.
 */
import { Button } from '@/kit/actions/button'
import { Input } from '@/kit/forms/input'
import { LabelledField } from '@/kit/forms/labelled-field'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogStep,
  ResponsiveDialogTitle,
  useSheetHost,
} from '@/kit/overlays/responsive-dialog'
import { SESSIONS_COPY } from '../thread-copy'

/**
 * Ties the submit button to the form by id, because the button stands in the footer, outside the
 * form element.
 */
const SESSION_RENAME_FORM_ID = 'session-rename-form'
const SESSION_TITLE_MAX = 200

interface SessionRenameSheetProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  value: string
  onValueChange: (text: string) => void
  saving: boolean
  onSubmit: () => void
}

/** A dialog of its own, or a step of the sheet that the list stands in. */
export function SessionRenameSheet({
  open,
  onOpenChange,
  value,
  onValueChange,
  saving,
  onSubmit,
}: SessionRenameSheetProps) {
  const host = useSheetHost()
  // Does nothing during a save, so the sheet is still there with its text if the write fails. It
  // only ever reports false: opening is up to the parent.
  const close = () => {
    if (!saving) onOpenChange(false)
  }

  const form = (
    <form
      id={SESSION_RENAME_FORM_ID}
      onSubmit={(event) => {
        // Without this the browser would submit the form itself and load the page anew.
        event.preventDefault()
        onSubmit()
      }}
    >
      <LabelledField label={SESSIONS_COPY.titleField}>
        {(link) => (
          <Input
            {...link}
            name="title"
            maxLength={SESSION_TITLE_MAX}
            autoComplete="off"
            dir={value ? 'auto' : undefined}
            value={value}
            onChange={({ target }) => onValueChange(target.value)}
          />
        )}
      </LabelledField>
    </form>
  )
  // Saving needs at least one character that is not a space, the same rule that the list's
  // `rename` applies to a submit made with the Enter key.
  const buttons = (
    <>
      <Button type="submit" form={SESSION_RENAME_FORM_ID} busy={saving} disabled={!value.trim()}>
        {SESSIONS_COPY.saveTitle}
      </Button>
      <Button type="button" variant="neutral" disabled={saving} onClick={close}>
        {SESSIONS_COPY.cancel}
      </Button>
    </>
  )

  if (host) {
    return (
      <ResponsiveDialogStep
        open={open}
        onBack={close}
        canGoBack={!saving}
        title={SESSIONS_COPY.rename}
        description={SESSIONS_COPY.renameHint}
        footer={buttons}
      >
        {form}
      </ResponsiveDialogStep>
    )
  }
  return (
    <ResponsiveDialog open={open} onOpenChange={close} dismissible={!saving}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{SESSIONS_COPY.rename}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{SESSIONS_COPY.renameHint}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        {form}
        <ResponsiveDialogFooter>{buttons}</ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
