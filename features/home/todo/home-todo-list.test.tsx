import { fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { HomeTodoList } from './home-todo-list'

const refundsOf = (ids: string[]) => ({
  pending: { total: 0, items: [] },
  unclosed: { total: 0, items: [] },
  depositRefund: {
    total: ids.length,
    items: ids.map((id) => ({ id, orderId: id, amount: 980_000, customer: { fullName: 'لیلا کریمی' } })),
  },
})

test('the deposits to give back are the owner’s work alone', async () => {
  signInAs('owner')
  fakeServer().answer('GET /orders/action-required', refundsOf(['o1']))
  render(<HomeTodoList workspaceId="w1" isManager setupOpen={false} />)
  await screen.findByText(/۹۸۰٬۰۰۰ تومان/)
  expect(screen.getByRole('link').getAttribute('href')).toBe('/orders/o1/')
  signInAs('admin')
  await waitFor(() => expect(screen.queryByRole('link')).toBeNull())
})

test('many refunds do not push the rest of home away, and all are there when asked for', async () => {
  signInAs('owner')
  const ten = Array.from({ length: 10 }, (_, index) => String(index))
  fakeServer().answer('GET /orders/action-required', refundsOf(ten))
  render(<HomeTodoList workspaceId="w2" isManager setupOpen={false} />)
  const more = await screen.findByRole('button', { name: 'نمایش بیشتر' })
  expect(screen.getAllByRole('link')).toHaveLength(2)
  fireEvent.click(more)
  expect(screen.getAllByRole('link')).toHaveLength(10)
})
