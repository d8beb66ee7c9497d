/*
 * Signs a phone in over the server's API and shapes the answers into the local storage entries of
 * a signed-in panel, so that a test can skip the sign-in page. The client that fetches them also
 * serves tests that ask the server directly.
 */
import { readProfile } from '@/core/session/account'
import { mapWorkspaceSubscriptionToSubscription } from '@/features/billing/subscription'
import { controlClient } from '@/server/control-client'

export function apiClientOf(origin: string, accessToken: string) {
  // biome-ignore lint/suspicious/noExplicitAny: tests read whatever the server answers
  return async <Data = any>(address: `${string} /${string}`, body?: object): Promise<Data> => {
    // "GET /v2/auth/me" gives the method "GET" and the path "/v2/auth/me", which goes behind
    // "/api".
    const [method, path] = address.split(' ')
    const response = await fetch(`${origin}/api${path}`, {
      method,
      headers: { authorization: `Bearer ${accessToken}`, 'content-type': 'application/json' },
      body: body && JSON.stringify(body),
    })
    // Throws with the server's own words, so that a failed setup does not pass for empty data.
    if (!response.ok) throw new Error(`${address} answered ${response.status}: ${await response.text()}`)
    return (await response.json()).data
  }
}

/** The local storage that a sign-in of this phone leaves behind. */
export async function storedSession(origin: string, phone: string, workspaceId?: string) {
  const control = controlClient(origin)
  const { accessToken: token, refreshToken } = await control.signIn(phone)
  const api = apiClientOf(origin, token)
  const { account, memberships, workspaces } = readProfile((await api('GET /v2/auth/me')).account)

  const id = workspaceId ?? workspaces[0]?.id
  // An account without a business has no id: both reads are skipped, and business and subscription
  // are stored as null.
  const answer = id && (await api(`GET /subscriptions/workspace/${id}`))
  const selectedWorkspace = id
    ? { ...(await api(`GET /workspace/workspaces/${id}`)).workspace, ...answer.workspace }
    : null
  const subscription = answer ? mapWorkspaceSubscriptionToSubscription(answer) : null

  const persisted = (state: object) => JSON.stringify({ state, version: 0 })
  return {
    token,
    refreshToken,
    'auth-storage': persisted({ account, token, refreshToken, isAuthenticated: true, userWorkspaces: memberships }),
    'workspace-storage': persisted({ workspaces, selectedWorkspace }),
    'subscription-storage': persisted({ subscription, lastUpdated: await control.now() }),
  }
}
