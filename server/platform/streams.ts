import type { StreamAnswer } from './answers'
import { SECOND } from './clock'
import type { Store } from './store'

// Proxies close a connection that stays silent.
const COMMENT_EVERY = 15 * SECOND

interface StreamOptions {
  lastEventId: string | undefined
  /** False once the reader may read no more: the session has ended, or the membership. */
  isAllowed: () => boolean
  onError: (error: unknown) => void
}

export function openStream(
  store: Store,
  { eventsAfter }: StreamAnswer,
  { lastEventId, isAllowed, onError }: StreamOptions,
) {
  let lastId = /^\d+$/.test(lastEventId ?? '') ? Number(lastEventId) : null
  let stop = () => {}

  const body = new ReadableStream<Uint8Array>({
    start(controller) {
      const write = (text: string) => controller.enqueue(Buffer.from(text))
      const end = () => {
        stop()
        controller.close()
      }
      const sendNews = () => {
        try {
          if (!isAllowed()) return end()
          for (const { id, event, data, last } of eventsAfter(lastId)) {
            lastId = id
            write(`id: ${id}\nevent: ${event}\ndata: ${JSON.stringify(data)}\n\n`)
            if (last) return end()
          }
        } catch (error) {
          // This runs inside somebody else's request, whose write is already stored.
          onError(error)
          end()
        }
      }
      const timer = setInterval(() => {
        write(': alive\n\n')
        sendNews()
      }, COMMENT_EVERY).unref()
      const stopListening = store.onChange(sendNews)
      stop = () => {
        clearInterval(timer)
        stopListening()
      }
      write(': open\n\n')
      sendNews()
    },
    cancel: () => stop(),
  })
  return new Response(body, { headers: { 'Content-Type': 'text/event-stream', 'Cache-Control': 'no-store' } })
}
