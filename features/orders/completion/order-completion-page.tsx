/*
 * Opens the completion wizard for the order in the route, or shows an alert while no workspace is
 * selected.
 */
import { useRouteParams } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert } from '@/kit/feedback/alert'
import { WIZARD_COPY } from './completion-copy'
import { OrderCompletionWizard } from './order-completion-wizard'

export function OrderCompletionPage() {
  const { orderId } = useRouteParams<{ orderId: string }>()
  const workspaceId = useWorkspaceId()

  if (!workspaceId) {
    return (
      <div className="mx-auto max-w-2xl p-4">
        <Alert>{WIZARD_COPY.noWorkspace}</Alert>
      </div>
    )
  }
  // A change of order or workspace changes the key, which mounts a new wizard with fresh state.
  return <OrderCompletionWizard key={`${workspaceId}/${orderId}`} orderId={orderId} workspaceId={workspaceId} />
}
