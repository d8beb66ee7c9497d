// How far each workspace is synced, in the kv table.
import { type OfflineDb, sql } from './database'

type Marker = 'cursor' | 'snapshotAt' | 'firstDay' | 'days' | 'lastSyncAt'

/**
 * Workspace w1 and marker cursor give sync:w1:cursor, so workspaces share the kv table without
 * overwriting each other.
 */
const keyOf = (workspaceId: string, marker: Marker) => `sync:${workspaceId}:${marker}`

/**
 * Null means never written or deleted. Numbers come back as text, because writeMarker stores
 * String(value).
 */
export async function readMarker(db: OfflineDb, workspaceId: string, marker: Marker) {
  const [row] = await db.all<{ value: string | null }>(
    sql('SELECT value FROM kv WHERE key = ?', keyOf(workspaceId, marker)),
  )
  return row?.value ?? null
}

/** Null deletes the marker. */
export const writeMarker = (workspaceId: string, marker: Marker, value: string | number | null) =>
  value === null
    ? sql('DELETE FROM kv WHERE key = ?', keyOf(workspaceId, marker))
    : sql('INSERT OR REPLACE INTO kv VALUES (?, ?)', keyOf(workspaceId, marker), String(value))
