/*
 * Tells members about low ratings, support answers, deposit receipts and online bookings. The
 * announcing functions choose the team, the type and the text; `notifyMembers` then decides for
 * each member, by role and settings, whether and how the notice goes out. Its results are rows in
 * the store: one in the sent log for each channel used, and at most one delivery per member for a
 * call.
 */
import { formatPersianDate, formatPersianTime } from '@/core/dates/display'
import { parseJalaliDateTime } from '@/core/dates/wire'
import { toPersianDigits } from '@/core/digits'
import { addressInBusiness } from '@/device/business-address'
import { orderPath } from '@/features/orders/order-paths'
import type { Stored } from '../platform/store'
import { accounts, fullNameOf } from '../records/accounts'
import { type Delivery, deliveries } from '../records/app-devices'
import { type Appointment, appointments } from '../records/appointments'
import { customers } from '../records/customers'
import { type Member, members } from '../records/members'
import { carriersOf, NOTIFICATION_GROUPS } from '../records/notification-types'
import { channelsOf, livePushDevices, notificationChoices, sentNotifications } from '../records/notifications'
import { orders } from '../records/orders'
import type { StoredReview } from '../records/reviews'
import type { Ticket } from '../records/support-tickets'
import type { Act } from './act'

type Notice = Pick<Delivery, 'type' | 'body' | 'url' | 'appointmentId'>

/**
 * Sends a notice to those of these members whose role gets its type, over the channels that their settings name. Pushed,
 * it opens in their business.
 */
export function notifyMembers({ store, now, isQuiet }: Act, team: Stored<Member>[], notice: Notice) {
  const type = NOTIFICATION_GROUPS.flatMap(({ types }) => types).find(({ typeKey }) => typeKey === notice.type)
  // A type that is in none of the groups is dropped without an error, so a mistyped key shows only
  // as a notice that does not arrive.
  if (!type || isQuiet) return
  for (const { id: memberId, accountId, role, workspaceId } of team) {
    // A member who has not chosen anything for this type has no row. `choice` is then undefined,
    // no channel counts as off, and the delivery below is still made.
    const [choice] = store.list(notificationChoices, { memberId, typeKey: type.typeKey })
    const limits = type.roles[role]
    // A role without an entry for this type gets neither a log row nor a delivery. Callers can
    // therefore pass a whole team and leave the sorting to this line.
    if (!limits) continue
    const channels = channelsOf(store, store.linked(accounts, accountId), now)
    for (const channel of carriersOf(channels, limits, choice?.offChannels)) {
      const sent = { workspaceId, customerId: null, memberId, status: 'success', title: type.title } as const
      // The log has its own name for the push channel; the other channels keep theirs.
      const logged = channel === 'push' ? 'web_push' : channel
      store.put(sentNotifications, { ...sent, channel: logged, content: notice.body, createdAt: now })
    }
    // Without a phone or browser it still reaches the reception computer.
    if (choice?.offChannels.includes('push')) continue
    // Only devices whose credentials hold an `fcmToken` add to the list; the others drop out
    // through the empty array.
    const pushTokens = livePushDevices(store, accountId, now).flatMap(({ credentials }) =>
      'fcmToken' in credentials ? credentials.fcmToken : [],
    )
    // The counter's key has no workspace in it, so deliveries are numbered in one sequence across
    // workspaces.
    const number = store.next('deliveries')
    const url = addressInBusiness(notice.url, workspaceId)
    // `url` comes after the spread so that the address within the business replaces the bare path
    // of the notice.
    store.put(deliveries, { ...notice, url, title: type.title, accountId, number, pushTokens, openedAt: null })
  }
}

export function announceLowRating(act: Act, { workspaceId, customerId, services }: StoredReview) {
  const body = [fullNameOf(act.store.linked(customers, customerId)), ...services].join('، ')
  const notice = { type: 'customer_low_rating', body, url: '/tools/surveys/reviews', appointmentId: null }
  notifyMembers(act, act.store.list(members, { workspaceId }), notice)
}

/** To the one who asked. */
export function announceAnswer(act: Act, { id, title, filedByMemberId }: Stored<Ticket>) {
  const asker = act.store.get(members, filedByMemberId)
  const notice = { type: 'support_answer', body: title, url: `/support/${id}`, appointmentId: null }
  // A member who has since been removed gets nothing, though the ticket still names her.
  if (asker && !asker.deletedAt) notifyMembers(act, [asker], notice)
}

/** Staff hear only of the visits that they serve. */
function visitNotice({ store }: Act, { id, workspaceId, customerId, orderId, startTime }: Stored<Appointment>) {
  const { items } = store.linked(orders, orderId)
  const start = parseJalaliDateTime(startTime)
  const day = toPersianDigits(formatPersianDate(start, 'EEEE d MMMM'))
  const team = store
    .list(members, { workspaceId })
    .filter((member) => member.role !== 'staff' || items.some(({ staffId }) => staffId === member.id))
  const customerName = fullNameOf(store.linked(customers, customerId))
  const serviceNames = items.map(({ serviceName }) => serviceName).join('، ')

  // The type is left out, since one visit can be announced under several types, and the callers
  // add it.
  const notice = {
    body: `${customerName}، ${serviceNames}، ${day} ساعت ${formatPersianTime(start)}`,
    url: orderPath(orderId),
    appointmentId: id,
  }
  return { team, notice }
}

export function announceReceipt(act: Act, appointment: Stored<Appointment>) {
  const { team, notice } = visitNotice(act, appointment)
  notifyMembers(act, team, { ...notice, type: 'deposit_receipt' })
}

export function announceOnlineBooking(act: Act, appointment: Stored<Appointment>) {
  const { store } = act
  const { id, workspaceId, status } = appointment
  const { team, notice } = visitNotice(act, appointment)
  // Members are notified one by one because the type depends on the role: for a pending visit, a
  // manager's notice and a staff member's differ.
  for (const member of team) {
    // Staff answer no requests: to them it is a new booking all the same.
    const isRequest = status === 'pending' && member.role !== 'staff'
    notifyMembers(act, [member], { ...notice, type: isRequest ? 'booking_pending' : 'new_online_booking' })
  }
  // The appointment must already be stored when this runs, since it is compared with the
  // workspace's list of online visits. Status is not looked at, so an earlier online visit that
  // was cancelled still counts. A first booking goes out under this type as well as the one above.
  const isFirst = store.list(appointments, { workspaceId, isOnline: true }).every((visit) => visit.id === id)
  if (isFirst) notifyMembers(act, team, { ...notice, type: 'first_online_booking' })
}
