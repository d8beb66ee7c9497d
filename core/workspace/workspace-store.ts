import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { tabStore } from '../local-store'
import { accountState } from '../session/auth-store'
import { onSignOut } from '../session/sign-out'
import { TAB_WORKSPACE_KEY, WORKSPACE_STORAGE_KEY } from '../session/storage-keys'
import type { Workspace, WorkspaceEntry } from './workspace'

interface WorkspaceState {
  workspaces: WorkspaceEntry[]
  selectedWorkspace: Workspace | null
  isLoading: boolean
  setWorkspaces(workspaces: WorkspaceEntry[]): void
  setSelectedWorkspace(workspace: Workspace | null): void
  clearWorkspaces(): void
  setLoading(isLoading: boolean): void
}

/** All tabs share one storage. Another's selection is dropped, and the frame then opens the business that this one had. */
function ofThisTab(restored: WorkspaceState): WorkspaceState {
  // It need not be listed yet: a notice may come from one that she has joined since.
  const ownId = tabStore.get(TAB_WORKSPACE_KEY)
  const isForeign = ownId !== null && restored.selectedWorkspace?.id !== ownId
  return isForeign ? { ...restored, selectedWorkspace: null } : restored
}

export const useWorkspaceStore = create<WorkspaceState>()(
  persist(
    (set) => ({
      workspaces: [],
      selectedWorkspace: null,
      isLoading: false,
      setWorkspaces: (workspaces) => set({ workspaces }),
      setSelectedWorkspace: (selectedWorkspace) => set({ selectedWorkspace }),
      clearWorkspaces: () => set({ workspaces: [], selectedWorkspace: null }),
      setLoading: (isLoading) => set({ isLoading }),
    }),
    {
      name: WORKSPACE_STORAGE_KEY,
      storage: accountState(),
      partialize: ({ workspaces, selectedWorkspace }) => ({ workspaces, selectedWorkspace }),
      merge: (stored, state) => ofThisTab({ ...state, ...(stored as Partial<WorkspaceState>) }),
    },
  ),
)

useWorkspaceStore.subscribe(({ selectedWorkspace }) => {
  if (selectedWorkspace) tabStore.set(TAB_WORKSPACE_KEY, selectedWorkspace.id)
})

onSignOut(() => useWorkspaceStore.setState({ workspaces: [], selectedWorkspace: null, isLoading: false }))

/** Not over a page with input. The frame then opens this business, if it is one of the user's; null follows other tabs. */
export function moveTabTo(workspaceId: string | null) {
  tabStore.set(TAB_WORKSPACE_KEY, workspaceId)
  void useWorkspaceStore.persist.rehydrate()
}

export function selectedWorkspaceId(): string | null {
  return useWorkspaceStore.getState().selectedWorkspace?.id ?? null
}

/** The selected one, else that of before the reload or the sign-in. */
export const workspaceOfTab = () => selectedWorkspaceId() ?? tabStore.get(TAB_WORKSPACE_KEY)

/** The selected workspace's id for a component; null while there is none, which pauses a `useRead`. */
export function useWorkspaceId(): string | null {
  return useWorkspaceStore((state) => state.selectedWorkspace?.id ?? null)
}
