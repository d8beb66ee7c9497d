/*
 * Runs the whole shop page against a fake server and checks how coupons, seats and cycles meet in
 * the plan cards. Each test signs in, clears the subscription store, registers the answers and
 * sets the address before it renders, since the page starts loading once it is on screen.
 */
import { fireEvent, render, screen, within } from '@testing-library/react'
import { expect, test } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useSubscriptionStore } from '../subscription-store'
import { ShopPage } from './shop-page'

// The list price is free for the owner but not for colleagues, so a team must see the base price
// and the paid button, not the free one. After the coupon, the amount covers all four seats and
// has to be labelled that way.
test('for a team neither the free seat of its owner nor the quote for all seats is taken for the other', async () => {
  signInAs()
  // The store is a module-level object that outlives a test, so a subscription left by an earlier
  // one would otherwise show up here.
  useSubscriptionStore.getState().setSubscription(null)
  const server = fakeServer()
  // Without allowedBillingCycles the plan is sold for every cycle. Its base is 0, so only the
  // seats cost something.
  const starter = { id: 'p', displayName: 'آغاز', isActive: true, basePriceMonthly: 0, pricePerStaffMonthly: 40_000 }
  const term = { planNumber: 1, status: 'active', billingCycle: 'monthly', userCount: 4, totalAmount: '160000' }
  server.answer('GET /subscriptions/plans', { plans: [starter] })
  server.answer('GET /subscriptions/workspace/w1', { subscription: term, isActive: true })
  server.answer('GET /subscriptions/workspace/w1/credits', {
    credits: [{ id: 'c', title: 'هدیه', value: 50, isUsed: false }],
  })
  // Four seats at 40,000 make 160,000, which is 176,000 with tax, and the coupon of 50 percent
  // halves that to 88,000.
  server.answer('POST /subscriptions/quote', { totalAmount: '88000' })
  window.history.replaceState(null, '', '/shop?intent=team')
  render(<ShopPage />)
  const card = within(await screen.findByRole('group', { name: 'آغاز' }))
  card.getByText('قیمت پایه · ماهانه')
  card.getByRole('button', { name: 'خرید با همکاران' })

  fireEvent.click(await screen.findByRole('button', { name: 'اعمال کوپن' }))
  await card.findByText('۸۸٬۰۰۰')
  card.getByText('ماهانه · ۴ همکار')
  // queryByText is used because it returns null where getByText would throw. Neither the base
  // price label nor the price per colleague may stay beside an amount that already holds the
  // seats.
  expect(card.queryByText(/قیمت پایه|برای هر همکار/)).toBeNull()
})

// The coupon names no plan and no cycle. It must neither move the buyer off six months nor settle
// on the free trial, which is sold by the month only.
test('a coupon for any plan leaves the chosen term, and lowers the price of a plan that has one', async () => {
  signInAs()
  useSubscriptionStore.getState().setSubscription(null)
  const server = fakeServer()
  const trial = {
    id: 't',
    displayName: 'آغاز',
    isActive: true,
    basePriceMonthly: 0,
    allowedBillingCycles: ['monthly'],
  }
  // The only plan here with a price to lower, and the only one sold for six months.
  const basic = {
    id: 'b',
    displayName: 'پایه',
    isActive: true,
    basePriceMonthly: 290_000,
    basePriceSixMonths: 1_595_000,
  }
  server.answer('GET /subscriptions/plans', { plans: [trial, basic] })
  server.answer('GET /subscriptions/workspace/w1', { subscription: null, isActive: false })
  server.answer('GET /subscriptions/workspace/w1/credits', {
    credits: [{ id: 'c', title: 'هدیه', value: 20, isUsed: false }],
  })
  server.answer('POST /subscriptions/quote', { totalAmount: '88000' })
  window.history.replaceState(null, '', '/shop')
  render(<ShopPage />)

  const apply = await screen.findByRole('button', { name: 'اعمال کوپن' })
  // The cycle is changed before the coupon is applied, because the test is about whether applying
  // it keeps that choice.
  fireEvent.click(screen.getByRole('tab', { name: '۶ ماهه' }))
  fireEvent.click(apply)
  await within(screen.getByRole('group', { name: 'پایه' })).findByText('۸۸٬۰۰۰')
  // getByRole throws when no tab matches, so this line is itself the check that six months is
  // still selected.
  screen.getByRole('tab', { name: '۶ ماهه', selected: true })
})
