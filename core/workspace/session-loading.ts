import { connected } from '../connect-core'
import { tabStore } from '../local-store'
import { currentPlace, replace } from '../router/history'
import { isAboutRecord } from '../router/route-context'
import { sameJson } from '../same-json'
import { readProfile } from '../session/account'
import { authApi } from '../session/auth-api'
import { useAuthStore } from '../session/auth-store'
import { onSignOut, watchSession } from '../session/sign-out'
import { TAB_WORKSPACE_KEY } from '../session/storage-keys'
import { showErrorToast } from '../toast'
import { within } from '../within'
import type { Workspace, WorkspaceEntry } from './workspace'
import { workspaceApi } from './workspace-api'
import { selectedWorkspaceId, useWorkspaceStore, workspaceOfTab } from './workspace-store'

const SESSION_COPY = { left: (name: string) => `دیگر به «${name}» دسترسی ندارید.` }

/** A business opens without its subscription rather than wait for one that does not come. */
const LONGEST_BILLING_WAIT_MS = 5000

const loadsInFlight = new Map<string, Promise<Workspace>>()
let lastAskedId: string | null = null
let isProfileKnown = false

onSignOut(() => {
  loadsInFlight.clear()
  lastAskedId = null
  isProfileKnown = false
})

/** Whether this document has heard from the server who the user is and where she belongs. */
export const hasReadProfile = () => isProfileKnown

export async function readOwnProfile() {
  const isSameSession = watchSession()
  const profile = await authApi.getProfile()
  if (isSameSession()) isProfileKnown = true
  return { ...readProfile(profile), listsWorkspaces: Boolean(profile.workspaceMemberships) }
}

const entryOf = (workspaces: WorkspaceEntry[], wish?: string | null) => workspaces.find(({ id }) => id === wish)

/**
 * Which of the user's businesses a tab shows: the one asked for, else its own, else the first that is active. Whoever
 * belongs to none founds one.
 */
export function workspaceToOpen(workspaces: WorkspaceEntry[], asked?: string | null, own = workspaceOfTab()) {
  return (
    entryOf(workspaces, asked) ??
    entryOf(workspaces, own) ??
    workspaces.find(({ isActive }) => isActive) ??
    workspaces[0]
  )
}

/** Stores the businesses to which the user belongs now. The result is the one to open. */
export function takeWorkspaces(workspaces: WorkspaceEntry[], asked?: string | null) {
  const stored = useWorkspaceStore.getState()
  const entry = workspaceToOpen(workspaces, asked)
  if (!entry) {
    lastAskedId = null
    stored.clearWorkspaces()
    // The tab may still be in the business of whoever was signed in before.
    tabStore.set(TAB_WORKSPACE_KEY, null)
  } else if (!sameJson(stored.workspaces, workspaces)) stored.setWorkspaces(workspaces)
  return entry
}

async function loadWorkspace(workspaceId: string) {
  const isSameSession = watchSession()
  const { readSubscription, loadSubscriptionStore } = connected()
  const [record, subscriptionStore] = await Promise.all([
    workspaceApi.getWorkspaceById(workspaceId),
    loadSubscriptionStore(),
  ])
  const billing = await within(LONGEST_BILLING_WAIT_MS, readSubscription(workspaceId)).catch(() => null)
  const { selectedWorkspace, setSelectedWorkspace } = useWorkspaceStore.getState()
  const known = selectedWorkspace?.id === workspaceId ? selectedWorkspace : null
  const knownSeats = known?.mode && { mode: known.mode, allowedStaffCount: known.allowedStaffCount }
  const workspace: Workspace = { ...record, ...(billing ? billing.seats : knownSeats) }
  if (lastAskedId !== workspaceId || !isSameSession()) return workspace

  // A failed read is not "no subscription": this workspace's record stays as old as it is, another's goes.
  if (billing) subscriptionStore.getState().setSubscription(billing.subscription)
  else if (!known) subscriptionStore.getState().clear()
  if (!sameJson(selectedWorkspace, workspace)) setSelectedWorkspace(workspace)
  return workspace
}

/** Reads a workspace with its subscription and selects it, unless another one is asked for meanwhile. */
export function loadAndSelectWorkspace(workspaceId: string): Promise<Workspace> {
  lastAskedId = workspaceId
  const running = loadsInFlight.get(workspaceId)
  if (running) return running

  const load = loadWorkspace(workspaceId).finally(() => {
    if (loadsInFlight.get(workspaceId) === load) loadsInFlight.delete(workspaceId)
  })
  loadsInFlight.set(workspaceId, load)
  return load
}

/** The workspace being switched to, or else the selected one: loading the selected one would call a switch off. */
export function wantedWorkspaceId(): string | null {
  return lastAskedId && loadsInFlight.has(lastAskedId) ? lastAskedId : selectedWorkspaceId()
}

/**
 * Reads who the user is and where she belongs, and stores it if that is still wanted then. Resolves with the workspace to
 * work in, if there is one to choose.
 */
async function refreshMemberships(preferredWorkspaceId?: string | null, isWanted = watchSession()) {
  const selectedBefore = selectedWorkspaceId()
  const { account, memberships, workspaces, listsWorkspaces } = await readOwnProfile()
  if (!isWanted()) return null
  // A switch that is under way, or ended while the profile was read, is the newer wish.
  const switchedTo = wantedWorkspaceId() === selectedBefore ? null : wantedWorkspaceId()
  // She has founded it meanwhile, and this answer is older.
  if (switchedTo && !entryOf(workspaces, switchedTo)) return null

  const { setAccount, setUserWorkspaces } = useAuthStore.getState()
  setAccount(account)
  if (!listsWorkspaces) return null
  setUserWorkspaces(memberships)

  // Another business would open in its place, or the onboarding, as if her customers had gone.
  const { selectedWorkspace: open } = useWorkspaceStore.getState()
  if (open && !entryOf(workspaces, open.id)) {
    void showErrorToast(SESSION_COPY.left(open.name))
    // That one has no such record.
    if (isAboutRecord(currentPlace().address)) replace('/home')
  }
  return takeWorkspaces(workspaces, switchedTo ?? preferredWorkspaceId)?.id
}

/** Reads the account, its workspaces and the one to work in. Rejects only when the account cannot be read. */
export async function refreshUserProfile(preferredWorkspaceId?: string | null, isWanted?: () => boolean) {
  const workspaceId = await refreshMemberships(preferredWorkspaceId, isWanted)
  if (workspaceId) await loadAndSelectWorkspace(workspaceId).catch(() => {})
}

/** The same, but it also rejects when the workspace cannot be read. */
export async function refreshSession(preferredWorkspaceId: string): Promise<void> {
  const workspaceId = (await refreshMemberships(preferredWorkspaceId)) ?? wantedWorkspaceId()
  if (workspaceId) await loadAndSelectWorkspace(workspaceId)
}

/** `refreshUserProfile` for the splash and pull-to-refresh, which go on with what is stored when it fails. */
export function refreshGlobalData(preferredWorkspaceId?: string | null): Promise<void> {
  return refreshUserProfile(preferredWorkspaceId).catch(() => {})
}
