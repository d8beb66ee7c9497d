/*
 * Runs the tracker, the session recording, the chat loader and the error reporter together against
 * a fake clock, a `fetch` that fails and a document head that only notes script addresses. The
 * tests share the modules' own state, such as the event queue and the error gate, because the
 * modules are imported once. The cleanup after each test therefore empties the queue and resets
 * both stores, while the error gate and the installed listeners stay as they are.
 */
import { act, render } from '@testing-library/react'
import { afterEach, beforeEach, describe, expect, type Mock, test, vi } from 'vitest'
import { useAuthStore } from '../session/auth-store'
import { useWorkspaceStore } from '../workspace/workspace-store'
import { installClientErrorReporter, recentClientErrors, reportBoundaryError } from './client-errors'
import type { TelemetryBatch } from './events'
import { GoftinoLoader } from './goftino-loader'
import { initClarity, setupUserTracking, trackToolsEvent } from './session-recording'
import { flush, pendingEvents, track } from './tracker'

// Hoisted above the imports, since the build flags have to be stubbed before the modules that use
// them load.
vi.hoisted(() => {
  vi.stubEnv('VITE_CLARITY_SCRIPT_URL', 'https://recorder.test/tag/')
  vi.stubEnv('VITE_GOFTINO_SCRIPT_URL', 'https://chat.test/widget/')
  vi.stubEnv('VITE_GOFTINO_ID', 'abc123')
})

let request: Mock<(url: string, init: { body: string; headers: Record<string, string> }) => Promise<Response>>
let scripts: string[]
const batches = () => request.mock.calls.map(([, { body }]): TelemetryBatch => JSON.parse(body))
const startSupportSession = () => useAuthStore.setState({ supportSession: { expiresAt: null } })

beforeEach(() => {
  vi.useFakeTimers()
  // Every request fails, yet the mock still records its body for `batches`, and the tracker has to
  // swallow the rejection.
  request = vi.fn(() => Promise.reject(new TypeError('offline')))
  vi.stubGlobal('fetch', request)
  scripts = []
  // The element is never attached, so no outside script is fetched and `loadScript` finds no
  // earlier element with the same id.
  vi.spyOn(document.head, 'append').mockImplementation((script) => scripts.push((script as HTMLScriptElement).src))
})

afterEach(() => {
  // Empties the queue and clears the flush timer, which would otherwise carry over into the next
  // test. It runs while `fetch` is still the stub.
  flush()
  useAuthStore.setState(useAuthStore.getInitialState())
  useWorkspaceStore.setState(useWorkspaceStore.getInitialState())
  window.clarity = undefined
})

describe('events', () => {
  test('go out five seconds after the first, or at once with the twentieth', () => {
    useAuthStore.setState({ token: 't1' })
    useWorkspaceStore.setState({ selectedWorkspace: { id: 'w1', name: 'ناز' } })
    track('first_event', { step: 1 })
    // The timer runs from the first event, and the second does not push it back: one more
    // millisecond sends both.
    vi.advanceTimersByTime(4999)
    track('second_event')
    // The capital letter makes the name invalid, so this event is missing from the batch below.
    track('Misnamed')
    expect(request).not.toHaveBeenCalled()
    vi.advanceTimersByTime(1)
    const first = {
      name: 'first_event',
      workspaceId: 'w1',
      anonId: localStorage.getItem('vorla:anon'),
      props: { step: 1 },
    }
    expect(batches()).toMatchObject([{ source: 'kesh', client: 'web', events: [first, { name: 'second_event' }] }])
    expect(request.mock.calls[0]).toMatchObject([
      expect.stringMatching(/\/api\/public\/events$/),
      { keepalive: true, headers: { Authorization: 'Bearer t1' } },
    ])

    // The first of these starts a new timer, and the twentieth sends them all at once and clears
    // it, which is why no timer is left.
    for (let count = 0; count < 20; count++) track('busy_event')
    expect(batches().map(({ events }) => events.length)).toEqual([2, 20])
    expect(vi.getTimerCount()).toBe(0)
  })

  test.each([
    [true, 0],
    [false, 1],
  ])('leave a closing page by beacon; accepted %s leaves %i requests', (accepted, requests) => {
    // `sendBeacon` answers false when the browser will not queue the data; the same batch then
    // goes out by `fetch`.
    const beacon = vi.spyOn(navigator, 'sendBeacon').mockReturnValue(accepted)
    track('last_event')
    window.dispatchEvent(new Event('pagehide'))
    expect(beacon.mock.calls).toMatchObject([[expect.any(String), { type: 'text/plain' }]])
    expect(request).toHaveBeenCalledTimes(requests)
  })

  test('keep their ids while storage is blocked', () => {
    const refuse = () => {
      throw new Error('blocked')
    }
    // Both reading and writing throw here, so the ids can only stay equal if they are also kept
    // outside storage.
    for (const storage of ['localStorage', 'sessionStorage'])
      vi.stubGlobal(storage, { getItem: refuse, setItem: refuse })
    track('first_event')
    track('second_event')
    vi.unstubAllGlobals()
    // Unstubbing the globals took the fake `fetch` away too, and the flush after this test still
    // needs it.
    vi.stubGlobal('fetch', request)
    const [first, second] = pendingEvents()
    expect(second).toMatchObject({ anonId: first!.anonId, sessionId: first!.sessionId })
  })
})

