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

/** A list that was read before the deletion still holds the visit, so its row stays, with nothing in it. */
export const emptyAppointment = (workspaceId: string, id: string) =>
  sql(
    "INSERT OR REPLACE INTO entities (entity, id, workspace_id, data) VALUES ('appointment', ?, ?, 'null')",
    id,
    workspaceId,
  )

/** The visits of these Jalali days, both included, and the named ones wherever they are. Null for a deleted one. */
export async function readAppointments(
  db: OfflineDb,
  workspaceId: string,
  [from, to]: readonly [string, string] = ['', ''],
  ids: string[] = [],
) {
  const rows = await db.all<{ id: string; data: string }>(
    sql(
      `SELECT id, data FROM entities WHERE workspace_id = ? AND entity = 'appointment'
         AND (day BETWEEN ? AND ? OR id IN (${ids.map(() => '?').join()})) ORDER BY day`,
      ...[workspaceId, from, to, ...ids],
    ),
  )
  return new Map(rows.map(({ id, data }): [string, SyncRecord | null] => [id, JSON.parse(data)]))
}
