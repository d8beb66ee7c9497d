// The life of a queued write. Each step is one transaction, so the app may be closed between any two.
import { ANYTHING, noteChange } from '@/core/api/changes'
import { readInstant } from '@/core/dates/tehran'
import { invalidateOrderLists } from '@/features/orders/order-keys'
import type { SyncRecord } from '../app-records'
import type { SqlStatement } from '../native-plugins'
import { isPending, noteServerId, type OutboxItem, type OutboxOp, serverIdOf } from '../offline-store'
import type { OfflineDb } from './database'
import { deleteEntity, readEntity, writeEntity } from './entities'
import { readKeptVisit } from './kept-visit'
import {
  deleteDone,
  deleteItem,
  insertItem,
  noteAttempt,
  noteError,
  readOutbox,
  renumberOthers,
  takePlaceOf,
} from './outbox-rows'
import { type Refused, replayItem } from './replay'
import { refreshOfflineStore, requireStarted, startedEngine } from './started'
import { changeOf, withWaitingChanges } from './waiting'

const OUTBOX_ENTITY = {
  'appointment.create': 'appointment',
  'appointment.status': 'appointment',
  'appointment.notes': 'appointment',
  'customer.create': 'customer',
} satisfies Record<OutboxOp, string>

const isCreate = (op: OutboxOp) => op.endsWith('.create')

let lastTurn: Promise<unknown> = Promise.resolve()

/** One change of the outbox at a time: a write queued in the middle of a renumbering would keep the temporary id. */
function inTurn<Result>(change: () => Promise<Result>) {
  const turn = lastTurn.then(change)
  lastTurn = turn.catch(() => {})
  return turn
}

/** The screens still draw what the item made of the record: as done, or under a temporary id. */
function reloadScreens({ op, workspaceId }: OutboxItem) {
  // The customer list follows nothing smaller.
  if (op === 'customer.create') noteChange(ANYTHING)
  else invalidateOrderLists(workspaceId)
}

/** Later than every waiting item, also within one millisecond or after the phone's clock was set back. */
function nextQueueTime(items: OutboxItem[]) {
  return new Date(Math.max(Date.now(), (readInstant(items.at(-1)?.createdAt) ?? 0) + 1)).toISOString()
}

/** The record as the owner has left it, also one that only an item of the outbox knows. */
export async function readKnown(db: OfflineDb, items: OutboxItem[], kind: string, id: string) {
  const creation = items.find(({ op, entityId }) => isCreate(op) && entityId === id)
  const record = (await readEntity(db, kind, id)) ?? creation?.payload.record
  return record ? withWaitingChanges(items, record) : null
}

const withServerIds = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value), (_, inner) => (typeof inner === 'string' ? serverIdOf(inner) : inner))

type WriteRequest = Pick<OutboxItem, 'id' | 'workspaceId' | 'op' | 'entityId' | 'payload'>

/** Stores the write, and gives the record as the write leaves it. A creation brings its own. */
export async function queueWrite<Expected>(request: WriteRequest) {
  const { db } = requireStarted()
  const record = await inTurn(async () => {
    const write = withServerIds(request)
    const { op, entityId, payload } = write
    const items = await readOutbox(db)
    const known =
      payload.record ?? (await readKnown(db, items, OUTBOX_ENTITY[op], entityId)) ?? (await readKeptVisit(db, entityId))
    const record = { ...known, ...changeOf(write), id: entityId }
    await db.batch([insertItem({ ...write, payload: { ...payload, record }, createdAt: nextQueueTime(items) })])
    return record
  })
  await refreshOfflineStore()
  invalidateOrderLists(request.workspaceId)
  return record as Expected
}

/** Runs the statements, and with them gives the items behind this one the id that the server knows. */
async function renumbering(db: OfflineDb, item: OutboxItem, serverId: string, statements: SqlStatement[]) {
  if (serverId === item.entityId) return void (await db.batch(statements))
  await db.batch([...statements, ...forgetting(item), renumberOthers(item, serverId)])
  noteServerId(item.entityId, serverId)
}

/** Earlier builds kept a record for the creation, beside those of the server. */
const forgetting = ({ op, entityId }: OutboxItem) => (isCreate(op) ? [deleteEntity(OUTBOX_ENTITY[op], entityId)] : [])

async function complete(db: OfflineDb, item: OutboxItem, answered: SyncRecord | undefined) {
  const kind = OUTBOX_ENTITY[item.op]
  const id = String(answered?.id ?? item.entityId)
  const stored = answered ? null : await readEntity(db, kind, item.entityId)
  const record = answered ?? (stored && { ...stored, ...changeOf(item) })
  const written = record ? [writeEntity(kind, item.workspaceId, { ...record, id })] : []
  await renumbering(db, item, id, [deleteDone(item), ...written])
}

const noteRefusal = (db: OfflineDb, item: OutboxItem, refused: Refused) =>
  renumbering(db, item, refused.existingId ?? item.entityId, [noteAttempt(item.id, refused)])

/** The server has just done everything else, so the write that it did not digest counts as having broken it. */
export const countBreak = (db: OfflineDb, { id, error }: OutboxItem) =>
  db.run(noteError(id, { status: null, code: null, message: '', ...error, breaks: (error?.breaks ?? 0) + 1 }))

/** Replays the pending items of every business in order, until one of them has to wait. Gives that one if it is suspect. */
export async function drainOutbox(db: OfflineDb): Promise<OutboxItem | undefined> {
  const settled: OutboxItem[] = []
  try {
    for (;;) {
      const item = (await readOutbox(db)).find(isPending)
      if (!item) return
      const outcome = await replayItem(item)
      await inTurn(() => ('record' in outcome ? complete(db, item, outcome.record) : noteRefusal(db, item, outcome)))
      if ('status' in outcome && outcome.status === 'pending') return outcome.isSuspect ? item : undefined
      settled.push(item)
    }
  } finally {
    settled.forEach(reloadScreens)
  }
}

/** The owner has made another record in place of the refused one. What was done to that one is now done to this. */
export async function replaceItem(id: string, recordId: string) {
  const db = startedEngine()?.db
  const item = await inTurn(async () => {
    const found = db && (await readOutbox(db)).find((queued) => queued.id === id)
    if (found) await renumbering(db, found, recordId, [deleteItem(id), takePlaceOf(found, recordId)])
    return found
  })
  await refreshOfflineStore()
  if (item) reloadScreens(item)
}

/** With a creation go the changes of the record that will now never be. */
export async function discardOutboxItem(id: string) {
  const db = startedEngine()?.db
  if (!db) return
  const item = await inTurn(async () => {
    const items = await readOutbox(db)
    const found = items.find((queued) => queued.id === id)
    if (!found) return
    const discarded = isCreate(found.op) ? items.filter(({ entityId }) => entityId === found.entityId) : [found]
    await db.batch([...discarded.map((each) => deleteItem(each.id)), ...forgetting(found)])
    return found
  })
  await refreshOfflineStore()
  if (item) reloadScreens(item)
}
