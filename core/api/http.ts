import { API_BASE_URL } from '../build-flags'
import { parseJson } from '../local-store'

export const REQUEST_TIMEOUT_MS = 30_000

export type HttpMethod = 'get' | 'post' | 'put' | 'patch' | 'delete'

export interface HttpOptions {
  /** Members that are null or missing are left out; a list is sent as `name[]` once per item. */
  params?: object
  headers?: Record<string, string>
  signal?: AbortSignal
  /** In milliseconds, for the whole exchange. */
  timeout?: number
  responseType?: 'json' | 'blob'
}

export interface HttpRequest extends HttpOptions {
  method: HttpMethod
  /** Relative to the API's base URL. */
  url: string
  body?: unknown
}

export interface HttpAnswer {
  ok: boolean
  status: number
  headers: Headers
  /** The JSON value or the blob; null for an empty body, undefined for one that is not JSON. */
  body: unknown
}

export function apiUrl(path: string, params: object = {}): string {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (Array.isArray(value)) for (const item of value) query.append(`${name}[]`, String(item))
    else if (value != null) query.append(name, String(value))
  }
  const text = query.toString()
  return API_BASE_URL + path + (text && (path.includes('?') ? '&' : '?') + text)
}

async function readBody(response: Response, request: HttpRequest) {
  if (response.ok && request.responseType === 'blob') return response.blob()
  const text = await response.text()
  return text === '' ? null : parseJson(text)
}

async function ask(request: HttpRequest, end: AbortSignal): Promise<HttpAnswer | null> {
  const { method, url, params, headers, signal } = request
  const body = request.body === undefined ? undefined : JSON.stringify(request.body)
  try {
    const response = await fetch(apiUrl(url, params), {
      method: method.toUpperCase(),
      headers: { ...(body && { 'Content-Type': 'application/json' }), ...headers },
      body,
      signal: end,
    })
    const { ok, status } = response
    return { ok, status, headers: response.headers, body: await readBody(response, request) }
  } catch {
    if (signal?.aborted) throw new DOMException('The request was cancelled', 'AbortError')
    return null
  }
}

/** The newest write under way to each address. */
const newestWrites = new Map<string, HttpRequest>()

/**
 * A PUT or DELETE does no more when it comes twice (RFC 9110, 9.2.2), so an answer that the line has lost is fetched by
 * sending it again. A refusal of the second may come from the first having arrived, and says nothing: the answer stays
 * lost. Only "not found" is true either way. Once a newer write has left for the same address, this one would undo it.
 */
async function askAgainIfLost(request: HttpRequest, end: AbortSignal) {
  const { method, url } = request
  if (method === 'get') return ask(request, end)
  newestWrites.set(url, request)
  try {
    const first = await ask(request, end)
    const isLost = !first || (first.ok && first.body === undefined)
    const mayComeTwice = (method === 'put' || method === 'delete') && newestWrites.get(url) === request
    const second = isLost && mayComeTwice ? await ask(request, end) : null
    return second?.ok || second?.status === 404 ? second : first
  } finally {
    if (newestWrites.get(url) === request) newestWrites.delete(url)
  }
}

/**
 * One exchange with the API, and nothing more. Resolves with null when no whole answer came in time;
 * rejects with an "AbortError" when the caller's signal cancelled it.
 */
export async function sendHttp(request: HttpRequest): Promise<HttpAnswer | null> {
  const { signal, timeout = REQUEST_TIMEOUT_MS } = request
  const exchange = new AbortController()
  const abort = () => exchange.abort()
  const timer = setTimeout(abort, timeout)
  signal?.addEventListener('abort', abort)
  if (signal?.aborted) abort()
  try {
    return await askAgainIfLost(request, exchange.signal)
  } finally {
    clearTimeout(timer)
    signal?.removeEventListener('abort', abort)
  }
}
