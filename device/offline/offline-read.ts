import type { OutboxItem } from '../offline-store'
import type { OfflineDb } from './database'
import type { Address } from './kept-answers'

export interface OfflineRead {
  db: OfflineDb
  workspaceId: string
  /** The record that the path names, if any. */
  id: string
  query: Address['query']
  /** The outbox of this workspace. */
  items: OutboxItem[]
  /** What the server last answered to this very read. */
  kept?: { data: Record<string, unknown>; storedAt: number }
  /** The phone has taken a snapshot of the workspace, so a record that it lacks does not exist. */
  isSynced: boolean
}

/** Gives the answer's `data`; nothing leaves the kept answer as it is. */
export type Answerer = (read: OfflineRead) => Promise<object | undefined>
