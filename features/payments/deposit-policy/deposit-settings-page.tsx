/*
 * Shows the deposit settings of the current workspace, or the introduction if deposits were never
 * set up there. One hook supplies both the policy and the editing functions, which are spread into
 * the switch and the rows, so a save made in either updates what both show.
 */
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { useWorkspaceAutomationsQuietly } from '@/features/automations/use-workspace-automations-quietly'
import { InlineRetryAlert } from '@/kit/feedback/inline-retry-alert'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { PageHeader } from '@/shell/base/page-header'
import { depositEverSetUp } from '../deposit-eligibility'
import { depositErrorMessage } from '../deposit-errors'
import { DepositCards } from './deposit-cards'
import { DepositIntro } from './deposit-intro'
import { DepositSwitch } from './deposit-switch'
import { POLICY_COPY, SETTINGS_COPY } from './policy-copy'
import { PolicyRows } from './policy-rows'
import { useDepositPolicy } from './use-deposit-policy'

export function DepositSettingsPage() {
  const workspaceId = useWorkspaceId()
  return (
    <div className="flex flex-col gap-6">
      <PageHeader title={SETTINGS_COPY.title} />
      {workspaceId ? <WorkspaceDeposits key={workspaceId} workspaceId={workspaceId} /> : <NoWorkspaceNotice />}
    </div>
  )
}

/**
 * Keyed by workspace in the page above, so a switch of workspace starts with fresh state.
 */
function WorkspaceDeposits({ workspaceId }: { workspaceId: string }) {
  const { policy, hasFailed, error, reload, editing } = useDepositPolicy(workspaceId)
  // Only the data is used: trouble with this read raises no error on the page.
  const { data: automations } = useWorkspaceAutomationsQuietly(workspaceId)
  // Null means not known yet and is kept apart from false, or the introduction would flash up
  // while the policy loads.
  const isSetUp = policy ? depositEverSetUp(policy.settings, automations) : null

  // Comes before the skeleton check, since a first read that fails leaves no policy and would
  // otherwise look like endless loading.
  if (hasFailed)
    return <InlineRetryAlert message={depositErrorMessage(error, POLICY_COPY.loadFailed)} onRetry={reload} />
  if (!policy || isSetUp === null) return <ListSkeleton />
  if (!isSetUp) return <DepositIntro />
  return (
    <>
      <DepositSwitch policy={policy} {...editing} />
      <PolicyRows settings={policy.settings} {...editing} />
      <DepositCards workspaceId={workspaceId} />
    </>
  )
}
