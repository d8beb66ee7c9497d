import { apiUrl } from './http'
import { authorizedHeaders, rememberSender } from './sender'
import { renewAfterUnauthorized } from './token-refresh'

/**
 * A plain `fetch` of an API path for what `apiClient` cannot do: event streams and keep-alive requests.
 * A 401 is repeated once with a renewed token, and the second response stands whatever its status.
 */
export async function authorizedFetch(path: string, init: RequestInit = {}): Promise<Response> {
  const sender = rememberSender()
  const send = async () => {
    sender.assertStillSignedIn()
    const headers = new Headers(init.headers)
    for (const [name, value] of Object.entries(authorizedHeaders())) headers.set(name, value)
    const response = await fetch(apiUrl(path), { ...init, headers })
    sender.assertStillSignedIn()
    return response
  }

  const response = await send()
  if (response.status !== 401) return response
  await renewAfterUnauthorized(sender.token)
  return send()
}
