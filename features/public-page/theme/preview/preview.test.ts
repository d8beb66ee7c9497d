/*
 * Tests the preview's token lifetimes, layout arithmetic, token renewal and conversation with the
 * framed page. The clock is faked, so renewals and timeouts happen when a test advances it. The
 * token tests run the real store against the fake server and count its requests; the frame tests
 * run the hook alone and play the page's part through window messages.
 */
import { act, renderHook } from '@testing-library/react'
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { PREVIEW_MESSAGES } from '@/features/page-look/preview-messages'
import { fakeServer, holdRequests } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { PREVIEW_COPY } from '../theme-copy'
import { previewLayout } from './preview-layout'
import { createPreviewTokens, tokenLifetimeMs } from './preview-tokens'
import { type PreviewLinkProps, usePreviewLink } from './use-preview-link'

const ORIGIN = 'https://pages.example'
const MINUTE = 60_000

// Only these three are faked; every other timing function keeps running in real time.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] }))

test.each([
  [{ expiresIn: 3600, ttl: 5 }, 60],
  [{ expiresIn: 90_000 }, 1.5],
  [{ ttl: 120 }, 2],
  [{ expiresIn: 9e9 }, 24 * 60],
  [{ expiresIn: 0, expiresAt: '2025-01-01T00:10:00Z' }, 10],
  [{ expiresAt: '2025-01-02T06:00:00Z' }, 120],
  [{ expiresAt: '2024-12-31T00:00:00Z' }, 120],
  [{ expiresAt: 'soon' }, 120],
])('a token of %j lives %d minutes', (answer, minutes) => {
  // Now is fixed at the start of 2025. The count 90,000 exceeds the 86,400 seconds of a day, so it
  // is read as milliseconds, or 1.5 minutes. A zero count gives way to the date, and a date that
  // is past, unreadable or more than a day ahead gives the default two hours.
  expect(tokenLifetimeMs(answer, Date.UTC(2025, 0, 1))).toBe(minutes * MINUTE)
})

test.each([
  ['mobile', 205, 864, 0.5, 844],
  ['mobile', 900, 1200, 1, 844],
  ['desktop', 640, 500, 0.5, 944],
  ['desktop', 0, 0, 0, 0],
] as const)('the %s page in %i × %i has scale %d', (device, width, height, scale, pageHeight) => {
  // On the desktop 640 / 1280 gives 0.5, and (500 - 28) / 0.5 gives 944. An empty room must give
  // height 0, not a division by zero.
  expect(previewLayout(device, { width, height })).toMatchObject({ scale, page: { height: pageHeight } })
})

describe('tokens', () => {
  const TOKEN = 'POST /workspace/workspaces/:id/online/theme/preview-token'

  async function startTokens(expiresIn: number) {
    signInAs()
    const asked = () => fakeServer().sent(TOKEN).length
    fakeServer().answer(TOKEN, () => ({ token: `t${asked()}`, previewUrl: ORIGIN, expiresIn }))
    const tokens = createPreviewTokens('w1')
    // Subscribes before the work starts, so that no change is missed. It resolves on a new entry
    // or an error; merely clearing an error, as reload does first, does not count.
    const after = (work: () => void) =>
      new Promise((resolve) => {
        tokens.store.subscribe((state, before) => (state.entry !== before.entry || state.error) && resolve(state))
        work()
      })
    const stop = tokens.start()
    // The first request waits behind a timer without delay, which the faked clock fires only when
    // advanced.
    await after(() => vi.advanceTimersByTime(0))
    return { ...tokens, stop, asked, after }
  }

  test('are renewed five minutes early; when that fails the old one stays, and a reload asks again', async () => {
    const { store, reload, stop, asked, after } = await startTokens(600)
    // Ten minutes are left, more than the five kept in reserve, so this only raises the reload
    // count and asks for nothing.
    reload()
    await vi.advanceTimersByTimeAsync(5 * MINUTE - 1)
    expect([asked(), store.getState().reloads]).toEqual([1, 1])

    fakeServer().cut(TOKEN, { times: 1 })
    expect(await after(() => vi.advanceTimersByTime(1))).toMatchObject({
      entry: { token: 't1' },
      error: PREVIEW_COPY.tokenFailed,
    })
    // Exactly five minutes are left now, which is not more than the reserve, so reload asks the
    // server. The token is t3 because the failed request was counted as the second.
    expect(await after(reload)).toMatchObject({ entry: { token: 't3' }, error: null })
    stop()
    await vi.advanceTimersByTimeAsync(60 * MINUTE)
    expect(asked()).toBe(3)
  })

  test('that were asked for before the latest are dropped', async () => {
    signInAs()
    const answer = holdRequests(TOKEN)
    const { store, reload } = createPreviewTokens('w1')
    const shown: unknown[] = []
    store.subscribe(({ entry }) => entry && shown.push(entry.token))
    reload()
    reload()
    await vi.waitFor(() => expect(fakeServer().sent(TOKEN)).toHaveLength(2))
    // The answers come in the order of asking, so the first one arrives when it is already
    // outdated and must not reach the store.
    for (const token of ['old', 'new']) answer({}, { token, previewUrl: ORIGIN })
    await vi.waitFor(() => expect(shown).toEqual(['new']))
  })

  test('that are short-lived are renewed five times and no more', async () => {
    const { asked, after } = await startTokens(240)
    // A life of four minutes is shorter than the five-minute reserve, so each renewal comes after
    // the minimum delay of one minute. The first request and five renewals make six.
    for (let renewal = 1; renewal <= 5; renewal++) await after(() => vi.advanceTimersByTime(MINUTE))
    await vi.advanceTimersByTimeAsync(60 * MINUTE)
    expect(asked()).toBe(6)
  })
})

