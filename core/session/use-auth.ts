import { useCallback } from 'react'
import { allWritesAnswered } from '../api/api-client'
import { useRouter } from '../router'
import { sleep } from '../sleep'
import { setupUserTracking, trackEvent } from '../telemetry/session-recording'
import { within } from '../within'
import { loadAndSelectWorkspace, readOwnProfile, takeWorkspaces } from '../workspace/session-loading'
import type { WorkspaceEntry } from '../workspace/workspace'
import { moveTabTo } from '../workspace/workspace-store'
import type { SupportSession } from './account'
import { authApi, type OtpLoginResult, type SessionTokens } from './auth-api'
import { useAuthStore } from './auth-store'
import { onSignOut, type SignOutReason } from './sign-out'

const LAST_WRITES_MS = 3000

const auth = useAuthStore.getState

async function whileLoading<Result>(work: () => Promise<Result>) {
  auth().setLoading(true)
  try {
    return await work()
  } finally {
    auth().setLoading(false)
  }
}

function keepTokens({ accessToken, refreshToken }: SessionTokens) {
  auth().setToken(accessToken)
  auth().setRefreshToken(refreshToken)
}

/** Signs the store in and resolves with the account's workspaces. */
async function startSession({ accessToken, refreshToken }: SessionTokens, supportSession?: SupportSession) {
  const { account, memberships, workspaces } = await readOwnProfile()
  // The profile read may itself have renewed the pair, and the first refresh token is then spent.
  auth().login(account, auth().token ?? accessToken, auth().refreshToken ?? refreshToken, memberships, supportSession)
  return workspaces
}

async function openFirstWorkspace(workspaces: WorkspaceEntry[]) {
  const entry = takeWorkspaces(workspaces)
  if (!entry) return { name: 'no-workspace', role: 'unknown' }
  const loaded = await loadAndSelectWorkspace(entry.id).catch(() => null)
  return { name: loaded?.name || entry.name, role: entry.role }
}

const sendOtp = (phone: string) => whileLoading(() => authApi.sendOtp(phone))

/** A code is used up once it was accepted. Should the read after it fail, the same code goes on from there. */
let accepted: { phone: string; code: string; answer: OtpLoginResult } | null = null
onSignOut(() => {
  accepted = null
})

const login = (phone: string, code: string) =>
  whileLoading(async () => {
    if (accepted?.phone !== phone || accepted.code !== code) {
      accepted = { phone, code, answer: await authApi.login(phone, code) }
      keepTokens(accepted.answer)
    }
    const { answer } = accepted
    const { name, role } = await openFirstWorkspace(await startSession(answer))
    accepted = null
    trackEvent('login')
    setupUserTracking(phone, name, role)
    return answer
  })

const supportLogin = (code: string) =>
  whileLoading(async () => {
    const answer = await authApi.supportLogin(code)
    const supportSession = { expiresAt: answer.sessionExpiresAt ?? null }
    auth().logout()
    useAuthStore.setState({ supportSession, isLoading: true })
    moveTabTo(answer.workspaceId)
    keepTokens(answer)
    takeWorkspaces(await startSession(answer, supportSession))
    await loadAndSelectWorkspace(answer.workspaceId).catch(() => {})
    return answer
  })

/** Guarded pages are unmounted while this runs, so a screen with unsaved input uses `refreshGlobalData` instead. */
async function refreshProfile() {
  if (!auth().isAuthenticated) return
  await whileLoading(async () => {
    const { account, memberships } = await readOwnProfile()
    auth().setAccount(account)
    if (memberships.length > 0) auth().setUserWorkspaces(memberships)
  }).catch(() => {})
}

export function useAuth() {
  const { push } = useRouter()
  const { account, token, isAuthenticated, isLoading, userWorkspaces } = useAuthStore()

  const logout = useCallback(
    async (reason?: SignOutReason) => {
      auth().setLoading(true)
      // The pages that this closes send what still waits on them, which the server takes from this session only.
      await sleep(0)
      await within(LAST_WRITES_MS, allWritesAnswered()).catch(() => {})
      // The device is signed out whether or not the server hears of it.
      await authApi.logout().catch(() => {})
      auth().logout(reason)
      push('/login')
    },
    [push],
  )

  return {
    ...{ account, user: account, token, isAuthenticated, isLoading, userWorkspaces },
    ...{ sendOtp, login, supportLogin, logout, refreshProfile },
  }
}
