/*
 * Gathers what a workspace has to act on: booking requests, unclosed orders, deposits to review or
 * refund, and visits that customers have lately called off. The groups are read from the store,
 * narrowed and sorted where needed, and then cut to a short list beside their full count. Open
 * deposits are read before the requests, because the orders they belong to are taken out of the
 * requests. Nothing is written here.
 */
import { instantToWire } from '@/core/dates/tehran'
import type { ActionRequiredSummary, DepositToRefund, DepositToReview } from '@/features/orders/action-required'
import type { ProofFlags } from '@/features/payments/deposit'
import { clashingVisits } from '../books/availability'
import { DAY } from '../platform/clock'
import type { Store, Stored } from '../platform/store'
import { fullNameOf } from '../records/accounts'
import { type Appointment, appointmentOf, appointments, byStart } from '../records/appointments'
import { customers } from '../records/customers'
import { type Deposit, deposits, type Proof } from '../records/deposits'
import { orders } from '../records/orders'
import { depositSummary, proofAnswer } from './money-answers'
import { unclosedOrders } from './order-list'
import { appointmentAnswer, orderAnswer } from './visit-answers'

const ITEMS_SHOWN = 10

/**
 * Counts before cutting, and builds answers just for the records shown: 14 records give a total of
 * 14 and 10 items. Which ones are shown depends on the order of the list passed in.
 */
const counted = <Record, Answer>(all: Record[], answerOf: (record: Record) => Answer) => ({
  total: all.length,
  items: all.slice(0, ITEMS_SHOWN).map(answerOf),
})

/** The one look beyond a business's own records, and only as a count: one receipt may be shown to several salons. */
function flagsOf(store: Store, workspaceId: string, { id, hash, isLate }: Proof): ProofFlags {
  // No workspace filter here, since the same file is looked for everywhere. The proof itself is
  // left out by its id, but another proof of the same deposit with the same hash does count, once
  // for each such proof.
  const places = store
    .list(deposits)
    .flatMap((other) =>
      other.proofs.filter((proof) => proof.hash === hash && proof.id !== id).map(() => other.workspaceId),
    )
  // For workspace A, places [A, A, B] give 2 in the same workspace and 3 - 2 = 1 in others. Just
  // these numbers leave the function, not the ids of the other workspaces.
  const sameWorkspace = places.filter((place) => place === workspaceId).length
  return { duplicateFile: { sameWorkspace, otherWorkspaces: places.length - sameWorkspace }, lateSubmission: isLate }
}

function reviewAnswer(store: Store, { id, workspaceId, orderId, amount, proofs }: Stored<Deposit>): DepositToReview {
  const { customerId, startTime } = appointmentOf(store, store.linked(orders, orderId))
  // The last proof in the list is taken as the latest. A deposit without proofs gives undefined,
  // and `latestProof` is then undefined as well.
  const proof = proofs.at(-1)
  return {
    id,
    orderId,
    amount,
    customer: { fullName: fullNameOf(store.linked(customers, customerId)) },
    appointment: { startTime },
    latestProof: proof && { ...proofAnswer(proof), flags: flagsOf(store, workspaceId, proof) },
  }
}

/**
 * The amount is what `depositSummary` says was received, not the deposit's own `amount`. The
 * customer may be missing here, in which case the answer holds null and the refund is still
 * listed.
 */
function refundAnswer(store: Store, deposit: Stored<Deposit>): DepositToRefund {
  const { id, receivedAmount } = depositSummary(store, deposit)
  const { customerId } = store.linked(orders, deposit.orderId)
  const customer = store.get(customers, customerId)
  return {
    id,
    orderId: deposit.orderId,
    amount: receivedAmount,
    customer: customer ? { fullName: fullNameOf(customer) } : null,
  }
}

/**
 * Finds visits whose time can be given to somebody else: called off by the customer within the
 * last day, still ahead, and with no clash for the staff of their order. Once another visit takes
 * the slot, `isFree` turns false and the visit drops out.
 */
function calledOffVisits(store: Store, workspaceId: string, now: number) {
  const isFree = (visit: Stored<Appointment>) => {
    const staffIds = store.linked(orders, visit.orderId).items.map(({ staffId }) => staffId)
    return clashingVisits(store, workspaceId, visit, staffIds).length === 0
  }
  // The two time checks stand before `isFree`, so the clash search runs just for visits that pass
  // them.
  return store
    .list(appointments, { workspaceId, status: 'cancelled', cancelReason: 'by_customer' })
    .filter((visit) => visit.updatedAt > now - DAY && visit.startTime > instantToWire(now) && isFree(visit))
    .sort(byStart)
}

/** What waits for the business. Home adds the groups up, so a request with an open deposit counts there only. */
export function actionRequiredOf(store: Store, workspaceId: string, now: number): ActionRequiredSummary {
  const toReview = store.list(deposits, { status: 'under_review', workspaceId })
  const unpaid = store.list(deposits, { status: 'awaiting_payment', workspaceId })
  // Holds the orders of deposits under review and of unpaid ones. A deposit waiting for its refund
  // is not among them, so a pending request with such a deposit stays in the list of requests.
  const heldByDeposit = new Set([...toReview, ...unpaid].map(({ orderId }) => orderId))
  const requests = store
    .list(appointments, { status: 'pending', workspaceId })
    .filter(({ orderId }) => !heldByDeposit.has(orderId))
    .sort(byStart)
  return {
    pending: counted(requests, (request) => appointmentAnswer(store, request)),
    unclosed: counted(unclosedOrders(store, workspaceId, now), (order) => orderAnswer(store, order)),
    depositReview: counted(toReview, (deposit) => reviewAnswer(store, deposit)),
    awaitingDeposit: { total: unpaid.length },
    depositRefund: counted(store.list(deposits, { status: 'refund_pending', workspaceId }), (deposit) =>
      refundAnswer(store, deposit),
    ),
    calledOff: counted(calledOffVisits(store, workspaceId, now), (visit) => appointmentAnswer(store, visit)),
  }
}
