/*
 * Checks the status actions from the outside: a fake server is told how to answer, an action is
 * run through the rendered hook, and the toasts, the resolved value and the request body are
 * compared. Each case goes through one helper, which also checks what must hold after every
 * outcome. The cases cover the success texts with their SMS endings, changes that turn out to be
 * stored already, deposit conflicts and plain failures.
 */
import { act, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { toast } from '@/kit/feedback/toast'
import { fakeServer } from '@/testing/fake-server'
import { watchErrorToasts } from '@/testing/watch-toasts'
import { useAppointmentActions } from './use-appointment-actions'

type Actions = ReturnType<typeof useAppointmentActions>

const ROUTE = 'PATCH /appointments/a1/status'
const SMS = ' · پیامک برای مشتری رفت'
const visit = { id: 'a1' }

/**
 * Runs one action on a freshly rendered hook and returns what it resolved to along with the toast
 * texts. The server's answer must be set up before the call, since the request goes out inside it.
 */
async function run(action: (actions: Actions) => Promise<unknown>, callbacks = {}) {
  const success = vi.spyOn(toast, 'success').mockReturnValue('')
  const errors = watchErrorToasts()
  const onChanged = vi.fn()
  const { result } = renderHook(() => useAppointmentActions({ workspaceId: 'w1', onChanged, ...callbacks }))
  const resolved = await act(() => action(result.current))
  // Holds after success and failure alike: no visit may stay marked as busy.
  expect(result.current.busyId).toBeNull()
  // A success reports the resolved visit exactly once, and a null result must not report at all.
  expect(onChanged.mock.calls).toEqual(resolved ? [[resolved]] : [])
  return { resolved, successes: success.mock.calls.map(([text]) => text), errors: await errors() }
}

// Each row gives the expected toast, the body sent besides the workspace, and the action. The two
// rows that waive the deposit send the same body and differ only in the server's word about the
// SMS. The no-show row asks for an SMS, yet its text says nothing of one.
test.each<[string, object, (actions: Actions) => Promise<unknown>]>([
  [`نوبت تأیید شد${SMS}`, { status: 'booked' }, ({ confirm }) => confirm(visit)],
  [
    `نوبت بدون بیعانه تأیید شد${SMS}`,
    { status: 'booked', waiveDeposit: true },
    ({ confirm }) => confirm(visit, { waiveDeposit: true }),
  ],
  [
    'نوبت بدون بیعانه تأیید شد · پیامک برای مشتری نرفت',
    { status: 'booked', waiveDeposit: true },
    ({ confirm }) => confirm(visit, { waiveDeposit: true }),
  ],
  ['نوبت در حال انجام است', { status: 'in_progress' }, ({ arrived }) => arrived(visit)],
  [
    'نوبت لغو شد',
    { status: 'cancelled', cancelReason: 'by_business', sendNotif: false },
    ({ cancel }) => cancel(visit, 'cancel', { reason: 'by_business', sendNotif: false }),
  ],
  [
    'نوبت لغو شد · پیامک برای مشتری نرفت',
    { status: 'cancelled', cancelReason: 'by_business', sendNotif: true },
    ({ cancel }) => cancel(visit, 'cancel', { reason: 'by_business', sendNotif: true }),
  ],
  [
    'به‌عنوان «مشتری نیامد» ثبت شد',
    { status: 'cancelled', cancelReason: 'no_show', sendNotif: true },
    ({ cancel }) => cancel(visit, 'no_show', { reason: 'no_show', sendNotif: true }),
  ],
])('"%s" follows %j', async (text, body, action) => {
  // The expected text sets the answer: only a row that ends in the "sent" suffix gets
  // customerTexted as true, all others get false.
  fakeServer().answer(ROUTE, { ...visit, customerTexted: text.endsWith(SMS) })
  expect(await run(action)).toMatchObject({ resolved: visit, successes: [text], errors: [] })
  expect(fakeServer().sent(ROUTE)[0]?.body).toEqual({ workspaceId: 'w1', ...body })
})

test('no SMS is claimed without the server’s word, also when only the answer was lost', async () => {
  const confirm = (actions: Actions) => actions.confirm(visit)
  fakeServer().answer(ROUTE, { ...visit, customerTexted: false })
  expect(await run(confirm)).toMatchObject({ successes: ['نوبت تأیید شد'] })
  // Takes the first run's spy off the toast; otherwise its call would be counted again in the
  // second run.
  vi.restoreAllMocks()
  // The change gets no answer, so the outcome comes from reading the visit, which is already
  // booked. That answer has no customerTexted, hence no SMS ending.
  fakeServer().cut(ROUTE)
  fakeServer().answer('GET /appointments/a1', { ...visit, status: 'booked' })
  expect(await run(confirm)).toMatchObject({ successes: ['نوبت تأیید شد'], errors: [] })
})

test('what a colleague has confirmed first is no failure, and not without the deposit that she has taken', async () => {
  fakeServer().refuse(ROUTE, 409, 'APPOINTMENT_STATUS_TRANSITION_INVALID')
  const deposit = { id: 'd1', status: 'paid', amount: 100_000 }
  // The stored status equals the requested one, so the refusal ends as a success. The paid deposit
  // then picks the plain text over the one about a waived deposit, although the waiver was asked
  // for.
  fakeServer().answer('GET /appointments/a1', { ...visit, status: 'booked', deposit })
  const waive = (actions: Actions) => actions.confirm(visit, { waiveDeposit: true })
  expect(await run(waive)).toMatchObject({ successes: ['نوبت تأیید شد'], errors: [] })
})

test('a deposit conflict goes to its callback, and is a toast only without one', async () => {
  fakeServer().refuse(ROUTE, 409, 'DEPOSIT_REQUIRED')
  const onDepositRequired = vi.fn()
  const confirm = (actions: Actions) => actions.confirm(visit)
  expect(await run(confirm, { onDepositRequired })).toEqual({ resolved: null, successes: [], errors: [] })
  expect(onDepositRequired).toHaveBeenCalledWith(visit)
  // The same refusal without a callback falls through to an error toast.
  expect((await run(confirm)).errors).toEqual(['این نوبت منتظر بیعانه است.'])
})

test.each([
  ['an answer without the appointment', () => fakeServer().answer(ROUTE, null)],
  ['a refusal', () => fakeServer().refuse(ROUTE, 409, 'APPOINTMENT_STATUS_TRANSITION_INVALID')],
  ['a lost network', () => fakeServer().cut(ROUTE)],
])('%s is told, and is no success', async (_, fail) => {
  fail()
  const { resolved, successes, errors } = await run(({ arrived }) => arrived(visit))
  expect([resolved, successes]).toEqual([null, []])
  // Only that some message appears is checked, not its words, which may differ between the three
  // failures.
  expect(errors).not.toEqual([])
})
