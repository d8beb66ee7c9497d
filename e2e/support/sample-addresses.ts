/*
 * Turns the path of a prepared page, which may hold `_` or `placeholder` for an id, into an
 * address that opens on a record of the sample. The records are looked up once, when the store is
 * handed over, and the returned function merely joins strings from two tables keyed by page: one
 * for ids in the path, one for queries. Handing over the store also writes a conversation into it,
 * so a reset to the seed calls for a new call.
 */
import { seedId } from '@/server/platform/ids'
import type { Store } from '@/server/platform/store'
import { agentMessages, agentSessions } from '@/server/records/assistant'
import { automations } from '@/server/records/automations'
import { reviews } from '@/server/records/reviews'
import { surveys } from '@/server/records/surveys'
import { workingHours } from '@/server/records/working-hours'
import {
  BILLS,
  CUSTOMERS,
  PAYMENT_METHODS,
  PLANS,
  PLATFORM_BILLS,
  SAMPLE,
  SERVICES,
  SURVEYS,
  TICKETS,
  VISITS,
} from '@/server/seed/sample'

const workspaceId = SAMPLE.businessA.id

/** The sample has no conversation, so that the assistant opens as it does for a newcomer. */
function addConversation(store: Store) {
  const owned = { workspaceId, memberId: SAMPLE.owner.memberId }
  const { id } = store.put(agentSessions, {
    ...owned,
    id: seedId('conversation'),
    title: 'سلام',
    kind: 'chat',
    topic: null,
  })
  // The messages carry the session's id, and their own ids differ by role, so a second message of
  // the same role would need another key.
  for (const [role, content] of [
    ['user', 'سلام'],
    ['assistant', 'سلام! چه کمکی از من برمی‌آید؟'],
  ] as const) {
    store.put(agentMessages, {
      id: seedId(`conversation/${role}`),
      workspaceId,
      sessionId: id,
      role,
      content,
      parts: [],
    })
  }
  return id
}

/** Gives for each prepared page an address at which it shows a real record of business A. */
export function sampleAddresses(store: Store): (page: string) => string {
  // The leave fills both the path and the query of its edit page, so both must come from this one
  // record.
  const leave = store.list(workingHours, { entityId: SAMPLE.onLeave.memberId, period: 'once' })[0]!
  // Takes the last review with a headline score of 2 or less. One without a score counts as 5 and
  // is passed over.
  const review = `?id=${store.list(reviews, { workspaceId }).findLast(({ headline }) => (headline ?? 5) <= 2)!.id}`
  const survey = `?id=${SURVEYS.active.id}`
  const receipt = `?id=${VISITS.depositToReview.orderId}`

  const ids: Record<string, string> = {
    '/assistant/_': addConversation(store),
    '/customers/_': CUSTOMERS.regular.id,
    '/orders/_': VISITS.running.orderId,
    '/orders/_/complete': VISITS.running.orderId,
    '/payments/invoices/_': BILLS.unpaid.invoiceId,
    '/settings/automations/_/runs': store.list(automations, { workspaceId })[0]!.id,
    '/settings/payments/_': PLATFORM_BILLS.subscription.invoiceId,
    '/support/_': TICKETS.answered.id,
    '/working-hours/blocks/placeholder/edit': leave.id,
  }
  const queries: Record<string, string> = {
    '/appointments/item': `?order=${VISITS.laterToday.orderId}`,
    '/appointments/reschedule': `?id=${VISITS.tomorrow.appointmentId}`,
    '/customers/credit/new': `?customerId=${CUSTOMERS.regular.id}`,
    '/customers/edit': `?id=${CUSTOMERS.regular.id}`,
    '/news/item': `?id=${seedId('news/1')}`,
    '/orders/deposit': receipt,
    '/orders/deposit/reject': receipt,
    '/payment_receipt/failed': `?paymentId=${BILLS.refusedOnline.paymentId}`,
    '/payment_receipt/success': `?paymentId=${BILLS.paidOnline.paymentId}`,
    '/payments/invoices/pay': `?id=${BILLS.unpaid.invoiceId}`,
    '/settings/customer-credits/rule': '?kind=credit_cashback',
    '/settings/payment-methods/edit': `?id=${PAYMENT_METHODS.card.id}`,
    '/settings/services/edit': `?id=${SERVICES.haircut.id}`,
    '/settings/working-hours/day': '?d=0',
    '/settings/workspace-users/member': `?id=${SAMPLE.staff.memberId}`,
    '/shop/checkout': `?planId=${PLANS.professional.id}&billingCycle=monthly`,
    '/tools/surveys/builder': survey,
    '/tools/surveys/followup': review,
    '/tools/surveys/preview': survey,
    '/tools/surveys/question': `?survey=${SURVEYS.active.id}&q=${store.linked(surveys, SURVEYS.active.id).draft.questions[0]!.id}`,
    '/tools/surveys/reply': review,
    '/tools/surveys/report': survey,
    '/working-hours/blocks/placeholder/edit': `?userId=${leave.entityId}&date=${leave.date}`,
  }

  return (page) => {
    // With "/edit" it would forward to the calendar, whose own tests follow that.
    if (page === '/appointments/placeholder/edit') return `/appointments/${VISITS.tomorrow.appointmentId}`
    return page.replace(/(?<=\/)(_|placeholder)(?=\/|$)/, () => ids[page]!) + (queries[page] ?? '')
  }
}
