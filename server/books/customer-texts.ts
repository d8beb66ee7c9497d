import { formatJalaliDay, formatTime } from '@/kit/format/day-and-time'
import type { Stored } from '../platform/store'
import { appointmentOf } from '../records/appointments'
import { customers } from '../records/customers'
import { sentNotifications } from '../records/notifications'
import type { Order } from '../records/orders'
import { workspaces } from '../records/workspaces'
import { type Act, noteEvent } from './act'

const TEXTS = {
  confirmed: { title: 'تأیید نوبت', says: (when: string) => `نوبت شما برای ${when} قطعی شد.` },
  rescheduled: { title: 'تغییر زمان نوبت', says: (when: string) => `نوبت شما به ${when} منتقل شد.` },
  cancelled: { title: 'لغو نوبت', says: (when: string) => `نوبت ${when} شما لغو شد.` },
  depositRequested: {
    title: 'درخواست بیعانه',
    says: (when: string) => `برای قطعی شدن نوبت ${when}، بیعانه را واریز کنید و رسیدش را بفرستید.`,
  },
  proofRejected: {
    title: 'رد رسید بیعانه',
    says: (when: string) => `رسید بیعانهٔ نوبت ${when} تأیید نشد. می‌توانید رسید دیگری بفرستید.`,
  },
}

const TEXT_COPY = {
  greeting: (firstName: string) => `${firstName} عزیز،`,
  when: (day: string, time: string) => `${day} ساعت ${time}`,
}

/** The one way by which a customer hears of her visit: an SMS, kept in the send history and in the order's. */
export function textCustomer(act: Act, order: Stored<Order>, occasion: keyof typeof TEXTS, remark?: string) {
  if (act.isQuiet) return
  const { store, now } = act
  const { workspaceId } = order
  const { startTime, customerId } = appointmentOf(store, order)
  const { title, says } = TEXTS[occasion]
  const greeting = TEXT_COPY.greeting(store.linked(customers, customerId).firstName)
  const when = TEXT_COPY.when(formatJalaliDay(startTime, { now, relative: false }), formatTime(startTime))
  const lines = [`${greeting} ${says(when)}`, remark, store.linked(workspaces, workspaceId).name]

  store.put(sentNotifications, {
    workspaceId,
    customerId,
    memberId: null,
    channel: 'sms',
    status: 'success',
    title,
    content: lines.filter(Boolean).join('\n'),
    createdAt: now,
  })
  noteEvent({ ...act, actor: { kind: 'system' } }, order, 'sms', 'sent', { title })
}
