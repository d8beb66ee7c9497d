/*
 * Issues session tokens, renews them and checks them on a request. Both tokens of a pair start
 * with the session id, which finds the stored record; that record keeps hashes of the tokens, not
 * the tokens. Renewal swaps a refresh token for the next pair, and `authenticate`, on seeing that
 * pair's access token, shortens the time for which the spent refresh token still works.
 */
import { createHash, createHmac, randomBytes } from 'node:crypto'
import { accounts } from '../records/accounts'
import { type Session, sessions, signInCodes, supportCodes } from '../records/sessions'
import { failure, PLATFORM_COPY, Refusal } from './answers'
import { DAY, MINUTE, SECOND } from './clock'
import { newId } from './ids'
import type { PublicContext } from './route'
import type { Store, Stored } from './store'

export const ACCESS_TOKEN_SECONDS = 15 * 60
const UNUSED_SESSION_LIFE = 90 * DAY
const REPLACED_TOKEN_GRACE = 30 * SECOND
const SUPPORT_CODE_LIFE = 10 * MINUTE
const SESSION_LIMITS = { web: 3, android: 5 }

type TokenContext = Pick<PublicContext, 'store' | 'now' | 'settings'>

export const newSecret = () => randomBytes(24).toString('base64url')
export const hashOf = (secret: string) => createHash('sha256').update(secret).digest('base64url')

function refuseToken(code: 'INVALID_TOKEN' | 'TOKEN_EXPIRED' | 'TOKEN_REVOKED' | 'INVALID_REFRESH_TOKEN'): never {
  throw new Refusal(failure(401, code, PLATFORM_COPY.signedOut))
}

/** Derived from the token that they replace, so that the same pair can be given twice without being stored. */
function tokenPair(sessionId: string, parent: string, salt: string) {
  const token = (use: string) =>
    `${sessionId}.${createHmac('sha256', parent)
      .update(salt + use)
      .digest('base64url')}`
  return { accessToken: token('access'), refreshToken: token('refresh') }
}

const accessEntry = ({ now, settings }: TokenContext, accessToken: string) => ({
  hash: hashOf(accessToken),
  expiresAt: now + settings.accessTokenSeconds * SECOND,
})

/**
 * A set `supportUntil` is a fixed end that use does not extend. Otherwise each renewal moves
 * `lastSeenAt` and so starts the 90 days anew. At the exact end the session is already over.
 */
const isLive = (session: Stored<Session>, now: number) =>
  now < (session.supportUntil ?? session.lastSeenAt + UNUSED_SESSION_LIFE)

export const sessionIdOf = (token: string) => token.split('.', 1)[0] ?? ''

function liveSessionOf(store: Store, token: string, now: number) {
  const session = store.get(sessions, sessionIdOf(token))
  return session && isLive(session, now) ? session : undefined
}

/** Oldest first. */
export const liveSessions = (store: Store, accountId: string, now: number) =>
  store.list(sessions, { accountId }).filter((session) => isLive(session, now))

/** Signs a device in. Beyond the limit of its kind the oldest device goes; support staff take nobody's place. */
export function openSession(
  context: TokenContext,
  device: Pick<Session, 'accountId' | 'client' | 'userAgent' | 'supportUntil'>,
) {
  const { store, now } = context
  const id = newId()
  // The parent here is a secret kept nowhere, so this first pair, unlike a renewed one, cannot be
  // derived again.
  const pair = tokenPair(id, newSecret(), '')
  if (device.supportUntil === null) {
    const rivals = liveSessions(store, device.accountId, now).filter(
      ({ client, supportUntil }) => client === device.client && supportUntil === null,
    )
    // Leaves room for the new session: the web limit of 3 gives `slice(0, -2)`, so of three rivals
    // the oldest goes, and of two none does. This relies on the oldest-first order.
    for (const oldest of rivals.slice(0, 1 - SESSION_LIMITS[device.client])) store.remove(sessions, oldest.id)
  }
  store.put(sessions, {
    ...device,
    id,
    lastSeenAt: now,
    accessTokens: [accessEntry(context, pair.accessToken)],
    refreshHash: hashOf(pair.refreshToken),
    replaced: null,
  })
  return pair
}

/**
 * The spent token stays good until a request has come with its successor: the answer that brought the new pair may have
 * been lost. The grace after that is for two tabs which renew at the same moment.
 */
export function renewSession(context: TokenContext, refreshToken: string) {
  const { store, now } = context
  const session = liveSessionOf(store, refreshToken, now) ?? refuseToken('INVALID_REFRESH_TOKEN')
  const hash = hashOf(refreshToken)
  // A repeat of the refresh token spent last reuses the stored salt, so `tokenPair` yields the
  // same pair again. A token spent before that one matches neither hash and is refused.
  const earlier = hash === session.replaced?.hash && now < session.replaced.until ? session.replaced : undefined
  if (!earlier && hash !== session.refreshHash) refuseToken('INVALID_REFRESH_TOKEN')

  const replaced = earlier ?? { hash, salt: newSecret(), until: now + UNUSED_SESSION_LIFE }
  const pair = tokenPair(session.id, refreshToken, replaced.salt)
  const access = accessEntry(context, pair.accessToken)
  // Drops expired entries, and on a repeated renewal also the entry with the same hash, which
  // would otherwise stand twice. The new entry goes last, where `authenticate` looks for it.
  const others = session.accessTokens.filter((entry) => entry.hash !== access.hash && now < entry.expiresAt)
  store.put(sessions, {
    ...session,
    lastSeenAt: now,
    accessTokens: [...others, access],
    refreshHash: hashOf(pair.refreshToken),
    replaced,
  })
  return pair
}

export function authenticate(store: Store, authorization: string | undefined, now: number) {
  const token = /^Bearer (.+)$/.exec(authorization ?? '')?.[1] ?? refuseToken('INVALID_TOKEN')
  const session = liveSessionOf(store, token, now) ?? refuseToken('TOKEN_REVOKED')
  const hash = hashOf(token)
  // A renewal may already have dropped the expired entry, so a hash that is not found is answered
  // as expired too.
  if (!session.accessTokens.some((entry) => entry.hash === hash && now < entry.expiresAt)) refuseToken('TOKEN_EXPIRED')

  const { replaced } = session
  const until = now + REPLACED_TOKEN_GRACE
  // Only the newest access token shows that the new pair arrived. The grace can shrink but not
  // grow: a first use at second 0 sets the end to 30, and a use at second 10 would give 40, so
  // nothing is written.
  if (replaced && until < replaced.until && hash === session.accessTokens.at(-1)?.hash) {
    store.put(sessions, { ...session, replaced: { ...replaced, until } })
  }
  const account = store.linked(accounts, session.accountId)
  const code = store.findUnique(signInCodes, account.phone)
  // The sign-in code goes once the session that it opened has authenticated.
  if (code?.opened?.sessionId === session.id) store.remove(signInCodes, code.id)
  return { session, account }
}

export const isSessionLive = (store: Store, sessionId: string, now: number) => !!liveSessionOf(store, sessionId, now)

/**
 * Only the hash is stored, so the caller must pass the returned code on; it cannot be read back
 * later.
 */
export function issueSupportCode(store: Store, workspaceId: string, now: number) {
  const code = newSecret()
  store.put(supportCodes, { hash: hashOf(code), forWorkspaceId: workspaceId, expiresAt: now + SUPPORT_CODE_LIFE })
  return code
}
