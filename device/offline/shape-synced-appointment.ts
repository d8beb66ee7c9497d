/*
 * Rebuilds a flat appointment from the sync as the nested record the calendar reads. Snapshots and
 * change pages both pass their appointments through here before they are stored. The result is a
 * new object, so a field that is not named in it is dropped.
 */
import { instantToWire, readInstant } from '@/core/dates/tehran'
import type { SyncedAppointment, SyncedAppointmentItem, SyncRecord } from '../app-records'

/**
 * Needs both the T and a closing offset: `T09:30:00+03:30` passes, `T09:30:00` and
 * `T09:30:00+0330` do not.
 */
const isZonedInstant = (time: unknown) => typeof time === 'string' && /T.*(?:Z|[+-]\d{2}:\d{2})$/.test(time)

function toTehranJalali(time: string | undefined) {
  const instant = isZonedInstant(time) ? readInstant(time) : null
  // A time without an offset, or one that cannot be read, stays as it came.
  return instant === null ? time : instantToWire(instant)
}

function shapeItem(item: Partial<SyncedAppointmentItem>) {
  const { id, serviceId, serviceName, staffId, staffName } = item
  const duration = item.duration ?? 0
  return {
    id,
    serviceId,
    staffId: staffId ?? undefined,
    duration,
    unitPrice: String(item.unitPrice ?? 0),
    totalPrice: String(item.totalPrice ?? 0),
    service: serviceId ? { id: serviceId, name: serviceName ?? '', estimatedDuration: duration } : undefined,
    staff: staffId ? { id: staffId, fullName: staffName ?? null } : undefined,
  }
}

/** The sync sends flat appointments with instants; the calendar reads them nested, on the Jalali wall clock. */
export function shapeSyncedAppointment(record: SyncRecord): SyncRecord {
  const synced: Partial<SyncedAppointment> = record
  // Either sign marks a flat record, even an empty `items` array; a record with neither is
  // returned as the same object.
  if (!Array.isArray(synced.items) && !isZonedInstant(synced.startTime)) return record
  const { id, workspaceId, customerId, customerName, customerPhone, status, orderId, updatedAt, order } = synced
  return {
    id,
    workspaceId,
    customerId,
    status,
    orderId,
    updatedAt,
    startTime: toTehranJalali(synced.startTime),
    endTime: toTehranJalali(synced.endTime),
    notes: synced.notes ?? undefined,
    order: {
      id: order?.id ?? orderId,
      orderStatus: order?.isOpen === false ? 'completed' : undefined,
      customer: customerId
        ? { id: customerId, firstName: customerName ?? '', lastName: '', phone: customerPhone ?? '' }
        : undefined,
      items: synced.items?.map(shapeItem) ?? [],
    },
  }
}
