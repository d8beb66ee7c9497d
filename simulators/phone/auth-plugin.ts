/*
 * Keeps the session's tokens and stored items for the panel, and renews tokens over HTTP.
 * Everything but the server's address lives in `phone` and so survives a reload; `configure` must
 * therefore run on each page load before `refresh`.
 */
import type * as Real from '@/device/native-plugins'
import type { Answers } from './answers'
import { phone } from './phone-state'

let apiBaseUrl: string | undefined

export const VorlaAuth = {
  configure(options) {
    apiBaseUrl = options.apiBaseUrl
  },
  getTokens: () => phone.tokens,
  setTokens({ accessToken, refreshToken, newSession }) {
    phone.tokens = { accessToken, refreshToken }
    // The key binding belongs to one session: renewed tokens keep it, a new session starts
    // unbound.
    if (newSession) phone.isKeyBound = false
  },
  clearTokens() {
    phone.tokens = { accessToken: null, refreshToken: null }
    phone.isKeyBound = false
  },
  getItem: ({ key }) => ({ value: phone.secureItems[key] ?? null }),
  setItem({ key, value }) {
    phone.secureItems[key] = value
  },
  async refresh(body) {
    if (!apiBaseUrl) throw new Error('The plugin is not configured')
    const answer = await fetch(`${apiBaseUrl}/v2/auth/token/refresh`, {
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
    })
    // A body that is not JSON counts as an empty one, so the caller still gets the error below
    // with its status.
    const { data, error } = await answer.json().catch(() => ({}))
    if (answer.ok && data) return data
    throw Object.assign(new Error('The refresh was refused'), { data: { status: answer.status, code: error?.code } })
  },
  getDevicePublicKey: () => ({ publicKey: `key-${phone.installationId}`, bound: phone.isKeyBound }),
  setDeviceBound({ bound }) {
    phone.isKeyBound = bound
  },
} satisfies Answers<typeof Real.VorlaAuth>
