import { create } from 'zustand'
import { getErrorMessage } from '@/core/errors/error-message'
import { currentPlace, type Place, whenHistoryRests } from '@/core/router/history'
import { loadAndSelectWorkspace } from '@/core/workspace/session-loading'
import { selectedWorkspaceId } from '@/core/workspace/workspace-store'

interface WorkspaceSwitch {
  awaitedId: string | null
  /** The page of the business that is being left. Nothing more may be changed on it. */
  isLeaving: boolean
  /** A page of the business that was left, drawn until the code of the next one is there. */
  leftPlace: Place | null
}

const IDLE: WorkspaceSwitch = { awaitedId: null, isLeaving: false, leftPlace: null }

export const useWorkspaceSwitch = create<WorkspaceSwitch>()(() => IDLE)

/**
 * The old page goes at once, and `goOn` may then lead from its address to another; else it comes back. Not called when a
 * later switch, even to the same business, has taken this one's place.
 */
export async function openWorkspace(id: string, goOn: (failure: string | null, left: string) => void) {
  const begun: WorkspaceSwitch = { awaitedId: id, isLeaving: id !== selectedWorkspaceId(), leftPlace: null }
  const isAwaited = () => useWorkspaceSwitch.getState() === begun
  useWorkspaceSwitch.setState(begun, true)
  const failure = await loadAndSelectWorkspace(id).then(() => null, getErrorMessage)
  if (!isAwaited()) return

  const left = currentPlace()
  goOn(failure, left.address)
  whenHistoryRests(() => {
    if (isAwaited()) useWorkspaceSwitch.setState({ ...IDLE, leftPlace: left === currentPlace() ? null : left })
  })
}
