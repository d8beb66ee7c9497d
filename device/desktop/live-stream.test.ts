/*
 * Runs the live stream against a fake server with a clock that the tests move by hand. One test
 * covers parsing and the remembered event id, the other the waits between connections.
 */
import { beforeEach, expect, onTestFinished, test, vi } from 'vitest'
import { fakeServer } from '@/testing/fake-server'
import { signInAs } from '@/testing/sign-in-as'
import { openLiveStream } from './live-stream'

const LIVE = 'GET /app/live'

beforeEach(() => {
  signInAs()
  // `setImmediate` stays real, because `nextWait` uses it to let the pending request finish.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'Date'] })
  // Makes the spread 0.8 + 0.5 * 0.4 = 1, so the waits are exact.
  vi.spyOn(Math, 'random').mockReturnValue(0.5)
  return () => vi.useRealTimers()
})

function listen() {
  const titles: string[] = []
  const stop = openLiveStream(({ title }) => titles.push(title))
  onTestFinished(stop)
  return { titles, stop }
}

/** Lets the request under way end, then runs the clock to the next one. Gives the wait between them. */
async function nextWait() {
  // The stream sets its timer only after a request has ended, so a waiting timer means that the
  // request is over.
  while (vi.getTimerCount() === 0) await new Promise(setImmediate)
  const from = Date.now()
  await vi.advanceTimersToNextTimerAsync()
  return Date.now() - from
}

const byteByByte = (text: string) =>
  new Response(
    new ReadableStream({
      start(body) {
        // One byte per chunk also cuts inside Persian letters and between \r and \n.
        for (const byte of new TextEncoder().encode(text)) body.enqueue(Uint8Array.of(byte))
        body.close()
      },
    }),
  )

test('blocks may be cut anywhere; a stale event is not shown, yet the next connection goes on after it', async () => {
  const block = (id: number, event: string, data: object) =>
    `id: ${id}\r\nevent: ${event}\r\ndata: ${JSON.stringify(data)}\r\n\r\n`
  const minutesAgo = (minutes: number) => new Date(Date.now() - minutes * 60_000).toISOString()
  // Stale event 3 is still remembered. Events 4, 5 and 6 are not: another type, a blank title, and
  // a block that never ends.
  const blocks = [
    ': alive\n\n',
    block(1, 'notification', { title: 'نوبت تازه', createdAt: minutesAgo(9) }),
    block(2, 'notification', { title: 'بی‌تاریخ' }),
    block(3, 'notification', { title: 'کهنه', createdAt: minutesAgo(11) }),
    block(4, 'other', { title: 'دیگر' }),
    block(5, 'notification', { title: ' ' }),
    'id: 6\nevent: notification\ndata: {"title":"بری',
  ]
  fakeServer().answer(LIVE, () => byteByByte(blocks.join('')), { times: 1 })
  const { titles } = listen()
  await nextWait()
  expect(titles).toEqual(['نوبت تازه', 'بی‌تاریخ'])
  const sentIds = fakeServer()
    .sent(LIVE)
    .map(({ headers }) => headers.get('Last-Event-ID'))
  expect(sentIds).toEqual([null, '3'])
})

test('the wait doubles, starts anew after a connection, is longest after a 404, and ends with the stop', async () => {
  const server = fakeServer()
  server.answer(LIVE, () => byteByByte(''), { times: 1 })
  server.cut(LIVE, { times: 3 })
  const { stop } = listen()
  const waits = []
  while (waits.length < 5) waits.push(await nextWait())
  // The cuts come first: 1000, 2000, 4000. The one connection resets the attempt, giving 1000, and
  // the 404 lifts it to 6, where 64,000 is capped at 60,000.
  expect(waits).toEqual([1000, 2000, 4000, 1000, 60_000])

  stop()
  await vi.advanceTimersByTimeAsync(600_000)
  expect(server.sent(LIVE)).toHaveLength(6)
})
