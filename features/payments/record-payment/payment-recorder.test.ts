/*
 * Tests the recorder where an answer gets lost between creating a payment and starting it. The
 * fake server numbers payments in the order of their creation, so the ids in the start requests
 * show whether an attempt reused the earlier payment or made another. Further cases cover the
 * repeated create, a start that asks for a checkout, and the refetch of data that depends on
 * orders.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { beforeEach, expect, test } from 'vitest'
import { useActionRequired } from '@/features/orders/use-action-required'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { createPaymentRecorder, type PaymentEntry } from './payment-recorder'

const CREATE = 'POST /workspace/w1/payments'
const START = 'POST /workspace/w1/payments/:id/start'
const READ = 'GET /workspace/w1/payments/p1'
/**
 * The padded Persian digits and the blank note are deliberate: the start must send '12' and no
 * note.
 */
const CASH: PaymentEntry = { method: { id: 'cash', type: 'CASH' }, amount: 100, referenceNumber: ' ۱۲ ', note: ' ' }

const startedIds = () =>
  fakeServer()
    .sent(START)
    .map(({ path }) => path.split('/').at(-2))

beforeEach(() => {
  signInAs()
  // The first create gives p1 and the second p2.
  fakeServer().answer(CREATE, () => ({ payment: { id: `p${fakeServer().sent(CREATE).length}` } }))
  fakeServer().answer(START, {})
})

test.each<[string, Partial<PaymentEntry>, string, string, string[]]>([
  ['the same entry starts the same payment', {}, 'PENDING', 'recorded', ['p1', 'p1']],
  ['another amount is another payment', { amount: 50 }, 'PENDING', 'recorded', ['p1', 'p2']],
  ['so is another method', { method: { id: 'pos', type: 'OFFLINE_TERMINAL' } }, 'PENDING', 'recorded', ['p1', 'p2']],
  ['nothing is added to one that did arrive', { amount: 50 }, 'SUCCESS', 'earlier-recorded', ['p1']],
])('after a start without an answer, %s', async (_, change, status, kind, started) => {
  const record = createPaymentRecorder('w1', 'i1')
  // Only the first start loses its answer, so the second attempt can finish.
  fakeServer().cut(START, { times: 1 })
  // Read only when the entry has changed. cash:100 repeated matches the remembered payment and
  // starts it again, while cash:50 differs and first asks what became of p1.
  fakeServer().answer(READ, { payment: { status, amount: 100 } })
  await expect(record(CASH)).rejects.toThrow()
  expect(await record({ ...CASH, ...change })).toMatchObject({ kind })
  // In the SUCCESS row p1 stands alone, because the changed entry must not add a second payment to
  // one that arrived.
  expect(startedIds()).toEqual(started)
})

test('a create without an answer is repeated under its key', async () => {
  const record = createPaymentRecorder('w1', 'i1')
  fakeServer().cut(CREATE, { times: 1 })
  await expect(record(CASH)).rejects.toThrow()
  await record(CASH)
  const [first, second] = fakeServer().sent(CREATE)
  // The shared key lets the server recognise the repeat as the same create.
  expect(second?.headers.get('Idempotency-Key')).toBe(first?.headers.get('Idempotency-Key'))
  expect(fakeServer().sent(START)[0]?.body).toEqual({ referenceNumber: '12' })
})

test('a start that asks for a gateway has recorded nothing', async () => {
  fakeServer().answer(START, { checkoutUrl: '/bank' })
  expect(await createPaymentRecorder('w1', 'i1')(CASH)).toEqual({ kind: 'needs-checkout' })

  fakeServer().answer(START, { checkoutUrl: 'javascript:alert(1)' })
  // A checkout address that is no web address is an error, not a payment waiting for checkout.
  await expect(createPaymentRecorder('w1', 'i1')(CASH)).rejects.toThrow()
})

test('what is computed from orders is read again, also when the answer was lost', async () => {
  const read = 'GET /orders/action-required'
  fakeServer().answer(read, {})
  const { result } = renderHook(() => useActionRequired('w1'), { wrapper: FetchDefaultsProvider })
  // The first read must be complete, or it could be mistaken for the refetch.
  await waitFor(() => expect(result.current.data).toBeDefined())
  fakeServer().cut(START)
  // The rejection is expected and swallowed. The payment may have been recorded all the same, so
  // the read must still be repeated.
  await act(() => createPaymentRecorder('w1', 'i1')(CASH).catch(() => {}))
  await waitFor(() => expect(fakeServer().sent(read).length).toBeGreaterThan(1))
})
