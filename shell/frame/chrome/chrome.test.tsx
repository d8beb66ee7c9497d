/*
 * Renders two parts of the frame and drives them through the real stores, with a fake server
 * answering the requests. One test follows the dot on the tools tab across a change of business,
 * the other the refresh error from its showing to its clearing.
 */
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { replace } from '@/core/router/history'
import { useWorkspaceStore } from '@/core/workspace/workspace-store'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { BottomNav } from './bottom-nav'
import { RefreshErrorBanner } from './refresh-error-banner'

test('the tools tab tells of unsettled appointments of the selected business only', async () => {
  const { workspace } = signInAs()
  // Only w1 has unclosed appointments, so the count shows which business was asked about.
  fakeServer().answer('GET /orders/action-required', ({ query }) => ({
    unclosed: { total: query.workspaceId === 'w1' ? 3 : 0, items: [] },
  }))
  replace('/home')
  render(<BottomNav />)
  const toolsTab = () => screen.getByRole('link', { name: /ابزارها/ }).textContent

  await waitFor(() => expect(toolsTab()).toContain('نوبت بسته‌نشده دارید'))
  act(() => useWorkspaceStore.setState({ selectedWorkspace: { ...workspace, id: 'w2' } }))
  // The second request proves that the count was asked anew for w2, and not merely emptied by the
  // switch.
  await waitFor(() => expect(fakeServer().sent()).toHaveLength(2))
  // An exact match, since the hidden notice would be part of `textContent` too.
  expect(toolsTab()).toBe('ابزارها')
})

test('a failed refresh offers a retry, and is forgotten with the last business', () => {
  signInAs()
  const billing = useSubscriptionStore.getState
  render(<RefreshErrorBanner />)
  act(() => billing().setRefreshError('سرور جواب نداد'))
  expect(screen.getByRole('alert').textContent).toContain('سرور جواب نداد')

  fireEvent.click(screen.getByRole('button', { name: 'دوباره امتحان کنید' }))
  expect(screen.queryByRole('alert')).toBeNull()
  expect(billing().retryNonce).toBe(1)

  // The retry has already cleared the first error, so a new one is needed to have something to
  // forget.
  act(() => billing().setRefreshError('سرور جواب نداد'))
  act(() => useWorkspaceStore.getState().clearWorkspaces())
  expect(billing().refreshError).toBeNull()
})
