/*
 * Feeds one text to `readEventStream` in pieces of several sizes, then checks how an abort ends it
 * before the first read and during a waiting one.
 */
import { expect, test } from 'vitest'
import { eventStream } from '@/testing/event-stream'
import { readEventStream, type ServerEvent } from './event-stream'

/**
 * Two of the four blocks give events: the heartbeat and `empty` hold no data. Of two names in a
 * block the last counts, and the unended last block is delivered when the stream ends.
 */
const TEXT = [
  ': heartbeat\n\n',
  'id: 7\r\nevent: old\r\nevent: delta\r\ndata: {"text":\r\ndata:"سلام"}\r\n\r\n',
  'event: empty\n\n',
  'retry: 5\ndata: پایان',
].join('')

function inPiecesOf(size: number) {
  const bytes = new TextEncoder().encode(TEXT)
  return new ReadableStream<Uint8Array>({
    start(controller) {
      for (let at = 0; at < bytes.length; at += size) controller.enqueue(bytes.slice(at, at + size))
      controller.close()
    },
  })
}

test.each([1, 2, 3, 1000])(
  'pieces of %i bytes, which split letters and line ends, give the same events',
  async (size) => {
    const events: ServerEvent[] = []
    await readEventStream(inPiecesOf(size), (event) => events.push(event))
    expect(events).toEqual([
      { type: 'delta', id: '7', data: '{"text":\n"سلام"}' },
      { type: 'message', id: '', data: 'پایان' },
    ])
  },
)

test('an abort frees the connection, before the reading and in the middle of it', async () => {
  const early = eventStream().send('delta', {})
  const refused = readEventStream(early.response.body!, () => expect.unreachable(), AbortSignal.abort())
  await expect(refused).rejects.toMatchObject({ name: 'AbortError' })

  const late = eventStream()
  const abort = new AbortController()
  // Runs up to its first read before it returns, so the abort below meets a waiting read and the
  // promise resolves.
  const reading = readEventStream(late.response.body!, () => {}, abort.signal)
  abort.abort()
  await reading
  expect([early.isCancelled(), late.isCancelled()]).toEqual([true, true])
})
