/*
 * Checks what becomes of a payer's return: the receipt address built from the gateway's query and
 * the noted payment, and how long that note stays readable.
 */
import { expect, test, vi } from 'vitest'
import { type PendingPayment, readPendingPayment, savePendingPayment } from '../pending-payment'
import { addressAfterGateway } from './address-after-gateway'

const PENDING: PendingPayment = { flow: 'wallet', workspaceId: 'w1', invoiceId: 'i1', paymentId: 'p1', startedAt: 0 }
/**
 * Compared as text, so the order counts: paymentId first, then the fields spread in from the
 * matching record.
 */
const OF_RECORD = 'paymentId=p1&source=platform&flow=wallet&workspaceId=w1&invoiceId=i1'

test.each([
  ['paymentId=p1&status=failed', PENDING, `/payment_receipt/failed?${OF_RECORD}`],
  ['', PENDING, `/payment_receipt/success?${OF_RECORD}`],
  ['paymentId=p2', PENDING, '/payment_receipt/success?paymentId=p2'],
  ['status=failed', null, '/home'],
])('a return with "%s" (%#)', (query, pending, address) => {
  expect(addressAfterGateway(new URLSearchParams(query), pending)).toBe(address)
})

// Two hours to the millisecond is still kept, and a startedAt that is not a number is refused at
// any age.
test.each([
  [7_200_000, 0, true],
  [7_200_001, 0, false],
  [0, '0', false],
])('after %i ms a record started at %j is kept: %s', (now, startedAt, isKept) => {
  vi.useFakeTimers({ now })
  savePendingPayment({ ...PENDING, startedAt: startedAt as number })
  // A refused record must also be gone from the storage, not just read as null.
  expect([readPendingPayment() !== null, sessionStorage.length > 0]).toEqual([isKept, isKept])
})
