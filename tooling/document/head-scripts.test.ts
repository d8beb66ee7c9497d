/*
 * Runs the head scripts as plain files in a Node VM context, against a small imitation of the
 * browser. loadPage builds that page and runs one script in it; the tests then fire events at its
 * window and read what the script left there or handed to sendBeacon. Each call makes a new page,
 * so no recorded error or stored id passes from one test to the next.
 */
import { readFileSync } from 'node:fs'
import { runInNewContext } from 'node:vm'
import { expect, test, vi } from 'vitest'

/**
 * Answers null for a missing key, as the browser's storage does; the scripts rely on that to
 * notice a first visit.
 */
function storage(values: Record<string, string> = {}) {
  return {
    getItem: (key: string) => values[key] ?? null,
    setItem: (key: string, value: string) => Object.assign(values, { [key]: value }),
  }
}

/**
 * Overrides replace whole globals, so a test can pass null for localStorage to imitate a browser
 * without it. The mocked setTimeout only records its callback, which a test must call itself.
 */
function loadPage(script: string, overrides = {}) {
  const page = {
    window: new EventTarget() as EventTarget & Record<string, unknown>,
    document: Object.assign(new EventTarget(), { visibilityState: 'visible' }),
    navigator: { sendBeacon: vi.fn<(url: string, body: Blob) => void>() },
    location: { pathname: '/login' },
    localStorage: storage(),
    sessionStorage: storage(),
    setTimeout: vi.fn<(run: () => void, ms: number) => void>(),
    __EVENTS_URL__: '/api/public/events',
    Blob,
    Event,
    ...overrides,
  }
  // The context gets a shallow copy, but window, storage and the mocks in it are the same objects,
  // so the tests see what the script changes. __EVENTS_URL__ is a global here, where the build
  // puts the address into the text.
  runInNewContext(readFileSync(new URL(script, import.meta.url), 'utf8'), { ...page })
  return {
    ...page,
    fire(type: string, fields = {}) {
      const event = Object.assign(new Event(type, { cancelable: true }), fields)
      page.window.dispatchEvent(event)
      return event
    },
    sent: () =>
      Promise.all(page.navigator.sendBeacon.mock.calls.map(async ([, body]) => JSON.parse(await body.text()))),
  }
}

test('errors of a page that closes before the panel starts are sent once', async () => {
  const page = loadPage('early-errors.js')
  const crash = { message: 'broken', filename: 'https://panel.test/assets/a.js?v=1', lineno: 3, colno: 4 }
  page.fire('error', crash)
  // An event without a message field is not recorded.
  page.fire('error')
  page.fire('unhandledrejection', { reason: new TypeError('lost') })
  // An object without a prototype cannot become a string; String() throws inside the listener, and
  // nothing is recorded.
  page.fire('unhandledrejection', { reason: Object.create(null) })
  page.fire('pagehide')
  // Same kind and message as before, so the second pagehide has nothing to send.
  page.fire('error', crash)
  page.fire('pagehide')

  const event = {
    name: 'client_error',
    ts: expect.any(Number),
    anonId: page.localStorage.getItem('vorla:anon'),
    sessionId: 'early',
    path: '/login',
  }
  expect(await page.sent()).toEqual([
    {
      source: 'kesh',
      events: [
        { ...event, props: { kind: 'error', message: 'broken', early: true, source: 'a.js', line: 3, col: 4 } },
        { ...event, props: { kind: 'unhandledrejection', message: 'TypeError: lost', early: true } },
      ],
    },
  ])
  expect(page.navigator.sendBeacon.mock.calls).toMatchObject([['/api/public/events', { type: 'text/plain' }]])
})

test('ten errors at most go out after ten seconds, also without local storage', async () => {
  const page = loadPage('early-errors.js', {
    localStorage: null,
    sessionStorage: storage({ 'vorla:session': '{"id":"v1"}' }),
  })
  for (let count = 0; count < 12; count++) page.fire('error', { message: `crash ${count}` })
  const [send, delay] = page.setTimeout.mock.calls[0]!
  send()
  expect(delay).toBe(10_000)
  expect(await page.sent()).toMatchObject([{ events: Array(10).fill({ anonId: 'early', sessionId: 'v1' }) }])
})

test('once the panel has claimed the errors the script sends nothing', async () => {
  const page = loadPage('early-errors.js')
  page.fire('error', { message: '' })
  page.window.__vorlaErrorsClaimed = true
  page.fire('pagehide')
  expect(page.window.__vorlaEarlyErrors).toEqual([{ k: 'error', m: 'unknown' }])
  expect(await page.sent()).toEqual([])
})

test('the install prompt is held back until the app is installed', () => {
  const page = loadPage('install-capture.js')
  const announced: unknown[] = []
  // Copied at each announcement, because the script goes on changing the one state object.
  page.window.addEventListener('vorla:install', () => announced.push({ ...(page.window.__vorlaInstall as object) }))
  const prompt = page.fire('beforeinstallprompt')
  page.fire('appinstalled')
  expect(prompt.defaultPrevented).toBe(true)
  expect(announced).toEqual([
    { prompt, installed: false },
    { prompt: null, installed: true },
  ])
})
