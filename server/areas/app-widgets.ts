/*
 * Answers the phone's widgets with the number of today's visits and the next few of them. One list
 * of today's visits serves both: it is counted whole, then narrowed to booked visits still to
 * come. Names and times are turned into ready texts on the way out.
 */
import { formatPersianTime } from '@/core/dates/display'
import { instantToWire, instantToWireDay } from '@/core/dates/tehran'
import { parseJalaliDateTime } from '@/core/dates/wire'
import { ok } from '../platform/answers'
import { type Area, route } from '../platform/route'
import { fullNameOf } from '../records/accounts'
import { appointments, byStart } from '../records/appointments'
import { customers } from '../records/customers'
import { orders } from '../records/orders'

/** The panel hands it to the phone's widgets unread, so its texts come ready to show. */
export interface WidgetSummary {
  /**
   * Counts today's visits except cancelled ones, also those already over, so it can be higher than
   * the number listed in `upcoming`.
   */
  todayCount: number
  upcoming: { appointmentId: string; time: string; customerName: string; serviceName: string }[]
}

const SHOWN_VISITS = 4

export const appWidgetsArea: Area = {
  routes: [
    route('GET /app/widget/summary', { need: 'member' }, ({ store, workspace, now }) => {
      const [today, clock] = [instantToWireDay(now), instantToWire(now)]
      const visits = store
        .list(appointments, { workspaceId: workspace.id })
        .filter(({ startTime, status }) => startTime.startsWith(today) && status !== 'cancelled')
      // A visit that starts exactly now is still listed. Sorting before the cut keeps the
      // earliest: of six left today, the first four are shown. An order with several services
      // shows its first, and one without items shows an empty text.
      const upcoming = visits
        .filter(({ startTime, status }) => startTime >= clock && status === 'booked')
        .sort(byStart)
        .slice(0, SHOWN_VISITS)
        .map(({ id, startTime, customerId, orderId }) => ({
          appointmentId: id,
          time: formatPersianTime(parseJalaliDateTime(startTime)),
          customerName: fullNameOf(store.linked(customers, customerId)),
          serviceName: store.linked(orders, orderId).items[0]?.serviceName ?? '',
        }))
      return ok({ todayCount: visits.length, upcoming } satisfies WidgetSummary)
    }),
  ],
}
