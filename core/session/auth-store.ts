import { create } from 'zustand'
import { type PersistStorage, persist } from 'zustand/middleware'
import { isNativeApp } from '../app-info'
import { connected } from '../connect-core'
import { localStore, parseStoredState, persistedState } from '../local-store'
import { logger } from '../logger'
import type { TokenPair } from '../phone-plugins'
import type { Account, SupportSession, WorkspaceMembership } from './account'
import { clearAllCaches } from './cache-manager'
import { secureStorage } from './secure-storage'
import { emptyAfterSignOut, type SignOutReason } from './sign-out'
import { ACCESS_TOKEN_KEY, AUTH_STORAGE_KEY, REFRESH_TOKEN_KEY, UNSAVED_NOTES_KEY } from './storage-keys'

interface Session {
  account: Account | null
  token: string | null
  refreshToken: string | null
  isAuthenticated: boolean
  userWorkspaces: WorkspaceMembership[]
  supportSession: SupportSession | null
}

interface AuthState extends Session {
  /** True while a sign-in step runs; guarded pages are unmounted meanwhile. The restore from storage takes no time. */
  isLoading: boolean
  setAccount(account: Account): void
  setToken(token: string): void
  setRefreshToken(refreshToken: string): void
  setUserWorkspaces(memberships: WorkspaceMembership[]): void
  login(
    account: Account,
    token: string,
    refreshToken: string,
    userWorkspaces?: WorkspaceMembership[],
    supportSession?: SupportSession | null,
  ): void
  logout(reason?: SignOutReason): void
  setLoading(isLoading: boolean): void
}

const SIGNED_OUT: Session = {
  account: null,
  token: null,
  refreshToken: null,
  isAuthenticated: false,
  userWorkspaces: [],
  supportSession: null,
}

/** False where storage is blocked or full: such a session lives in memory, and empty storage says nothing about it. */
let wasStored = localStore.get(ACCESS_TOKEN_KEY) !== null

/** True once another tab has signed out, or the browser's data was cleared. */
export const isStoredSessionGone = () => wasStored && !isNativeApp() && localStore.get(ACCESS_TOKEN_KEY) === null

function keepTokens(tokens: Partial<TokenPair>, newSession = false) {
  if (isNativeApp()) {
    secureStorage.saveTokens(tokens, newSession).catch(logger.error)
    return
  }
  if (tokens.accessToken) localStore.set(ACCESS_TOKEN_KEY, tokens.accessToken)
  if (tokens.refreshToken) localStore.set(REFRESH_TOKEN_KEY, tokens.refreshToken)
  wasStored = localStore.get(ACCESS_TOKEN_KEY) !== null
}

function sessionStore(): PersistStorage<Partial<Session>> {
  const storage = persistedState<Partial<Session>>()
  return {
    ...storage,
    setItem(key, value) {
      if (isStoredSessionGone()) return
      // When another tab has stored newer tokens, this tab must not put its own account's name over them:
      // that name is what tells whose tokens they are.
      const newest = isNativeApp() ? null : localStore.get(REFRESH_TOKEN_KEY)
      if (!newest || newest === value.state.refreshToken) storage.setItem(key, value)
    },
  }
}

export const useAuthStore = create<AuthState>()(
  persist(
    (set) => ({
      ...SIGNED_OUT,
      isLoading: false,

      setAccount: (account) => set({ account, isAuthenticated: true }),
      setUserWorkspaces: (userWorkspaces) => set({ userWorkspaces }),
      setLoading: (isLoading) => set({ isLoading }),

      setToken(token) {
        keepTokens({ accessToken: token })
        set({ token })
      },

      setRefreshToken(refreshToken) {
        keepTokens({ refreshToken })
        set({ refreshToken })
      },

      login(account, token, refreshToken, userWorkspaces = [], supportSession = null) {
        keepTokens({ accessToken: token, refreshToken }, true)
        set({ account, token, refreshToken, userWorkspaces, supportSession, isAuthenticated: true, isLoading: false })
      },

      logout(reason = 'ended') {
        set({ ...SIGNED_OUT, isLoading: false })
        emptyAfterSignOut(reason)
        // Last, because every persisted store writes itself when it is emptied.
        clearAllCaches()
        if (reason === 'chosen') localStore.set(UNSAVED_NOTES_KEY, null)
        wasStored = false
        if (isNativeApp()) {
          secureStorage.clearTokens().catch(logger.error)
          if (reason === 'chosen') connected().wipeOfflineData().catch(logger.error)
        }
      },
    }),
    {
      name: AUTH_STORAGE_KEY,
      storage: sessionStore(),
      partialize: ({ account, token, refreshToken, isAuthenticated, userWorkspaces, supportSession }) => ({
        account,
        isAuthenticated,
        userWorkspaces,
        supportSession,
        ...(isNativeApp() ? {} : { token, refreshToken }),
      }),
    },
  ),
)

export function currentAccessToken(): string | null {
  return useAuthStore.getState().token || localStore.get(ACCESS_TOKEN_KEY)
}

export function currentRefreshToken(): string | null {
  return useAuthStore.getState().refreshToken || localStore.get(REFRESH_TOKEN_KEY)
}

/** The session in local storage, which every tab of this browser writes. It may be someone else's. */
export function readStoredSession() {
  return {
    accountId: parseStoredState<Partial<Session>>(localStore.get(AUTH_STORAGE_KEY))?.state.account?.id,
    accessToken: localStore.get(ACCESS_TOKEN_KEY),
    refreshToken: localStore.get(REFRESH_TOKEN_KEY),
  }
}

/**
 * The `storage` of a store that holds one account's data: a tab left open must not write it over a colleague's,
 * nor back after a sign-out.
 */
export function accountState<State>(): PersistStorage<State> {
  const storage = persistedState<State>()
  return {
    ...storage,
    setItem(key, value) {
      if (isStoredSessionGone()) return
      const { accountId } = readStoredSession()
      if (!accountId || accountId === useAuthStore.getState().account?.id) storage.setItem(key, value)
    },
  }
}
