/*
 * Joins a list row and a dialog into one form field. The row opens the dialog and shows the label
 * of the current value, while the choices and their handling pass through to the dialog untouched.
 */
import { useState } from 'react'
import { ListRow } from '@/kit/lists/list-row'
import { SERVICE_FORM_COPY } from '../services-copy'
import { type ServicePick, ServicePickDialog } from './service-pick-dialog'

interface RowState {
  help?: string
  disabled: boolean
}

/** A row that shows the chosen value and opens the dialog of its choices. */
export function PickRow<Value extends string | number | null>({
  help,
  error,
  disabled,
  ...pick
}: ServicePick<Value> & RowState & { error?: string }) {
  const [open, setOpen] = useState(false)
  // The found choice is tested, not its value, so a choice whose value is 0 or null still shows
  // its label. A value outside the choices shows the prompt to choose.
  const chosen = pick.choices.find(({ value }) => value === pick.value)
  return (
    <>
      <ListRow
        asChild
        title={pick.title}
        trailing={chosen ? <span className="text-ink">{chosen.label}</span> : SERVICE_FORM_COPY.choose}
        help={help}
        error={error}
        disabled={disabled}
        data-invalid={Boolean(error)}
        onClick={() => setOpen(true)}
      >
        <button type="button" aria-haspopup="dialog" />
      </ListRow>
      <ServicePickDialog open={open} onOpenChange={setOpen} {...pick} />
    </>
  )
}
