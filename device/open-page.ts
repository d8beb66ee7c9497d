import { ANYTHING, noteChange } from '@/core/api/changes'
import { push, replace } from '@/core/router/history'
import { isAboutRecord } from '@/core/router/route-context'
import { useAuthStore } from '@/core/session/auth-store'
import { showErrorToast } from '@/core/toast'
import { wantedWorkspaceId } from '@/core/workspace/session-loading'
import { moveTabTo, selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { requestLeave } from '@/shell/base/leave-guards'
import { openWorkspace } from '@/shell/base/workspace-switch'
import { readBusinessAddress } from './business-address'

const isOpen = (workspaceId: string) => workspaceId === selectedWorkspaceId() && workspaceId === wantedWorkspaceId()

const isSignedIn = () => useAuthStore.getState().isAuthenticated

/** Opens a page in its own business, which is selected first. A half-filled form asks before it is left. */
export function openPageOf(workspaceId: string | null, path: string) {
  requestLeave(() => {
    if (!workspaceId || isOpen(workspaceId)) return push(path)
    if (!isSignedIn()) {
      // The sign-in page comes first. It remembers the path, and then opens the business of the tab.
      moveTabTo(workspaceId)
      return push(path)
    }
    void openWorkspace(workspaceId, (failure, left) => {
      // The session had ended unnoticed.
      if (!isSignedIn()) openPageOf(workspaceId, path)
      else if (failure !== null) void showErrorToast(failure)
      // The way back must not end at a record that this business does not have.
      else if (isAboutRecord(left)) replace(path)
      else push(path)
    })
  })
}

/** For what is tapped outside the panel: a notice, a link. It may tell of what the open page does not show yet. */
export function openFromOutside(address: string) {
  const { path, workspaceId } = readBusinessAddress(address)
  openPageOf(workspaceId, path)
  noteChange(ANYTHING)
}
