import { formatJalaliDay, formatTime } from '@/kit/format/day-and-time'
import type { Store, Stored } from '../platform/store'
import { appointmentOf } from '../records/appointments'
import { type TemplateKey, templateOf } from '../records/automation-templates'
import { orderHistories } from '../records/order-histories'
import type { Order } from '../records/orders'
import { type Act, noteEvent } from './act'
import { fire } from './automations'

const OCCASIONS = {
  confirmed: 'appointment_confirmed_sms',
  rescheduled: 'appointment_rescheduled_sms',
  cancelled: 'appointment_cancelled_sms',
  depositRequested: 'deposit_requested_sms',
  proofRejected: 'deposit_proof_rejected_sms',
} satisfies Record<string, TemplateKey>

export const wordVisitTime = (startTime: string, now: number) =>
  `${formatJalaliDay(startTime, { now, relative: false })} ساعت ${formatTime(startTime)}`

/** The result says whether the order's customer has been sent an SMS about it since. */
export function watchTexts(store: Store, orderId: string) {
  const countTexts = () =>
    store.get(orderHistories, orderId)?.events.filter(({ entityType }) => entityType === 'sms').length ?? 0
  const before = countTexts()
  return () => countTexts() > before
}

/** The one way by which a customer hears of a change to her visit: an SMS, noted in the order's history. */
export function textCustomer(act: Act, order: Stored<Order>, occasion: keyof typeof OCCASIONS, remark?: string) {
  if (act.isQuiet) return
  const { startTime, customerId } = appointmentOf(act.store, order)
  const { key, title } = templateOf(OCCASIONS[occasion])
  if (fire(act, order.workspaceId, key, { customerId, when: wordVisitTime(startTime, act.now), remark }))
    noteEvent({ ...act, actor: { kind: 'system' } }, order, 'sms', 'sent', { title })
}
