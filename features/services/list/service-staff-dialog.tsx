import { Button } from '@/kit/actions/button'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { Spinner } from '@/kit/feedback/spinner'
import { FieldError } from '@/kit/forms/field'
import {
  ResponsiveDialog,
  ResponsiveDialogContent,
  ResponsiveDialogDescription,
  ResponsiveDialogFooter,
  ResponsiveDialogHeader,
  ResponsiveDialogTitle,
} from '@/kit/overlays/responsive-dialog'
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
  const { status, members, selectedIds, message, load, toggle, save } = useServiceStaff(open, workspaceId, serviceId)
  const isSaving = status === 'saving'

  async function saveAndClose() {
    if (await save()) onOpenChange(false)
  }

  return (
    <ResponsiveDialog open={open} onOpenChange={(next) => isSaving || onOpenChange(next)} dismissible={!isSaving}>
      <ResponsiveDialogContent>
        <ResponsiveDialogHeader>
          <ResponsiveDialogTitle>{SERVICE_STAFF_COPY.title}</ResponsiveDialogTitle>
          <ResponsiveDialogDescription>{SERVICE_STAFF_COPY.description}</ResponsiveDialogDescription>
        </ResponsiveDialogHeader>
        {status === 'loading' && <ListSkeleton rows={3} label={SERVICE_STAFF_COPY.loading} />}
        {status === 'error' && <ErrorState title={SERVICE_STAFF_COPY.loadFailed} onRetry={() => load()} />}
        {(status === 'ready' || isSaving) && (
          <StaffPicker members={members} selectedIds={selectedIds} disabled={isSaving} onToggle={toggle} />
        )}
        <ResponsiveDialogFooter className="md:flex-wrap">
          <FieldError className="order-first w-full pb-1">{message}</FieldError>
          <Button disabled={status !== 'ready'} aria-busy={isSaving} onClick={saveAndClose}>
            {isSaving && <Spinner size="sm" data-icon="inline-start" aria-hidden />}
            {isSaving ? SERVICES_COPY.saving : SERVICE_STAFF_COPY.save}
          </Button>
          <Button variant="neutral" disabled={isSaving} onClick={() => onOpenChange(false)}>
            {SERVICE_STAFF_COPY.cancel}
          </Button>
        </ResponsiveDialogFooter>
      </ResponsiveDialogContent>
    </ResponsiveDialog>
  )
}
