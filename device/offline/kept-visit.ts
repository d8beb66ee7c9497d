import { isRecord } from '@/core/is-record'
import type { SyncRecord } from '../app-records'
import { type OfflineDb, sql } from './database'

/** An order has its visit inside it, and a visit its order. */
function findVisit(value: unknown, id: string): SyncRecord | undefined {
  if (isRecord(value)) {
    const { appointment, customer, customerId, items } = value
    if (isRecord(appointment) && appointment.id === id) {
      return { ...appointment, customerId, orderId: value.id, order: { id: value.id, customer, items } }
    }
    if (value.id === id && isRecord(value.order)) return value
  }
  if (typeof value !== 'object' || value === null) return
  for (const inner of Object.values(value)) {
    const found = findVisit(inner, id)
    if (found) return found
  }
}

/** A visit that lies beyond the synced days, as the newest answer showed it on which the owner may have acted. */
export async function readKeptVisit(db: OfflineDb, id: string) {
  const rows = await db.all<{ body: string }>(
    sql('SELECT body FROM responses WHERE instr(body, ?) ORDER BY stored_at DESC LIMIT 5', id),
  )
  for (const { body } of rows) {
    const visit = findVisit(JSON.parse(body), id)
    if (visit) return visit
  }
  return null
}
