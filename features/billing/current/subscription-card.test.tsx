/*
 * Renders the card against a fake server to check two things: that answers are kept apart when the
 * workspace changes, and that a queued term silences the call to renew.
 */
import { act, render, screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { useSubscriptionStore } from '../subscription-store'
import { SubscriptionCard } from './subscription-card'

const answerWith = (displayName: string, allowedStaffCount: number) => ({
  subscription: { status: 'active', billingCycle: 'monthly' },
  plan: { displayName },
  workspace: { mode: 'team', allowedStaffCount },
  daysRemaining: 14,
  isActive: true,
  endDate: null,
})

test('an answer about the business that was left reaches neither the card nor the stores', async () => {
  signInAs()
  // Held requests let the test choose the order of the answers: the one for w2 comes first, and
  // the one for w1, asked earlier, comes last.
  const answer = holdRequests('GET /subscriptions/workspace/:id')
  render(<SubscriptionCard />)
  act(() => useWorkspaceStore.getState().setSelectedWorkspace({ id: 'w2', name: 'دیگری' }))
  answer({ workspaceId: 'w2' }, answerWith('پایه', 2))
  await screen.findByText(/اشتراک تا ۱۴ روز دیگر/)

  const late = Response.json({ success: true, data: answerWith('ویژه', 9) })
  answer({ workspaceId: 'w1' }, late)
  // Without waiting for the late body to be read, the checks below could pass merely because the
  // answer had not arrived yet. The next line gives work behind a dynamic import its time as well.
  await act(() => vi.waitUntil(() => late.bodyUsed))
  await act(() => vi.dynamicImportSettled())
  expect(screen.getByRole('heading', { name: 'پایه' })).toBeTruthy()
  expect(useSubscriptionStore.getState().planName()).toBe('پایه')
  expect(useWorkspaceStore.getState().selectedWorkspace).toMatchObject({ id: 'w2', allowedStaffCount: 2 })
})

test('a term that another one follows does not ask to be renewed', async () => {
  signInAs()
  const reservedSubscription = { status: 'reserved', billingCycle: 'monthly', userCount: 2, totalAmount: '650000' }
  // The same 14 days bring up the warning in the test above, so the queued term alone makes the
  // difference.
  fakeServer().answer('GET /subscriptions/workspace/w1', { ...answerWith('پایه', 2), reservedSubscription })
  render(<SubscriptionCard />)
  await screen.findByText('اشتراک در صف')
  // An absence proves something only after the card has loaded, hence the wait for the queued
  // heading before it.
  expect(screen.queryByText(/تمدید کنید/)).toBeNull()
})
