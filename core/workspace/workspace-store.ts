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

/** The storage is shared by all tabs and this mark is not: one tab's switch must not move another at its next reload. */
export const workspaceOfTab = () => tabStore.get(TAB_WORKSPACE_KEY)

/** Another tab's selection is dropped, and the frame then opens this tab's own business. */
function ofThisTab(restored: WorkspaceState): WorkspaceState {
  const ownId = workspaceOfTab()
  const isForeign = restored.selectedWorkspace?.id !== ownId && restored.workspaces.some(({ id }) => id === ownId)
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

/** Before the first page is drawn: the frame then opens this business, if it is one of the user's. */
export function moveTabTo(workspaceId: string) {
  tabStore.set(TAB_WORKSPACE_KEY, workspaceId)
  void useWorkspaceStore.persist.rehydrate()
}

export function selectedWorkspaceId(): string | null {
  return useWorkspaceStore.getState().selectedWorkspace?.id ?? null
}

/** The selected workspace's id for a component; null while there is none, which pauses a `useRead`. */
export function useWorkspaceId(): string | null {
  return useWorkspaceStore((state) => state.selectedWorkspace?.id ?? null)
}
