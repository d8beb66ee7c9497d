/*
 * Serves the desktop app with a summary of today's visits and a live stream of the account's
 * deliveries. The summary reads the visits once, picks the next one out and lists the others
 * beside it. The stream sends deliveries in the order of their numbers, which double as event ids:
 * a client that names its last number gets the later ones, and one without a number gets those of
 * the last ten minutes.
 */
import { z } from 'zod'
import { instantToWire, instantToWireDay, wireToInstant } from '@/core/dates/tehran'
import type { DesktopSummary, DesktopSummaryItem, LiveNotification } from '@/device/app-records'
import { ok, stream } from '../platform/answers'
import { MINUTE } from '../platform/clock'
import { pageFields } from '../platform/input'
import { type Area, route } from '../platform/route'
import type { Store, Stored } from '../platform/store'
import { accounts } from '../records/accounts'
import { type Delivery, deliveries } from '../records/app-devices'
import { type Appointment, appointments, byStart } from '../records/appointments'
import { customers } from '../records/customers'
import { members } from '../records/members'
import { onlinePageOf } from '../records/online-pages'
import { orders } from '../records/orders'

/** The second display goes on showing a visit for this long. */
const ENDED_STAYS = 15 * MINUTE
/** What a computer that has never had an event is given: it may have lost its connection before the first. */
const FIRST_BACKLOG = 10 * MINUTE

const isoOf = (instantMs: number) => new Date(instantMs).toISOString()
/**
 * Drops repeats first and then empty or missing names, keeping the order of first appearance:
 * ['Cut', null, 'Cut', 'Colour'] gives 'Cut، Colour'.
 */
const listed = (names: (string | null | undefined)[]) => [...new Set(names)].filter(Boolean).join('، ')

/** First names only: other customers read it. */
function itemOf(
  store: Store,
  { id, startTime, endTime, customerId, orderId }: Stored<Appointment>,
): DesktopSummaryItem {
  const { items } = store.linked(orders, orderId)
  // An item may have no staff member, or one whose record or account is not found. The chain then
  // ends in undefined, which `listed` leaves out.
  const firstNameOf = (memberId: string | null) =>
    store.get(accounts, store.get(members, memberId)?.accountId)?.firstName
  return {
    appointmentId: id,
    startTime: isoOf(wireToInstant(startTime) ?? 0),
    endTime: isoOf(wireToInstant(endTime) ?? 0),
    customerFirstName: store.linked(customers, customerId).firstName,
    serviceName: listed(items.map(({ serviceName }) => serviceName)),
    staffName: listed(items.map(({ staffId }) => firstNameOf(staffId))),
  }
}

function notificationOf({ id, title, body, url, type, createdAt, appointmentId }: Stored<Delivery>): LiveNotification {
  // Deliveries of the same type about the same appointment share a tag. Without an appointment the
  // tag is as empty as `appointmentId` itself.
  const tag = appointmentId && `${type}:${appointmentId}`
  return { title, body, url, type, createdAt: isoOf(createdAt), deliveryId: id, tag, appointmentId }
}

export const appDesktopArea: Area = {
  routes: [
    route(
      'GET /app/desktop/summary',
      { need: 'member', query: z.object({ limit: pageFields(30).limit }) },
      ({ store, workspace, now, settings, query }) => {
        const workspaceId = workspace.id
        // All three are wire texts, compared with the visits' times as text. At 10:00 `shownFrom`
        // is 09:45, so a visit that ended at 09:50 is still listed and one that ended at 09:45 is
        // not.
        const [today, clock, shownFrom] = [instantToWireDay(now), instantToWire(now), instantToWire(now - ENDED_STAYS)]
        // An ended visit stays for the quarter of an hour just while its status is still booked or
        // in progress. The sort must come before `next` is looked for.
        const visits = store
          .list(appointments, { workspaceId })
          .filter(({ startTime, endTime }) => startTime.startsWith(today) && endTime > shownFrom)
          .filter(({ status }) => status === 'booked' || status === 'in_progress')
          .sort(byStart)
        // The first visit in start order that begins after this moment. One that begins exactly
        // now counts as running, not as next.
        const next = visits.find(({ startTime }) => startTime > clock)
        // Holds running and just ended visits as well as later ones. The limit is applied after
        // `next` is taken out, so the answer can hold one visit more than the limit.
        const others = visits.filter((visit) => visit !== next).slice(0, query.limit)
        const logo = onlinePageOf(store, workspaceId)?.logo
        return ok({
          pendingCount: store.list(appointments, { workspaceId, status: 'pending' }).length,
          workspace: { name: workspace.name, logoUrl: logo ? `${settings.outsideOrigin}/${logo}` : null },
          next: next ? itemOf(store, next) : null,
          upcoming: others.map((visit) => itemOf(store, visit)),
        } satisfies DesktopSummary)
      },
    ),

    route('GET /app/live', { need: 'account' }, ({ store, account, now }) =>
      stream((lastNumber) =>
        store
          .list(deliveries, { accountId: account.id })
          .filter(({ number, createdAt }) =>
            lastNumber === null ? createdAt > now - FIRST_BACKLOG : number > lastNumber,
          )
          .sort((a, b) => a.number - b.number)
          .map((delivery) => ({ id: delivery.number, event: 'notification', data: notificationOf(delivery) })),
      ),
    ),
  ],
}
