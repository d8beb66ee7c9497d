/*
 * Gives a section page its record, or draws what belongs in its place. The selected business and
 * the permission decide what is read, and a chain of early returns handles no business, loading,
 * no page and failure. What is left is a loaded record, passed to the render function with a way
 * to merge changes into it.
 */
import { Fragment, type ReactNode } from 'react'
import { Redirect } from '@/core/router'
import { useLiveRead } from '@/core/use-changes'
import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import type { WorkspaceOnline } from '../workspace-online'
import { workspaceOnlineApi } from '../workspace-online-api'
import { ManagersOnlyAlert } from './managers-only-alert'
import { WorkspaceOnlineSectionShell } from './workspace-online-section-shell'
import { WORKSPACE_ONLINE_BASE, WORKSPACE_ONLINE_COPY, type WorkspaceOnlineSection } from './workspace-online-sections'

export interface LoadedPage {
  workspaceId: string
  page: WorkspaceOnline
  /** Shows what a write has answered, without a new read. */
  change: (changed: (page: WorkspaceOnline) => Partial<WorkspaceOnline>) => void
}

interface LoadedSectionProps {
  section: WorkspaceOnlineSection
  children: (loaded: LoadedPage) => ReactNode
}

/** Reads the record for a section page and stands in for it until then. A business without a page is sent to enrol. */
export function LoadedSection({ section, children }: LoadedSectionProps) {
  const workspaceId = useWorkspaceId()
  const { canManageWorkspaceOnline: mayEdit } = useWorkspacePermissions()
  // Without the permission null goes in place of the id, so the business's record is not asked for
  // by id.
  const read = useLiveRead(['online'], workspaceOnlineApi.get, mayEdit ? workspaceId : null)
  const { status, data: page, reload, setData } = read

  if (!workspaceId) return <p className="text-body-sm text-ink-2">{WORKSPACE_ONLINE_COPY.noWorkspace}</p>
  // A page already held stays on screen during a reload, so a form being filled in is not swapped
  // for the skeleton.
  if (!page && status === 'loading' && mayEdit) return <FormSkeleton />
  // Null means that the read found no page, while undefined means that there is no answer to show.
  // Merging the two would send a failed load to the enrol screen.
  if (page === null) return <Redirect to={WORKSPACE_ONLINE_BASE} />
  if (!page) {
    return (
      <WorkspaceOnlineSectionShell title={section.title} description={section.pageDescription}>
        {mayEdit ? <ErrorState title={WORKSPACE_ONLINE_COPY.loadFailed} onRetry={reload} /> : <ManagersOnlyAlert />}
      </WorkspaceOnlineSectionShell>
    )
  }

  // Merges into the record shown at that moment, not the one from this render, so two changes in a
  // row both last.
  const change: LoadedPage['change'] = (changed) => setData((shown) => shown && { ...shown, ...changed(shown) })
  // The key remounts the children when the business changes, so no form state passes from one to
  // the next.
  return <Fragment key={workspaceId}>{children({ workspaceId, page, change })}</Fragment>
}
