import { Fragment, type ReactNode } from 'react'
import { useLiveRead } from '@/core/business-changes'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { announcePageChange, type PageChange, usePageChanges } from './page-changes'
import type { WorkspaceOnline } from './workspace-online'
import { workspaceOnlineApi } from './workspace-online-api'
import { WorkspaceOnlineSectionShell } from './workspace-online-section-shell'
import { WORKSPACE_ONLINE_COPY, type WorkspaceOnlineSection } from './workspace-online-sections'

export interface LoadedPage {
  workspaceId: string
  page: WorkspaceOnline
  /** Shows what a write has changed, here and to the record's other readers. */
  change: (changed: PageChange) => void
}

interface LoadedSectionProps {
  section: WorkspaceOnlineSection
  children: (loaded: LoadedPage) => ReactNode
}

/** Reads the record for a section page and stands in for it until then. Having no public page counts as a failure. */
export function LoadedSection({ section, children }: LoadedSectionProps) {
  const workspaceId = useWorkspaceId()
  const { status, data: page, reload, setData } = useLiveRead(workspaceOnlineApi.get, workspaceId)
  usePageChanges(workspaceId, setData)

  if (!workspaceId) return <p className="text-body-sm text-ink-2">{WORKSPACE_ONLINE_COPY.noWorkspace}</p>
  if (!page && status === 'loading') return <FormSkeleton />
  if (!page) {
    return (
      <WorkspaceOnlineSectionShell title={section.title} description={section.pageDescription}>
        <ErrorState title={WORKSPACE_ONLINE_COPY.loadFailed} onRetry={reload} />
      </WorkspaceOnlineSectionShell>
    )
  }

  const change = (changed: PageChange) => announcePageChange(workspaceId, changed)
  return <Fragment key={workspaceId}>{children({ workspaceId, page, change })}</Fragment>
}
