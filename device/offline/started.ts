// What the engine is started for, and its picture in the store.
import { logger } from '@/core/logger'
import { useOfflineStore } from '../offline-store'
import type { OfflineDb } from './database'
import { readMarker } from './markers'
import { readOutbox } from './outbox-rows'

export interface Started {
  db: OfflineDb
  workspaceId: string
}

let current: Started | null = null

export const startedEngine = () => current

export function requireStarted() {
  if (!current) throw new Error('offline mode is not active')
  return current
}

export function setStarted(started: Started | null) {
  current = started
  useOfflineStore.setState({ active: started !== null, items: [], lastSyncAt: null })
}

/** Never rejects: a write that is queued must not look failed because it could not be listed. */
export async function refreshOfflineStore() {
  const started = current
  if (!started) return
  const { db, workspaceId } = started
  try {
    const lastSyncAt = Number(await readMarker(db, workspaceId, 'lastSyncAt')) || null
    const items = await readOutbox(db)
    if (started === current) useOfflineStore.setState({ items, lastSyncAt })
  } catch (error) {
    logger.error(error)
  }
}
