import { create } from 'zustand'
import type { Place } from '@/core/router/history'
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

/** The old page goes at once. The result says whether no later switch, not even to the same business, took its place. */
export function beginSwitch(id: string) {
  const begun = { awaitedId: id, isLeaving: id !== selectedWorkspaceId(), leftPlace: null }
  useWorkspaceSwitch.setState(begun, true)
  return () => useWorkspaceSwitch.getState() === begun
}

export const endSwitch = (leftPlace: Place | null) => useWorkspaceSwitch.setState({ ...IDLE, leftPlace })
