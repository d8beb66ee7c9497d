/*
 * Keeps the token pair in the phone's secure storage through a native plugin and hands token
 * renewal to the same plugin. Saves and clearings run one after another in a shared queue, because
 * a partial save reads the stored pair, merges the change and writes it back. Loading goes to the
 * plugin directly and also takes over tokens found in local storage, then removes them there.
 */
import { isNativeApp } from '../app-info'
import { connected } from '../connect-core'
import { localStore, parseJson, parseStoredState } from '../local-store'
import type { SecureTokenPlugin, TokenPair } from '../phone-plugins'
import { ACCESS_TOKEN_KEY, AUTH_STORAGE_KEY, REFRESH_TOKEN_KEY } from './storage-keys'

export interface NativeRefreshFailure {
  /** 0 when the server did not answer. */
  status: number
  code: string | null
}

const NO_TOKENS: TokenPair = { accessToken: null, refreshToken: null }

/**
 * The tail of the queue. It never rejects, because each write's failure is caught before it
 * becomes the new tail.
 */
let tokenWrites: Promise<unknown> = Promise.resolve()

// A plugin answers to every method name, "then" included, so it must never be the value of a promise.
async function withPlugin<Result>(call: (plugin: SecureTokenPlugin) => Promise<Result>) {
  // Takes the plugin out of its wrapper object and uses it at once; only the call's result leaves
  // this function.
  const { VorlaAuth } = await connected().loadPhonePlugins()
  return call(VorlaAuth)
}

function queueTokenWrite(write: (plugin: SecureTokenPlugin) => Promise<void>): Promise<void> {
  if (!isNativeApp()) return Promise.resolve()
  const outcome = tokenWrites.then(() => withPlugin(write))
  // The caller still gets the failure through "outcome"; the queue swallows it so that the next
  // write runs.
  tokenWrites = outcome.catch(() => {})
  return outcome
}

/** The phone's secure storage. In a browser it holds no tokens, and other items go to local storage. */
export const secureStorage = {
  /** Also moves the tokens that an older build left in local storage, once. */
  async loadTokens(): Promise<TokenPair> {
    if (!isNativeApp()) return NO_TOKENS
    return withPlugin(async (plugin) => {
      const secured = await plugin.getTokens()
      const legacy = readLegacyTokens(localStorage)
      // A refresh token already in the secure storage wins, and the local copies are then only
      // deleted.
      const movesLegacy = !secured.refreshToken && legacy.refreshToken
      if (movesLegacy) await plugin.setTokens({ ...legacy, newSession: true })
      // Must come after the write: if that fails, the local copies remain and the next load can
      // try again.
      scrubLegacyTokens(localStorage)
      return movesLegacy ? legacy : secured
    })
  },

  saveTokens: (changed: Partial<TokenPair>, newSession = false) =>
    queueTokenWrite(async (plugin) => {
      // A change of one token keeps the other: saving only "access-2" leaves "refresh-1" in place.
      // A new session starts from an empty pair, so nothing of the former account is mixed in.
      const { accessToken, refreshToken } = newSession ? NO_TOKENS : await plugin.getTokens()
      await plugin.setTokens({ accessToken, refreshToken, ...changed, newSession })
    }),

  clearTokens: () => queueTokenWrite((plugin) => plugin.clearTokens()),

  async getItem(key: string): Promise<string | null> {
    return isNativeApp() ? (await withPlugin((plugin) => plugin.getItem({ key }))).value : localStore.get(key)
  },

  async setItem(key: string, value: string | null): Promise<void> {
    if (isNativeApp()) await withPlugin((plugin) => plugin.setItem({ key, value }))
    else localStore.set(key, value)
  },
}

/**
 * Covers the writes queued up to the call, and resolves even when one of them failed.
 */
export async function whenTokensSaved(): Promise<void> {
  await tokenWrites
}

/** Rejects with a `NativeRefreshFailure`. */
export async function nativeRefresh(refreshToken: string): Promise<Partial<TokenPair>> {
  try {
    // The await is needed: without it a rejection would pass by the catch below.
    return await withPlugin((plugin) => plugin.refresh({ refreshToken }))
  } catch (error) {
    const answer = (error as { data?: Partial<NativeRefreshFailure> } | undefined)?.data
    throw { status: answer?.status ?? 0, code: answer?.code ?? null } satisfies NativeRefreshFailure
  }
}

export function readLegacyTokens(storage: Storage): TokenPair {
  const state = parseStoredState(storage.getItem(AUTH_STORAGE_KEY))?.state
  // A token's own key goes before the copy in the persisted state; an empty or non-string value
  // ends as null.
  const read = (key: string, inState: unknown) =>
    storage.getItem(key) || (typeof inState === 'string' && inState) || null
  return {
    accessToken: read(ACCESS_TOKEN_KEY, state?.token),
    refreshToken: read(REFRESH_TOKEN_KEY, state?.refreshToken),
  }
}

export function scrubLegacyTokens(storage: Storage) {
  storage.removeItem(ACCESS_TOKEN_KEY)
  storage.removeItem(REFRESH_TOKEN_KEY)
  const text = storage.getItem(AUTH_STORAGE_KEY)
  const stored = parseStoredState(text)
  if (stored) {
    const { token: _token, refreshToken: _refreshToken, ...state } = stored.state
    storage.setItem(AUTH_STORAGE_KEY, JSON.stringify({ ...stored, state }))
  } else if (parseJson(text) === undefined) {
    storage.removeItem(AUTH_STORAGE_KEY)
  }
}
