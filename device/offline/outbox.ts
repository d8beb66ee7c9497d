// The life of a queued write. Each step is one transaction, so the app may be closed between any two.
import { readInstant } from '@/core/dates/tehran'
import { invalidateOrderLists } from '@/features/orders/order-keys'
import type { SyncRecord } from '../app-records'
import type { SqlStatement } from '../native-plugins'
import { isPending, noteServerId, type OutboxItem, type OutboxOp, serverIdOf } from '../offline-store'
import type { OfflineDb } from './database'
import { deleteEntity, readEntity, writeEntity } from './entities'
import { writeMarker } from './markers'
import { deleteItem, insertItem, noteAttempt, readOutbox, renumberOthers } from './outbox-rows'
import { type Refused, replayItem } from './replay'
import { refreshOfflineStore, requireStarted, type Started, startedEngine } from './started'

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

/** Later than every waiting item, also within one millisecond or after the phone's clock was set back. */
async function nextQueueTime(db: OfflineDb, workspaceId: string) {
  const newest = (await readOutbox(db, workspaceId)).at(-1)
  return new Date(Math.max(Date.now(), (readInstant(newest?.createdAt) ?? 0) + 1)).toISOString()
}

const withServerIds = <Value>(value: Value): Value =>
  JSON.parse(JSON.stringify(value), (_, inner) => (typeof inner === 'string' ? serverIdOf(inner) : inner))

type WriteRequest = Pick<OutboxItem, 'id' | 'workspaceId' | 'op' | 'entityId' | 'payload'> & { optimistic: object }

/** Stores the write with the record that it expects, and gives that record. */
export async function queueWrite<Expected>(request: WriteRequest) {
  const { db } = requireStarted()
  const record = await inTurn(async () => {
    const { optimistic, ...write } = withServerIds(request)
    const { workspaceId, op, entityId } = write
    const createdAt = await nextQueueTime(db, workspaceId)
    const base = isCreate(op) ? null : await readEntity(db, OUTBOX_ENTITY[op], entityId)
    const expected = { ...base, ...optimistic, id: entityId, _pending: true }
    await db.batch([insertItem({ ...write, createdAt }), writeEntity(OUTBOX_ENTITY[op], workspaceId, expected)])
    return expected
  })
  await refreshOfflineStore()
  invalidateOrderLists(request.workspaceId)
  return record as Expected
}

/** Runs the statements, and with them gives the items behind this one the id that the server knows. */
async function renumbering(db: OfflineDb, item: OutboxItem, serverId: string, statements: SqlStatement[]) {
  if (serverId === item.entityId) return void (await db.batch(statements))
  await db.batch([...statements, deleteEntity(OUTBOX_ENTITY[item.op], item.entityId), renumberOthers(item, serverId)])
  noteServerId(item.entityId, serverId)
}

async function complete(db: OfflineDb, item: OutboxItem, answered: SyncRecord | undefined) {
  const kind = OUTBOX_ENTITY[item.op]
  const id = String(answered?.id ?? item.entityId)
  const record = answered ?? (await readEntity(db, kind, item.entityId))
  const written = record ? [writeEntity(kind, item.workspaceId, { ...record, id, _pending: undefined })] : []
  await renumbering(db, item, id, [deleteItem(item.id), ...written])
}

const noteRefusal = (db: OfflineDb, item: OutboxItem, refused: Refused) =>
  renumbering(db, item, refused.existingId ?? item.entityId, [noteAttempt(item.id, refused)])

/** Replays the pending items in order, until one of them has to wait. */
export async function drainOutbox({ db, workspaceId }: Started) {
  let hasAnswers = false
  try {
    for (;;) {
      const item = (await readOutbox(db, workspaceId)).find(isPending)
      if (!item) return
      const outcome = await replayItem(item)
      await inTurn(() => ('record' in outcome ? complete(db, item, outcome.record) : noteRefusal(db, item, outcome)))
      if ('status' in outcome && outcome.status === 'pending') return
      hasAnswers = true
    }
  } finally {
    // The screens still draw what the queued writes expected, under temporary ids.
    if (hasAnswers) invalidateOrderLists(workspaceId)
  }
}

async function undoing(db: OfflineDb, { id, workspaceId, op, entityId }: OutboxItem, items: OutboxItem[]) {
  const kind = OUTBOX_ENTITY[op]
  if (isCreate(op)) return [deleteEntity(kind, entityId)]
  // Only the server knows what a change has overwritten here, and it has no change to report: ask for a snapshot.
  // That spares marked records, so the mark goes with the last item about this one.
  const isLast = items.every((other) => other.id === id || other.entityId !== entityId)
  const record = isLast && (await readEntity(db, kind, entityId))
  const unmarking = record ? [writeEntity(kind, workspaceId, { ...record, _pending: undefined })] : []
  return [writeMarker(workspaceId, 'snapshotAt', null), ...unmarking]
}

export async function discardOutboxItem(id: string) {
  const started = startedEngine()
  if (!started) return
  const { db, workspaceId } = started
  await inTurn(async () => {
    const items = await readOutbox(db, workspaceId)
    const item = items.find((queued) => queued.id === id)
    if (item) await db.batch([deleteItem(id), ...(await undoing(db, item, items))])
  })
  await refreshOfflineStore()
  invalidateOrderLists(workspaceId)
}
