/*
 * Renders the whole to-do list against a fake server and reads the result by its links and texts.
 * One test compares what two roles see of the same answer, the other how long lists fold and
 * unfold. Both answer a single request, so the rows counted come from refunds and cancellations.
 */
import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { HomeTodoList } from './home-todo-list'

const customer = { fullName: 'لیلا کریمی' }
const calledOff = { id: 'a1', orderId: 'o1', startTime: '1405-08-20T10:00:00', endTime: '1405-08-20T11:00:00' }

// Each role is paired with the links expected, in the order of the page. The owner gets two to the
// same order: first the refund, then the cancelled visit.
test.each([
  ['owner', ['/orders/o1/', '/orders/o1/']],
  // Money is the owner's to give back.
  ['admin', ['/orders/o1/']],
] as const)('the %s meets what a customer called off, on the way to its order', async (role, links) => {
  signInAs(role)
  fakeServer().answer('GET /orders/action-required', {
    pending: { total: 0, items: [] },
    unclosed: { total: 0, items: [] },
    depositRefund: { total: 1, items: [{ id: 'd1', orderId: 'o1', amount: 980_000, customer }] },
    calledOff: { total: 1, items: [calledOff] },
  })
  render(<HomeTodoList workspaceId="w1" isManager setupOpen={false} />)
  await screen.findByText('لغو به درخواست مشتری')
  expect(screen.getAllByRole('link').map((link) => link.getAttribute('href'))).toEqual(links)
  // Only the refund row names the amount, so it shows once less than there are links: 2 - 1 = 1
  // for the owner, 1 - 1 = 0 for the admin.
  expect(screen.queryAllByText(/۹۸۰٬۰۰۰ تومان/)).toHaveLength(links.length - 1)
})

test('many refunds and cancellations do not push the rest of home away, and all are there when asked for', async () => {
  signInAs('owner')
  const ten = Array.from({ length: 10 }, (_, index) => String(index))
  fakeServer().answer('GET /orders/action-required', {
    pending: { total: 0, items: [] },
    unclosed: { total: 0, items: [] },
    depositRefund: { total: 10, items: ten.map((id) => ({ id, orderId: id, amount: 1, customer })) },
    calledOff: { total: 10, items: ten.map((id) => ({ ...calledOff, id })) },
  })
  render(<HomeTodoList workspaceId="w2" isManager setupOpen={false} />)
  const more = await screen.findByRole('button', { name: 'نمایش بیشتر' })
  // Two of the ten refunds and two of the ten cancellations. The row that unfolds them is a button
  // and is not counted.
  expect(screen.getAllByRole('link')).toHaveLength(4)
  fireEvent.click(more)
  // All 10 + 10 rows, from the one button that serves both lists.
  expect(screen.getAllByRole('link')).toHaveLength(20)
})