describe('the page in the frame', () => {
  const PROPS: PreviewLinkProps = {
    previewUrl: `${ORIGIN}/preview/t1`,
    frameKey: 't1:0',
    config: { key: 'howz', settings: {} },
    focusPart: 'top',
    focusKey: 'layout',
  }

  function link() {
    const page = { postMessage: vi.fn() }
    const { result, rerender } = renderHook(usePreviewLink, { initialProps: PROPS })
    // The hook compares a message's source with the frame's contentWindow, so both must be this
    // same page object.
    result.current.frameRef.current = { contentWindow: page } as unknown as HTMLIFrameElement
    const say = (fields: object = {}) => {
      // The fields are assigned to a plain Event, since those of a real MessageEvent are
      // read-only.
      const message = { origin: ORIGIN, source: page, data: { type: PREVIEW_MESSAGES.ready }, ...fields }
      act(() => void window.dispatchEvent(Object.assign(new Event('message'), message)))
    }
    // Taking the calls out of the mock means that each look shows only what was posted since the
    // last one.
    return { result, rerender, say, heard: () => page.postMessage.mock.calls.splice(0) }
  }

  test('is believed only from its own origin and window, and is then told of every change', () => {
    const { result, rerender, say, heard } = link()
    // Each stranger spoils one field and leaves the others valid, so every check is tested by
    // itself.
    for (const stranger of [{ origin: 'https://other.example' }, { source: window }, { data: null }, { data: {} }])
      say(stranger)
    expect([result.current.isReady, heard()]).toEqual([false, []])

    const look = { type: PREVIEW_MESSAGES.config, config: { ...PROPS.config, sections: { order: [], hidden: [] } } }
    const focus = { type: PREVIEW_MESSAGES.focus, part: 'top' }
    say()
    // The look goes out twice: once in direct reply to the ready message, and once from the effect
    // that runs when isReady turns true.
    expect(heard()).toStrictEqual([look, look, focus].map((message) => [message, ORIGIN]))
    // A null tagline is sent, whereas an undefined one is left out. The new focusKey repeats the
    // focus message although the part is the same.
    rerender({ ...PROPS, tagline: null, focusKey: 'palette' })
    expect(heard().map(([message]) => message)).toStrictEqual([{ ...look, tagline: null }, focus])
  })

  test('times out after 20 s, which a late word undoes; a new frame starts afresh', () => {
    const { result, rerender, say } = link()
    act(() => void vi.advanceTimersByTime(19_999))
    expect(result.current.hasTimedOut).toBe(false)
    act(() => void vi.advanceTimersByTime(1))
    expect(result.current.hasTimedOut).toBe(true)
    say()
    expect(result.current).toMatchObject({ isReady: true, hasTimedOut: false })
    // Readiness and timeout are both remembered by frame key, so a new key matches neither, and
    // the 20 seconds start again.
    rerender({ ...PROPS, frameKey: 't1:1' })
    expect(result.current).toMatchObject({ isReady: false, hasTimedOut: false })
    act(() => void vi.advanceTimersByTime(20_000))
    expect(result.current.hasTimedOut).toBe(true)
  })
})
