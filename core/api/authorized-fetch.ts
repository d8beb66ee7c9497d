import { within } from '../within'
import { apiUrl } from './http'
import { authorizedHeaders, rememberSender } from './sender'
import { renewAfterUnauthorized } from './token-refresh'

interface AuthorizedInit extends RequestInit {
  /** In milliseconds, in place of a signal: each attempt, and the renewal between them, gets this long. */
  stepTimeout?: number
}

/**
 * A plain `fetch` of an API path for what `apiClient` cannot do: event streams and keep-alive requests.
 * A 401 is repeated once with a renewed token, and the second response stands whatever its status.
 */
export async function authorizedFetch(path: string, { stepTimeout, ...init }: AuthorizedInit = {}): Promise<Response> {
  const sender = rememberSender()
  const send = async () => {
    sender.assertStillSignedIn()
    const headers = new Headers(init.headers)
    for (const [name, value] of Object.entries(authorizedHeaders())) headers.set(name, value)
    const signal = stepTimeout ? AbortSignal.timeout(stepTimeout) : init.signal
    const response = await fetch(apiUrl(path), { ...init, headers, signal })
    sender.assertStillSignedIn()
    return response
  }

  const response = await send()
  if (response.status !== 401) return response
  // An answer that nobody reads keeps its connection busy.
  void response.body?.cancel().catch(() => {})
  const renewal = renewAfterUnauthorized(sender.token)
  await (stepTimeout ? within(stepTimeout, renewal) : renewal)
  return send()
}
