import { useEffect } from 'react'
import type { Read } from '@/core/use-read'
import type { WorkspaceOnline } from './workspace-online'
import { invalidateWorkspaceOnline } from './workspace-online-keys'

export type PageChange = (page: WorkspaceOnline) => Partial<WorkspaceOnline>

const listeners = new Set<(workspaceId: string, change: PageChange) => void>()

/** Tells whichever screen shows the record now: an upload often outlasts the page that began it. */
export function announcePageChange(workspaceId: string, change: PageChange) {
  for (const listener of listeners) listener(workspaceId, change)
  void invalidateWorkspaceOnline(workspaceId)
}

/** Keeps a screen's own copy of the record in step with what is announced. */
export function usePageChanges(workspaceId: string | null, setData: Read<WorkspaceOnline | null>['setData']) {
  useEffect(() => {
    function follow(changedId: string, change: PageChange) {
      if (changedId === workspaceId) setData((shown) => shown && { ...shown, ...change(shown) })
    }
    listeners.add(follow)
    return () => void listeners.delete(follow)
  }, [workspaceId, setData])
}
