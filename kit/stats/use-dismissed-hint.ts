import { useState } from 'react'
import { localStore } from '@/core/local-store'
import { useWorkspaceId } from '@/core/workspace/workspace-store'

function readDismissal(storageKey: string | null) {
  const stored = storageKey ? localStore.get(storageKey) : null
  return { storageKey, version: stored === null ? null : Number(stored) }
}

/**
 * Remembers per workspace that a hint was dismissed. A higher `version` brings it back, so a hint about
 * a count returns once the count has grown.
 */
export function useDismissedHint(key: string, version = 0) {
  const workspaceId = useWorkspaceId()
  const storageKey = workspaceId ? `vorla:hint:${key}:${workspaceId}` : null

  // Read while drawing, not in an effect: a dismissed hint must not flash and push the page down.
  const [dismissal, setDismissal] = useState(() => readDismissal(storageKey))
  if (dismissal.storageKey !== storageKey) setDismissal(readDismissal(storageKey))

  function dismiss() {
    setDismissal({ storageKey, version })
    if (storageKey) localStore.set(storageKey, String(version))
  }

  return { dismissed: dismissal.version !== null && version <= dismissal.version, dismiss }
}
