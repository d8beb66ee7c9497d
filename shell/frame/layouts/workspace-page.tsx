import type { ReactNode } from 'react'
import { getErrorMessage } from '@/core/errors/error-message'
import { usePlace } from '@/core/router/route-context'
import { useRead } from '@/core/use-read'
import { loadAndSelectWorkspace, workspaceToOpen } from '@/core/workspace/session-loading'
import { useWorkspaceId, useWorkspaceStore } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { ListSkeleton } from '@/kit/feedback/list-skeleton'
import { useWorkspaceSwitch } from '@/shell/base/workspace-switch'
import { SWITCHER_COPY } from '../chrome/chrome-copy'

/** The page, once it is certain in which business it works. */
export function WorkspacePage({ className, children }: { className: string; children: ReactNode }) {
  const place = usePlace()
  const isLeft = useWorkspaceSwitch(({ isLeaving, leftPlace }) => isLeaving || leftPlace === place)
  const isUnopened = useWorkspaceStore((state) => state.workspaces.length > 0 && !state.selectedWorkspace)
  const workspaceId = useWorkspaceId()

  // Keyed, so that what was typed or loaded for one business is never saved into another.
  return (
    <div key={workspaceId} className={className}>
      {isLeft ? <ListSkeleton /> : isUnopened ? <OpenWorkspace /> : children}
    </div>
  )
}

/** After a sign-in on a bad line the businesses may be known and none of them read. */
function OpenWorkspace() {
  const entry = useWorkspaceStore((state) => workspaceToOpen(state.workspaces))
  const { status, error, reload } = useRead(loadAndSelectWorkspace, entry?.id ?? null)
  if (status !== 'failed') return <ListSkeleton />
  return <ErrorState title={SWITCHER_COPY.failed(entry?.name ?? '', getErrorMessage(error))} onRetry={reload} />
}
