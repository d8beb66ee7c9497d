/*
 * Tests the invoice code against a fake server: the map of orders to invoices, the search for one
 * order's invoice, the date text and the dialog that voids an invoice. The dialog tests differ in
 * which answer is lost or refused and in what the invoice reads as afterwards. Requests sent and
 * error toasts are counted, so a needless retry or message also fails a test.
 */
import { act, fireEvent, render, renderHook, screen, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { noteChange } from '@/core/api/changes'
import { FetchDefaultsProvider } from '@/shell/frame/guard/fetch-defaults-provider'
import { fakeServer, holdRequests, refusal } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { formatInvoiceDateTime } from './invoice-labels'
import { invoicesApi } from './invoices-api'
import { isOrderInvoiceKnown, useOrdersInvoices } from './use-orders-invoices'
import { VoidInvoiceDialog } from './void-invoice-dialog'

const LIST = 'GET /workspace/:id/invoices'

/**
 * Order o1 has a voided and a live invoice, o2 only a voided one, and o3, used below, none.
 */
const INVOICES = [
  { id: 'voided', orderId: 'o1', status: 'VOID' },
  { id: 'live', orderId: 'o1', status: 'PAID' },
  { id: 'only-voided', orderId: 'o2', status: 'VOID' },
]

/** A server that knows no filter but the status. */
function answerLists(cutStatus?: string) {
  // A request without a status gets the PAID invoices, whatever order it names. With a cut status,
  // the list of that status claims a further page.
  fakeServer().answer(LIST, ({ query }) => ({
    invoices: INVOICES.filter(({ status }) => status === (query.status ?? 'PAID')),
    pagination: { hasNext: query.status === cutStatus },
  }))
}

// The last column answers for o1, o2 and o3. When the PAID list is cut, o1 is known because its
// invoice was seen, but the unread page might hold one for o2 or o3.
test.each([
  ['whole', undefined, [true, true, true]],
  ['cut', 'PAID', [true, false, false]],
])('of a %s list, the map says only what it knows', async (workspaceId, cutStatus, known) => {
  answerLists(cutStatus)
  const { result } = renderHook(() => useOrdersInvoices(workspaceId))
  const knownOrders = () => ['o1', 'o2', 'o3'].map((orderId) => isOrderInvoiceKnown(result.current, orderId))
  // Before the first answer no order counts as known.
  expect(knownOrders()).toEqual([false, false, false])
  await waitFor(() => expect(result.current.byOrder.o1?.id).toBe('live'))
  expect(knownOrders()).toEqual(known)
})

test('after a change the old map is gone before the new one comes', async () => {
  answerLists()
  const { result } = renderHook(() => useOrdersInvoices('changed'), { wrapper: FetchDefaultsProvider })
  // Kept so that toBe can later check for this very object, not just for an equal one.
  const empty = result.current
  await waitFor(() => expect(result.current.isComplete).toBe(true))

  // Holding the requests keeps the new map away, so the state between the change and the answers
  // can be seen.
  const answer = holdRequests(LIST)
  act(() => noteChange(['payments']))
  await waitFor(() => expect(result.current).toBe(empty))
  // Four held requests are answered, as many as there are invoice statuses.
  for (let list = 0; list < 4; list++) answer({}, { invoices: [] })
  await waitFor(() => expect(result.current).toEqual({ byOrder: {}, isComplete: true }))
})

test("another order's invoice is never taken for this one's", async () => {
  answerLists()
  // The first request brings only the invoice of o1, so the search goes on by status and finds
  // this one in the last list, VOID. For o3 all four lists are read in vain.
  expect(await invoicesApi.getInvoiceForOrder('w1', 'o2')).toMatchObject({ id: 'only-voided' })
  expect(await invoicesApi.getInvoiceForOrder('w1', 'o3')).toBeNull()
})

test.each([
  ['1403-01-05T09:30:59', '۵ فروردین · ۰۹:۳۰'],
  ['1402-12-29', '۲۹ اسفند ۱۴۰۲'],
  ['1403-13-01', 'نامشخص'],
  ['۱۴۰۳-۰۱-۰۵', 'نامشخص'],
  [null, 'نامشخص'],
])('in 1403 the date %s reads %s', (text, shown) => {
  // Months count from 0, so this is 1 August 2024, which lies in 1403. That is why the first case
  // drops its year and the second keeps 1402.
  vi.useFakeTimers({ now: Date.UTC(2024, 7, 1) })
  expect(formatInvoiceDateTime(text)).toBe(shown)
})

test('a void that is lost on the way is told and keeps its reason; only an answer closes the dialog', async () => {
  const route = 'POST /workspace/w1/invoices/i1/void'
  signInAs()
  const errors = watchErrorToasts()
  const [onSuccess, onOpenChange] = [vi.fn(), vi.fn()]
  render(<VoidInvoiceDialog open invoice={{ id: 'i1', invoiceNumber: '12' }} {...{ onSuccess, onOpenChange }} />)
  const button = () => screen.getByRole<HTMLButtonElement>('button', { name: 'ابطال فاکتور' })
  fakeServer().answer(route, { invoice: { id: 'i1', status: 'VOID' } })
  // The invoice still reads ISSUED after the lost request, so the void has not taken place.
  fakeServer().answer('GET /workspace/w1/invoices/i1', { invoice: { id: 'i1', status: 'ISSUED' } })
  // Only the first request is cut; the second press gets the answer set above.
  fakeServer().cut(route, { times: 1 })

  fireEvent.click(screen.getByRole('radio', { name: 'مشتری انصراف داد' }))
  fireEvent.click(button())
  // One toast and a button that is no longer disabled show that the failed attempt is over.
  await waitFor(async () =>
    expect([(await errors()).length, button().getAttribute('aria-disabled')]).toEqual([1, null]),
  )
  expect(onOpenChange).not.toHaveBeenCalled()

  fireEvent.click(button())
  await waitFor(() => expect(onOpenChange).toHaveBeenCalledWith(false))
  expect(onSuccess.mock.calls).toEqual([[{ id: 'i1', status: 'VOID' }]])
  // Index 1 is the second request: it carries the reason although the radio was pressed only once.
  expect(fakeServer().sent(route)[1]?.body).toEqual({ reason: 'مشتری انصراف داد' })
})

test('a void that is refused because a colleague has taken the money leaves nothing to ask', async () => {
  signInAs()
  const [onSuccess, onOpenChange] = [vi.fn(), vi.fn()]
  render(<VoidInvoiceDialog open invoice={{ id: 'i1', invoiceNumber: '12' }} {...{ onSuccess, onOpenChange }} />)
  fakeServer().refuse('POST /workspace/w1/invoices/i1/void', 409, 'INVALID_STATUS_TRANSITION')
  // The refusal alone does not tell what became of the invoice; this read shows it PAID, so the
  // dialog closes without reporting a success.
  fakeServer().answer('GET /workspace/w1/invoices/i1', { invoice: { id: 'i1', status: 'PAID' } })
  fireEvent.click(screen.getByRole('button', { name: 'ابطال فاکتور' }))
  await waitFor(() => expect(onOpenChange).toHaveBeenCalledWith(false))
  expect(onSuccess).not.toHaveBeenCalled()
})

test.each([
  ['at once', 0],
  ['at the next press, when the invoice cannot be read either', 1],
])('a void of which only the answer was lost is found %s', async (_, failedReads) => {
  const [route, read] = ['POST /workspace/w1/invoices/i1/void', 'GET /workspace/w1/invoices/i1']
  signInAs()
  const errors = watchErrorToasts()
  const onSuccess = vi.fn()
  render(
    <VoidInvoiceDialog open invoice={{ id: 'i1', invoiceNumber: '12' }} onOpenChange={vi.fn()} {...{ onSuccess }} />,
  )
  const button = () => screen.getByRole('button', { name: 'ابطال فاکتور' })
  // Without a count every void request is cut, so success can come only from reading the invoice.
  fakeServer().cut(route)
  // The count includes the read being answered. With 0 failed reads the first one finds VOID; with
  // 1 the first is refused and the second finds it.
  fakeServer().answer(read, () =>
    fakeServer().sent(read).length > failedReads ? { invoice: { id: 'i1', status: 'VOID' } } : refusal(500, 'DOWN'),
  )

  for (let press = 0; press <= failedReads; press++) {
    // Press 0 waits for no toast and press 1 for one, so a click never falls into an attempt that
    // is still running.
    await waitFor(async () =>
      expect([(await errors()).length, button().getAttribute('aria-disabled')]).toEqual([press, null]),
    )
    fireEvent.click(button())
  }
  await waitFor(() => expect(onSuccess.mock.calls).toEqual([[{ id: 'i1', status: 'VOID' }]]))
  // With one failed read there are two void requests and one toast; with none, one request and no
  // toast.
  expect([fakeServer().sent(route).length, (await errors()).length]).toEqual([1 + failedReads, failedReads])
})
