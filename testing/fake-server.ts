import { onTestFinished, vi } from 'vitest'
import type { ApiEnvelope, ApiFailure } from '@/core/api/envelope'
import { API_BASE_URL } from '@/core/build-flags'
import { parseJson } from '@/core/local-store'
import { connectFeatures } from '@/shell/frame/connect-features'

export interface SentRequest {
  method: string
  /** Without the API's base and without the query. */
  path: string
  query: Record<string, string>
  headers: Headers
  body: unknown
}

/** The `data` of a success, or a whole `Response` such as `refusal(…)`. */
type Reply = Response | object | string | number | boolean | null | undefined
type Replier = (request: SentRequest) => Reply | Promise<Reply>

/** A success with more than data: `success(customers, { pagination })`. */
export function success(data?: unknown, more?: Pick<ApiEnvelope, 'pagination' | 'subscription'>) {
  return Response.json({ success: true, data, ...more })
}

export function refusal(status: number, code: string, more?: Partial<ApiFailure>, headers?: Record<string, string>) {
  return Response.json({ success: false, error: { message: 'Refused', code, ...more } }, { status, headers })
}

/** A route is "POST /orders/:id/items"; without a method it stands for every method. */
function matches(route: string, { method, path }: SentRequest) {
  const pattern = (route.startsWith('/') ? `${method} ${route}` : route).replace(/\/:\w+/g, '/[^/]+')
  return new RegExp(`^${pattern}$`).test(`${method} ${path}`)
}

function readRequest(address: string, { method = 'GET', headers, body }: RequestInit): SentRequest {
  const [path = '', query] = address.replace(API_BASE_URL, '').split('?')
  return {
    method,
    path,
    query: Object.fromEntries(new URLSearchParams(query)),
    headers: new Headers(headers),
    body: typeof body === 'string' ? (parseJson(body) ?? body) : body,
  }
}

function whenAborted(signal?: AbortSignal | null) {
  return new Promise<never>((_, reject) => {
    const abort = () => reject(new DOMException('Aborted', 'AbortError'))
    if (signal?.aborted) abort()
    signal?.addEventListener('abort', abort)
  })
}

function startFakeServer() {
  const routes: { route: string; reply: Replier; timesLeft: number }[] = []
  const requests: SentRequest[] = []

  vi.stubGlobal('fetch', async (address: string | URL, init: RequestInit = {}) => {
    const request = readRequest(String(address), init)
    requests.push(request)
    const found = routes.findLast(({ route, timesLeft }) => timesLeft > 0 && matches(route, request))
    if (!found) return refusal(404, 'NOT_FOUND')
    found.timesLeft--
    const pendingReply = found.reply(request)
    const reply = await Promise.race([whenAborted(init.signal), pendingReply])
    return reply instanceof Response ? reply : success(reply)
  })

  const answer = (route: string, reply?: Replier | Reply, { times = Number.POSITIVE_INFINITY } = {}) => {
    const repeat = () => (reply instanceof Response ? reply.clone() : reply)
    routes.push({ route, reply: typeof reply === 'function' ? (reply as Replier) : repeat, timesLeft: times })
  }

  return {
    /** The newest rule for a route wins; with `times` it then gives way to the older ones. Without a rule: 404. */
    answer,
    refuse: (route: string, ...refused: Parameters<typeof refusal>) => answer(route, () => refusal(...refused)),
    /** The request gets no answer, as when the network is down. */
    cut: (route: string, options?: { times: number }) =>
      answer(route, () => Promise.reject(new TypeError('Failed to fetch')), options),
    /** What the panel has sent, oldest first. */
    sent: (route?: string) => requests.filter((request) => !route || matches(route, request)),
  }
}

let running: ReturnType<typeof startFakeServer> | undefined

/** Stands in for the server at `fetch` until the test ends. Every call within one test gives the same server. */
export function fakeServer() {
  if (!running) {
    connectFeatures()
    running = startFakeServer()
    onTestFinished(() => {
      running = undefined
    })
  }
  return running
}

/**
 * Makes each request of a route wait. The returned function answers the oldest one whose query or body has
 * the given fields (`{}` fits any), now or as soon as it is sent.
 */
export function holdRequests(route: string) {
  const held: { request: SentRequest; release: (reply: Reply) => void }[] = []
  const early: { fields: object; reply: Reply }[] = []

  const fits = (fields: object, { query, body }: SentRequest) => {
    const sent: Record<string, unknown> = { ...query, ...(body as object) }
    return Object.entries(fields).every(([name, value]) => String(sent[name]) === String(value))
  }
  const take = <Item>(items: Item[], test: (item: Item) => boolean) => {
    const index = items.findIndex(test)
    return index < 0 ? undefined : items.splice(index, 1)[0]
  }

  fakeServer().answer(route, (request) => {
    const ready = take(early, ({ fields }) => fits(fields, request))
    return ready ? ready.reply : new Promise<Reply>((release) => held.push({ request, release }))
  })

  return (fields: object, reply?: Reply) => {
    const waiting = take(held, ({ request }) => fits(fields, request))
    if (waiting) waiting.release(reply)
    else early.push({ fields, reply })
  }
}
