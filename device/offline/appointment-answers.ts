// Visits as the owner has left them: what the phone knows, with the waiting changes laid over it.
import { readFields, readList } from '@/core/api/read-answer'
import { readInstant } from '@/core/dates/tehran'
import { isRecord } from '@/core/is-record'
import type { SyncRecord } from '../app-records'
import { readAppointments, readEntity } from './entities'
import type { Answerer, OfflineRead } from './offline-read'
import { readSyncState } from './sync-workspace'
import { waitingRecords, withWaitingChanges } from './waiting'

/** How far the phone's clock may run ahead of the server's. */
const CLOCK_SLACK_MS = 120_000

/** In whole seconds, as a list tells it: by its milliseconds the sync's copy of the same change would look newer. */
function changedAt({ updatedAt }: SyncRecord) {
  const instant = (typeof updatedAt === 'string' && readInstant(updatedAt)) || 0
  return instant - (instant % 1000)
}

/** The visits as they are by now, without the deleted ones, and the others that the phone knows of the same days. */
async function followUp({ db, workspaceId }: OfflineRead, visits: SyncRecord[], days?: readonly [string, string]) {
  const ids = visits.map(({ id }) => String(id))
  const synced = await readAppointments(db, workspaceId, days, ids)
  const listed = visits.flatMap((visit) => {
    const copy = synced.get(String(visit.id))
    synced.delete(String(visit.id))
    if (copy === null) return []
    return [copy && changedAt(copy) > changedAt(visit) ? { ...visit, ...copy } : visit]
  })
  return { listed, others: [...synced.values()].filter((copy) => copy !== null) }
}

export const answerAppointments: Answerer = async (read) => {
  const { startDate, endDate = startDate, status, page = '1' } = read.query
  const isFirstPage = page === '1'
  const days = startDate && endDate ? ([startDate.slice(0, 10), endDate.slice(0, 10)] as const) : undefined
  const isAsked = (visit: SyncRecord) => {
    const day = String(visit.startTime).slice(0, 10)
    return (!days || (days[0] <= day && day <= days[1])) && (!status || visit.status === status)
  }
  const booked = days && isFirstPage ? waitingRecords(read.items, 'appointment.create') : []
  const shown = (visits: SyncRecord[]) =>
    [...visits.map((visit) => withWaitingChanges(read.items, visit)), ...booked].filter(isAsked)

  const sync = await readSyncState(read)
  // Of what has changed between an older list and the snapshot, the phone has never heard.
  const kept = days && sync && read.kept && read.kept.storedAt < sync.snapshotAt ? undefined : read.kept
  if (kept) {
    if (!Array.isArray(kept.data.data)) return
    const { listed, others } = await followUp(read, kept.data.data, days)
    // A list that is newer than the last sync may lack a visit because it is gone.
    const isNew = (visit: SyncRecord) =>
      kept.storedAt < (sync?.lastSyncAt ?? 0) || changedAt(visit) > kept.storedAt - CLOCK_SLACK_MS
    const data = shown([...listed, ...others.filter((visit) => isFirstPage && isNew(visit))])
    const { pagination } = kept.data
    const total = Number(readFields(pagination).total) + data.length - kept.data.data.length
    return { ...kept.data, data, ...(isRecord(pagination) && { pagination: { ...pagination, total } }) }
  }
  if (!days || !sync) return
  const data = shown((await followUp(read, [], days)).others)
  // An unknown day without visits would look like a free one, so the reader has to know of it.
  const [first, last] = sync.knownDays
  const knownDays = first <= days[0] && days[1] <= last ? undefined : sync.knownDays
  return { data, pagination: { page: 1, limit: data.length, total: data.length, totalPages: 1 }, knownDays }
}

/** For a link to a booking that the server has yet to hear of. */
export const answerWaitingAppointment: Answerer = async ({ id, items }) =>
  waitingRecords(items, 'appointment.create').find((booking) => booking.id === id)

/** Else the order's page would offer the step that was just taken once more. */
export const answerOrder: Answerer = async (read) => {
  const { db, items, kept } = read
  if (!kept || !isRecord(kept.data.appointment)) return
  const visit = kept.data.appointment
  const copy = await readEntity(db, 'appointment', String(visit.id))
  // The order does not tell when its visit was changed.
  const heardAt = Math.max((await readSyncState(read))?.lastSyncAt ?? 0, copy ? changedAt(copy) : 0)
  const appointment = withWaitingChanges(items, { ...visit, ...(kept.storedAt < heardAt && copy) })
  const hasMoved = appointment.status !== visit.status
  return { ...kept.data, appointment, ...(hasMoved && { orderStatus: appointment.status }) }
}

/** Without the requests that were decided since. */
export const answerActionRequired: Answerer = async (read) => {
  if (!read.kept) return
  const pending = readFields(read.kept.data.pending)
  const requests = readList<SyncRecord>(pending.items)
  const { listed } = await followUp(read, requests)
  const items = listed.filter((request) => withWaitingChanges(read.items, request).status === 'pending')
  const total = Number(pending.total) - (requests.length - items.length)
  return { ...read.kept.data, pending: { ...pending, items, total } }
}
