import { useLayoutEffect } from 'react'
import { logger } from '@/core/logger'
import { useWorkspaceId } from '@/core/workspace/workspace-store'
import { startOffline, stopOffline } from '../offline-engine'

/** Keeps the offline engine started for the selected workspace. */
export function OfflineController() {
  const workspaceId = useWorkspaceId()

  // A layout effect: the engine must be listening before the page's first read has failed.
  useLayoutEffect(() => {
    if (!workspaceId) return
    startOffline(workspaceId).catch(logger.error)
    return stopOffline
  }, [workspaceId])

  return null
}
