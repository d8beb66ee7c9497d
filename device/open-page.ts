import { ANYTHING, noteChange } from '@/core/api/changes'
import { getErrorMessage } from '@/core/errors/error-message'
import { currentPlace, push, replace } from '@/core/router/history'
import { isAboutRecord } from '@/core/router/route-context'
import { useAuthStore } from '@/core/session/auth-store'
import { showErrorToast } from '@/core/toast'
import { loadAndSelectWorkspace, wantedWorkspaceId } from '@/core/workspace/session-loading'
import { moveTabTo, selectedWorkspaceId } from '@/core/workspace/workspace-store'
import { requestLeave } from '@/shell/base/leave-guards'
import { beginSwitch, endSwitch } from '@/shell/base/workspace-switch'
import { readBusinessAddress } from './business-address'

const isOpen = (workspaceId: string) => workspaceId === selectedWorkspaceId() && workspaceId === wantedWorkspaceId()

const isSignedIn = () => useAuthStore.getState().isAuthenticated

/** Opens a page in its own business, which is selected first. A half-filled form asks before it is left. */
export function openPageOf(workspaceId: string | null, path: string) {
  requestLeave(async () => {
    if (isSignedIn() && workspaceId && !isOpen(workspaceId)) {
      const isAwaited = beginSwitch(workspaceId)
      const failure = await loadAndSelectWorkspace(workspaceId).then(() => null, getErrorMessage)
      // Another notice was tapped meanwhile, or another business chosen.
      if (!isAwaited()) return
      const left = currentPlace()
      // Pushed onto itself, a page stays the same place, and would stay covered.
      endSwitch(failure === null && left.address !== path ? left : null)
      // Else the session had ended unnoticed.
      if (failure !== null && isSignedIn()) return void showErrorToast(failure)
      // The way back must not end at a record that this business does not have.
      if (failure === null && isAboutRecord(left.address)) return replace(path)
    }
    // Signed out, the sign-in page comes first. It remembers the path, and then opens the business of the tab.
    if (!isSignedIn() && workspaceId) moveTabTo(workspaceId)
    push(path)
  })
}

/** For what is tapped outside the panel: a notice, a link. It may tell of what the open page does not show yet. */
export function openFromOutside(address: string) {
  const { path, workspaceId } = readBusinessAddress(address)
  openPageOf(workspaceId, path)
  noteChange(ANYTHING)
}
