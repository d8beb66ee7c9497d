import { apiClient, SILENT } from '../api/api-client'
import { deleteRecord } from '../api/delete-record'
import { restPath } from '../api/rest-path'
import { TOKEN_REFRESH_PATH } from '../api/token-refresh'
import { isNativeApp } from '../app-info'
import { within } from '../within'
import type { Account, AccountProfile } from './account'
import { readSignupSource } from './signup-source'

export interface SessionTokens {
  accessToken: string
  refreshToken: string
}

export interface OtpSendResult {
  /** Whole seconds for which the code stays valid. */
  remainingTime?: number
  /** The server sent a code that was still valid instead of a new one. */
  reused?: boolean
}

export interface OtpLoginResult extends SessionTokens {
  isNewAccount: boolean
  account: AccountProfile
}

export interface SupportLoginResult extends SessionTokens {
  sessionExpiresAt: string | null
  workspaceId: string
}

/** One signed-in device of the account. */
export interface DeviceSession {
  /** The token's id, by which the session is revoked. */
  jti: string
  /** "kesh-android-client" marks the phone app. */
  aud?: string
  device?: { model?: string | null; lastSeenAt?: string | null } | null
  userAgent?: string | null
  issuedAt: string
  isCurrent: boolean
  isSupport: boolean
}

export type ProfileFields = Pick<Account, 'firstName' | 'lastName' | 'email'>

/** Failures reach the caller unreported: the sign-in screens explain them in place. */
export const authApi = {
  sendOtp: (phone: string) => apiClient.post<OtpSendResult>('/v2/auth/otp/send', { phone, role: 'user' }),

  login: (phone: string, code: string) =>
    apiClient.post<OtpLoginResult>('/v2/auth/otp/login', {
      phone,
      code,
      role: 'user',
      client: isNativeApp() ? 'android' : undefined,
      source: readSignupSource(),
    }),

  supportLogin: (code: string) =>
    apiClient.post<SupportLoginResult>('/v2/auth/support-login', { code }, { _skipAuth: true }),

  getProfile: async () => (await apiClient.get<{ account: AccountProfile }>('/v2/auth/me')).account,

  updateProfile: async (fields: Partial<ProfileFields>) =>
    (await apiClient.put<{ account: AccountProfile }>('/v2/auth/me', fields)).account,

  /**
   * Whoever signs out walks away from the desk: the device is not kept signed in for a server that hangs, nor for a
   * phone that does not renew the token.
   */
  logout: () => within(4000, apiClient.delete('/v2/auth/token', SILENT)),

  refreshToken: (refreshToken: string) =>
    apiClient.post<SessionTokens>(TOKEN_REFRESH_PATH, { refreshToken }, { _skipAuth: true }),

  getSessions: async () => (await apiClient.get<{ sessions: DeviceSession[] }>('/v2/auth/sessions')).sessions,

  revokeSession: (jti: string) => deleteRecord(restPath`/v2/auth/sessions/${jti}`, 'SESSION_NOT_FOUND'),

  revokeAllSessions: (includeCurrent = false) =>
    apiClient.delete('/v2/auth/sessions', { params: { includeCurrentSession: includeCurrent || undefined } }),
}
