/*
 * Gates a section page on its record: no workspace gives a notice, a first load a skeleton, a
 * missing record an error with a retry, and otherwise the children are called with the loaded
 * page.
 */
import { Fragment, type ReactNode } from 'react'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import type { WorkspaceOnline } from './workspace-online'
import { workspaceOnlineApi } from './workspace-online-api'
import { WorkspaceOnlineSectionShell } from './workspace-online-section-shell'
import { WORKSPACE_ONLINE_COPY, type WorkspaceOnlineSection } from './workspace-online-sections'

export interface LoadedPage {
  /**
   * Never empty here, as the children are called only after the check for a workspace.
   */
  workspaceId: string
  page: WorkspaceOnline
  /** Shows what a write has answered, without a new read. */
  change: (changed: (page: WorkspaceOnline) => Partial<WorkspaceOnline>) => void
}

interface LoadedSectionProps {
  section: WorkspaceOnlineSection
  children: (loaded: LoadedPage) => ReactNode
}

/** Reads the record for a section page and stands in for it until then. Having no public page counts as a failure. */
export function LoadedSection({ section, children }: LoadedSectionProps) {
  const workspaceId = useWorkspaceId()
  const { status, data: page, reload, setData } = useLiveRead(['online'], workspaceOnlineApi.get, workspaceId)

  if (!workspaceId) return <p className="text-body-sm text-ink-2">{WORKSPACE_ONLINE_COPY.noWorkspace}</p>
  // A new read while a page is already there keeps the children on screen, so a form being filled
  // in is not torn down.
  if (!page && status === 'loading') return <FormSkeleton />
  if (!page) {
    return (
      <WorkspaceOnlineSectionShell title={section.title} description={section.pageDescription}>
        <ErrorState title={WORKSPACE_ONLINE_COPY.loadFailed} onRetry={reload} />
      </WorkspaceOnlineSectionShell>
    )
  }

  // The merge is shallow: a nested object such as the theme has to be given whole. Without a
  // record nothing is changed.
  const change: LoadedPage['change'] = (changed) => setData((shown) => shown && { ...shown, ...changed(shown) })
  // Switching workspaces remounts the children, so what was typed for one can't be saved to
  // another.
  return <Fragment key={workspaceId}>{children({ workspaceId, page, change })}</Fragment>
}
