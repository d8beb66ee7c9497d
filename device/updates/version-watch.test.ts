/*
 * Follows one watcher through fake time with a stubbed `fetch`, first with an unchanged version
 * and then with a new one, and counts reads, events and what is left in the tab's storage.
 */
import { expect, onTestFinished, test, vi } from 'vitest'
import { watchVersion } from './version-watch'

test('checks are a minute apart, rest while hidden, and announce a new version once', async () => {
  vi.useFakeTimers()
  let version = '1'
  const read = vi.fn(async () => ({ ok: true, json: async () => ({ version }) }))
  vi.stubGlobal('fetch', read)
  const watching = new AbortController()
  onTestFinished(() => watching.abort())
  const changes: unknown[] = []
  window.addEventListener('app:version-changed', (event) => changes.push((event as CustomEvent).detail))
  const hidden = vi.spyOn(document, 'hidden', 'get')

  watchVersion(watching.signal)
  // One second short of the minute between checks, so the focus below reads nothing.
  await vi.advanceTimersByTimeAsync(59_000)
  window.dispatchEvent(new Event('focus'))
  hidden.mockReturnValue(true)
  await vi.advanceTimersByTimeAsync(600_000)
  expect([read.mock.calls.length, localStorage.getItem('app-version'), changes]).toEqual([1, '1', []])

  version = '2'
  const kept = {
    redirect_url: '/customers',
    'vorla:workspace': 'w2',
    'vorli:unsent': '{"w2":"سلام"}',
    'vorla:new-business': '{"key":"k1"}',
  }
  Object.assign(sessionStorage, kept)
  hidden.mockReturnValue(false)
  document.dispatchEvent(new Event('visibilitychange'))
  // Comes right after the visibility event and falls within its minute. The reads are therefore
  // the first, this return and one timed check: three.
  window.dispatchEvent(new Event('focus'))
  await vi.advanceTimersByTimeAsync(300_000)
  expect(read).toHaveBeenCalledTimes(3)
  expect(changes).toEqual([{ previousVersion: '1', nextVersion: '2' }])
  expect(sessionStorage).toMatchObject(kept)
})
