/*
 * Decides what a visitor to the theme section gets: a hint, a refusal, a retry, a way back, a
 * skeleton or the editor. The record is read once a workspace is selected and the user may manage
 * its page, and the early returns then run from the missing workspace to the loaded record. Their
 * order matters, since the later ones rely on what the earlier ones have ruled out.
 */
import { type ReactNode, useEffect } from 'react'
import { Redirect } from '@/core/router/redirect'
import { useRead } from '@/core/use-read'
import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { ErrorState } from '@/kit/feedback/error-state'
import { FormSkeleton } from '@/kit/feedback/form-skeleton'
import { toast } from '@/kit/feedback/toast'
import { ManagersOnlyAlert } from '../parts/managers-only-alert'
import { WorkspaceOnlineSectionShell } from '../parts/workspace-online-section-shell'
import {
  WORKSPACE_ONLINE_BASE,
  WORKSPACE_ONLINE_COPY,
  WORKSPACE_ONLINE_SECTIONS,
} from '../parts/workspace-online-sections'
import { workspaceOnlineApi } from '../workspace-online-api'
import { PageThemeEditor } from './page-theme-editor'
import { THEME_COPY } from './theme-copy'

const { title, pageDescription } = WORKSPACE_ONLINE_SECTIONS.theme

const ThemeFrame = ({ children }: { children: ReactNode }) => (
  <WorkspaceOnlineSectionShell title={title} description={pageDescription}>
    {children}
  </WorkspaceOnlineSectionShell>
)

export function WorkspaceOnlineThemePage() {
  const workspace = useWorkspaceStore((state) => state.selectedWorkspace)
  const { canManageWorkspaceOnline } = useWorkspacePermissions()
  const { status, data, reload } = useRead(
    workspaceOnlineApi.get,
    workspace && canManageWorkspaceOnline ? workspace.id : null,
  )

  // Null is an answer, namely that the workspace has no public page; undefined further down means
  // that the read has not answered yet.
  const hasNoPage = data === null
  // Hooks must run on every render, so this stands before the first return. The effect tells the
  // reason once, while the redirect below does the leaving.
  useEffect(() => {
    if (hasNoPage) toast.error(THEME_COPY.notSetUp)
  }, [hasNoPage])

  if (!workspace) return <p className="text-body-sm text-ink-2">{WORKSPACE_ONLINE_COPY.noWorkspace}</p>
  if (!canManageWorkspaceOnline) {
    return (
      <ThemeFrame>
        <ManagersOnlyAlert />
      </ThemeFrame>
    )
  }
  if (status === 'failed') {
    return (
      <ThemeFrame>
        <ErrorState title={THEME_COPY.loadFailed} onRetry={reload} />
      </ThemeFrame>
    )
  }
  if (hasNoPage) return <Redirect to={WORKSPACE_ONLINE_BASE} />
  if (!data) return <FormSkeleton />

  // The editor takes its arguments once, so the key has to change with the workspace or the record
  // to start a new session.
  return (
    <ThemeFrame>
      <PageThemeEditor
        key={`${workspace.id}:${data.id}`}
        workspaceId={workspace.id}
        data={data}
        businessName={workspace.name}
      />
    </ThemeFrame>
  )
}
