/*
 * Decides what a visitor to the deposit setup gets: a notice, a redirect to the settings, an error
 * with a retry, a skeleton or the wizard. The settings and the payment methods are read as one
 * result, so the wizard starts with both or not at all.
 */
import { Redirect } from '@/core/router'
import { useRead } from '@/core/use-read'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { depositErrorMessage } from '../deposit-errors'
import { readPolicy } from '../deposit-policy/policy-requests'
import { paymentMethodsApi } from '../payment-methods-api'
import { DEPOSIT_SETTINGS_PATH } from '../payment-settings-paths'
import { DEPOSIT_SETUP_COPY } from './setup-copy'
import { SetupWizard } from './setup-wizard'

/**
 * The two requests run side by side, and if either fails the whole read fails.
 */
async function readSetup(workspaceId: string) {
  const [{ settings }, methods] = await Promise.all([readPolicy(workspaceId), paymentMethodsApi.list(workspaceId)])
  return { settings, methods }
}

export function DepositSetupPage() {
  const workspaceId = useWorkspaceId()
  const { canManage } = useWorkspaceAccess()
  const { status, data: stored, error, reload } = useRead(readSetup, canManage ? workspaceId : null)

  // The order matters: permission is settled before failure and loading, so someone who may not
  // manage is redirected instead of being left with a skeleton or an error.
  if (!workspaceId) return <NoWorkspaceNotice />
  if (!canManage || stored?.settings.enabled) return <Redirect to={DEPOSIT_SETTINGS_PATH} />
  if (status === 'failed') {
    return <ErrorState title={depositErrorMessage(error, DEPOSIT_SETUP_COPY.loadFailed)} onRetry={reload} />
  }
  if (!stored) return <FormSkeleton />
  // The wizard copies its props into state when it mounts. The key remounts it for another
  // workspace, so no draft or card of the previous one is carried over.
  return <SetupWizard key={workspaceId} workspaceId={workspaceId} {...stored} />
}
