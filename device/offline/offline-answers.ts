// Answers a read that the network has failed: from its kept answer, from the synced records, or from both.
import { readFields } from '@/core/api/read-answer'
import { answerActionRequired, answerAppointments, answerOrder, answerWaitingAppointment } from './appointment-answers'
import { answerCustomer, answerCustomerList, answerCustomerSearch } from './customer-answers'
import type { OfflineDb } from './database'
import { readEntities } from './entities'
import { addressOf, type Read, readKeptAnswer } from './kept-answers'
import { readMarker } from './markers'
import type { Answerer } from './offline-read'
import { readOutbox } from './outbox-rows'

/**
 * Query values are text, so the field is turned into text too: a stored true matches 'true'. An
 * empty query matches every record.
 */
const hasFields = (record: object, fields: object) =>
  Object.entries(fields).every(([name, value]) => String(readFields(record)[name]) === value)

/** The booking form must be fillable, and the calendar drawn, also for what was never opened with a network. */
const syncedList =
  (kind: string, name: string): Answerer =>
  async ({ db, workspaceId, query, kept, isSynced }) => {
    // Undefined makes answerOffline fall back on the kept body. Without a snapshot there is no
    // list either, since an empty one would claim that nothing exists.
    if (kept || !isSynced) return
    const records = await readEntities(db, workspaceId, kind)
    return { [name]: records.filter((record) => hasFields(record, query)) }
  }

/**
 * The first matching pattern wins, so order counts: '/customers/workspaces/w1/search' would
 * otherwise be taken for a customer whose id is 'search', and '/orders/action-required' for a
 * single order.
 */
const ANSWERERS: [path: RegExp, answer: Answerer][] = [
  [/^\/appointments$/, answerAppointments],
  [/^\/appointments\/(?<id>[^/]+)$/, answerWaitingAppointment],
  [/^\/orders\/action-required$/, answerActionRequired],
  [/^\/orders\/[^/]+$/, answerOrder],
  [/^\/customers\/workspaces\/[^/]+$/, answerCustomerList],
  [/^\/customers\/workspaces\/[^/]+\/search$/, answerCustomerSearch],
  [/^\/customers\/workspaces\/[^/]+\/(?<id>[^/]+)$/, answerCustomer],
  [/^\/workspace\/(?<workspaceId>[^/]+)\/services$/, syncedList('service', 'services')],
  [/^\/working-hours$/, syncedList('workingHours', 'workingHours')],
]

/** Nothing when the phone knows no answer. */
export async function answerOffline(db: OfflineDb, read: Read) {
  const { path, query } = addressOf(read)
  const kept = await readKeptAnswer(db, { path, query })
  const [pattern, answer] = ANSWERERS.find(([pattern]) => pattern.test(path)) ?? []
  // A workspace named in the path wins over the query's: '/workspace/w1/services' gives w1.
  const { id = '', workspaceId = query.workspaceId } = pattern?.exec(path)?.groups ?? {}
  // Without an answerer or a workspace, only the kept body can serve, and it may be undefined.
  if (!answer || !workspaceId) return kept?.body

  const isSynced = (await readMarker(db, workspaceId, 'cursor')) !== null
  const known = kept && { data: readFields(kept.body.data), storedAt: kept.storedAt }
  // The outbox table holds the items of every business.
  const items = (await readOutbox(db)).filter((item) => item.workspaceId === workspaceId)
  const data = await answer({ db, workspaceId, id, query, items, kept: known, isSynced })
  // New data replaces the kept data, while the envelope's other fields stay.
  return data ? { ...kept?.body, success: true, data } : kept?.body
}
