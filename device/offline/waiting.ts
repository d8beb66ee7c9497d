// What the waiting writes make of the records that the server has sent. It is worked out at each read and stored nowhere,
// so a record is drawn as changed for exactly as long as its item waits in the outbox.
import type { SyncRecord } from '../app-records'
import { isPending, type OutboxItem } from '../offline-store'

/** The fields that the item changes in a record which exists. */
export function changeOf({ op, payload }: Pick<OutboxItem, 'op' | 'payload'>): SyncRecord {
  // Of an earlier change the record may say that the customer got an SMS. Of this one nobody has.
  if (op === 'appointment.status') return { status: payload.status, customerTexted: undefined }
  return op === 'appointment.notes' ? { notes: payload.notes } : {}
}

export function withWaitingChanges(items: OutboxItem[], record: SyncRecord): SyncRecord {
  const about = items.filter((item) => isPending(item) && item.entityId === record.id)
  return Object.assign({}, record, ...about.map(changeOf))
}

/** Those that the server has yet to hear of, in the order of their making. */
export function waitingRecords<Entity = SyncRecord>(items: OutboxItem[], op: 'appointment.create' | 'customer.create') {
  const made = items.filter((item) => isPending(item) && item.op === op)
  return made.flatMap(({ payload: { record } }) => (record ? [withWaitingChanges(items, record) as Entity] : []))
}
