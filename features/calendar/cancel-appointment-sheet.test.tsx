/*
 * Renders the sheet as an owner or an admin with different deposits, and checks its notes, its
 * boxes and the object that onSubmit receives. openSheet keeps one mock and one mounted sheet, so
 * show can change props without losing the ticks by remounting. submit presses the confirm button
 * and hands back what that press alone delivered.
 */
import { act, fireEvent, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { signInAs } from '@/testing/sign-in-as'
import { CancelAppointmentSheet, type CancelAppointmentSheetProps } from './cancel-appointment-sheet'

type Props = Partial<CancelAppointmentSheetProps>

const paid = { status: 'paid', amount: 100_000 } as const
const forgiveBox = () => screen.queryByRole('checkbox', { name: 'پس دادن بیعانه' })

function openSheet(first: Props) {
  const onSubmit = vi.fn()
  // Each show starts again from first, not from the props of the show before it, so show({ mode:
  // 'cancel' }) is open without saying so.
  const sheet = (props: Props) => (
    <CancelAppointmentSheet
      open
      onOpenChange={() => {}}
      mode="no_show"
      customerName="سارا"
      onSubmit={onSubmit}
      {...first}
      {...props}
    />
  )
  const { rerender } = render(sheet({}))
  return {
    show: (props: Props) => rerender(sheet(props)),
    async submit() {
      // Without this, a press that is ignored would hand back the submission of an earlier one
      // instead of undefined.
      onSubmit.mockClear()
      await act(async () => screen.getByRole('button', { name: /^(ثبت «مشتری نیامد»|لغو نوبت)$/ }).click())
      return onSubmit.mock.lastCall?.[0]
    },
  }
}

test('the owner may give a kept deposit back, and the choice outlives neither the mode nor the opening', async () => {
  signInAs('owner')
  const { show, submit } = openSheet({ deposit: paid })
  const tickBoth = () => screen.getAllByRole('checkbox').forEach((box) => void fireEvent.click(box))

  tickBoth()
  expect(await submit()).toEqual({ reason: 'no_show', sendNotif: true, forgiveDeposit: {} })
  show({ open: false })
  show({ open: true })
  // A no-show starts with the message off, so false here proves that the tick was dropped.
  expect(await submit()).toEqual({ reason: 'no_show', sendNotif: false })

  tickBoth()
  show({ mode: 'cancel' })
  expect(forgiveBox()).toBeNull()
  expect(await submit()).toEqual({ reason: 'by_business', sendNotif: true })
})

test('whoever may not give a deposit back is not offered to', () => {
  signInAs('admin')
  openSheet({ deposit: paid })
  expect(screen.getByRole('alert').textContent).toContain('۱۰۰٬۰۰۰ تومان برگردانده نمی‌شود')
  expect(forgiveBox()).toBeNull()
})

test('of a price that was paid in full, a no-show keeps the deposit only', () => {
  signInAs('owner')
  // 1,400,000 received less the deposit of 420,000 leaves the 980,000 of the second note.
  openSheet({ deposit: { status: 'paid', amount: 420_000, receivedAmount: 1_400_000 } })
  const notes = screen.getAllByRole('alert').map(({ textContent }) => textContent)
  expect(notes).toEqual([
    expect.stringContaining('۴۲۰٬۰۰۰ تومان برگردانده نمی‌شود'),
    expect.stringContaining('۹۸۰٬۰۰۰ تومان بیشتر از بیعانه'),
  ])
  // The box records a refund at once, also of what has still to be transferred.
  expect(forgiveBox()).toBeNull()
})

test.each<Props>([
  { depositState: 'loading' },
  { depositState: 'error' },
  { deposit: { ...paid, status: 'under_review' } },
  { busy: true },
])('nothing is submitted with %j', async (props) => {
  signInAs('owner')
  expect(await openSheet(props).submit()).toBeUndefined()
})
