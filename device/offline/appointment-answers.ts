// Visits as the owner has left them: what the phone knows, with the waiting changes laid over it.
import { readFields, readList } from '@/core/api/read-answer'
import { readInstant } from '@/core/dates/tehran'
import { isRecord } from '@/core/is-record'
import type { SyncRecord } from '../app-records'
import { readAppointmentsBetween } from './entities'
import type { Answerer } from './offline-read'
import { readKnownDays } from './sync-workspace'
import { waitingRecords, withWaitingChanges } from './waiting'

/** How far the phone's clock may run ahead of the server's. */
const CLOCK_SLACK_MS = 120_000

/** In whole seconds, as a list tells it: by its milliseconds the sync's copy of the same change would look newer. */
function changedAt({ updatedAt }: SyncRecord) {
  const instant = (typeof updatedAt === 'string' && readInstant(updatedAt)) || 0
  return instant - (instant % 1000)
}

/** A kept list may be days older than the last sync, and a booking that it lacks would look like a free hour. */
function bringUpToDate(listed: SyncRecord[], stored: SyncRecord[], storedAt: number, isFirstPage: boolean) {
  const unlisted = new Map(stored.map((appointment) => [String(appointment.id), appointment]))
  const known = listed.map((appointment) => {
    const copy = unlisted.get(String(appointment.id))
    unlisted.delete(String(appointment.id))
    return copy && changedAt(copy) > changedAt(appointment) ? { ...appointment, ...copy } : appointment
  })
  const isNew = (appointment: SyncRecord) => changedAt(appointment) > storedAt - CLOCK_SLACK_MS
  return isFirstPage ? [...known, ...[...unlisted.values()].filter(isNew)] : known
}

export const answerAppointments: Answerer = async ({ db, workspaceId, query, items, kept, isSynced }) => {
  const { startDate, endDate = startDate, status, page = '1' } = query
  const isFirstPage = page === '1'
  const days = startDate && endDate ? ([startDate.slice(0, 10), endDate.slice(0, 10)] as const) : undefined
  const stored = days ? await readAppointmentsBetween(db, workspaceId, ...days) : []
  const isAsked = ({ startTime }: SyncRecord) => {
    const day = String(startTime).slice(0, 10)
    return days !== undefined && days[0] <= day && day <= days[1]
  }
  const booked = isFirstPage ? waitingRecords(items, 'appointment.create').filter(isAsked) : []
  const shown = (list: SyncRecord[]) =>
    [...list.map((one) => withWaitingChanges(items, one)), ...booked].filter((one) => !status || one.status === status)

  if (kept) {
    if (!Array.isArray(kept.data.data)) return
    const listed = readList<SyncRecord>(kept.data.data)
    return { ...kept.data, data: shown(bringUpToDate(listed, stored, kept.storedAt, isFirstPage)) }
  }
  const known = isSynced && (await readKnownDays(db, workspaceId))
  if (!days || !known || days[1] < known[0] || known[1] < days[0]) return
  // An unknown day without visits would look like a free one, so the reader has to know of it.
  const knownDays = known[0] <= days[0] && days[1] <= known[1] ? undefined : known
  if (!isFirstPage)
    return { data: [], pagination: { page: Number(page), limit: 50, total: 0, totalPages: 1 }, knownDays }
  const data = shown(stored)
  return { data, pagination: { page: 1, limit: data.length, total: data.length, totalPages: 1 }, knownDays }
}

/** For a link to a booking that the server has yet to hear of. */
export const answerWaitingAppointment: Answerer = async ({ id, items }) =>
  waitingRecords(items, 'appointment.create').find((booking) => booking.id === id)

/** Else the order's page would offer the step that was just taken once more. */
export const answerOrder: Answerer = async ({ items, kept }) => {
  const order = kept?.data
  if (!order || !isRecord(order.appointment)) return
  const appointment = withWaitingChanges(items, order.appointment)
  const hasMoved = appointment.status !== order.appointment.status
  return { ...order, appointment, ...(hasMoved && { orderStatus: appointment.status }) }
}

/** Without the requests that were decided since. */
export const answerActionRequired: Answerer = async ({ items, kept }) => {
  const pending = readFields(kept?.data.pending)
  const listed = readList<SyncRecord>(pending.items)
  const left = listed.filter((request) => withWaitingChanges(items, request).status === request.status)
  const total = Number(pending.total) - (listed.length - left.length)
  return kept && { ...kept.data, pending: { ...pending, items: left, total } }
}
