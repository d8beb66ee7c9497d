/*
 * Serves the customer records of one business: listing, searching, creating, changing, deleting,
 * blocking, importing and a report on visits. Requests are checked by the zod schemas, the
 * handlers work on the store, and customer records leave through one function that shapes the
 * answer. Deleting only stamps deletedAt and the record goes on holding its phone, so a lookup by
 * phone has three results: free, held by a present customer, or held by a deleted one. Creating,
 * changing and importing all depend on that distinction.
 */
import { z } from 'zod'
import { daysBetween } from '@/core/dates/days'
import { instantToWire, instantToWireDay, tehranNow } from '@/core/dates/tehran'
import { parseJalaliDateTime } from '@/core/dates/wire'
import {
  type Customer as CustomerAnswer,
  type CustomerPage,
  parseCustomerBirthDateValue,
} from '@/features/customers/customer'
import { matchesFields, matchesSearch } from '@/features/customers/customer-match'
import type { ImportCheck, ImportCounts } from '@/features/customers/customers-api'
import type { CustomerReport } from '@/features/home/reports-api'
import { ok, paginate, refuse } from '../platform/answers'
import { mobileField, pageFields } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { type Appointment, appointments } from '../records/appointments'
import { type Customer, customers, NEW_CUSTOMER } from '../records/customers'

const CUSTOMERS_COPY = {
  nameMissing: 'نام مشتری را بنویسید.',
  nameTooLong: 'نام و نام خانوادگی هر کدام حداکثر ۵۰ حرف است.',
  phoneTaken: 'این شماره برای مشتری دیگری ثبت شده است.',
  phoneOfDeleted: 'این شماره برای مشتری حذف‌شده‌ای ثبت شده است.',
}

/** An address book often knows people by one name only. */
const person = z.object({
  firstName: z.string().trim().min(1, CUSTOMERS_COPY.nameMissing).max(50, CUSTOMERS_COPY.nameTooLong),
  lastName: z.string().trim().max(50, CUSTOMERS_COPY.nameTooLong),
  phone: mobileField,
})

/**
 * An empty string is how an email or birth date is cleared, so both accept it beside a valid
 * value. The date is checked as sent and then cut to ten characters, the length of 1370-05-14.
 */
const details = z.object({
  email: z.union([z.literal(''), z.email().max(254)]),
  birthDate: z
    .string()
    .refine((text) => text === '' || parseCustomerBirthDateValue(text) !== undefined)
    .transform((text) => text.slice(0, 10)),
  notes: z.string().max(1000),
})

/**
 * Only the names and the phone must be present. What is left out of the details comes from
 * NEW_CUSTOMER when the record is stored.
 */
const createBody = person.extend(details.partial().shape)
/**
 * The online booking block and deletedAt are not among these fields, and zod drops unknown keys,
 * so an update can neither lift a block nor bring back a deleted customer.
 */
const updateBody = createBody.extend({ isActive: z.boolean() }).partial()

const searchText = z.string().default('')

/**
 * Takes deletedAt out and turns the two instants into wire text. The other fields pass through as
 * stored, so a field added to the record also reaches the client unless it is taken out here.
 */
export function customerRecordAnswer({
  deletedAt: _,
  createdAt,
  updatedAt,
  ...customer
}: Stored<Customer>): CustomerAnswer {
  return {
    ...customer,
    fullName: fullNameOf(customer),
    createdAt: instantToWire(createdAt),
    updatedAt: instantToWire(updatedAt),
  }
}

/**
 * The store lists oldest first and leaves out deleted customers unless asked for them.
 */
const newestFirst = (store: Store, workspaceId: string) => store.list(customers, { workspaceId }).reverse()

/**
 * Returns quietly only when nobody in the business holds the phone. It relies on refuse not
 * returning: otherwise a deleted holder would run on into the second refusal. Only that second one
 * names the holder.
 */
function refuseTakenPhone(store: Store, workspaceId: string, phone: string) {
  const holder = store.findUnique(customers, phone, workspaceId)
  if (!holder) return
  if (holder.deletedAt !== null) refuse(409, 'CUSTOMER_DELETED', CUSTOMERS_COPY.phoneOfDeleted)
  refuse(409, 'CUSTOMER_PHONE_EXISTS', CUSTOMERS_COPY.phoneTaken, {
    customerId: holder.id,
    fullName: fullNameOf(holder),
  })
}

/**
 * Gives undefined for a free phone. The two words are also used as keys of the import check and
 * the import counts, so they must stay the same in all three.
 */
function holderOf(store: Store, workspaceId: string, phone: string) {
  const holder = store.findUnique(customers, phone, workspaceId)
  return holder && (holder.deletedAt === null ? 'existing' : 'deleted')
}

/** The visit that it names is today's or the next to come, else the last one. A cancelled visit is never that. */
function reportRowOf(customerId: string, allVisits: Appointment[], now: number): CustomerReport {
  const visits = allVisits.filter((visit) => visit.customerId === customerId)
  // Wire times begin with the year and have a fixed width, so sorting them as text puts them in
  // order of time.
  const kept = visits
    .filter(({ status }) => status !== 'cancelled')
    .map(({ startTime }) => startTime)
    .sort()
  const today = instantToWireDay(now)
  // A bare day sorts before any time on it: 1405-08-18T09:00:00 is greater than 1405-08-18, so a
  // visit earlier today still counts. From the 17th, 18th and 21st it takes the 18th. If nothing
  // is left from today on, the last past visit is used.
  const nearest = kept.find((startTime) => startTime >= today) ?? kept.at(-1)
  // The days are positive for a past visit and negative for one to come, so a visit three days
  // ahead gives -3. With cancelled visits alone, both the days and the time are null.
  return {
    customerId,
    appointmentCount: visits.length,
    cancelledAppointmentCount: visits.length - kept.length,
    daysSinceLastAppointment: nearest ? daysBetween(parseJalaliDateTime(nearest), tehranNow(now)) : null,
    lastAppointmentAt: nearest ?? null,
  }
}

