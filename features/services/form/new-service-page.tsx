/*
 * Shows the form for a new service once a workspace is chosen, the user is not staff and the
 * categories have loaded. Submitted values go to `saveNewService` together with an intent that
 * belongs to the mounted form.
 */
import { useIntent } from '@/core/api/intent'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { usePageHeader } from '@/shell/base/page-header-store'
import { NEW_SERVICE_COPY, SERVICE_FORM_COPY } from '../services-copy'
import { useMegaCategories } from '../use-mega-categories'
import { saveNewService } from './save-new-service'
import { ServiceForm } from './service-form'

export function NewServicePage() {
  usePageHeader({ title: NEW_SERVICE_COPY.title })
  const workspaceId = useWorkspaceId()
  const { isStaff } = useWorkspaceAccess()
  if (!workspaceId) return <NoWorkspaceNotice />
  if (isStaff) return <Alert>{PERMISSION_COPY.ownerOrAdminOnly}</Alert>
  // Another workspace gets a new key, so the form and its intent start afresh and nothing typed
  // for one workspace is saved in the other.
  return <NewService key={workspaceId} workspaceId={workspaceId} />
}

function NewService({ workspaceId }: { workspaceId: string }) {
  // Held here rather than made in `onSubmit`, so a second try from the same form is sent with the
  // same intent as the first.
  const intent = useIntent()
  const { categories, loading, failed, reload } = useMegaCategories()

  if (failed) return <ErrorState title={NEW_SERVICE_COPY.categoriesFailed} onRetry={() => reload()} />
  if (loading) return <FormSkeleton label={SERVICE_FORM_COPY.loading} />
  return <ServiceForm megaCategories={categories} onSubmit={(values) => saveNewService(workspaceId, values, intent)} />
}
