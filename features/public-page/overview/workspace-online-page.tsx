/*
 * Draws the overview of a business's public page: its link, the switch that shows or hides it, and
 * the list of sections. The outer component finds the selected business and the inner one loads
 * its record through useOverview. Permission, failure and loading are settled in that order before
 * anything of the record is drawn. A business with no page yet still gets the section list, which
 * is handed the enrol action.
 */
import { CircleAlert, Copy, ExternalLink } from 'lucide-react'
import { copyText } from '@/core/copy-text'
import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Button } from '@/kit/actions/button'
import { Alert, AlertDescription } from '@/kit/feedback/alert'
import { ErrorState } from '@/kit/feedback/error-state'
import { Skeleton } from '@/kit/feedback/skeleton'
import { toast } from '@/kit/feedback/toast'
import { ListGroup } from '@/kit/lists/list-group'
import { SwitchRow } from '@/kit/lists/switch-row'
import { ManagersOnlyAlert } from '../parts/managers-only-alert'
import { WorkspaceOnlineSectionShell } from '../parts/workspace-online-section-shell'
import { WORKSPACE_ONLINE_COPY } from '../parts/workspace-online-sections'
import { publicPageUrl } from '../public-page-url'
import { OVERVIEW_COPY } from './overview-copy'
import { WorkspaceOnlineSectionList } from './section-list'
import { useOverview } from './use-overview'

/**
 * The numbers serve as React keys for the skeleton's rows; their count sets its height.
 */
const PLACEHOLDER_ROWS = [1, 2, 3, 4, 5, 6, 7, 8]

/**
 * The key on Overview remounts it when another business is selected. useOverview relies on this,
 * since its busy flag and its order of status changes belong to one business.
 */
export function WorkspaceOnlinePage() {
  const workspaceId = useWorkspaceId()
  return (
    <WorkspaceOnlineSectionShell title={OVERVIEW_COPY.title}>
      {workspaceId ? (
        <Overview key={workspaceId} workspaceId={workspaceId} />
      ) : (
        <Alert>
          <CircleAlert />
          <AlertDescription>{WORKSPACE_ONLINE_COPY.noWorkspace}</AlertDescription>
        </Alert>
      )}
    </WorkspaceOnlineSectionShell>
  )
}

/**
 * Both hooks run before the early returns, as React needs the same hooks in each render. The
 * record is therefore asked for even when the managers' alert is what gets drawn.
 */
function Overview({ workspaceId }: { workspaceId: string }) {
  const { canManageWorkspaceOnline } = useWorkspacePermissions()
  const { status, page, reload, enroll, isEnrolling, setShown, statusBusy } = useOverview(workspaceId)

  // Checked before the read's status, so someone without the permission sees this alert and not a
  // load error with a retry button.
  if (!canManageWorkspaceOnline) return <ManagersOnlyAlert />
  if (status === 'failed') return <ErrorState title={WORKSPACE_ONLINE_COPY.loadFailed} onRetry={reload} />
  if (status === 'loading') return <OverviewSkeleton />

  // The page can be null here, when the read has finished and found none. The link is then null as
  // well, and both the link buttons and the switch are left out.
  const link = publicPageUrl(page)
  return (
    <>
      {link && <LinkActions link={link} />}
      {page && (
        <ListGroup>
          <SwitchRow
            id="workspace-online-status"
            title={OVERVIEW_COPY.status}
            checked={page.status === 'active'}
            disabled={statusBusy}
            onCheckedChange={setShown}
          />
        </ListGroup>
      )}
      <WorkspaceOnlineSectionList data={page} onEnroll={enroll} isEnrolling={isEnrolling} />
    </>
  )
}

function LinkActions({ link }: { link: string }) {
  async function copy() {
    // copyText answers whether it worked, and either outcome is told in a toast.
    if (await copyText(link)) toast.success(OVERVIEW_COPY.copied)
    else toast.error(OVERVIEW_COPY.copyFailed)
  }

  return (
    <div className="flex gap-2">
      <Button asChild variant="tonal" className="max-sm:flex-1">
        <a href={link} target="_blank" rel="noopener noreferrer">
          <ExternalLink data-icon="inline-start" className="rtl:-scale-x-100" />
          {OVERVIEW_COPY.view}
        </a>
      </Button>
      <Button type="button" variant="neutral" size="icon" aria-label={OVERVIEW_COPY.copy} onClick={copy}>
        <Copy />
      </Button>
    </div>
  )
}

function OverviewSkeleton() {
  return (
    <div className="divide-y divide-line">
      {PLACEHOLDER_ROWS.map((row) => (
        <div key={row} className="py-1">
          <Skeleton className="h-16 w-full" />
        </div>
      ))}
    </div>
  )
}
