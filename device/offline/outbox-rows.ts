import type { OutboxError, OutboxItem } from '../offline-store'
import { type OfflineDb, sql } from './database'

type Row = Omit<OutboxItem, 'payload' | 'error'> & { payload: string; error: string | null }
type NewItem = Pick<OutboxItem, 'id' | 'workspaceId' | 'op' | 'entityId' | 'payload' | 'createdAt'>

/** Of every business, in replay order. */
export async function readOutbox(db: OfflineDb): Promise<OutboxItem[]> {
  const rows = await db.all<Row>(
    sql(
      `SELECT id, workspace_id AS workspaceId, op, entity_id AS entityId, payload, status, attempts, error,
        created_at AS createdAt, updated_at AS updatedAt
       FROM outbox ORDER BY created_at, id`,
    ),
  )
  return rows.map((row) => ({
    ...row,
    payload: JSON.parse(row.payload),
    attempts: Number(row.attempts),
    error: JSON.parse(row.error ?? 'null'),
  }))
}

export const insertItem = ({ id, workspaceId, op, entityId, payload, createdAt }: NewItem) =>
  sql(
    `INSERT INTO outbox (id, workspace_id, op, entity_id, payload, status, created_at, updated_at)
     VALUES (?, ?, ?, ?, ?, 'pending', ?, ?)`,
    ...[id, workspaceId, op, entityId, JSON.stringify(payload), createdAt, createdAt],
  )

export const deleteItem = (id: string) => sql('DELETE FROM outbox WHERE id = ?', id)

/** With it go the refused ones whose place it has taken: the last wish is fulfilled. */
export const deleteDone = ({ id, op, entityId, createdAt }: OutboxItem) =>
  sql(
    "DELETE FROM outbox WHERE id = ? OR (op = ? AND entity_id = ? AND created_at < ? AND status <> 'pending')",
    ...[id, op, entityId, createdAt],
  )

export const noteAttempt = (id: string, { status, error }: Pick<OutboxItem, 'status' | 'error'>) =>
  sql(
    'UPDATE outbox SET status = ?, error = ?, attempts = attempts + 1, updated_at = ? WHERE id = ?',
    ...[status, error && JSON.stringify(error), new Date().toISOString(), id],
  )

export const noteError = (id: string, error: OutboxError) =>
  sql("UPDATE outbox SET error = ? WHERE id = ? AND status = 'pending'", JSON.stringify(error), id)

export const reopenItem = (id: string) =>
  sql("UPDATE outbox SET status = 'pending', error = NULL, updated_at = ? WHERE id = ?", new Date().toISOString(), id)

/** If the other record waits too, it has to go ahead of what was done to this one. */
export const takePlaceOf = ({ op, createdAt }: OutboxItem, recordId: string) =>
  sql('UPDATE outbox SET created_at = ? WHERE op = ? AND entity_id = ?', createdAt, op, recordId)

/** Also the refused ones, which wait again: the server can only have refused them for the id that it did not know. */
export const renumberOthers = ({ id, entityId }: OutboxItem, serverId: string) =>
  sql(
    `UPDATE outbox SET payload = replace(payload, ?, ?), entity_id = replace(entity_id, ?, ?),
       status = 'pending', error = NULL
     WHERE id <> ? AND (entity_id = ? OR instr(payload, ?))`,
    ...[entityId, serverId, entityId, serverId, id, entityId, entityId],
  )