/**
 * The path ending in /search also fits the pattern with :id, and stands before it. Keep that order
 * if routes are matched in turn.
 */
export const customersArea: Area = {
  routes: [
    route(
      'GET /customers/workspaces/:workspaceId',
      { need: 'member', query: z.object({ ...pageFields(10), search: searchText }) },
      ({ store, workspace, query }) => {
        const all = newestFirst(store, workspace.id)
        // Filtering comes before paging, so the totals count the matches and not the whole list.
        const { items, pagination } = paginate(query.search ? all.filter(matchesSearch(query.search)) : all, query)
        return ok({ customers: items.map(customerRecordAnswer), pagination } satisfies CustomerPage)
      },
    ),

    route(
      'GET /customers/workspaces/:workspaceId/search',
      {
        need: 'member',
        query: z.object({ ...pageFields(10), phone: searchText, firstName: searchText, lastName: searchText }),
      },
      ({ store, workspace, query }) => {
        const found = newestFirst(store, workspace.id).filter(matchesFields(query))
        return ok({ customers: paginate(found, query).items.map(customerRecordAnswer) })
      },
    ),

    route('GET /customers/workspaces/:workspaceId/:id', { need: 'member', record: customers }, ({ record }) =>
      ok({ customer: customerRecordAnswer(record) }),
    ),

    route(
      'POST /customers/workspaces/:workspaceId',
      { need: 'member', keyed: true, body: createBody },
      ({ store, workspace, body }) => {
        refuseTakenPhone(store, workspace.id, body.phone)
        // The defaults come first so that the body overrides them, and the workspace comes last so
        // that nothing sent can replace it.
        return ok({
          customer: customerRecordAnswer(store.put(customers, { ...NEW_CUSTOMER, ...body, workspaceId: workspace.id })),
        })
      },
    ),

    route(
      'PUT /customers/workspaces/:workspaceId/:id',
      { need: 'member', record: customers, body: updateBody },
      ({ store, workspace, record, body }) => {
        // An unchanged phone is skipped, since the lookup would find this same customer and refuse
        // her own number.
        if (body.phone && body.phone !== record.phone) refuseTakenPhone(store, workspace.id, body.phone)
        return ok({ customer: customerRecordAnswer(store.put(customers, { ...record, ...body })) })
      },
    ),

    route(
      'DELETE /customers/workspaces/:workspaceId/:id',
      { need: 'member', record: customers },
      ({ store, now, record }) => {
        // The record stays in the store, so orders and invoices can still point to it.
        store.put(customers, { ...record, deletedAt: now })
        return ok()
      },
    ),

    route(
      'PUT /workspace/:workspaceId/customers/:id/online-booking-block',
      { need: 'admin', record: customers, body: z.object({ blocked: z.boolean() }) },
      ({ store, record, body }) => {
        const { onlineBookingBlocked } = store.put(customers, { ...record, onlineBookingBlocked: body.blocked })
        return ok({ onlineBookingBlocked })
      },
    ),

    route(
      'POST /customers/workspaces/:workspaceId/import/check',
      { need: 'member', body: z.object({ phones: z.array(z.string()).max(2000) }) },
      ({ store, workspace, body }) => {
        const taken: ImportCheck = { existing: [], deleted: [] }
        // The set makes a phone that was sent twice appear once in the answer. Free phones are not
        // listed at all.
        for (const phone of new Set(body.phones)) {
          const holder = holderOf(store, workspace.id, phone)
          if (holder) taken[holder].push(phone)
        }
        return ok(taken)
      },
    ),

    // One bad contact does not hold up the others, and a repeated batch adds nobody twice.
    route(
      'POST /customers/workspaces/:workspaceId/import',
      { need: 'member', keyed: true, body: z.object({ customers: z.array(z.unknown()).max(500) }) },
      ({ store, workspace, body }) => {
        const counts: ImportCounts = { created: 0, existing: 0, deleted: 0, invalid: 0 }
        for (const entry of body.customers) {
          // A contact that does not fit yields undefined instead of an exception, so the loop goes
          // on. Fields beyond the names and the phone are dropped.
          const contact = person.safeParse(entry).data
          const outcome = contact ? (holderOf(store, workspace.id, contact.phone) ?? 'created') : 'invalid'
          if (contact && outcome === 'created') {
            // Stored at once, so a second entry with the same phone in this batch is found as
            // existing.
            store.put(customers, { ...NEW_CUSTOMER, ...contact, workspaceId: workspace.id })
          }
          // Each entry raises exactly one counter, so the four add up to the length of the batch.
          counts[outcome]++
        }
        return ok(counts)
      },
    ),

    route(
      'GET /workspace/:workspaceId/reports/customers',
      { need: 'member', query: z.object({ ...pageFields(10), customerId: z.string().optional() }) },
      ({ store, now, workspace, query }) => {
        // Without a customerId this takes the visits of the whole business. Customers who have no
        // visit get no row.
        const visits = store.list(appointments, { workspaceId: workspace.id, customerId: query.customerId })
        // Pages are cut from the distinct customers, not from the visits, and each row is then
        // counted from the full list. A customer's visits are therefore not split between pages.
        const { items, pagination } = paginate([...new Set(visits.map(({ customerId }) => customerId))], query)
        return ok({ customers: items.map((customerId) => reportRowOf(customerId, visits, now)), pagination })
      },
    ),
  ],
}
