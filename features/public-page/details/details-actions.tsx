/*
 * Shows cancel and submit in a sticky bar. The submit button has no handler, so this has to stand
 * inside the form whose `onSubmit` saves. While busy, cancel is locked and the label gives way to
 * the saving text.
 */
import { Button } from '@/kit/actions/button'
import { StickyFormActions } from '@/kit/chrome/sticky-form-actions'
import { FORM_COPY } from './details-copy'

interface DetailsActionsProps {
  busy: boolean
  canSave: boolean
  label?: string
  onCancel: () => void
}

export function DetailsActions({ busy, canSave, label = FORM_COPY.save, onCancel }: DetailsActionsProps) {
  return (
    <StickyFormActions>
      <Button type="button" variant="outline" disabled={busy} onClick={onCancel}>
        {FORM_COPY.cancel}
      </Button>
      <Button type="submit" busy={busy} disabled={!canSave}>
        {busy ? FORM_COPY.saving : label}
      </Button>
    </StickyFormActions>
  )
}
