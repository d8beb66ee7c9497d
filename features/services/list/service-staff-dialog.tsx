/*
 * Lets the user choose the members for a service. Loading, selection and saving come from
 * useServiceStaff; the dialog maps its status to a skeleton, a retry or the picker, and closes
 * after a successful save.
 */
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { RuleSheet, RuleSheetActions } from '@/shell/base/sheets/rule-sheet'
import { SERVICE_STAFF_COPY, SERVICES_COPY } from '../services-copy'
import { StaffPicker } from './staff-picker'
import { useServiceStaff } from './use-service-staff'

interface ServiceStaffDialogProps {
  open: boolean
  onOpenChange: (open: boolean) => void
  workspaceId: string
  serviceId: string
}

export function ServiceStaffDialog({ open, onOpenChange, workspaceId, serviceId }: ServiceStaffDialogProps) {
  const { status, members, selectedIds, saving, failure, reload, toggle, saveSelection } = useServiceStaff(
    open,
    workspaceId,
    serviceId,
  )
  const close = () => onOpenChange(false)

  async function saveAndClose() {
    // A falsy result keeps the sheet open, so the failure can be read and the save tried again.
    if (await saveSelection()) close()
  }

  // Saving is disabled until the members are loaded, so a selection that was never read cannot be
  // sent. While a save runs the picker is locked, which keeps the shown selection from drifting
  // away from the one being saved.
  return (
    <RuleSheet
      open={open}
      title={SERVICE_STAFF_COPY.title}
      description={SERVICE_STAFF_COPY.description}
      saving={saving}
      error={failure}
      onClose={close}
      footer={
        <RuleSheetActions
          saving={saving}
          disabled={status !== 'loaded'}
          label={saving ? SERVICES_COPY.saving : SERVICE_STAFF_COPY.save}
          onSave={saveAndClose}
        />
      }
    >
      {status === 'loading' && <ListSkeleton rows={3} label={SERVICE_STAFF_COPY.loading} />}
      {status === 'failed' && <ErrorState title={SERVICE_STAFF_COPY.loadFailed} onRetry={reload} />}
      {status === 'loaded' && (
        <StaffPicker members={members} selectedIds={selectedIds} disabled={saving} onToggle={toggle} />
      )}
    </RuleSheet>
  )
}
