/*
 * Runs the completion hooks against a fake server to see what survives a bad connection. The first
 * test returns to the window twice, once with a failing invoice read and once with a changed
 * order, then closes. The second begins with a failed read and recovers through a noted change.
 */
import { act, renderHook, waitFor } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { ANYTHING, noteChange } from '@/core/api/changes'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useOrderClosing } from './use-order-closing'
import { useOrderCompletionWizard } from './use-order-completion-wizard'

const order = { id: 'o1', isOpen: true, items: [], notes: 'موی رنگ‌شده' }
const invoice = { id: 'i1', orderId: 'o1', status: 'PAID' }

test('a look at another app costs neither the typed note nor, on a bad line, the paid invoice', async () => {
  signInAs('owner')
  // Only Date is faked: waitFor and the 50 ms pause below still need real timers.
  vi.useFakeTimers({ toFake: ['Date'] })
  const server = fakeServer()
  server.answer('GET /orders/o1', order)
  server.answer('GET /workspace/w1/invoices', { invoices: [invoice] })
  server.answer('PUT /orders/o1', {})
  const { result } = renderHook(() => {
    const wizard = useOrderCompletionWizard('o1', 'w1')
    return { wizard, closing: useOrderClosing(wizard, () => {}) }
  })
  await waitFor(() => expect(result.current.wizard.invoice?.status).toBe('PAID'))
  act(() => result.current.closing.setNote('پوست حساس'))

  const comeBack = () => {
    vi.setSystemTime(Date.now() + 10_000)
    act(() => void window.dispatchEvent(new Event('focus')))
  }
  // The first look-up remembered i1, so the next read asks for it by id, not through the list. Its
  // failure must reject the whole read, or the paid invoice would turn into none.
  server.refuse('GET /workspace/w1/invoices/i1', 502, 'BAD_GATEWAY')
  comeBack()
  await waitFor(() => expect(server.sent('GET /workspace/w1/invoices/i1')).toHaveLength(1))
  // A request that was sent has not yet been answered. The pause lets the refusal arrive, so that
  // a wrongly dropped invoice would show in the next check.
  await act(() => new Promise((settled) => setTimeout(settled, 50)))
  expect(result.current.wizard.invoice?.status).toBe('PAID')

  server.answer('GET /workspace/w1/invoices/i1', { invoice })
  server.answer('GET /orders/o1', { ...order, notes: 'دفعهٔ بعد زودتر' })
  comeBack()
  await waitFor(() => expect(result.current.wizard.order?.notes).toBe('دفعهٔ بعد زودتر'))
  expect(result.current.closing.note).toBe('پوست حساس')
  act(() => result.current.closing.close())
  await waitFor(() => expect(server.sent('PUT /orders/o1')).toHaveLength(1))
  // The first stored note was seen when typing began, so the typed text replaces it. The
  // colleague's later note was not, so it is kept on a second line.
  expect(server.sent('PUT /orders/o1')[0]?.body).toEqual({ notes: 'پوست حساس\nدفعهٔ بعد زودتر' })
})

test('a visit that a lost line has hidden is there again once the changes are told anew', async () => {
  signInAs('owner')
  const server = fakeServer()
  server.cut('GET /orders/o1')
  const { result } = renderHook(() => useOrderCompletionWizard('o1', 'w1'))
  await waitFor(() => expect(result.current.error).not.toBeNull())
  server.answer('GET /orders/o1', order)
  noteChange(ANYTHING)
  await waitFor(() => expect(result.current.order?.id).toBe('o1'))
})
