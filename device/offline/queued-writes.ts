// The four writes that can wait for the network. Each gives a record shaped like the server's answer.
import { createIdempotencyKey } from '@/core/api/idempotency'
import type { Try } from '@/core/api/intent'
import type {
  ApiAppointment,
  AppointmentCreateBody,
  AppointmentCreateService,
  StatusChangeOptions,
} from '@/features/calendar/appointment'
import type { AppointmentStatus } from '@/features/calendar/appointment-status'
import type { Customer, CustomerCreateBody } from '@/features/customers/customer'
import { writeEntity } from './entities'
import { queueWrite, readKnown } from './outbox'
import { readOutbox } from './outbox-rows'
import { requireStarted } from './started'

export { discardOutboxItem } from './outbox'
export { requestSync, syncAfresh } from './sync'

/**
 * Writes straight to the stored records and bypasses the outbox, so nothing is queued for the
 * server.
 */
export const keepVisit = async (workspaceId: string, visit: { id: string }) =>
  requireStarted().db.run(writeEntity('appointment', workspaceId, { ...visit }))

/**
 * Reads through the outbox as well: a customer created without a network is found by its waiting
 * creation, and waiting changes are applied. Null when neither source knows the record.
 */
async function readSyncedEntity(kind: string, id = '') {
  const { db } = requireStarted()
  return readKnown(db, await readOutbox(db), kind, id)
}

/**
 * The id is temporary. If the server answers with another, the outbox replaces it by text in the
 * other items, so it must be unique enough not to occur there by chance.
 */
function newRecord(workspaceId: string) {
  const now = new Date().toISOString()
  return { id: createIdempotencyKey(), workspaceId, createdAt: now, updatedAt: now }
}

/**
 * One line stands for one unit, so a price of 500 gives '500' as both unit and total price. The
 * duration is the booked one, not the stored service's. An unknown service gets a blank name, and
 * unknown staff are left out.
 */
async function expectedItem(id: string, { serviceId, staffId, duration, notes, price }: AppointmentCreateService) {
  const service = await readSyncedEntity('service', serviceId)
  const staff = await readSyncedEntity('staff', staffId)
  const { firstName = null, lastName = null, fullName = null } = staff ?? {}
  return {
    id,
    serviceId,
    staffId,
    duration,
    notes,
    unitPrice: String(price),
    totalPrice: String(price),
    service: { id: serviceId, name: service?.name ?? '', estimatedDuration: duration },
    staff: staff ? { id: String(staff.id), firstName, lastName, fullName } : undefined,
  }
}

/**
 * Line ids are built from the appointment's: a1 with two services gives a1-0 and a1-1. Promise.all
 * keeps the lines in the order of the services, whichever read ends first.
 */
async function expectedOrder(appointmentId: string, { customerId, services }: AppointmentCreateBody) {
  const customer = await readSyncedEntity('customer', customerId)
  const { firstName = '', lastName = '', phone = '' } = customer ?? {}
  return {
    id: '',
    orderStatus: 'pending',
    customer: customer ? { id: String(customer.id), firstName, lastName, phone } : undefined,
    items: await Promise.all(services.map((line, index) => expectedItem(`${appointmentId}-${index}`, line))),
  }
}

/** The key is that of the request that failed: if it did reach the server, the replay books nothing more. */
export async function queueAppointmentCreate(
  workspaceId: string,
  body: AppointmentCreateBody,
  { idempotencyKey, isCorrected }: Try,
) {
  const { customerId, startTime, endTime, notes } = body
  // This one id goes into entityId, the body and the record. They must agree, because later
  // changes find the creation by its entityId, and queueWrite sets the record's id from it.
  const record = newRecord(workspaceId)
  const order = await expectedOrder(record.id, body)
  return queueWrite<ApiAppointment>({
    id: idempotencyKey,
    workspaceId,
    op: 'appointment.create',
    entityId: record.id,
    payload: {
      isCorrected,
      body: { ...body, id: record.id, workspaceId },
      record: { ...record, customerId, startTime, endTime, notes, status: 'pending', orderId: '', order },
    },
  })
}

/** Of an appointment that the phone has never stored, this and the next give only the id and the changed field. */
export const queueAppointmentStatus = (
  workspaceId: string,
  entityId: string,
  status: AppointmentStatus,
  options: StatusChangeOptions,
) =>
  queueWrite<ApiAppointment>({
    id: createIdempotencyKey(),
    workspaceId,
    op: 'appointment.status',
    entityId,
    payload: { status, options },
  })

/**
 * Each edit is a row of its own with a new key; an earlier one still waiting is not overwritten.
 * Once an edit is done, deleteDone also removes older refused ones for the same appointment.
 */
export const queueAppointmentNotes = (workspaceId: string, entityId: string, notes: string) =>
  queueWrite<ApiAppointment>({
    id: createIdempotencyKey(),
    workspaceId,
    op: 'appointment.notes',
    entityId,
    payload: { notes },
  })

/** The key is that of the request that failed. */
export function queueCustomerCreate(
  workspaceId: string,
  body: CustomerCreateBody,
  { idempotencyKey, isCorrected }: Try,
) {
  // Spread after the body in the payload's record, so its id, workspace and times win over fields
  // of the same name. Unlike a booking's, the body to send does not get the temporary id.
  const record = newRecord(workspaceId)
  // Trimming removes the space that a missing part leaves: no first name and the last name 'Lee'
  // give 'Lee', not ' Lee'.
  const fullName = `${body.firstName ?? ''} ${body.lastName ?? ''}`.trim()
  return queueWrite<Customer>({
    id: idempotencyKey,
    workspaceId,
    op: 'customer.create',
    entityId: record.id,
    payload: {
      isCorrected,
      body: { ...body },
      record: { ...body, ...record, fullName, isActive: true, _pending: true },
    },
  })
}
