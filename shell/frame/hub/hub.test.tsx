/*
 * Renders the tools hub and the settings index for a signed-in member and finds their links by
 * address. A fake server supplies the answers, so the tests can look at a page both before and
 * after its data has arrived. They hold down which marks, labels and rows depend on the role, the
 * fetched data or the browser.
 */
import { act, render, screen, waitFor } from '@testing-library/react'
import { mutate } from 'swr'
import { expect, onTestFinished, test, vi } from 'vitest'
import { emptyFetchCacheOnSignOut } from '@/core/session/empty-fetch-cache'
import { useSubscriptionStore } from '@/features/billing/subscription-store'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { SettingsIndexPage } from './settings-index-page'
import { ToolsHubPage } from './tools-hub-page'

// The guard's provider makes this call when its module loads; here the pages are rendered without
// that provider.
emptyFetchCacheOnSignOut()

const linkTo = (href: string) => document.querySelector(`a[href="${href}"]`)
const spokenOf = (href: string) => linkTo(href)?.querySelector('.sr-only')?.textContent

// Only staff keep the wallet tile and hear its warning. For admin and owner the link has to exist
// outside any `nav`, and carries no hidden text.
test.each([
  ['staff', 'کیف پول پیامک خالی است'],
  ['admin', undefined],
  ['owner', undefined],
] as const)('the wallet tile of %s says %s', async (role, spoken) => {
  signInAs(role)
  fakeServer().answer('GET /workspaces/w1/automations/summary', { wallet: { state: 'empty' } })
  render(<ToolsHubPage />)
  // Lets parts that load on demand arrive first, because the next expectation does not wait.
  await act(() => vi.dynamicImportSettled())
  // The others get the money card, whose button leads there.
  expect(linkTo('/settings/wallet')?.closest('nav') !== null).toBe(role === 'staff')
  await waitFor(() => expect(spokenOf('/settings/wallet')).toBe(spoken))
})

test('the settle bubble and the news row follow their features', async () => {
  signInAs()
  fakeServer().answer('GET /orders/action-required', { unclosed: { total: 12, items: [] } })
  const items = [
    { id: 'n2', title: 'بیعانهٔ آنلاین' },
    { id: 'n1', title: 'گزارش هفتگی' },
  ]
  fakeServer().answer('GET /workspaces/w1/news', { items, unseenCount: 0 })
  render(<ToolsHubPage />)
  // Straight after the first render no answer has been read, so there is neither a bubble nor a
  // news row.
  expect([spokenOf('/settle'), linkTo('/news')]).toEqual([undefined, null])

  // The number comes from `total`, not from the empty `items`: 12 is cut to ۹+.
  await waitFor(() => expect(spokenOf('/settle')).toBe('۹+ نوبت بسته‌نشده'))
  // The first item gives the description. With nothing unseen there is no hidden word, so the text
  // is exactly label and title.
  await waitFor(() => expect(linkTo('/news')?.textContent).toBe('تازه‌های ورلابیعانهٔ آنلاین'))

  fakeServer().answer('GET /workspaces/w1/news', { items, unseenCount: 1 })
  // This key has to match the one `useNews` reads under, or nothing is fetched again and the wait
  // below runs out.
  await act(() => mutate(['news', 'w1', 4, 0]))
  await waitFor(() => expect(spokenOf('/news')).toBe('جدید'))
})

test('the plan is called free only once the subscription has been read', () => {
  signInAs()
  render(<SettingsIndexPage />)
  expect(linkTo('/settings/subscription')?.textContent).toBe('اشتراک')
  // Storing null counts as a finished read that found no subscription, which is what permits the
  // word "free".
  act(() => useSubscriptionStore.getState().setSubscription(null))
  expect(linkTo('/settings/subscription')?.textContent).toContain('رایگان')
})

// The last column is the element: a link for the iPhone, whose row leads to a page of the panel,
// and a button where an outside address is opened. Undefined means no row, as on desktop Linux, in
// another app's browser and in the desktop shell.
test.each([
  ['(iPhone; CPU iPhone OS 17_5) Version/17.5 Safari/604.1', 'آیفون', 'A'],
  ['(Linux; Android 14) Chrome/126.0 Mobile Safari/537.36', 'اندروید', 'BUTTON'],
  ['(Windows NT 10.0) Chrome/126.0 Safari/537.36', 'ویندوز', 'BUTTON'],
  ['(Macintosh) Version/17.5 Safari/605.1.15', 'مک', 'BUTTON'],
  ['(X11; Linux x86_64) Chrome/126.0', undefined, undefined],
  ['(Linux; Android 14) Chrome/126.0 Instagram 330.0', undefined, undefined],
  ['(Windows NT 10.0) VorlaDesktop/1.2.0 (windows)', undefined, undefined],
])('the install row of %s reads %s', (agent, value, control) => {
  const userAgent = vi.spyOn(navigator, 'userAgent', 'get').mockReturnValue(`Mozilla/5.0 ${agent}`)
  const inShell = agent.includes('VorlaDesktop')
  vi.stubGlobal('__TAURI_INTERNALS__', inShell)
  // Registered before anything is rendered, so the fakes are undone even when an expectation
  // fails.
  onTestFinished(() => {
    userAgent.mockRestore()
    vi.unstubAllGlobals()
  })
  signInAs()
  render(<SettingsIndexPage />)

  const row = screen.queryByText('نصب اپ')?.closest('a, button')
  expect([row?.textContent, row?.tagName]).toEqual([value && `نصب اپ${value}`, control])
  // The app's own settings row is the counterpart: it shows in the shell and in none of the
  // browsers.
  expect(screen.queryByText('تنظیمات اپ') !== null).toBe(inShell)
})
