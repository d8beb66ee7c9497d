import { useQuery, useRouter } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { toast } from '@/kit/feedback/toast'
import { usePageHeader } from '@/shell/base/page-header-store'
import { useFormRevision } from '@/shell/base/use-form-revision'
import type { ServiceInput } from '../service'
import { SERVICES_PATH } from '../service-paths'
import { servicesApi } from '../services-api'
import { EDIT_SERVICE_COPY, SERVICE_FORM_COPY } from '../services-copy'
import { useServicesStore } from '../services-store'
import { useMegaCategories } from '../use-mega-categories'
import { ServiceForm } from './service-form'

export function EditServicePage() {
  usePageHeader({ title: EDIT_SERVICE_COPY.title })
  const router = useRouter()
  const serviceId = useQuery().get('id')
  const workspaceId = useWorkspaceId()
  const revision = useFormRevision()

  if (!workspaceId) return <NoWorkspaceNotice />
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

function EditService({ workspaceId, serviceId }: { workspaceId: string; serviceId: string }) {
  // From the server and not from the list, which may be a minute old: a save replaces every field.
  const stored = useRead(servicesApi.getServiceById, workspaceId, serviceId)
  const megaCategories = useMegaCategories()

  function reload() {
    void stored.reload()
    void megaCategories.reload()
  }

  async function save(values: ServiceInput) {
    const saved = await servicesApi.updateService(workspaceId, serviceId, values)
    useServicesStore.getState().updateService(serviceId, saved)
    toast.success(EDIT_SERVICE_COPY.saved)
  }

  if (stored.status === 'failed' || megaCategories.failed)
    return <ErrorState title={EDIT_SERVICE_COPY.loadFailed} onRetry={reload} />
  if (!stored.data || stored.status === 'loading' || megaCategories.loading)
    return <FormSkeleton label={SERVICE_FORM_COPY.loading} />
  return <ServiceForm service={stored.data} megaCategories={megaCategories.categories} onSubmit={save} />
}
