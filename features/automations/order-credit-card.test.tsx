/*
 * Exercises the order's credit card through its rendered buttons, with a fake server standing
 * behind the options read and the attach write. Each test renders through showCard, then checks
 * three things: what can be pressed, which requests were sent, and whether the order was asked to
 * reload. The inline card and the dialog are tested apart, because a tap writes at once in the
 * first and only marks a choice in the second.
 */
import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { toast } from 'sonner'
import { expect, test, vi } from 'vitest'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { watchErrorToasts } from '@/testing/watch-toasts'
import type { CreditApplication } from './credit-application'
import { OrderCreditCard } from './order-credit-card'

const OPTIONS = 'POST /workspace/w1/customer-credits/options'
const ATTACH = 'PUT /workspace/w1/orders/o1/credit'

/**
 * Open, with a customer and no credit: the three conditions for offering credit. Tests that need
 * another state override these fields.
 */
const order = { id: 'o1', customerId: 'c1', isOpen: true, creditApplication: null }
const held: CreditApplication = {
  status: 'held',
  title: 'هدیه',
  benefitLabel: null,
  discountAmount: 50_000,
  reasonCode: null,
  autoUseAt: null,
}
const walletOf = (discount: number) => ({
  wallet: { availableAmount: 90_000, selectable: true, evaluation: { discount } },
})
const walletChoice = () => screen.findByRole('button', { name: 'پرداخت از کیف اعتبار' })

/**
 * Every draw spreads the order into a new object, so redraw passes equal values under a new
 * identity. An options read tied to the object rather than its ids would then repeat.
 */
function showCard(props: Partial<Parameters<typeof OrderCreditCard>[0]> = {}) {
  signInAs()
  const onChanged = vi.fn()
  const card = () => <OrderCreditCard order={{ ...order }} workspaceId="w1" isOwner onChanged={onChanged} {...props} />
  const { rerender } = render(card())
  return { onChanged, redraw: () => rerender(card()) }
}

// The columns are owner, open order, credit and expected button count. Only the first row meets
// all the conditions for detaching, and each of the next three breaks one of them. The last has
// nothing to detach and, being closed, nothing to attach.
test.each([
  ['the owner, on an open order', true, true, held, 1],
  ['a colleague', false, true, held, 0],
  ['a closed order', true, false, held, 0],
  ['a used credit', true, true, { ...held, status: 'used' as const }, 0],
  ['a closed order without credit', true, false, null, 0],
])('what can be pressed: %s', (_, isOwner, isOpen, creditApplication, buttons) => {
  showCard({ isOwner, order: { ...order, isOpen, creditApplication } })
  expect(screen.queryAllByRole('button')).toHaveLength(buttons)
})

test('inline, a tap attaches once, and drawing again asks for no options', async () => {
  fakeServer().answer(OPTIONS, walletOf(90_000))
  // The write stays unanswered until answer is called, so the second tap and the redraw both fall
  // while it is under way.
  const answer = holdRequests(ATTACH)
  const { onChanged, redraw } = showCard({ inline: true })
  fireEvent.click(await walletChoice())
  fireEvent.click(await walletChoice())
  redraw()
  answer({}, {})
  await waitFor(() => expect(onChanged).toHaveBeenCalledOnce())
  // A one-element array also checks the length, so a second write would fail here, as a second
  // options read would below.
  expect(fakeServer().sent(ATTACH)).toMatchObject([{ body: { useWallet: true } }])
  expect(fakeServer().sent(OPTIONS)).toMatchObject([{ body: { customerId: 'c1', orderId: 'o1' } }])
})

test('a lost answer is told as a failure, and the order is read again in case it was saved', async () => {
  const errors = watchErrorToasts()
  const success = vi.spyOn(toast, 'success')
  fakeServer().answer(OPTIONS, walletOf(90_000))
  fakeServer().cut(ATTACH)
  const { onChanged } = showCard({ inline: true })
  fireEvent.click(await walletChoice())
  await waitFor(async () => expect(await errors()).toHaveLength(1))
  // The reload comes from the failure path here, since the write never resolved.
  expect(onChanged).toHaveBeenCalledOnce()
  expect(success).not.toHaveBeenCalled()
})

test('in the dialog a tap only chooses; the choice outlives a cancel, its old discount does not', async () => {
  fakeServer().answer(OPTIONS, walletOf(90_000))
  fakeServer().answer(ATTACH, {})
  const { onChanged } = showCard()
  const opener = screen.getByRole('button', { name: 'استفاده از اعتبار' })
  fireEvent.click(opener)
  fireEvent.click(await walletChoice())
  // Serves as an assertion, as getByRole throws when nothing matches. The dot in the pattern
  // accepts any thousands separator.
  screen.getByRole('button', { name: /اعمال ۹۰.۰۰۰ تومان/ })
  fireEvent.click(screen.getByRole('button', { name: 'انصراف' }))
  expect(fakeServer().sent(ATTACH)).toEqual([])

  // Opening again reads the options anew. The wallet isn't tapped this time, so a button offering
  // 40,000 shows both that the pick was kept and that the earlier 90,000 was not.
  fakeServer().answer(OPTIONS, walletOf(40_000))
  fireEvent.click(opener)
  fireEvent.click(await screen.findByRole('button', { name: /اعمال ۴۰.۰۰۰ تومان/ }))
  await waitFor(() => expect(onChanged).toHaveBeenCalledOnce())
})
