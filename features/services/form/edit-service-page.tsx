/*
 * Loads one service by the `id` in the address, lets the owner edit it and saves it back. The
 * outer component settles who may edit and what, and the inner one waits for the record and the
 * categories before it shows the form. On saving, the edits are worked out against the loaded
 * record and laid over a fresh copy, and the result then goes to the server and to the list's
 * store.
 */
import { useMemo } from 'react'
import { changedSince } from '@/core/changed-fields'
import { useQuery, useRouter } from '@/core/router'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useRead } from '@/core/use-read'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormRevision } from '@/shell/base/use-form-revision'
import type { Service, ServiceInput } from '../service'
import { SERVICES_PATH } from '../service-paths'
import { toServiceInput } from '../service-schema'
import { servicesApi } from '../services-api'
import { EDIT_SERVICE_COPY, SERVICE_FORM_COPY } from '../services-copy'
import { useServicesStore } from '../services-store'
import { useMegaCategories } from '../use-mega-categories'
import { draftOf } from './service-draft'
import { ServiceForm } from './service-form'

export function EditServicePage() {
  usePageHeader({ title: EDIT_SERVICE_COPY.title })
  const router = useRouter()
  const serviceId = useQuery().get('id')
  const workspaceId = useWorkspaceId()
  const revision = useFormRevision()
  const { isStaff } = useWorkspaceAccess()

  // These returns must stay below the hooks above, which have to run in the same order on every
  // render.
  if (!workspaceId) return <NoWorkspaceNotice />
  if (isStaff) return <Alert>{PERMISSION_COPY.ownerOrAdminOnly}</Alert>
  if (!serviceId) {
    return (
      <ErrorState
        title={EDIT_SERVICE_COPY.notFoundTitle}
        body={EDIT_SERVICE_COPY.notFoundBody}
        onRetry={() => router.replace(SERVICES_PATH)}
      />
    )
  }
  // With the key, the form starts anew for another workspace or service.
  return <EditService key={`${workspaceId}|${serviceId}|${revision}`} workspaceId={workspaceId} serviceId={serviceId} />
}

/**
 * Loaded records take the same route through draft and input as saved ones, so a field nobody
 * touched does not look changed merely because its form differs.
 */
const inputOf = (service: Service) => toServiceInput(draftOf(service))

function EditService({ workspaceId, serviceId }: { workspaceId: string; serviceId: string }) {
  // From the server and not from the list, which may be a minute old.
  const stored = useRead(servicesApi.getServiceById, workspaceId, serviceId)
  const megaCategories = useMegaCategories()

  function reload() {
    void stored.reload()
    void megaCategories.reload()
  }

  // The comparison is tied to the record the form was filled from, not to the latest one.
  // Otherwise a colleague's change would look like an edit made here.
  const changesIn = useMemo(() => stored.data && changedSince(inputOf(stored.data)), [stored.data])

  /** A save replaces every field, so it lays the changes over the record as a colleague may have left it meanwhile. */
  async function save(values: ServiceInput) {
    const latest = draftOf(await servicesApi.getServiceById(workspaceId, serviceId))
    // Suppose the form opened with name A and price 100, a colleague sets the price to 120, and
    // the name is changed here to B. The changes hold just the name, so B is saved with 120.
    const input = toServiceInput({ ...latest, ...changesIn?.(values) })
    const saved = await servicesApi.updateService(workspaceId, serviceId, input)
    // The list's store gets the server's answer, and only once the update has succeeded.
    useServicesStore.getState().updateService(serviceId, saved)
    toast.success(EDIT_SERVICE_COPY.saved)
  }

  // Failure is tested before loading, since a failed read may leave no data and would otherwise
  // show the skeleton without a way to retry.
  if (stored.status === 'failed' || megaCategories.failed)
    return <ErrorState title={EDIT_SERVICE_COPY.loadFailed} onRetry={reload} />
  // The skeleton also covers a reload that still has earlier data, so the form is not shown with a
  // record about to be replaced.
  if (!stored.data || stored.status === 'loading' || megaCategories.loading)
    return <FormSkeleton label={SERVICE_FORM_COPY.loading} />
  return <ServiceForm service={stored.data} megaCategories={megaCategories.categories} onSubmit={save} />
}