describe('the session recording', () => {
  test('queues calls until its script is there', () => {
    initClarity('p1')
    setupUserTracking('09120000000', 'ناز', 'owner')
    trackToolsEvent('tools_tile', 'reports', { position: 3 })
    // `track` names its event to the recording as well, so `page_view` ends the queue below
    // although no recording function is called for it here.
    track('page_view')
    expect(scripts).toEqual(['https://recorder.test/tag/p1'])
    expect(window.clarity?.q?.map((call) => call.join(' '))).toEqual([
      'identify 09120000000',
      'set workspace_name ناز',
      'set role owner',
      'set tools_tile_position 3',
      'event tools_tile_reports',
      'event page_view',
    ])
  })

  test('records nothing of a support session', () => {
    startSupportSession()
    initClarity('p1')
    // Without a recorder in place the optional calls would do nothing anyway, and the check below
    // would pass for the wrong reason.
    window.clarity = vi.fn<() => void>()
    setupUserTracking('09120000000', 'ناز', 'owner')
    track('page_view')
    expect(window.clarity).not.toHaveBeenCalled()
    expect([scripts, pendingEvents()]).toEqual([[], []])
  })
})

test('the chat hides its launcher and learns who signs in', () => {
  const widget = { setWidget: vi.fn(), setUser: vi.fn(), open: vi.fn() }
  vi.stubGlobal('Goftino', widget)
  // The loader reads the visitor's id under this key and hands it to the widget as `o` in the
  // script address.
  localStorage.setItem('goftino_abc123', 'visitor')
  render(<GoftinoLoader />)
  act(() => void window.dispatchEvent(new Event('goftino_ready')))
  expect(scripts).toEqual(['https://chat.test/widget/abc123?o=visitor'])
  expect(widget.setWidget).toHaveBeenCalledWith({ hasIcon: false })
  // The widget is ready, but nobody is signed in yet, so there is no user to tell it about.
  expect(widget.setUser).not.toHaveBeenCalled()

  act(() =>
    useAuthStore.setState({
      account: { id: 'a1', phone: '09120000000', roles: [], fullName: ' ', firstName: 'سارا ' },
    }),
  )
  act(() => useWorkspaceStore.setState({ selectedWorkspace: { id: 'w1', name: 'ناز' } }))
  // The widget is told twice, first with an empty `about` and then with the workspace's name, so
  // only the last call is compared. The blank full name has given way to the trimmed first name.
  expect(widget.setUser).toHaveBeenLastCalledWith({
    name: 'سارا',
    phone: '09120000000',
    about: 'ناز',
    forceUpdate: true,
  })
})

test('each client error of a page load is reported once, the early ones first, ten at most', () => {
  vi.setSystemTime('2025-04-30T11:02:03Z')
  const reject = (reason: unknown) => window.dispatchEvent(Object.assign(new Event('unhandledrejection'), { reason }))
  const crash = (message: string) => window.dispatchEvent(new ErrorEvent('error', { message }))
  window.__vorlaEarlyErrors = [{ k: 'error', m: 'early', s: 'https://panel.test/assets/a.js?v=1#x', l: 3, c: 4 }]
  installClientErrorReporter()
  expect([window.__vorlaErrorsClaimed, window.__vorlaEarlyErrors]).toEqual([true, []])

  // Same kind and message as the replayed early error, so the gate refuses it.
  crash('early')
  // An aborted request counts as cancelled, not as an error, and leaves no trace in the list
  // below.
  reject(new DOMException('cancelled', 'AbortError'))
  reject({ code: 7 })
  // The port checks that only the last two numbers are taken as line and column: 10 and 20, not
  // 8080.
  const stack = 'TypeError: broken\n    at draw (https://panel.test:8080/assets/b.js:10:20)'
  reportBoundaryError(Object.assign(new TypeError('broken'), { stack, digest: 'd1' }))
  expect(pendingEvents().map(({ props }) => props)).toEqual([
    { kind: 'error', message: 'early', source: 'a.js', line: 3, col: 4 },
    { kind: 'unhandledrejection', message: '{"code":7}' },
    { kind: 'boundary', message: 'TypeError: broken (digest d1)', source: 'b.js', line: 10, col: 20 },
  ])

  startSupportSession()
  // Three errors have passed the gate, so `crash 0` to `crash 6` fill it up to ten and the last
  // three are refused. The support session keeps those seven out of the event queue, but not out
  // of the lines for a support request.
  for (let count = 0; count < 10; count++) crash(`crash ${count}`)
  expect(pendingEvents()).toHaveLength(3)
  expect(recentClientErrors()).toHaveLength(10)
  expect(recentClientErrors()[0]).toBe('11:02:03 error early @a.js:3')
})
