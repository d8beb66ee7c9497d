/*
 * Guards the payment method pages and hands the id of the current workspace to the content it lets
 * through.
 */
import type { ReactNode } from 'react'
import { PERMISSION_COPY } from '@/core/shared-copy'
import { useWorkspacePermissions } from '@/core/workspace/use-workspace-access'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { Alert } from '@/kit/feedback/alert'
import { NoWorkspaceNotice } from '@/kit/feedback/no-workspace-notice'

/** Draws its content for the owner alone, and afresh for each of her businesses. */
export function OwnerOnly({ children }: { children: (workspaceId: string) => ReactNode }) {
  const workspaceId = useWorkspaceId()
  const { isOwner } = useWorkspacePermissions()
  // The workspace is checked first, because the content is called with an id that must not be
  // empty.
  if (!workspaceId) return <NoWorkspaceNotice />
  if (!isOwner) return <Alert>{PERMISSION_COPY.ownerOnlySetting}</Alert>
  // The key makes React remount the content when the workspace changes, so no draft or picked type
  // is carried into another one.
  return (
    <div key={workspaceId} className="flex flex-col gap-4">
      {children(workspaceId)}
    </div>
  )
}
