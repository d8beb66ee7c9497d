/*
 * Keeps a server-sent event response open and writes the events that `eventsAfter` yields past the
 * last id sent. It looks for news at the start, after each store transaction that changed a
 * record, and on timers, each time through `guarded`, which asks `isAllowed` first. `lastId` and
 * `sent` carry the progress between rounds, and `stop` marks the stream closed and releases the
 * timers and the listener.
 */
import type { StreamAnswer } from './answers'
import { SECOND } from './clock'
import type { StreamFaults } from './faults'
import type { Runtime } from './runtime'

// Proxies close a connection that stays silent.
const COMMENT_EVERY = 15 * SECOND
const ADVANCE_EVERY = 40

interface StreamOptions {
  lastEventId: string | undefined
  /** False once the reader may read no more: the session has ended, or the membership. */
  isAllowed: () => boolean
  faults: StreamFaults
  cut: () => void
  onError: (error: unknown) => void
}

export function openStream(
  { store, clock }: Runtime,
  { eventsAfter, advance }: StreamAnswer,
  { lastEventId, isAllowed, faults, cut, onError }: StreamOptions,
) {
  // Only plain digits count as a position: "12" gives 12, while "12a" or a missing value gives
  // null.
  let lastId = /^\d+$/.test(lastEventId ?? '') ? Number(lastEventId) : null
  let sent = 0
  let isOpen = true
  let release = () => {}
  const stop = () => {
    isOpen = false
    release()
  }

  const body = new ReadableStream<Uint8Array>({
    start(controller) {
      const write = (text: string) => controller.enqueue(Buffer.from(text))
      const end = () => {
        // The timers must go first, because a heartbeat written to a closed controller would
        // throw.
        stop()
        controller.close()
      }
      const guarded = (work: () => void) => {
        if (!isOpen) return
        try {
          if (isAllowed()) work()
          else end()
        } catch (error) {
          // This may run inside somebody else's request, whose write is already stored.
          onError(error)
          end()
        }
      }
      const sendNews = () =>
        guarded(() => {
          const sentBefore = sent
          for (const { id, event, data, last } of eventsAfter(lastId, clock.now())) {
            // Held events are not lost: `lastId` stays where it is, so a later round asks for them
            // again.
            if (faults.isHeldAfter(sent)) return
            const ending = faults.endingAfter(sent)
            if (ending === 'end') return end()
            if (ending === 'cut') {
              // What was written just now leaves first; the next round breaks the connection.
              if (sent > sentBefore) return
              stop()
              return cut()
            }
            lastId = id
            write(`id: ${id}\nevent: ${event}\ndata: ${JSON.stringify(data)}\n\n`)
            sent++
            if (last) return end()
          }
        })
      const timers = [
        setInterval(() => {
          write(': alive\n\n')
          sendNews()
        }, COMMENT_EVERY).unref(),
        advance &&
          setInterval(() => {
            guarded(() => store.transaction(() => advance(clock.now())))
            sendNews()
          }, ADVANCE_EVERY).unref(),
      ]
      const stopListening = store.onChange(sendNews)
      release = () => {
        timers.forEach(clearInterval)
        stopListening()
      }
      write(': open\n\n')
      // Must come after `release` is set, since this first round may already end the stream and
      // has to clear the timers.
      sendNews()
    },
    cancel: stop,
  })
  return new Response(body, { headers: { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' } })
}
