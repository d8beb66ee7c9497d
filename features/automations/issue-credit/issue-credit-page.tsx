/*
 * Guards the credit form: it opens only with a workspace, a `customerId` in the query and an
 * owner, and otherwise a notice with a way back takes its place.
 */
import { useQuery, useRouter } from '@/core/router'
import { useWorkspaceAccess } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { goBackOr } from '@/shell/base/route-history'
import { ISSUE_COPY } from './issue-credit-copy'
import { IssueCreditForm } from './issue-credit-form'

export function IssueCreditPage() {
  const router = useRouter()
  const customerId = useQuery().get('customerId')
  const workspaceId = useWorkspaceId()
  const { isOwner } = useWorkspaceAccess()

  if (workspaceId && customerId && isOwner) {
    // The key remounts the form when the workspace or customer changes. Without it the amount and
    // terms typed for one customer would stay in state and be issued to the next.
    return <IssueCreditForm key={`${workspaceId}/${customerId}`} workspaceId={workspaceId} customerId={customerId} />
  }
  return (
    <div className="flex min-h-safe-screen flex-col items-center justify-center gap-4 px-6 text-center">
      <h1 className="text-body text-ink-2">{ISSUE_COPY.ownerOnly}</h1>
      <Button type="button" variant="neutral" onClick={() => goBackOr(router, '/customers')}>
        {ISSUE_COPY.back}
      </Button>
    </div>
  )
}
