// The records on the phone, as the server has sent them.
import type { SyncRecord } from '../app-records'
import { type OfflineDb, sql } from './database'

export function writeEntity(kind: string, workspaceId: string, record: SyncRecord) {
  const { id, startTime, updatedAt } = record
  const day = kind === 'appointment' ? /^\d{4}-\d{2}-\d{2}/.exec(String(startTime))?.[0] : null
  return sql(
    'INSERT OR REPLACE INTO entities (entity, id, workspace_id, day, data, updated_at) VALUES (?, ?, ?, ?, ?, ?)',
    kind,
    String(id ?? ''),
    workspaceId,
    day ?? null,
    JSON.stringify(record),
    typeof updatedAt === 'string' ? updatedAt : null,
  )
}

export const deleteEntity = (kind: string, id: string) =>
  sql('DELETE FROM entities WHERE entity = ? AND id = ?', kind, id)

export const deleteEntities = (workspaceId: string) => sql('DELETE FROM entities WHERE workspace_id = ?', workspaceId)

async function select<Entity>(db: OfflineDb, condition: string, ...values: string[]) {
  const rows = await db.all<{ data: string }>(sql(`SELECT data FROM entities WHERE ${condition}`, ...values))
  return rows.map(({ data }): Entity => JSON.parse(data))
}

export async function readEntity<Entity = SyncRecord>(db: OfflineDb, kind: string, id: string) {
  const [record] = await select<Entity>(db, 'entity = ? AND id = ?', kind, id)
  return record ?? null
}

/** In the order of their writing. */
export const readEntities = <Entity = SyncRecord>(db: OfflineDb, workspaceId: string, kind: string) =>
  select<Entity>(db, 'workspace_id = ? AND entity = ? ORDER BY rowid', workspaceId, kind)

/** Both Jalali days are included. */
export const readAppointmentsBetween = (db: OfflineDb, workspaceId: string, from: string, to: string) =>
  select<SyncRecord>(
    db,
    "workspace_id = ? AND entity = 'appointment' AND day BETWEEN ? AND ? ORDER BY day",
    workspaceId,
    from.slice(0, 10),
    to.slice(0, 10),
  )
