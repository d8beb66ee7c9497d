/*
 * Shows the run history of the automation named in the route. The screen draws the header and the
 * way back, while the inner list reads the workspace and the route, hands both ids to
 * `useAutomationRuns` and shows whichever state comes back. Further pages are appended on demand
 * through the same hook.
 */
import { ArrowRight, History } from 'lucide-react'
import { Link, useQuery, useRouteParams } from '@/core/router'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { AppEmptyState } from '@/kit/feedback/app-empty-state'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'
import { ListGroup } from '@/kit/lists/list-group'
import { PageHeader } from '@/shell/base/page-header'
import { usePageHeader } from '@/shell/base/page-header-store'
import { AUTOMATIONS_PATH, CUSTOMER_CREDITS_PATH } from '../automation-paths'
import { RunRow } from './run-row'
import { RUNS_COPY } from './runs-copy'
import { useAutomationRuns } from './use-automation-runs'

export function AutomationRunsScreen() {
  // `?from=credits` changes the title, the description and the back link. The list does not look
  // at it, so the same runs are read either way.
  const isOfCredits = useQuery().get('from') === 'credits'
  const title = isOfCredits ? RUNS_COPY.creditTitle : RUNS_COPY.title
  usePageHeader({ title })

  return (
    <div className="flex flex-col gap-4">
      <div className="flex items-center gap-3">
        <Button asChild variant="ghost" size="sm" className="-ms-2">
          <Link href={isOfCredits ? CUSTOMER_CREDITS_PATH : AUTOMATIONS_PATH}>
            <ArrowRight data-icon="inline-start" />
            {RUNS_COPY.back}
          </Link>
        </Button>
        <PageHeader title={title} description={isOfCredits && RUNS_COPY.creditDescription} />
      </div>
      <Runs />
    </div>
  )
}

function Runs() {
  const workspaceId = useWorkspaceId()
  const { automationId } = useRouteParams<{ automationId: string }>()
  // The hook has to run before the early returns below, since React needs the same hooks on each
  // render. That is why it accepts null for either id.
  const { name, runs, error, hasMore, isLoadingMore, loadMore, retry } = useAutomationRuns(
    workspaceId,
    automationId ?? null,
  )

  if (!workspaceId) return <NoWorkspaceNotice />
  // An error is checked before the list, because after a failed read `runs` may be undefined and
  // the skeleton would hide the retry.
  if (error) return <ErrorState title={error} onRetry={retry} />
  if (!runs) return <ListSkeleton rows={5} />
  // Undefined above means not read yet; an empty array is an answer, so it gets its own message.
  if (runs.length === 0) {
    return (
      <AppEmptyState
        size="compact"
        icon={History}
        title={RUNS_COPY.emptyTitle}
        description={RUNS_COPY.emptyDescription}
      />
    )
  }

  return (
    <>
      <ListGroup>
        {runs.map((run) => (
          <RunRow key={run.id} run={run} automationName={name} />
        ))}
      </ListGroup>
      {hasMore && (
        <Button variant="neutral" className="self-center" busy={isLoadingMore} onClick={loadMore}>
          {RUNS_COPY.more}
        </Button>
      )}
    </>
  )
}
