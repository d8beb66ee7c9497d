import { useWorkspaceStore } from '@/core/workspace/workspace-store'

/** Who works alone is shown no staff names and no staff pickers. */
export const useIsSoloWorkspace = () => useWorkspaceStore((state) => state.selectedWorkspace?.mode === 'solo')
