import { authorizedFetch } from '@/core/api/authorized-fetch'
import { readEventStream, type ServerEvent } from '@/core/api/event-stream'
import { readFields, readText } from '@/core/api/read-answer'
import { readInstant } from '@/core/dates/tehran'
import { localStore, parseJson } from '@/core/local-store'
import type { LiveNotification } from '../app-records'

const LAST_ID_KEY = 'vorla-desktop-live-last-id'
const STALE_AFTER_MS = 600_000
const LONGEST_WAIT_MS = 60_000
/** The attempt from which the wait is the longest: a server without the stream will not have it a second later. */
const ATTEMPT_AFTER_404 = 6

/** Spread by a fifth either way, so that a restarted server does not meet every reception desk at once. */
const reconnectDelay = (attempt: number) =>
  Math.round(Math.min(LONGEST_WAIT_MS, 1000 * 2 ** attempt) * (0.8 + Math.random() * 0.4))

function readNotification({ type, data }: ServerEvent): LiveNotification | null {
  const fields = readFields(parseJson(data))
  const title = readText(fields.title)
  if (type !== 'notification' || !title) return null
  return {
    title,
    body: readText(fields.body) ?? '',
    url: readText(fields.url),
    type: readText(fields.type) ?? 'unknown',
    createdAt: readText(fields.createdAt),
    deliveryId: readText(fields.deliveryId),
    tag: readText(fields.tag),
    appointmentId: readText(fields.appointmentId),
  }
}

function isStale({ createdAt }: LiveNotification) {
  const instant = readInstant(createdAt)
  return instant !== null && Date.now() - instant > STALE_AFTER_MS
}

/** Keeps the signed-in user's notifications coming until the returned function is called. */
export function openLiveStream(onNotification: (notification: LiveNotification) => void): () => void {
  const stop = new AbortController()
  const { signal } = stop
  let attempt = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  function take(event: ServerEvent) {
    const notification = readNotification(event)
    if (!notification || signal.aborted) return
    if (event.id) localStore.set(LAST_ID_KEY, event.id)
    if (!isStale(notification)) onNotification(notification)
  }

  async function listen() {
    const lastId = localStore.get(LAST_ID_KEY)
    const headers = { Accept: 'text/event-stream', ...(lastId && { 'Last-Event-ID': lastId }) }
    const { ok, status, body } = await authorizedFetch('/app/live', { headers, cache: 'no-store', signal })
    if (status === 404) attempt = Math.max(attempt, ATTEMPT_AFTER_404)
    if (!ok || !body) return body?.cancel()
    attempt = 0
    await readEventStream(body, take, signal)
  }

  async function connect() {
    await listen().catch(() => {})
    if (!signal.aborted) timer = setTimeout(connect, reconnectDelay(attempt++))
  }

  void connect()
  return () => {
    clearTimeout(timer)
    stop.abort()
  }
}
