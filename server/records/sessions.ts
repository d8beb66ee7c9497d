import { defineKind } from '../platform/store'

/** One signed-in device. Tokens are kept only as hashes; ending a session is removing it. */
export interface Session {
  accountId: string
  client: 'web' | 'android'
  userAgent: string
  /** When the sign-in of a support staff member ends; null for the account's own devices. */
  supportUntil: number | null
  lastSeenAt: number
  /** The public key that the phone app binds to its sign-in, once. */
  deviceKey?: string
  accessTokens: { hash: string; expiresAt: number }[]
  refreshHash: string
  /** The refresh token before the current one, honoured until its successor has been in use for a little. */
  replaced: { hash: string; salt: string; until: number } | null
}

export const sessions = defineKind<Session>('session')

export interface SignInCode {
  phone: string
  code: string
  expiresAt: number
  triesLeft: number
  /** What it has opened. The answer may be lost, so the code stays good until that session is used. */
  opened?: { sessionId: string; isNewAccount: boolean }
}

export const signInCodes = defineKind<SignInCode>('signInCode', { unique: ({ phone }) => phone })

export interface SupportCode {
  hash: string
  forWorkspaceId: string
  expiresAt: number
}

export const supportCodes = defineKind<SupportCode>('supportCode', { unique: ({ hash }) => hash })
