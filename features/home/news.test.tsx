/*
 * Exercises the news feed and the wallet card against a fake server: reading a malformed feed,
 * marking items as seen across cached pages, and falling back to the second wallet source. The
 * hooks run for real, so these tests also cover how they share the fetch cache.
 */
import { act, render, renderHook, screen, waitFor } from '@testing-library/react'
import { expect, test } from 'vitest'
import { emptyFetchCacheOnSignOut } from '@/core/session/empty-fetch-cache'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { MoneyCards } from './money-cards'
import { readNewsList } from './news-item'
import { useMarkNewsSeen, useNews } from './use-news'

emptyFetchCacheOnSignOut()

test('nothing malformed and no unsafe address passes from the feed', () => {
  // The first bullet has no title and is dropped. The next two keep their title but lose their
  // path, since a browser would read both as another host.
  const bullets = [{ body: 'بی‌عنوان' }, ...['//host', '/\\host', '/tools'].map((path) => ({ title: 'نکته', path }))]
  const item = {
    id: 'n1',
    title: 'تازه',
    kind: 'video',
    imageUrl: 'http://a/b',
    linkUrl: 'HTTPS://a/b',
    items: bullets,
  }
  // Null and the item without a title disappear, so both counts come out as 1; the total '9' is
  // text and is not believed.
  expect(readNewsList({ items: [null, { id: 'n0' }, item], total: '9' })).toMatchObject({
    items: [
      {
        kind: 'release',
        imageUrl: null,
        linkUrl: 'HTTPS://a/b',
        items: [{ path: null }, { path: null }, { path: '/tools' }],
      },
    ],
    total: 1,
    unseenCount: 1,
  })
})

test('an item is seen at once in every page that holds it, and counted once', async () => {
  signInAs()
  // The id follows the offset: the first two pages both hold "at0", and the third holds "at4".
  fakeServer().answer('GET /workspaces/w1/news', ({ query }) => ({
    items: [{ id: `at${query.offset}`, title: 'تازه' }],
    unseenCount: 2,
  }))
  // Pages and marker share one render, so a mark shows up in the counts of all three.
  const { result } = renderHook(() => ({
    counts: [useNews('w1'), useNews('w1', { limit: 12 }), useNews('w1', { offset: 4 })].map(
      ({ data }) => data?.unseenCount,
    ),
    mark: useMarkNewsSeen('w1'),
  }))
  await waitFor(() => expect(result.current.counts).toEqual([2, 2, 2]))
  // The second mark finds the item already seen and must not lower the count to 0.
  for (const _ of [1, 2]) await act(async () => result.current.mark('at0'))
  expect(result.current.counts).toEqual([1, 1, 2])
})

test('a page that is still being read when an item is opened comes in all the same', async () => {
  signInAs()
  // The request stays open until answer is called, so the mark falls in the middle of the read.
  const answer = holdRequests('GET /workspaces/w1/news')
  const { result } = renderHook(() => ({ page: useNews('w1').data, mark: useMarkNewsSeen('w1') }))
  await act(async () => result.current.mark('n1'))
  answer({}, { items: [{ id: 'n1', title: 'تازه' }], unseenCount: 1 })
  // Marking must neither cancel the running read nor leave the page empty.
  await waitFor(() => expect(result.current.page?.items).toHaveLength(1))
})

test("the wallet card falls back to the automations' summary and hides its balance with another tab", async () => {
  signInAs()
  // The request succeeds, but its unknown state makes the summary null, which is what triggers the
  // second request.
  fakeServer().answer('GET /workspaces/w1/wallet/summary', { state: 'unheard-of' })
  fakeServer().answer('GET /workspaces/w1/automations/summary', { wallet: { state: 'low', balanceToman: 6000 } })
  render(<MoneyCards place="tools" />)
  await screen.findByText('۶٬۰۰۰')
  // The subscription has not been read.
  expect(screen.queryByText('رایگان')).toBeNull()

  // Browsers send storage events only to the other tabs, so the test dispatches one itself to play
  // the part of another tab.
  act(() => void window.dispatchEvent(new StorageEvent('storage', { key: 'vorla.home.hideSales', newValue: '1' })))
  expect([screen.queryByText('۶٬۰۰۰'), screen.getByLabelText('موجودی پنهان است').textContent]).toEqual([null, '•••'])
})
