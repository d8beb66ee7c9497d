import { create } from 'zustand'
import { persist } from 'zustand/middleware'
import { accountState } from '../session/auth-store'
import { onSignOut } from '../session/sign-out'
import { WORKSPACE_STORAGE_KEY } from '../session/storage-keys'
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
    },
  ),
)

onSignOut(() => useWorkspaceStore.setState({ workspaces: [], selectedWorkspace: null, isLoading: false }))

export function selectedWorkspaceId(): string | null {
  return useWorkspaceStore.getState().selectedWorkspace?.id ?? null
}

/** The selected workspace's id for a component; null while there is none, which pauses a `useRead`. */
export function useWorkspaceId(): string | null {
  return useWorkspaceStore((state) => state.selectedWorkspace?.id ?? null)
}
