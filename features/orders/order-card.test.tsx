/*
 * Renders `OrderCard` from one sample visit and checks the texts and links a reader gets. The
 * tests vary the perspective, today's date, the stage, and whether there is a customer or an
 * appointment at all.
 */
import { render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import type { Invoice } from '@/features/payments/invoice'
import type { Order, OrderItem } from './order'
import { OrderCard } from './order-card'

const item = (serviceName: string, firstName: string) =>
  ({ serviceId: serviceName, serviceName, staff: { id: firstName, Account: { firstName } } }) as OrderItem

/**
 * The first name starts with a space and an emoji to try the initials. The third item has no
 * service name and repeats a staff member, who must still be named once.
 */
const visit = {
  id: 'o1',
  isOpen: true,
  totalAmount: '450000',
  customer: { id: 'c1', firstName: ' 🌸لیلا', lastName: 'محمدی' },
  appointment: { status: 'completed', startTime: '1405-08-18T09:00:00', endTime: '1405-08-18T10:30:00' },
  items: [item('رنگ', 'سارا'), item('براشینگ', 'نگار'), item('', 'سارا')],
} as Order

const links = () => screen.getAllByRole('link').map((link) => link.getAttribute('href'))

test("among a customer's visits the card names the day and the staff, and an open visit offers the payment", () => {
  render(<OrderCard order={visit} perspective="customer" showPaymentStatus={false} />)
  for (const text of ['تا ۱۰:۳۰', 'دوشنبه ۱۸ آبان ۱۴۰۵', 'سارا، نگار', 'ثبت پرداخت']) screen.getByText(text)
  // An open visit whose appointment is completed carries two links: the order page and the payment
  // step.
  expect(links()).toEqual([expect.stringMatching(/^\/orders\/o1\/$/), expect.stringMatching(/o1\/complete\/?$/)])
})

test.each([
  ['2026-12-01', 'دوشنبه ۱۸ آبان'],
  ['2027-06-01', 'دوشنبه ۱۸ آبان ۱۴۰۵'],
])('in a list on %s the card names the customer and the day as %s', (today, day) => {
  // The clock has to be set before rendering, because the card compares years as it renders. The
  // visit is in Jalali 1405: December 2026 is still that year, so the day goes without it, while
  // June 2027 falls in 1406 and the year is written out. Real time returns before the checks, so a
  // failing one cannot leave the clock set for other tests.
  vi.setSystemTime(today)
  render(<OrderCard order={{ ...visit, isOpen: false }} closedLabel="انجام‌شده" />)
  vi.useRealTimers()
  for (const text of [day, '🌸\u200cم', 'انجام‌شده', 'پرداخت نشده']) screen.getByText(text)
  expect(links()).toHaveLength(1)
})

test('a cancelled visit is neither paid nor unpaid', () => {
  const cancelled = { ...visit, appointment: { ...visit.appointment, status: 'cancelled' } } as Order
  // The paid invoice is passed on purpose: even then no payment text may appear.
  render(<OrderCard order={cancelled} invoice={{ status: 'PAID' } as Invoice} />)
  screen.getByText('لغو شد')
  expect(screen.queryByText(/^پرداخت/)).toBeNull()
})

test('a sale without a customer or a time makes up neither', () => {
  render(<OrderCard order={{ ...visit, customer: null, appointment: null, orderStatus: 'booked' }} />)
  // The sample has no `createdAt` to fall back on, so the time is a dash; then come the stage
  // label, taken from `orderStatus`, and the text for a missing name.
  expect(screen.getByRole('listitem').textContent).toMatch(/^—تأییدشدهبدون نام/)
})
