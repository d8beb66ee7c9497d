// Visits as the owner has left them: what the phone knows, with the waiting changes laid over it.
import { readList } from '@/core/api/read-answer'
import { readInstant } from '@/core/dates/tehran'
import { isRecord } from '@/core/is-record'
import type { SyncRecord } from '../app-records'
import { isPending } from '../offline-store'
import { readAppointmentsBetween } from './entities'
import type { Answerer, OfflineRead } from './offline-read'
import { readOutbox } from './outbox-rows'

/** How far the phone's clock may run ahead of the server's. */
const CLOCK_SLACK_MS = 120_000

/** In whole seconds, as a list tells it: by its milliseconds the sync's copy of the same change would look newer. */
function changedAt({ updatedAt }: SyncRecord) {
  const instant = (typeof updatedAt === 'string' && readInstant(updatedAt)) || 0
  return instant - (instant % 1000)
}

/** From the outbox, not from the stored records: a sync may have overwritten those since. */
async function waitingChanges({ db, workspaceId }: OfflineRead) {
  const changes = new Map<unknown, SyncRecord>()
  for (const { op, entityId, payload } of (await readOutbox(db, workspaceId)).filter(isPending)) {
    if (op === 'appointment.status') changes.set(entityId, { ...changes.get(entityId), status: payload.status })
    if (op === 'appointment.notes') changes.set(entityId, { ...changes.get(entityId), notes: payload.notes })
  }
  return (appointment: SyncRecord): SyncRecord => ({ ...appointment, ...changes.get(appointment.id) })
}

/** A kept list may be days older than the last sync, and a booking that it lacks would look like a free hour. */
function bringUpToDate(listed: SyncRecord[], stored: SyncRecord[], storedAt: number, isFirstPage: boolean) {
  const unlisted = new Map(stored.map((appointment) => [String(appointment.id), appointment]))
  const known = listed.map((appointment) => {
    const copy = unlisted.get(String(appointment.id))
    unlisted.delete(String(appointment.id))
    return copy && changedAt(copy) > changedAt(appointment) ? { ...appointment, ...copy } : appointment
  })
  const isNew = (appointment: SyncRecord) => appointment._pending || changedAt(appointment) > storedAt - CLOCK_SLACK_MS
  return isFirstPage ? [...known, ...[...unlisted.values()].filter(isNew)] : known
}

export const answerAppointments: Answerer = async (read) => {
  const { db, workspaceId, query, kept, isSynced } = read
  const { startDate, endDate = startDate, status, page = '1' } = query
  const stored = startDate && endDate ? await readAppointmentsBetween(db, workspaceId, startDate, endDate) : undefined
  const changed = await waitingChanges(read)
  const shown = (list: SyncRecord[]) => list.map(changed).filter((one) => !status || one.status === status)

  if (kept) {
    if (!Array.isArray(kept.data.data)) return
    const listed = readList<SyncRecord>(kept.data.data)
    return { ...kept.data, data: shown(bringUpToDate(listed, stored ?? [], kept.storedAt, page === '1')) }
  }
  if (!stored || !isSynced) return
  if (page !== '1') return { data: [], pagination: { page: Number(page), limit: 50, total: 0, totalPages: 1 } }
  const data = shown(stored)
  return { data, pagination: { page: 1, limit: data.length, total: data.length, totalPages: 1 } }
}

/** Else the order's page would offer the step that was just taken once more. */
export const answerOrder: Answerer = async (read) => {
  const order = read.kept?.data
  if (!order || !isRecord(order.appointment)) return
  const appointment = (await waitingChanges(read))(order.appointment)
  const hasMoved = appointment.status !== order.appointment.status
  return { ...order, appointment, ...(hasMoved && { orderStatus: appointment.status }) }
}
