// What the phone app keeps for the time without a network: a snapshot, and the changes since.

import { z } from 'zod'
import { instantToWireDay, readInstant, wireToInstant } from '@/core/dates/tehran'
import type { SyncChanges, SyncedAppointment, SyncRecord, SyncSnapshot } from '@/device/app-records'
import { ok } from '../platform/answers'
import { type Area, route, type WorkspaceContext } from '../platform/route'
import { type Change, isDeleted, type Kind, type Store, type Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { type Appointment, appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { members, personOf } from '../records/members'
import { orders, totalPriceOf } from '../records/orders'
import { serviceAnswer, services, staffServices } from '../records/services'
import { workingHours } from '../records/working-hours'
import { type Workspace, workspaces } from '../records/workspaces'
import { customerRecordAnswer } from './customers'
import { isBetweenDays } from './wire-times'

const DAY_MS = 86_400_000

const isoOf = (atMs: number) => new Date(atMs).toISOString()

/**
 * Joins a visit with its customer, its order and the staff of its items. Because the order's data
 * is part of it, a change to the order alone must also send the visit again, which `touchedBy`
 * sees to. Times leave as UTC instants.
 */
function syncedAppointment(store: Store, appointment: Stored<Appointment>): SyncedAppointment {
  const { id, workspaceId, customerId, status, notes, orderId } = appointment
  const customer = store.linked(customers, customerId)
  const order = store.linked(orders, orderId)
  return {
    id,
    workspaceId,
    customerId,
    customerName: fullNameOf(customer),
    customerPhone: customer.phone,
    startTime: isoOf(wireToInstant(appointment.startTime) ?? 0),
    endTime: isoOf(wireToInstant(appointment.endTime) ?? 0),
    status,
    notes,
    orderId,
    updatedAt: isoOf(appointment.updatedAt),
    order: { id: orderId, isOpen: order.isOpen },
    items: order.items.map((item) => {
      // This `id` is the item's and shadows the visit's. `staffName` is null when no member is
      // found for `staffId`.
      const { id, serviceId, serviceName, staffId, duration, unitPrice } = item
      const staff = store.get(members, staffId)
      const staffName = staff ? personOf(store, staff).fullName : null
      return { id, serviceId, serviceName, staffId, staffName, duration, unitPrice, totalPrice: totalPriceOf(item) }
    }),
  }
}

const syncedWorkspace = ({ id, name }: Stored<Workspace>) => ({ id, name })

/**
 * Ties a kind of record to the shape the phone gets. Snapshot and changes both go through the same
 * `shape`, so a record looks alike whichever way it arrives. `entity` is the name sent to the
 * phone, `storedAs` the one the store's changes use.
 */
function synced<T>(entity: string, kind: Kind<T>, shape: (context: WorkspaceContext, record: Stored<T>) => SyncRecord) {
  return {
    storedAs: kind.name,
    all: (context: WorkspaceContext, records: Stored<T>[]) => records.map((record) => shape(context, record)),
    change(context: WorkspaceContext, id: string) {
      // Reads the record anew instead of trusting the logged change. One that is missing or marked
      // as deleted becomes a 'delete' with null data, even if the change was an ordinary edit.
      const record = context.store.get(kind, id)
      const data = record && !isDeleted(record) ? shape(context, record) : null
      return { entity, id, op: data ? 'upsert' : 'delete', data }
    },
  }
}

/**
 * The order of the entries is also the order in which `changesOf` lists its answers, whatever the
 * order of the changes themselves.
 */
const SYNCED = {
  appointments: synced('appointment', appointments, ({ store }, visit) => syncedAppointment(store, visit)),
  customers: synced('customer', customers, (_, customer) => ({ ...customerRecordAnswer(customer) })),
  services: synced('service', services, ({ store }, service) => serviceAnswer(store, service)),
  staff: synced('staff', members, ({ store }, member) => personOf(store, member)),
  workingHours: synced('workingHours', workingHours, (_, { createdAt: _created, updatedAt: _updated, ...row }) => row),
  workspace: synced('workspace', workspaces, (_, workspace) => syncedWorkspace(workspace)),
}

/** A visit carries the items of its order, and a service those who perform it. */
function touchedBy({ store, workspace }: WorkspaceContext, { entity, id }: Change): [kind: string, id: string][] {
  // A changed order is sent as its visit, since orders have no entry of their own in `SYNCED`. An
  // order that is gone or has no appointment touches nothing.
  if (entity === orders.name) {
    const appointmentId = store.get(orders, id)?.appointmentId
    return appointmentId ? [[appointments.name, appointmentId]] : []
  }
  // A change in who performs what sends all services of the workspace again, not just the one
  // concerned.
  if (entity === staffServices.name) {
    return store.list(services, { workspaceId: workspace.id }).map((service) => [services.name, service.id])
  }
  // Other kinds stand for themselves. A kind without an entry in `SYNCED` matches no `storedAs`
  // and falls away in `changesOf`.
  return [[entity, id]]
}

/** Each record once, as it is now. */
function changesOf(context: WorkspaceContext, changes: Change[]) {
  // Changes to visit V, its order and V again all come out as V, and the set below makes one
  // answer of the three. The number of answers can therefore differ from the number of changes on
  // the page.
  const touched = changes.flatMap((change) => touchedBy(context, change))
  return Object.values(SYNCED).flatMap(({ storedAs, change }) => {
    const ids = new Set(touched.flatMap(([kind, id]) => (kind === storedAs ? id : [])))
    return [...ids].map((id) => change(context, id))
  })
}

/**
 * Query values arrive as text, hence the coercion. The cap of 31 days bounds the visits; the other
 * records come in full.
 */
const snapshotQuery = z.object({ from: z.iso.date(), days: z.coerce.number().int().min(1).max(31).default(8) })

const changesQuery = z.object({
  cursor: z.string().max(100),
  limit: z.coerce.number().int().min(1).max(500).default(500),
})

export const appSyncArea: Area = {
  routes: [
    route('GET /app/sync/snapshot', { need: 'member', query: snapshotQuery }, (context) => {
      const { store, workspace, query } = context
      const ours = { workspaceId: workspace.id }
      // Noon in Tehran stands for the day, so that stepping by whole days lands in the middle of a
      // day, well away from midnight. If the text can't be read, the snapshot starts from today.
      const firstNoon = readInstant(`${query.from}T12:00:00+03:30`) ?? context.now
      // Both ends are included, so the last day is `days - 1` steps on: from 2026-11-09 with 2
      // days gives the 9th and the 10th.
      const [first, last] = [instantToWireDay(firstNoon), instantToWireDay(firstNoon + (query.days - 1) * DAY_MS)]
      const visits = store.list(appointments, ours).filter(({ startTime }) => isBetweenDays(startTime, first, last))
      // The cursor is the workspace's newest change at this moment, so the phone can carry on from
      // it through the changes route without a gap.
      return ok({
        cursor: String(store.lastChange(workspace.id)),
        appointments: SYNCED.appointments.all(context, visits),
        customers: SYNCED.customers.all(context, store.list(customers, ours)),
        services: SYNCED.services.all(context, store.list(services, ours)),
        staff: SYNCED.staff.all(context, store.list(members, ours)),
        workingHours: SYNCED.workingHours.all(context, store.list(workingHours, ours)),
        workspace: syncedWorkspace(workspace),
      } satisfies SyncSnapshot)
    }),

    route('GET /app/sync/changes', { need: 'member', query: changesQuery }, (context) => {
      const { store, workspace, query } = context
      // Read once, so that the reset check, the new cursor and `hasMore` all speak of the same
      // state.
      const newest = store.lastChange(workspace.id)
      // A cursor from the future stems from a database that has been replaced since.
      const resetRequired = !/^\d+$/.test(query.cursor) || Number(query.cursor) > newest
      // The store is asked just when the cursor is a plain whole number. On a reset the page is
      // empty, `cursor` becomes the newest change and `hasMore` is false.
      const page = resetRequired ? [] : store.changesAfter(workspace.id, Number(query.cursor), query.limit)
      // With newest 12 and a page that ends at change 8, the answer has cursor 8 and `hasMore`
      // true. An empty page means the phone is up to date, so the cursor goes to the newest. It
      // counts changes read, not answers, and so moves on even when the page yields no answers.
      const reached = page.at(-1)?.n ?? newest
      return ok({
        changes: changesOf(context, page),
        cursor: String(reached),
        hasMore: reached < newest,
        resetRequired,
      } satisfies SyncChanges)
    }),
  ],
}
